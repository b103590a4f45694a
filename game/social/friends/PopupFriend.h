#pragma once

#include "game/ui/popups/DelegatePopup.h"

class LayerFriendInvite;
class LayerFriendList;
class LayerFriendTab;

// The player's friends on one tab, and on the other the ways to find more.
class PopupFriend : public DelegatePopup {
 public:
  static PopupFriend* create() { return make<PopupFriend>(); }
  bool init() override;
  using DelegatePopup::init;

 private:
  enum Tab { LIST = 1, INVITE = 2 };

  void initUi();
  void uiMenu();
  // Shows the chosen tab, which is built at the first time. The friends are asked for each time.
  void drawMenu();
  void addTab(LayerFriendTab* layer);
  void onClickMenu(Tab tab);

  Tab _tab = LIST;
  Node* _tabBar = nullptr;
  LayerFriendList* _list = nullptr;
  LayerFriendInvite* _invite = nullptr;
};
