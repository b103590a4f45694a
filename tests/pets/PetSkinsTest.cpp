/*
 * Checks how PetManager loads the pets' skins and their colours, and when a skin is on sale. The
 * constructor loads a table of three skins, to which the test of colours adds its own table in
 * several passes. The last test goes through the game's real skins and looks for a name and a
 * picture.
 */
#include "engine/files/Files.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "tests/support/GameTest.h"

namespace {

class PetSkinsTest : public GameTest {
 protected:
  PetSkinsTest() {
    setTable(E_TABLE::PET_COSTUME, R"([
        {"pet":1, "idx":0, "event_end_date":200}, {"pet":1, "idx":1, "item_count":1500},
        {"pet":2, "idx":1, "item_count":"70", "event_start_date":100, "event_end_date":200}])");
    pets.setLoadPetSkin();
  }

  // Initialised before the constructor's body, which already uses it.
  PetManager& pets = *PetManager::getInstance();
};

// A missing price reads as "0", and a price may be a number or a text. Both ends of the sale are
// outside it: 100 and 200 are no sale, 101 and 199 are. Skin 0 of pet 1 has an end but no start
// and stays off sale.
TEST_F(PetSkinsTest, PricesAndSales) {
  EXPECT_EQ(pets.getPetSkin(1, 0)->getItemCount(), "0");
  EXPECT_EQ(pets.getPetSkin(1, 1)->getItemCount(), "1500");
  EXPECT_EQ(pets.getPetSkin(2, 1)->getItemCount(), "70");
  for (const auto& [time, isSale] : {std::pair(100, false), {101, true}, {199, true}, {200, false}}) {
    UtilsDate::setTimeServer(time);
    EXPECT_EQ(pets.getPetSkin(2, 1)->isEventSale(), isSale) << time;
    EXPECT_FALSE(pets.getPetSkin(1, 0)->isEventSale());
  }
}

// Pet 5 has no such skin, so its row is passed over. Colour 5 asks for version 99.0.0 and is left
// out, and loading twice must not double colour 4. The broken list afterwards still changes the
// origin to 3 but keeps the colours; the missing green of colour 4 counts as 0.
TEST_F(PetSkinsTest, ColorsAreReplacedOnlyBySoundOnes) {
  setTable(E_TABLE::CUSTOMIZE_PET_SKIN, R"([{"pet":5, "idx":1}, {"pet":2, "idx":1, "idx_origin":1,
      "custom_info":"[{\"idx\":4,\"r\":12,\"b\":255}, {\"idx\":5,\"version\":\"99.0.0\"}]"}])");
  for (int time = 0; time < 2; ++time) pets.setLoadCustomPetSkin();
  setTable(E_TABLE::CUSTOMIZE_PET_SKIN, R"([{"pet":2, "idx":1, "idx_origin":3, "custom_info":"[{"}])");
  pets.setLoadCustomPetSkin();

  const InfoPetSkin* skin = pets.getPetSkin(2, 1);
  EXPECT_EQ(skin->getOriginIdx(), 3);
  ASSERT_EQ(skin->getCustomCount(), 1);
  EXPECT_EQ(skin->getInfoCustomSkin(4)->getColor(), Rgb(12, 0, 255));
  EXPECT_EQ(skin->getInfoCustomSkin(4)->getPetType(), 2);
  EXPECT_FALSE(skin->isMyCustomized(5));
}

using PetSkinsContentTest = GameTest;

TEST_F(PetSkinsContentTest, EverySkinCanBeShownAsAReward) {
  readyToPlay();
  const PetManager& pets = *PetManager::getInstance();
  ASSERT_GT(pets.getListPetSkin().size(), 8u);
  for (const InfoPetSkin* skin : pets.getListPetSkin()) {
    constexpr int beforeFirstPet = 13999;
    // Items of pet skins are numbered by pet, so pet 1 is item 14000. The skin's own number has to
    // be set before the path is asked for.
    InfoItems* item = ItemsManager::getInstance()->getItems(beforeFirstPet + skin->getPetType());
    item->setTypeParams(skin->getIdx());
    EXPECT_NE(skin->getName(), "");
    EXPECT_TRUE(Files::exists(item->getPath())) << item->getPath();
  }
}

}  // namespace
