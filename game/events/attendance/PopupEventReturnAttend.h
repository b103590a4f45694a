#pragma once

#include "game/events/attendance/PopupEventAttend.h"

// Shows the daily gifts for a player who has come back, and welcomes him with a story.
class PopupEventReturnAttend : public PopupEventAttend {
 public:
  static PopupEventReturnAttend* create() { return make<PopupEventReturnAttend>(); }
  bool init() override;
};
