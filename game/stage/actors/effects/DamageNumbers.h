#pragma once

#include <array>
#include <string>

#include "engine/nodes/Node.h"
#include "game/player/Kinds.h"

class Label;

// The numbers that appear on a monster when it is hit, in the style of each attacker. A few labels are used
// in turn.
class DamageNumbers : public Node {
 public:
  // How high the hero's own numbers stand.
  static DamageNumbers* create(float heroY) { return make<DamageNumbers>(heroY); }
  virtual bool init(float heroY);
  using Node::init;

  void show(E_CHARACTER attacker, const std::string& damage, bool critical, bool deathBlow, float x);

 private:
  std::array<Label*, 30> _labels{};
  size_t _next = 0;
  float _heroY = 0;
};

// A label in the font of hit points and damage, and the scale at which it has the size.
Label* createNumberLabel();
float numberScale(float size);
