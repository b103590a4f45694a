/*
 * Builds the monster's nodes once and dresses them anew for each monster that follows. init makes
 * the picture, its glare, the bar and the damage numbers; setMotion then takes the kind from the
 * player's floor and count, and the picture from the kind. setMotion has to run before
 * setPositionMonster, which measures the scaled picture, and before setMonsterHp, which needs the
 * kind for its rank. actionMove walks the monster in from where setPositionMonster put it.
 */
#include "game/stage/actors/Monster.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/MonsterPictures.h"
#include "game/stage/actors/effects/DamageNumbers.h"
#include "game/ui/Ui.h"

using kill_rules::Rank;

namespace Model {

namespace {

Monster::E_BOSS kindOf(E_PLACE place, int floor, int count) {
  switch (kill_rules::rankOf(floor, count)) {
    case Rank::ordinary:
      return Monster::ORDINARY;
    case Rank::floorEnd:
      return Monster::FLOOR_END;
    case Rank::tenthFloor:
      return Monster::TENTH_FLOOR;
    case Rank::boss:
      break;
  }
  // One is taken off so that a full thousand still belongs to the bosses before it: floors 100 to
  // 1000 give 0 and floor 1100 gives 1. In the normal world floor 10000 gives 9 and so LAST_BOSS,
  // where higher floors stay.
  const int thousand = std::max(0, floor - 1) / 1000;
  if (place != E_PLACE::DEVIL)
    return static_cast<Monster::E_BOSS>(std::min<int>(Monster::FIRST_BOSS + thousand, Monster::LAST_BOSS));
  // Here floor % 1000 is 0, or the hundredth-floor kind is returned. Floor 1000 gives kind 18 and
  // floor 10000 kind 27; beyond that the kind is FLOOR_END.
  if (floor % 1000 != 0) return Monster::DEVIL_HUNDREDTH_FLOOR;
  const int boss = Monster::FIRST_DEVIL_BOSS + thousand;
  return boss <= Monster::LAST_DEVIL_BOSS ? static_cast<Monster::E_BOSS>(boss) : Monster::FLOOR_END;
}

}  // namespace

Monster::Monster() = default;
Monster::~Monster() = default;

bool Monster::init(E_PLACE place, Hero* hero) {
  if (!initFigure(place, {0, 0})) return false;
  _hero = hero;
  _sprite = ui::put(_layer, Sprite::create(), {}, {0, 0});
  // The glare is a child of the picture, so the fade at death takes it along.
  _sprite->setCascadesOpacity(true);
  _glare = ui::put(_sprite, Sprite::create(), {}, {0, 0});
  _glare->setAdditive(true);

  _barGround = ui::put(_layer, Sprite::create("Assets/battle/hp_bg.png"), {}, {0.5f, 0});
  const Vec2 middle(_barGround->width() / 2, _barGround->height() / 2);
  // Bar and label hang on the ground, so hiding _barGround hides all three.
  _bar = ui::put(_barGround, ProgressBar::create("Assets/battle/hp_hp.png"), middle, {0.5f, 0.5f});
  _hpLabel = ui::put(_barGround, createNumberLabel(), middle);
  _hpLabel->setScale(numberScale(16));
  _hpLabel->setColor({255, 223, 255});

  _damageNumbers = DamageNumbers::create(isDevil() ? 100 : 160);
  add(_damageNumbers, 100);
  return true;
}

void Monster::setMotion(E_BOSS prisonKind) {
  const UserInfo* user = UserInfo::getInstance();
  const int floor = user->getFloor(_place);
  const int count = user->getFloorCount(_place);
  _kind = _place == E_PLACE::PRISON ? prisonKind : kindOf(_place, floor, count);
  _dead = false;

  // The fade of the last death must end before the opacity is set, or it could go on and dim the
  // new monster.
  _sprite->stopActions();
  _sprite->setPicture(choosePicture(floor, count == kill_rules::monstersPerFloor));
  if (_sprite->texture()) _sprite->texture()->setPixelated(true);
  _sprite->setOpacity(255);
  _glare->stopActions();
  // The glare shares the new picture but stays unseen until flinch lights it.
  _glare->setTexture(_sprite->texture());
  _glare->setOpacity(0);
  // The bosses of the normal world are drawn in full size.
  const bool isLarger = _place == E_PLACE::NORMAL && _kind != ORDINARY;
  _sprite->setScale(isNormalBoss() ? 1 : pixelScale() * (isLarger ? 1.3f : 1));
}

std::string Monster::choosePicture(int floor, bool isFloorEnd) {
  if (_place == E_PLACE::PRISON) return monster_pictures::prison(_kind);
  if (isDevil()) return monster_pictures::devil(floor, isFloorEnd);
  // The number is only set in the normal world; the other places leave it as it was.
  _number = isNormalBoss() ? monster_pictures::bossNumber(floor) : monster_pictures::normalNumber(floor);
  return monster_pictures::normal(_number, isNormalBoss());
}

Rank Monster::rank() const {
  switch (_kind) {
    case ORDINARY:
      return Rank::ordinary;
    case FLOOR_END:
      return Rank::floorEnd;
    case TENTH_FLOOR:
    // The devil's hundredth floor ranks with the tenth, so its hit points are raised tenfold and
    // not fiftyfold.
    case DEVIL_HUNDREDTH_FLOOR:
      return Rank::tenthFloor;
    default:
      return Rank::boss;
  }
}

Vec2 Monster::spriteHome() const {
  return isNormalBoss() ? Vec2(-130, -30) : Vec2();
}

void Monster::setPositionMonster(const Node* stage, float battleHeight) {
  const float spriteWidth = _sprite->boundingBox().width;
  const float y = _place == E_PLACE::NORMAL ? groundLine(*stage, battleHeight)
                                            : stage->height() - battleHeight * (isDevil() ? 0.9f : 0.8f);
  // A walk still running would pull the monster away from its new place.
  stopActions();
  setPosition(stage->width() + spriteWidth, y);
  _sprite->setPosition(spriteHome());

  // The largest ones don't stand in the middle of their pictures.
  float barX = spriteWidth / 2;
  if (isNormalBoss() || _kind == LAST_DEVIL_BOSS) barX = 160;
  _barGround->setPosition(barX, -_barGround->height());
}

void Monster::actionMove() {
  // The wait is as long as the walk, so at the start of a floor the monster arrives after 16 steps
  // instead of 8.
  const float seconds = 8 * stepSeconds();
  const float x = width() / 2 + (_place == E_PLACE::PRISON ? -30 : 10);
  stopActions();
  // At the start of a floor the hero needs twice as long.
  run(action::sequence(action::wait(isFloorStart() ? seconds : 0),
                       action::moveTo(seconds, {x, position().y})));
}

}  // namespace Model
