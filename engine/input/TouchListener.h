#pragma once

#include <functional>

#include "engine/base/Ref.h"

class Touch;

// Touches of one node, one finger at a time each. The node drawn topmost is asked first. The listener
// is silent while the node is hidden or outside the running scene, and ends with the node. A touch that it
// has claimed is cancelled when the node is hidden or leaves.
class TouchListener : public Ref {
 public:
  static TouchListener* create(bool swallows = true) {
    auto* listener = make<TouchListener>();
    listener->swallows = swallows;
    return listener;
  }
  bool init() { return true; }

  // Whether it claims the touch; the other three come only to claimers. Without it nothing is claimed.
  std::function<bool(Touch*)> began;
  std::function<void(Touch*)> moved;
  std::function<void(Touch*)> ended;
  std::function<void(Touch*)> cancelled;
  // The mouse wheel has turned over the node; it is asked for nothing.
  std::function<void()> rolled;

  // Keeps a claimed touch from everything below. May be switched inside `began` and then counts for
  // that touch.
  bool swallows = true;
};
