/*
 * Builds a box that names a rounded number of days since the last cloud save, and then arranges
 * three ways for it to go: a touch, a fixed wait, and a repeated look at the save time. Whichever
 * comes first removes the layer.
 */
#include "game/stage/overlays/SaveWarning.h"

#include "engine/actions/Actions.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfoConfig.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

constexpr float secondsShown = 15;

// The warning says "more than" one of these.
int roundedDown(int days) {
  // Steps run from high to low, so the first match is the largest: 20 days give 15, 45 give 30,
  // and 2 fall through to 1.
  for (const int step : {30, 15, 7, 3}) {
    if (days >= step) return step;
  }
  return 1;
}

}  // namespace

bool SaveWarning::init() {
  const int days = UserInfoConfig::getInstance()->getSaveTimeDiff();
  // With less than a day there is nothing to warn of, so init() fails before anything is built.
  if (days < 1 || !Layer::init()) return false;
  setName(nodeName);

  auto* box = NineSlice::create("Assets/ui_common/popup_mini_scale2_1.png", {77, 23, 2, 2}, {630, 148});
  ui::put(this, box, {width() / 2, height() * 0.75f});
  const float middle = box->height() / 2;
  ui::put(box, Sprite::create("Assets/ui_common/icon_data_save1.png"), {110, middle}, {1, 0.5f});
  const ui::Look look{.size = 28, .color = Rgb::yellow, .box = {490, 130}, .horizontal = Align::start};
  ui::put(box, ui::label(ui::text("t_ui_dungeon_msg_17", roundedDown(days)), look), {130, middle}, {0, 0.5f});

  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this](Touch*) { removeFromParent(); };
  addTouchListener(listener);
  run(action::sequence(action::wait(secondsShown), action::removeSelf()));
  // A cloud save can happen while the box is up, so the difference is read again every quarter of
  // a second.
  addRefresher(this, 0.25f, [this] {
    if (UserInfoConfig::getInstance()->getSaveTimeDiff() < 1) removeFromParent();
  });
  return true;
}
