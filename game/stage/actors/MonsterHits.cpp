/*
 * Keeps the hit points of the current monster and takes the damage off them. They are decimal
 * text, as are the amounts of damage, and go through the big-number helpers. setMonsterHp either
 * resumes a wounded monster from the store or lets startFresh prepare a new one; actionHit then
 * subtracts, saves, updates the bar and hands over to actionDie at "0". Outside the prison each
 * change is stored under the key of the place.
 */
#include <cmath>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Attackers.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/prison/PrisonManager.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/effects/DamageNumbers.h"

namespace {

// Where the hit points of the current monster are kept, "0" for none; the prison keeps its own.
const char* savedHpKey(E_PLACE place) {
  if (place == E_PLACE::NORMAL) return "k_wx3";
  // Null tells the callers that there is nothing to read or store for the prison.
  return place == E_PLACE::DEVIL ? "d_d" : nullptr;
}

bool isWorn(E_COSTUME part, E_COSTUME_IDX number) {
  return CostumeManager::getInstance()->isEquip(part, number);
}

std::string half(std::string number) {
  // Times five and without the last digit is half, rounded down: 840 becomes 4200 and then 420,
  // and 7 becomes 35 and then 3.
  return TovUtils::dropDigits(TovUtils::bigMulNum(std::move(number), "5"), 1);
}

// The hit points that are left, in whole percent. The leading digits of both numbers are enough for that.
float percentLeft(std::string_view hp, std::string_view max) {
  constexpr size_t exactDigits = 9;
  // Both numbers lose the same count of digits, which keeps their ratio. With a maximum of
  // 200000000000 and 50000000000 left, three digits go from each, and 50000000 of 200000000 gives
  // 25.
  const size_t dropped = max.size() - std::min(max.size(), exactDigits);
  // So few digits mean far less than one percent, and remove_suffix must not take more than there
  // are.
  if (hp.size() <= dropped) return 0;
  hp.remove_suffix(dropped);
  max.remove_suffix(dropped);
  const double whole = text::toDouble(max);
  return whole > 0 ? static_cast<float>(std::floor(100 * text::toDouble(hp) / whole)) : 0;
}

}  // namespace

namespace Model {

void Monster::setMonsterHp(const std::string& prisonHp, const std::string& prisonMax) {
  bool isWounded = false;
  if (const char* key = savedHpKey(_place)) {
    GameData* data = GameData::getInstance();
    // The rank comes from _kind, so setMotion must have run for this monster.
    _maxHp = kill_rules::hitPointsOf(rank(),
                                     isDevil() ? data->GetMonsterHpDevil() : data->GetMonsterHp(_place, 0));
    const std::string saved = Store::text(key);
    // Only plain digits without a leading zero count as an amount. That turns down an empty text
    // and the "0" left by a death or by forgetSavedHp.
    const bool isAmount =
        !saved.empty() && saved[0] != '0' && saved.find_first_not_of("0123456789") == saved.npos;
    // A saved amount that isn't below the maximum is no wound, and the monster starts fresh.
    isWounded = isAmount && !TovUtils::compareStr(saved, _maxHp);
    _hp = isWounded ? saved : _maxHp;
  } else {
    _hp = prisonHp;
    _maxHp = prisonMax;
    isWounded = !TovUtils::compareStr(_hp, _maxHp);
  }
  // A wounded monster keeps its hit counts and has had its cuts already. A second startFresh would
  // cut its hit points again.
  if (!isWounded) startFresh();
  // Saved after the cuts, so that a restart resumes from the lowered amount.
  saveHp();

  _buffRecommended = false;
  _hpLabel->setText(TovUtils::convertNumberToShort(std::as_const(_hp)));
  _bar->setPercent(100);
  _barGround->setVisible(true);
}

void Monster::startFresh() {
  UserInfo* user = UserInfo::getInstance();
  user->setHitCount(_place, 0);
  if (isDevil()) {
    user->setHitCountDevilHedgehog(0);
    user->setHitCountDevilFlash(0);
    return;
  }
  user->setHongHitCount(_place, 0);

  const bool isNormal = _place == E_PLACE::NORMAL;
  if (isNormal && isWorn(CostumeManager::CAPE, 5) && user->isFloorCheck(1000, false))
    _hp = half(std::move(_hp));
  if (isNormal && isWorn(CostumeManager::CAPE, 4) && user->isFloorCheck(1001, true))
    _hp = half(std::move(_hp));
  if (!user->getPet(_place, pet::handsome)) return;
  // The pet's percent applies to what the costumes left: 1000 halved to 500 becomes 400 when 80
  // percent remain. _maxHp keeps the full amount.
  _hp = percentOf(std::move(_hp), kill_rules::percentLeftByHandsome(_place));
  // No monster faints on a hundredth floor, nor outside the normal world.
  if (!isNormal || user->getFloor(_place) % 100 == 0) return;
  // With this piece of his equipment a monster may faint at the sight of him.
  const double faintChance = PetManager::getInstance()->getPetEquipEffect(piece::faintChance, 0);
  // Fainting only sets the hit points to "0". The monster still stands, and actionHit ends it at
  // the next blow.
  if (Random::between(1, 100) <= text::toInt(faintChance)) _hp.assign(1, '0');
}

void Monster::saveHp() const {
  if (const char* key = savedHpKey(_place)) Store::setText(key, _hp);
}

void Monster::forgetSavedHp(E_PLACE place) {
  if (const char* key = savedHpKey(place)) Store::setText(key, "0");
}

void Monster::actionHit(E_CHARACTER who, const std::string& damage, bool critical, bool deathBlow) {
  if (_dead) return;
  // The roll is also the number of the sound, so three rolls in fifteen are heard, one hit in
  // five.
  if (const int roll = Random::between(1, 15); roll <= 3 && _kind != PRISON_TREASURE)
    SoundManager::SoundEffectStart(SafeFormat::fill("Sound/monsterhit_%d.mp3", roll));
  UserInfo* user = UserInfo::getInstance();
  user->setOneKill(_place, user->getHitCount(_place) < 2);

  if (_hero && _hero->isShowDamage()) {
    const float share = isNormalBoss() ? 0.25f : _kind == FIRST_DEVIL_BOSS ? 0.1f : 0.5f;
    _damageNumbers->show(who, damage, critical, deathBlow, _sprite->boundingBox().width * share);
  }

  // The subtraction only works on the leading digits, and would leave the others of an exact blow.
  const bool isDeadly = TovUtils::compareStr(damage, _hp) || diesAtOnce();
  _hp = isDeadly ? "0" : TovUtils::bigSubNum(_hp, damage);
  // Saved before the death is handled, so that the store holds "0" and the next monster can't take
  // over these hit points.
  saveHp();
  _bar->setPercent(percentLeft(_hp, _maxHp));
  if (_hp == "0") {
    // The records need the floor of this monster, and actionDie moves the player on.
    if (_place == E_PLACE::NORMAL) recordKill();
    return actionDie();
  }
  _hpLabel->setText(TovUtils::convertNumberToShort(std::as_const(_hp)));
  if (who == attacker::hero) flinch();
}

// Some costumes skip whole stretches of the dungeon.
bool Monster::diesAtOnce() const {
  const bool skipsEveryFifth = isWorn(CostumeManager::CAPE, 33);
  if (_place == E_PLACE::PRISON) {
    const int meter = PrisonManager::getInstance()->getDungeonKill() % 25;
    // In the prison the first five of each 25 on the meter are skipped: 26 to 30 give 1 to 5,
    // while 25 and 31 give 0 and 6.
    return skipsEveryFifth && meter >= 1 && meter <= 5;
  }
  if (_place != E_PLACE::NORMAL) return false;
  const int floor = UserInfo::getInstance()->getFloor(_place);
  // These are the floors 1, 6, 11 and so on.
  if (skipsEveryFifth && floor % 5 == 1) return true;
  if (floor <= 100 || !isWorn(CostumeManager::HEAD, 19)) return false;
  const int pastBoss = floor % 100;
  // Floor 215 lies 15 past the boss and is skipped, floor 230 only with the reach of 40. Floor 200
  // gives 0 and must be fought.
  return pastBoss >= 1 && pastBoss <= (isWorn(CostumeManager::HEAD, 33) ? 40 : 20);
}

void Monster::flinch() {
  // Under a fast hero it would shake without a break.
  const bool isFast = UserInfo::getInstance()->getArtifactLevel(_place, artifact::attackSpeed) > 4;
  if (isFast && Random::between(0, 1) == 1) return;
  const Vec2 home = spriteHome();
  // A shake may still be under way. Both moves aim at points counted from home, so broken-off
  // shakes don't add up and shift the picture.
  _sprite->stopActions();
  _sprite->run(action::sequence(action::moveTo(0.05f, home + Vec2(10, 0)), action::moveTo(0.05f, home)));

  // The pause after a glare lets the monster keep its own colours most of the time.
  if (_glare->actionCount() > 0) return;
  _glare->setOpacity(85);
  _glare->run(action::sequence(action::fadeTo(0.1f, 0), action::wait(0.25f)));
}

}  // namespace Model
