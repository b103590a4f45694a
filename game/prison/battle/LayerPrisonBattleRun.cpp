/*
 * Plays one run, from the climb at the gate to the request for its result. The hero's callbacks
 * drive it: the stairs lead to dungeonMove, his arrival at a monster to heroAttack, and his
 * strikes to heroAttack again, until the monster is found dead, the kill is counted and the next
 * walk starts. A separate timer ends all this when the time is up, whatever the fighters are
 * doing. Kills, keys and the monster's HP are kept in the manager, so the figures can be thrown
 * away and built anew after each run.
 */
#include "engine/actions/Actions.h"
#include "game/core/TovUtils.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonRules.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/prison/battle/PrisonGate.h"
#include "game/prison/battle/PrisonGauges.h"
#include "game/prison/battle/PrisonRunInfo.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/pets/Princess.h"
#include "game/ui/Ui.h"

using Model::Monster;

namespace {

constexpr E_PLACE place = E_PLACE::PRISON;
constexpr const char* clockTimer = "scheduleBattle";
constexpr float fadeSeconds = 0.5f;

// The pets that come along, and where they stand in the hero's layer.
struct Companion {
  E_PET kind;
  Vec2 anchor;
  Vec2 position;
  int z;
  // Marks a pet that takes over PetManager's cool time when it is created, which happens anew
  // after each run.
  bool hasCoolTime = false;
};
constexpr Companion companions[] = {
    {pet::chick, {0, 0}, {-65, -10}, 11, true},   {pet::dragon, {0, 0}, {-120, 0}, 10},
    {pet::princess, {0, 0}, {-245, 0}, 12, true}, {pet::hong, {0, 0}, {-65, 10}, 10, true},
    {pet::handsome, {0.5f, 0}, {-110, 0}, 10},
};

Pet* petCreate(const Companion& companion, Model::Hero* hero) {
  Pet* pet = Pet::create(companion.kind);
  pet->setAnchor(companion.anchor);
  pet->setPosition(companion.position);
  if (companion.hasCoolTime)
    pet->setCoolTime(PetManager::getInstance()->getPetCoolTime(place, companion.kind), true);
  // The listener holds a bare pointer to the hero. The pet is added to that hero's own layer, and
  // createFighters replaces both together.
  if (auto* princess = dynamic_cast<Princess*>(pet))
    princess->setBuffListener(
        [hero](E_PRINCESS_BUFF buff, float seconds) { hero->onPrincessBuff(buff, seconds); });
  pet->setHero(hero);
  pet->setPlace(place);
  pet->setEvolution();
  pet->setZorderNum(companion.z);
  hero->getLayerCharacter()->add(pet, companion.z);
  return pet;
}

// Index 0 is ruled out because 0 % 20 is 0 as well; the chests are 20, 40, 60 and so on.
bool isChest(int index) {
  return index > 0 && index % prisonRules::monstersPerChest == 0;
}

// Shows a cover's fading from one opacity to another.
void fade(Node* cover, uint8_t from, TimedAction* steps) {
  // A fade still under way would go on changing the opacity against the new one.
  cover->stopActions();
  cover->setOpacity(from);
  cover->run(steps);
}

}  // namespace

void LayerPrisonBattle::createFighters() {
  // This takes the old hero and monster away, so the pointers to them must be replaced or cleared
  // with it. _monster then stays null until enemyCreate.
  _fighters->removeAll();
  _pets.clear();
  _monster = nullptr;
  _hero = Model::Hero::create(place);
  _hero->setAttackCallBackListener([this] { heroAttack(); });
  _hero->setMoveCallBackListener([this] {
    _hero->heroStopAllAction();
    heroAttack();
  });
  _hero->setUpstairsCallBackListener([this] {
    // Puts him one layer's width left of the origin. By this negative x dungeonMove knows that he
    // is just walking in.
    _hero->setX(-_hero->getLayerCharacter()->width());
    dungeonMove();
  });
  _hero->setMotion(0, 0);
  _hero->actionRun();
  _hero->setTalkShow(false);
  // A skin's effect plays on the stage, which lies below this window.
  _hero->setShowSkinAttackEffect(false);
  _hero->setPositionHero(_fighters, height());
  _fighters->add(_hero, 1);
  for (const Companion& companion : companions) {
    if (UserInfo::getInstance()->getPet(place, companion.kind)) _pets.push(petCreate(companion, _hero));
  }
}

// --- The start ----------------------------------------------------------------------------------

void LayerPrisonBattle::onBattleStart() {
  // Sets the flag and tells whether it was set already, so a second call during a run, or while
  // its result is awaited, does nothing.
  if (std::exchange(_isBusy, true)) return;
  PrisonManager* prison = PrisonManager::getInstance();
  _timeLeft = prison->getDungeonTimeDefault();
  prison->setDungeonTimeNow(_timeLeft);
  // The stored HP is not reset along with the kills and keys, so a monster wounded in the last run
  // keeps its wounds.
  prison->setDungeonKillAdd(0);
  prison->setDungeonEarnKey("0");
  prison->setDungeonPlay(true);
  if (PopupPrison::isOpen()) showBanner();
  // The head start needs both a kill count of 0 and an allied keeper; otherwise the run starts
  // directly.
  prison->getDungeonKill() == 0 && PrisonGate::isKeeperAnAlly() ? takeHeadStart() : dungeonStart();
}

void LayerPrisonBattle::takeHeadStart() {
  PrisonManager* prison = PrisonManager::getInstance();
  // The keeper's help is a number of kills credited in advance, to which countKill adds: with 300
  // credited, the first real kill makes 301. No keys are added for them.
  prison->setDungeonKillAdd(prison->getAuthorityCount());
  _gate->letKeeperStrike();
  // The cover waits 0.5 s for the strike, is fully white at 0.7 s and at 0.9 s hides the keeper's
  // return to waiting. Until then the clock stands still, as only dungeonStart starts it.
  fade(_flash, 0,
       action::sequence(action::wait(0.5f), action::fadeIn(0.2f), action::wait(0.2f), action::call([this] {
                          _gate->letKeeperWait();
                          dungeonStart();
                          _flash->setOpacity(0);
                        })));
}

void LayerPrisonBattle::dungeonStart() {
  fade(_fade, 0, action::fadeIn(fadeSeconds));
  _hero->heroStopAllAction();
  _hero->actionMoveUpstairs();
  _gate->showCreatures(false);
  _gauges->setVisible(true);
  _gauges->drawTime();
  _gauges->drawDistance();
  _info->redraw();
  // The clock starts together with the climb, so the way through the gate already costs time.
  startTimer(
      clockTimer, [this](float seconds) { scheduleBattle(seconds); }, 0);
  SpecialMissionManager::getInstance()->clearSpecialMission(SpecialMissionManager::PRISON_ENTERED);
}

// --- The corridor -------------------------------------------------------------------------------

void LayerPrisonBattle::dungeonMove() {
  const bool walksIn = _hero->position().x <= 0;
  if (walksIn) {
    // The gate gives way to the corridor while all is black.
    _corridor->createMap({PrisonManager::getInstance()->isHell()
                              ? "Assets/battle_bg/prison/bg_prison_2.png"
                              : "Assets/battle_bg/prison/bg_prison_1.png"});
    _corridor->setVisible(true);
    fade(_fade, 255, action::fadeOut(fadeSeconds));
  }
  _hero->actionMoveDungeon(walksIn);
  // Has to come before actionMove, since on the first walk there is no monster yet.
  enemyCreate();
  _monster->actionMove();
  for (Pet* pet : _pets) pet->move();
  _corridor->startWalking();
}

void LayerPrisonBattle::enemyCreate() {
  // Later calls in the same run reuse the figure and only give it a new motion, place and HP.
  if (!_monster) {
    _monster = Monster::create(place, _hero);
    _fighters->add(_monster);
  }
  PrisonManager* prison = PrisonManager::getInstance();
  const int index = prison->getMonsterIndex();
  if (prison->isHell()) {
    _monster->setMotion(isChest(index) ? Monster::HELL_TREASURE : Monster::HELL_BOSS);
  } else {
    _monster->setMotion(isChest(index) ? Monster::PRISON_TREASURE : Monster::PRISON_BOSS);
  }
  _monster->setPositionMonster(_fighters, height());
  _monster->setY(_hero->position().y);
  // One that has survived the last run comes back wounded.
  const std::string fullHp = GameData::getInstance()->GetMonsterHpPrison(index);
  // "0" stands for no saved wound. A stored "350" with a full HP of "1000" brings the monster back
  // with 350 of 1000.
  if (prison->getDungeonHp() == "0") prison->setDungeonHp(fullHp);
  _monster->setMonsterHp(prison->getDungeonHp(), fullHp);
}

void LayerPrisonBattle::heroAttack() {
  if (_monster->isDie()) {
    // Has to come before dungeonMove: it clears the stored HP, which enemyCreate would otherwise
    // hand on to the next monster.
    countKill();
    dungeonMove();
    _info->redraw();
    _gauges->drawDistance();
    return;
  }
  // Saves what the earlier blows have left, before this one is struck. The effect of the last blow
  // is saved in returnToGate.
  PrisonManager::getInstance()->setDungeonHp(_monster->getMonsterHp());
  for (Pet* pet : _pets) pet->attack(*_monster);
  _hero->actionAttack(*_monster);
  _corridor->stopWalking();
}

void LayerPrisonBattle::countKill() {
  PrisonManager* prison = PrisonManager::getInstance();
  // The index is read before the kill is added, while it still belongs to the fallen monster.
  if (const int index = prison->getMonsterIndex(); isChest(index)) {
    prison->setDungeonEarnKey(
        TovUtils::bigAddNum(prison->getDungeonEarnKey(), GameData::getInstance()->GetDungeonEarnKey(index)));
  }
  prison->setDungeonHp("0");
  prison->setDungeonKillAdd(prison->getDungeonKillAdd() + 1);
  if (prison->getDungeonKill() == 2000) TovGooglePlay::award("achievement_prison_2000");
  if (prison->getDungeonKill() == 5000) TovGooglePlay::award("achievement_prison_5000");
}

// --- The end ------------------------------------------------------------------------------------

void LayerPrisonBattle::scheduleBattle(float seconds) {
  _timeLeft -= seconds;
  PrisonManager::getInstance()->setDungeonTimeNow(_timeLeft);
  _gauges->drawTime();
  if (_timeLeft <= 0) dungeonEnd();
}

void LayerPrisonBattle::dungeonEnd() {
  PrisonManager* prison = PrisonManager::getInstance();
  prison->setDungeonTimeNow(prison->getDungeonTimeDefault());
  prison->setDungeonPlay(false);
  // Without this the next tick would find the time at or below 0 again and end the run twice, with
  // a second ticket counted for the daily mission.
  stopTimer(clockTimer);
  _corridor->stopWalking();
  _hero->heroStopAllAction();
  // There is none if the time ran out while the hero was still climbing.
  if (_monster) _monster->stopActions();
  for (Pet* pet : _pets) {
    pet->stopActions();
    pet->stopUpdate();
  }
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::PRISON_TICKET_USE, 1);
  TovGoogleRewardAds::HideGoogleBanner();
  fade(_fade, 0, action::sequence(action::fadeIn(fadeSeconds), action::call([this] { returnToGate(); })));
}

void LayerPrisonBattle::returnToGate() {
  PrisonManager* prison = PrisonManager::getInstance();
  // The hero only notices a death with his next strike, for which there was no time.
  if (_monster && _monster->isDie()) countKill();
  // Has to come before createFighters, which drops the monster. The next run meets a survivor with
  // this HP.
  if (_monster) prison->setDungeonHp(_monster->getMonsterHp());
  _gauges->setVisible(false);
  _gate->showCreatures(true);
  _info->redraw();
  _corridor->setVisible(false);
  createFighters();
  UserInfo::getInstance()->setPetBuffPriencess(place, 0);
  // The black is lifted in one step, once everything beneath it has been changed.
  _fade->setOpacity(0);
  // _isBusy is still set here; callbackDungeonResult clears it, so no new run begins before the
  // answer.
  prison->isHell() ? prison->requestFireResult(PopupPrison::isOpen())
                   : prison->requestDefaultResult(PopupPrison::isOpen());
}
