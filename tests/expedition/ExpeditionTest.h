/*
 * Gives expedition tests references to the shared managers, a way to put items in the player's
 * wallet on the server, and a clock they can move. Tests thus look at the same singletons as the
 * game code.
 */
#pragma once

#include "game/core/UtilsDate.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/player/UserInfoMoney.h"
#include "game/social/friends/FriendManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// A player with the real tables and the stand-in server. His day begins at noon.
class ExpeditionTest : public StageTest {
 protected:
  static constexpr int hour = 3600;

  static ExpeditionManager& manager() { return *ExpeditionManager::getInstance(); }
  static InfoExpeditionMission& mission() { return *manager().getMissionMy(); }
  static InfoExpedCat& cat() { return *manager().getCatInfo(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }

  void pay(E_ITEMS item, int count) {
    onServer([&](Call& call) { call.wallet().pay(item, count); });
  }
  void pass(int64_t seconds) { setTime(UtilsDate::getTime() + seconds); }

  // Makes friends of some of the sample players.
  Vector<InfoFriend*> makeFriends() {
    // Each list needs a short run before it is read: the recommended players must be in before the
    // loop, and the friends are asked for after it so that they include those just added.
    FriendManager* friends = FriendManager::getInstance();
    friends->requestRecommendInfo(nullptr);
    run(0.05f);
    for (const InfoFriend* other : friends->getFriendRecommendList())
      friends->requestFriendAddRequest(nullptr, other->getUseridx(), other->getPlatform(),
                                       FriendManager::RECOMMENDED);
    friends->requestFriendInfo(nullptr);
    run(0.05f);
    return friends->getFriendList();
  }
};
