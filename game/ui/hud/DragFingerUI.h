#pragma once

#include "engine/nodes/Node.h"
#include "game/player/Kinds.h"

class Sprite;

// A finger that moves up and down over the quest list until the quest has its level, for ten seconds at
// most. It shows while the main stage shows that list.
class DragFingerUI : public Node {
 public:
  static DragFingerUI* create(E_QUEST quest, int level) { return make<DragFingerUI>(quest, level); }
  bool init(E_QUEST quest, int level);
  using Node::init;
  void update(float seconds) override;
  void hide() { removeFromParent(); }

 private:
  Sprite* _finger = nullptr;
  E_QUEST _quest = 0;
  int _level = 0;
  float _sinceCheck = 0;
  float _age = 0;
};
