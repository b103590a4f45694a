#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Asks whether the player wants to leave the game.
class PopupQuit : public DelegatePopup {
 public:
  static PopupQuit* create() { return make<PopupQuit>(); }
  bool init() override;

 private:
  void uiContents();
  void uiButton();
  static void onClickQuit();
};
