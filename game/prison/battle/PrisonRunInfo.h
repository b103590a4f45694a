#pragma once

#include "engine/nodes/Node.h"

class CText;
class Sprite;
namespace TovNode {
class TovMenuItemSprite;
}

// What stands at the top of the battle window: which run it is, how far the hero has come, and the switch for
// the runs that are to follow.
class PrisonRunInfo : public Node {
 public:
  static PrisonRunInfo* create(Size size) { return make<PrisonRunInfo>(size); }
  virtual bool init(Size size);
  using Node::init;

  void redraw();

 private:
  void drawAuto();

  CText* _run = nullptr;
  CText* _distance = nullptr;
  TovNode::TovMenuItemSprite* _autoButton = nullptr;
  Sprite* _arrow = nullptr;
  CText* _runsLeft = nullptr;
};
