#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Base of the screens that fill the display: those of the two events, and their boards.
class PopupEventScreen : public DelegatePopup {
 protected:
  static constexpr Size fullSize{750, 1302};
  static constexpr float titleHeight = 75;

  // The frame stands on the lower edge of the screen, and is no higher than that.
  bool initScreen(const std::string& titleKey);
  // An empty area as wide as the frame, which begins that far below the title.
  Node* addArea(float depth, float height);
  // Tells why a request has failed, and closes the screen together with the notice.
  void closeWithError(int code);
};
