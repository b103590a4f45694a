#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"

class InfiniteArtifactInfo;

// What an infinite artifact raises; CROSS raises the attack once more.
enum class INFINITE_ARTIFACT_TYPE { ATTACK = 1, CRITICAL, QUEST, KILL, CROSS };

// Artifacts beyond the last ones, in grades of five.
// TODO(growth): the grades with their levels and prices, the saved state and the purchase.
class InfiniteArtifactManager : public TovSingleton<InfiniteArtifactManager> {
 public:
  InfiniteArtifactManager();
  ~InfiniteArtifactManager() override;

  // The big number with the artifacts of the type applied, the oldest grade first.
  std::string getInfiniteArtiCalculation(std::string value, INFINITE_ARTIFACT_TYPE type) const;
  void saveInfiniteArtiData() {}

  // From the first purchase on.
  bool isActive() const { return !currentGrade.empty(); }
  // The grade that is being levelled.
  int getCurGrade() const;
  Vector<InfiniteArtifactInfo*> getInfiniteArtiInfoFromGrade(int grade) const;

  // The one of the grade that is being levelled; null before the first purchase.
  InfiniteArtifactInfo* getCurrentInfiniteArtiInfoFromType(INFINITE_ARTIFACT_TYPE type) const;
  // Also saves it.
  void setInfiniteArtifactLevel(InfiniteArtifactInfo* artifact, int level);
  Vector<InfiniteArtifactInfo*> currentGrade;

  struct Artifact {
    INFINITE_ARTIFACT_TYPE type;
    double efficiency;  // percent
  };
  std::vector<Artifact> artifacts;
};
