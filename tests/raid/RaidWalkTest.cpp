#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/PopupRaidReward.h"
#include "game/raid/battle/PopupRaidBuyAttackCount.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/social/chat/PopupChat.h"
#include "game/social/ranking/PopupTierRanking.h"
#include "game/stage/Areas.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/raid/RaidState.h"
#include "tests/raid/RaidTest.h"
#include "tests/support/Eyes.h"

namespace {

class RaidWalkTest : public RaidTest {
 protected:
  void SetUp() override {
    RaidTest::SetUp();
    enterStage();
  }
  // Expects the message and closes it with its button, so the next tap reaches the window below.
  void confirm(const std::string& key) {
    EXPECT_TRUE(says(key)) << key;
    tap(findText(ui::text("t_ui_confirm")));
  }
  void attack() {
    tap("RAID_ATTACK");
    // While an attack runs the window ignores most buttons, so a tap that came sooner would be
    // lost.
    runUntil([] { return !raid().isAttack(); });
    run(0.2f);
  }
  void openOffer() {
    // With no attacks left, the attack button opens the offer to buy some instead of striking.
    onServer([](Call& call) { raid::todayOf(call)["attacks"] = 0; });
    openRaid();
    tap("RAID_ATTACK");
  }
  // Also true while another window lies on top of the raid's.
  bool isOpen() const { return popup<PopupRaidDefault>(); }
  float hitPoints() const { return find("HIT_POINTS")->find<ProgressBar>("FILL")->percent(); }
};

TEST_F(RaidWalkTest, ADayOfAttacksAndTheSeasonsEnd) {
  tap("DUNGEON_INPUT");
  tap("DUNGEON_" + std::to_string(static_cast<int>(E_DUNGEON::RAID)));
  look("window");
  EXPECT_TRUE(shows("5,000 / 5,000"));
  // 4 days and 12 hours fit a Wednesday noon and a season that ends when Sunday turns to Monday.
  EXPECT_TRUE(shows(ui::text("t_ui_raid_end_time", 4, 12, 0)));

  tap("RAID_ATTACK");
  // The pictures are taken 0.2, 0.85 and 1.35 seconds after the tap, so they depend on the length
  // of the animation.
  run(0.2f);
  picture("wind_up");
  run(0.65f);
  picture("strike");
  run(0.5f);
  look("spoils");
  EXPECT_TRUE(popup<PopupToastItems>());
  EXPECT_TRUE(shows("4/5"));
  EXPECT_LT(hitPoints(), 100);
  for (int left = 4; left > 0; --left) attack();

  tap("RAID_ATTACK");
  run(6);
  look("offer");
  tap("ATTACK_FOR_COINS");
  confirm("t_ui_error_17");
  tap("ATTACK_FOR_VIDEO");
  runUntil([this] { return says("t_ui_costume_skin_msg_4"); });
  confirm("t_ui_costume_skin_msg_4");
  EXPECT_TRUE(shows("(2/3)"));
  pressBack();
  // None were left, so the one attack from the video makes 1. The five stays as the daily number
  // shown beside it.
  EXPECT_TRUE(shows("1/5"));

  tap("COOPERATION");
  look("cooperation");
  EXPECT_TRUE(says("t_ui_new_raid_popup_coop"));
  tap("RAID_REFILL");
  EXPECT_TRUE(says("t_ui_new_raid_toast_daytime"));
  run(3);
  for (const char* button : {"RAID_HELP", "RAID_CHAT", "RAID_RANKING", "RAID_EFFECTS", "RAID_TICKET",
                             "RAID_SHOP", "RAID_SPIRITS"}) {
    tap(button);
    look(button);
    EXPECT_NE(popup<DelegatePopup>(), popup<PopupRaidDefault>()) << button;
    // If a button has opened nothing, going back would close the raid itself and make the
    // remaining buttons fail too.
    if (popup<DelegatePopup>() != popup<PopupRaidDefault>()) pressBack();
  }
  tap("RAID_EXIT");
  EXPECT_FALSE(isOpen());

  setTime(raid().getEndSeasonTime());
  // This request brings the season's rewards. They are shown at the first opening only, which the
  // second opening checks.
  askInfo(true);
  openRaid();
  look("season_over");
  ASSERT_TRUE(popup<PopupRaidReward>());
  tap("CLOSE");
  pressBack();
  openRaid();
  EXPECT_FALSE(popup<PopupRaidReward>());
}

TEST_F(RaidWalkTest, AnAttackCountsForTheMissions) {
  constexpr int daily = 13, weekly = 113;
  auto* special = SpecialMissionManager::getInstance();
  // Clearing the mission before it makes the raid's mission the current one, and its shortcut then
  // opens the raid's window for the attack.
  special->setSpecialMissionClear(SpecialMissionManager::RAID_ATTACKED - 1);
  special->onShortCut(SpecialMissionManager::RAID_ATTACKED);
  run(0.5f);
  attack();
  EXPECT_EQ(special->getSpecialMissionComplete(), 1);
  for (const int mission : {daily, weekly})
    EXPECT_EQ(ServerMissionManager::getInstance()->getServerMissionInfo(mission)->getCurrentCount(), 1);
}

TEST_F(RaidWalkTest, AShortcutDuringAnAttackOpensNoSecondWindow) {
  openRaid();
  tap("RAID_ATTACK");
  ASSERT_TRUE(raid().isAttack());
  areas::openRaid();
  runUntil([] { return !raid().isAttack(); });
  // A second window would still be open after this single exit.
  tap("RAID_EXIT");
  EXPECT_FALSE(isOpen());
}

TEST_F(RaidWalkTest, TheFifthLevelOfDamageFulfilsItsSpecialMission) {
  constexpr int mission = 163;
  auto* special = SpecialMissionManager::getInstance();
  special->setSpecialMissionClear(mission - 1);
  // Five points, one for each tap on the stat below.
  onServer([](Call& call) { raid::grantAbilityPoints(call, 5); });
  special->onShortCut(mission);
  for (int level = 0; level < 5; ++level) {
    run(1.5f);
    // Checked before each tap, so in the last pass four levels are raised and the mission must
    // still be open.
    EXPECT_EQ(special->getSpecialMissionComplete(), 0) << level;
    tap("RAID_STAT_1");
  }
  runUntil([special] { return special->getSpecialMissionComplete() == 1; }, 5);
}

TEST_F(RaidWalkTest, ASeasonsRewardsAreShownHoweverLateThePlayerComesBack) {
  openRaid();
  attack();
  EXPECT_LT(hitPoints(), 100);
  tap("RAID_EXIT");
  setTime(raid().getEndSeasonTime());
  // Two starts of the game on different days, neither opening the raid: the second answer must not
  // wipe out the rewards that the first one brought. This counter hides the constant of the same
  // name in RaidTest.
  for (int day = 0; day < 2; ++day, passDays(1)) {
    raid().requestInfo(nullptr, true);
    run(0.1f);
  }
  openRaid();
  EXPECT_TRUE(popup<PopupRaidReward>());
  EXPECT_EQ(hitPoints(), 100);
}

TEST_F(RaidWalkTest, TheDevilDomainLeadsHere) {
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(1);
  tap("DUNGEON_INPUT");
  tap("DUNGEON_" + std::to_string(static_cast<int>(E_DUNGEON::RAID)));
  run(0.5f);
  attack();
  EXPECT_TRUE(shows("4/5"));
  tap("RAID_EXIT");
  EXPECT_FALSE(isOpen());
  // The raid was a window over this scene, so leaving it doesn't lead to the ordinary stage.
  EXPECT_EQ(scene()->tag(), UtilsScene::DEVIL);
}

TEST_F(RaidWalkTest, TheDressingRoomAndTheCurrenciesLeadHere) {
  tap("COSTUME");
  tap("COSTUME_RAID");
  EXPECT_TRUE(isOpen());
  pressBack();
  EXPECT_FALSE(popup<DelegatePopup>());

  // The first pass leaves the raid open, which is where the second one starts. A single step back
  // must then close it, so no second raid window may have been opened.
  for (const char* from : {"the stage", "the raid itself"}) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::HONOR_POINT, PopupCurrencyDetail::E_TYPE::INFORMATION);
    run(0.3f);
    tap(static_cast<int>(E_AREA_MOVE::RAID));
    run(0.5f);
    EXPECT_TRUE(isOpen()) << from;
  }
  pressBack();
  EXPECT_FALSE(isOpen());
}

TEST_F(RaidWalkTest, TheLastDragonStaysWhenAllAreBeaten) {
  // Far beyond the hit points of all dragons, and too large for 32 bits, which is why setDeed
  // takes an int64_t.
  setDeed(raid::damage, 5'000'000'000);
  onServer([](Call& call) { raid::stateOf(call)["ticket"] = true; });
  openRaid();
  look("beaten");
  EXPECT_TRUE(shows("LV.30") && shows("0 / 150,000") && says("t_ui_raid_tickt_noti_on"));
  EXPECT_EQ(hitPoints(), 0);
  attack();
  // Blows against the beaten dragon still add to the player's total.
  EXPECT_GT(raid().getTotalDamage(), 5e9);
}

TEST_F(RaidWalkTest, ABlowShowsItsKind) {
  struct Case {
    const char* members;
    const char* banner;
    std::vector<std::string> numbers;
    float size;
  };
  // The flags may come as 1 or as true. A double attack shows each half rounded down, so 151
  // becomes 75 and 75. Zero damage has its own banner, even when the blow is marked as critical,
  // and shows no numbers.
  const Case cases[] = {
      {R"("_damage":151,"_is_critical":1)", "1_1.png", {"151", ""}, 60},
      {R"("_damage":151,"_is_double_attack":true)", "1_2.png", {"75", "75"}, 72},
      {R"("_damage":0,"_is_critical":true)", "1_3.png", {"", ""}, 0},
      {R"("_damage":900,"_is_critical":true,"_is_double_attack":true)", "1_4.png", {"450", "450"}, 90}};
  openRaid();
  playServer();
  for (const Case& blow : cases) {
    tap("RAID_ATTACK");
    reply(R"({"_result":1,"_count":3,)" + std::string(blow.members) + "}");
    EXPECT_TRUE(find<Sprite>("BANNER")->picture().ends_with(blow.banner));
    run(0.35f);
    picture(std::string("banner_") + blow.banner);
    run(0.6f);
    picture(std::string("blow_") + blow.banner);
    EXPECT_EQ((std::vector{text("DAMAGE_1"), text("DAMAGE_2")}), blow.numbers);
    // The size is the scale times 28, so 60 means a scale of about 2.14. Without a number there is
    // nothing to measure, and the 0 in the table isn't used.
    if (const Node* number = find("DAMAGE_1")) EXPECT_FLOAT_EQ(number->scaleX() * 28, blow.size);
    run(1);
  }
}

TEST_F(RaidWalkTest, AnAttackLocksTheWindowButForTheChat) {
  openRaid();
  for (const char* button :
       {"RAID_ATTACK", "RAID_ATTACK", "RAID_EXIT", "RAID_SHOP", "RAID_HELP", "RAID_RANKING"})
    tap(button);
  pressBack();
  // A refresh in the middle of the attack must neither close the window nor unlock it.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::RAID_ALL);
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupRaidDefault>());
  tap("RAID_CHAT");
  EXPECT_TRUE(popup<PopupChat>());
  pressBack();
  run(1);
  EXPECT_FALSE(raid().isAttack());
  // The button was tapped twice, but only one attack has been spent.
  EXPECT_EQ(raid().getAttackCount(), 4);

  tap("RAID_ATTACK");
  popup<PopupRaidDefault>()->hide();
  // The manager outlives the window, so a window that is hidden during an attack has to end it
  // there, or the next one would open locked.
  EXPECT_FALSE(raid().isAttack());
}

TEST_F(RaidWalkTest, RefusalsAreExplainedAndAClosedRaidClosesTheWindow) {
  struct Case {
    int code;
    const char *ofInfo, *ofAttack, *ofPurchase;
  };
  // The message depends on the request as well as the code: 3 is explained differently for info
  // and for an attack. Codes 8 and 9 read the same everywhere.
  const Case cases[] = {{0, "t_ui_error_30", "t_ui_error_30", "t_ui_error_2"},
                        {3, "t_ui_error_30", "t_ui_error_31", "t_ui_error_31"},
                        {5, "t_ui_error_30", "t_ui_error_30", "t_ui_error_30"},
                        {8, "t_ui_new_raid_error_1", "t_ui_new_raid_error_1", "t_ui_new_raid_error_1"},
                        {9, "t_ui_new_raid_error_2", "t_ui_new_raid_error_2", "t_ui_new_raid_error_2"}};
  playServer();
  // Just enough for the first price, so the game sends the purchase and the refusal comes from the
  // answer.
  UserInfoMoney::getInstance()->setCostumeCoin("10");
  for (const Case& refusal : cases) {
    const auto refuse = [&](const char* key) {
      reply(R"({"_result":)" + std::to_string(refusal.code) + "}");
      confirm(key);
    };
    openRaid();
    refuse(refusal.ofInfo);
    // Without its info the window can't stay open, whichever code came.
    EXPECT_FALSE(isOpen());

    showPopup<PopupRaidBuyAttackCount>();
    tap("ATTACK_FOR_COINS");
    refuse(refusal.ofPurchase);
    tap("CLOSE");

    openRaid();
    // Answers the request made on opening and leaves one attack, so that the tap sends an attack
    // and doesn't open the offer.
    reply(R"({"_result":1,"_count":1})");
    tap("RAID_ATTACK");
    refuse(refusal.ofAttack);
    // Only 8 and 9 close the window after a refused attack.
    EXPECT_EQ(isOpen(), refusal.code < 8);
    if (isOpen()) pressBack();
  }
}

TEST_F(RaidWalkTest, BoughtAttacksGrowDearerAndEnd) {
  onServer([](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 500); });
  // The balance is set on both sides: the line above changes the server's, this one the game's.
  UserInfoMoney::getInstance()->setCostumeCoin("500");
  openOffer();
  for (const char* price : {"10", "10", "15", "15", "20"}) {
    EXPECT_TRUE(eyes::says(find("ATTACK_FOR_COINS"), price)) << price;
    tap("ATTACK_FOR_COINS");
    confirm("t_ui_costume_skin_msg_4");
  }
  tap("ATTACK_FOR_COINS");
  // The five purchases took 70 of 500 coins, so the sixth is refused for the limit, and the game
  // does so without sending a request.
  confirm("t_ui_error_15");
  EXPECT_EQ(http.sentTo("/new/raid/BuyRaidAttackCount").size(), 5u);
  tap("CLOSE");
  EXPECT_TRUE(shows("5/5"));
}

TEST_F(RaidWalkTest, TheWaitBetweenVideosShowsInTheWindow) {
  auto* ads = AdsErrorManager::getInstance();
  ads->setAdsCooldown(30, true);
  openOffer();
  tap("ATTACK_FOR_VIDEO");
  // While the wait lasts the tap sends nothing, and the offer stays on top.
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupRaidBuyAttackCount>());
  EXPECT_TRUE(http.sentTo("/new/raid/BuyRaidAttackCount").empty());
  pressBack();
  look("wait");
  // Closing the offer hands the display of the wait over to the raid's window.
  EXPECT_TRUE(ads->getUiAdsCooldown()->ancestor<PopupRaidDefault>());
  // The next video brings it in front of all, and to the same place.
  const Vec2 place = ads->getUiAdsCooldown()->toWorld({});
  ads->setAdsCooldown(30, true);
  // Compared in world coordinates, because the parent of the display may have changed in between.
  EXPECT_EQ(ads->getUiAdsCooldown()->toWorld({}), place);
  pressBack();
  // When the raid closes, the display moves on to the scene and isn't lost with the window.
  EXPECT_EQ(ads->getUiAdsCooldown()->parent(), scene());
}

}  // namespace
