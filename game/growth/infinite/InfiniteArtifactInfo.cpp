/*
 * Keeps an artifact's percent in step with its level, so that asking for it without extra levels
 * needs no calculation.
 */
#include "game/growth/infinite/InfiniteArtifactInfo.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/player/formulas/Ramp.h"

bool InfiniteArtifactInfo::init(INFINITE_ARTIFACT_TYPE type, const InfiniteBasicInfo& grade) {
  _type = type;
  _grade = grade;
  return true;
}

void InfiniteArtifactInfo::setCurLv(int level) {
  if (isMaxed()) return;
  _level = std::clamp(level, 0, getMaxLv());
  _efficiency = ramp(_level);
}

// Extra levels are worked out for this call alone; neither _level nor _efficiency changes.
double InfiniteArtifactInfo::getEfficiency(int extraLevels) const {
  return extraLevels == 0 || isMaxed() ? _efficiency : ramp(cappedSum(_level, extraLevels));
}

bool InfiniteArtifactInfo::getsFreeLevels() const {
  return _type != INFINITE_ARTIFACT_TYPE::CROSS && artifact::hasLuckyHand();
}
