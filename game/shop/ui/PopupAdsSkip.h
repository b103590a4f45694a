#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Offers a time without ads.
// TODO(shop): the popup; until then there is none to show.
class PopupAdsSkip : public DelegatePopup {
 public:
  static PopupAdsSkip* create() { return nullptr; }
};
