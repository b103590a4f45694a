#pragma once

#include <map>

#include "game/spirits/SpiritPopup.h"

class InfoWeaponSpirit;
class UILayerSpiritParent;

// One spirit with its bonuses, and below it the pages on which it is ranked up, levelled and smelted.
class PopupWeaponSpiritDefault : public SpiritPopup {
 public:
  PopupWeaponSpiritDefault();
  ~PopupWeaponSpiritDefault() override;
  static PopupWeaponSpiritDefault* create(InfoWeaponSpirit* spirit) {
    return make<PopupWeaponSpiritDefault>(spirit);
  }
  bool init(InfoWeaponSpirit* spirit);

 private:
  enum Tab { RANK_UP = 1, LEVEL_UP, SMELTING };

  // The spirit counts as seen from then on.
  void setSpirit(InfoWeaponSpirit* spirit);
  void uiReload();

  // --- The spirit
  void uiTop();
  void uiArrows(Node* backdrop);
  void uiWearButton();
  void onClickEquip();
  void callbackEquip(bool succeeded, int code);

  // --- The pages
  void uiLoadLayer();
  UILayerSpiritParent* createPage() const;
  void uiBottom();
  void onClickTab(Tab tab);

  RefPtr<InfoWeaponSpirit> _spirit;
  Tab _tab = RANK_UP;
  // Each is made when its tab is first chosen, and kept.
  std::map<Tab, UILayerSpiritParent*> _pages;
  Node* _top = nullptr;
  Node* _pageArea = nullptr;
  Node* _tabBar = nullptr;
};
