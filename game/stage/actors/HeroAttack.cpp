/*
 * Deals the hero's strikes. actionAttack remembers the monster and starts an endless loop of
 * actionAttackContinue and a wait. Each round first looks whether the monster is dead, which ends
 * the loop and tells the stage; otherwise the strike is counted, given its damage and its effects,
 * and handed to the monster, with the shadow's share after it. Beside this loop, update measures
 * the time until a death blow is ready, and the gavel brings its own delayed hit.
 */
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/base/Random.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Attackers.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/player/stats/HeroStats.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/actors/AttackEffectManager.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/HeroFigure.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/Shadow.h"
#include "game/stage/actors/effects/BuffAura.h"
#include "game/stage/actors/effects/HitSparks.h"
#include "game/stage/pets/Hong.h"
#include "game/stage/pets/Princess.h"

namespace {

constexpr E_RELIC shadowRelic = 2;
constexpr E_RELIC gavelRelic = 4;

}  // namespace

namespace Model {

void Hero::actionAttack(Monster& monster) {
  _monster = &monster;
  dressIfChanged();
  UserInfo* user = UserInfo::getInstance();
  // Read once for the whole loop. A new attack speed reaches him through setChangeParts, which
  // makes the next strike start the loop again.
  const auto seconds = static_cast<float>(user->getAttackSpeed(_place));
  stopActions();
  run(action::forever(
      action::sequence(action::call([this] { actionAttackContinue(); }), action::wait(seconds))));

  setPositionDevilHeroChange(false);
  // A motion has four beats, so a quarter of the interval makes it last exactly one strike: at 0.8
  // s a beat takes 0.2 s.
  _figure->attack(seconds / 4);
  if (_shadow && user->getRelic(_place, shadowRelic)) {
    _shadow->setShow();
    _shadow->actionAttack();
  }
}

void Hero::actionAttackContinue() {
  if (!_monster) return;
  // Pets, the shadow or the gavel may have killed it since; he notices at his next strike.
  if (_monster->isDie()) {
    // Stops before the listener is told, since the listener may set him walking, and a later stop
    // would end that walk.
    heroStopAllAction();
    return tell(_onMonsterDead);
  }
  // No strike is dealt in this round, because the new loop begins with one. actionAttack clears
  // the flag by dressing him, or that strike would start the loop over again.
  if (_partsChanged) return actionAttack(*_monster);

  countHit();
  UserInfo* user = UserInfo::getInstance();
  // Decided once, so that the damage, the hit on the monster and the sound agree.
  const bool critical = user->getCriticalRate(_place, true, false);
  std::string damage = user->getAttackDamage(_place, attacker::hero, critical, false);
  if (_deathBlowReady) damage = getAttackDeathBlowDamage(std::move(damage));

  if (isDevil()) {
    _monster->actionHit(attacker::hero, damage, critical, false);
  } else {
    if (_showsWeaponEffect) actionWeaponEffect();
    if (_showsSkinEffect && !user->getOneKill(_place)) actionSkinEffect();
    // Changes the damage before both hits, so the shadow shares in it: if 200 becomes 300, a
    // shadow of 50 percent deals 150.
    if (_place == E_PLACE::NORMAL) applyPetEquipment(damage);
    // The mark is cleared as it is read, so one successful roll marks one hit, and the shadow's
    // hit goes without it.
    _monster->actionHit(attacker::hero, damage, critical, std::exchange(_isDeathBlow, false));
    strikeWithShadow(damage, critical);
  }
  playStrikeSound(critical);
}

void Hero::countHit() {
  UserInfo* user = UserInfo::getInstance();
  const int earlierHits = user->getHitCount(_place);
  user->setHitCount(_place, earlierHits + 1);
  // The devil world keeps a second counter of its own and takes no part in the stacks and the
  // advice below.
  if (isDevil()) return user->setHitCountDevilFlash(user->getHitCountDevilFlash() + 1);

  UserInfoStack* stacks = UserInfoStack::getInstance();
  if (_place == E_PLACE::NORMAL) stacks->setTotalAttackCount(stacks->getTotalAttackCount() + 1);
  if (CostumeManager::getInstance()->isEquip(CostumeManager::CAPE, 14)) stacks->addHeroHitCount();
  // Hands over the count before this strike: with a limit of 10, the twelfth counted hit is the
  // first to pass.
  if (_place == E_PLACE::NORMAL) recommendBuffAfter(earlierHits);
}

void Hero::recommendBuffAfter(int hits) {
  if (_monster->isBuffRecommend() || hits <= TovRemoteConfig::GetRemoteValueInt("buff_recommend_count"))
    return;
  if (!TovRemoteConfig::GetRemoteValueBool("enable_buff_recommend")) return;
  const int highFloor = UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
  // A player whose highest floor equals the limit still gets the advice.
  if (highFloor > TovRemoteConfig::GetRemoteValueInt("buff_recommend_floor")) return;
  _monster->setBuffRecommend(true);
  tell(_onLongFight);
}

// Changes the damage in place, one piece after the other, so the factors multiply: 1.5 and 2 turn
// 100 into 300.
void Hero::applyPetEquipment(std::string& damage) const {
  const auto apply = [&](int worn) {
    ::scale(damage, PetManager::getInstance()->getPetEquipEffect(worn, 1));
  };
  const UserInfo* user = UserInfo::getInstance();
  if (_princessAura && _princessAura->isActive()) {
    apply(piece::damageInPrincessBuff);
    if (user->getPetBuffPriencess(_place) == Princess::bestBuff) apply(piece::damageInBestBuff);
  }
  // Compared for equality, so the piece counts only while the hit count stands exactly at the
  // limit.
  if (user->getHongHitCount(_place) == Hong::hitLimit(_place)) apply(piece::strikeAfterHong);
}

void Hero::strikeWithShadow(const std::string& damage, bool critical) {
  // Depends on shadowPercent alone, not on whether the shadow's picture is shown.
  if (const double percent = shadowPercent(_place); percent > 0)
    _monster->actionHit(attacker::shadow, percentOf(damage, percent), critical, false);
}

// Many strikes stay silent, or a fast hero would be a rattle.
void Hero::playStrikeSound(bool critical) const {
  if (critical) {
    // The roll is also the number of the sound, so two critical strikes in five are heard.
    const int roll = Random::between(1, 5);
    if (roll <= 2) SoundManager::SoundEffectStart(SafeFormat::fill("Sound/crit%d.mp3", roll));
  } else if (_place == E_PLACE::PRISON && GameData::getInstance()->isEventSummer()) {
    // One strike in five splashes; the other four stay silent and do not fall back to the usual
    // sounds.
    if (Random::between(1, 5) == 1) SoundManager::SoundEffectStart("Sound/water-splash-1.mp3");
  } else if (const int roll = Random::between(1, 10); roll <= 5) {
    SoundManager::SoundEffectStart(SafeFormat::fill("Sound/hit_%d.mp3", roll));
  }
}

void Hero::actionWeaponEffect() {
  if (!_sparks || !_monster) return;
  // The sparks are a child of the figure's layer, so outside the prison the monster's origin is
  // taken through world coordinates into that layer.
  const Vec2 corner =
      _place == E_PLACE::PRISON ? _monster->position() - Vec2(250, 0) : _layer->toNode(_monster->toWorld({}));
  // Where every monster has its body, and below the numbers.
  constexpr Rect body{60, 30, 110, 90};
  // A corner at (300, 0) puts the sparks into a field of 110 by 90 that begins at (360, 30).
  _sparks->strike({corner + Vec2(body.x, body.y), body.size()});
}

void Hero::actionSkinEffect() {
  const int skin = CostumeSkinManager::getInstance()->getCostumeSkinEquip();
  AttackEffectManager* effects = AttackEffectManager::getInstance();
  if (!_monster || !effects->hasSkinEffect(skin)) return;
  const Sprite* bar = _monster->getMonsterHPSprite();
  // Takes the bar's x but height 0, so the point lies on the base line of the bar's parent.
  effects->playSkinEffect(skin, bar->parent()->toWorld({bar->position().x, 0}));
}

// --- The gavel -------------------------------------------------------------------------------------------

void Hero::actionAttackGavel() {
  UserInfo* user = UserInfo::getInstance();
  const int level = user->getRelicLevel(E_PLACE::NORMAL, gavelRelic);
  if (level <= 0 || !_monster) return;

  // It is swung with the force of the hero or with that of the chick's strongest strike.
  const bool isChicks = Random::between(0, 1) == 1;
  // Reckoned as a critical strike, though the monster is later told that the hit is none.
  std::string damage =
      user->getAttackDamage(_place, isChicks ? attacker::chick : attacker::hero, true, false);
  if (isChicks) ::scale(damage, chickStrikeFactor(_place));
  // With an effect of 250 percent, a strike of 400 becomes a blow of 1000.
  damage = percentOf(std::move(damage), GameData::getInstance()->GetRelicEffect(gavelRelic, level));

  if (!_gavel) _gavel = pixelAnimation("Assets/character_hero/normal/effect/ef_relic_4_%02d.png", 0.1f, 12);
  Sprite* gavel = Sprite::create();
  gavel->setAnchor(1, 0);
  gavel->setPosition(_layer->width() + 150, 0);
  _layer->add(gavel, 20);
  // The damage is fixed at the swing and copied into the call, while _monster is read when the
  // blow lands. The action runs on the gavel's sprite, so stopping the hero's own actions does not
  // cancel it.
  TimedAction* blow = action::sequence(action::wait(1), action::call([this, damage] {
                                         _monster->actionHit(attacker::gavel, damage, false, false);
                                       }));
  // The sprite may go only after both the picture and the blow are done, as its removal would take
  // a waiting blow with it.
  gavel->run(action::sequence(action::together(action::animate(_gavel), blow), action::removeSelf()));
}

// --- The death blow --------------------------------------------------------------------------------------

void Hero::actionDeathBlowActive() {
  // Being updated is itself the sign of an active death blow, so starting updates for another
  // purpose would switch it on.
  if (!isDevil() && !isDeathBlowActive()) startUpdate();
}

double Hero::getDeathBlowCoolDown() const {
  const int level = UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, artifact::deathBlowChance);
  // Level 1 needs 5 s, level 11 needs 3.85 s. Level 35 still needs 1.09 s, while level 36 comes to
  // 975 ms, falls below the limit and needs no time at all.
  const double milliseconds = 5000 - 115.0 * (level - 1);
  return milliseconds < 1000 ? 0 : milliseconds / 1000;
}

void Hero::update(float seconds) {
  if (_deathBlowReady) return;
  _sinceDeathBlow += seconds;
  // The time needed is asked anew on each update, so a gained level shortens a wait that has
  // already begun.
  _deathBlowReady = _sinceDeathBlow >= getDeathBlowCoolDown();
}

std::string Hero::getAttackDeathBlowDamage(std::string damage) {
  const HeroStats stats(E_PLACE::NORMAL);
  // A failed roll leaves the blow ready, so the next strike rolls again without a new wait.
  if (Random::real() * 100 > stats.artifactEffect(artifact::deathBlowChance)) return damage;
  if (const double bonus = stats.artifactEffect(artifact::deathBlowDamage); bonus > 0)
    addPercent(damage, bonus);
  // The wait starts from the blow itself, however long it had been ready before.
  _sinceDeathBlow = 0;
  _deathBlowReady = false;
  _isDeathBlow = true;
  return damage;
}

}  // namespace Model
