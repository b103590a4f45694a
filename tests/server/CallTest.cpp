/*
 * Tests the server's core without a client: handlers are registered through Paths, requests go
 * straight into Server::answer, and Server::with opens a call to look at what was kept. The later
 * tests take smaller parts by themselves: the Document, the Wallet, the Calendar and the Players
 * file. A Paths object has to exist before the Server is made, since the server settles its paths
 * on construction.
 */
#include <fstream>
#include <random>

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "server/Server.h"
#include "tests/support/GameTest.h"

namespace {

using CallTest = GameTest;

// Changes three things, then ends as the path says.
Answer changeAndEnd(Call& call) {
  // One change each to the player's own document, a shared list and the list of players, so that
  // it shows if just one or two of them are undone.
  call.document("shop")["bought"][7] += 1;
  call.shared("chat").push("hello");
  call.players.login("newcomer");
  const std::string& end = call.values.at(0);
  if (end == "throw") throw std::runtime_error("on purpose");
  if (end == "refuse") return Answer::refusal(2);
  return {end == "fail" ? 400 : 200, ""};
}

TEST_F(CallTest, AHandlerKeepsAllOfItsChangesOrNone) {
  const Paths paths = {{"POST /test/%s", changeAndEnd}};
  Server server;
  struct Case {
    const char* end;
    int player, status, kept;
  };
  // The cases share one server, so the only one that keeps anything stands last. A refusal has
  // status 200 and still keeps nothing, so the status alone doesn't decide.
  const Case cases[] = {{"throw", 5, 500, 0},
                        {"refuse", 5, 200, 0},
                        {"fail", 5, 400, 0},
                        {"well", 0, 403, 0},
                        {"well", 5, 200, 1}};
  for (const Case& one : cases) {
    SCOPED_TRACE(one.end);
    const Request request = {"POST", std::string("/test/") + one.end,
                             "useridx=" + std::to_string(one.player)};
    EXPECT_EQ(server.answer(request).status, one.status);
    server.with(5, [&](Call& call) {
      EXPECT_EQ(call.document("shop")["bought"][7].toInt(), one.kept);
      EXPECT_EQ(std::ssize(call.shared("chat").list()), one.kept);
      // Player 5 never logged in, so the only player to count is the newcomer.
      EXPECT_EQ(std::ssize(call.players.all()), one.kept);
    });
  }
}

// A question may leave its mark too, such as when it was asked.
TEST_F(CallTest, AskedAgainADeedIsNotRepeatedButAQuestionOrAChoiceCountsAnew) {
  static const auto walk = [](Call& call) -> Document& { return call.document("walk"); };
  const Paths paths = {
      {"GET /test/steps",
       [](Call& call) {
         walk(call)["seen"] = call.now;
         return Answer(200, std::to_string(walk(call)["steps"].toInt()));
       }},
      {"POST /test/step",
       [](Call& call) { return Answer(200, std::to_string((walk(call)["steps"] += 1).toInt())); }},
      {"POST /test/turn/%s", [](Call& call) {
         walk(call)["way"] = call.values[0];
         return Answer(200, "");
       }}};
  Server server;
  const auto ask = [&](const char* method, const char* path, const char* key) {
    return server.answer({method, path, "useridx=5", "", key}).body;
  };
  EXPECT_EQ(ask("GET", "/test/steps", "question"), "0");
  EXPECT_EQ(ask("POST", "/test/step", "deed"), "1");
  EXPECT_EQ(ask("POST", "/test/step", "deed"), "1");
  EXPECT_EQ(ask("POST", "/test/step", "another deed"), "2");
  // The same key a second later must give 2, the steps of now, and not the 0 remembered from
  // before.
  setTime(Clock::seconds() + 1);
  EXPECT_EQ(ask("GET", "/test/steps", "question"), "2");

  ask("POST", "/test/turn/left", "choice");
  ask("POST", "/test/turn/right", "another choice");
  // Left again under its old key has to win over right; taken for a repeat, it would leave the way
  // at right.
  ask("POST", "/test/turn/left", "choice");
  server.with(5, [](Call& call) { EXPECT_EQ(walk(call)["way"].toText(), "left"); });
}

TEST_F(CallTest, TwoHandlersForOnePathStopTheStart) {
  const Paths paths = {{"GET /ban/%d", changeAndEnd}};
  EXPECT_THAT([] { Server(); }, testing::ThrowsMessage<std::logic_error>(testing::HasSubstr("GET /ban/")));
}

TEST_F(CallTest, TheMostExactPathAnswers) {
  // The catch-all is listed first, so the order can't be what lets the exact path win. It takes
  // slashes too and hands them over decoded: a/b%20c becomes a/b c.
  const Paths paths = {{"GET /test/%p", [](Call& call) { return Answer(200, call.values.at(0)); }},
                       {"GET /test/list", [](Call&) { return Answer(200, "the list"); }}};
  Server server;
  EXPECT_EQ(server.answer({"GET", "/test/list"}).body, "the list");
  EXPECT_EQ(server.answer({"GET", "/test/a/b%20c"}).body, "a/b c");
}

TEST_F(CallTest, ADocumentKeepsWhatWasPutAndNothingElse) {
  Document document = Document::parse(R"({"list":[1,{"a":true}],"text":"x","big":9223372036854775806})");
  EXPECT_EQ(document["only"]["looked"].toInt(), 0);
  EXPECT_EQ(document["text"].toInt(), 0);
  // This stops at the largest 64-bit number: 9223372036854775806 + 5 would overflow, so
  // 9223372036854775807 is kept.
  document["big"] += 5;
  document["text"].clear();
  document["half"] = 0.5;
  document["list"].push("y");
  // Cleared and merely looked at fields are gone, and the rest comes sorted by name.
  EXPECT_EQ(document.json().text(), R"({"big":9223372036854775807,"half":0.5,"list":[1,{"a":true},"y"]})");
}

TEST_F(CallTest, TheWalletPaysChargesAndTells) {
  useGamePackage();
  Server server;
  // Paid in a call of its own, so that the reply below lists as reward only what its own call
  // paid: 3 tickets, while the balance says 2 + 3 = 5.
  server.with(1, [](Call& call) { call.wallet().pay(R"([{"idx":4,"count":10},{"idx":81,"count":2}])"); });
  server.with(1, [](Call& call) {
    Wallet& wallet = call.wallet();
    EXPECT_FALSE(wallet.charge(E_ITEMS::COSTUME_COIN, 11));
    // A negative charge would add coins if it were let through.
    EXPECT_FALSE(wallet.charge(E_ITEMS::COSTUME_COIN, -1));
    EXPECT_TRUE(wallet.charge(E_ITEMS::COSTUME_COIN, 10));
    wallet.pay(R"({"idx":1,"count":"123456789012345678901234"})");
    wallet.pay(E_ITEMS::BINGO_TICKET, 3);
    const Json reply = Json::parse(wallet.reply({{"_result", 1}}).text());
    EXPECT_EQ(reply["_reward"].toText(),
              R"([{"idx":1,"count":"123456789012345678901234"},{"idx":81,"count":"3"}])");
    EXPECT_EQ(reply["_items"].toText(), R"([{"idx":4,"count":"0"},{"idx":81,"count":"5"}])");

    wallet.pay({E_ITEMS::ADVENTURE_CORE, 2}, 4);
    wallet.pay(E_ITEMS::ADVENTURE_CORE, 6);
    // Without a number the item counts as its kind 1, so the 6 and the 4 stay apart.
    EXPECT_EQ(wallet.balance({E_ITEMS::ADVENTURE_CORE, 1}), 6);
    EXPECT_EQ(wallet.balance({E_ITEMS::ADVENTURE_CORE, 2}), 4);
    EXPECT_EQ(call.walletOf(2).balance(E_ITEMS::BINGO_TICKET), 0);
  });
}

TEST_F(CallTest, TheCalendarTurnsAtLocalMidnight) {
  setTimeZone("CET-1CEST,M3.5.0,M10.5.0/3");
  // Monday, 1 April 2024 begins; the Sunday before it had 23 hours.
  constexpr int64_t midnight = 1711922400;
  const Calendar sunday(midnight - 1), monday(midnight);
  EXPECT_EQ(monday.day() - sunday.day(), 1);
  EXPECT_EQ(monday.week() - sunday.week(), 1);
  EXPECT_EQ(monday.month() - sunday.month(), 1);
  EXPECT_EQ(sunday.dayOfMonth(), 31);
  for (const int64_t next : {sunday.nextDay(), sunday.nextWeek(), sunday.nextMonth()})
    EXPECT_EQ(next, midnight);
  // 82800 seconds before midnight, not 86400, as an hour was skipped that Sunday.
  EXPECT_EQ(Calendar::startOf(sunday.day()), midnight - 23 * 3600);
  EXPECT_EQ(monday.nextWeek(), midnight + 7 * 24 * 3600);
}

TEST_F(CallTest, ADamagedFileIsPutAsideAndTheServerGoesOn) {
  const std::string sound = Files::writableFolder() + "sound.db";
  {
    // The block closes the file before its bytes are read.
    Players players(sound);
    for (int i = 0; i < 40; ++i)
      players.write(players.login("player" + std::to_string(i)), "note", JsonText(std::string(500, 'x')));
  }
  const std::string bytes = Files::read(sound);
  std::mt19937 random(1);
  int rescued = 0;
  for (int i = 0; i < 60; ++i) {
    std::string damaged = bytes;
    // Every third blow hits the first page, which describes all others.
    const size_t at = random() % (i % 3 == 0 ? 4096 : bytes.size());
    for (size_t j = at; j < std::min(at + 600, damaged.size()); ++j) damaged[j] = static_cast<char>(random());
    const std::string file = Files::writableFolder() + std::to_string(i) + ".db";
    std::ofstream(file, std::ios::binary) << damaged;

    Players players(file);
    // Counts only files that were found damaged and still gave back an old note.
    if (Files::exists(file + ".damaged") && players.read(players.find("player0"), "note")) ++rescued;
    const int player = players.login("newcomer");
    players.write(player, "note", 5);
    EXPECT_EQ(players.read(player, "note").toInt(), 5) << i;
  }
  EXPECT_GT(rescued, 5) << "What could be read of the damaged files is lost.";
}

}  // namespace
