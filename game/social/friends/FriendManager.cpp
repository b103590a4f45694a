/*
 * Keeps the player's friends, the recommended, waiting and found players, and the points and pet
 * that friends share, all as the server last told them. A request stores its callback in a member,
 * sends, and on the reply first updates the manager's state and then calls back, so the caller can
 * read the new state at once. Adding, answering and deleting share sendMembership; the point
 * requests share one callback and end in responsePoint. An invitation by link is first resolved to
 * a player's number and then becomes an ordinary friend request.
 */
#include "game/social/friends/FriendManager.h"

#include "game/core/net/TovHttpNew.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/UtilsScene.h"
#include "game/social/friends/FriendNotices.h"
#include "game/social/friends/FriendRules.h"
#include "game/stage/StageScene.h"
#include "game/ui/popups/PopupQueue.h"

namespace {

// Entries that aren't objects are skipped, so the result can be shorter than the server's list:
// two players and a null give two.
Vector<InfoFriend*> playersIn(const Json& list) {
  Vector<InfoFriend*> players;
  for (const Json player : list) {
    if (player.isObject()) players.push(InfoFriend::create(player));
  }
  return players;
}

// Whether the player was in the list.
bool takeOut(Vector<InfoFriend*>& players, int userIdx) {
  for (const InfoFriend* player : players) {
    if (player->getUseridx() != userIdx) continue;
    // Removing changes the list that the loop walks through, so the loop has to be left right
    // here.
    players.remove(player);
    return true;
  }
  return false;
}

// The friends' replies have their code in a member without the underscore.
int resultOf(const ServerReply& reply) {
  // Without a reply the caller still gets a code, which the callbacks pass on.
  return reply ? reply["result"].toInt() : friendRules::noReply;
}

// The balance is read with 64 bits and handed over as text.
void takeBalance(const ServerReply& reply) {
  UserInfoMoney::getInstance()->setFriendship(std::to_string(reply["total_point"].toInt64()));
}

}  // namespace

// --- The lists ----------------------------------------------------------------------------------

void FriendManager::requestFriendInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/user/friend/list/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    // A failed request leaves the former lists and limits as they were; the caller merely learns
    // of the failure.
    if (reply) responseFriendInfo(reply);
    _infoDone.call(static_cast<bool>(reply));
  }));
}

void FriendManager::responseFriendInfo(const ServerReply& reply) {
  _sendMax = reply["max_send_point"].toCount();
  _sentToday = reply["send_point"].toCount();
  _pet = reply["pet"].toInt();
  _isRecommended = reply["is_recommend"].toInt() != 0;
  _deleteMax = reply["max_delete_friend"].toCount();
  _deletedToday = reply["delete_friend"].toCount();
  _friends = playersIn(reply["friends_list"]);
  // A starting value: the answers to later requests count it up and down without a new list.
  _amount = static_cast<int>(_friends.size());
  sortFriendList();
  takeBalance(reply);
}

void FriendManager::requestRecommendInfo(Done done) {
  _recommendDone = std::move(done);
  TovHttpNew::aboutPlayer("/user/friend/recommendlist/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) {
        // Here the reply itself is the list, as with the search, while friends and waiting players
        // come in a member of it.
        if (reply) _recommended = playersIn(reply.json());
        _recommendDone.call(static_cast<bool>(reply));
      }));
}

void FriendManager::requestWaitInfo(Done done) {
  _waitDone = std::move(done);
  TovHttpNew::aboutPlayer("/user/friend/waitList/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    if (reply) _waiting = playersIn(reply["friends_list"]);
    _waitDone.call(static_cast<bool>(reply));
  }));
}

void FriendManager::requestSearchInfo(Done done, const std::string& nickname) {
  _searchDone = std::move(done);
  TovHttpNew request(HttpRequest::Type::POST, "/user/friend/searchName");
  request.setData("_nick", nickname);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    if (reply) _found = playersIn(reply.json());
    _searchDone.call(static_cast<bool>(reply));
  }));
}

bool FriendManager::IsFriend(int userIdx, const std::string& platform) const {
  // Number and platform must both match, since the number alone doesn't tell players of different
  // platforms apart.
  return std::any_of(_friends.begin(), _friends.end(), [&](const InfoFriend* known) {
    return known->getUseridx() == userIdx && known->getPlatform() == platform;
  });
}

void FriendManager::sortFriendList() {
  Vector<InfoFriend*> sorted;
  // Two passes, favourites first, keep the server's order within each group: A, B*, C, D* becomes
  // B*, D*, A, C.
  for (const bool favourites : {true, false}) {
    for (InfoFriend* known : _friends) {
      if (known->getDibson() == favourites) sorted.push(known);
    }
  }
  _friends = sorted;
}

// --- Making and ending friendships --------------------------------------------------------------

TovHttpNew FriendManager::about(const std::string& path, int userIdx, const std::string& platform) {
  // The common start of the requests that concern one other player; the caller adds its own fields
  // before sending.
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_friend", userIdx);
  request.setData("_friend_platform", platform);
  return request;
}

void FriendManager::sendMembership(TovHttpNew request, StoredCallback<bool, int>& callback,
                                   std::function<void(int)> apply) {
  // The callback is held by reference until the reply comes, so it has to be a member of the
  // manager and not a local. `apply` runs only with a reply, and before the callback. The
  // callback's bool says that the server answered, not that it agreed; the code tells that.
  request.send(whileAlive(this, [&callback, apply = std::move(apply)](const ServerReply& reply) {
    if (reply) apply(resultOf(reply));
    callback.call(static_cast<bool>(reply), resultOf(reply));
  }));
}

void FriendManager::requestFriendAddRequest(Answered answered, int userIdx, const std::string& platform,
                                            RequestType type) {
  _addDone = std::move(answered);
  TovHttpNew request = about("/v1/user/friend/request", userIdx, platform);
  request.setData("_type", static_cast<int>(type));
  sendMembership(request, _addDone, [this, userIdx](int result) {
    // Whatever the code, an answered request takes the player out of the suggestions and the
    // search results. The waiting list is touched only on `done`, and the count rises only if he
    // was in it: with 7 friends, asking somebody who had already asked makes 8, asking anybody
    // else leaves 7.
    takeOut(_recommended, userIdx);
    takeOut(_found, userIdx);
    // Two who have asked each other are friends.
    if (result == friendRules::done && takeOut(_waiting, userIdx)) ++_amount;
  });
}

void FriendManager::requestFriendApply(Answered answered, int userIdx, const std::string& platform,
                                       bool accepts) {
  _applyDone = std::move(answered);
  TovHttpNew request = about("/v1/user/friend/apply", userIdx, platform);
  request.setData("_accept", accepts ? 1 : 0);
  sendMembership(request, _applyDone, [this, userIdx](int result) {
    if (result == friendRules::done) ++_amount;
    // Both outcomes settle the request. With any other code the player stays in the list and can
    // be answered again.
    if (result == friendRules::done || result == friendRules::answering::declined) takeOut(_waiting, userIdx);
  });
}

void FriendManager::requestFriendDelete(Answered answered, int userIdx, const std::string& platform) {
  _deleteDone = std::move(answered);
  sendMembership(about("/user/friend/delete", userIdx, platform), _deleteDone, [this, userIdx](int result) {
    if (result != friendRules::done) return;
    // Only the count and the favourite mark change here; `_friends` itself isn't touched.
    --_amount;
    InfoFriend::forgetDibson(userIdx);
  });
}

void FriendManager::requestIsRecommend(Done done, bool flag) {
  _flagDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/user/friend/recommend/update");
  request.setData("_flag", flag ? 1 : 0);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    const bool isChanged = resultOf(reply) == friendRules::done;
    // Takes the state that the server reports, not the one that was asked for.
    if (isChanged) _isRecommended = reply["flag"].toInt() != 0;
    _flagDone.call(isChanged);
  }));
}

// --- Points and the lent pet --------------------------------------------------------------------

void FriendManager::requestPointReceive(Answered answered, int userIdx, const std::string& platform) {
  // Receiving, sending and doing both for all keep their callback in this one member.
  _pointDone = std::move(answered);
  about("/user/friend/point/receive", userIdx, platform)
      .send(whileAlive(this, [this](const ServerReply& reply) { responsePoint(reply); }));
}

void FriendManager::requestPointSend(Answered answered, int userIdx, const std::string& platform) {
  _pointDone = std::move(answered);
  about("/user/friend/point/send", userIdx, platform).send(whileAlive(this, [this](const ServerReply& reply) {
    responsePoint(reply);
  }));
}

void FriendManager::requestPointAll(Answered answered) {
  _pointDone = std::move(answered);
  TovHttpNew::ofPlayer("/user/friend/point/all").send(whileAlive(this, [this](const ServerReply& reply) {
    responsePointAll(reply);
  }));
}

void FriendManager::responsePoint(const ServerReply& reply) {
  // Unlike in sendMembership, the bool is true only for `done`; a refusal by the server counts as
  // a failure, and the code says which.
  _pointDone.call(resultOf(reply) == friendRules::done, resultOf(reply));
}

void FriendManager::responsePointAll(const ServerReply& reply) {
  // A reply without the total leaves the balance alone.
  if (reply["total_point"]) takeBalance(reply);
  // The mission is set to the server's count, not raised by it.
  if (const Json sent = reply["send_count"])
    ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::FRIEND_SEND, sent.toCount());
  // Comes last, so that balance and mission are up to date when the caller hears of it.
  responsePoint(reply);
}

void FriendManager::requestChangeMyPet(Done done, E_PET pet) {
  _petDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/user/friend/pet");
  request.setData("_pet", pet);
  request.send(whileAlive(this, [this, pet](const ServerReply& reply) {
    const bool isChanged = resultOf(reply) == friendRules::done;
    // The reply is only asked for its code, so the pet is remembered from the request.
    if (isChanged) _pet = pet;
    _petDone.call(isChanged);
  }));
}

// --- Invitations --------------------------------------------------------------------------------

void FriendManager::setInviteFriendId(const std::string& id, const std::string& platform) {
  // The short form is what is stored and compared. A link with "android" is kept as "aos", and the
  // same link opened again is recognised by the next line.
  const std::string shortPlatform = platform == "android" ? "aos" : platform;
  if (id == _inviteId && shortPlatform == _invitePlatform) return;
  _inviteId = id;
  _invitePlatform = shortPlatform;
  _isInvitePending = true;
  // Outside the stage the invitation just stays pending, with its id and platform kept for a later
  // requestFriendIdx.
  if (dynamic_cast<StageScene*>(UtilsScene::getRunningLayer())) requestFriendIdx();
}

void FriendManager::requestFriendIdx() {
  if (_inviteId.empty() || _invitePlatform.empty()) return;
  TovHttpNew request(HttpRequest::Type::POST, "/v3/user/info");
  request.setData("_userid", _inviteId);
  request.setData("_platform", _invitePlatform);
  // Id and platform are copied into the handler, because a newer invitation can overwrite the
  // members before the reply is there.
  request.send(whileAlive(this, [this, id = _inviteId, platform = _invitePlatform](const ServerReply& reply) {
    // The invitation is kept in this case, so it can be asked for again.
    if (!reply) return;
    // Another invitation may have come meanwhile.
    if (id == _inviteId) {
      _inviteId.clear();
      _invitePlatform.clear();
      _isInvitePending = false;
    }
    // The result can arrive at any moment, so its notice waits in the popup queue. The inner
    // function copies both values, as it runs after this one has returned.
    const auto tell = [](bool isAnswered, int result) {
      PopupQueue::getInstance()->add([=] { friendNotices::ofRequest(isAnswered, result); });
    };
    const int inviter = reply["_useridx"].toInt();
    // No player has such a number. The server did answer, hence `true` together with the code for
    // nobody.
    if (inviter <= 0) return tell(true, friendRules::nobody);
    // Uses the copied platform, which belongs to this inviter even if the members already hold
    // another invitation.
    requestFriendAddRequest(tell, inviter, platform, BY_LINK);
  }));
}
