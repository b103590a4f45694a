/*
 * Lays a black screen over the running scene and redraws a clock, the floor and the hero's motion
 * on it by timers. The static show() creates the cover and makes it the scene's curtain. hide()
 * looks it up in the running scene, so no pointer to it is kept, and a click and the back key both
 * end there.
 */
#include "game/ui/hud/PopupScreenLock.h"

#include "engine/actions/Actions.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsRect.h"
#include "game/core/UtilsString.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"

namespace {

constexpr Rgb clockColor{153, 153, 153};
constexpr Rgb textColor{128, 128, 128};

// Needs a running scene. Every scene but the one tagged DEVIL counts as the normal place.
E_PLACE placeOfScene() {
  return UtilsScene::getRunningScene()->tag() == UtilsScene::DEVIL ? E_PLACE::DEVIL : E_PLACE::NORMAL;
}

}  // namespace

void PopupScreenLock::show() {
  Scene* scene = UtilsScene::getRunningScene();
  // Without a scene there is nothing to cover, and a second call while locked adds no second
  // cover.
  if (!scene || isShow()) return;
  auto* lock = make<PopupScreenLock>();
  scene->add(lock, zOrder, lockTag);
  scene->setCurtain(lock);
  Input::cancelBelow(lock);
}

void PopupScreenLock::hide() {
  if (auto* lock = UtilsScene::findChild<PopupScreenLock>()) lock->removeFromParent();
}

bool PopupScreenLock::isShow() {
  return UtilsScene::findChild<PopupScreenLock>();
}

// Answers true for every key, not just for the back key.
bool PopupScreenLock::onKeyRelease(KeyCode key, Event*) {
  if (key == KeyCode::back) hide();
  return true;
}

bool PopupScreenLock::init() {
  if (!Layout::init()) return false;
  setContentSize(UtilsRect::getVisibleSize());
  setTouchEnabled(true);
  onClick([](Ref*) { hide(); });
  listenToKeys(true);
  uiContents();
  return true;
}

void PopupScreenLock::uiContents() {
  const Vec2 middle(width() / 2, height() / 2);
  setBackgroundColor(Rgb::black);

  _time = ui::put(this, ui::label("00:00", {.size = 200, .color = clockColor, .font = fonts::pixel}),
                  middle + Vec2(0, 300), {0.5f, 0});
  // A child of _time, so its position is counted from the clock's own corner and it moves along
  // with the clock.
  _half = ui::put(_time, ui::label("", {.size = 80, .color = clockColor, .font = fonts::pixel}),
                  {0, _time->height() - 40}, {0, 0});

  _floor = ui::put(this, ui::label(" ", {.size = 50, .color = textColor}), middle + Vec2(0, 300), {0.5f, 1});
  // The height is read while the label holds a single space, and the area is made twice as high. A
  // longer text shrinks to stay within it.
  _floor->setTextAreaSize({width() * 0.9f, _floor->height() * 2});
  _floor->setTextOverflow(Overflow::shrink);

  _hero = ui::put(this, Sprite::create("Assets/ui/lock/screensaver_attack_1.png"), middle - Vec2(0, 300),
                  {0.5f, 0});

  ui::put(this, ui::label(ui::text("t_ui_lock_msg_3"), {.size = 34, .color = textColor, .box = {400, 0}}),
          middle - Vec2(0, 400));
  ui::put(
      this,
      ui::label(ui::text("t_ui_lock_msg_4"), {.size = 28, .color = textColor, .box = {width() * 0.9f, 0}}),
      middle - Vec2(0, 550));

  startTimer(
      "uiDrawTime", [this](float) { uiDrawTime(); }, 1);
  startTimer(
      "uiDrawFloor", [this](float) { uiDrawFloor(); }, 0);
  startTimer(
      "uiDrawAnimation", [this](float) { uiDrawAnimation(); }, 1);
  // Drawn once by hand, or the placeholders would stand there until the timers first fire.
  uiDrawTime();
  uiDrawFloor();
  uiDrawAnimation();
}

void PopupScreenLock::uiDrawTime() {
  const long long now = UtilsDate::getTime();
  _time->setString(UtilsDate::getTimeString(now, UtilsDate::CUSTOM, "%I:%M"));
  _half->setString(UtilsDate::getTimeString(now, UtilsDate::CUSTOM, "%p"));
}

// Writes the place and the kills on it: with a count of 3 the line ends in "3/5". In the devil's
// place the floor is a distance in "m" instead of a town floor.
void PopupScreenLock::uiDrawFloor() {
  constexpr int killsOfFloor = 5;
  const UserInfo* user = UserInfo::getInstance();
  const E_PLACE place = placeOfScene();
  const int floor = user->getFloor(place);
  const std::string name =
      place == E_PLACE::DEVIL ? UtilsString::comma(floor) + "m" : ui::text("t_ui_town_floor", floor);
  _floor->setString(text::format("%s %d/%d", name.c_str(), user->getFloorCount(place), killsOfFloor));
}

// Chooses the motion by the hit count of the place: 199 still walks, 200 attacks.
void PopupScreenLock::uiDrawAnimation() {
  constexpr int hitsOfFight = 200;
  const bool fights = UserInfo::getInstance()->getHitCount(placeOfScene()) >= hitsOfFight;
  const Motion now = fights ? Motion::ATTACK : Motion::WALK;
  // The timer comes here each second, and starting again would throw the animation back to its
  // first picture. _motion begins as NONE, so the first call always gets past this.
  if (now == _motion) return;
  _motion = now;
  // The old loop never ends by itself and would go on changing the pictures beside the new one.
  _hero->stopActions();
  _hero->run(action::forever(
      ui::play(fights ? "Assets/ui/lock/screensaver_attack_%d.png" : "Assets/ui/lock/screensaver_walk_%d.png",
               4, 0.15f)));
}
