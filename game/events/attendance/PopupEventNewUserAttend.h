#pragma once

#include "game/events/attendance/PopupEventAttend.h"

// Shows the daily gifts for a new player.
class PopupEventNewUserAttend : public PopupEventAttend {
 public:
  static PopupEventNewUserAttend* create() { return make<PopupEventNewUserAttend>(); }
  bool init() override;
};
