#pragma once

#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "tests/support/GameTest.h"

// A hero and a monster on a bare stage, where nothing happens unless the test starts it.
class FightTest : public GameTest {
 protected:
  using enum CostumeManager::Part;
  using Monster = Model::Monster;
  static constexpr E_PLACE normal = E_PLACE::NORMAL;
  static constexpr E_PLACE devil = E_PLACE::DEVIL;
  static constexpr E_PLACE prison = E_PLACE::PRISON;
  static constexpr float battleHeight = 700;

  FightTest() {
    readyToPlay();
    expectNoLeaks();
  }
  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static void own(E_COSTUME part, E_COSTUME_IDX number) {
    CostumeManager::getInstance()->setExist(part, number, 1);
  }
  static void ownSet(E_COSTUME_IDX number) {
    for (const E_COSTUME part : {HEAD, BODY, CAPE, HAND, FOOT, SETITEM}) own(part, number);
  }

  // A new stage in place of the last one.
  void enter(E_PLACE place) {
    scene()->remove(UtilsScene::layerTag);
    stage = Layer::create();
    scene()->add(stage, 0, UtilsScene::layerTag);
    hero = Model::Hero::create(place);
    stage->add(hero, 2);
    monster = Monster::create(place, hero);
    stage->add(monster, 1);
  }

  // The monster with that number on the floor, unharmed.
  void meet(int floor, int count) {
    const E_PLACE place = hero->getPlace();
    user().setFloor(place, floor, false);
    user().setFloorCount(place, count, false, false);
    Monster::forgetSavedHp(place);
    monster->setMotion();
    monster->setMonsterHp();
    monster->setPositionMonster(stage, battleHeight);
    hero->setPositionHero(stage, battleHeight);
  }

  // An ordinary monster that nobody has hit yet, with exactly these hit points.
  void meetWith(const std::string& hp) {
    if (hero->getPlace() == prison) {
      monster->setMotion(Monster::PRISON_BOSS);
      monster->setMonsterHp(hp, hp);
      user().setHitCount(prison, 0);
      return;
    }
    meet(902, 2);
    Store::setText(hero->getPlace() == devil ? "d_d" : "k_wx3", hp);
    monster->setMonsterHp();
    ASSERT_EQ(monster->getMonsterHp(), hp);
  }

  long long hp() const { return std::stoll(monster->getMonsterHp()); }
  void kill() { monster->actionHit(0, monster->getMonsterHpMax(), false, false); }

  Layer* stage = nullptr;
  Model::Hero* hero = nullptr;
  Monster* monster = nullptr;
};
