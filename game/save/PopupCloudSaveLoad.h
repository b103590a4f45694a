#pragma once

#include "game/ui/DelegatePopup.h"

// Keeps the player's progress on the server, or gets it back from there.
// TODO(save): the popup; until then there is none to show.
class PopupCloudSaveLoad : public DelegatePopup {
 public:
  static PopupCloudSaveLoad* create(bool /*saves*/) { return nullptr; }
};
