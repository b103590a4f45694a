#pragma once

#include "game/core/TovSingleton.h"

// The adventure guild and its parties.
// TODO(adventure): the guild; its parties keep the damage up to date.
class AdventureManager : public TovSingleton<AdventureManager> {
 public:
  // Percent.
  double getPartyAbilityDamage() const { return partyAbilityDamage; }

  double partyAbilityDamage = 0;
};
