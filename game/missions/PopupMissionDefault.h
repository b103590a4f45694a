#pragma once

#include "game/ui/popups/DelegatePopup.h"

enum class E_MISSION { DAILY, WEEKLY, SPECIAL };

// The daily, weekly and special missions, opened on a tab.
// TODO(missions): the popup; until then there is none to show.
class PopupMissionDefault : public DelegatePopup {
 public:
  static PopupMissionDefault* create(E_MISSION /*tab*/) { return nullptr; }
};
