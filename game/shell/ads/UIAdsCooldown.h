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

  // The place counts in an area that is the counter's own. On a scene it shows over popups only, at their
  // top.
  void show(Vec2 place = {});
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
