#pragma once

#include <vector>

#include "engine/widgets/Layout.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class Button;
class CText;
class Sprite;

// A strip of buttons that pay gems, gold, a buff or minerals for a video, and then rest for a while.
class UILayoutShopAds : public Layout {
 public:
  static UILayoutShopAds* create(E_PLACE place) { return make<UILayoutShopAds>(place); }
  using Layout::init;
  bool init(E_PLACE place);

  // What a button offers; the rows stand in the .cpp.
  struct Offer;

 private:
  struct Slot {
    const Offer* offer = nullptr;
    Button* button = nullptr;
    // Darkens the share of the button that has still to rest.
    Sprite* mask = nullptr;
    CText* caption = nullptr;
  };

  void uiSlot(const Offer& offer);
  void drawShopAds();
  void onClickShopAds(const Offer& offer);
  void reward(const Offer& offer);

  std::vector<Slot> _slots;
};
