#pragma once

#include <string>

#include "engine/nodes/Node.h"

class Sprite;

// The dragon as the battle shows it, anchored at its middle. It beats its wings and bobs until it is hit.
class RaidDragon : public Node {
 public:
  static RaidDragon* create(int level) { return make<RaidDragon>(level); }
  bool init(int level);

  // The picture of the place where a dragon of this level lives.
  static std::string lairOf(int level);

  // It stops, rears up, and sparks fly.
  void takeHit();

 private:
  void addSpark(int layer, Rgb color);

  int _kind = 1;
  Sprite* _figure = nullptr;
};
