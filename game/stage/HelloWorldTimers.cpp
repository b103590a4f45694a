#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/GrowthRules.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/LeavePrison.h"
#include "game/shell/start/NewDay.h"
#include "game/social/ranking/RankingManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/top/CostumeOffers.h"
#include "game/stage/top/MissionButton.h"
#include "game/stage/top/ReviveButton.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"

void HelloWorld::scheduleTimer(float seconds) {
  drawBuffTimer();
  TutorialManager::getInstance()->drawTutorial(false);
  _top->missionButton().CheckServerMission();
  UserInfoMoney::getInstance()->setGold(UserInfo::getInstance()->getSecondEarnGoldNormal(false), true, true);
  explainLetters();

  WeaponSpiritManager* spirits = WeaponSpiritManager::getInstance();
  spirits->scheduleSpiritBuff();
  _hero->setSpiritBuff(spirits->getBuffState() == WeaponSpiritManager::BUFF_ACTIVE);

  if (!isPopupShow()) _top->costumeOffers().countDown();
  if (RankingManager::isAutoReport())
    RankingManager::getInstance()->update(seconds, E_RANK_LOCAL_TYPE::HIGH_FLOOR);
}

// Once, when a newcomer first owns a number that is written with a letter. Who has come further knows them.
void HelloWorld::explainLetters() {
  constexpr const char* wereExplained = "letters_explained";
  if (Store::boolean(wereExplained) || isPopupShow() || !growth::hasGold("1000") ||
      UserInfo::getInstance()->getHighFloor(place) >= TutorialManager::floorWithoutLocks)
    return;
  Store::setBoolean(wereExplained, true);
  _hero->setTalk(ui::text("t_tip_17"));
  _hero->setTalkAuto();
}

void HelloWorld::everyOtherSecond() {
  SpecialMissionManager::getInstance()->checkSpeicalMission(place);
  _top->reviveButton().drawKeys();
  stepwiseContentsOpen(false, E_STEPWISE_TYPE::WEAPON);
  // He has reached the floor of an event. Its gift may open with its icon, so it waits for the player to look
  // at the stage. What a new day brings comes with a new stage, unless runs in the prison hold that back.
  const bool comesNewStage = NewDay::getInstance()->isComing() && !isInPrison();
  if (!isPopupShow() && !comesNewStage && _top->addNewIcons()) hideOpenLocks();
}

bool HelloWorld::isQuiet() const {
  // Who needs more is stuck there, maybe for hours.
  constexpr int hitsOfBossFight = 60;
  const UserInfo* user = UserInfo::getInstance();
  const bool fightsBoss = user->getFloor(place) % 100 == 0 && user->getHitCount(place) < hitsOfBossFight;
  return !_fever && !fightsBoss;
}

void HelloWorld::drawBuffTimer() {
  if (countDownBuffs({buff::attack, buff::gold, buff::speed, buff::attack9, buff::attack10})) reDrawQuest();
  reDrawBuffTimer();
}

void HelloWorld::timeSchedule() {
  UserInfoStack* stack = UserInfoStack::getInstance();
  if (const int left = stack->getTotalAttackChickBuffTime(); left > 0)
    stack->setTotalAttackChickBuffTime(left - 1);

  constexpr int secondsBetweenSaves = 10;
  CostumeManager* costumes = CostumeManager::getInstance();
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::JEWEL; ++part) {
    const long long left = costumes->getRentTime(part) - 1;
    if (left < 0) continue;
    costumes->setRentTime(part, left, left % secondsBetweenSaves == 0);
    if (left == 0) endRental(part);
  }
}

void HelloWorld::endRental(E_COSTUME part) {
  constexpr E_COSTUME_IDX artifactDiscountHead = 15;
  CostumeManager* costumes = CostumeManager::getInstance();
  const bool isWorn = costumes->getEquip(part) == costumes->getRent(part);
  costumes->setRent(part, 0, true);
  if (isWorn) {
    costumes->wear(part, costumes->getOwnBefore(part));
    _hero->setTalk(ui::text("t_ui_talk_msg_1"));
    _hero->setTalkAuto();
  }

  // Only now that the rental is gone do the fight, the rows and the gold of a second find their new values.
  reSetHeroMotion();
  UserInfo::getInstance()->getSecondEarnGoldNormal(true);
  reDrawEquipAndQuest();
  if (costumes->isEquip(CostumeManager::HEAD, artifactDiscountHead)) return;
  GameData::getInstance()->initArtifactSaveData(place);
  reDrawArtifact(artifact::all);
}
