// Through the growth tabs of the real stage, by presses.
#include "engine/app/Jobs.h"
#include "engine/scroll/ScrollView.h"
#include "game/growth/weapons/PopupWeaponCraft.h"
#include "game/growth/weapons/PopupWeaponPermanent.h"
#include "game/growth/weapons/Weapons.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/Ui.h"
#include "tests/growth/PartOf.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class GrowthWalk : public StageTest {
 protected:
  // The button of that name which a row shows, once the row is at the top of its list.
  void tapInRow(const std::string& rowName, const std::string& button) {
    // A failed ASSERT in here returns from this helper only, so the test itself goes on with its
    // next line.
    Node* row = find(rowName);
    ASSERT_TRUE(row) << rowName;
    auto* list = row->ancestor<ScrollView>();
    // The offset plus the row's top edge has to equal the height of the list; that brings the row
    // to the upper edge wherever it lies in the container.
    list->setOffset({0, list->height() - row->boundingBox().top()});
    run(0.6f);
    Node* part = partOf(row, button);
    ASSERT_TRUE(part && part->isShown()) << rowName << " has no " << button;
    tap(part);
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
};

TEST_F(GrowthWalk, FromTheFirstQuestToALegendPetsRelicsAndThePetsEquipment) {
  beVeteran(1050);
  UserInfoMoney::getInstance()->setGold(std::string(80, '9'), false, false);
  UserInfoMoney::getInstance()->setGem(5000, false);
  user().setMineMineralCount(1, 500, false);
  enterStage();

  tapInRow("QUEST_2", "UPGRADE");
  tap("QUEST_STEP_3");
  // The press before bought one level, and this one, after tab 3, buys 100 more, hence level 101.
  tapInRow("QUEST_2", "UPGRADE");
  EXPECT_EQ(user().getQuestLevel(normal, 2), 101);
  picture("quests");

  tap("EQUIP");
  // Weapon 1 starts at level 1, and four presses bring it to level 5, its last. Only then does the
  // row of weapon 2 sell.
  for (int level = 2; level <= 5; ++level) tapInRow("WEAPON_1", "UPGRADE");
  tapInRow("WEAPON_2", "UPGRADE");
  EXPECT_EQ(weapons::currentRank(normal), (weapons::Rank{2, 1}));
  picture("weapons");
  // The point is kept so that the second press lands on the same spot. By then the rank is {76,
  // 5}, where LEVEL_MAX opens the craft, so a second press that counted would leave a popup
  // behind.
  const Vec2 mouse = eyes::middleOf(find("LEVEL_MAX"));
  tap(mouse);
  Jobs::wait();
  run(0.15f);
  pressAgain(mouse);
  Jobs::wait();
  run(0.15f);
  EXPECT_FALSE(popup<DelegatePopup>()) << "A double click buys, and then says that the gold is gone";
  EXPECT_EQ(weapons::currentRank(normal), (weapons::Rank{76, 5}));
  picture("legends");

  tapInRow("WEAPON_77", "CRAFT");
  ASSERT_TRUE(popup<PopupWeaponCraft>());
  picture("craft");
  // MAKE only pays the minerals and opens weapon 77 for sale; the press on UPGRADE then buys it
  // with gold.
  tap("MAKE");
  tapInRow("WEAPON_77", "UPGRADE");
  EXPECT_EQ(user().getEquip(normal), 77);

  tapInRow("WEAPON_2", "PERMANENT");
  ASSERT_TRUE(popup<PopupWeaponPermanent>());
  picture("permanent");
  tap("PAY");
  EXPECT_EQ(user().getEquipPermanent(normal), 2);

  tap("PET");
  tapInRow("PET_1", "UPGRADE");
  const Vec2 upgrade = eyes::middleOf(partOf(find("PET_1"), "UPGRADE"));
  // The first press took the pet for nothing. A second one that counted would ask for gems, as the
  // later press does, once tapInRow has let 0.6 seconds pass.
  pressAgain(upgrade);
  EXPECT_FALSE(popup<DelegatePopup>()) << "A double click takes it, and asks for no gems";
  tapInRow("PET_1", "UPGRADE");
  picture("question");
  tapText("t_ui_yes");
  EXPECT_EQ(user().getPetLevel(normal, pet::chick), 2);

  constexpr int alarmClock = 101;
  InfoPetEquip* piece = PetManager::getInstance()->getPetEquip(alarmClock);
  piece->setLevel(3);
  user().setPetEquipSlot(alarmClock, 0, false);
  // Three presses lead from preset 0 over 1 and 2 back to 0, the one that holds the piece.
  for (int preset = 0; preset < 3; ++preset) tap("PET_PRESET");
  tap("PET_SLOT_0");
  run(0.3f);
  EXPECT_TRUE(
      shows(piece->getName() + " (Lv.3)\n" + PetManager::getInstance()->getPetEquipExplain(piece, 0)));
  picture("pets");
  tapInRow("PET_6", "ICON");
  run(3);
  picture("later pets");
  closePopup();

  tap("ARTIFACT");
  tap("TAB_RELICS");
  tapInRow("RELIC_5", "UPGRADE");
  EXPECT_EQ(user().getRelicLevel(normal, 5), 1);
  picture("relics");

  tap("DUNGEON_INPUT");
  picture("dungeons");
  tap("DUNGEON_4");
  EXPECT_TRUE(shows(ui::text("t_ui_error_28")));
  tapText("t_ui_confirm");

  tap("PET");
  tap("PET_EQUIP");
  EXPECT_TRUE(dynamic_cast<PetEquipScene*>(UtilsScene::getRunningLayer()));
  Input::releaseKey(KeyCode::back);
  run(1);
  ASSERT_TRUE(HelloWorld::running());
  EXPECT_EQ(HelloWorld::running()->getGameState(), HelloWorld::PET);
}

TEST_F(GrowthWalk, ThePetsEquipmentWaitsForFloor101) {
  beVeteran(100);
  enterStage();
  // One floor below the 101 that the equipment asks for, so this is the last floor that still
  // refuses.
  user().setHighFloor(normal, 100);
  tap("PET");
  tap("PET_EQUIP");
  EXPECT_TRUE(shows(ui::text("t_pet_equip_require")));
}

}  // namespace
