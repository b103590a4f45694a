#pragma once

#include "engine/base/Ref.h"

// An ability of the hero in the raid, which raid levels buy.
// TODO(raid): its texts, its highest level and its effect.
class InfoRaidTamrinStat : public Ref {
 public:
  int getCurrentLv() const { return 0; }
};
