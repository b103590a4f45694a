/*
 * Holds the fixed facts about the town's buildings and moves their levels and progress to and from
 * the save. The getters look up a building's row in one table, whose empty first row answers for
 * unknown numbers. init reads only the reward table, so loadData has to be called separately
 * before the saved levels count. Level and progress live in per-building slots that the upgrade
 * code changes and then stores through saveData.
 */
#include "game/home/town/TownManager.h"

#include <algorithm>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/home/town/InfoTownReward.h"
#include "game/save/Saved.h"
#include "game/save/SavedKeys.h"

namespace {

struct Facts {
  int maxLevel = 0;
  const char* name = "";
  const char* explanation = "";
  const char* icon = "";
  // The number in the names of its three pictures; 0 when it has none.
  int drawing = 0;
};

// The rows follow the order of TownManager::Building, since the building's number is the index.
// Row 0 gives an unknown building a highest level of 0, which also forces its level to 0.
const Facts& factsOf(E_TOWN building) {
  static constexpr Facts buildings[] = {
      {},
      {700, "t_ui_town_tower", "t_ui_town_msg_1", "Assets/ui/tower/icon_tower.png", 5},
      {700, "t_ui_town_apart", "t_ui_town_msg_2", "Assets/ui/tower/icon_apt.png", 1},
      {700, "t_ui_town_villa", "t_ui_town_msg_3", "Assets/ui/tower/icon_villa.png", 2},
      {700, "t_ui_town_mansion", "t_ui_town_msg_4", "Assets/ui/tower/icon_mansion.png", 3},
      {700, "t_ui_town_building", "t_ui_town_msg_5", "Assets/ui/tower/icon_building.png", 4},
      {1000, "t_ui_tamrin_town_rokcet_title", "t_ui_town_msg_1", "Assets/ui/tower/satellite_icon.png"},
  };
  return buildings[building >= TownManager::TOWER && building <= TownManager::SATELLITE ? building : 0];
}

std::string textOf(const std::string& key) {
  return key.empty() ? "" : TextManager::getInstance()->text(key);
}

// The tower has drawing 5, so its "top" gives Assets/ui/tower/tower5_top.png.
std::string storeyPath(E_TOWN building, const char* storey) {
  const int drawing = factsOf(building).drawing;
  return drawing == 0 ? "" : TovUtils::format("Assets/ui/tower/tower%d_%s.png", drawing, storey);
}

// Saved games are found by these keys, so changing one would lose what is stored under it.
constexpr const char* levelsKey = "k_fe";
constexpr const char* progressKey = "k_fd";
constexpr const char* satelliteStepKey = "k_fs";
constexpr const char* satelliteTutorialKey = "k_ft";

}  // namespace

TownManager::TownManager() = default;
TownManager::~TownManager() = default;

bool TownManager::init() {
  setLoad();
  return true;
}

void TownManager::saveData() const {
  std::string levels;
  std::string progress;
  for (E_TOWN building = TOWER; building <= SATELLITE; ++building) {
    // A comma follows every value, the last one too: a tower at level 3 alone gives
    // "3,0,0,0,0,0,". The order of the buildings is the only link between value and building.
    levels += std::to_string(getTownLevel(building)) + ',';
    progress += getBuildingProgress(building) + ',';
  }
  Saved::set(levelsKey, levels);
  Saved::set(progressKey, progress);
  Saved::set(satelliteStepKey, _satelliteStep);
  Saved::set(satelliteTutorialKey, _satelliteTutorial);
}

void TownManager::loadData() {
  SavedKeys(SavedKeys::Way::READ).list(levelsKey, _levels);
  E_TOWN building = TOWER;
  // An empty or non-numeric piece becomes "0", because the progress later goes into arithmetic on
  // decimal text.
  for (const std::string& gold : TovUtils::split(Saved::text(progressKey), ','))
    setBuildingProgress(building++, !gold.empty() && TovUtils::isNumeric(gold) ? gold : "0");
  _satelliteStep = Saved::integer(satelliteStepKey);
  _satelliteTutorial = Saved::integer(satelliteTutorialKey);
}

int TownManager::getTownLevelMax(E_TOWN building) const {
  return factsOf(building).maxLevel;
}

int TownManager::getTownLevel(E_TOWN building) const {
  // A stored 750 for the tower reads as 700. saveData goes through this getter too, so it writes
  // the limited value.
  return std::clamp(_levels.get(building), 0, getTownLevelMax(building));
}

std::string TownManager::getTownName(E_TOWN building) const {
  return textOf(factsOf(building).name);
}

std::string TownManager::getTownExplain(E_TOWN building) const {
  return textOf(factsOf(building).explanation);
}

std::string TownManager::getTownPathIcon(E_TOWN building) const {
  return factsOf(building).icon;
}

std::string TownManager::getBuildingPathFloorBottom(E_TOWN building) const {
  return storeyPath(building, "bottom");
}

std::string TownManager::getBuildingPathFloor(E_TOWN building) const {
  return storeyPath(building, "middle");
}

std::string TownManager::getBuildingPathFloorTop(E_TOWN building) const {
  return storeyPath(building, "top");
}
