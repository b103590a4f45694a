#pragma once

#include <functional>

#include "engine/scroll/ScrollView.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// The shop: four tabs, each a list of product groups. It fetches the tables and the player's state before it
// shows any product, and again after each one that he takes (PopupPurchaseSteps.cpp).
class PopupPurchase : public DelegatePopup, public ScrollViewDelegate {
 public:
  static constexpr int eventTab = 1, specialTab = 2, monthlyTab = 3, normalTab = 4;

  static PopupPurchase* create(int tab) { return make<PopupPurchase>(tab); }
  virtual bool init(int tab);
  void onEnter() override;
  // Is called whenever the player's state has been fetched anew.
  void setCallbackInfo(std::function<void()> callback) { _refreshed = std::move(callback); }

  void scrollViewDidScroll(ScrollView* view) override;

 private:
  void initUi();
  void uiFirstBonus();
  void uiMenu();
  void uiListView();
  // Builds the tab's groups anew, and shows the top of the list.
  void uiContents();
  void onClickMenu(int tab);

  void callbackTableProgress(int total, int done, int percent);
  void callbackTable(bool succeeded);
  void refreshState();
  void callbackInfo(bool succeeded);
  void callbackDailyInfo(bool succeeded);
  void callbackRemainingInfo(bool succeeded);

  void onClickProduct(int idx);

  int _tab = normalTab;
  std::function<void()> _refreshed;
  Node* _tabBar = nullptr;
  CText* _downloadLine = nullptr;
  // Null until there is something to list.
  ScrollView* _listView = nullptr;
  Node* _moreBelow = nullptr;
};
