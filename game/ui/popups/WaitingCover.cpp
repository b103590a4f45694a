#include "game/ui/popups/WaitingCover.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsRect.h"
#include "game/ui/Ui.h"

bool WaitingCover::init() {
  if (!Layout::init()) return false;
  setContentSize(UtilsRect::getVisibleSize());
  setTouchEnabled(true);
  return true;
}

CText* WaitingCover::addSpinner(const std::string& message) {
  setBackgroundColor(Rgb::black, 165);
  Sprite* spinner =
      ui::put(this, Sprite::create("Assets/ui_common/loading1.png"), {width() / 2, height() / 2});
  spinner->run(action::forever(ui::play("Assets/ui_common/loading%d.png", 4)));
  return ui::put(this, ui::label(message, {.size = 36, .box = {width() * 0.9f, 0}}),
                 {width() / 2, height() * 0.45f}, {0.5f, 1});
}
