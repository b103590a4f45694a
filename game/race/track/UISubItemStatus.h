#pragma once

#include "engine/nodes/Node.h"

class InfoEventRaceStat;

// One stat in a horse's panel: its icon, its name, and its value in the colour of its grade.
class UISubItemStatus : public Node {
 public:
  static UISubItemStatus* create(Size size, const InfoEventRaceStat& stat) {
    return make<UISubItemStatus>(size, stat);
  }
  bool init(Size size, const InfoEventRaceStat& stat);
};
