#pragma once

#include <string>

#include "engine/nodes/ProgressBar.h"
#include "game/ui/Ui.h"

// A gauge is the picture of an empty track with a bar in it.
namespace ui {

// How far a count has come. A target of 0 is reached.
inline float percentDone(double count, double target) {
  return target > 0 ? static_cast<float>(100 * count / target) : 100;
}

// Puts the bar into the middle of the track.
inline ProgressBar* addFill(Node* track, const std::string& picture, float percent = 0) {
  ProgressBar* bar = put(track, ProgressBar::create(picture), middle(track));
  bar->setPercent(percent);
  return bar;
}

}  // namespace ui
