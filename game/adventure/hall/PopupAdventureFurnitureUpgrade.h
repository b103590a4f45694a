#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

// Levels up one piece of the office's furniture.
class PopupAdventureFurnitureUpgrade : public GuildPopup {
 public:
  static PopupAdventureFurnitureUpgrade* create(int /*furnitureIdx*/) {
    return make<PopupAdventureFurnitureUpgrade>(DelegatePopupType::FRAMED);
  }
  // Runs after each level-up.
  void setCallbackUpgrade(std::function<void()>) {}
};
