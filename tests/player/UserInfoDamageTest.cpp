/*
 * Checks the damage and the critical chance of the hero and his pets, in the normal world, the
 * prison and the devil world. Damage is compared as decimal text, because it can outgrow the
 * built-in number types. A player with nothing hits for 50, or 10 in the devil world, and a test
 * puts boosts on top of that. They stay until taken away, so most expected numbers depend on the
 * lines before them, and moving a line changes the results after it.
 */
#include "game/core/UtilsDate.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfoConfig.h"
#include "game/prison/PrisonManager.h"
#include "tests/player/FormulaTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Raid.h"
#include "tests/support/give/Shop.h"

namespace {

constexpr E_CHARACTER hero = 0;
// Characters and pets are numbered apart: the chick is character 3 but pet 1, and the penguin is
// character 7 but pet 9.
constexpr E_CHARACTER chick = 3;
constexpr E_CHARACTER penguin = 7;

// Every expected number was worked out apart from the game's code.
class UserInfoDamageTest : public FormulaTest {
 protected:
  std::string hit(E_PLACE place = normal, E_CHARACTER character = hero) {
    return user.getAttackDamage(place, character, false, false);
  }
  std::string critical(E_PLACE place = normal) { return user.getAttackDamage(place, hero, true, false); }
  std::string offline() { return user.getAttackDamage(normal, hero, false, true); }
};

TEST_F(UserInfoDamageTest, OwningNothing) {
  for (const E_PLACE place : {normal, prison}) {
    // A critical hit starts at one and a half times the damage: 50 x 1.5 = 75.
    EXPECT_EQ(hit(place), "50");
    EXPECT_EQ(critical(place), "75");
    // There is no chick yet.
    EXPECT_EQ(hit(place, chick), "0");
  }
  EXPECT_EQ(hit(devil), "10");
  EXPECT_EQ(critical(E_PLACE::NONE), "0");
}

TEST_F(UserInfoDamageTest, OwningEverything) {
  // These numbers have far more digits than a double can hold, so a rounding step anywhere in the
  // calculation would show up in the text.
  ownEverything();
  EXPECT_EQ(hit(normal), "2272927700002096000005000115716057397480980804571550021739");
  EXPECT_EQ(hit(normal, chick), "32614370000740200000500000155581277788098080457155002173979");
  EXPECT_EQ(offline(), "2076870700006070000000000375082449600902081674039500");
  // The four slots are full: the piece of critical damage takes the place of the chick's.
  give::wornPetEquipment(800, 1.2, 0);
  EXPECT_EQ(critical(normal), "2246733226628003170000209600000500011571605739748098080457155002");
  EXPECT_EQ(hit(prison), "512973500000000009800451289322542468");
  EXPECT_EQ(hit(prison, chick), "350473110000050000490376552322542468");
  EXPECT_EQ(critical(prison), "1211676437852800990000000000980045128932254");
  EXPECT_EQ(user.getCriticalRatePercent(normal, true, false), 82);
}

TEST_F(UserInfoDamageTest, LentLevelsReachTheNextWeapon) {
  user.setEquipLevel(normal, 5, false);
  EXPECT_EQ(hit(), "90");
  user.setBuffTime(4, 3, false);
  EXPECT_EQ(hit(), "210");
  // Neither the weapon's level nor the lent ones count in prison.
  EXPECT_EQ(hit(prison), "50");
}

TEST_F(UserInfoDamageTest, ArtifactsAddWholeNumbersOnly) {
  // 15 percent of 50 is 7.5, of which 7 is added.
  user.setArtifactLevel(normal, 1, 1, false);  // 15 percent
  EXPECT_EQ(hit(), "57");
  own(HAND, 2);
  EXPECT_EQ(hit(), "61");
  own(HEAD, 12);
  EXPECT_EQ(hit(), "78");
  // 1.05 percent of 50 is about 0.5, so no whole point comes of it and the damage stays at 78.
  user.setArtifactLevel(normal, 18, 60, false);  // 1.05 percent
  EXPECT_EQ(hit(), "78");
  own(FOOT, 24);
  EXPECT_EQ(hit(), "79");
}

TEST_F(UserInfoDamageTest, MomentsOfPlay) {
  // The factors multiply: 50 x 6 = 300 with the buff, 500 with the jewel, then four times that for
  // the newbie step and eight times for the princess.
  user.setBuffTime(0, 1, false);
  EXPECT_EQ(hit(), "300");
  own(JEWEL, 2);
  EXPECT_EQ(hit(), "500");
  UserInfoConfig::getInstance()->setNewbieStep(2);
  EXPECT_EQ(hit(), "2000");
  user.setPetBuffPriencess(normal, 4);
  EXPECT_EQ(hit(), "16000");
  // The princess of the normal world doesn't help here, so the prison lacks her factor of 8.
  EXPECT_EQ(hit(prison), "2000");
  PassInfo* pass = give::dungeonPass();
  pass->setBuyPass(true);
  // The pass has run out in the very second of its reset time. One second more and it counts,
  // giving 16000 x 5 = 80000.
  pass->setResetTime(UtilsDate::getTime());
  EXPECT_EQ(hit(), "16000");
  pass->setResetTime(UtilsDate::getTime() + 1);
  EXPECT_EQ(hit(), "80000");
  // Only the pass itself counts while the player is away.
  EXPECT_EQ(offline(), "125");
}

TEST_F(UserInfoDamageTest, FloorsOfCostumes) {
  user.setQuestLevel(normal, 22, 100, false);
  user.setRelicLevel(normal, 5, 2, false);
  // The last two columns are the damage without and with jewel 13, which lifts bounds. Body 4
  // triples the damage from floor 1001 on, so floor 1000 gives 300, but 900 with the jewel. Hand
  // 21 gives fourfold damage on floors 1001 to 2000 and twofold from 6001, and the jewel brings
  // the twofold to the other floors listed.
  const struct {
    E_COSTUME part;
    E_COSTUME_IDX number;
    int floor;
    const char* damage;
    const char* withoutBounds;
  } cases[] = {
      // The relic gives sixfold damage up to floor 3000, whatever lifts the bounds of costumes.
      {BODY, 2, 3000, "300", "300"},    {BODY, 2, 3001, "50", "50"},    {BODY, 39, 3001, "75", "75"},
      {BODY, 4, 1000, "300", "900"},    {BODY, 4, 1001, "900", "900"},  {BODY, 5, 1000, "525", "525"},
      {BODY, 5, 1001, "300", "525"},    {HAND, 21, 1000, "300", "600"}, {HAND, 21, 1001, "1200", "1200"},
      {HAND, 21, 2000, "1200", "1200"}, {HAND, 21, 2001, "300", "600"}, {HAND, 21, 6000, "50", "100"},
      {HAND, 21, 6001, "100", "100"},
  };
  for (const auto& [part, number, floor, damage, withoutBounds] : cases) {
    SCOPED_TRACE(testing::Message() << part << " " << number << " on floor " << floor);
    user.setFloor(normal, floor, false);
    own(part, number);
    EXPECT_EQ(hit(), damage);
    own(JEWEL, 13);
    EXPECT_EQ(hit(), withoutBounds);
    // Both pieces come off again, so the next case starts without them.
    disown(JEWEL, 13);
    disown(part, number);
  }
}

TEST_F(UserInfoDamageTest, CountsThatChangeARule) {
  const auto expect = [&](int value, const std::string& outside, const std::string& inside) {
    EXPECT_EQ(hit(normal), outside) << value;
    EXPECT_EQ(hit(prison), inside) << value;
  };
  own(CAPE, 35);
  // Up to level 50 the artifact adds nothing with this cape; level 51 is the first that counts,
  // and not in prison.
  for (const auto& [level, damage] : {std::pair(50, "50"), std::pair(51, "67")}) {
    user.setArtifactLevel(normal, 9, level, false);
    expect(level, damage, "50");
  }
  disown(CAPE, 35);

  ownSet(12);
  // A full thousand floors adds the base damage once more: 1999 holds one thousand and gives 50 x
  // 2, and 2000 holds two and gives 50 x 3.
  for (const auto& [floor, damage] : {std::pair(999, "50"), std::pair(1999, "100"), std::pair(2000, "150")}) {
    user.setHighFloor(normal, floor);
    expect(floor, damage, "50");
  }
  // Without its head set 12 is no longer complete, so it doesn't mix with the next one.
  disown(HEAD, 12);

  // Its head alone gives five times the damage outside.
  ownSet(31);
  // The set doubles the damage at 9 points and triples it at 10 and still at 99, as if counting
  // digits. Outside that makes 50 x 5 x 2 = 500 and 50 x 5 x 3 = 750.
  for (const auto& [points, damage, inside] :
       {std::tuple(9, "500", "100"), std::tuple(10, "750", "150"), std::tuple(99, "750", "150")}) {
    give::raidAbilityPoints(points);
    expect(points, damage, inside);
  }
}

TEST_F(UserInfoDamageTest, TownLevelsFromElsewhere) {
  TownManager& town = *TownManager::getInstance();
  user.setFloor(normal, 1001, false);
  // Ten levels of the tower add a tenth: 50 becomes 55.
  town.setTownLevel(TownManager::TOWER, 10);
  EXPECT_EQ(hit(), "55");
  town.setTownLevel(TownManager::SATELLITE, 1);
  EXPECT_EQ(hit(), "56");
  // Seven levels, also for a building that doesn't stand yet.
  ownSet(5);
  EXPECT_EQ(hit(), "67");
  user.setRelicLevel(normal, 9, 1, false);
  EXPECT_EQ(hit(), "70");
  town.setTownLevel(TownManager::APARTMENT, 1);
  EXPECT_EQ(hit(), "71");
  EXPECT_EQ(hit(prison), "65");
}

TEST_F(UserInfoDamageTest, Chick) {
  // The level multiplies the base: 50 x 21 = 1050. After that the head gives x 1.3 = 1365, the
  // reinforcement x 4 = 5460 and the equipment x 1.5 = 8190, the last one not in prison.
  user.setPetLevel(normal, 1, 21, false);
  EXPECT_EQ(hit(normal, chick), "1050");
  own(HEAD, 26);
  EXPECT_EQ(hit(normal, chick), "1365");
  user.setPetReinforceLevel(normal, 1, 2, false);
  EXPECT_EQ(hit(normal, chick), "5460");
  give::wornPetEquipment(100, 1.5);
  EXPECT_EQ(hit(normal, chick), "8190");
  EXPECT_EQ(hit(prison, chick), "5460");
  // The princess helps the hero, and the chick only with its hat.
  user.setPetBuffPriencess(prison, 1);
  EXPECT_EQ(hit(prison, chick), "5460");
  // With the hat the chick gets the princess's factor too: 5460 x 8 = 43680.
  own(HEAD, 7);
  EXPECT_EQ(hit(prison, chick), "43680");
}

TEST_F(UserInfoDamageTest, KillsInPrison) {
  // The last column is the damage with cape 39, which lifts the bounds on kills. Foot 8 gains at
  // full hundreds, so 100 and 199 kills give the same. Hand 13 works up to kill 1000 and hand 34
  // up to kill 5000.
  const struct {
    E_COSTUME part;
    E_COSTUME_IDX number;
    int kills;
    const char* damage;
    const char* withoutBounds;
  } cases[] = {
      {FOOT, 8, 99, "50", "50"},      {FOOT, 8, 100, "56", "56"},     {FOOT, 8, 199, "56", "56"},
      {CAPE, 11, 200, "65", "65"},    {HAND, 13, 1000, "125", "125"}, {HAND, 13, 1001, "50", "125"},
      {HAND, 34, 5000, "200", "200"}, {HAND, 34, 5001, "50", "200"},
  };
  // The jewel that lifts the bounds of floors does nothing here.
  own(JEWEL, 13);
  for (const auto& [part, number, kills, damage, withoutBounds] : cases) {
    SCOPED_TRACE(testing::Message() << part << " " << number << " after kill " << kills);
    PrisonManager::getInstance()->setDungeonKill(kills);
    own(part, number);
    EXPECT_EQ(hit(prison), damage);
    own(CAPE, 39);
    EXPECT_EQ(hit(prison), withoutBounds);
    disown(CAPE, 39);
    disown(part, number);
  }
  own(HAND, 19);
  // The damage grows by 10 for a full second gone from 30. With 29.1 left that is none, with 28.9
  // it is one, and at 0 it is 30, which makes 50 + 300 = 350.
  for (const auto& [left, damage] : {std::pair(29.1, "50"), std::pair(28.9, "60"), std::pair(0.0, "350")}) {
    PrisonManager::getInstance()->setDungeonTimeNow(left);
    EXPECT_EQ(hit(prison), damage) << left;
  }
}

TEST_F(UserInfoDamageTest, DevilWorld) {
  addFile("Data/info_d2_artifact.txt",
          R"([{"_idx":1,"_type":1,"_effect":80},{"_idx":2,"_type":1,"_effect":25},
              {"_idx":3,"_type":0,"_effect":50},{"_idx":0,"_type":0,"_effect":50}])");
  // The base of 10 joins in before the half is added: 1010 x 1.5 = 1515.
  user.setEquipLevelDevil(0, 100, false);  // 1000, and half as much from its option
  EXPECT_EQ(hit(devil), "1515");
  // A full hundred floors above 10000 adds a tenth. Floor 10099 has none, and 10100 gives 1515 x
  // 1.1 = 1666.5, cut to 1666.
  for (const auto& [floor, damage] :
       {std::pair(10099, "1515"), std::pair(10100, "1666"), std::pair(10200, "1818")}) {
    user.setHighFloor(normal, floor);
    EXPECT_EQ(hit(devil), damage) << floor;
  }
  // Takes the floor bonus away again, so that the weapon's effect can be seen alone: 1515 x 7 =
  // 10605.
  user.setHighFloor(normal, 1);
  user.setEquipDevil(0, 2, false);
  EXPECT_EQ(hit(devil), "10605");
  user.setEquipReinforceLevelDevil(0, 1, false);
  EXPECT_EQ(hit(devil), "11666");
  user.setArtifactDevil(3, true, false);
  EXPECT_EQ(hit(devil), "17498");

  // At level 1 the penguin does half the hero's damage, at level 2 as much as he does.
  user.setPetLevel(devil, 9, 1, false);
  EXPECT_EQ(hit(devil, penguin), "8749");
  user.setPetLevel(devil, 9, 2, false);
  EXPECT_EQ(hit(devil, penguin), "17498");

  // Without boosts a critical hit does no more than a normal one here. Artifacts 1 and 2 multiply
  // rather than add up: 17498 x 1.8 x 1.25 is 39370, where a sum of 80 and 25 percent would give
  // less.
  EXPECT_EQ(critical(devil), "17498");
  user.setArtifactDevil(1, true, false);
  EXPECT_EQ(critical(devil), "31496");
  user.setArtifactDevil(2, true, false);
  EXPECT_EQ(critical(devil), "39370");
  user.setEquipLevelDevil(3, 5, false);
  EXPECT_EQ(critical(devil), "43305");
}

TEST_F(UserInfoDamageTest, CriticalDamage) {
  own(BODY, 36);
  own(CAPE, 36);
  EXPECT_EQ(critical(normal), "75");
  EXPECT_EQ(critical(prison), "300");
  // Outside, the buff raises the critical hit itself as well, from 1.5 to 4.5 times the normal
  // one: 300 x 4.5 = 1350.
  user.setBuffTime(0, 1, false);
  EXPECT_EQ(hit(), "300");
  EXPECT_EQ(critical(normal), "1350");
  give::wornPetEquipment(800, 2);
  EXPECT_EQ(critical(normal), "1800");
  EXPECT_EQ(critical(prison), "5400");
}

TEST_F(UserInfoDamageTest, CriticalChance) {
  const auto chance = [&](E_PLACE place, bool isHero, bool isOffline = false) {
    return user.getCriticalRatePercent(place, isHero, isOffline);
  };
  EXPECT_EQ(chance(normal, true), 5);
  // The princess adds 25 to the chance of 5, but just for the hero, in her own world and while he
  // plays. Head 7 shares it with the others.
  user.setPetBuffPriencess(normal, 3);
  EXPECT_EQ(chance(normal, true), 30);
  EXPECT_EQ(chance(normal, true, true), 5);
  EXPECT_EQ(chance(prison, true), 5);
  EXPECT_EQ(chance(normal, false), 5);
  own(HEAD, 7);
  EXPECT_EQ(chance(normal, false), 30);
  own(HEAD, 37);
  own(BODY, 37);
  EXPECT_EQ(chance(prison, true), 0);
  // The roll is random. At the usual 5 percent a hundred misses in a row would still happen in
  // about 0.6 percent of runs, so a single roll would prove little.
  for (int i = 0; i < 100; ++i) EXPECT_FALSE(user.getCriticalRate(prison, true, false));
  user.setArtifactLevel(normal, 2, 200, false);
  EXPECT_EQ(chance(prison, true), 100);
  for (int i = 0; i < 100; ++i) EXPECT_TRUE(user.getCriticalRate(prison, true, false));

  EXPECT_EQ(chance(devil, true), 5);
  user.setPetBuffGatekeeper(devil, 4);
  user.setEquipLevelDevil(0, 50, false);
  // This asks for someone other than the hero: boosts of the devil world reach the pets too.
  EXPECT_EQ(chance(devil, false), 37);
}

}  // namespace
