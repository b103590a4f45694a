/*
 * Declares the calculator for one infinite artifact, whose level, limit, point price and free
 * levels come straight from its info object.
 */
#pragma once

#include "game/growth/calculators/PopupCalLevels.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"

// The calculator of an infinite artifact's levels.
class PopupCalInfiniteArtifact : public PopupCalLevels {
 public:
  // Null without an artifact.
  static PopupCalInfiniteArtifact* create(InfiniteArtifactInfo* info) {
    return make<PopupCalInfiniteArtifact>(info);
  }
  bool init(InfiniteArtifactInfo* info);

  // The keys of each level of an infinite artifact.
  static LevelPrices::Price keyPriceOf(int grade, INFINITE_ARTIFACT_TYPE type);

 private:
  int readLevel() const override { return _info->getCurLv(); }
  int maxLevel() const override { return _info->getMaxLv(); }
  // The info object is given the number of added levels, not the target: from level 10 with a
  // target of 15 it gets 5. When nothing is added it gets 0.
  double effect() const override { return _info->getEfficiency(target() - _info->getCurLv()); }
  LevelPrices::Price keyPrice() const override { return keyPriceOf(_info->getGrade(), _info->getType()); }
  int pointsPerLevel() const override { return _info->getDemandPoint(); }
  bool getsFreeLevels() const override { return _info->getsFreeLevels(); }
  void storeLevel(int level) override;

  RefPtr<InfiniteArtifactInfo> _info;
};
