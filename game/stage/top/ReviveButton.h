#pragma once

#include "game/ui/TovMenuItemSprite.h"

class CText;
class Sprite;

// Opens the revive popup and says how many keys a revival would bring now. Its picture wakes up once that
// is worth it, and urges the player when the hero is stuck.
class ReviveButton : public TovNode::TovMenuItemSprite {
 public:
  // How the button looks, which is also its tag.
  enum Look : int { ASLEEP, AWAKE, URGING };

  static ReviveButton* create(Callback pressed) { return make<ReviveButton>(std::move(pressed)); }
  bool init(Callback pressed) override;

  void drawLook();
  void drawKeys();

 private:
  Sprite* _picture = nullptr;
  CText* _keys = nullptr;
};
