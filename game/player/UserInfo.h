#pragma once

#include "game/player/E_PLACE.h"

// The player's progress.
// TODO(player): everything but the place, and the floors that the player has reached.
class UserInfo {
 public:
  static UserInfo* getInstance();

  E_PLACE getCurrentPlace() const { return _place; }
  void setCurrentPlace(E_PLACE place) { _place = place; }
  int getFloor(E_PLACE) const { return 1; }

 private:
  E_PLACE _place = E_PLACE::NONE;
};
