/*
 * Keeps the special missions' progress in memory and writes a changed value to the save only on
 * request.
 */
#include "game/missions/SpecialMissionManager.h"

#include "game/save/Saved.h"

void SpecialMissionManager::setSpecialMissionClear(int mission, bool save) {
  _clear = mission;
  if (save) Saved::set("k_ee", mission);
}

void SpecialMissionManager::setSpecialMissionComplete(int complete, bool save) {
  _complete = complete;
  if (save) Saved::set("k_er", complete);
}
