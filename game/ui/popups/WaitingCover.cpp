/*
 * Keeps a cover on the screen for as long as somebody counts on it. Making a Wait raises the
 * cover's count, and ending it lowers the count again through letGo(), which takes the cover out
 * of its parent when nobody is left.
 */
#include "game/ui/popups/WaitingCover.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsRect.h"
#include "game/ui/Ui.h"

WaitingCover::Wait::Wait(WaitingCover* cover) {
  if (!cover) return;
  cover->hold();
  _release = whileAlive(cover, [cover] { cover->letGo(); });
}

void WaitingCover::Wait::end() {
  // The callback is cleared before it runs, so a second end(), such as the one from the
  // destructor, lowers nothing.
  if (const auto release = std::exchange(_release, nullptr)) release();
}

void WaitingCover::letGo() {
  // A release without a hold before it takes the count below zero, and that removes the cover too.
  if (--_nCountVisible <= 0) removeFromParent();
}

bool WaitingCover::init() {
  if (!Layout::init()) return false;
  setContentSize(UtilsRect::getVisibleSize());
  setTouchEnabled(true);
  listenToKeys(true);
  // Another finger may rest on a button that is covered now, and even repeat it.
  Input::cancelAll();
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
