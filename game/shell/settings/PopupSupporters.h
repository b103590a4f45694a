#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Thanks those who help in the community and with translations. Their names stand in two texts.
class PopupSupporters : public DelegatePopup {
 public:
  static PopupSupporters* create() { return make<PopupSupporters>(); }
  bool init() override;
  using DelegatePopup::init;

 private:
  void uiCredits();
  void uiContact();
};
