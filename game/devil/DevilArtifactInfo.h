#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

namespace ModelInfoDevil {

// One artifact of the devil world; it is bought once and has no levels.
class DevilArtifactInfo : public Ref {
 public:
  static DevilArtifactInfo* create() { return make<DevilArtifactInfo>(); }
  bool init() { return true; }

  E_D_ARTIFACT_TYPE type = -1;
  // Its number, which is also the position under which the player's state knows it.
  int idx = 1;
  std::string title;
  std::string contents;
  // The price is in devil keys.
  double price = 0;
  // The effect is in percent.
  double effect = 0;
};

}  // namespace ModelInfoDevil
