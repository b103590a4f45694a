#pragma once

#include "engine/nodes/Node.h"

// The red dot blinks; the event mark is a small animation.
enum class E_REDDOT_TYPE { DOT = 0, EVENT = 1 };

// A badge that says that something waits behind a button. The screen decides when it is needed:
//
//   if (isBoxFull()) ui::put(button, UIReddot::create(E_REDDOT_TYPE::DOT, {0, 1}), {0, button->height()});
class UIReddot : public Node {
 public:
  // Where screens look for a badge that is there already.
  static constexpr const char* nodeName = "UIReddot";

  // The anchor is that of the picture, so (0, 1) at a button's top left corner hangs inside of it.
  static UIReddot* create(E_REDDOT_TYPE type, Vec2 anchor);
  virtual bool init(Vec2 anchor);

  // Takes the dot away for good.
  void hide();

 private:
  void uiDot(Vec2 anchor);
  void uiEvent(Vec2 anchor);

  E_REDDOT_TYPE _type{};
};
