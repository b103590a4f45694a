#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

class InfoAdventureRelic;

// Tells what a level-up has achieved.
class PopupAdventureUpgradeComplete : public GuildPopup {
 public:
  static PopupAdventureUpgradeComplete* create(const InfoAdventureRelic*) {
    return make<PopupAdventureUpgradeComplete>(DelegatePopupType::FRAMED);
  }
  // In the tutorial, closing doesn't tell the guild to redraw.
  void setIsTutorial(bool) {}
  // Runs when a touch closes the popup.
  void setCallbackHide(std::function<void()>) {}
};
