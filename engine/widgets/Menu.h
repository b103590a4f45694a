#pragma once

#include "engine/nodes/Layer.h"
#include "engine/widgets/MenuItem.h"

class Touch;
class TouchListener;

// A layer of items to press, one touch at a time. An item reacts only inside a menu.
class Menu : public Layer {
 public:
  Menu();
  ~Menu() override;

  static Menu* create(const Vector<MenuItem*>& items = {});
  bool init() override;
  virtual bool init(const Vector<MenuItem*>& items);

  bool isEnabled() const { return _enabled; }
  void setEnabled(bool enabled) { _enabled = enabled; }
  // The item under the finger.
  MenuItem* selectedItem() const { return _selected; }

  // Lines the items up in the order of adding, centred on the menu's position.
  void alignInRow(float gap);
  void alignInColumn(float gap);

 protected:
  // The topmost visible and enabled item under the touch.
  virtual MenuItem* itemAt(Touch* touch) const;
  virtual bool touchBegan(Touch* touch);
  virtual void touchMoved(Touch* touch);
  // Unselects the item, then activates it, and waits again.
  virtual void touchEnded(Touch* touch);
  virtual void touchCancelled(Touch* touch);

 private:
  enum class State { waiting, tracking };

  void select(MenuItem* item);
  void align(Vec2 direction, float gap);

  RefPtr<TouchListener> _listener;
  RefPtr<MenuItem> _selected;
  State _state = State::waiting;
  bool _enabled = true;
  bool _scrolled = false;  // the touch drags a view around the menu and presses nothing any more
};
