#pragma once

#include "engine/nodes/Node.h"

class CText;

// Counts down to the next ad, and hides itself at the end.
class UIAdsCooldown : public Node {
 public:
  static UIAdsCooldown* create() { return make<UIAdsCooldown>(); }
  UIAdsCooldown();
  ~UIAdsCooldown() override;
  bool init() override;

  void show();
  // Hides the counter and takes it from its parent.
  void hide();
  bool isActiveUI() const { return _active; }

  void update(float seconds) override;

 private:
  RefPtr<CText> _label;
  float _second = 0;  // how much of the current one has passed
  bool _active = false;
};
