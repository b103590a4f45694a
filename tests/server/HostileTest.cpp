/*
 * Drives one player against the server and judges his requests by whether goods move. goods makes
 * a text of his wallet and his mail count, movesGoods compares it before and after ask, and the
 * expectations of fair trade and of no trade build on that. The server, the clock and the dice are
 * shared, so what one wish leaves behind is there for the next.
 */
#include "tests/server/HostileTest.h"

#include "engine/base/Clock.h"
#include "server/Server.h"
#include "server/events/Events.h"
#include "tests/support/WholeState.h"

HostileTest::HostileTest() {
  useGamePackage();
  useServer();
  // _player is still 0 during this first request, which logs him in and tells the number that the
  // later ones use.
  _player = Json::parse(ask({"/v3/user/info", R"({"_userid":"kim"})"}).body)["_useridx"].toInt();
  // On this day the most events run together.
  setTime(Clock::seconds() + 15 * Calendar::secondsPerDay);
  give(2000, {E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL});
}

void HostileTest::prepare(const std::function<void(Call&)>& step) {
  server().with(_player, step);
}

void HostileTest::give(int64_t count, std::initializer_list<Wallet::Item> items) {
  for (const Wallet::Item item : items) _purse[item] = count;
}

void HostileTest::fillPurse() {
  prepare([this](Call& call) {
    // Sets balances instead of adding to them, so leftovers of the wish before don't pile up.
    for (const auto& [item, count] : _purse) call.wallet().setBalance(item, count);
  });
}

void HostileTest::waitFor(int event, bool runs) {
  // Looks before it moves the clock, so an event already in the wanted state costs no day.
  for (int days = 0; days < 28; ++days) {
    bool isRunning = false;
    prepare([&](Call& call) { isRunning = static_cast<bool>(events::running(call, event)); });
    if (isRunning == runs) return;
    setTime(Clock::seconds() + Calendar::secondsPerDay);
  }
  ADD_FAILURE() << "Waited in vain for event " << event;
}

// --- Asking -------------------------------------------------------------------------------------

Answer HostileTest::ask(const Wish& wish, const std::string& key) {
  const std::string me = std::to_string(_player);
  std::string path = wish.path;
  if (const size_t place = path.find("{me}"); place != std::string::npos) path.replace(place, 4, me);
  const Answer answer = server().answer(
      {wish.fields.empty() ? "GET" : "POST", path, "useridx=" + me, "_data=" + wish.fields, key});
  // The replies without a result say no by the status 403.
  EXPECT_TRUE(answer.status == 200 || answer.status == 403)
      << answer.status << " " << path << " " << wish.fields;
  return answer;
}

// What the server holds for him, and how many gifts it has ever sent by mail.
std::string HostileTest::goods() {
  std::string text;
  prepare([&text](Call& call) {
    // A gift sent by mail can leave the wallet as it was, but it raises last_idx.
    text = call.document("wallet").json().text() + call.document("mail")["last_idx"].json().text();
  });
  return text;
}

bool HostileTest::movesGoods(const Wish& wish, const std::string& key) {
  const std::string before = goods();
  const Json reply = Json::parse(ask(wish, key).body);
  // What he has bought once comes again for nothing, as after a lost save.
  constexpr int ownedBefore = 4;
  const bool isRewarded = reply["_reward"].toText("[]") != "[]" && reply["_result"].toInt() != ownedBefore;
  return isRewarded || goods() != before;
}

std::vector<HostileTest::Wish> HostileTest::spoilt(const Wish& wish) {
  std::vector<Wish> all;
  // Seven odd values for each field, one field at a time: two fields make 14 wishes. The event
  // isn't copied, as the caller has already waited for it.
  for (const std::string& name : Document::parse(wish.fields).names()) {
    for (const char* odd : {"null", "-1", "-2147483648", "9223372036854775807", "1e300", R"("1")", "[1]"}) {
      Document fields = Document::parse(wish.fields);
      fields[name] = Document::parse(odd);
      all.push_back({wish.path, fields.json().text()});
    }
  }
  return all;
}

// --- Expectations -------------------------------------------------------------------------------

void HostileTest::expectFairTrade(const std::vector<Wish>& wishes) {
  constexpr int endless = 100;
  for (const Wish& wish : wishes) {
    if (wish.event != 0) waitFor(wish.event, true);
    fillPurse();
    // So that his luck doesn't depend on the wishes before.
    server().dice().seed(1);
    // Nonsense comes first, while the prize is still to be had; afterwards a refusal might only
    // mean that it is gone.
    for (const Wish& odd : spoilt(wish)) EXPECT_FALSE(movesGoods(odd)) << odd.path << odd.fields;
    const std::string key = wish.path + wish.fields;
    int granted = movesGoods(wish, key) ? 1 : 0;
    expectNothingFromAskingAgain(wish, key);
    while (granted < endless && movesGoods(wish)) ++granted;
    EXPECT_GT(granted, 0) << key;
    // At a price of 70, a purse of 2000 runs dry after 28 grants, well below 100. Reaching 100 is
    // taken to mean that the wish is granted without end.
    EXPECT_LT(granted, endless) << key;
  }
}

void HostileTest::expectNothingFromAskingAgain(const Wish& wish, const std::string& key) {
  // Compares the whole state, as a repeat may change things that aren't goods.
  const WholeState left = serverState(server(), _player);
  ask(wish, key);
  EXPECT_EQ(differences(left, serverState(server(), _player), {}), "") << key;
}

void HostileTest::expectNoTrade(const Wish& wish) {
  fillPurse();
  EXPECT_FALSE(movesGoods(wish)) << wish.path << wish.fields;
}

void HostileTest::expectAnswers(const std::vector<Wish>& wishes) {
  for (const Wish& wish : wishes) {
    const std::string key = wish.path + wish.fields;
    ask(wish, key);
    expectNothingFromAskingAgain(wish, key);
    for (const Wish& odd : spoilt(wish)) ask(odd);
  }
}
