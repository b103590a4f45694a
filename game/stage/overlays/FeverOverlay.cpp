/*
 * Runs one fever with two clocks that start from the same time left. A timer writes the remaining
 * seconds back to UserInfo about every tenth of a second, while the bar empties through an action
 * of its own. It is the end of the bar, not the stored time reaching zero, that calls end(), which
 * clears the time, starts the fade and calls _ended.
 */
#include "game/stage/overlays/FeverOverlay.h"

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

namespace {

Rgb randomColor() {
  const auto channel = [] { return static_cast<uint8_t>(Random::between(0, 255)); };
  return {channel(), channel(), channel()};
}

}  // namespace

bool FeverOverlay::init(Kind kind, Size size, std::function<void()> ended) {
  if (!FightCover::init(size)) return false;
  // Must be set before uiBar(), because timeLeft() and setTimeLeft() choose the stored time by it.
  _kind = kind;
  _ended = std::move(ended);
  if (kind == Kind::REVIVAL) {
    setName("FEVER");
    addFilm("Assets/ui/fever/fever_run_%d.png", 8);
  } else {
    setName("ITEM_FEVER");
    uiLights();
  }
  uiBar();
  // The last tick is cut at zero: 0.05 seconds less 0.1 is stored as 0.
  startTimer(
      "scheduleFever", [this](float seconds) { setTimeLeft(std::max(timeLeft() - seconds, 0.0f)); }, 0.1f);
  return true;
}

void FeverOverlay::uiLights() {
  constexpr float secondsPerColor = 0.3f;
  Sprite* lights = addFilm("Assets/ui/fever/bg_fever1_%d.png", 6);
  lights->setColor({0, 255, 255});
  // The fight goes on behind them and stays in sight.
  lights->setOpacity(90);
  lights->startTimer(
      "tint", [lights](float) { lights->run(action::tintTo(secondsPerColor, randomColor())); },
      secondsPerColor);
}

void FeverOverlay::uiBar() {
  Sprite* frame = ui::put(this, Sprite::create("Assets/ui/fever/fever_bar_1.png"), {width() / 2, 500});
  frame->setCascadesOpacity(true);
  const Vec2 middle(frame->width() / 2, frame->height() / 2);
  ProgressBar* bar =
      ui::put(frame, ProgressBar::create("Assets/ui/fever/fever_bar_2.png"), middle, {0.5f, 0.5f});
  bar->setPercent(100);
  bar->run(action::sequence(action::progress(timeLeft(), 100, 0), action::call([this] { end(); })));
  ui::put(frame, Sprite::create("Assets/ui/fever/fever_bar_3.png"), middle);
}

float FeverOverlay::timeLeft() const {
  const UserInfo* user = UserInfo::getInstance();
  return _kind == Kind::ITEM ? user->getItemFeverTime() : user->getFeverTime();
}

void FeverOverlay::setTimeLeft(float seconds) const {
  UserInfo* user = UserInfo::getInstance();
  _kind == Kind::ITEM ? user->setItemFeverTime(seconds, true) : user->setFeverTime(seconds);
}

void FeverOverlay::end() {
  // The overlay lives on for the half second of the fade, and its timer would go on writing the
  // time meanwhile.
  stopTimers();
  setTimeLeft(0);
  run(action::sequence(action::fadeOut(0.5f), action::removeSelf()));
  // Comes at once, while the fade is still running.
  _ended();
}
