/*
 * Dresses, places and walks the hero, while HeroFigure does the drawing. A change of looks is only
 * marked, and the next motion takes it up before it starts. A motion first stops the actions that
 * run, then sets the figure going; a walk to a monster or upstairs ends by telling the stage's
 * listener.
 */
#include "game/stage/actors/Hero.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/base/Text.h"
#include "game/core/SoundManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoStack.h"
#include "game/save/DataManager.h"
#include "game/stage/actors/FigurePart.h"
#include "game/stage/actors/HeroFigure.h"
#include "game/stage/actors/Shadow.h"

namespace Model {

Hero::Hero() = default;
Hero::~Hero() = default;

bool Hero::init(E_PLACE place) {
  constexpr float devilSide = 180;
  // The anchor puts the bottom right corner of the figure's layer at his position, so the x values
  // below are those of his right edge.
  if (!initFigure(place, {1, 0}, place == E_PLACE::DEVIL ? devilSide : figureSide)) return false;
  const UserInfoConfig* config = UserInfoConfig::getInstance();
  _showsDamage = config->isFunction(E_FUNCTION_ACTIVE::DAMAGE);
  _showsSkinEffect = config->isFunction(E_FUNCTION_ACTIVE::SKIN_ATTACK_EFFECT);
  _showsWeaponEffect = config->isFunction(E_FUNCTION_ACTIVE::WEAPON_ATTACK_EFFECT);

  // A costume set grows with the revivals that were paid for, and each revival brings a new hero.
  const double paidRevivals =
      static_cast<double>(DataManager::getHistoryDataInt(E_HISTORY_DATA::REVIVAL_GEM)) +
      DataManager::getHistoryDataInt(E_HISTORY_DATA::REVIVAL_ADS);
  // The counts are added as double, so that two large ones cannot overflow an int before toInt
  // converts the sum.
  UserInfoStack::getInstance()->setSetItemEffectIdx25Count(text::toInt(paidRevivals), true);

  _figure = std::make_unique<HeroFigure>(*_layer, isDevil(), pixelScale());
  if (!isDevil()) initShadow();
  // Has to come before setTalkShow, which uses the bubble made here without a check.
  initEffects();
  setTalkShow(config->isFunction(E_FUNCTION_ACTIVE::SPEECH_BUBBLE));
  if (InfiniteArtifactManager::getInstance()->isActive()) actionDeathBlowActive();
  return true;
}

void Hero::initShadow() {
  _shadow = Shadow::create(_place);
  _shadow->setPosition(_layer->width() / 2, 0);
  add(_shadow);
}

// --- Looks -----------------------------------------------------------------------------------------------

void Hero::setMotion(int skin, int weapon) {
  if (isDevil()) return;
  _partsChanged = false;
  const UserInfo* user = UserInfo::getInstance();
  if (_usesSkin) {
    if (_place == E_PLACE::NORMAL && user->getBuffTime(buff::stack) > 0 && user->getBuffVisible(buff::stack))
      return _figure->wearBuffLook();
    CostumeSkinManager* skins = CostumeSkinManager::getInstance();
    if (skin == 0) skin = skins->getCostumeSkinEquip();
    if (skin != 0 && skins->getInfoSkin(skin)) return _figure->wearSkin(skin);
    // Only a number that the catalogue lacks gets here. The equipped skin is reset to none, and he
    // is dressed in single parts below.
    if (skin != 0) skins->setCostumeSkinEquip(0);
  }
  // Prisoners have to leave their weapon at the gate.
  if (weapon == 0) weapon = _place == E_PLACE::PRISON ? 1 : user->getEquipVisual(_place);
  _figure->wearParts(weapon);
}

void Hero::setMotionDevil(bool withoutMount) {
  if (!isDevil()) return;
  _partsChanged = false;
  // The caller must allow the mount, and the speed buff must have at least 1 left.
  _figure->wearDevilGear(!withoutMount && UserInfo::getInstance()->getBuffTime(buff::devilSpeed) >= 1);
}

void Hero::dressIfChanged() {
  if (!_partsChanged) return;
  if (isDevil()) {
    setMotionDevil(false);
  } else {
    // The zeros stand for the player's own skin and weapon, so a look that was tried on gives way
    // here.
    setMotion(0, 0);
  }
}

// --- Places ----------------------------------------------------------------------------------------------

float Hero::standingX(float stageWidth) const {
  // On a stage 640 wide, a figure of 232 gets its right edge at 0.45 * 232 + 320 = 424.4.
  return _layer->width() * (isDevil() ? 0.3f : 0.45f) + stageWidth / 2;
}

void Hero::setPositionHero(const Node* stage, float battleHeight) {
  // At the start of a floor his right edge is a whole figure's width left of the stage, so he is
  // out of sight until he walks in.
  setX(isFloorStart() ? -_layer->width() : standingX(stage->width()));
  switch (_place) {
    case E_PLACE::NORMAL:
      return setY(groundLine(*stage, battleHeight));
    case E_PLACE::PRISON:
      return setY(140);
    default:
      // The feet stand 8 percent of the fight's height above its lower edge.
      return setY(stage->height() - 0.92f * battleHeight);
  }
}

void Hero::setPositionDevilHeroChange(bool moving) {
  _figure->seat(moving);
}

// --- Motions ---------------------------------------------------------------------------------------------

void Hero::actionRun() {
  dressIfChanged();
  stopActions();
  setPositionDevilHeroChange(true);
  _figure->walk(FigurePart::walkBeat);
}

void Hero::actionMove() {
  actionMoveDungeon(isFloorStart());
}

void Hero::actionMoveDungeon(bool walksIn) {
  // Walking in takes twice as long as the way between two monsters: with a step of 0.125 s, 16
  // steps are 2 s and 8 steps are 1 s.
  const float step = startWalking();
  // Between two monsters he stays where he is, and the map moves.
  TimedAction* way =
      walksIn ? action::moveTo(16 * step, {standingX(width()), position().y}) : action::wait(8 * step);
  run(action::sequence(way, action::call([this] { tell(_onArrived); })));
}

void Hero::actionMoveUpstairs() {
  const float step = startWalking();
  // At the goal his left edge touches the right border of the screen, so he is out of sight when
  // the listener is told.
  run(action::sequence(action::moveTo(8 * step, {width() + _layer->width(), position().y}),
                       action::call([this] { tell(_onUpstairs); })));
}

float Hero::startWalking() {
  dressIfChanged();
  // An unfinished way or a running fight ends here together with its closing call, so the stage
  // hears nothing of it.
  stopActions();
  SoundManager::SoundEffectStart("Sound/run2.mp3");
  setPositionDevilHeroChange(true);
  // The shadow is seen only in a fight; actionAttack shows it again.
  if (_shadow) _shadow->setHide();
  const float step = stepSeconds();
  _figure->walk(step);
  return step;
}

void Hero::heroStopAllAction() {
  stopActions();
  // The figure's motions are stopped apart from the hero's own actions; without this his legs
  // would go on.
  _figure->stop();
}

}  // namespace Model
