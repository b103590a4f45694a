/*
 * Saves the game and replaces the scene on behalf of a button.
 */
#include "game/growth/dungeons/Leaving.h"

#include "engine/widgets/MenuItem.h"
#include "game/prison/LeavePrison.h"
#include "game/save/DataManager.h"

void growth::saveBeforeLeaving() {
  DataManager::getInstance()->saveQuestTime(E_PLACE::NORMAL);
  DataManager::getInstance()->saveAllData();
}

void growth::leaveFor(UtilsScene::eType scene, MenuItem* button) {
  // whileAlive ties the callback to the button, which may be gone before the question is answered.
  leavePrisonFor(whileAlive(button, [scene, button] {
    if (!button->isEnabled()) return;
    button->setEnabled(false);
    UtilsScene::sceneReplace(scene);
  }));
}
