#pragma once

#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/core/TovSingleton.h"
#include "game/player/Slots.h"

class InfoAdventureCore;

// Groups of properties that raise one value together.
enum class E_ADVENTURE_PROPERTY_CALCULATE_TYPE { DAMAGE, CRITICAL, GOLD_PER_SECOND, SPIRIT, SPIRIT_SYNERGY };

// Relics crafted from what the guild's parties bring home.
// TODO(relics): relics, cores and collections; they keep the effects up to date.
class AdventureRelicManager : public TovSingleton<AdventureRelicManager> {
 public:
  AdventureRelicManager();
  ~AdventureRelicManager() override;
  bool init() override;

  // All effects of relics are in percent.
  double getRelicTotalEffect(E_ADVENTURE_PROPERTY_TYPE property) const { return totalEffects.get(property); }
  double getRelicCollectEffect(E_ADVENTURE_PROPERTY_TYPE property) const {
    return collectEffects.get(property);
  }
  double getRelicEffectBuffCalculator(E_ADVENTURE_PROPERTY_CALCULATE_TYPE group) const;

  // What relics are made of, from 1; null for a number that there is not.
  InfoAdventureCore* getInfoCore(int core) const;
  // TODO(relics): how many of the first four cores the player has found.
  int getCountActiveAreaCore() const { return 0; }

  Slots<double, 1, 65> totalEffects;
  Slots<double, 1, 65> collectEffects;

 private:
  Vector<InfoAdventureCore*> _cores;
};
