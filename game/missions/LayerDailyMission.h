#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"
#include "game/missions/E_MISSION_RESET_TYPE.h"

// The page of the mission popup that lists the daily or the weekly missions.
// TODO(missions): the rows with their buttons, and the update from the server; until then the page is empty.
class LayerDailyMission : public ColorLayer {
 public:
  static LayerDailyMission* create(E_MISSION_RESET_TYPE type, Size size) {
    return make<LayerDailyMission>(type, size);
  }
  bool init(E_MISSION_RESET_TYPE /*type*/, Size size) {
    if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
    setContentSize(size);
    return true;
  }

  // Closes the popup, after a shortcut.
  void setCallbackHide(std::function<void()> /*callback*/) {}
  // Redraws the popup, after a reward.
  void setCallbackRefresh(std::function<void()> /*callback*/) {}
  // Sends the counts to the server and shows its answer.
  void requestUpdate() {}
};
