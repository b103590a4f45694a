#include "game/ui/hud/PopupScreenLock.h"

#include "engine/actions/Actions.h"
#include "engine/base/Text.h"
#include "engine/input/Touch.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsRect.h"
#include "game/core/UtilsString.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"

namespace {

constexpr float dragToOpen = 250;
constexpr Rgb clockColor{153, 153, 153};
constexpr Rgb textColor{128, 128, 128};

float dragLength(const Touch* touch) {
  return (touch->location() - touch->startLocation()).length();
}

E_PLACE placeOfScene() {
  return UtilsScene::getRunningScene()->tag() == UtilsScene::DEVIL ? E_PLACE::DEVIL : E_PLACE::NORMAL;
}

}  // namespace

void PopupScreenLock::show() {
  Scene* scene = UtilsScene::getRunningScene();
  if (scene && !isShow()) scene->add(make<PopupScreenLock>(), lockTag, lockTag);
}

void PopupScreenLock::hide() {
  if (auto* lock = UtilsScene::findChild<PopupScreenLock>()) lock->removeFromParent();
}

bool PopupScreenLock::isShow() {
  return UtilsScene::findChild<PopupScreenLock>();
}

bool PopupScreenLock::init() {
  if (!Layout::init()) return false;
  setContentSize(UtilsRect::getVisibleSize());
  setTouchEnabled(true);
  listenToKeys(true);
  uiContents();
  return true;
}

void PopupScreenLock::uiContents() {
  const Vec2 middle(width() / 2, height() / 2);
  _cover = ui::put(this, ColorLayer::create(Rgb::black, contentSize()), middle, {0.5f, 0.5f});

  _time = ui::put(_cover, ui::label("00:00", {.size = 200, .color = clockColor, .font = fonts::pixel}),
                  middle + Vec2(0, 300), {0.5f, 0});
  _half = ui::put(_time, ui::label("", {.size = 80, .color = clockColor, .font = fonts::pixel}),
                  {0, _time->height() - 40}, {0, 0});

  _floor =
      ui::put(_cover, ui::label(" ", {.size = 50, .color = textColor}), middle + Vec2(0, 300), {0.5f, 1});
  _floor->setTextAreaSize({width() * 0.9f, _floor->height() * 2});
  _floor->setTextOverflow(Overflow::shrink);

  _hero = ui::put(_cover, Sprite::create("Assets/ui/lock/screensaver_attack_1.png"), middle - Vec2(0, 300),
                  {0.5f, 0});

  CText* drag = ui::put(
      _cover, ui::label(ui::text("t_ui_lock_msg_3"), {.size = 34, .color = textColor, .box = {400, 0}}),
      middle - Vec2(0, 400));
  ui::put(drag, Sprite::create("Assets/ui/lock/screensaver_arrow_1.png"), {-20, drag->height() / 2},
          {1, 0.5f});
  ui::put(
      _cover,
      ui::label(ui::text("t_ui_lock_msg_4"), {.size = 28, .color = textColor, .box = {width() * 0.9f, 0}}),
      middle - Vec2(0, 550));

  // What stands on a text fades with it.
  for (Node* node : {_cover, static_cast<Node*>(_time), static_cast<Node*>(drag)})
    node->setCascadesOpacity(true);

  startTimer(
      "uiDrawTime", [this](float) { uiDrawTime(); }, 1);
  startTimer(
      "uiDrawFloor", [this](float) { uiDrawFloor(); }, 0);
  startTimer(
      "uiDrawAnimation", [this](float) { uiDrawAnimation(); }, 1);
  uiDrawTime();
  uiDrawFloor();
  uiDrawAnimation();
}

void PopupScreenLock::uiDrawTime() {
  const long long now = UtilsDate::getTime();
  _time->setString(UtilsDate::getTimeString(now, UtilsDate::CUSTOM, "%I:%M"));
  _half->setString(UtilsDate::getTimeString(now, UtilsDate::CUSTOM, "%p"));
}

void PopupScreenLock::uiDrawFloor() {
  constexpr int killsOfFloor = 5;
  const UserInfo* user = UserInfo::getInstance();
  const E_PLACE place = placeOfScene();
  const int floor = user->getFloor(place);
  const std::string name =
      place == E_PLACE::DEVIL ? UtilsString::comma(floor) + "m" : ui::text("t_ui_town_floor", floor);
  _floor->setString(text::format("%s %d/%d", name.c_str(), user->getFloorCount(place), killsOfFloor));
}

void PopupScreenLock::uiDrawAnimation() {
  constexpr int hitsOfFight = 200;
  const bool fights = UserInfo::getInstance()->getHitCount(placeOfScene()) >= hitsOfFight;
  const Motion now = fights ? Motion::ATTACK : Motion::WALK;
  if (now == _motion) return;
  _motion = now;
  _hero->stopActions();
  _hero->run(action::forever(
      ui::play(fights ? "Assets/ui/lock/screensaver_attack_%d.png" : "Assets/ui/lock/screensaver_walk_%d.png",
               4, 0.15f)));
}

// --- Dragging -----------------------------------------------------------------------------------

bool PopupScreenLock::touchBegan(Touch*) {
  return true;
}

void PopupScreenLock::touchMoved(Touch* touch) {
  const float drag = std::min(255.0f, dragLength(touch));
  _cover->setScale(std::min(2.5f, 1 + drag / 100));
  _cover->setOpacity(static_cast<uint8_t>(255 - drag));
}

void PopupScreenLock::touchEnded(Touch* touch) {
  if (dragLength(touch) >= dragToOpen) {
    removeFromParent();
  } else {
    touchCancelled(touch);
  }
}

void PopupScreenLock::touchCancelled(Touch*) {
  _cover->setScale(1);
  _cover->setOpacity(255);
}
