/*
 * Flies the emblem of a buff from the left edge to the middle of the screen, where it fades.
 * show() hands the queue a function that creates the toast, and the toast removes itself when its
 * time is over.
 */
#include "game/ui/hud/PopupToastBuff.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ToastQueue.h"

namespace {

constexpr float flight = 0.5f, fading = 0.4f;
// Both times are 0.9 seconds, as long as a toast lives, so they follow from the same two constants
// as the animation in init().
ToastQueue<PopupToastBuff> queue(flight + fading, flight + fading);

const char* pictures(E_TOAST_BUFF buff) {
  switch (buff) {
    case E_TOAST_BUFF::ATTACK:
      return "Assets/ui/ads/buf_ef_3_%d.png";
    case E_TOAST_BUFF::SPEED:
      return "Assets/ui/ads/buf_ef_1_%d.png";
    case E_TOAST_BUFF::GOLD:
      return "Assets/ui/ads/buf_ef_2_%d.png";
    case E_TOAST_BUFF::ALL:
      return "Assets/ui/ads/buf_ef_4_%d.png";
  }
  // Reached by a value outside the enum. init() takes the empty pattern as the sign of an unknown
  // buff.
  return "";
}

}  // namespace

void PopupToastBuff::show(E_TOAST_BUFF buff) {
  queue.show([buff] { return create(buff); });
}

bool PopupToastBuff::init(E_TOAST_BUFF buff) {
  if (!Layer::init()) return false;
  const std::string emblems = pictures(buff);
  if (emblems.empty()) {
    // An unknown buff doesn't hold up the next one.
    run(action::sequence(action::wait(0.1f), action::removeSelf()));
    return true;
  }
  const Vec2 middle(width() / 2, height() - 366);
  // Starts at x = 0 and keeps the height of its goal, so the flight is level.
  Sprite* emblem = ui::put(this, Sprite::create(SafeFormat::fill(emblems, 1)), {0, middle.y});
  emblem->run(action::forever(ui::play(emblems, 4)));
  // Runs beside the endless picture loop: 0.5 seconds of flight, then 0.4 of fading.
  emblem->run(action::sequence(action::easeOut(action::moveTo(flight, middle), 20), action::fadeOut(fading)));
  // The layer waits for the same 0.9 seconds and takes the emblem with it, loop and all.
  run(action::sequence(action::wait(flight + fading), action::removeSelf()));
  return true;
}
