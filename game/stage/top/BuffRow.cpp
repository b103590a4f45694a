/*
 * Builds a row with the help icon for new players in front of the timed buffs, and keeps that icon
 * in line with the player's newbie step. Both init and announceNewbieStep go through reDraw, which
 * skips its work while the step is unchanged. The announcement needs that redraw first, because
 * its flying copy takes picture, size and goal from the icon in the row.
 */
#include "game/stage/top/BuffRow.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/SafeFormat.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfoConfig.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UIBuff.h"

namespace {

std::string iconOf(int step) {
  return SafeFormat::fill("Assets/ui_common/icon_newbie_%d.png", step);
}

}  // namespace

bool BuffRow::init(Callback newbiePressed) {
  if (!Layout::init()) return false;
  setName("UI_LAYOUT_BUFF");
  setContentSize({164, 41});
  setKind(Kind::row);
  _newbie = Button::create(iconOf(1));
  _newbie->onClick(std::move(newbiePressed));
  add(_newbie, 0, "BUFF_NEWBIE");
  add(UIBuff::create(
      {buff::attack, buff::gold, buff::speed, buff::keyBooster, buff::attack9, buff::attack10}));
  reDraw();
  return true;
}

void BuffRow::reDraw() {
  const int step = UserInfoConfig::getInstance()->getNewbieStep();
  // Stores the new step and compares the old one in one go. The initial -1 lies outside the
  // helping steps, so a first step of 1 to 3 is drawn.
  if (std::exchange(_drawnStep, step) == step) return;
  _newbie->setVisible(helps(step));
  if (helps(step)) _newbie->setPicture(iconOf(step));
  layOut();
}

void BuffRow::announceNewbieStep() {
  reDraw();
  // The row must already hang in the fight, whose size and coordinates are used below.
  Node* fight = parent();
  Sprite* icon = Sprite::create(_newbie->picture());
  icon->setName("NEWBIE_STEP");
  icon->setScale(3);
  // Centres the copy at its triple size: with a fight 640 wide and an icon 40 wide, x is 320 - 60
  // = 260, and the copy reaches to 380.
  const Vec2 start(fight->width() / 2 - _newbie->width() * 1.5f,
                   _newbie->height() * 1.5f + fight->height() * 0.3f);
  ui::put(fight, icon, start, {0, 1})->setZ(100);
  const Vec2 goal = fight->toNode(_newbie->toWorld({0, _newbie->height()}));
  icon->run(action::sequence(action::wait(5),
                             action::together(action::moveTo(0.5f, goal), action::scaleTo(0.4f, 1)),
                             action::removeSelf()));
}
