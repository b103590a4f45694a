#pragma once

#include <array>

#include "engine/nodes/Node.h"
#include "game/stage/actors/KillRules.h"

class CText;
class Sprite;

// Says in which life and on which floor the hero is, and which of the floor's monsters he has met.
class FloorBox : public Node {
 public:
  enum class Monster { NONE, ALIVE, DEAD };

  static FloorBox* create() { return make<FloorBox>(); }
  bool init() override;

  void drawFloor(Monster monster);

 private:
  CText* _revival = nullptr;
  CText* _floor = nullptr;
  std::array<Sprite*, kill_rules::monstersPerFloor> _segments{};
  Sprite* _boss = nullptr;
};
