/*
 * Moves the singletons of player, missions, tutorial and stories to a later state by calling their
 * setters, so that a test needn't play its way there.
 */
#pragma once

#include <algorithm>

#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/story/InfoStory.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/TutorialManager.h"

namespace give {

// The player stands on that floor of his first life, past the tutorial and all stories.
inline void veteranOnFloor(int floor) {
  constexpr E_PLACE place = E_PLACE::NORMAL;
  constexpr int floorThatOpensAll = 120, missionsOfTutorial = 98;
  UserInfo* user = UserInfo::getInstance();
  user->setFloor(place, floor, true);
  // Never lowers the highest floor, and makes it at least 120: with an earlier best of 10, floor
  // 50 gives 120 and floor 300 gives 300.
  user->setHighFloor(place, std::max({floor, floorThatOpensAll, user->getHighFloor(place)}));
  user->setQuestLevel(place, 1, 10, true);
  SpecialMissionManager::getInstance()->setSpecialMissionClear(missionsOfTutorial, true);

  TutorialManager* tutorial = TutorialManager::getInstance();
  tutorial->init();
  tutorial->endTutorial();
  tutorial->saveTutorialProgress();
  StoryManager* stories = StoryManager::getInstance();
  for (const InfoStory* story : stories->getStoryAll()) stories->setStoryOpen(story->getIdx(), true);
}

}  // namespace give
