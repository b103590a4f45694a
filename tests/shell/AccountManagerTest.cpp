/*
 * Plays Google and the game server towards the account manager: loginResult() stands for the first
 * and http.answer() for the second. A login without a known id goes through both in this order,
 * and succeeds only with a proper player number. Ban requests are checked for their address and
 * for what their callback is told.
 */
#include "game/shell/account/AccountManager.h"

#include <optional>

#include "tests/support/GameTest.h"

namespace {

class AccountManagerTest : public GameTest {
 protected:
  AccountManager* account() const { return AccountManager::getInstance(); }
  void logInAgain() {
    account()->loginAgain([this](bool succeeded) { loggedIn = succeeded; });
  }
  void answer(const std::string& body) {
    http.answer(body);
    step();
  }

  // Empty until the callback has run, so a test can tell a login that still waits from one that
  // failed.
  std::optional<bool> loggedIn;
};

TEST_F(AccountManagerTest, TheFirstSignInIsKept) {
  logInAgain();
  EXPECT_EQ(java.count("ReLoginGooglePlus"), 1);
  EXPECT_TRUE(http.requests.empty());
  account()->loginResult(true, "kim");
  EXPECT_EQ(http.last().url.substr(0, 34), "http://localhost/v3/user/info?_pla");
  EXPECT_FALSE(loggedIn);
  answer(R"({"_useridx":7,"_nick":"Kim"})");
  EXPECT_TRUE(loggedIn.value());
  EXPECT_EQ(account()->getUserIdx(), 7);
  EXPECT_EQ(account()->getUserNick(), "Kim");

  // The new instance has only what was stored: the id is kept, while the number has to come from
  // the server again.
  AccountManager::destroyInstance();
  EXPECT_EQ(account()->getUserID(), "kim");
  EXPECT_EQ(account()->getUserIdx(), 0);
  // A known player needs only the game server.
  logInAgain();
  EXPECT_EQ(http.open(), 1);
  // A late answer from Google must not replace the id that is already known.
  account()->loginResult(true, "lee");
  EXPECT_EQ(account()->getUserID(), "kim");
}

TEST_F(AccountManagerTest, AFailedLoginChangesNothing) {
  logInAgain();
  account()->loginResult(false, "");
  EXPECT_FALSE(loggedIn.value());
  EXPECT_EQ(account()->getUserID(), "");

  // No number, a negative one and a number written as text all count as a failed login.
  for (const char* body : {"{}", R"({"_useridx":-1})", R"({"_useridx":"7"})"}) {
    logInAgain();
    account()->loginResult(true, "kim");
    answer(body);
    EXPECT_FALSE(loggedIn.value()) << body;
    EXPECT_EQ(account()->getUserIdx(), 0) << body;
  }
}

TEST_F(AccountManagerTest, ABanIsWhatTheServerSays) {
  struct Case {
    const char* reply;
    bool isBanned;
    const char* end;
    E_BAN_TYPE kind;
  };
  const Case cases[] = {
      {R"({"_ban":true,"_end_data":"2030","_ban_type":1})", true, "2030", E_BAN_TYPE::UNTIL_A_DATE},
      {R"({"_ban":false})", false, "", E_BAN_TYPE::NORMAL},
      {"{}", false, "0", E_BAN_TYPE::NOT_CHECKED}};
  // The slash and the question mark have to be escaped, or they would change the path of the ban
  // request.
  account()->loginResult(true, "a/b?c");
  http.answer("{}");
  for (const Case& test : cases) {
    int calls = 0;
    account()->requestBan([&](bool isBanned, const std::string& end, E_BAN_TYPE kind) {
      ++calls;
      EXPECT_EQ(isBanned, test.isBanned);
      EXPECT_EQ(end, test.end);
      EXPECT_EQ(kind, test.kind);
    });
    // Searching backwards from position 0 finds the text only at the very start, so this checks a
    // prefix.
    EXPECT_EQ(http.last().url.rfind("http://localhost/ban/a%2Fb%3Fc?", 0), 0) << http.last().url;
    answer(test.reply);
    EXPECT_EQ(calls, 1);
  }
}

}  // namespace
