// Where the normal achievements get their rows, their paid steps and their first counts from.

#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/town/TownManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/raid/NewRaidManager.h"
#include "game/save/Saved.h"

namespace {

using Kind = E_NORMAL_ACHIEVE_MISSION;

// Each of the three lists has a value for every goal in the order of the table, so new rows go to its end.
struct SavedList {
  // Loading and saving both run over this table, so a further saved value needs only a row with
  // its getter and setter.
  const char* key;
  int (*get)(const ObjAchievement& goal);
  void (*set)(ObjAchievement& goal, int value);
};
constexpr SavedList savedLists[] = {
    {"k_anc", [](const ObjAchievement& goal) { return goal.getCount(); },
     [](ObjAchievement& goal, int count) { goal.setCount(count); }},
    {"k_ancp", [](const ObjAchievement& goal) { return goal.isComplete() ? 1 : 0; },
     [](ObjAchievement& goal, int isComplete) { goal.setComplete(isComplete != 0); }},
    {"k_angr", [](const ObjAchievement& goal) { return goal.getGrade(); },
     [](ObjAchievement& goal, int grade) { goal.setGrade(grade); }},
};

// The place of a kind in a run of kinds, from 1; 0 when it lies outside.
int placeIn(Kind kind, Kind first, Kind last) {
  // In the run of home floors from 77 to 81, kind 79 gives 3. Zero can mean outside because places
  // start at 1.
  return kind >= first && kind <= last ? static_cast<int>(kind) - static_cast<int>(first) + 1 : 0;
}

// The getter comes in as a member pointer, so the four pet sums share one loop over the normal
// pets.
template <class Value>
int sumOverPets(Value (UserInfo::*valueOf)(E_PLACE, E_PET) const) {
  int sum = 0;
  for (E_PET each = pet::firstNormal; each <= pet::lastNormal; ++each)
    sum = cappedSum(sum, (UserInfo::getInstance()->*valueOf)(E_PLACE::NORMAL, each));
  return sum;
}

// How much of what the goal counts the player has now.
int countOwned(const ObjAchievement& goal) {
  const Kind kind = goal.getNormalMission();
  // This works only after bindArtifacts; until then an artifact goal still has artifact::all and
  // falls through to the default, 0.
  if (goal.getArtifactIdx() != artifact::all)
    return UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, goal.getArtifactIdx());
  // The place is both test and argument: zero skips the branch, any other value is the part's
  // number, counted from 1.
  if (const E_COSTUME part = placeIn(kind, Kind::COSTUME_HEAD, Kind::COSTUME_FOOT))
    return CostumeManager::getInstance()->getExistTypeCount(part);
  if (const E_TOWN building = placeIn(kind, Kind::FIRST_TOWN_BUILDING, Kind::LAST_TOWN_BUILDING))
    return TownManager::getInstance()->getTownLevel(building);
  if (const int floor = placeIn(kind, Kind::FIRST_MY_HOME_FLOOR, Kind::LAST_MY_HOME_FLOOR))
    return UserInfo::getInstance()->getMyhomeLevel(floor);

  switch (kind) {
    case Kind::PETS:
      return sumOverPets(&UserInfo::getPet);
    case Kind::PET_LEVELS:
      return sumOverPets(&UserInfo::getPetLevel);
    case Kind::PET_EVOLUTIONS:
      return sumOverPets(&UserInfo::getPetEvolutionLevel);
    case Kind::PET_REINFORCEMENTS:
      return sumOverPets(&UserInfo::getPetReinforceLevel);
    case Kind::PET_EQUIP_COLLECTION:
      return PetManager::getInstance()->getPetEquipCollectLevelAverage();
    case Kind::COSTUME_SETS:
      return CostumeManager::getInstance()->getExistAuraCount();
    case Kind::RAID_ABILITY_POINTS:
      return NewRaidManager::getInstance()->getTotalAbilityPoint();
    case Kind::RAID_LEVEL:
      return Saved::integer("r_m_l");
    case Kind::RAID_DAMAGE:
      return Saved::integer("r_m_d");
    default:
      return 0;
  }
}

}  // namespace

// The order matters. Rows must exist before artifacts are bound and saved values are laid over
// them by position. The saved counts are settled before the owned ones replace them, so a step
// reached earlier stays claimable even if the player now has less.
void AchievementManager::setLoadNormal() {
  _normal.clear();
  if (const auto rows = TableManager::getInstance()->getRows(E_TABLE::ACHIEVEMENTS_NORMAL, true)) {
    for (const Json& row : *rows) _normal.push(ObjAchievement::createNormal(row));
  }
  bindArtifacts();
  loadNormalAchieveData();
  initNormalAchieveCount();
}

// Overwrites counts but leaves grades and completion alone. It does not save; the next settle
// does.
void AchievementManager::initNormalAchieveCount() {
  for (ObjAchievement* goal : _normal) {
    goal->setCount(countOwned(*goal));
    goal->updateRewardCondition();
  }
}

// The goals of a chain follow its artifact through the generations.
void AchievementManager::bindArtifacts() {
  // Kinds 12 to 71 are 60 places, which makes four chains of 15. Kind 28 has place 17, so its
  // chain is 16 / 15 + 1 = 2, and it is the second generation there.
  constexpr int generations = 15;
  int generation = 0;
  for (ObjAchievement* goal : _normal) {
    const int place = placeIn(goal->getNormalMission(), Kind::FIRST_ARTIFACT, Kind::LAST_ARTIFACT);
    if (place == 0) continue;
    const E_ARTIFACT_TYPE chain = (place - 1) / generations + 1;
    // The generation is counted from row to row and starts again at places 1, 16, 31 and 46, so
    // the table must list these goals in ascending order without gaps.
    generation = place % generations == 1 ? 1 : generation + 1;
    // Without an entry for this generation the goal keeps artifact::all and counts 0.
    if (const ModelInfo::InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(chain, generation))
      goal->setArtifactIdx(info->idx);
  }
}

void AchievementManager::loadNormalAchieveData() {
  for (const SavedList& list : savedLists) {
    const std::vector<std::string> values = TovUtils::split(Saved::text(list.key), ',');
    // The shorter side sets the limit: goals added to the table since the last save keep their
    // initial values, and surplus values are ignored.
    for (size_t i = 0; i < std::min(values.size(), _normal.size()); ++i)
      list.set(*_normal[i], TovUtils::toInt(values[i]));
  }
  // The mark for a reached step is not saved, so it is rebuilt here from the loaded count and
  // grade.
  settle();
}

void AchievementManager::saveNormalAchieveData() const {
  // Without the table the lists would be emptied, and every step could be claimed again later.
  if (_normal.empty()) return;
  for (const SavedList& list : savedLists) {
    std::string values;
    // The position alone ties a value to its goal. Counts of 3, 0 and 7 are stored as "3,0,7,".
    for (const ObjAchievement* goal : _normal) values += std::to_string(list.get(*goal)) + ',';
    Saved::set(list.key, values);
  }
}
