#pragma once

#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "game/player/E_PLACE.h"

class Sprite;

// The background of a fight: a few tiles side by side, which pass by while the hero walks. One that has left
// the screen goes to the end of the row.
class ScrollingMap : public Node {
 public:
  // The place says how fast the hero is.
  static ScrollingMap* create(E_PLACE place, Size size) { return make<ScrollingMap>(place, size); }
  bool init(E_PLACE place, Size size);
  using Node::init;

  // Shows these tiles, from the left and as high as the map, in place of the former ones.
  void createMap(const std::vector<std::string>& pictures);
  const std::vector<std::string>& pictures() const { return _pictures; }

  void startWalking();
  void stopWalking() { stopUpdate(); }
  void update(float /*seconds*/) override { moveMap(); }

 private:
  void removeMap();
  // Where the next tile would stand.
  float end() const;
  // Moves the map by one frame's step.
  void moveMap();
  void recycleMap();

  E_PLACE _place = E_PLACE::NORMAL;
  std::vector<std::string> _pictures;
  // The tiles, from left to right.
  std::vector<Sprite*> _tiles;
};
