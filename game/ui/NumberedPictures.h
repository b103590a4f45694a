#pragma once

#include <string>
#include <vector>

class TimedAction;

// The frames of an animation: a path such as "Assets/ui_common/loading%d.png" with each number from first
// to last.
std::vector<std::string> numberedPictures(const std::string& pattern, int first, int last);
// Plays such frames once, as pixel art that may be enlarged without a blur.
TimedAction* playPixelArt(const std::string& pattern, int first, int last, float secondsPerPicture = 0.1f);
