/*
 * Builds a placeholder screen from a centred message and a button below it. The base's init runs
 * first, so touches are watched here too, and the button replaces the scene with the stage
 * whatever place the player was in.
 */
#include "game/shell/UnbuiltScene.h"

#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"

bool UnbuiltScene::init() {
  if (!BaseGameScene::init()) return false;
  ui::put(this, ui::label(ui::text("t_ui_unbuilt"), {.size = 32, .box = {width() * 0.8f, 0}}),
          {width() / 2, height() * 0.55f});
  auto* back = ui::button("Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"),
                          [](Ref*) { UtilsScene::sceneReplace(UtilsScene::STAGE); });
  back->setName("BACK");
  ui::put(ui::addMenu(this), back, {width() / 2, height() * 0.45f});
  return true;
}
