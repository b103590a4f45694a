#pragma once

#include <string>

class Animation;

// The four frames "…%d.png" of a figure in pixel art.
Animation* pixelAnimation(const std::string& pattern, float secondsPerFrame = 0.1f);
