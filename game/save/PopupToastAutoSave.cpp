/*
 * Shows a small notice that a save has succeeded and takes it away after three seconds, or sooner
 * when it is tapped. A newer toast hides the one before it, so they don't pile up.
 */
#include "game/save/PopupToastAutoSave.h"

#include "engine/actions/Actions.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"

bool PopupToastAutoSave::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  setContentSize({420, 120});
  setAnchor(0.5f, 0.5f);
  const float middle = height() / 2;
  ui::put(this, NineSlice::create("Assets/ui_common/popup_mini_scale2_3.png", {}, contentSize()),
          {width() / 2, middle});

  constexpr float iconLeft = 15;
  Sprite* icon =
      ui::put(this, Sprite::create("Assets/ui/transfer/login_data_icon1.png"), {iconLeft, middle}, {0, 0.5f});
  icon->setScale(1.5f);
  const float left = icon->boundingBox().right() + 10;
  // The text gets the width that the enlarged icon leaves, less a margin of 10.
  const Size box(width() - left - 10, height());
  ui::put(this, ui::label(ui::text("t_ui_menu_msg_4"), {.size = 25, .box = box, .horizontal = Align::start}),
          {left, middle}, {0, 0.5f});

  // The back key is for the window below.
  listenToKeys(false);
  removeTouchListeners();
  auto* listener = TouchListener::create();
  // Claims a touch that lands on the toast; any other is left to what lies below.
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this](Touch*) { hide(); };
  addTouchListener(listener);
  return true;
}

void PopupToastAutoSave::show() {
  // Two saves may follow each other quickly.
  if (auto* earlier = UtilsScene::findChild<PopupToastAutoSave>()) earlier->hide();
  DelegatePopup::show();
  // It doesn't darken what lies below, as other popups do.
  stopActions();
  // Started after stopActions, which would otherwise end this timer too.
  run(action::sequence(action::wait(3), action::call([this] { hide(); })));
}
