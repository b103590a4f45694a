#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Explains the collection book in a column of texts and pictures.
class PopupTamrinDexExplain : public DelegatePopup {
 public:
  static PopupTamrinDexExplain* create() { return make<PopupTamrinDexExplain>(); }
  bool init() override;
};
