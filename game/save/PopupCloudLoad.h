#pragma once

#include "game/ui/DelegatePopup.h"

// Offers to go on with the progress that the server has.
// TODO(save): the popup; until then there is none to show.
class PopupCloudLoad : public DelegatePopup {
 public:
  static PopupCloudLoad* create() { return nullptr; }
};
