#pragma once

#include "engine/widgets/MenuItem.h"
#include "game/player/Kinds.h"
#include "game/shop/E_SHOP.h"

class CText;

// One buff in the buff shop: what it does, how long it still lasts, and the two buttons that add to that.
class BuffCard : public Node {
 public:
  static BuffCard* create(E_SHOP good, Size size, MenuItem::Callback forGems, MenuItem::Callback forVideo) {
    return make<BuffCard>(good, size, std::move(forGems), std::move(forVideo));
  }
  bool init(E_SHOP good, Size size, MenuItem::Callback forGems, MenuItem::Callback forVideo);

  // Shows what is left of the buff, and of the wait for its next video.
  void drawTimes();

 private:
  void uiDescription(E_SHOP good);
  Node* gemButton(E_SHOP good, MenuItem::Callback pressed);
  void uiVideoButton(Size size, MenuItem::Callback pressed);

  E_BUFF_TYPE _buff = 0;
  CText* _timeLeft = nullptr;
  MenuItem* _videoButton = nullptr;
  Node* _videoMarks = nullptr;
  CText* _videoWait = nullptr;
};
