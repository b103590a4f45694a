#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Shows the cooperative event to a player who can't join yet, and says what he needs.
class Popup7thInformation : public DelegatePopup {
 public:
  static Popup7thInformation* create() { return make<Popup7thInformation>(); }
  bool init() override;
  using DelegatePopup::init;

 private:
  void uiContent();
};
