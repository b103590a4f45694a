/*
 * Covers the visible screen with a layout that takes touches. The dark ground, the turning picture
 * and the message come only with addSpinner, so a cover without that call gets none of them.
 */
#include "game/ui/WaitingCover.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsRect.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"

bool WaitingCover::init() {
  if (!Layout::init()) return false;
  setContentSize(UtilsRect::getVisibleSize());
  setTouchEnabled(true);
  return true;
}

CText* WaitingCover::addSpinner(const std::string& message) {
  setBackgroundColor(Rgb::black, 165);
  std::vector<std::string> pictures;
  for (int i = 1; i <= 4; ++i) pictures.push_back(text::format("Assets/ui_common/loading%d.png", i));
  Sprite* spinner = ui::put(this, Sprite::create(pictures[0]), {width() / 2, height() / 2});
  spinner->run(action::forever(action::animate(Animation::create(pictures, 0.1f))));
  // Hangs by its top edge just below the middle, so a longer message grows downwards, away from
  // the spinner. The label is given back for the caller to change later.
  return ui::put(this, ui::label(message, {.size = 36}), {width() / 2, height() * 0.45f}, {0.5f, 1});
}
