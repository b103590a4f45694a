/*
 * Asks the server for answers in three ways: straight through answer(), through the game's own
 * managers, and over real connections of this machine. Where a restart matters, the first server
 * goes out of scope before a second one opens the same file, so what is found again has come from
 * that file. Tests with the game in them put their files in place before useServer(), then send a
 * request and call step() so that the answer is taken up.
 */
#include "server/Server.h"

#include <chrono>

#include "engine/app/Engine.h"
#include "engine/base/Clock.h"
#include "engine/device/Devices.h"
#include "engine/device/HttpDevice.h"
#include "engine/files/Files.h"
#include "game/core/TextManager.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/player/UserInfo.h"
#include "server/base/Form.h"
#include "tests/support/FailingSystem.h"
#include "tests/support/GameTest.h"

namespace {

class ServerTest : public GameTest {
 protected:
  // The rows are encrypted here because table files are kept that way, unlike versions.json, which
  // a test adds as plain text.
  void ship(const std::string& table, const std::string& rows) {
    addFile("DataServer/" + table + ".dat", TovAes256::Encrypt(rows));
  }
  Json ask(Server& server, const Request& request) { return Json::parse(server.answer(request).body); }
};

TEST(Form, WhatIsNoCodeStaysAsItIs) {
  // Hex digits count in either case, so the first two escapes become the bytes C3 and A9, and %20
  // becomes a space. %4x has one hex digit too few and the last % has nothing after it, so both
  // stay.
  EXPECT_EQ(percentDecode("%C3%a9%20%4x 50%"), "\xC3\xA9 %4x 50%");
}

TEST_F(ServerTest, OnlyKnownPathsAreAnswered) {
  Server server;
  for (const char* path :
       {"", "/", "/time/utc", "/time/utc/timestamp/x", "/table/v1/list/x", "/table/file/..%2Fx"})
    EXPECT_EQ(server.answer({"GET", path}).status, 404) << path;
  EXPECT_EQ(server.answer({"POST", "/time/utc/timestamp"}).status, 404);
  // Exact to the second, because the tests' clock stands still until a test sets it.
  EXPECT_EQ(ask(server, {"GET", "/time/utc/timestamp"})["result"].toInt64(), 1700049600);
}

TEST_F(ServerTest, PlayersAndTheirDocumentsSurviveARestart) {
  const std::string file = Files::writableFolder() + "players.db";
  // The body is a form whose _data is percent-encoded JSON, here with the id kim's. The apostrophe
  // has to survive being stored and looked up again.
  const Request login = {"POST", "/v3/user/info", "", "_data=%7B%22_userid%22%3A%22kim%27s%22%7D"};
  int kim = 0;
  {
    Server server(file);
    kim = ask(server, login)["_useridx"].toInt();
    EXPECT_GT(kim, 0);
    EXPECT_NE(ask(server, {"POST", "/v3/user/info", "", "_data=%7B%22_userid%22%3A%22lee%22%7D"})["_useridx"]
                  .toInt(),
              kim);
    // This opens the file while the server still has it. The second write replaces the first, so 6
    // is what must be read after the restart.
    Players players(file);
    players.write(kim, "purse", JsonText::object({{"gems", 5}}));
    players.write(kim, "purse", JsonText::object({{"gems", 6}}));
  }
  Server server(file);
  EXPECT_EQ(ask(server, login)["_useridx"].toInt(), kim);
  Players players(file);
  EXPECT_EQ(players.read(kim, "purse")["gems"].toInt(), 6);
  // Nothing was written for this number, nor under the name below, and reading it gives an empty
  // value rather than an error.
  EXPECT_FALSE(players.read(kim + 1, "purse"));
  EXPECT_FALSE(players.read(kim, "mail"));
}

TEST_F(ServerTest, AFullDiskFailsOnlyWhoHasSomethingToSave) {
  Server server(Files::writableFolder() + "players.db");
  const Request question = {"GET", "/time/utc/timestamp"};
  const Request login = {"POST", "/v3/user/info", "", "_data=%7B%22_userid%22%3A%22kim%22%7D"};
  server.answer(question);
  // Two minutes pass, so the question asked under the full disk comes at a later time than the one
  // before it, and still must not fail for want of room.
  setTime(Clock::seconds() + 120);
  {
    // The disk is full only while this object lives. The login after the block has to succeed on
    // the same server, without a restart.
    const FailingSystem full(ENOSPC, 0, true);
    EXPECT_EQ(server.answer(question).status, 200);
    EXPECT_EQ(server.answer(login).status, 500);
  }
  EXPECT_EQ(server.answer(login).status, 200);
}

TEST_F(ServerTest, AGameThatMissesTablesLoadsThem) {
  ship("info_items", R"([{"new":1}])");
  ship("info_badge", R"([{"new":1}])");
  addFile("DataServer/versions.json", R"([{"name":"info_items"},{"name":"info_badge"}])");
  setTable(E_TABLE::BADGE, "[]");
  useServer();
  TableManager* tables = TableManager::getInstance();
  const auto load = [&] {
    bool result = false;
    // The callback writes to a local of this lambda, so the answer has to arrive within the four
    // steps that follow.
    tables->requestInfo([&](bool succeeded) { result = succeeded; }, nullptr);
    for (int i = 0; i < 4; ++i) step();
    return result;
  };
  // It may be of another version than the server, with tables of its own.
  EXPECT_TRUE(load());
  EXPECT_EQ(tables->getTableData(E_TABLE::BADGE), "[]");

  // With version 0 the game no longer counts as up to date, so the shipped rows now replace even
  // the empty badge table that the first load left alone.
  tables->setVersion(0);
  EXPECT_TRUE(load());
  EXPECT_EQ(tables->getTableData(E_TABLE::ITEMS), R"([{"new":1}])");
  EXPECT_EQ(tables->getTableData(E_TABLE::BADGE), R"([{"new":1}])");
  EXPECT_EQ(tables->getVersion(), TableManager::shippedVersion);
}

TEST_F(ServerTest, EventsComeRoundAgain) {
  ship("info_event_date", R"([{"event_idx":1,"every_days":10,"first_day":0,"days":4},
                              {"event_idx":2,"every_days":10,"first_day":4,"days":6},
                              {"event_idx":3,"every_days":1,"days":1},
                              {"event_idx":4,"every_days":10}])");
  useServer();
  // Day 20000 divides by ten, so these numbers are also the days within the cycle. Event 1 has
  // days 0 to 3 and event 2 has days 4 to 9: day 3 is the last of one, day 4 the first of the
  // other, and day 10 begins again with event 1.
  for (const int day : {0, 3, 4, 9, 10}) {
    setTime((20000 + day) * 86400 + 100);
    EventManager::getInstance()->requestInfo(nullptr);
    step();
    const bool isFirst = day % 10 < 4;
    EXPECT_EQ(EventManager::getInstance()->isActivatedEvent(1), isFirst) << day;
    EXPECT_EQ(EventManager::getInstance()->isActivatedEvent(2), !isFirst) << day;
    EXPECT_TRUE(EventManager::getInstance()->isActivatedEvent(3));
    // An event without a number of days never becomes active.
    EXPECT_EQ(EventManager::getInstance()->getActivatedEvent(4), nullptr);
  }
}

TEST_F(ServerTest, WaitsEndWhenTheirFeatureSays) {
  const std::string file = Files::writableFolder() + "players.db";
  Server server(file);
  // Written straight to the file for player 7, without a login. The end of jelly lies 400 seconds
  // after the tests' clock.
  Players(file).write(7, "waits", JsonText::object({{"jelly", 1700050000}, {"prison", 1}}));
  const Json ends = ask(server, {"POST", "/push/info", "useridx=7",
                                 "_data=%7B%22_push_list%22%3A%5B%22jelly%22%2C%22expedition%22%5D%7D"});
  EXPECT_EQ(ends["jelly"].toInt64(), 1700050000);
  // The default of -1 tells a real 0, for a feature that was asked about but has no wait, from a
  // missing answer. The prison was not asked about, so it is left out although it is stored.
  EXPECT_EQ(ends["expedition"].toInt64(-1), 0);
  EXPECT_FALSE(ends["prison"]);
}

TEST_F(ServerTest, TheGameStartsWithWhatShips) {
  useGamePackage();
  useServer();
  EXPECT_EQ(TableManager::getInstance()->getVersion(), TableManager::shippedVersion);
  EXPECT_EQ(TextManager::getInstance()->text("t_ui_confirm"), "OK");
  EXPECT_NE(TextManager::getInstance()->talk(), "");
  EXPECT_EQ(
      Json::parse(ParameterManager::getInstance()->getParameterString("p_ticket_value"))["use_max"].toInt(),
      5);
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  // Asked many times, since one good tip would say nothing about the others.
  for (int i = 0; i < 50; ++i) EXPECT_NE(TextManager::getInstance()->talkTip(), "");
  EventManager::getInstance()->requestInfo(nullptr);
  step();
  EXPECT_TRUE(EventManager::getInstance()->isActivatedEvent(5));
  // Either the days of the bingo's tickets or those after them.
  EXPECT_NE(EventManager::getInstance()->isActivatedEvent(24),
            EventManager::getInstance()->isActivatedEvent(25));
}

TEST_F(ServerTest, AnswersOverTheNetworkOfThisMachine) {
  Server server;
  const std::string address = server.start();
  const auto network = devices::network();
  const auto send = [&](HttpDevice::Request request) {
    HttpDevice::Reply reply;
    bool isDone = false;
    // The reply is written to locals of send, which is sound because send does not return before
    // isDone is set.
    network->start(request, [&](const HttpDevice::Reply& answer) {
      reply = answer;
      isDone = true;
    });
    while (!isDone) network->poll();
    return reply;
  };
  HttpDevice::Request time;
  time.url = address + "/time/utc/timestamp?useridx=0";
  EXPECT_EQ(send(time).body, R"({"result":1700049600})");

  HttpDevice::Request login;
  login.post = true;
  login.url = address + "/v3/user/info";
  login.headers = {"Content-Type: application/x-www-form-urlencoded"};
  // A million letters make the body far larger than one read from a connection is likely to bring,
  // so the server has to put it together before it parses it.
  login.body = "_data=%7B%22_userid%22%3A%22" + std::string(1000000, 'x') + "%22%7D";
  // The first player of a server without a file gets number 1.
  EXPECT_EQ(Json::parse(send(login).body)["_useridx"].toInt(), 1);
}

TEST_F(ServerTest, IsFoundAgainWhereItWasUnlessThatPlaceIsTaken) {
  const std::string file = Files::writableFolder() + "players.db";
  // The server is a temporary that is gone when the statement ends, so its port is free again
  // before the next one starts.
  const auto startOnce = [&file] { return Server(file).start(); };
  const std::string address = startOnce();
  Server again(file), other;
  EXPECT_EQ(again.start(), address);
  // Without a file, this server remembers no port, so it is given the one that the server above is
  // using by now.
  other.with(0, [&](Call& call) {
    call.shared("host")["port"] = TovUtils::toInt(address.substr(address.rfind(':') + 1));
  });
  EXPECT_NE(other.start(), address);
}

// Each game asks some thirty things at once when it starts, and keeps the connections that it may.
TEST_F(ServerTest, GamesThatStartDoNotWaitForIdleConnections) {
  Server server;
  HttpDevice::Request time;
  time.url = server.start() + "/time/utc/timestamp?useridx=0";
  // All three live until the end of the test, so the connections of the first game stay open while
  // the next ones ask.
  const std::unique_ptr<HttpDevice> games[] = {devices::network(), devices::network(), devices::network()};
  // An idle connection is given up after five seconds.
  const auto tooLate = std::chrono::steady_clock::now() + std::chrono::milliseconds(4500);
  // The deadline is shared by all the games. Were one of them to wait until an idle connection is
  // given up, it would miss it.
  for (const auto& game : games) {
    constexpr int asked = 30;
    int answered = 0;
    for (int request = 0; request < asked; ++request)
      game->start(time, [&](const HttpDevice::Reply& reply) { answered += reply.status == 200; });
    while (answered < asked && std::chrono::steady_clock::now() < tooLate) game->poll();
    ASSERT_EQ(answered, asked);
  }
}

}  // namespace
