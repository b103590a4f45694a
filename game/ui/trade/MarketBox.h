#pragma once

#include "game/ui/TovMenuItemSprite.h"

class InfoItems;

namespace ui {

// Something that a market offers.
struct MarketOffer {
  const InfoItems& goods;
  // Without one the price tag stays empty.
  const InfoItems* price;
  int bought;
  int limit;
  // It is shown dark, with its price struck through.
  bool isGone;
};
// A button with that picture that shows the offer. Its price tag hangs below it.
TovNode::TovMenuItemSprite* marketBox(const std::string& picture, const MarketOffer& offer,
                                      MenuItem::Callback callback);

}  // namespace ui
