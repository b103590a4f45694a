#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "game/player/Kinds.h"
#include "game/social/HeroLooks.h"

class Json;

// What a profile shows of another player, read from his cloud save and from what the server adds to it.
struct Profile {
  static constexpr int artifactKinds = 5;

  // The best artifact of a kind.
  struct Artifact {
    int generation = 0;
    int level = 0;
    std::string iconPath;
  };
  struct Spirit {
    int idx = 0;
    int level = 0;
    int smelting = 0;
  };

  explicit Profile(const Json& reply);

  // 0 for one that the save doesn't list.
  int getBuildingLv(E_TOWN building) const;
  // What he has of the stone in both of its counts.
  long long getEnchantStoneLv(E_ENCHANT_STONE stone) const;

  int highFloor = 0;
  int totalFloor = 0;
  int totalDays = 0;
  int costumePieces = 0;
  HeroLooks looks;
  std::optional<Spirit> spirit;
  std::array<Artifact, artifactKinds> artifacts;
  // While his infinite artifacts are active, they are shown in place of the others.
  bool isInfinite = false;
  int infiniteGrade = 0;
  std::array<int, artifactKinds> infiniteLevels{};
  // The worn badges, by their numbers in the catalogue.
  std::vector<int> badges;

 private:
  void readLooks(const Json& save);
  void readArtifacts(const std::vector<int>& levels);
  void readInfinite(const Json& saved);

  std::vector<int> _buildings;
  std::array<std::vector<int>, 2> _stones;
};
