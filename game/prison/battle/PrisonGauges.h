#pragma once

#include "engine/nodes/NineSlice.h"

class CText;
class ProgressBar;

// The panel below a run: the time that is left, and the hero's way to the next chest with the keys in it.
class PrisonGauges : public NineSlice {
 public:
  static PrisonGauges* create(float width) { return make<PrisonGauges>(width); }
  virtual bool init(float width);
  using NineSlice::init;

  void drawTime();
  void drawDistance();

 private:
  // A gauge at a share of the panel's height, with an icon at its left end.
  Node* addGauge(const char* picture, const char* icon, float share);

  ProgressBar* _time = nullptr;
  Node* _walker = nullptr;
  CText* _keys = nullptr;
};
