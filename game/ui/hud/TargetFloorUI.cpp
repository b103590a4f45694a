/*
 * Shows how many floors are missing up to a goal, with a blinking arrow. update() compares the
 * highest floor in the normal place with the goal, rewrites the text from time to time and removes
 * the banner at the goal.
 */
#include "game/ui/hud/TargetFloorUI.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

bool TargetFloorUI::init(int floor) {
  if (!Node::init()) return false;
  _floor = floor;
  setContentSize({296, 54});
  Sprite* base = ui::put(this, Sprite::create("Assets/ui/mission/mission_rise1_1.png"), {0, 0});
  Sprite* arrow = ui::put(this, Sprite::create("Assets/ui/mission/mission_rise1_2.png"), {0, 0});
  arrow->run(action::forever(action::sequence(action::fadeOut(0.5f), action::fadeIn(0.5f))));

  _text = ui::label("", {.size = 25, .box = {width() - width() / 3, height()}});
  _text->setName("text");
  ui::put(base, _text, {75, height() / 2}, {0, 0.5f});
  drawText(UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL));
  startUpdate();
  return true;
}

// With a goal of 100 and a highest floor of 88 the text gets 12.
void TargetFloorUI::drawText(int highFloor) {
  _text->setString(ui::text("t_mission_target_floor", _floor - highFloor));
}

void TargetFloorUI::update(float seconds) {
  constexpr float drawEvery = 2;
  const int floor = UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
  _sinceDrawn += seconds;
  // The text is renewed only every two seconds, while the goal below is checked at each update.
  if (_sinceDrawn >= drawEvery) {
    _sinceDrawn = 0;
    drawText(floor);
  }
  // Stays the last statement: it takes the node from its parent, which may end the node's life.
  if (floor >= _floor) hide();
}
