/*
 * Checks the pets of the player: levels, devil grades, skins, ticket limits and the equipment worn
 * in presets. Where the saved form is a list in text, the tests read that text back as well.
 */
#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class UserInfoPetsTest : public GameTest {
 protected:
  UserInfo& user = *UserInfo::getInstance();
};

TEST_F(UserInfoPetsTest, PetsOfBothWorlds) {
  user.setPetLevel(normal, 8, 3, false);
  user.setPetLevel(normal, 9, 4, false);
  // Both worlds read the same level, but a level alone does not make number 13 an owned pet.
  user.setPetLevel(normal, 13, 5, false);
  EXPECT_EQ(user.getPetLevel(E_PLACE::DEVIL, 8), 3);
  EXPECT_TRUE(user.getPet(normal, 9));
  EXPECT_FALSE(user.getPet(normal, 10));
  EXPECT_FALSE(user.getPet(normal, 13));

  user.setPetGradeDevil(3, 5, false);
  // Number 12 keeps the grade it is given while 3 stays at 1, and a grade of 0 is raised to 1.
  user.setPetGradeDevil(12, 5, false);
  user.setPetGradeDevil(11, 0, false);
  EXPECT_EQ(user.getPetGradeDevil(3), 1);
  EXPECT_EQ(user.getPetGradeDevil(12), 5);
  EXPECT_EQ(user.getPetGradeDevil(11), 1);
}

TEST_F(UserInfoPetsTest, Skins) {
  EXPECT_TRUE(user.isPetSkinBuy(2, 0));
  EXPECT_FALSE(user.isPetSkinBuy(2, 1));
  user.setPetSkinBuy(2, 1, true);
  user.setPetSkinBuy(2, 12, true);
  EXPECT_TRUE(user.isPetSkinBuy(2, 12));
  // Pet 21 with skin 2 has the same digits as pet 2 with skin 12, so the two numbers must stay
  // apart.
  EXPECT_FALSE(user.isPetSkinBuy(21, 2));
  EXPECT_EQ(Saved::text("k_ry_b"), "2_1,2_12");
  // With the key removed, a new write would show. Skin 1 is already bought and skin 0 comes
  // without buying, so neither call saves.
  Store::remove("k_ry_b");
  user.setPetSkinBuy(2, 1, true);
  user.setPetSkinBuy(2, 0, true);
  EXPECT_FALSE(Store::has("k_ry_b"));
}

TEST_F(UserInfoPetsTest, TicketsWithTheBafometz) {
  EXPECT_EQ(user.getTicketMax(), 1500);
  user.setPetBafometzHave(true);
  EXPECT_EQ(user.getTicketMax(), 2500);
  for (int part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part)
    CostumeManager::getInstance()->setExist(part, 33, 1);
  EXPECT_EQ(user.getTicketMax(), 2000);
}

TEST_F(UserInfoPetsTest, APieceFillsItsSlotInOnePresetOnly) {
  user.setPetEquipPreset(1, false);
  user.setPetEquipSlot(301, 2, false);
  user.setPetEquipSlot(301, 3, false);
  user.setPetEquipPreset(2, true);
  user.setPetEquipSlot(301, 2, false);
  EXPECT_EQ(user.getPetEquipSlot(2), 301);
  // The form with two numbers reads a named preset, not the active one. Slot 2 of preset 1 ends
  // empty though 301 was put there first; slot 3 keeps it.
  EXPECT_EQ(user.getPetEquipSlot(1, 2), 0);
  EXPECT_EQ(user.getPetEquipSlot(1, 3), 301);

  // Numbers outside 0 to 2 end at the nearer limit: 3 gives 2 and -1 gives 0.
  user.setPetEquipPreset(3, true);
  EXPECT_EQ(user.getPetEquipPreset(), 2);
  EXPECT_EQ(Store::integer("PRESET"), 2);
  user.setPetEquipPreset(-1, false);
  EXPECT_EQ(user.getPetEquipPreset(), 0);
  user.setPetEquipSlot(301, 99, false);
  EXPECT_EQ(user.getPetEquipSlot(99), 0);
}

TEST_F(UserInfoPetsTest, PiecesOfPetEquipment) {
  user.setPetEquipLevel(804, 6, true);
  user.setPetEquipAmount(804, 7, true);
  EXPECT_EQ(user.getPetEquipLevel(804), 6);
  EXPECT_EQ(user.getPetEquipAmount(804), 7);
  // The last two digits of 804 are the place in the list, counted from 0, so the fifth entry is
  // filled.
  EXPECT_EQ(Saved::text("k_pel_a"), "0,0,0,0,6,");
  EXPECT_EQ(Saved::text("k_pea_a"), "0,0,0,0,7,");
  user.setPetEquipLevel(905, 6, true);
  EXPECT_EQ(user.getPetEquipLevel(905), 0);
  EXPECT_EQ(user.getPetEquipAmount(905), -1);
}

}  // namespace
