#pragma once

#include <functional>

#include "game/core/TovSingleton.h"

// The event in which all players work towards one goal.
// TODO(seasonal): the goal, its rewards and the server requests.
class Event7thManager : public TovSingleton<Event7thManager> {
 public:
  // Tells the server of the player's revivals.
  void requestUpdate(int /*count*/, std::function<void(bool succeeded, int result)> /*done*/) {}
};
