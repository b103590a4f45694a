#pragma once

#include <functional>

#include "engine/widgets/Layout.h"

// Lies around a menu that is unfolded over the stage. A touch beside the menu folds it, and so does the back
// key.
class MenuCatcher : public Layout {
 public:
  static constexpr const char* nodeName = "UI_LAYOUT_HIDE";

  // Covers the screen behind the menu's own parts; `fold` has to take it away.
  static MenuCatcher* addTo(Node* menu, std::function<void()> fold);
  bool onKeyRelease(KeyCode key, Event* event) override;

 private:
  std::function<void()> _fold;
};
