#pragma once

#include <string>

#include "game/core/DelegateRefresh.h"
#include "game/ui/popups/DelegatePopup.h"

enum class ADS_RESULT : int;
class UILayerCostumeParent;
namespace Model {
class Hero;
}

// The dressing room, which fills the screen: the hero in what he wears, and below him the tabs that sell it.
class PopupCostumeDefault : public DelegatePopup, public DelegateRefresh {
 public:
  static PopupCostumeDefault* create() { return make<PopupCostumeDefault>(); }
  bool init() override;
  void onEnter() override;
  void show() override;
  void hide() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

 private:
  void initUi();
  void callbackInfo(bool succeeded);

  // --- The tabs
  void uiButton();
  void uiContentBar();
  void uiContentCurrency();
  void drawButton();
  void drawContent();
  void onClickButton(const std::string& tab);
  void onClickContentBar();

  // --- The hero and the buttons around him (PopupCostumeDefaultTop.cpp)
  void uiTop();
  void uiShortcuts(Node* menu);
  void drawHero();
  void onClickCashBanner();
  void onClickSkin(Node* button);
  void onClickPrison();
  void onClickRaid();

  // --- Coins for a video (PopupCostumeDefaultAds.cpp)
  void drawAdsSimple();
  // Takes the counter of the wait between two videos from the stage; 0 starts a whole wait.
  void drawUiAdsCooldown(int seconds);
  void onClickAds();
  void callbackAds(ADS_RESULT result);
  void callbackAdsResult(bool succeeded, int coins);

  // The name of a part, such as "CAPE", or "STONE".
  std::string _tab = "HEAD";
  UILayerCostumeParent* _visibleTab = nullptr;

  Node* _top = nullptr;
  Model::Hero* _hero = nullptr;
  TovNode::TovMenuItemSprite* _adButton = nullptr;
  // Holds the tabs, with the two bars at its upper edge. It can be drawn up over the hero.
  Node* _content = nullptr;
  Node* _contentBar = nullptr;
  Node* _expandArrow = nullptr;
  Node* _currencyBar = nullptr;
  Node* _tabButtons = nullptr;
};
