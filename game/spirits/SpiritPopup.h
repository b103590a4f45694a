#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Base of the spirits' framed popups.
class SpiritPopup : public DelegatePopup {
 protected:
  // Gives the frame its size, its title and its close button. A tall one stands on the screen's lower edge.
  bool initFrame(Size size, const std::string& titleKey);
  // An empty area across the frame, below the title or the area before.
  Node* addArea(float height);
  // The same with all the room that is left.
  Node* addLastArea();

 private:
  float _freeHeight = 0;
};
