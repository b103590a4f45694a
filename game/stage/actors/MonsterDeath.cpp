/*
 * Ends a monster, pays the player for it and moves him on in the dungeon. actionHit calls
 * actionDie once no hit points are left; it marks the death, fades the picture, pays by place and
 * then counts the kill. countKill has to come last, because the payments still read the floor on
 * which the monster died. recordKill stands apart: actionHit calls it before actionDie, for the
 * normal world only.
 */
#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/Settings.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/save/DataManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/effects/Drops.h"

namespace {

// Costumes that grow with each boss.
void growBossCostumes() {
  const CostumeManager* costumes = CostumeManager::getInstance();
  UserInfoStack* stacks = UserInfoStack::getInstance();
  UserInfo* user = UserInfo::getInstance();
  if (costumes->isEquip(CostumeManager::FOOT, 12)) stacks->setDragonBuff(stacks->getDragonBuff() + 1, true);
  // The floor is still that of the dead boss, as countKill runs later. Of the bosses, those of
  // floors 500, 1000, 1500 and so on add to the artifact.
  if (costumes->isEquip(CostumeManager::BODY, 11) && user->getFloor(E_PLACE::NORMAL) % 500 == 0)
    user->addHighArtifact(E_PLACE::NORMAL, artifact::chain::attack, 1);
  if (costumes->isEquip(CostumeManager::FOOT, 14)) stacks->setHellBuff(stacks->getHellBuff() + 1, true);
}

void payGold() {
  UserInfo* user = UserInfo::getInstance();
  std::string gold = user->getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::KILL, false);
  // A hit count of 0 or 1 is a kill with one blow, which this costume pays fourfold.
  if (user->getHitCount(E_PLACE::NORMAL) <= 1 &&
      CostumeManager::getInstance()->isEquip(CostumeManager::BODY, 19))
    gold = TovUtils::bigMulNum(std::move(gold), "4");
  UserInfoMoney::getInstance()->setGold(gold, true, true);
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::GOLD, gold, false);
}

}  // namespace

namespace Model {

void Monster::actionDie() {
  // Without this a second call would pay and count the same monster again.
  if (_dead) return;
  _dead = true;
  if (_kind == FIRST_BOSS) {
    SoundManager::SoundEffectStart("Sound/dragon_die.mp3");
  } else if (_kind != PRISON_TREASURE) {
    SoundManager::SoundEffectStart(SafeFormat::fill("Sound/monsterdie_%d.mp3", Random::between(1, 3)));
  }
  // setMotion gives the next monster its full opacity back, and setMonsterHp shows the bar again.
  _sprite->run(action::fadeOut(0.05f));
  _barGround->setVisible(false);

  // The prison pays and counts by itself.
  if (_place == E_PLACE::PRISON) return;
  if (isDevil()) {
    payDevilKill();
  } else {
    payNormalKill();
  }
  countKill();
}

void Monster::recordKill() {
  const UserInfo* user = UserInfo::getInstance();
  const int floor = user->getFloor(_place);
  // This stands before the return below, so the boss counts however many hits he took.
  if (_kind == THIRD_BOSS)
    TovGooglePlay::IncrementAchievement(Settings::text("achievement_boss_kills"), 1, 1000);
  // From here on only the last monster of a floor counts, and only when it fell to fewer than two
  // hits.
  if (user->getHitCount(_place) >= 2 || _kind == ORDINARY) return;

  DataManager::raiseHistoryData(E_HISTORY_DATA::HIGH_ONE_KILL, floor);
  // SECOND_BOSS stands on floors 1100 to 2000 and FIRST_BOSS on 100 to 1000, so the two floor
  // tests each pick out the last one, 2000 and 1000. The other floors of FIRST_BOSS give the plain
  // award.
  if (_kind == SECOND_BOSS && floor >= 2000) {
    TovGooglePlay::award("achievement_one_hit_2000");
  } else if (_kind == FIRST_BOSS && floor >= 1000) {
    TovGooglePlay::award("achievement_one_hit_1000");
  } else if (_kind == FIRST_BOSS) {
    TovGooglePlay::award("achievement_one_hit_boss");
  }
}

void Monster::payNormalKill() {
  SoundManager::SoundEffectStart("Sound/die.mp3");
  // A monster without a parent shows no drops but still pays.
  if (parent()) drops::showCoin(*parent(), dropPoint());
  payGold();
  if (_kind == ORDINARY) return;

  showKeyAndGem("Assets/icon/menu_key.png");
  const kill_rules::Bonus bonus = kill_rules::bonusOf(rank());
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (bonus.keys >= 1) money->setKey(std::to_string(bonus.keys), true);
  if (bonus.gems >= 1) money->setGem(bonus.gems, true);
  if (isNormalBoss()) growBossCostumes();
  // The roll must stay first in the condition: it gives the soul, which the player gets even if
  // there is no stage to show it on.
  if (kill_rules::rollMonsterSoul(true) && parent()) drops::showSoul(*parent(), dropPoint());
}

void Monster::payDevilKill() {
  if (_kind == ORDINARY) return;
  showKeyAndGem("Assets/icon/icon_gold_2.png");
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // A plain floor end brings 5 keys and no gems, which is also why showKeyAndGem leaves out the
  // jewel.
  if (_kind == FLOOR_END) return money->setDevilKey("5", true);
  const bool isTenth = _kind == TENTH_FLOOR;
  // What is left besides TENTH_FLOOR is the hundredth floors with their bosses.
  money->setDevilKey(isTenth ? "10" : "100", true);
  const int gems = isTenth ? TovRemoteConfig::GetRemoteValueInt("BONUS_10F_GEM")
                           : TovRemoteConfig::GetRemoteValueInt("BONUS_100F_GEM");
  if (gems >= 1) money->setGem(gems, true);
}

void Monster::showKeyAndGem(const char* keyPicture) {
  if (!parent()) return;
  drops::showIcon(*parent(), keyPicture, dropPoint());
  if (_kind != FLOOR_END) drops::showIcon(*parent(), "Assets/icon/icon_jewel.png", dropPoint() + Vec2(50, 0));
}

Vec2 Monster::dropPoint() const {
  // The bar's x is relative to the monster, so adding it to the position puts the drops above the
  // middle of the bar.
  return position() + Vec2(_barGround->position().x, 80);
}

void Monster::countKill() {
  UserInfo* user = UserInfo::getInstance();
  const int count = user->getFloorCount(_place);
  // The count runs from 1 to 5. On floor 12 a kill at count 3 leads to count 4, and one at count 5
  // to floor 13 with count 1.
  if (count < kill_rules::monstersPerFloor) return user->setFloorCount(_place, count + 1, true, true);
  const int nextFloor = user->getFloor(_place) + 1;
  user->setFloor(_place, nextFloor, true);
  user->setFloorCount(_place, 1, false, true);
  user->setClimb(_place, nextFloor);
}

}  // namespace Model
