#pragma once

#include "engine/nodes/Node.h"

class CText;

// Counts down to the next ad, and hides itself at the end.
class UIAdsCooldown : public Node {
 public:
  // A popup that needs its top edge marks a better place for the counter with a child of this name.
  static constexpr const char* placeName = "ADS_COUNTER_PLACE";

  static UIAdsCooldown* create() { return make<UIAdsCooldown>(); }
  UIAdsCooldown();
  ~UIAdsCooldown() override;
  bool init() override;

  // It leaves that place for the top edge of the screen while it would cover a popup there.
  void show(Vec2 place);
  // Hides the counter and takes it from its parent.
  void hide();
  bool isActiveUI() const { return _active; }

  void update(float seconds) override;

 private:
  // The topmost one; null without any.
  const Node* popupBelow() const;
  void keepOutOfTheWay();

  RefPtr<CText> _label;
  Vec2 _place;
  float _second = 0;  // how much of the current one has passed
  bool _active = false;
};
