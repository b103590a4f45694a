#include "game/stage/actors/Hero.h"

#include <span>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/PixelAnimation.h"

namespace {

// Pictures of a part, the drawing order among the parts, and who knows which one is worn.
struct Wear {
  const char* pattern;
  int z;
  E_COSTUME part = 0;
};
constexpr Wear wear[] = {{"Assets/character_hero/normal/body/body_%02d_walk_%d.png", 4, CostumeManager::BODY},
                         {"Assets/character_hero/normal/head/head_%02d_walk_%d.png", 5, CostumeManager::HEAD},
                         {"Assets/character_hero/normal/hand/hand_%02d_walk_%d.png", 6, CostumeManager::HAND},
                         {"Assets/character_hero/normal/foot/foot_%02d_walk_%d.png", 7, CostumeManager::FOOT},
                         {"Assets/character_hero/normal/cape/cape_%02d_walk_%d.png", 8, CostumeManager::CAPE},
                         {"Assets/character_hero/normal/weapon/weapon_%02d_walk_%d.png", 9}};
// By slot of the devil equipment.
constexpr Wear devilWear[] = {{"Assets/character_hero/devil/weapon/weapon_%02d_walk_%d.png", 4},
                              {"Assets/character_hero/devil/head/head_%02d_walk_%d.png", 1},
                              {"Assets/character_hero/devil/body/body_%02d_walk_%d.png", 3},
                              {"Assets/character_hero/devil/cape/cape_%02d_walk_%d.png", 2}};

}  // namespace

namespace Model {

Hero::Hero() = default;
Hero::~Hero() = default;

bool Hero::init(E_PLACE place) {
  if (!Character::init()) return false;
  _place = place;
  const bool isDevil = place == E_PLACE::DEVIL;
  const float size = isDevil ? 180 : 232;
  _layer = Layer::create();
  _layer->setContentSize({size, size});
  _layer->setAnchor(1, 0);
  add(_layer);

  Sprite* shadow = Sprite::create(isDevil ? "Assets/character_hero/devil/hero_shadow.png"
                                          : "Assets/character_hero/normal/shadow.png");
  shadow->setAnchor(0.5f, 0);
  shadow->setPosition(size / 2, 0);
  _layer->add(shadow, 1);

  for (const Wear& part : isDevil ? std::span<const Wear>(devilWear) : wear) {
    Sprite* sprite = Sprite::create();
    sprite->setAnchor(1, 0);
    sprite->setPosition(size, 0);
    sprite->setScale(isDevil ? 3 : 4);
    _layer->add(sprite, part.z);
    _parts.push_back({sprite, nullptr});
  }
  setMotion(0, 0);
  setMotionDevil(false);
  return true;
}

void Hero::dress(size_t part, const char* pattern, int number) {
  _parts[part].walk = pixelAnimation(SafeFormat::fill(pattern, number), 0.125f);
}

void Hero::setMotion(int, int weapon) {
  if (_place == E_PLACE::DEVIL) return;
  for (size_t i = 0; i < std::size(wear); ++i) {
    const int worn = wear[i].part ? CostumeManager::getInstance()->getEquip(wear[i].part)
                     : weapon     ? weapon
                                  : UserInfo::getInstance()->getEquipVisual(_place);
    dress(i, wear[i].pattern, worn);
  }
}

void Hero::setMotionDevil(bool) {
  if (_place != E_PLACE::DEVIL) return;
  for (size_t slot = 0; slot < std::size(devilWear); ++slot)
    dress(slot, devilWear[slot].pattern, UserInfo::getInstance()->getEquipDevil(static_cast<int>(slot)));
}

void Hero::actionRun() {
  for (const Part& part : _parts) {
    part.sprite->stopActions();
    part.sprite->run(action::forever(action::animate(part.walk)));
  }
}

}  // namespace Model
