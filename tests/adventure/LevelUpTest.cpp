/*
 * Checks how furniture and crew members gain levels, from the office's list through the upgrade
 * popup to the result. A test first sets wealth and furniture, then opens the office for a guild
 * of the level it needs, buys, and compares the manager's level with what the screen says. Besides
 * the plain success it covers each reason for a refusal and an upload that fails, is still running
 * or outlives its popup.
 */
#include "engine/nodes/NineSlice.h"
#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"
#include "game/adventure/hall/PopupAdventureMemberUpgrade.h"
#include "game/adventure/hall/PopupAdventureOffice.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/adventure/HallTest.h"

namespace {

class LevelUpTest : public HallTest {
 protected:
  // Wealth and furniture levels have to be set before this call, so that the list is built from
  // them.
  void openOffice(int guildLevel) {
    enterGuildOfLevel(guildLevel);
    tap("OFFICE");
    run(0.3f);
  }
  // Tells the look of the button and not whether it reacts: a dull one can still be tapped and
  // then gives the reason.
  bool isBright(const std::string& button) const {
    return find(button)->find<NineSlice>(1)->picture() == upgradeLooks::buttonPicture(true);
  }
  // Reads the manager and not the screen, so a level counts here even if no label has changed.
  static int levelOf(int furniture) { return manager().getInfoFurniture(furniture)->getCurrentLv(); }
};

TEST_F(LevelUpTest, FurnitureRisesLevelByLevel) {
  beRich();
  give::furnitureLevel(beds, 1);
  openOffice(20);
  picture("office");
  EXPECT_TRUE(isBright("FURNITURE_2"));
  tap("FURNITURE_2");
  EXPECT_TRUE(shows("Bed level 1 (+1)"));

  const size_t sent = http.requests.size();
  tap("BUY_LEVEL");
  run(0.3f);
  EXPECT_GT(http.requests.size(), sent) << "the cloud save";
  EXPECT_EQ(levelOf(beds), 2);
  ASSERT_TRUE(popup<PopupAdventureUpgradeComplete>());
  picture("result");
  // Bed level 2 means three figures, and the third has to appear without the guild being entered
  // again.
  EXPECT_EQ(countOf("FIGURE", scene()), 3);

  // A tap near the corner, away from any button, is enough to leave the result. The upgrade popup
  // below already offers the next level.
  tap(Vec2(20, 20));
  EXPECT_FALSE(popup<PopupAdventureUpgradeComplete>());
  EXPECT_TRUE(shows("Bed level 2 (+1) (Party +1)"));
  picture("next");
  tap("BUY_LEVEL");
  EXPECT_EQ(levelOf(beds), 3);
  EXPECT_TRUE(shows("Beds Lv.3")) << "in the office's row";
}

TEST_F(LevelUpTest, TheOfficesListStaysWhereItWasScrolledTo) {
  beRich();
  openOffice(20);
  // The finger moves 500 units, which brings row 5 into reach.
  drag(ui::middle(scene()) - Vec2(0, 300), ui::middle(scene()) + Vec2(0, 200));
  run(2);
  // Looks the row up anew at each call, since a pointer kept from before the purchase might belong
  // to a row that has been replaced.
  const auto place = [this] { return find("FURNITURE_5")->toWorld({0, 0}).y; };
  const float before = place();
  tap("FURNITURE_5");
  tap("BUY_LEVEL");
  EXPECT_EQ(levelOf(5), 1);
  EXPECT_NEAR(place(), before, 1);
}

TEST_F(LevelUpTest, AtTheHighestLevelThePopupClosesAndTheRowLosesItsButton) {
  beRich();
  // One level below the top, so a single purchase reaches it. The guild has its highest level too
  // and can't be what holds the furniture back.
  give::furnitureLevel(beds, manager().getInfoFurniture(beds)->getMaxLv() - 1);
  openOffice(manager().getMaxLevel());
  tap("FURNITURE_2");
  tap("BUY_LEVEL");
  EXPECT_TRUE(popup<PopupAdventureUpgradeComplete>());
  EXPECT_FALSE(popup<PopupAdventureFurnitureUpgrade>());
  EXPECT_FALSE(find("FURNITURE_2"));

  tap("CLOSE");
  // The row has no button any more, so the popup is opened directly to see what it says at the top
  // level.
  showPopup<PopupAdventureFurnitureUpgrade>(beds);
  EXPECT_TRUE(shows(ui::text("t_ui_error_spirit_3")));
  EXPECT_FALSE(find("BUY_LEVEL"));
}

TEST_F(LevelUpTest, ALowGuildIsToldSoThoughItCouldPay) {
  // With riches for everything, the guild's level is the only thing missing.
  beRich();
  give::furnitureLevel(mapTable, 1);
  openOffice(1);
  EXPECT_FALSE(isBright("FURNITURE_1"));
  tap("FURNITURE_1");
  EXPECT_FALSE(isBright("BUY_LEVEL"));
  tap("BUY_LEVEL");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_error_8")));
  EXPECT_EQ(levelOf(mapTable), 1);
}

TEST_F(LevelUpTest, AMissingMineralIsExplainedWithoutANotice) {
  give::furnitureLevel(mapTable, 1);
  // No beRich here: the guild's level is high enough and the minerals alone are missing. The
  // answer is the currency's popup instead of a message box.
  openOffice(2);
  EXPECT_FALSE(isBright("FURNITURE_1"));
  tap("FURNITURE_1");
  picture("too_dear");
  tap("BUY_LEVEL");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_FALSE(popup<PopupDefault>());
  EXPECT_EQ(levelOf(mapTable), 1);
}

TEST_F(LevelUpTest, AMissingMineralIsOfferedWhereItIsAskedFor) {
  give::furnitureLevel(mapTable, 1);
  openOffice(2);
  tap("FURNITURE_1");
  tap("MINERAL_1");
  run(0.3f);
  tap("CONFIRM_PURCHASE");
  run(0.5f);
  EXPECT_TRUE(confirms(ui::text("t_ui_cash_msg_1")));
  EXPECT_EQ(UserInfo::getInstance()->getMineMineralCount(1), 1000);
  run(4);
  picture("bought");
  // Buying minerals must lead back to the upgrade that asked for them.
  EXPECT_TRUE(popup<PopupAdventureFurnitureUpgrade>());
}

TEST_F(LevelUpTest, ALevelUpThatIsStillBeingSavedIsNamedAsTheReason) {
  beRich();
  openOffice(5);
  // Sent past the popup and still unanswered when BUY_LEVEL is tapped. The level 1 at the end
  // comes from this request, and the tap adds none.
  manager().requestFurnitureUpgrade(nullptr, mapTable);
  tap("FURNITURE_1");
  tap("BUY_LEVEL");
  picture("busy");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_upgrade_busy")));
  EXPECT_EQ(levelOf(mapTable), 1);
}

TEST_F(LevelUpTest, ACrewMemberRisesThoughTheCloudIsOutOfReach) {
  beRich();
  enterGuildOfLevel(1);
  // Every address holds a slash, so from here on nothing gets a readable answer. It has to come
  // after entering the guild, which needs the real one.
  answer("/", "<html>");
  int told = 0;
  auto* upgrade = PopupAdventureMemberUpgrade::create(1, 2);
  upgrade->setCallbackUpgrade([&told] { ++told; });
  upgrade->show();
  for (const int level : {1, 2}) {
    tap("BUY_LEVEL");
    EXPECT_EQ(manager().getInfoParty(1)->getMember(2)->getCurrentLv(), level);
    // The callback has to come exactly once for each level, even though the save has failed.
    EXPECT_EQ(told, level);
    ASSERT_TRUE(popup<PopupAdventureUpgradeComplete>());
    tap("CLOSE");
  }
}

TEST_F(LevelUpTest, APartyThatIsNotThereHasNothingToBuy) {
  // A party number without a party must give a popup with nothing to buy.
  showPopup<PopupAdventureMemberUpgrade>(9, 1);
  EXPECT_TRUE(popup<PopupAdventureMemberUpgrade>());
  EXPECT_FALSE(find("BUY_LEVEL"));
}

TEST_F(LevelUpTest, LeavingDuringTheUploadLosesNeitherTheTutorialsStepNorTheNextLevelUp) {
  beRich();
  enterGuildOfLevel(5);
  manager().setTutorialStep(guild::step::upgradeOffice, false);
  showPopup<PopupAdventureFurnitureUpgrade>(mapTable);
  press("BUY_LEVEL");
  // The popup goes while its purchase is on the way, yet the tutorial's step must still move on.
  popup<PopupAdventureFurnitureUpgrade>()->hide();
  run(0.3f);
  EXPECT_EQ(guild::tutorialStep(), guild::step::meetCrew);

  // A second purchase shows that the first has not left the upgrade marked as busy: the level goes
  // from 1 to 2.
  showPopup<PopupAdventureFurnitureUpgrade>(mapTable);
  tap("BUY_LEVEL");
  EXPECT_EQ(levelOf(mapTable), 2);
}

}  // namespace
