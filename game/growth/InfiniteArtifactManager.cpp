#include "game/growth/InfiniteArtifactManager.h"

#include "game/core/TovUtils.h"

std::string InfiniteArtifactManager::getInfiniteArtiCalculation(std::string value,
                                                                INFINITE_ARTIFACT_TYPE type) const {
  for (const Artifact& artifact : artifacts) {
    if (artifact.type != type || artifact.efficiency <= 0) continue;
    const std::string percent = TovUtils::doubleToString(artifact.efficiency);
    const std::string bonus = TovUtils::dropDigits(TovUtils::bigMulNum(value, percent), 2);
    value = TovUtils::bigAddNum(std::move(value), bonus);
  }
  return value;
}
