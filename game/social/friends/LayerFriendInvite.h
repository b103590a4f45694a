#pragma once

#include <map>

#include "game/social/friends/FriendManager.h"
#include "game/social/friends/LayerFriendTab.h"

class CText;
class EditBox;

// Where friendships begin: the requests that wait, the players whom the server recommends, and a search.
class LayerFriendInvite : public LayerFriendTab {
 public:
  // It begins with the waiting requests, and asks for them at once.
  static LayerFriendInvite* create(Size size) { return make<LayerFriendInvite>(size); }
  bool init(Size size);

 private:
  enum List { RECOMMENDED, WAITING, FOUND };

  Vector<InfoFriend*> players() const override;
  const char* emptyText() const override;
  void drawRow(const Row& row) override;
  void addAnswerButtons(const Row& row);

  void uiSearch();
  void uiInfo();
  void uiBottom();
  // The switch by which the player lets himself be recommended.
  void drawSearch();
  // The list's title, and the time until it can be loaded again.
  void drawInfo();
  void drawBottom();
  void drawAll();

  // Loads the waiting or the recommended players, unless that was done a moment ago.
  void requestShown();
  void callbackInfo(bool isLoaded);
  void onClickList(List list);
  void onClickSearch();
  void onClickIsRecommend();
  void callbackIsRecommend(bool isChanged);

  // False, with a notice, when the player has all the friends that he can have.
  bool checkRoom() const;
  void onClickAdd(InfoFriend& player, FriendManager::RequestType type);
  void onClickAnswer(InfoFriend& player, bool accepts);
  void callbackAddRequest(bool isAnswered, int result);
  void callbackAddResult(bool isAnswered, int result);

  List _shown = WAITING;
  // Until when a list is not asked for again.
  std::map<List, long long> _nextRefresh;

  EditBox* _field = nullptr;
  TovNode::TovMenuItemSprite* _switch = nullptr;
  CText* _switchLabel = nullptr;
  Node* _switchInfo = nullptr;
  CText* _title = nullptr;
  CText* _countdown = nullptr;
  Node* _refresh = nullptr;
  TovNode::TovMenuItemSprite* _waitingButton = nullptr;
  TovNode::TovMenuItemSprite* _recommendedButton = nullptr;
};
