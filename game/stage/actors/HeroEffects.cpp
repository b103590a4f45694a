#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SoundManager.h"
#include "game/player/UserInfo.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/BuffAura.h"
#include "game/stage/actors/effects/HitSparks.h"
#include "game/stage/actors/effects/SpeechBubble.h"
#include "game/stage/actors/effects/SpiritGlow.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/Ui.h"

namespace {

// Drawing orders on the hero's layer. His parts have 4 to 9, the pets 10 to 12 and skins 14 and 15.
constexpr int petsInFeverZ = -2;
constexpr int feverZ = -1;
constexpr int sparksZ = 2;
constexpr int auraZ = 11;
constexpr int ringZ = 17;
constexpr int bubbleZ = 18;

template <class Function>
void forEachPet(const Node& layer, Function function) {
  // A copy, since a new drawing order sorts the children.
  const Vector<Node*> children = layer.children();
  for (Node* child : children) {
    if (auto* pet = dynamic_cast<Pet*>(child)) function(pet);
  }
}

}  // namespace

namespace Model {

void Hero::initEffects() {
  _bubble = SpeechBubble::create();
  const bool isOnStage = _place == E_PLACE::NORMAL || isDevil();
  _bubble->setAnchor(0.5f, 0);
  // It hangs behind him, clear of the monster and its numbers, and only its tail is over his head.
  _bubble->setPosition(isDevil() ? -20 : -50, _layer->height() - (isOnStage ? 16 : 80));
  if (isOnStage) _bubble->keepFree(160);
  _layer->add(_bubble, bubbleZ);
  if (isDevil()) return;

  _sparks = HitSparks::create();
  _layer->add(_sparks, sparksZ);
  _ring = ui::put(_layer, ui::pixelArt("Assets/character_hero/normal/ring_tamrin.png", 1), {55, 165});
  _ring->setZ(ringZ);
  _ring->setVisible(false);
}

void Hero::onExit() {
  // Nobody else would end these buffs. The prison does, whose window changes its parent in the middle of a
  // run.
  for (BuffAura* aura : {_princessAura, _gatekeeperAura}) {
    if (aura && _place != E_PLACE::PRISON) aura->end();
  }
  Character::onExit();
}

void Hero::setTalkShow(bool visible) {
  _bubble->setOn(visible);
}

void Hero::setTalk(const std::string& text) {
  _bubble->say(text);
}

void Hero::setTalkAuto() {
  _bubble->startChatter();
}

void Hero::setShowRing() {
  if (_ring) _ring->setVisible(true);
}

void Hero::setHideRing() {
  if (_ring) _ring->setVisible(false);
}

// --- Buffs -----------------------------------------------------------------------------------------------

void Hero::onPrincessBuff(E_PRINCESS_BUFF buff, float seconds) {
  if (!BuffAura::isBuff(buff)) return;
  if (!_princessAura) {
    _princessAura = BuffAura::create(
        BuffAura::ofPrincess, [this](int now) { UserInfo::getInstance()->setPetBuffPriencess(_place, now); });
    _layer->add(_princessAura, auraZ);
    // Each buff begins with a flash, a moment after the princess has raised her hand.
    _princessFlash = Sprite::create();
    _princessFlash->setAnchor(0, 0);
    _layer->add(_princessFlash, auraZ);
    _flash = pixelAnimation("Assets/character_hero/normal/effect/ef_princess_%d.png");
  }
  SoundManager::SoundEffectStart("Sound/booster.mp3");
  _princessAura->begin(buff, seconds);
  _princessFlash->stopActions();
  _princessFlash->setVisible(false);
  _princessFlash->run(action::animate(_flash));
  _princessFlash->run(
      action::sequence(action::wait(0.1f), action::show(), action::wait(0.3f), action::hide()));
}

void Hero::onGatekeeperBuff(E_GATEKEEPER_BUFF buff, float seconds) {
  if (!BuffAura::isBuff(buff)) return;
  if (!_gatekeeperAura) {
    _gatekeeperAura = BuffAura::create(BuffAura::ofGatekeeper, [this](int now) {
      UserInfo::getInstance()->setPetBuffGatekeeper(_place, now);
    });
    _gatekeeperAura->setScale(pixelScale());
    _layer->add(_gatekeeperAura, auraZ);
  }
  _gatekeeperAura->begin(buff, seconds);
}

void Hero::setSpiritBuff(bool on) {
  const InfoWeaponSpiritBuff* buff =
      on ? WeaponSpiritManager::getInstance()->getInfoWeaponSpiritBuff() : nullptr;
  if (_spirit && buff && _spirit->tag() == buff->getIdx()) return;
  if (_spirit) _spirit->removeFromParent();
  _spirit = buff ? SpiritGlow::create(*buff, _layer->contentSize()) : nullptr;
  if (_spirit) add(_spirit);
}

void Hero::showItemFeverFx() {
  if (!_fever) {
    _fever = ui::put(_layer, Sprite::create("Assets/ui/fever/fx_fever1_1.png"),
                     {_layer->width() / 2, _layer->height() / 2 - 25}, {1, 0.5f});
    _fever->setZ(feverZ);
  }
  _fever->setVisible(true);
  // The fever's bar would lie across his words.
  _bubble->setOpacity(0);
  if (_fever->actionCount() == 0)
    _fever->run(action::forever(ui::play("Assets/ui/fever/fx_fever1_%d.png", 6)));
  forEachPet(*_layer, [](Pet* pet) { pet->setZ(petsInFeverZ); });
}

void Hero::hideItemFeverFx() {
  if (!_fever) return;
  _fever->stopActions();
  _fever->setVisible(false);
  _bubble->setOpacity(255);
  forEachPet(*_layer, [](Pet* pet) { pet->setZ(pet->getZorderNum()); });
}

}  // namespace Model
