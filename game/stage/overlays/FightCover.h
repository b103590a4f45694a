#pragma once

#include <string>

#include "engine/nodes/Node.h"

class Sprite;

// Base of the moving pictures that lie over the whole fight.
class FightCover : public Node {
 protected:
  bool init(Size size);
  // Plays the frames 1 to `frames` of a path for ever, large enough to cover the fight.
  Sprite* addFilm(const std::string& pictures, int frames);
};
