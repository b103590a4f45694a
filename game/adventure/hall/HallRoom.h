#pragma once

#include "engine/widgets/MenuItem.h"

class Sprite;

// The picture of the hall: its furniture, the crew that has joined, the manager, who moves from place to
// place, and the gummy until the player has taken it.
class HallRoom : public Node {
 public:
  static HallRoom* create(Size size, MenuItem::Callback onGummy) {
    return make<HallRoom>(size, std::move(onGummy));
  }
  bool init(Size size, MenuItem::Callback onGummy);

 private:
  // Where the bottom left corner of something stands: from the room's left edge, and below its top.
  struct Place {
    float x = 0, depth = 0;
    int z = 0;
    bool isMirrored = false;
  };

  Sprite* stand(Sprite* sprite, const Place& place);
  void uiMember();
  void uiFurniture();
  void uiManagerCat();
  void uiGummie(MenuItem::Callback onGummy);
};
