#include "game/growth/dungeons/Leaving.h"

#include "game/prison/PrisonManager.h"
#include "game/save/DataManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

void growth::saveBeforeLeaving() {
  DataManager::getInstance()->saveQuestTime(E_PLACE::NORMAL);
  DataManager::getInstance()->saveAllData();
}

void growth::leaveFor(UtilsScene::eType scene, MenuItem* button) {
  auto leave = whileAlive(button, [scene, button](PopupDefault*) {
    if (!button->isEnabled()) return;
    button->setEnabled(false);
    UtilsScene::sceneReplace(scene);
  });
  const PrisonManager* prison = PrisonManager::getInstance();
  if (!prison->isDungeonPlay() && prison->getEnterAutoCount() < 1) return leave(nullptr);

  PopupDefault* question = PopupDefault::create(ui::text("t_ui_notice"), ui::text("t_ui_prison_close_check"));
  question->addButton(ui::text("t_ui_cancel"));
  question->addButton(ui::text("t_ui_confirm"), false, leave);
  question->show();
}
