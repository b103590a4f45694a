/*
 * Checks how worn pet equipment turns its table row and level into an effect, and what the levels
 * of the whole collection add. Most tests write a small table, load it into PetManager, set
 * levels, slots and pets through UserInfo and compare the result with numbers worked out by hand.
 * PetManager and UserInfo are shared singletons, so steps within a test build on the ones before.
 * The last test reads the game's own tables instead.
 */
#include <gmock/gmock.h>

#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Relics.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class PetEquipmentTest : public GameTest {
 protected:
  // Fixes the highest level at 10, which the cap tested below relies on. The table has to be set
  // before setLoad takes it over.
  PetEquipmentTest() {
    setTable(E_TABLE::PARAMETER, R"([{"key":"pet_equip_max_level", "value_integer":10}])");
    ParameterManager::getInstance()->setLoad();
  }

  void load(const std::string& rows) {
    setTable(E_TABLE::PET_EQUIP, rows);
    pets.setLoadAll();
  }

  PetManager& pets = *PetManager::getInstance();
  UserInfo& user = *UserInfo::getInstance();
};

// Kind 5 is the plain case: 2 + 1.5 * 4 = 8 at level 4. Kinds 0 and 13 give 0, not the 1 passed as
// second argument. The level is set once and must outlast the reload for each kind.
TEST_F(PetEquipmentTest, EachKindHasItsFormula) {
  CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 2, 1);
  DataManager::setHistoryData(E_HISTORY_DATA::PLAY_TIME, 100 * 3600);
  user.setPetEquipLevel(100, 4, false);
  // By kind from 0, with a base of 2 and an increase of 1.5.
  const double effects[] = {0, 14, 10, 7.0625 / 1.4, 10, 8, -7, 12, -11, 13, 3.0625, 2.3, 2.45, 0};
  for (int kind = 0; kind < std::ssize(effects); ++kind) {
    load(TovUtils::format(R"([{"idx":100, "pet":1, "property_1":2, "increase":1.5, "effect_type":%d}])",
                          kind));
    EXPECT_NEAR(pets.getPetEquipEffect(100, 1, true, 0, true), effects[kind], 1e-6) << kind;
  }
}

// The second argument comes back while the piece doesn't work. The third, when true, drops the
// condition that it is worn. Of two rows with the same idx the first stays, or property 1 would
// not be 0.1.
TEST_F(PetEquipmentTest, APieceWorksWhileItIsWornAndItsPetIsOwned) {
  load(R"([{"idx":301, "pet":3, "property_1":0.1, "property_2":1000, "increase":1, "effect_type":5},
           {"idx":301, "pet":1}])");
  EXPECT_EQ(pets.getPetEquip(301)->getProperty1(), static_cast<double>(0.1f));
  user.setPetEquipLevel(301, 8, false);
  user.setPetEquipSlot(301, 3, false);
  EXPECT_EQ(pets.getPetEquipEffect(301, 1), 1);
  user.setPetLevel(normal, pet::dragon, 1, false);
  // Base 0.1 plus 1 for each of 8 levels. The exact match with 8.1f shows that the result has
  // float precision.
  EXPECT_EQ(pets.getPetEquipEffect(301, 1), 8.1f);
  // The fourth argument adds levels: 8 + 5 = 13 is cut to the highest level 10, hence 10.1.
  EXPECT_EQ(pets.getPetEquipEffect(301, 1, false, 5), 10.1f);

  // The piece was put on in another preset, so after the switch it no longer counts as worn.
  user.setPetEquipPreset(1, false);
  EXPECT_EQ(pets.getPetEquipEffect(301, 0), 0);
  EXPECT_EQ(pets.getPetEquipEffect(301, 0, true), 8.1f);
  EXPECT_EQ(pets.getPetEquipEffect(302, 7, true, 0, true), 7);
}

// Property 2 is a chance in thousandths: 250 of 1000 over 4000 tries makes about 1000 hits, each
// adding 1. The standard deviation is about 27, so a margin of 100 is wide, and the seed keeps the
// run repeatable.
TEST_F(PetEquipmentTest, APieceWithAChanceWorksThatOften) {
  give::wornPetEquipment(202, 1);
  pets.getPetEquip(202)->setProperty2(250);
  Random::seed(1);
  double works = 0;
  for (int i = 0; i < 4000; ++i) works += pets.getPetEquipEffect(202, 0);
  EXPECT_NEAR(works, 1000, 100);
}

// The lists go by position, so 202 takes the third entry: level 9 and amount 12. Loading the
// table, even twice, must neither reset them nor double the pieces.
TEST_F(PetEquipmentTest, LevelsThatWereLoadedBeforeTheTableStay) {
  Saved::set("k_pel_h", "3,0,9,0,0,");
  Saved::set("k_pea_h", "9999,0,12,0,0");
  DataManager::getInstance()->loadAllData();
  for (int time = 0; time < 2; ++time) load(R"([{"idx":200, "pet":2}, {"idx":202, "pet":2}])");
  EXPECT_EQ(pets.GetPetEquipData().size(), 2u);
  EXPECT_EQ(pets.GetPetEquipData().at(202)->getAmount(), 12);
  EXPECT_EQ(pets.getPetEquipCollectLevelTotal(), 12);
  EXPECT_EQ(pets.getPetEquipCollectLevelAverage(), 3);
  EXPECT_EQ(pets.getPetEquipMaxUseCount(), 1);
}

TEST_F(PetEquipmentTest, TheCollectionMultipliesDamage) {
  const struct {
    int levels;
    double ofPets, ofHero;
  } cases[] = {{9, 0, 0},          {179, 12.7241, 8},  {180, 62.8419, 9},
               {310, 551.308, 37}, {320, 887.059, 41}, {610, 7.7091e15, 1186}};
  for (const auto& [levels, ofPets, ofHero] : cases) {
    give::petEquipmentLevels(levels);
    EXPECT_NEAR(pets.getPetEquipCollectEffect(), ofPets, ofPets * 1e-4) << levels;
    EXPECT_EQ(pets.getPetEquipCollectEffectTamrin(), ofHero) << levels;
  }
  // 170 levels have the same base as 179, since the effect rises in steps; the relic's 6 is added
  // to it, not multiplied.
  give::petEquipmentLevels(170);
  give::relicEffect(26, 50);
  EXPECT_NEAR(pets.getPetEquipCollectEffect(), 12.7241 + 6, 1e-4);
}

using PetEquipmentContentTest = GameTest;

// Built on GameTest directly, so the fixture's highest level of 10 doesn't apply here.
TEST_F(PetEquipmentContentTest, EveryPieceIsDescribedAndWorksUpToItsHighestLevel) {
  readyToPlay();
  DataManager::setHistoryData(E_HISTORY_DATA::PLAY_TIME, 3600);
  const PetManager& pets = *PetManager::getInstance();
  const int maxLevel = pets.getPetEquipMaxLevel();
  // The formulas of the collection count on this many.
  EXPECT_EQ(pets.GetPetEquipData().size(), 29u);
  for (const auto& [idx, piece] : pets.GetPetEquipData()) {
    SCOPED_TRACE(idx);
    EXPECT_NE(piece->getName(), "");
    EXPECT_NE(piece->getStory(), "");
    EXPECT_TRUE(Files::exists(TovUtils::format("Assets/ui/pet/icon_equip/icon_pet_equip_%d.png", idx)));
    // A leftover "%." would be a number format that was not filled in.
    EXPECT_THAT(pets.getPetEquipExplain(piece, 1), testing::Not(testing::HasSubstr("%.")));
    EXPECT_NE(pets.getPetEquipExplain(piece, 1), pets.getPetEquipExplain(piece, maxLevel));
    for (const int level : {1, maxLevel}) EXPECT_GT(pets.getPetEquipEffect(idx, 0, true, level, true), 0);
  }
  EXPECT_EQ(pets.getPetEquipExplain(pets.getPetEquip(102), 4), "The Chick's chance of a lightning strike +1%")
      << "Of 1.6%, only the whole part counts.";
  EXPECT_EQ(pets.getPetEquipExplain(pets.getPetEquip(202), 4), "10% chance of the Hamster's gold x17");
  EXPECT_EQ(pets.getPetEquipExplain(pets.getPetEquip(401), 5),
            "Chance of the Princess's great blessing +1.0%");
  // The last level must have no price, as there is nothing above it to buy.
  for (int level = 1; level <= maxLevel; ++level)
    EXPECT_EQ(pets.getPetEquipLevelUpData(level) > 0, level < maxLevel) << level;
}

}  // namespace
