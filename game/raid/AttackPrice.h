#pragma once

#include <cstdint>

#include "game/core/CappedSum.h"

namespace raid {

// The coins that the next attack costs when so many were bought today. `setting` reads the raid's settings.
int attackPrice(int bought, auto setting) {
  const int first = setting("devil_attack_price"), cycle = setting("devil_attack_cycle");
  if (first == 0 || cycle <= 0) return first;
  return cappedSum(first, int64_t{setting("devil_attack_increase")} * (bought / cycle));
}

}  // namespace raid
