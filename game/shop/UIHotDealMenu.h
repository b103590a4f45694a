#pragma once

#include "engine/nodes/Node.h"
#include "game/player/E_PLACE.h"

// The icons of the packages that are on offer now, beside the fight.
// TODO(shop): the icons; until then the menu is empty.
class UIHotDealMenu : public Node {
 public:
  static UIHotDealMenu* create(E_PLACE /*place*/) { return make<UIHotDealMenu>(); }
};
