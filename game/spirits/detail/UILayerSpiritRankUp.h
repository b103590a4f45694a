#pragma once

#include "game/spirits/detail/UILayerSpiritParent.h"

class CText;

// The page on which copies of a spirit become copies of the next one. It proposes as many as they pay for.
class UILayerSpiritRankUp : public UILayerSpiritParent {
 public:
  static UILayerSpiritRankUp* create(Size size, InfoWeaponSpirit* spirit) {
    return make<UILayerSpiritRankUp>(size, spirit);
  }

 private:
  void uiMain() override;
  // Null after the last one.
  const InfoWeaponSpirit* nextSpirit() const;
  void uiButtons();
  void drawCounts();
  void onClickFluctuation(bool isUp);
  void onClickRankUp();
  void callbackRankup(bool succeeded, int code);

  // How many rank-ups are chosen, of how many.
  int _chosen = 0;
  int _most = 0;
  CText* _ownCount = nullptr;
  // Null without a next spirit.
  CText* _nextCount = nullptr;
  CText* _buttonText = nullptr;
  Node* _highlight = nullptr;
};
