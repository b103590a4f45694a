/*
 * Covers a monster's whole life on the stage: its hit points, rank and picture by floor, the hits
 * it takes, and what its death pays in the normal place, the devil's place and the prison. Most
 * tests bring a monster up with meet() or meetWith(), hit or kill it, and compare the purse, the
 * floor and the history. Pets and costumes change hit points and rewards, and wounds live in Store
 * so that they outlast a restart. Costumes given with own() stay for the rest of a test, so the
 * order of the steps matters.
 */
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/player/Artifacts.h"
#include "game/player/Attackers.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/save/DataManager.h"
#include "tests/stage/FightTest.h"
#include "tests/support/give/Pets.h"

namespace {

class MonsterTest : public FightTest {
 protected:
  // The rewards are fixed before the place is entered. They differ from one another, so a mixed-up
  // amount shows in the result.
  MonsterTest() {
    setRemoteValue("BONUS_1F_KEY", 2);
    setRemoteValue("BONUS_10F_KEY", 30);
    setRemoteValue("BONUS_100F_KEY", 400);
    setRemoteValue("BONUS_10F_GEM", 5);
    setRemoteValue("BONUS_100F_GEM", 60);
    enter(normal);
  }

  // Relies on the bar being the first child of the hit point sprite; another order of children
  // makes the cast fail.
  float barPercent() const {
    return dynamic_cast<ProgressBar*>(monster->getMonsterHPSprite()->children().front())->percent();
  }
};

TEST_F(MonsterTest, FloorAndCountDecideStrengthAndReward) {
  struct Case {
    E_PLACE place;
    int floor, count, kind;
    const char* strength;
    int keys, gems;
  };
  // The kind rises with the thousands in the normal place, 4 on floor 1000 and 5 on 1100, and
  // stops at 13. In the devil's place floor 10000 is the last with a great boss: 11000 pays like a
  // plain floor.
  const Case cases[] = {
      {normal, 100, 4, 0, "1", 0, 0},        {normal, 7, 5, 1, "5", 2, 0},
      {normal, 250, 5, 2, "10", 30, 5},      {normal, 1000, 5, 4, "50", 400, 60},
      {normal, 1100, 5, 5, "50", 400, 60},   {normal, 9100, 5, 13, "50", 400, 60},
      {normal, 25000, 5, 13, "50", 400, 60}, {devil, 1000, 1, 0, "1", 0, 0},
      {devil, 7, 5, 1, "5", 5, 0},           {devil, 20, 5, 2, "10", 10, 5},
      {devil, 300, 5, 3, "10", 100, 60},     {devil, 1000, 5, 18, "50", 100, 60},
      {devil, 10000, 5, 27, "50", 100, 60},  {devil, 11000, 5, 1, "5", 5, 0},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(testing::Message() << "floor " << test.floor << " of place "
                                    << static_cast<int>(test.place));
    enter(test.place);
    meet(test.floor, test.count);
    GameData& data = *GameData::getInstance();
    const std::string plain = test.place == devil ? data.GetMonsterHpDevil() : data.GetMonsterHp(normal, 0);
    EXPECT_EQ(monster->getMonsterType(), test.kind);
    const bool isTenfold = std::string(test.strength) == "10";
    EXPECT_EQ(monster->getMonsterHp(), isTenfold ? plain + "0" : TovUtils::bigMulNum(plain, test.strength));

    // Emptied so that the totals below are exactly what this one monster paid.
    money().setKeyZero();
    money().setDevilKeyZero();
    const std::string gold = money().getGold();
    const int gems = money().getGem();
    kill();
    EXPECT_TRUE(monster->isDie());
    // The dead pay nothing more.
    kill();
    monster->actionDie();
    EXPECT_EQ(test.place == devil ? money().getDevilKey() : money().getKey(), std::to_string(test.keys));
    EXPECT_EQ(money().getGem() - gems, test.gems);
    EXPECT_EQ(money().getGold() == gold, test.place == devil);
    // Whole division: only the fifth monster gives 5 / 5 = 1 and leads to the next floor. The
    // count then goes from 5 back to 1, and from 4 to 5.
    EXPECT_EQ(user().getFloor(test.place), test.floor + test.count / 5);
    EXPECT_EQ(user().getFloorCount(test.place), test.count % 5 + 1);
  }
}

TEST_F(MonsterTest, EachRegionHasItsOwnPictures) {
  struct Case {
    int floor, first, last, boss;
  };
  for (const Case& test : {Case{1000, 1, 15, 1},
                           {1100, 16, 30, 2},
                           {3100, 61, 75, 4},
                           {6000, 46, 75, 6},
                           {12000, 1, 15, 10},
                           {12100, 136, 150, 11},
                           {20100, 196, 210, 15}}) {
    SCOPED_TRACE(test.floor);
    std::set<int> seen;
    // Pictures are drawn by chance. If all 30 are equally likely, 300 draws miss a given one about
    // once in 26,000 runs, so the lowest and highest seen are the true bounds.
    for (int i = 0; i < 300; ++i) {
      meet(test.floor, 1);
      seen.insert(monster->getMonsterIdx());
    }
    EXPECT_EQ(*seen.begin(), test.first);
    EXPECT_EQ(*seen.rbegin(), test.last);
    meet(test.floor, 5);
    EXPECT_EQ(monster->getMonsterSprite()->picture(),
              "Assets/character_mon/normal_boss/monster_boss_" + std::to_string(test.boss) + ".png");
  }
}

TEST_F(MonsterTest, CostumesRaiseWhatABossPays) {
  own(HAND, 5);
  own(HAND, 39);
  own(FOOT, 12);
  own(BODY, 19);
  meet(200, 5);
  // Worked out before the kill, which moves the hero on to the next floor.
  const long long gold =
      std::stoll(money().getGold()) + 4 * std::stoll(user().getEarnGoldFinal(normal, E_EARNGOLD::KILL, true));
  const int gems = money().getGem();
  const int stack = UserInfoStack::getInstance()->getDragonBuff();
  kill();
  // The boss of a hundred pays 400 keys and 60 gems by itself; the costumes double the keys and
  // add one gem.
  EXPECT_EQ(money().getKey(), "800");
  EXPECT_EQ(money().getGem() - gems, 61);
  EXPECT_EQ(money().getGold(), std::to_string(gold));
  EXPECT_EQ(UserInfoStack::getInstance()->getDragonBuff(), stack + 1);
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::HIGH_ONE_KILL), 200);
}

TEST_F(MonsterTest, TwoCostumesGrowWithTheBossesThatFall) {
  own(BODY, 11);
  own(FOOT, 14);
  user().setArtifactLevel(normal, artifact::attack, 1, false);
  UserInfoStack* stacks = UserInfoStack::getInstance();
  // Only the fifth monster of a hundred counts as a boss here, so 490 adds nothing. The artifact
  // grows on 500 but not on 400.
  const struct {
    int floor, count, bosses, artifactLevel;
  } kills[] = {{500, 4, 0, 1}, {490, 5, 0, 1}, {400, 5, 1, 1}, {500, 5, 2, 2}};
  for (const auto& row : kills) {
    meet(row.floor, row.count);
    kill();
    EXPECT_EQ(stacks->getHellBuff(), row.bosses) << row.floor;
    EXPECT_EQ(user().getArtifactLevel(normal, artifact::attack), row.artifactLevel) << row.floor;
  }
}

TEST_F(MonsterTest, BossesEarnAchievementsAndOneHitKillsARecord) {
  // The rows build on each other: the record only rises, and the achievement for a first one-hit
  // boss is not sent again on floor 1000. A plain floor like 55 sets no record.
  const struct {
    int floor, hits;
    const char* achievement;
    int record;
  } kills[] = {
      {100, 2, "", 0},     {100, 1, "one-hit-boss", 100},   {1000, 1, "one-hit-1000", 1000},
      {1900, 1, "", 1900}, {2000, 1, "one-hit-2000", 2000}, {2100, 9, "boss-kills", 2000},
      {55, 1, "", 2000},
  };
  for (const auto& row : kills) {
    meet(row.floor, 5);
    user().setHitCount(normal, row.hits);
    // Only the calls of this kill may count. All achievements are joined into one text, so an
    // unexpected second one would show.
    java.calls.clear();
    kill();
    std::string earned;
    for (const Java::Call& call : java.calls) {
      if (call.method.ends_with("Achievement")) earned += call.arguments.at(0).toText();
    }
    EXPECT_EQ(earned, row.achievement) << row.floor;
    EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::HIGH_ONE_KILL), row.record) << row.floor;
  }
}

TEST_F(MonsterTest, TwoCapesHalveTheMonstersOfTheirFloors) {
  const auto percentLeft = [this](int floor) {
    meet(floor, 1);
    return std::lround(100 * std::stod(monster->getMonsterHp()) / std::stod(monster->getMonsterHpMax()));
  };
  // This cape works up to floor 1000 and the next one from 1001 on, so without the jewel no floor
  // is halved twice. With it both apply, and a quarter is left.
  own(CAPE, 5);
  EXPECT_EQ(percentLeft(1000), 50);
  EXPECT_EQ(percentLeft(1001), 100);
  own(CAPE, 4);
  EXPECT_EQ(percentLeft(1000), 50);
  EXPECT_EQ(percentLeft(1001), 50);
  // This jewel lifts the bounds of both.
  own(JEWEL, 13);
  EXPECT_EQ(percentLeft(1001), 25);
}

TEST_F(MonsterTest, ClearedFloorsLeaveSoulsNowAndThenAndDropsGoAway) {
  for (int i = 0; i < 1000; ++i) {
    meet(7, 5);
    kill();
    step(0.1f);
  }
  int souls = 0;
  for (int kind = 1; kind <= 210; ++kind) souls += user().getMonsterSoul(kind);
  // A thousand cleared floors at one soul in fifty give 20 on average. The margin of 14 is a
  // little over three standard deviations.
  EXPECT_NEAR(souls, 20, 14);
  run(2);
  EXPECT_EQ(stage->children().size(), 2u);
}

TEST_F(MonsterTest, WoundsLastUntilTheNextStart) {
  for (const E_PLACE place : {normal, devil}) {
    enter(place);
    meetWith("5000");
    monster->actionHit(attacker::hero, "1200", false, false);
    user().setHitCount(place, 3);

    enter(place);
    // After a restart the monster takes up the stored 3800 and the hits counted so far.
    monster->setMotion();
    monster->setMonsterHp();
    EXPECT_EQ(hp(), 3800);
    EXPECT_EQ(barPercent(), 100);
    EXPECT_EQ(user().getHitCount(place), 3);

    // More than it has left.
    monster->actionHit(attacker::hero, "9999", false, false);
    EXPECT_EQ(monster->getMonsterHp(), "0");
    monster->setMotion();
    monster->setMonsterHp();
    EXPECT_EQ(monster->getMonsterHp(), monster->getMonsterHpMax());
    EXPECT_EQ(user().getHitCount(place), 0);
  }
}

TEST_F(MonsterTest, SavedHitPointsThatCannotBeRightAreIgnored) {
  meet(500, 1);
  const std::string full = monster->getMonsterHpMax();
  // Leading zeros, a sign, a letter, zero and more than the maximum are all refused, and the
  // monster starts whole.
  for (const std::string& saved : std::vector<std::string>{"", "0", "007", "-5", "1x", full + "0"}) {
    Store::setText("k_wx3", saved);
    monster->setMonsterHp();
    EXPECT_EQ(monster->getMonsterHp(), full) << saved;
  }
}

TEST_F(MonsterTest, TheHandsomePetWeakensFreshMonstersOnly) {
  user().setPetLevel(normal, pet::handsome, 5, false);
  meet(20, 1);
  const long long left = std::stoll(monster->getMonsterHpMax()) * 80 / 100;
  EXPECT_EQ(hp(), left);
  // Loading the stored value again must not take off the 20 percent a second time.
  monster->setMonsterHp();
  EXPECT_EQ(hp(), left);

  // A share of 100 percent leaves nothing from floor 101 on. Such a monster still stands until it
  // is hit, even by a hit of zero, so death comes only through actionHit().
  give::wornPetEquipment(802, 100);
  meet(100, 1);
  EXPECT_NE(monster->getMonsterHp(), "0");
  meet(101, 1);
  EXPECT_EQ(monster->getMonsterHp(), "0");
  EXPECT_FALSE(monster->isDie());
  monster->actionHit(attacker::hero, "0", false, false);
  EXPECT_TRUE(monster->isDie());

  enter(prison);
  monster->setMonsterHp("1000", "1000");
  EXPECT_EQ(hp(), 800);
  // Fewer hit points than the maximum mean a wounded monster, which keeps its 900; only a whole
  // one is weakened.
  monster->setMonsterHp("900", "1000");
  EXPECT_EQ(hp(), 900);
}

TEST_F(MonsterTest, SomeCostumesKillWithAnyHit) {
  const auto dies = [this](int floor) {
    meet(floor, 2);
    // One point of damage is far too little, so a death here can only come from a costume.
    monster->actionHit(attacker::hero, "1", false, false);
    return monster->isDie();
  };
  own(HEAD, 19);
  EXPECT_TRUE(dies(220));
  for (const int floor : {20, 200, 221}) EXPECT_FALSE(dies(floor)) << floor;
  own(HEAD, 33);
  EXPECT_TRUE(dies(240));
  EXPECT_FALSE(dies(241));
  own(CAPE, 33);
  EXPECT_TRUE(dies(241));

  enter(prison);
  // The meters 26 and 30 lie just inside the bounds, 25 and 31 just outside.
  for (const int meter : {25, 26, 30, 31}) {
    PrisonManager::getInstance()->setDungeonKill(meter);
    meetWith("1000");
    monster->actionHit(attacker::hero, "1", false, false);
    EXPECT_EQ(monster->isDie(), meter == 26 || meter == 30) << meter;
  }
}

TEST_F(MonsterTest, ThePrisonPaysAndCountsByItself) {
  enter(prison);
  meetWith("1000");
  const std::string gold = money().getGold();
  kill();
  EXPECT_TRUE(monster->isDie());
  EXPECT_EQ(money().getGold(), gold);
  // A kill in the prison must not move the hero on in the normal place.
  EXPECT_EQ(user().getFloorCount(normal), 1);
}

TEST_F(MonsterTest, AHitShowsInTheBarAndAsANumber) {
  enter(prison);
  // Three hundred zeros go far beyond any integer type, so the bar has to cope with big numbers.
  // 745 of 1000 are left, and 74.5 is cut to 74.
  const std::string zeros(300, '0');
  meetWith("1000" + zeros);
  monster->actionHit(attacker::hero, "255" + zeros, false, false);
  EXPECT_EQ(barPercent(), 74);

  monster->actionHit(attacker::hong, "777", false, false);
  run(0.3f);
  EXPECT_TRUE(shows("777"));
  run(1);
  EXPECT_FALSE(shows("777"));

  monster->actionHit(attacker::hero, "888", true, false);
  EXPECT_TRUE(shows("888!"));

  // The switch belongs to the hero but hides the numbers of his helpers as well.
  hero->setShowDamage(false);
  monster->actionHit(attacker::hong, "777", false, false);
  EXPECT_FALSE(shows("777"));
}

}  // namespace
