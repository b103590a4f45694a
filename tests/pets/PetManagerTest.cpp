/*
 * Checks the number formulas of PetManager for pets on the normal and the devil place, and the
 * texts that show those numbers. Formulas that take a place, a pet and a level run through one
 * table-driven helper. Cool times and the puriring's keys also depend on equipment, costumes,
 * relics and buffs, so those tests change the player's state step by step. Each of their
 * expectations includes what was set earlier in the same test, so their steps can't be reordered
 * freely.
 */
#include <gmock/gmock.h>

#include "game/core/TextManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Pets.h"

namespace {

using namespace pet;
using enum CostumeManager::Part;
using testing::HasSubstr;

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;

class PetManagerTest : public GameTest {
 protected:
  // What a formula gives for a pet at a level.
  struct Case {
    E_PET pet;
    int level;
    double value;
  };
  // Takes a pointer to a member function, so that one loop serves the formulas with this
  // signature. The third argument is called a level here, but for evolutions and reinforcements it
  // is their step.
  template <class Formula>
  void expect(Formula formula, E_PLACE place, std::initializer_list<Case> cases) {
    for (const Case& c : cases)
      EXPECT_NEAR((pets.*formula)(place, c.pet, c.level), c.value, 1e-9) << c.pet << " at " << c.level;
  }

  // Gives all five parts and the set item of one number, for bonuses that ask for a complete set.
  void ownSet(E_COSTUME_IDX number) {
    for (const E_COSTUME part : {HEAD, BODY, CAPE, HAND, FOOT, SETITEM}) costumes.setExist(part, number, 1);
  }

  PetManager& pets = *PetManager::getInstance();
  UserInfo& user = *UserInfo::getInstance();
  CostumeManager& costumes = *CostumeManager::getInstance();
};

// The hamster's value falls by a tenth per level from the second on: 20 * 0.9 * 0.9 = 16.2 at
// level 3, while level 0 counts like level 1. A number that is no pet, such as 13, gives 0.
TEST_F(PetManagerTest, LevelEffects) {
  expect(&PetManager::getPetEffect, normal,
         {{chick, 7, 7},
          {hamster, 0, 20},
          {hamster, 3, 16.2},
          {dragon, 14, 95},
          {princess, 15, 9},
          {puriring, 11, 0.00035},
          {hong, 5, 5},
          {handsome, 20, 80},
          {gatekeeper, 1, 9},
          {13, 5, 0}});
  expect(&PetManager::getPetEffect, devil,
         {{penguin, 3, 150},
          {hedgehog, 15, 1.5},
          {gatekeeper, 19, 8.6},
          {gatekeeper, 20, 9},
          {flash, 50, 50},
          {flash, 150, 90}});
  // Equipment multiplies the level's value: 4 * 1.5 = 6.
  give::wornPetEquipment(603, 1.5);
  expect(&PetManager::getPetEffect, normal, {{hong, 4, 6}});
}

// Not each step doubles the chick's damage: from step 6 to step 12 it goes from 16 to 128, which
// is three doublings. The puriring grows by a tenth from step 2 on, so step 3 gives 1.1 * 1.1 =
// 1.21.
TEST_F(PetManagerTest, Evolutions) {
  expect(&PetManager::getPetEvolutionEffect1, normal,
         {{chick, 1, 0},
          {chick, 5, 8},
          {chick, 6, 16},
          {chick, 12, 128},
          {hamster, 1, 0},
          {hamster, 5, 0.08},
          {dragon, 0, 0},
          {dragon, 11, 29},
          {princess, 5, 0},
          {puriring, 1, 0},
          {puriring, 3, 1.21},
          {hong, 4, 4},
          {mole, 4, 0.2},
          {handsome, 10, 1024}});
  expect(
      &PetManager::getPetEvolutionEffect2, normal,
      {{chick, 4, 10}, {chick, 5, 20}, {chick, 10, 30}, {puriring, 0, 0}, {puriring, 1, 500}, {hong, 9, 0}});
  // The floor that the next step asks for, or 0 if there is no such step, as after the handsome's
  // tenth or for a step below 0.
  expect(&PetManager::getPetEvolutionFloor, normal,
         {{chick, 0, 1201}, {handsome, 9, 25601}, {handsome, 10, 0}, {chick, -1, 0}, {penguin, 1, 0}});
}

// Several pets compound per step: the chick 2^6 = 64, the hamster 5^3 = 125, the puriring 1.3^2 =
// 1.69, the handsome 0.8^2 = 0.64. The dragon's step 6 is past the end and gives 0.
TEST_F(PetManagerTest, Reinforcements) {
  expect(&PetManager::getPetReinforceEffect, normal,
         {{chick, 0, 0},
          {chick, 6, 64},
          {hamster, 3, 125},
          {dragon, 5, 4.9},
          {dragon, 6, 0},
          {puriring, 2, 1.69},
          {hong, 5, 30},
          {mole, 3, 0.3},
          {handsome, 2, 0.64},
          {penguin, 1, 0}});
  // The list is indexed by mineral, so position 1 holds 28000 of mineral 1 and position 7 holds 80
  // of mineral 7.
  EXPECT_THAT(pets.getPetReinforceUpgradePrice(normal, chick, 2),
              testing::ElementsAre(0, 28000, 0, 0, 8000, 0, 1200, 80, 0, 0, 0, 0));
  EXPECT_EQ(pets.getPetReinforceUpgradePrice(normal, mole, 5)[11], 20);
  EXPECT_THAT(pets.getPetReinforceUpgradePrice(devil, flash, 1), testing::Each(0));
}

// The place matters as well as the pet: the penguin has a price on the devil place but 0 on the
// normal one.
TEST_F(PetManagerTest, PricesAndHighestLevels) {
  EXPECT_EQ(pets.getPetUpgradePrice(normal, hamster, 5, 1), 1100);
  EXPECT_EQ(pets.getPetUpgradePrice(normal, hamster, 10, 1), 1500);
  EXPECT_EQ(pets.getPetUpgradePrice(normal, chick, 30, 1), 3200);
  EXPECT_EQ(pets.getPetUpgradePrice(normal, penguin, 3, 1), 0);
  EXPECT_EQ(pets.getPetUpgradePrice(devil, penguin, 3, 4), 1000);
  expect(&PetManager::getPetMaxLevel, devil, {{gatekeeper, 3, 20}, {penguin, 3, 60}, {penguin, 6, 0}});
}

TEST_F(PetManagerTest, CoolTimes) {
  // Equipment hastens the chick only together with the artifact.
  give::wornPetEquipment(101, 0.5);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, chick), 2.5);
  // With the artifact the worn 0.5 starts to count, so of the 0.25 the artifact alone would leave
  // 0.5.
  user.setArtifactLevel(normal, artifact::attackSpeed, 10, false);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, chick), 0.25);
  ownSet(9);
  user.setRelicLevel(normal, 1, 40, false);
  costumes.setExist(FOOT, 38, 1);
  // The costume set, the relic and the shoes together leave a quarter of the 0.25.
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, chick), 0.0625);

  // Level 2 gives 20 * 0.9 = 18 seconds, which the equipment halves to 9.
  user.setPetLevel(normal, hamster, 2, false);
  give::wornPetEquipment(201, 0.5);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, hamster), 9);
  give::wornPetEquipment(402, 0.25);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, princess), 0.5);
  ownSet(34);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, hong), 2);
  give::wornPetEquipment(600, 0.75);
  // The result is the equipment's 0.75 itself, not 2 * 0.75 = 1.5.
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, hong), 0.75);
  EXPECT_DOUBLE_EQ(pets.getPetCoolTime(normal, mole), 0);
}

// The amounts come as text, hence std::stod. Ratios to an earlier amount isolate single factors,
// so the order of the calls matters. Even a low floor yields at least the 1 seen for 101.
TEST_F(PetManagerTest, ThePuriringFindsAShareOfARevive) {
  const auto keys = [&](int floor, int kill) {
    return std::stod(pets.getPetEffectPuriringKey(normal, 1, floor, kill));
  };
  EXPECT_EQ(keys(101, 1), 1);
  // The share is cut to whole ten-millionths.
  const double plain = keys(4001, 1);
  EXPECT_NEAR(plain / std::stod(GameData::getInstance()->GetPrestigeKey(normal, 4001)), 0.00005, 2e-7);

  user.setPetEvolutionLevel(normal, puriring, 2, false);
  // On the first kill the equipment triples the keys. The evolution's 500 needs the first kill
  // too, but it applies at floor 4001 and not at 4002, where just the 3 remains.
  give::wornPetEquipment(501, 3);
  EXPECT_NEAR(keys(4001, 2) / plain, 1.1, 0.001);
  EXPECT_NEAR(keys(4001, 1) / plain, 1.1 * 500 * 3, 0.1);
  EXPECT_NEAR(keys(4002, 1) / keys(4002, 2), 3, 0.001);

  user.setPetEvolutionLevel(normal, puriring, 0, false);
  user.setBuffTime(buff::keyBooster, 1, false);
  TownManager::getInstance()->setTownLevel(TownManager::VILLA, 500);
  // Measured after the booster and the villa are set, so the ratio below holds just the costumes'
  // 1.5 * 2 * 1.2 = 3.6. The second kill keeps the worn equipment's factor out.
  const double boosted = keys(4001, 2);
  costumes.setExist(FOOT, 22, 1);
  costumes.setExist(CAPE, 30, 1);
  costumes.setExist(CAPE, 38, 1);
  EXPECT_NEAR(keys(4001, 2) / boosted, 1.5 * 2 * 1.2, 0.001);
}

TEST_F(PetManagerTest, TextsNameTheirNumbers) {
  readyToPlay();
  EXPECT_EQ(pets.getPetName(normal, chick, true), "Golden Chick");
  EXPECT_EQ(pets.getPetName(normal, hong, true), "Ninja");
  EXPECT_EQ(pets.getPetName(normal, 13, false), "");
  user.setPetLevel(normal, hamster, 3, false);
  EXPECT_THAT(pets.getPetExplain(normal, hamster), HasSubstr(" 51 "));

  // The gain is that of one step, the total that of all steps so far: the handsome's 0.8^4 =
  // 0.4096 shows as -59%. The blank before " 5%" keeps a text with 15% or 25% from passing.
  const struct {
    E_PET pet;
    int level;
    const char* gain;
    const char* total;
  } reinforcements[] = {{chick, 4, "x2", "x16"},   {dragon, 5, "+0.9%", "+4.9%"},
                        {hong, 1, " 5%", " 5%"},   {hong, 5, " 10%", " 30%"},
                        {mole, 3, "+10%", "+30%"}, {handsome, 4, "-20%", "-59%"}};
  for (const auto& [pet, level, gain, total] : reinforcements) {
    EXPECT_THAT(pets.getPetReinforceExplain(normal, pet, level), HasSubstr(gain));
    EXPECT_THAT(pets.getPetReinforceTotal(normal, pet, level), HasSubstr(total));
  }

  // Several steps share a text, so the key's last number is not the step.
  const TextManager& texts = *TextManager::getInstance();
  EXPECT_EQ(pets.getPetEvolutionExplain(normal, chick, 10), texts.text("t_pet_d1_option_evol_chick_3"));
  EXPECT_EQ(pets.getPetEvolutionExplain(normal, chick, 6), texts.text("t_pet_d1_option_evol_chick_2"));
  EXPECT_EQ(pets.getPetEvolutionExplain(normal, princess, 11), "");
}

TEST_F(PetManagerTest, EveryPetOfTheGameHasItsTexts) {
  readyToPlay();
  for (E_PET pet = firstNormal; pet <= lastDevil; ++pet) {
    SCOPED_TRACE(pet);
    EXPECT_NE(pets.getPetExplain(normal, pet), "");
    EXPECT_NE(pets.getPetUpgradeExplain(normal, pet), "");
    // Only normal pets can be reinforced or evolved; for the devil's pets these texts must be
    // empty, which the comparison of two bools checks in both directions.
    EXPECT_EQ(pets.getPetReinforceExplain(normal, pet, 1).empty(), pet > lastNormal);
    for (int step = 1; step <= PetManager::maxEvolution; ++step)
      EXPECT_EQ(pets.getPetEvolutionExplain(normal, pet, step).empty(), pet > lastNormal) << step;
  }
}

}  // namespace
