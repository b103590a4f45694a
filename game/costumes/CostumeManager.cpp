/*
 * Keeps what the player owns, wears and rents in arrays that go by part, apart from the catalogue
 * read from the table. Setters that take a part ignore one out of range. Sets, counts and legend
 * levels are worked out from the arrays at each call, so no second total has to be kept in step.
 * own, wear and rentForADay join the plain setters with saving; announce counts the collection, so
 * it has to come after own.
 */
#include "game/costumes/CostumeManager.h"

#include <algorithm>
#include <magic_enum.hpp>
#include <utility>

#include "game/core/Json.h"
#include "game/core/RefreshManager.h"
#include "game/core/Settings.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/TutorialManager.h"

namespace {

// The hat that the missions and the tutorial ask for.
bool isFirstGoal(E_COSTUME part, E_COSTUME_IDX number) {
  return part == CostumeManager::HEAD && number == 10;
}

// Artifact prices and the gold of a second are remembered, and costumes change both.
void renewFigures() {
  GameData::getInstance()->initArtifactSaveData(E_PLACE::NORMAL);
  UserInfo::getInstance()->getSecondEarnGoldNormal(true);
}

}  // namespace

CostumeManager::CostumeManager() = default;
CostumeManager::~CostumeManager() = default;

// The loop includes SETITEM, so the first set starts active with its aura. As the five plain wear
// parts are owned too, isExist(SETITEM, 1) holds from the start.
bool CostumeManager::init() {
  setLoad();
  for (int part = HEAD; part <= SETITEM; ++part) {
    _exist[part][plain] = 1;
    _equip[part] = _ownBefore[part] = plain;
  }
  return true;
}

// The match is on the enumerator's exact spelling: "CAPE" gives 3, but "cape" falls back to HEAD.
// The table's lower-case names go through InfoCostume::setType instead.
E_COSTUME CostumeManager::partOf(std::string_view name) {
  return magic_enum::enum_cast<Part>(name).value_or(HEAD);
}

void CostumeManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::COSTUME);
  // Leaves before the clearing, so a table that can't be read keeps the old catalogue.
  if (!rows) return;
  _catalogue.clear();
  for (const Json& row : *rows) {
    InfoCostume* costume = InfoCostume::create();
    costume->setType(row["type"].toText());
    costume->setIdx(row["idx"].toInt());
    costume->setSort(row["sort"].toInt());
    costume->setTitle(row["name_key"].toText());
    costume->setDesc(row["comment_key"].toText());
    costume->setTypeNormal(row["is_dungeon"].toInt());
    costume->setTypePrison(row["is_prison"].toInt());
    costume->setPrice(row["price"].toInt());
    _catalogue.push(costume);
  }
  std::sort(_catalogue.begin(), _catalogue.end(), [](const InfoCostume* a, const InfoCostume* b) {
    return std::pair(a->getType(), a->getSort()) < std::pair(b->getType(), b->getSort());
  });
}

Vector<InfoCostume*> CostumeManager::getCostumeAll() const {
  return _catalogue;
}

// Relies on the sorting in setLoad: costumes are appended as they come, and only hat 10 jumps
// ahead, to index 2.
Vector<InfoCostume*> CostumeManager::getCostumeType(E_COSTUME part) const {
  Vector<InfoCostume*> costumes;
  for (InfoCostume* costume : _catalogue) {
    if (costume->getType() != part) continue;
    // In third place a new player sees his first goal at once.
    costumes.insert(isFirstGoal(part, costume->getIdx()) ? 2 : costumes.size(), costume);
  }
  return costumes;
}

Vector<InfoCostume*> CostumeManager::getCostumeType(const std::string& partName) const {
  return getCostumeType(partOf(partName));
}

InfoCostume* CostumeManager::getCostume(E_COSTUME part, E_COSTUME_IDX number) const {
  for (InfoCostume* costume : _catalogue) {
    if (costume->getType() == part && costume->getIdx() == number) return costume;
  }
  return nullptr;
}

std::string CostumeManager::getIconPath(E_COSTUME part, E_COSTUME_IDX number) const {
  return part == SETITEM ? "" : GameData::getInstance()->GetCostumeIconPath(part, number);
}

void CostumeManager::setExist(E_COSTUME part, E_COSTUME_IDX number, int value) {
  if (exists(part, number)) _exist[part][number] = value;
}

// A 0 is ignored, so a part can change its costume here but never become bare.
void CostumeManager::setEquip(E_COSTUME part, E_COSTUME_IDX number) {
  if (isPart(part) && number != 0) _equip[part] = number;
}

void CostumeManager::setOwnBefore(E_COSTUME part, E_COSTUME_IDX number) {
  if (exists(part, number)) _ownBefore[part] = number;
}

// A number of 0 ends the rental. A set is ignored, yet the save still happens when asked for.
void CostumeManager::setRent(E_COSTUME part, E_COSTUME_IDX number, bool save) {
  if (isRentable(part)) _rent[part] = number;
  if (save) DataManager::getInstance()->saveCostumeRentList();
}

void CostumeManager::setRentTime(E_COSTUME part, long long seconds, bool save) {
  if (isRentable(part)) _rentTime[part] = static_cast<int>(seconds);
  if (save) DataManager::getInstance()->saveCostumeRentTime();
}

void CostumeManager::setRentCount(E_COSTUME part, E_COSTUME_IDX number, int count) {
  if (isRentable(part) && exists(part, number)) _rentCount[part][number] = count;
}

void CostumeManager::setAdsCount(int count) {
  _adsCount = std::max(count, 0);
}

// The jewel doesn't belong to a set and isn't asked for. Set 40 is complete once each wear part
// has at least legend level 1.
bool CostumeManager::isExistSet(E_COSTUME_IDX number) const {
  for (int part = HEAD; part <= FOOT; ++part) {
    if (getExist(part, number) < 1) return false;
  }
  return true;
}

bool CostumeManager::isExist(E_COSTUME part, E_COSTUME_IDX number) const {
  if (part == SETITEM) return getExist(SETITEM, number) != 0 && isExistSet(number);
  return getExist(part, number) > 0;
}

bool CostumeManager::isEquip(E_COSTUME part, E_COSTUME_IDX number) const {
  if (!isPart(part)) return false;
  if (_equip[part] == number) return true;
  // A set stops at the line above. For other parts owning or renting is enough: with hat 3 worn
  // and hat 7 owned, both give their bonus.
  return part != SETITEM && (getExist(part, number) > 0 || _rent[part] == number);
}

bool CostumeManager::isRent(E_COSTUME part, E_COSTUME_IDX number) const {
  return isRentable(part) && _rent[part] == number && getExist(part, number) < 1;
}

bool CostumeManager::isExistAll() const {
  const Vector<InfoCostume*> sets = getCostumeType(SETITEM);
  // all_of is true for an empty list, so without this test an empty catalogue would count as a
  // complete wardrobe.
  return !sets.empty() &&
         std::all_of(sets.begin(), sets.end(), [this](auto* set) { return isExistSet(set->getIdx()); });
}

int CostumeManager::getExistTypeCount(E_COSTUME part) const {
  int count = 0;
  // isExist adds 0 or 1, so a legend costume at level 5 still counts once.
  for (E_COSTUME_IDX number = 1; number <= lastNumber; ++number) count += isExist(part, number);
  return count;
}

int CostumeManager::getExistCount() const {
  int count = 0;
  // Stops at JEWEL, since auras have their own count in getExistAuraCount.
  for (int part = HEAD; part <= JEWEL; ++part) count += getExistTypeCount(part);
  return count;
}

int CostumeManager::getLegendLevel(E_COSTUME part) const {
  return std::min(getExist(part, legend), maxLegendLevel);
}

int CostumeManager::getLegendEnableLevel(E_COSTUME part) const {
  if (part == JEWEL) return maxLegendLevel;
  // The legend costume itself doesn't count towards its own terms. With terms of 10 and 12
  // ordinary costumes the level is 1 + 12 - 10 = 3; with 9 it is 0.
  const int ordinary = getExistTypeCount(part) - isExist(part, legend);
  return std::max(1 + ordinary - GameData::getInstance()->GetCostumeLegendTermsCount(part), 0);
}

int CostumeManager::getLegendCount() const {
  int count = 0;
  for (int part = HEAD; part <= FOOT; ++part) count += getLegendLevel(part) > 0;
  return count;
}

void CostumeManager::own(E_COSTUME part, E_COSTUME_IDX number) {
  setExist(part, number, 1);
  // Ownership replaces the rental of this very costume; a rental of another number in the same
  // part goes on.
  if (number == getRent(part)) {
    setRent(part, 0, true);
    setRentTime(part, 0, true);
  }
  DataManager::getInstance()->saveCostume();
}

void CostumeManager::announce(E_COSTUME part, E_COSTUME_IDX number) const {
  TovGooglePlay::IncrementImmediateAchievement(Settings::text("achievement_costumes"), getExistCount(), 0);
  showCollectorsStory();
  renewFigures();
  if (isFirstGoal(part, number)) TutorialManager::getInstance()->drawTutorial(false);
}

void CostumeManager::wear(E_COSTUME part, E_COSTUME_IDX number) {
  // Only an owned costume is remembered. Whoever wears his own hat 3, rents 7 and then 8 still has
  // 3 to go back to, because 7 isn't his.
  if (isExist(part, getEquip(part))) setOwnBefore(part, getEquip(part));
  setEquip(part, number);
  DataManager::getInstance()->saveCostume();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
}

void CostumeManager::rentForADay(E_COSTUME part, E_COSTUME_IDX number) {
  constexpr int day = 24 * 60 * 60;
  // The rental has to be set before the figures are renewed, since isEquip grants the bonus by
  // _rent.
  setRent(part, number, true);
  setRentTime(part, day, true);
  wear(part, number);
  renewFigures();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME_BUY);
}

void CostumeManager::showCollectorsStory() const {
  if (isExistAll()) StoryManager::getInstance()->showStory(story::allCostumes);
}
