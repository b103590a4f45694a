#pragma once

#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

// What a rank of the season, or a band of ranks, earns.
struct InfoEventRaceRankReward {
  // Whatever isn't SINGLE counts as a band.
  enum class E_RANK_TYPE : int { SINGLE = 0, BAND = 1 };

  E_RANK_TYPE type = E_RANK_TYPE::SINGLE;
  int idx = 0;
  // The rank, or the first and the last one of the band.
  int condition1 = 0;
  int condition2 = 0;
  Vector<InfoItems*> rewards;
};
