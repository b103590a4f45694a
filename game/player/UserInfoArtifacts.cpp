/*
 * Keeps a player's levels in artifacts, relics, honors and a few smaller counters, and works out
 * how far each kind of artifact has advanced. The levels sit in the player's own tables, while
 * GameData supplies the type, generation and maximum level they are measured against. Most setters
 * change memory first and write to storage only when save is true. Artifact progress is read
 * through getArtifactLevel, because one artifact's level is computed rather than stored.
 */
#include <algorithm>
#include <array>
#include <span>

#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/save/SavedKeys.h"
#include "game/shop/timing/TimingPackageManager.h"

namespace {

// Each artifact's successors take over once it is complete.
constexpr std::array<E_ARTIFACT, 15> chains[] = {
    {1, 13, 18, 23, 28, 35, 40, 46, 54, 59, 64, 69, 74, 79, 84},
    {3, 14, 19, 24, 29, 36, 41, 47, 55, 60, 65, 70, 75, 80, 85},
    {4, 15, 20, 25, 30, 37, 42, 48, 56, 61, 66, 71, 76, 81, 86},
    {8, 16, 21, 26, 31, 38, 43, 49, 57, 62, 67, 72, 77, 82, 87},
    {12, 17, 22, 27, 33, 39, 44, 53, 58, 63, 68, 73, 78, 83, 88}};
// Held apart from the others because it has 14 steps where they have 15.
constexpr std::array<E_ARTIFACT, 14> sixthKind = {89, 90, 91, 92, 93, 94, 95, 96, 97, 98, 99, 100, 101, 102};

// Kinds count from 1, so kind 1 reads chains[0] and kind 5 reads chains[4]. A kind outside 1 to 6
// gives an empty span, which getArtifactCurrentGrade counts as 0.
std::span<const E_ARTIFACT> chainOf(E_ARTIFACT_TYPE kind) {
  if (kind >= 1 && kind <= 5) return chains[kind - 1];
  if (kind == 6) return sixthKind;
  return {};
}

// Its level is the highest floor of the devil world.
constexpr int devilFloorsOpen = 10000;

}  // namespace

// The devil floors artifact has no level of its own in the table and stays at 0 until the normal
// world's highest floor reaches 10000. With a devil floor of 120, a normal floor of 9999 gives 0
// and 10000 gives 120.
int UserInfo::getArtifactLevel(E_PLACE, E_ARTIFACT artifact) const {
  if (artifact != artifact::devilFloors) return _artifactLevel.get(artifact);
  return getHighFloor(E_PLACE::NORMAL) >= devilFloorsOpen ? getHighFloor(E_PLACE::DEVIL) : 0;
}

void UserInfo::setArtifactLevel(E_PLACE, E_ARTIFACT artifact, int level, bool save) {
  // These two can't be lost: setting either to 0 stores 1 instead.
  const bool alwaysOwned = artifact == artifact::prisonWeapon || artifact == artifact::pickaxe;
  _artifactLevel.set(artifact, alwaysOwned && level == 0 ? 1 : level);
  // Without save the change stays in memory, and neither the achievements nor the timed packages
  // hear of it.
  if (!save) return;
  DataManager::getInstance()->saveAllData();
  AchievementManager* achievements = AchievementManager::getInstance();
  // Null when no achievement follows this artifact, so there is no mission to update.
  if (const ObjAchievement* goal = achievements->getObjAchieveNormal(artifact))
    achievements->setAchieveNormalMission(goal->getNormalMission(), level, false);
  if (artifact == artifact::attack || artifact == artifact::criticalDamage ||
      artifact == artifact::questGold || artifact == artifact::killGold)
    TimingPackageManager::getInstance()->invokeEventTimingPackage({});
}

// Looks the entry up with find, because operator[] would create it and isArtifactReinforce would
// then report it as present.
int UserInfo::getArtifactReinforce(E_PLACE, int artifact) const {
  const auto found = _artifactReinforce.find(artifact);
  return found == _artifactReinforce.end() ? 0 : found->second;
}

bool UserInfo::isArtifactReinforce(E_PLACE, int artifact) const {
  return _artifactReinforce.contains(artifact);
}

// Creates the entry if needed, even for level 0, so isArtifactReinforce answers true from then on.
void UserInfo::setArtifactReinforce(E_PLACE, int artifact, int level, bool save) {
  _artifactReinforce[artifact] = level;
  if (!save) return;
  saveArea(SavedArea::ARTIFACT_REINFORCE);
  DataManager::getInstance()->saveAllData();
}

int UserInfo::getArtifactPointGain(E_PLACE) const {
  return Saved::integer("k_bx");
}

void UserInfo::setArtifactPointGain(E_PLACE, int points) {
  Saved::set("k_bx", points);
}

// The first artifact of this kind, in order of number, that is below its maximum level decides the
// generation. If all are full, the highest generation is the answer, and a row with generation 0
// counts as the highest too.
int UserInfo::getArtifactCurrentGeneration(E_PLACE place, E_ARTIFACT_TYPE kind) const {
  const auto* data = GameData::getInstance();
  const int highest = data->GetArtifactHighGeneration(kind);
  for (E_ARTIFACT artifact = _artifactLevel.first; artifact <= _artifactLevel.last; ++artifact) {
    const auto* row = data->GetArtifactInfo(artifact);
    if (row && row->type == kind && getArtifactLevel(place, artifact) < row->levelMax)
      return row->generation == 0 ? highest : row->generation;
  }
  return highest;
}

// Raises the artifact of the generation now in progress. The scan doesn't stop at a match, so if
// several rows share kind and generation, the one with the highest number is raised.
void UserInfo::addHighArtifact(E_PLACE place, E_ARTIFACT_TYPE kind, int levels) {
  const auto* data = GameData::getInstance();
  const int generation = getArtifactCurrentGeneration(place, kind);
  const ModelInfo::InfoArtifact* target = nullptr;
  for (E_ARTIFACT artifact = _artifactLevel.first; artifact <= _artifactLevel.last; ++artifact) {
    const auto* row = data->GetArtifactInfo(artifact);
    if (!row || row->type != kind || row->generation != generation) continue;
    const bool complete = getArtifactLevel(place, artifact) >= row->levelMax;
    // A full artifact in the last generation has no successor, so the levels are dropped without a
    // save or a refresh.
    if (complete && generation == data->GetArtifactHighGeneration(kind)) return;
    target = row;
  }
  if (!target) return;
  // Levels beyond the maximum are lost, not carried into the next generation: level 95 plus 10
  // with a maximum of 100 ends at 100.
  const int level = cappedSum(getArtifactLevel(place, target->idx), levels);
  setArtifactLevel(place, target->idx, std::min(level, target->levelMax), true);
  // Comes after the new level is set, so a screen that redraws now reads the raised value.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ARTIFACT, {{"type", target->idx}});
}

// The grade is the number of artifacts in the chain with a level above 0, so three owned ones give
// grade 3. The place is fixed to NORMAL because getArtifactLevel ignores it.
int UserInfo::getArtifactCurrentGrade(E_ARTIFACT_TYPE kind) const {
  const auto chain = chainOf(kind);
  return static_cast<int>(std::count_if(chain.begin(), chain.end(), [this](E_ARTIFACT artifact) {
    return getArtifactLevel(E_PLACE::NORMAL, artifact) > 0;
  }));
}

// Follows the chain that starts with base and returns the row of its last owned artifact, even
// past a gap: base 3 with levels on 14 and 24 but not 19 gives 24. If nothing is owned, or base
// starts none of the five chains, the row of base itself is returned.
ModelInfo::InfoArtifact* UserInfo::getHighArtifactInfo(E_PLACE place, E_ARTIFACT base) const {
  E_ARTIFACT highest = base;
  for (const auto& chain : chains) {
    if (chain.front() != base) continue;
    for (const E_ARTIFACT artifact : chain) {
      if (getArtifactLevel(place, artifact) > 0) highest = artifact;
    }
  }
  return GameData::getInstance()->GetArtifactInfo(highest);
}

int UserInfo::getArtifactExistCount(E_PLACE place) const {
  int count = 0;
  for (E_ARTIFACT artifact = _artifactLevel.first; artifact <= _artifactLevel.last; ++artifact)
    count += getArtifactLevel(place, artifact) > 0;
  return count;
}

int UserInfo::getArtifactMaxLevelCount(E_PLACE place) const {
  const auto* data = GameData::getInstance();
  int count = 0;
  for (E_ARTIFACT artifact = _artifactLevel.first; artifact <= _artifactLevel.last; ++artifact) {
    const auto* row = data->GetArtifactInfo(artifact);
    // The row is tested first because a number may have none. Artifacts that belong to no chain
    // are left out of the count.
    count += row && row->type != artifact::chain::none && getArtifactLevel(place, artifact) >= row->levelMax;
  }
  return count;
}

bool UserInfo::isArtifactHaveDevil(int position) const {
  return _artifactDevil.get(position);
}

void UserInfo::setArtifactDevil(int position, bool owned, bool save) {
  _artifactDevil.set(position, owned);
  if (save) DataManager::getInstance()->saveAllData();
}

int UserInfo::getRelicLevel(E_PLACE, E_RELIC relic) const {
  return _relicLevel.get(relic);
}

void UserInfo::setRelicLevel(E_PLACE, E_RELIC relic, int level, bool save) {
  _relicLevel.set(relic, level);
  if (save) DataManager::getInstance()->saveAllData();
}

// Clamps on reading as well as on writing, so a stored level above the table's maximum still reads
// as that maximum. The maximum must not be negative, or std::clamp has no valid range.
int UserInfo::getHonorLevel(E_HONOR honor) const {
  return std::clamp(_honorLevel.get(honor), 0, GameData::GetHonorMaxLevel(honor));
}

void UserInfo::setHonorLevel(E_HONOR honor, int level, bool save) {
  _honorLevel.set(honor, std::clamp(level, 0, GameData::GetHonorMaxLevel(honor)));
  if (save) saveArea(SavedArea::HONOR);
}

void UserInfo::setTamringiokLevel(int level, bool save) {
  _raidJewelLevel = level;
  if (save) saveArea(SavedArea::RAID_JEWEL);
}

void UserInfo::setAttendVip(int level, bool save) {
  _attendVip = level;
  if (save) saveArea(SavedArea::ATTEND_VIP);
}

// Costume JEWEL 11 counts as full attendance. Otherwise the stored day counts up to 20: day 7
// gives 7 and day 35 gives 20.
int UserInfo::getAttendDay() const {
  constexpr int lastDay = 20;
  const bool full = CostumeManager::getInstance()->isEquip(CostumeManager::JEWEL, 11);
  return full ? lastDay : std::min(_attendDay, lastDay);
}

// Stores the day as it comes; the limit of 20 is applied only by getAttendDay.
void UserInfo::setAttendDay(int day, bool save) {
  _attendDay = day;
  if (save) saveArea(SavedArea::ATTEND_DAY);
}
