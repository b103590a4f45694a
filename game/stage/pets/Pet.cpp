/*
 * Holds what the pets share: the states of walking, standing and acting, and the sums behind their
 * skills. setEvolution() loads the motions, move() and stand() loop them, and act() plays one once
 * and ends in endAct(). Subclasses start acts from attack() or update(), after asking helpers such
 * as countDown() and hasLivingTarget(). _state and the action tagged actTag can differ: a pet told
 * to move during an act is already in MOVE while the act still plays.
 */
#include "game/stage/pets/Pet.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/draw/Texture.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/pets/PetLooks.h"
#include "game/ui/Ui.h"

namespace {

constexpr int actTag = 1;

}  // namespace

Pet::Pet() = default;
Pet::~Pet() = default;

bool Pet::init(E_PET kind) {
  if (!Sprite::init()) return false;
  _kind = kind;
  if (const PetLook& look = petLook(kind); look.ring) {
    _ring = ui::put(this, ui::pixelArt(look.ring, 1), {look.ringX, 0}, {0.5f, 0});
    _ring->setVisible(false);
  }
  // The motions have to be loaded before move() loops one of them.
  setEvolution();
  move();
  return true;
}

// --- Looks -----------------------------------------------------------------------------------------------

void Pet::setEvolution() {
  setEvolutionDummy(UserInfo::getInstance()->getPetSkin(_place, _kind));
}

void Pet::setEvolutionDummy(int skin) {
  const bool wearsSkin = _usesSkin && UserInfo::getInstance()->getPetSkin(_place, _kind) >= 1;
  const std::string folder = petFolder(_place, _kind, wearsSkin ? skin : 0);
  // The same look is not loaded again, and a running motion is not restarted.
  if (folder == _folder) return;
  _folder = folder;
  const PetLook& look = petLook(_kind);
  _idleMotion = pixelAnimation(folder + look.idle);
  _moveMotion = look.move ? pixelAnimation(folder + look.move) : _idleMotion.get();
  _actMotion = pixelAnimation(folder + look.act, look.actFrameSeconds, look.actFrames);
  // Skins and evolutions differ in height.
  if (_ring && !_idleMotion->frames().empty()) {
    Texture* standing = _idleMotion->frames().front();
    // In a picture 64 high whose painted part has a y of 10, the ring goes to 54.
    _ring->setY(standing->size().height - standing->paintedPart().y);
  }

  // An act plays to its end in the old look.
  if (_state == E_HERO_STATE::ACT) return;
  if (!_idleMotion->frames().empty()) setTexture(_idleMotion->frames().front());
  if (_state == E_HERO_STATE::MOVE) loop(_moveMotion);
  if (_state == E_HERO_STATE::IDLE) loop(_idleMotion);
}

void Pet::showRing() {
  if (_ring) _ring->setVisible(true);
}

void Pet::hideRing() {
  if (_ring) _ring->setVisible(false);
}

// --- Motions ---------------------------------------------------------------------------------------------

void Pet::idle() {
  const bool standsOnTheWay = _kind == pet::hamster || _kind == pet::gatekeeper;
  // While the pet is on its way, only these two kinds may stand still; the others keep walking.
  if (_state != E_HERO_STATE::IDLE && (!_isMoving || standsOnTheWay)) stand();
}

void Pet::pose() {
  stand();
  // Has to follow stand(), which starts the updates for most kinds.
  stopUpdate();
}

void Pet::move() {
  if (_state == E_HERO_STATE::MOVE) return;
  _isMoving = true;
  _state = E_HERO_STATE::MOVE;
  // The walk waits for the end of an act, as both change the same picture.
  if (!action(actTag)) loop(_moveMotion);
}

void Pet::attack(Model::Monster& monster) {
  _target = &monster;
  if (isInFight()) return;
  _isMoving = false;
  stand();
}

void Pet::stand() {
  _state = E_HERO_STATE::IDLE;
  loop(_idleMotion);
  // These two only act when they meet a monster.
  if (_kind != pet::dragon && _kind != pet::flash) startUpdate();
}

void Pet::loop(Animation* motion) {
  // Without this, the former loop would run on and both would change the picture.
  stopActions();
  run(action::forever(action::animate(motion)));
}

void Pet::act() {
  act(actPictures());
}

void Pet::act(TimedAction* motion) {
  _state = E_HERO_STATE::ACT;
  stopActions();
  // The tag is how move() notices that an act is still playing.
  run(action::sequence(motion, action::call([this] { endAct(); })), actTag);
}

void Pet::endAct() {
  // This runs as the last step of the tagged sequence itself, so the sequence is removed before
  // anything else asks for the tag.
  stopAction(actTag);
  // move() came during the act and left its walk to be started here.
  if (_state == E_HERO_STATE::MOVE) loop(_moveMotion);
  afterAct();
}

TimedAction* Pet::actPictures() const {
  return action::animate(_actMotion);
}

// --- Skills ----------------------------------------------------------------------------------------------

void Pet::setCoolTime(double seconds, bool force) {
  _coolTime = seconds;
  // A shorter cool time also cuts the current wait: with 8 seconds left, a new time of 5 leaves 5.
  // A new time of 12 leaves the 8, unless forced.
  if (force || seconds < _remaining) _remaining = seconds;
}

bool Pet::countDown(double seconds) {
  // Goes on below zero until the cool time is restarted, so a skill that is due stays due.
  _remaining -= seconds;
  return _remaining <= 0;
}

bool Pet::restsWhileWalking() {
  if (_state != E_HERO_STATE::MOVE) return false;
  // Saves the idle frames of the walk; stand() starts the updates again.
  stopUpdate();
  return true;
}

bool Pet::hasLivingTarget() const {
  return _target && !_target->isDie();
}

int Pet::level() const {
  return UserInfo::getInstance()->getPetLevel(_place, _kind);
}

double Pet::levelEffect() const {
  return PetManager::getInstance()->getPetEffect(_place, _kind, level());
}

double Pet::evolutionEffect(E_PLACE place, E_PET kind) {
  const int evolution = UserInfo::getInstance()->getPetEvolutionLevel(place, kind);
  return std::max(0.0, PetManager::getInstance()->getPetEvolutionEffect1(place, kind, evolution));
}

double Pet::reinforceEffect() const {
  const int reinforce = UserInfo::getInstance()->getPetReinforceLevel(_place, _kind);
  return std::max(0.0, PetManager::getInstance()->getPetReinforceEffect(_place, _kind, reinforce));
}

double Pet::equipEffect(int piece, int otherwise) {
  return PetManager::getInstance()->getPetEquipEffect(piece, otherwise);
}

// Needs a target, which it does not check: attack() sets one before calling this. For 75
// thousandths of 2000 the product is 150000, and without its last three digits 150.
std::string Pet::perMilleOfTarget(double perMille) const {
  std::string product = TovUtils::bigMulNum(_target->getMonsterHp(), TovUtils::doubleToString(perMille));
  return product.size() > 3 ? TovUtils::dropDigits(std::move(product), 3) : product;
}
