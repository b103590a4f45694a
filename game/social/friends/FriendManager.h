#pragma once

#include <algorithm>
#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/social/friends/InfoFriend.h"

class ServerReply;
class TovHttpNew;

// The player's friends, those who might become some, and the points that friends send one another.
class FriendManager : public TovSingleton<FriendManager> {
 public:
  using Done = std::function<void(bool)>;
  // The number is one of FriendRules.h.
  using Answered = std::function<void(bool, int)>;
  // How the player came to the one whom he asks.
  enum RequestType { BY_LINK = 1, RECOMMENDED = 2, SEARCHED = 3 };

  // --- The lists ---
  // Brings the friends, the limits of the day, the lent pet and the balance of points.
  void requestFriendInfo(Done done);
  void requestRecommendInfo(Done done);
  void requestWaitInfo(Done done);
  void requestSearchInfo(Done done, const std::string& nickname);
  Vector<InfoFriend*> getFriendList() const { return _friends; }
  Vector<InfoFriend*> getFriendRecommendList() const { return _recommended; }
  // Those who have asked and wait for the player's answer.
  Vector<InfoFriend*> getFriendWaitList() const { return _waiting; }
  Vector<InfoFriend*> getFriendSearchList() const { return _found; }
  bool IsFriend(int userIdx, const std::string& platform) const;
  // Puts the favourites first.
  void sortFriendList();

  // The count follows acceptances and deletions at once, the list only with its next request.
  int getFriendListAmount() const { return std::max(_amount, 0); }
  void setFriendListAmount(int amount) { _amount = amount; }
  // Percent by which the friends speed the hero up.
  float getFriendBonusSpeed() const { return std::min(getFriendListAmount() * 0.5f, 10.0f); }

  // --- Making and ending friendships; the callback's flag says only that a reply came ---
  void requestFriendAddRequest(Answered answered, int userIdx, const std::string& platform, RequestType type);
  void requestFriendApply(Answered answered, int userIdx, const std::string& platform, bool accepts);
  void requestFriendDelete(Answered answered, int userIdx, const std::string& platform);
  int getFriendDeleteMax() const { return _deleteMax; }
  int getFriendDeleteNow() const { return _deletedToday; }
  // Whether the server may recommend the player to others.
  void requestIsRecommend(Done done, bool flag);
  bool getFriendIsRecommend() const { return _isRecommended; }

  // --- Points; the counters and marks change only with the next requestFriendInfo ---
  void requestPointReceive(Answered answered, int userIdx, const std::string& platform);
  void requestPointSend(Answered answered, int userIdx, const std::string& platform);
  // Sends to all friends, and receives from all.
  void requestPointAll(Answered answered);
  int getPointSendMax() const { return _sendMax; }
  int getPointSend() const { return _sentToday; }

  // --- The pet that the player lends to his friends' expeditions; 0 is none ---
  void requestChangeMyPet(Done done, E_PET pet);
  E_PET getMyPet() const { return _pet; }

  // --- Invitations ---
  // Who invited the player with a link; he is asked for his friendship, and the player is told how that went.
  void setInviteFriendId(const std::string& id, const std::string& platform);
  const std::string& getInviteFriendId() const { return _inviteId; }
  const std::string& getInvitePlatform() const { return _invitePlatform; }
  // Until the inviter is found, each stage that begins asks for him.
  bool isInvitePending() const { return _isInvitePending; }
  void requestFriendIdx();

 private:
  // A POST of the player about another one.
  static TovHttpNew about(const std::string& path, int userIdx, const std::string& platform);
  void responseFriendInfo(const ServerReply& reply);
  // Sends the request; a sound reply's result goes to `apply`, and then to the callback.
  void sendMembership(TovHttpNew request, StoredCallback<bool, int>& callback,
                      std::function<void(int)> apply);
  void responsePoint(const ServerReply& reply);
  void responsePointAll(const ServerReply& reply);

  Vector<InfoFriend*> _friends, _recommended, _waiting, _found;
  int _amount = 0;
  bool _isRecommended = true;
  int _sendMax = 0;
  int _sentToday = 0;
  int _deleteMax = 0;
  int _deletedToday = 0;
  E_PET _pet = 0;
  std::string _inviteId;
  std::string _invitePlatform;
  bool _isInvitePending = false;

  StoredCallback<bool> _infoDone, _recommendDone, _waitDone, _searchDone, _petDone, _flagDone;
  StoredCallback<bool, int> _addDone, _applyDone, _deleteDone, _pointDone;
};
