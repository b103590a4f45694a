/*
 * Keeps one ready attack effect for each costume skin that has pictures, and plays it on the
 * running screen. init fills the map once, and playSkinEffect uses the same sprite for every blow
 * with that skin instead of creating new ones. stopAllEffect takes the sprites off the screen and
 * bars further playing.
 */
#include "game/stage/actors/AttackEffectManager.h"

#include "engine/nodes/Layer.h"
#include "game/core/SafeFormat.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/EffectSprite.h"

AttackEffectManager::AttackEffectManager() = default;
AttackEffectManager::~AttackEffectManager() = default;

bool AttackEffectManager::init() {
  for (const InfoCostumeSkin* skin : CostumeSkinManager::getInstance()->getListCostumeSkin()) {
    const std::string pictures =
        SafeFormat::fill("Assets/character_hero/skin_effect/skin_%d_attack_effect_%02d.png", skin->getIdx());
    // A skin without an animation gets no entry, so playing its effect later does nothing.
    if (Animation* animation = pixelAnimationOfAll(pictures, 0.05f)) addEffect(skin->getIdx(), animation);
  }
  return true;
}

void AttackEffectManager::addEffect(int skin, Animation* animation) {
  SkinAttackEffect* effect = SkinAttackEffect::create(animation);
  // The middle of the lower edge, so the effect rises from the point it is given.
  effect->setAnchor(0.5f, 0);
  effect->setScale(4);
  _effects[skin] = effect;
}

AttackEffectManager::SkinAttackEffect* AttackEffectManager::getAttackEffectForIdx(int skin) const {
  const auto found = _effects.find(skin);
  if (found == _effects.end() || !CostumeSkinManager::getInstance()->getInfoSkin(skin)) return nullptr;
  return found->second;
}

void AttackEffectManager::playSkinEffect(int skin, Vec2 point) {
  SkinAttackEffect* effect = _isEnabled ? getAttackEffectForIdx(skin) : nullptr;
  Layer* screen = effect ? UtilsScene::getRunningLayer() : nullptr;
  if (!screen) return;
  if (effect->parent() != screen) {
    effect->stop();
    // An effect that is still running is neither moved nor restarted, so quick blows do not cut it
    // short.
    screen->add(effect, 2);
  } else if (!effect->isPlaying()) {
    effect->setPosition(point);
    effect->play();
  }
}

void AttackEffectManager::stopAllEffect() {
  // playSkinEffect tests this flag first, so a blow that lands afterwards cannot bring an effect
  // back. The map keeps its entries.
  _isEnabled = false;
  for (const auto& [skin, effect] : _effects) {
    effect->stop();
    effect->removeFromParent();
  }
}
