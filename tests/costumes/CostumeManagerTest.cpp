/*
 * Checks the rules by which the costume manager sorts its catalogue and decides what is owned,
 * rented or in effect. Most cases write straight into the manager and read the answer back, with
 * no server between. The catalogue case feeds tables of its own, while the last one calls
 * readyToPlay first and walks the costumes of the game. Parts such as HEAD behave differently from
 * SETITEM and JEWEL, which is why many cases try both.
 */
#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/Honors.h"
#include "tests/support/GameTest.h"

namespace {

using enum CostumeManager::Part;
using testing::ElementsAre;

class CostumeManagerTest : public GameTest {
 protected:
  // Grants the five worn parts only. The set of the same number stays unowned, which the tests of
  // sets rely on.
  void ownWearParts(E_COSTUME_IDX number) {
    for (const E_COSTUME part : {HEAD, BODY, CAPE, HAND, FOOT}) costumes.setExist(part, number, 1);
  }

  static std::vector<int> numbersOf(const Vector<InfoCostume*>& list) {
    std::vector<int> numbers;
    for (const InfoCostume* costume : list) numbers.push_back(costume->getIdx());
    return numbers;
  }

  CostumeManager& costumes = *CostumeManager::getInstance();
};

TEST_F(CostumeManagerTest, TheCatalogueIsSortedAndOutlivesABrokenTable) {
  setTable(E_TABLE::COSTUME, R"([
      {"type":"set", "idx":2, "sort":1}, {"type":"head", "idx":10, "sort":9},
      {"type":"cape", "idx":7, "sort":1, "price":129, "is_dungeon":2, "is_prison":1},
      {"type":"head", "idx":3, "sort":2}, {"type":"head", "idx":4, "sort":1}, {"type":"hat", "idx":5, "sort":3},
      {"type":"head", "idx":6, "version":"99.0.0"}])");
  costumes.setLoad();
  // The second load meets broken JSON and must leave the first catalogue in place, or the lists
  // below would be empty.
  setTable(E_TABLE::COSTUME, "[{");
  costumes.setLoad();

  // Parts come first, then the sort value within a part. The unknown type "hat" counts as a head
  // here, and number 6 is left out because it asks for version 99.0.0.
  EXPECT_THAT(numbersOf(costumes.getCostumeAll()), ElementsAre(4, 3, 5, 10, 7, 2));
  EXPECT_THAT(numbersOf(costumes.getCostumeType(HEAD)), ElementsAre(4, 3, 10, 5));
  EXPECT_THAT(numbersOf(costumes.getCostumeType("SETITEM")), ElementsAre(2));
  EXPECT_EQ(costumes.getCostume(BODY, 7), nullptr);
  const InfoCostume* cape = costumes.getCostume(CAPE, 7);
  ASSERT_TRUE(cape);
  // Renting costs a tenth of the price, rounded down: 129 gives 12.
  EXPECT_EQ(cape->getPriceRent(), 12);
  EXPECT_FALSE(cape->isTypeNormal());
  EXPECT_TRUE(cape->isTypePrison());

  costumes.getCostume(CAPE, 7)->setDips(true);
  // The key holds the part and the number, so the mark on cape 7 doesn't touch other costumes.
  EXPECT_TRUE(Store::boolean("dibs_3_7"));
  EXPECT_TRUE(cape->isDips());
  EXPECT_FALSE(costumes.getCostume(HEAD, 3)->isDips());
}

TEST_F(CostumeManagerTest, AnOwnedPieceCountsButOnlyTheActiveSet) {
  EXPECT_TRUE(costumes.isEquip(SETITEM, 1));
  EXPECT_TRUE(costumes.isExist(SETITEM, 1));
  // A new player starts with six pieces, among them set 1.
  EXPECT_EQ(costumes.getExistCount(), 6);

  ownWearParts(5);
  // Nobody has put this head on: owning a piece is enough for its effect.
  EXPECT_TRUE(costumes.isEquip(HEAD, 5));
  EXPECT_TRUE(costumes.isExistSet(5));
  // Having the five parts completes the set but doesn't grant its aura, which has to be obtained
  // by itself.
  EXPECT_FALSE(costumes.isExist(SETITEM, 5));
  costumes.setExist(SETITEM, 5, 1);
  EXPECT_EQ(costumes.getExistAuraCount(), 2);
  EXPECT_FALSE(costumes.isEquip(SETITEM, 5));
  costumes.setEquip(SETITEM, 5);
  // Zero is no set and must be ignored, so set 5 stays active.
  costumes.setEquip(SETITEM, 0);
  EXPECT_TRUE(costumes.isEquip(SETITEM, 5));
  EXPECT_FALSE(costumes.isEquip(SETITEM, 1));
}

TEST_F(CostumeManagerTest, ARentalCountsUntilThePieceIsBought) {
  costumes.setRent(CAPE, 7, false);
  EXPECT_TRUE(costumes.isRent(CAPE, 7));
  EXPECT_TRUE(costumes.isEquip(CAPE, 7));
  EXPECT_FALSE(costumes.isExist(CAPE, 7));
  EXPECT_FALSE(costumes.isRent(CAPE, 8));
  costumes.setExist(CAPE, 7, 1);
  // Ownership ends the rental at once; otherwise the piece would count as both.
  EXPECT_FALSE(costumes.isRent(CAPE, 7));

  // Sets can't be rented, so this call has no effect.
  costumes.setRent(SETITEM, 7, false);
  EXPECT_FALSE(costumes.isRent(SETITEM, 7));
}

TEST_F(CostumeManagerTest, HonorsAreNoPlaceInTheTables) {
  costumes.setExist(JEWEL, 1001, 1);
  costumes.setRentCount(JEWEL, 1001, 3);
  EXPECT_FALSE(costumes.isExist(JEWEL, 1001));
  EXPECT_EQ(costumes.getRentCount(JEWEL, 1001), 0);
  EXPECT_EQ(costumes.getExistCount(), 6);
}

TEST_F(CostumeManagerTest, TheCollectionOfAPartAllowsItsLegendLevels) {
  // The legend itself is not part of that collection.
  costumes.setExist(HEAD, CostumeManager::legend, 9);
  // The level is capped: 9 is stored as 5.
  EXPECT_EQ(costumes.getLegendLevel(HEAD), 5);
  // The counts must rise, since each round only adds heads to those of the round before. The
  // legend granted above would lift 34 to 35 if it counted.
  for (const auto& [owned, level] : {std::pair(1, 0), {34, 0}, {35, 1}, {39, 5}}) {
    for (E_COSTUME_IDX number = 1; number <= owned; ++number) costumes.setExist(HEAD, number, 1);
    EXPECT_EQ(costumes.getLegendEnableLevel(HEAD), level) << owned;
  }
  EXPECT_EQ(costumes.getLegendEnableLevel(JEWEL), 5);
}

TEST_F(CostumeManagerTest, EveryCostumeOfTheGameHasItsTextsAndIcon) {
  readyToPlay();
  for (E_COSTUME part = HEAD; part <= SETITEM; ++part) {
    ASSERT_FALSE(costumes.getCostumeType(part).empty());
    for (const InfoCostume* costume : costumes.getCostumeType(part)) {
      SCOPED_TRACE(costume->getTitle());
      EXPECT_NE(costume->getDesc(), "");
      // Honors have numbers beyond the range of the ordinary costumes, so they pass by their own
      // check.
      EXPECT_TRUE(CostumeManager::exists(part, costume->getIdx()) || honor::isHonor(costume->getIdx()))
          << "CostumeManager::lastNumber is too low";
      const std::string icon = costumes.getIconPath(part, costume->getIdx());
      // A set has no icon, and an empty path is the right answer for it.
      EXPECT_TRUE(part == SETITEM ? icon.empty() : Files::exists(icon)) << icon;
    }
  }
  // A special mission asks for this hat before the player can afford any.
  EXPECT_EQ(costumes.getCostume(HEAD, 10)->getPrice(), 0);
}

}  // namespace
