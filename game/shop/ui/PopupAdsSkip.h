#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Offers a time without ads, and says how much of it is left.
class PopupAdsSkip : public DelegatePopup {
 public:
  static PopupAdsSkip* create() { return make<PopupAdsSkip>(); }
  // Whether its button gives some time now.
  static bool isWaiting();
  bool init() override;
  void onEnter() override;

 private:
  void uiContent();
  void drawContent();
  void onClickPurchase();
  void callbackPurchase(bool succeeded, int code, int idx);

  // Grey while it gives nothing; a press then says why.
  Node* _buyButton = nullptr;
  CText* _timeLeft = nullptr;
  CText* _status = nullptr;
  // These two show only while the time runs.
  CText* _buttonNote = nullptr;
  CText* _statusNote = nullptr;
};
