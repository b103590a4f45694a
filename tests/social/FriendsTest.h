/*
 * Lets tests put other players on the server that the running game speaks to. Requests go to the
 * server object directly and not through the game's HTTP device, so they don't appear among the
 * requests a test counts there. The short helpers for asking, answering, giving and removing all
 * pass through act() and post() and return the reply's result, which tests may ignore while they
 * set a scene.
 */
#pragma once

#include <gmock/gmock.h>

#include "game/shell/account/AccountManager.h"
#include "game/social/friends/FriendManager.h"
#include "server/Server.h"
#include "server/account/Account.h"
#include "server/social/People.h"
#include "tests/support/StageTest.h"

// The running game of one player, and others who speak to the same server.
class FriendsTest : public StageTest {
 protected:
  static FriendManager& manager() { return *FriendManager::getInstance(); }
  static int me() { return AccountManager::getInstance()->getUserIdx(); }

  // Another real player; his id is his nickname.
  int join(const std::string& nick) {
    // The request makes the player but gives him no nickname, so the next line writes it straight
    // into the server's data.
    const int player = post(0, "/v3/user/info", JsonText::object({{"_userid", nick}}))["_useridx"].toInt();
    server().with(player, [&](Call& call) { account::nickOf(call, player) = nick; });
    return player;
  }
  std::vector<int> samples() {
    std::vector<int> numbers;
    server().with(0, [&](Call& call) { numbers = people::all(call); });
    // people::all() names real players too; they are dropped, so the numbers stay those of samples
    // however many players have joined.
    std::erase_if(numbers, [](int idx) { return !people::isSample(idx); });
    return numbers;
  }

  Json post(int player, const std::string& path, const JsonText& fields = JsonText::object()) {
    // The fields travel as one JSON text under _data, while the acting player's number goes
    // separately as useridx.
    const std::string body = "_data=" + fields.text();
    return Json::parse(server().answer({"POST", path, "useridx=" + std::to_string(player), body}).body);
  }
  // One of "list", "waitList" and "recommendlist".
  Json get(int player, const std::string& list) {
    const std::string number = std::to_string(player);
    return Json::parse(
        server().answer({"GET", "/user/friend/" + list + "/" + number, "useridx=" + number}).body);
  }
  // These give the reply's result.
  int act(int player, const std::string& path, int other, int accepts = 1) {
    // Every action sends _accept, though just answer() varies it: true becomes 1 and false 0.
    return post(player, path, JsonText::object({{"_friend", other}, {"_accept", accepts}}))["result"].toInt();
  }
  int ask(int player, int other) { return act(player, "/v1/user/friend/request", other); }
  int answer(int player, int other, bool accepts) {
    return act(player, "/v1/user/friend/apply", other, accepts);
  }
  int send(int player, int other) { return act(player, "/user/friend/point/send", other); }
  int receive(int player, int other) { return act(player, "/user/friend/point/receive", other); }
  int remove(int player, int other) { return act(player, "/user/friend/delete", other); }
};
