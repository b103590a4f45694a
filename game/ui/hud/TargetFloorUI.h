#pragma once

#include "engine/nodes/Node.h"

class CText;

// A banner that counts the floors which are left to a special mission's goal, and goes when it is reached.
class TargetFloorUI : public Node {
 public:
  static TargetFloorUI* create(int floor) { return make<TargetFloorUI>(floor); }
  bool init(int floor);
  using Node::init;
  void update(float seconds) override;
  void hide() { removeFromParent(); }

 private:
  void drawText(int highFloor);

  int _floor = 0;
  CText* _text = nullptr;
  float _sinceDrawn = 0;
};
