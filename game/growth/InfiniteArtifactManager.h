#pragma once

#include <string>
#include <vector>

#include "game/core/TovSingleton.h"

// What an infinite artifact raises; CROSS raises the attack once more.
enum class INFINITE_ARTIFACT_TYPE { ATTACK = 1, CRITICAL, QUEST, KILL, CROSS };

// Artifacts beyond the last ones, in grades of five.
// TODO(growth): the grades with their levels and prices, the saved state and the purchase.
class InfiniteArtifactManager : public TovSingleton<InfiniteArtifactManager> {
 public:
  // The big number with the artifacts of the type applied, the oldest grade first.
  std::string getInfiniteArtiCalculation(std::string value, INFINITE_ARTIFACT_TYPE type) const;
  void saveInfiniteArtiData() {}

  struct Artifact {
    INFINITE_ARTIFACT_TYPE type;
    double efficiency;  // percent
  };
  std::vector<Artifact> artifacts;
};
