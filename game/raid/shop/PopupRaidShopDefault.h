#pragma once

#include <functional>
#include <map>

#include "game/ui/popups/DelegatePopup.h"

// The shop of the raid, with the tabs of the spirits' summons, its products and its trading market.
class PopupRaidShopDefault : public DelegatePopup {
 public:
  enum class E_TYPE { SUMMON = 1, PURCHASE, TRADING };

  static PopupRaidShopDefault* create(E_TYPE tab) { return make<PopupRaidShopDefault>(tab); }
  bool init(E_TYPE tab);
  // A shop that is open already comes to the front.
  static void showTab(E_TYPE tab);
  static void showProducts() { showTab(E_TYPE::PURCHASE); }

 private:
  // A tab's layer is made when it is first chosen, and kept.
  struct Page {
    Node* layer = nullptr;
    std::function<void()> onShown;
  };

  void callbackSetTab(E_TYPE tab);
  void uiTabs();
  void uiLoadLayer();
  Page createPage(E_TYPE tab);

  E_TYPE _tab = E_TYPE::SUMMON;
  Node* _tabBar = nullptr;
  Node* _content = nullptr;
  std::map<E_TYPE, Page> _pages;
};
