#pragma once

#include "engine/widgets/Layout.h"

// Shows how many videos in the home are missing for the next boost.
class UILayoutBoost : public Layout {
 public:
  static UILayoutBoost* create(Size size) { return make<UILayoutBoost>(size); }
  using Layout::init;
  bool init(Size size);
  void refresh();

 private:
  // In place of the bar while no room takes a video.
  void drawLock();
  void drawProgress(int steps);

  Node* _content = nullptr;
};
