#pragma once

#include "engine/nodes/Node.h"

class CText;
class ProgressBar;

// The bar in the row of a mission or an achievement that shows how much of its target is done.
class MissionGauge : public Node {
 public:
  // Puts it at the bottom of a row's box, below its lines of text.
  static MissionGauge* addTo(Node* box);
  bool init() override;

  // "3 / 10". What goes beyond the target isn't shown.
  void showCount(int count, int target);
  // The same for seconds: "01 : 15 / 30 : 00", with hours when the target has any.
  void showTime(int seconds, int target);
  // With a text of the caller's own.
  void show(int count, int target, const std::string& text);

 private:
  ProgressBar* _bar = nullptr;
  CText* _text = nullptr;
};
