/*
 * Raises a big number by the percentage of each artifact of the wanted type in turn, skipping
 * those without an efficiency.
 */
#include "game/growth/InfiniteArtifactManager.h"

#include "game/player/Percent.h"

std::string InfiniteArtifactManager::getInfiniteArtiCalculation(std::string value,
                                                                INFINITE_ARTIFACT_TYPE type) const {
  for (const Artifact& artifact : artifacts) {
    if (artifact.type == type && artifact.efficiency > 0) addPercent(value, artifact.efficiency);
  }
  return value;
}
