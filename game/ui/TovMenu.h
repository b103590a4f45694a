#pragma once

#include <cstdint>

#include "engine/widgets/Menu.h"
#include "game/ui/TovMenuItem.h"

namespace TovNode {

// A layer that holds the game's buttons and takes their touches:
//
//   auto* menu = TovNode::TovMenu::create();
//   menu->setPosition(0, 0);
//   menu->add(TovNode::TovMenuItemSprite::create(Sprite::create(path), nullptr, [this](Ref*) { hide(); }));
//
// Made for crowded screens: no two presses within a tenth of a second anywhere in the game, and a button
// in a list gives way when the finger scrolls the list.
class TovMenu : public Menu {
 public:
  // An empty menu, with its bottom left corner in the middle of the window.
  static TovMenu* create();
  bool init() override { return initWithArray({}); }
  virtual bool initWithArray(const Vector<MenuItem*>& items);

  // The topmost visible and enabled item under the touch, or null.
  virtual TovMenuItem* getItemForTouch(Touch* touch) const;

  // How often the item that is held has clicked before this time; 0 also in an ordinary click.
  int repeats() const;

  // When an item was last pressed, in milliseconds; 0 before the first time.
  static int64_t _activate;

 protected:
  MenuItem* itemAt(Touch* touch) const override;
  bool touchBegan(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  void advanceHold(float seconds);
  bool isHeld() const;

  float _sinceClick = 0;
  int _clicksOfHold = 0;
};

}  // namespace TovNode
