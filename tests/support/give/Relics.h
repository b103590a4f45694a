#pragma once

#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"

// Gives the player what the guild's relics would, for the tests of other features.
namespace give {

// A relic that adds so much in all. If it counts for each grade of an artifact, or for something of the
// guild, the player has to have that first.
inline void relicEffect(E_ADVENTURE_PROPERTY_TYPE property, double percent) {
  constexpr int levelRelics = 1000, effectRelics = 2000;
  auto* relics = AdventureRelicManager::getInstance();
  // One level in each area, for the relics that count those.
  for (int area = cores::firstArea; area <= cores::lastArea; ++area) {
    InfoAdventureRelic& relic = relics->getOrAddRelic(levelRelics + area);
    relic.setIsActive(true);
    relic.setArea(area);
    relic.setCurrentLv(1);
  }
  const double times = relics->getRelicTotalEffectCoefficient(property);
  InfoAdventureRelic& relic = relics->getOrAddRelic(effectRelics + property);
  relic.setIsActive(true);
  relic.setType(property);
  relic.setAbilityEffectDefault(times > 0 ? percent / times : percent);
}

}  // namespace give
