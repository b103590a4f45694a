#pragma once

#include <string>

#include "engine/nodes/Layer.h"

class Sprite;

// Base of every screen; UtilsScene puts each into a scene of its own.
class BaseScene : public Layer {
 protected:
  // Adds a picture that covers the whole screen; what doesn't fit is cut off at its edges.
  Sprite* addCover(const std::string& picture);
};
