/*
 * Stores quest levels and quest times for the normal and the devil place in separate lists, and
 * derives the highest running quest and the devil time rate from the player's state. The place
 * chooses the list; elsewhere reads give 0 and writes change neither list.
 */
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"

int UserInfo::getQuestLevel(E_PLACE place, E_QUEST quest) const {
  if (place == E_PLACE::NORMAL) return _questLevel.get(quest);
  return place == E_PLACE::DEVIL ? _questLevelDevil.get(quest) : 0;
}

void UserInfo::setQuestLevel(E_PLACE place, E_QUEST quest, int level, bool save) {
  if (place == E_PLACE::NORMAL) _questLevel.set(quest, level);
  if (place == E_PLACE::DEVIL) _questLevelDevil.set(quest, level);
  if (save) DataManager::getInstance()->saveQuest(place);
}

// Walks down from the last quest until getQuest accepts one. The result is 0 when none is
// accepted.
E_QUEST UserInfo::getHighestQuest(E_PLACE place) const {
  E_QUEST quest = _questLevel.last;
  while (quest > 0 && !getQuest(place, quest)) --quest;
  return quest;
}

double UserInfo::getQuestTime(E_PLACE place, E_QUEST quest) const {
  if (place == E_PLACE::NORMAL) return _questTime.get(quest);
  return place == E_PLACE::DEVIL ? _questTimeDevil.get(quest) : 0;
}

void UserInfo::setQuestTime(E_PLACE place, E_QUEST quest, double seconds, bool save) {
  if (place == E_PLACE::NORMAL) _questTime.set(quest, seconds);
  if (place == E_PLACE::DEVIL) _questTimeDevil.set(quest, seconds);
  if (save) DataManager::getInstance()->saveQuestTime(place);
}

// A percentage of the full time: an option total of 30 gives 70. Outside the devil place, or with
// no positive total, it stays 100.
double UserInfo::getQuestTimeRate(E_PLACE place) const {
  constexpr E_EQUIP_TYPE head = 1;
  constexpr E_EQUIP_OPTION questTime = 2;
  if (place != E_PLACE::DEVIL) return 100;
  const int saved = GameData::getInstance()->GetEquipOptionTotalRateDevil(
      head, getEquipDevil(head), getEquipLevelDevil(head), questTime);
  return saved > 0 ? 100 - saved : 100;
}
