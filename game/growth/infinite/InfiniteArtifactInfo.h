#pragma once

#include "engine/base/Ref.h"
#include "game/growth/infinite/INFINITE_ARTIFACT_TYPE.h"
#include "game/growth/infinite/InfiniteBasicInfo.h"

// One infinite artifact of one grade.
class InfiniteArtifactInfo : public Ref {
 public:
  static InfiniteArtifactInfo* create(INFINITE_ARTIFACT_TYPE type, const InfiniteBasicInfo& grade) {
    return make<InfiniteArtifactInfo>(type, grade);
  }
  bool init(INFINITE_ARTIFACT_TYPE type, const InfiniteBasicInfo& grade);

  INFINITE_ARTIFACT_TYPE getType() const { return _type; }
  int getGrade() const { return _grade.getGrade(); }
  int getDemandPoint() const { return _grade.getDemandPoint(); }
  int getMaxLv() const { return _grade.getMaxLv(); }
  int getDemandCoin() const { return _grade.getDemandCoin(); }

  int getCurLv() const { return _level; }
  // The level ends at the maximum, and an artifact that has reached it stays there for good.
  void setCurLv(int level);
  bool isMaxed() const { return _level >= getMaxLv(); }

  // The percent that the artifact adds with so many more levels; a maxed one has no more.
  double getEfficiency(int extraLevels = 0) const;

  // Whether the player's costume gives it a free level now and then.
  bool getsFreeLevels() const;

  // Whether it belongs to the grade that is being levelled.
  bool isCurrent() const { return _isCurrent; }
  void setIsCurrent(bool isCurrent) { _isCurrent = isCurrent; }

 private:
  INFINITE_ARTIFACT_TYPE _type{};
  InfiniteBasicInfo _grade{0, 0, 0, 0};
  int _level = 0;
  bool _isCurrent = false;
  // Kept with the level, since every hit asks for it.
  double _efficiency = 0;
};
