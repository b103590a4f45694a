#pragma once

#include "game/stage/revive/PopupReviveConfirm.h"

// The last question before a revival of the normal world. It tells of the points, the fever and the cubes,
// and of the videos that earn a free revival.
class PopupReviveDetail : public PopupReviveConfirm {
 public:
  static PopupReviveDetail* create(int kind) { return make<PopupReviveDetail>(kind); }
  virtual bool init(int kind);

 private:
  void uiContent();
  // The first, second or third box from the top; gives back its icon.
  Node* uiSideReward(int number, const std::string& icon, const std::string& text);
  void uiContentAds();
  void uiButton();
  Node* uiAdButton();
  void onClickAds();
};
