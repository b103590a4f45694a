#pragma once

#include <map>

#include "game/ui/popups/DelegatePopup.h"

// The book of all that can be collected. A page is built when its tab is first opened, and then kept.
class PopupTamrinDexDefault : public DelegatePopup {
 public:
  enum E_TYPE : int { WEAPONS = 1, MONSTERS = 2, LOOTS = 3 };

  static PopupTamrinDexDefault* create(E_TYPE tab) { return make<PopupTamrinDexDefault>(tab); }
  bool init(E_TYPE tab);
  // Whether something in it can gain a level, or a loot waits. The ways to the book show it with a red dot.
  static bool hasNews();

 private:
  void uiHelpButton();
  void uiMenu();
  void uiTab(Node* menu, E_TYPE tab, const char* captionKey, bool (*hasNews)());
  void drawMenu();
  // Null for a number that is no tab.
  Node* createPage() const;
  void onClickMenu(E_TYPE tab);

  E_TYPE _tab = WEAPONS;
  Node* _tabBar = nullptr;
  std::map<E_TYPE, Node*> _pages;
  Node* _shownPage = nullptr;
};
