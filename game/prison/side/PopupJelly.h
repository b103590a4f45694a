#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// The jelly, which makes hearts.
// TODO(prison): the popup; until then there is none to show.
class PopupJelly : public DelegatePopup {
 public:
  static PopupJelly* create() { return nullptr; }
  void setCallbackHeart(std::function<void()>) {}
};
