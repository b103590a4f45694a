/*
 * Works out which artifacts a tab lists and in which order. The chains table gives the order,
 * generation by generation, and artifactsOfTab filters it by what the player has completed; the
 * special tab has its own fixed list instead. Whether an artifact is reached depends on a single
 * predecessor, which predecessorOf finds. nextArtifactFor follows the same predecessors backwards,
 * so it agrees with what the chains tab shows. Nothing is cached: the player's levels are read
 * anew with each call.
 */
#include "game/stage/tabs/ArtifactOrder.h"

#include <algorithm>

#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"

using ModelCell::CellArtifactTop;
using ModelInfo::InfoArtifact;

namespace {

// A line a generation: the five chains, then the discount on them.
// clang-format off
constexpr E_ARTIFACT chains[] = {
     1,  3,  4,  8, 12,  89,
    13, 14, 15, 16, 17,  90,
    18, 19, 20, 21, 22,  91,
    23, 24, 25, 26, 27,  92,
    28, 29, 30, 31, 33,  93,
    35, 36, 37, 38, 39,  94,
    40, 41, 42, 43, 44,  95,
    46, 47, 48, 49, 53,  96,
    54, 55, 56, 57, 58,  97,
    59, 60, 61, 62, 63,  98,
    64, 65, 66, 67, 68,  99,
    69, 70, 71, 72, 73, 100,
    74, 75, 76, 77, 78, 101,
    79, 80, 81, 82, 83, 102,
    84, 85, 86, 87, 88,
};
// clang-format on

std::vector<E_ARTIFACT> specialArtifacts() {
  using namespace artifact;
  std::vector<E_ARTIFACT> listed = {devilFloors, prisonWeapon, feverTime,  points,         floorsPerPoint,
                                    extraFloors, keyOfKeys,    keys,       criticalChance, secondGold,
                                    discount,    offlineSpeed, attackSpeed};
  // The artifacts of ascension come at the end of the list, which the caller shows on top.
  if (InfiniteArtifactManager::getInstance()->isActive())
    listed.insert(listed.end(), std::begin(ofAscension), std::end(ofAscension));
  return listed;
}

// The part of its highest level that an artifact has reached, so that artifacts with different
// limits can be compared: 30 of 40 levels (0.75) is further than 50 of 100 (0.5). The lower bound
// of 1 avoids a division by zero.
double shareOfLevels(const InfoArtifact& info) {
  const int level = UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, info.idx);
  return static_cast<double>(level) / std::max(info.levelMax, 1);
}

// Each artifact waits for one of the generation before it; 0 for those of the first. Any of the five brings
// the discount, which so waits for the furthest.
E_ARTIFACT predecessorOf(const InfoArtifact& info) {
  if (!info.isDiscount()) return info.prevArtifact;
  const InfoArtifact* furthest = nullptr;
  for (E_ARTIFACT_TYPE chain = 1; chain < artifact::chain::discount; ++chain) {
    const InfoArtifact* each = GameData::getInstance()->GetArtifactInfo(chain, info.generation - 1);
    // Chains without an artifact in that generation are skipped. On a tie the earlier chain stays,
    // since the comparison is strict.
    if (each && (!furthest || shareOfLevels(*each) > shareOfLevels(*furthest))) furthest = each;
  }
  // With no artifact found in the generation before, the discount waits for nothing and counts as
  // reached.
  return furthest ? furthest->idx : 0;
}

bool isReached(const InfoArtifact& info) {
  const E_ARTIFACT predecessor = predecessorOf(info);
  return predecessor == 0 || artifact::isComplete(predecessor);
}

// Tabs other than these two list the whole table without a condition.
bool isListed(const InfoArtifact& info, int tab) {
  if (tab == CellArtifactTop::CHAINS) return isReached(info);
  if (tab == CellArtifactTop::REINFORCE) return info.isReinforce && artifact::isComplete(info.idx);
  return true;
}

}  // namespace

// Steps back from predecessor to predecessor until one is reached. An artifact without a
// predecessor is always reached, which ends the recursion, and an unknown one is given back as it
// is.
E_ARTIFACT nextArtifactFor(E_ARTIFACT wanted) {
  const InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(wanted);
  return !info || isReached(*info) ? wanted : nextArtifactFor(predecessorOf(*info));
}

std::vector<E_ARTIFACT> artifactsOfTab(int tab) {
  if (tab == CellArtifactTop::SPECIAL) return specialArtifacts();
  std::vector<E_ARTIFACT> listed;
  for (const E_ARTIFACT artifact : chains) {
    const InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(artifact);
    if (info && isListed(*info, tab)) listed.push_back(artifact);
  }
  return listed;
}
