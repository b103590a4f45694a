#pragma once

#include <functional>

#include "game/adventure/screens/GuildPopup.h"

// Levels up one member of a party's crew.
class PopupAdventureMemberUpgrade : public GuildPopup {
 public:
  static PopupAdventureMemberUpgrade* create(int /*partyIdx*/, int /*memberIdx*/) {
    return make<PopupAdventureMemberUpgrade>(DelegatePopupType::FRAMED);
  }
  // Runs after each level-up.
  void setCallbackUpgrade(std::function<void()>) {}
};
