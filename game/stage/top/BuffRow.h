#pragma once

#include "engine/widgets/Layout.h"

class Button;

// The icons under the player's box: the help that a new player gets, then the timed buffs.
class BuffRow : public Layout {
 public:
  static BuffRow* create(Callback newbiePressed) { return make<BuffRow>(std::move(newbiePressed)); }
  bool init(Callback newbiePressed);
  using Layout::init;

  // Follows the player's newbie step; does nothing while that stays the same.
  void reDraw();
  // Shows the icon of the step large over the fight, from where it flies to its place.
  void announceNewbieStep();

  // Whether a newbie step brings any help.
  static bool helps(int step) { return step >= 1 && step <= 3; }

 private:
  Button* _newbie = nullptr;
  int _drawnStep = -1;
};
