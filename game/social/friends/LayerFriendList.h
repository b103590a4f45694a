#pragma once

#include "game/social/friends/LayerFriendTab.h"

class CText;

// The friends: points are sent and fetched here, favourites marked and friendships ended.
class LayerFriendList : public LayerFriendTab {
 public:
  static LayerFriendList* create(Size size) { return make<LayerFriendList>(size); }
  bool init(Size size);

  // Loads the friends anew, and with them all that the tab shows.
  void requestInfo();

 private:
  Vector<InfoFriend*> players() const override;
  const char* emptyText() const override { return "t_ui_friend_msg_1"; }
  void drawRow(const Row& row) override;
  bool isHighlighted(const InfoFriend& player) const override { return player.getDibson(); }

  void uiInfo();
  void uiBottom();
  void uiDrawButton(Node* menu);
  // The count of friends, their bonus, and the sends that are left.
  void drawInfo();
  void callbackList(bool isLoaded);

  void onClickDibs(InfoFriend& player);
  void onClickDelete(InfoFriend& player);
  void callbackDel(bool isAnswered, int result);
  void onClickPointReceive(InfoFriend& player);
  void onClickPointSend(InfoFriend& player);
  void onClickPointAll();
  void callbackPointReceive(bool isDone, int result);
  // Also for a send to all.
  void callbackPointSend(bool isDone, int result);
  // Loads the list again, and a second later shows the text of that key, if there is one.
  void finishExchange(const char* key);

  CText* _amount = nullptr;
  CText* _speed = nullptr;
  CText* _sendsLeft = nullptr;
  TovNode::TovMenuItemSprite* _pointsAll = nullptr;
};
