#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Asks whether the player wants to leave the game.
class PopupQuit : public DelegatePopup {
 public:
  static PopupQuit* create() { return make<PopupQuit>(); }
  bool init() override;

 private:
  void uiContents();
  void uiButton();
  void showWhetherSaved();
  static void onClickQuit();

  CText* _saved = nullptr;
};
