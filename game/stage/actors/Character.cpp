/*
 * Builds the square layer on which a figure is drawn, and works out from the player's state and
 * the stage how fast it steps, whether it enters a new floor and where its feet stand.
 */
#include "game/stage/actors/Character.h"

#include "game/player/UserInfo.h"

namespace Model {

bool Character::initFigure(E_PLACE place, Vec2 anchor, float side) {
  if (!Layer::init()) return false;
  _place = place;
  _layer = Layer::create();
  _layer->setContentSize({side, side});
  _layer->setAnchor(anchor);
  add(_layer);
  return true;
}

float Character::stepSeconds() const {
  return static_cast<float>(UserInfo::getInstance()->getUserSpeed(_place, false));
}

bool Character::isFloorStart() const {
  // The prison gives false whatever its floor count, so a caller there has to say itself whether
  // he walks in.
  return (_place == E_PLACE::NORMAL || isDevil()) && UserInfo::getInstance()->getFloorCount(_place) == 1;
}

float Character::groundLine(const Node& stage, float battleHeight) {
  return stage.height() - battleHeight + 215;
}

}  // namespace Model
