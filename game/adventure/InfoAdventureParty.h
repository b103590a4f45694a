#pragma once

#include "engine/base/Ref.h"

// One party of the guild.
// TODO(adventure): its crew, its abilities and where it is.
class InfoAdventureParty : public Ref {
 public:
  static InfoAdventureParty* create() { return make<InfoAdventureParty>(); }
  bool init() { return true; }
};
