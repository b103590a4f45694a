#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/RowList.h"
#include "game/stage/top/MissionButton.h"
#include "game/stage/top/SpecialMissionBox.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/hud/TutorialManager.h"

namespace {

// The number of the row that a special mission is about, by the count of those that are cleared.
struct MissionRow {
  PROGRESS_MAIN list;
  int cleared;
  int number;
};
constexpr MissionRow missionRows[] = {
    {PROGRESS_MAIN::QUEST, 0, 1},
    {PROGRESS_MAIN::QUEST, 1, 2},
    {PROGRESS_MAIN::QUEST, 2, 3},
    {PROGRESS_MAIN::QUEST, 4, 4},
    {PROGRESS_MAIN::QUEST, 5, 5},
    {PROGRESS_MAIN::QUEST, 7, 6},
    {PROGRESS_MAIN::QUEST, 8, 5},
    {PROGRESS_MAIN::QUEST, 10, 2},
    {PROGRESS_MAIN::QUEST, 11, 4},
    // The first of three weapons in a row.
    {PROGRESS_MAIN::WEAPON, 3, 1},
    {PROGRESS_MAIN::WEAPON, 6, 3},
    {PROGRESS_MAIN::ARTIFACT, 34, artifact::attack},
    {PROGRESS_MAIN::ARTIFACT, 36, artifact::criticalDamage},
};

// 0 for a mission that is about no row of that list.
int rowOf(PROGRESS_MAIN list, int cleared) {
  for (const MissionRow& row : missionRows) {
    if (row.list == list && row.cleared == cleared) return row.number;
  }
  return 0;
}

bool isAboutPermanentWeapons(int cleared) {
  return cleared == 82 || cleared == 91;
}

}  // namespace

void HelloWorld::checkTutorial() {
  const UserInfo* user = UserInfo::getInstance();
  const bool isNew = user->getRevival(place) == 1 && user->getQuestLevel(place, 1) <= 4;
  if (isNew) {
    TutorialManager::getInstance()->startTutorial();
  } else {
    TutorialManager::getInstance()->loadTutorialProgress();
  }
}

void HelloWorld::redrawTutorialObject() {
  TutorialRedraw::redrawTutorialObject();
  Node* target = tutorialTarget();
  TutorialManager* tutorial = TutorialManager::getInstance();
  tutorial->attachEffect(TutorialManager::FINGER, _tutorialProgress, target);
  // Over a row's button the hand would hide its numbers, and the list's upper edge would cut it off.
  if (target && target->ancestor<RowList>()) tutorial->pointFromLeft();
}

Node* HelloWorld::tutorialTarget() const {
  const auto [list, step] = _tutorialProgress;
  const SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  if (step == PROGRESS_SUB::MISSION || step == PROGRESS_SUB::REWARD) {
    // Over a mission that has only begun, the hand would hide the fight for nothing.
    if (!missions->isReward(place)) return nullptr;
    if (_top->specialMissionBox().isUnfolded()) return &_top->specialMissionBox();
    return &_top->missionButton();
  }
  const int cleared = missions->getSpecialMissionClear();
  const int row = rowOf(list, cleared);
  const int rowsFurther = static_cast<int>(step) - static_cast<int>(PROGRESS_SUB::FIRST_CELL);
  switch (list) {
    case PROGRESS_MAIN::QUEST:
      return _lists->questButton(row);
    case PROGRESS_MAIN::WEAPON:
      if (isAboutPermanentWeapons(cleared) && rowsFurther == 0) return _lists->dictionaryButton();
      return row > 0 && rowsFurther >= 0 ? _lists->weaponButton(row + rowsFurther) : nullptr;
    case PROGRESS_MAIN::ARTIFACT:
      return rowsFurther == 0 ? _lists->artifactButton(row) : nullptr;
    case PROGRESS_MAIN::PET:
      return rowsFurther == 0 ? _lists->petButton(pet::chick) : nullptr;
    default:
      return nullptr;
  }
}
