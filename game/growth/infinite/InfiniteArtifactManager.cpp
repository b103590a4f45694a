#include "game/growth/infinite/InfiniteArtifactManager.h"

#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/player/formulas/Percent.h"

InfiniteArtifactManager::InfiniteArtifactManager() = default;
InfiniteArtifactManager::~InfiniteArtifactManager() = default;

std::string InfiniteArtifactManager::getInfiniteArtiCalculation(std::string value,
                                                                INFINITE_ARTIFACT_TYPE type) const {
  for (const Artifact& artifact : artifacts) {
    if (artifact.type == type && artifact.efficiency > 0) addPercent(value, artifact.efficiency);
  }
  return value;
}

int InfiniteArtifactManager::getCurGrade() const {
  return isActive() ? currentGrade.front()->getGrade() : 0;
}

Vector<InfiniteArtifactInfo*> InfiniteArtifactManager::getInfiniteArtiInfoFromGrade(int grade) const {
  return grade == getCurGrade() ? currentGrade : Vector<InfiniteArtifactInfo*>();
}

InfiniteArtifactInfo* InfiniteArtifactManager::getCurrentInfiniteArtiInfoFromType(
    INFINITE_ARTIFACT_TYPE type) const {
  for (InfiniteArtifactInfo* artifact : currentGrade) {
    if (artifact->getType() == type) return artifact;
  }
  return nullptr;
}

void InfiniteArtifactManager::setInfiniteArtifactLevel(InfiniteArtifactInfo* artifact, int level) {
  artifact->setCurLv(level);
  saveInfiniteArtiData();
}
