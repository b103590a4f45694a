#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Offers gold for a video to a player who can't pay for a quest. The video starts by itself after some
// seconds.
class PopupGoldAd : public DelegatePopup {
 public:
  PopupGoldAd();
  ~PopupGoldAd() override;

  static PopupGoldAd* create() { return make<PopupGoldAd>(); }
  bool init() override;
  void onEnter() override;

 private:
  void uiContents();
  void uiButtons();
  void setCountdown(int seconds);
  void onClickWatch();
  std::string gold() const;
  void grantGold();

  RefPtr<CText> _secondsLabel;
  int _countdown = 0;
};
