// The scene of the pets' equipment and the popups of a piece, by presses.
#include "engine/nodes/ProgressBar.h"
#include "engine/widgets/MenuItem.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/pets/boxes/PopupPetEquipRandomBox.h"
#include "game/pets/equipment/PopupPetEquipLevelup.h"
#include "game/pets/equipment/PopupPetEquipStatus.h"
#include "game/player/Pets.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/pets/PetEquipScreens.h"

namespace {

// The first pieces of the slots 0, 1 and 3, and the second of slot 0.
constexpr int beak = 100, alarm = 101, feather = 103, pouch = 200;

using PetEquipSceneTest = PetEquipScreens;

TEST_F(PetEquipSceneTest, AWalkFromTheStageThroughTheBoxesToAWornPieceAndBack) {
  expectNoLeaks();
  // The pets come first, because the way into the scene leads through the popup of one of them.
  for (E_PET owned = pet::firstNormal; owned <= pet::lastNormal; ++owned) givePet(owned);
  own(E_ITEMS::COSTUME_COIN, 500);
  // With the one bought below there are 12 boxes, exactly four openings of three.
  own(E_ITEMS::PET_EQUIP_BOX, 11);
  ownCopies(beak, 7);
  ownCopies(pouch, 1);
  enterStage();
  tap("PET");
  tap(partOf(find("PET_1"), "ICON"));
  tap("PET_SHORTCUT");
  run(0.3f);
  ASSERT_TRUE(isInScene());
  // A piece is worn straight from its row here. Another test does it through the popup of the
  // piece.
  tap(partOfRow(beak, "WEAR"));
  picture("scene");

  tap(partOfRow(beak, "LEVEL_UP"));
  run(0.4f);
  picture("level up");
  tap("RAISE");
  // This popup closes itself after the rise, while the status popup below asks for a yes and stays
  // open.
  EXPECT_FALSE(popup<PopupPetEquipLevelup>());
  tap(partOfRow(beak, "ICON"));
  run(0.4f);
  picture("status");
  tap("RAISE");
  tapText("t_ui_yes");
  EXPECT_EQ(user().getPetEquipLevel(beak), 3);
  // Level 2 takes 2 copies and level 3 takes 4, which leaves 1 of the 7.
  EXPECT_EQ(user().getPetEquipAmount(beak), 1);
  EXPECT_TRUE(shows("LV.3"));
  tap("CLOSE");
  EXPECT_NEAR(pets().getPetEquipEffect(beak, 1), 1.6, 1e-6);

  tap("BOXES");
  tap("BOX_BUY_3");
  tapText("t_ui_yes");
  run(0.4f);
  picture("boxes");
  tap("HELP");
  run(0.4f);
  picture("help");
  tapText("t_ui_confirm");
  tap("BOX_USE_SP");
  run(0.4f);
  EXPECT_FALSE(shows("Claimed"));
  picture("special offer");
  tap("PURCHASE_1501");
  run(3);
  EXPECT_EQ(pets().getEquipBoxSpecialCount(), 3);

  // Three openings bring the mileage to 90, so the fourth is still allowed and fills the bar. The
  // special box that follows gets the boost.
  for (int opening = 0; opening < 4; ++opening) {
    tap("BOX_USE_3");
    run(1);
    if (opening == 0) picture("opened");
  }
  EXPECT_EQ(pets().getEquipBoxCount(), 0);
  picture("boost ready");
  tap("BOX_USE_SP");
  run(1.2f);
  EXPECT_TRUE(find("BOOST"));
  picture("special opened");
  tap("CLOSE");
  EXPECT_FALSE(BaseGameScene::isPopupShow());
  EXPECT_TRUE(shows(ui::text("t_pet_equip_desc_content_3", pets().getPetEquipCollectLevelTotal())));
  EXPECT_GE(pets().getPetEquipCollectLevelTotal(), 10);

  // A press on a slot keeps the pieces that fit it and hides the rest, among them the one worn in
  // slot 0.
  tap("PET_SLOT_1");
  EXPECT_TRUE(find("PIECE_101")->isShown());
  EXPECT_FALSE(find("PIECE_100")->isShown());
  picture("second slot");
  tap("CLOSE");
  run(0.3f);
  EXPECT_FALSE(isInScene());
}

TEST_F(PetEquipSceneTest, ARowOffersWhatItsPieceCanDo) {
  enterScene();
  struct Case {
    int level, copies;
    const char* counts;
    float percent;
    bool canBeWorn, showsLevelUp, canRise;
  };
  // The percentage is the copies held out of those needed, so 3 of 4 make 75. The button for the
  // level is shown but disabled while copies are missing, and at the highest level it is gone.
  for (const Case& c : {Case{0, 0, "0/1", 0, false, false, false},
                        {2, 3, "3/4", 75, true, true, false},
                        {2, 4, "4/4", 100, true, true, true},
                        {50, 0, "MAX", 100, true, false, false}}) {
    SCOPED_TRACE(c.counts);
    user().setPetEquipLevel(beak, c.level, false);
    user().setPetEquipAmount(beak, c.copies, false);
    // The values above were set behind the scene's back, so its rows are stale until they are
    // redrawn.
    dynamic_cast<PetEquipScene&>(*UtilsScene::getRunningLayer()).uiRedraw();
    EXPECT_TRUE(shows(c.counts));
    EXPECT_EQ(dynamic_cast<ProgressBar&>(*partOfRow(beak, "COPIES")).percent(), c.percent);
    EXPECT_EQ(partOfRow(beak, "WEAR")->isShown(), c.canBeWorn);
    EXPECT_EQ(partOfRow(beak, "LEVEL_UP")->isShown(), c.showsLevelUp);
    EXPECT_EQ(dynamic_cast<MenuItem&>(*partOfRow(beak, "LEVEL_UP")).isEnabled(), c.canRise);
    tap(partOfRow(beak, "ICON"));
    // The icon of a piece that is not owned opens nothing, so there is nothing to close in that
    // case.
    EXPECT_EQ(popup<PopupPetEquipStatus>() != nullptr, c.canBeWorn);
    if (c.canBeWorn) tap("CLOSE");
  }
}

TEST_F(PetEquipSceneTest, APieceIsWornInOnePresetAndOnlyInAnOpenSlot) {
  for (const int piece : {beak, pouch, feather}) ownCopies(piece, 1);
  enterScene();
  tap(partOfRow(beak, "WEAR"));
  // Switches to the second preset, so the pouch goes into the same slot 0 without pushing out the
  // beak.
  tap("PET_PRESET");
  tap(partOfRow(pouch, "ICON"));
  tap("WEAR");
  tap("CLOSE");
  EXPECT_TRUE(shows("Worn\nPRESET1") && shows("Worn\nPRESET2"));
  // In the second preset the beak replaces the pouch and leaves the first preset, as one piece
  // cannot be in both.
  tap(partOfRow(beak, "WEAR"));
  EXPECT_EQ(user().getPetEquipSlot(1, 0), beak);
  EXPECT_FALSE(shows("Worn\nPRESET1"));

  tap("PET_SLOT_3");
  // The slot opens on floor 2000 itself. At 1999 the press explains this in a popup, which has to
  // be closed before the next try.
  for (const auto& [floor, worn] : {std::pair{1999, 0}, {2000, feather}}) {
    user().setHighFloor(E_PLACE::NORMAL, floor);
    tap(partOfRow(feather, "WEAR"));
    EXPECT_EQ(user().getPetEquipSlot(3), worn);
    EXPECT_EQ(shows("This slot opens on floor 2000."), worn == 0);
    if (worn == 0) closePopup();
  }
}

TEST_F(PetEquipSceneTest, OwnPiecesComeFirstAlsoWhenABoxHasJustBroughtThem) {
  constexpr int gavel = 601, rose = 801;
  // A greater top means a place higher up in the list.
  const auto top = [this](int piece) { return find("PIECE_" + std::to_string(piece))->boundingBox().top(); };
  ownCopies(rose, 1);
  enterScene();
  // Owned pieces come before the others, and within each group the lower number is first. The
  // rose, 801, is thus above the beak, 100, until the gavel, 601, is owned and takes the top.
  EXPECT_GT(top(rose), top(beak));
  EXPECT_GT(top(beak), top(gavel));
  user().setPetEquipLevel(gavel, 1, false);
  dynamic_cast<PetEquipScene&>(*UtilsScene::getRunningLayer()).uiRedraw();
  EXPECT_GT(top(gavel), top(rose));
  EXPECT_GT(top(rose), top(beak));
}

TEST_F(PetEquipSceneTest, EachLevelCountsForTheCollectionAtOnce) {
  for (const int piece : {101, 102, 103, 200, 201, 202, 300}) ownCopies(piece, 1);
  // Eight pieces at level 1 make a total of 8. Six copies pay for two rises of the beak, 2 and
  // then 4, which lead to 9 and 10.
  ownCopies(beak, 6);
  enterScene();
  tap(partOfRow(beak, "ICON"));
  for (const int total : {9, 10}) {
    tap("RAISE");
    tapText("t_ui_yes");
    EXPECT_TRUE(shows(ui::text("t_pet_equip_desc_content_3", total)));
  }
  EXPECT_TRUE(shows("Damage x1.68")) << "1.689… is cut, not rounded.";
  const size_t sent = http.requests.size();
  tap("RAISE");
  expectNotice("t_pet_equip_levelup_error", "t_ui_yes");
  // With no copies left the device refuses by itself and sends nothing.
  EXPECT_EQ(http.requests.size(), sent);
}

TEST_F(PetEquipSceneTest, TheAchievementCountsTheLevelThatAllPiecesHave) {
  for (const auto& [idx, piece] : pets().GetPetEquipData()) ownCopies(idx, 2);
  enterScene();
  // Puts all pieces on level 3 except the beak on level 1, which holds the achievement back.
  // Raising it to 2 makes 2 the level that all have reached.
  for (const auto& [idx, piece] : pets().GetPetEquipData())
    user().setPetEquipLevel(idx, idx == beak ? 1 : 3, false);
  tap(partOfRow(beak, "LEVEL_UP"));
  tap("RAISE");
  EXPECT_EQ(AchievementManager::getInstance()
                ->getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION::PET_EQUIP_COLLECTION)
                ->getCount(),
            2);
}

TEST_F(PetEquipSceneTest, ALevelThatTheServerRefusesBringsItsOwnCounts) {
  ownCopies(beak, 2);
  ownCopies(alarm, 5);
  enterScene();
  // Changes the counts after the scene has read them. The screen still offers a rise with 2 copies
  // while only 1 is left.
  ownCopies(beak, 1);
  ownCopies(alarm, 9);
  tap(partOfRow(beak, "LEVEL_UP"));
  tap("RAISE");
  EXPECT_FALSE(popup<PopupPetEquipLevelup>());
  EXPECT_EQ(user().getPetEquipLevel(beak), 1);
  // The beak caused the refusal, but the count of another piece is corrected too, so the counts
  // are fetched as a whole.
  EXPECT_EQ(user().getPetEquipAmount(alarm), 9);
  EXPECT_TRUE(shows("1/2"));
}

TEST_F(PetEquipSceneTest, OnlyAClearYesRaisesTheLevel) {
  ownCopies(beak, 2);
  enterScene();
  http.always = nullptr;
  tap(partOfRow(beak, "LEVEL_UP"));
  tap("RAISE");
  // The request names the level that the piece has now, not the one it should reach.
  EXPECT_EQ(http.last().fields()["_level"].toInt(), 1);
  answer("", 500);
  expectNotice("t_ui_error_2");

  tap("RAISE");
  answer("");
  // An empty answer ends the wait without a notice, unlike the error status before it.
  EXPECT_FALSE(popup<PopupDefault>() || PopupLoading::isShow());

  // Neither body settles what happened: a 1 is not taken for true, and the other cannot be read.
  // The device then asks for the server's counts, and that request is made to fail too.
  for (const char* body : {R"({"_result":1,"_level":2})", "no JSON"}) {
    tap("RAISE");
    answer(body);
    EXPECT_TRUE(http.last().path().starts_with("/pet/equip/v1/info/")) << body;
    answer("", 500);
    expectNotice("t_ui_error_2");
  }
  EXPECT_EQ(user().getPetEquipLevel(beak), 1);

  tap("RAISE");
  // Closes the popup before the answer, so the rise must not depend on it being there.
  popup<PopupPetEquipLevelup>()->hide();
  answer(R"({"_result":true,"_level":2})");
  EXPECT_EQ(user().getPetEquipLevel(beak), 2) << "The level counts though its popup has closed.";
  EXPECT_EQ(user().getPetEquipAmount(beak), 0);
}

TEST_F(PetEquipSceneTest, WithoutTheServerThePlayerIsBackOnTheStageAndKnowsWhy) {
  http.always = nullptr;
  enterScene();
  // Fails the request that the scene makes on entering.
  http.fail();
  run(0.5f);
  EXPECT_FALSE(isInScene());
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
}

TEST_F(PetEquipSceneTest, ALevelFromTheServerEndsAtTheHighest) {
  playServer();
  pets().requestPetEquipInfo(nullptr);
  // The largest 32-bit number checks that the level is held to the highest one before it is added
  // to the collection's total.
  reply(R"({"_petdata":[{"_equipidx":100, "_count":2147483647, "_level":2147483647}]})");
  EXPECT_EQ(user().getPetEquipLevel(beak), pets().getPetEquipMaxLevel());
  EXPECT_EQ(pets().getPetEquipCollectLevelTotal(), pets().getPetEquipMaxLevel());
}

TEST_F(PetEquipSceneTest, WaitsRunOnAndTheBackKeyLeaves) {
  // The cooldown started outside this scene. After three seconds in it, 7 of the 10 must be left.
  AdsErrorManager::getInstance()->setAdsCooldown(10, false);
  enterScene();
  run(3);
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 7);
  pressBack();
  run(0.3f);
  EXPECT_FALSE(isInScene());
}

TEST_F(PetEquipSceneTest, OnlyTheFirstVisitTellsItsStory) {
  // Marks the story as not yet told. Entering twice then shows it the first time and no popup the
  // second.
  StoryManager::getInstance()->setStoryOpen(story::petEquipment, false);
  enterScene();
  EXPECT_TRUE(popup<PopupStory>() || popup<PopupStoryDownload>());
  enterScene();
  EXPECT_FALSE(BaseGameScene::isPopupShow());
}

TEST_F(PetEquipSceneTest, AnEventThatBeginsMeanwhileFirstChangesTheButton) {
  enterScene();
  // The day of the event begins while the scene is open. The first press only brings the button up
  // to date, and the second opens the boxes.
  goToDay(eventDay);
  tap("BOXES");
  EXPECT_FALSE(popup<PopupPetEquipRandomBox>());
  tap("BOXES");
  EXPECT_TRUE(popup<PopupPetEquipRandomBox>());
}

}  // namespace
