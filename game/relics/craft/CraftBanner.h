#pragma once

#include "engine/nodes/Node.h"

// The workshop at the top of the crafting tab: the smith hammers away at the box of the chosen core.
class CraftBanner : public Node {
 public:
  static CraftBanner* create(Size size) { return make<CraftBanner>(size); }
  bool init(Size size);

  void showCore(int core);

 private:
  void uiParticles();
  void uiRateButton();
  void uiDropInfo(int core);

  // What changes with the core: the animation, and the texts in front of the sparks.
  Node* _workers = nullptr;
  Node* _texts = nullptr;
};
