#pragma once

#include "game/ui/Ui.h"

namespace ui {

// Divides a popup's frame, below its title, into empty areas from the top down.
class AreaStack {
 public:
  AreaStack(Node* frame, float areaWidth)
      : _frame(frame), _areaWidth(areaWidth), _freeHeight(frame->height() - titleHeight) {}

  Node* add(float height) {
    _freeHeight -= height;
    return put(_frame, group({_areaWidth, height}), {(_frame->width() - _areaWidth) / 2, _freeHeight});
  }
  // Takes what is left, but for that much below it.
  Node* addRest(float roomBelow) { return add(_freeHeight - roomBelow); }

 private:
  static constexpr float titleHeight = 75;

  Node* _frame;
  float _areaWidth;
  float _freeHeight;
};

}  // namespace ui
