#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"

// The lower half of the guild window: a slot for each party, and one for a friend's.
// TODO(adventure): the slots.
class UILayerAdventureGuildBottom : public ColorLayer {
 public:
  static UILayerAdventureGuildBottom* create(Size size) { return make<UILayerAdventureGuildBottom>(size); }
  bool init(Size size) {
    setContentSize(size);
    return true;
  }

  // Closes the guild window; it runs once, after a request has failed.
  void setCallbackHide(std::function<void()> callback) { _callbackHide = std::move(callback); }
  // In the tutorial's first step, lets the player press nothing but the first party's button.
  void showButtonForceTutorial() {}
  void refreshUI() {}

 private:
  std::function<void()> _callbackHide;
};
