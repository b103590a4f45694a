/*
 * Drives the popup that offers a revival, from the choice of its kind to the answer in the detail
 * popup. Most tests open it alone with a callback that writes the chosen kind, ad and free flags
 * into a string. Where keys, gems or saves must really change, it is opened from a running stage
 * and the test waits for the revival count. Player state is set before opening, and the expected
 * texts come from the same rules the game uses.
 */
#include "game/stage/revive/PopupRevive.h"

#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/pets/PetEquipment.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shop/CashManager.h"
#include "game/stage/revive/PopupReviveBooster.h"
#include "game/stage/revive/PopupReviveDetail.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Relics.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class PopupReviveTest : public StageTest {
 protected:
  static UserInfo& user() { return *UserInfo::getInstance(); }

  // Without a stage behind it; what it reports is written down.
  void open(int floor, E_PLACE place = normal) {
    // Place and floor come before create, so the popup is built for them. The old report is
    // cleared so that an empty string means no answer was given this time.
    user().setCurrentPlace(place);
    user().setFloor(place, floor, true);
    reported = "";
    auto* shown = PopupRevive::create();
    shown->setCallbackResult([this](int kind, bool withAd, bool free) {
      // A video for kind 2 reads "2 with ad", a free revival of kind 1 reads "1 free". The
      // callback holds this fixture, so the popup must not report after the test has ended.
      reported += std::to_string(kind) + (withAd ? " with ad" : "") + (free ? " free" : "");
    });
    shown->show();
    run(0.5f);
  }
  void openFromStage(int floor) {
    beVeteran(floor);
    enterStage();
    tap("ITEM_REVIVE");
    run(0.5f);
  }
  static std::string keysText(int floor) {
    // Worked out anew on each call, so the text follows boosters and equipment. A test that needs
    // the old text must keep it before the change.
    return ui::text("t_ui_revive_msg_3", TovUtils::convertNumberToShort(revive::announcedKeys(floor)), floor);
  }

  std::string reported;
};

TEST_F(PopupReviveTest, ThePlayerBuysABoosterAndGetsTheKeysThatWereAnnounced) {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // One gem short of two boosters: the first costs 300 and leaves 299, so the second try ends in
  // the popup for missing currency.
  money->setGem(599, true);
  constexpr E_ADVENTURE_PROPERTY_TYPE revivalKeys = 24;
  give::wornPetEquipment(piece::revivalKeys, 1.5);
  give::relicEffect(revivalKeys, 40);
  openFromStage(450);
  const std::string before = keysText(450);
  EXPECT_TRUE(shows(before));
  picture("open");
  tap("ARTIFACT_10");
  EXPECT_TRUE(shows(ui::text("t_ui_revive_default_toast_2")));
  run(4);

  tap("BOOSTER");
  run(0.5f);
  picture("booster");
  tap("BUY");
  EXPECT_TRUE(shows("x 1"));
  EXPECT_TRUE(shows("30%"));
  // The old amount must be gone, not merely joined by the new one.
  EXPECT_FALSE(shows(before));
  EXPECT_TRUE(shows(keysText(450)));
  tap("BOOSTER");
  tap("BUY");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_FALSE(popup<PopupReviveBooster>());
  EXPECT_EQ(money->getGem(), 299);
  EXPECT_EQ(user().getBuffTime(buff::keyBooster), 1);
  closePopup();
  run(4);

  // Taken before the revival, while the announcement still belongs to floor 450 and the bought
  // booster.
  const double keys = std::stod(revive::announcedKeys(450));
  tap("REVIVE_0");
  run(0.5f);
  picture("question");
  const double owned = std::stod(money->getKey());
  tap("YES");
  runUntil([] { return user().getRevival(normal) == 2; });
  // The gain is compared, not the total, as the player already owns keys. A thousandth is allowed
  // because the amounts pass through doubles.
  EXPECT_NEAR(std::stod(money->getKey()) - owned, keys, keys * 0.001);
}

TEST_F(PopupReviveTest, BelowFloor100ThereIsNothingToChoose) {
  for (const E_PLACE place : {normal, E_PLACE::DEVIL}) {
    open(99, place);
    EXPECT_TRUE(shows(ui::text("t_ui_revive_msg_10")));
    // Without the choice of a revival, confirming just closes the popup and reports nothing.
    EXPECT_FALSE(find("REVIVE_0"));
    if (place == normal) picture("open");
    tapText("t_ui_confirm");
    EXPECT_FALSE(popup<PopupRevive>());
    EXPECT_EQ(reported, "");
  }
}

TEST_F(PopupReviveTest, EachAnswerIsReportedOrLeavesThePopupOpen) {
  // Fields left out of a row are 0: no revivals by ad yet, no waiting time and an ad-free time
  // that ends now.
  struct Case {
    const char *kind, *answer, *report;
    int adRevivals = 0, cooldown = 0, adFreeSeconds = 0;
  };
  // Four ad revivals don't open the free one, nine do, and it is then reported as kind 1 although
  // kind 2 was tapped. A waiting time of 1 blocks the ad unless the player is ad-free, as in the
  // last row.
  const Case cases[] = {
      {"REVIVE_0", "YES", "0"},
      {"REVIVE_2", "AD", "2 with ad"},
      {"REVIVE_1", "CLOSE", ""},
      {"REVIVE_2", "FREE", "", 4},
      {"REVIVE_2", "FREE", "1 free", 9},
      {"REVIVE_1", "AD", "", 0, 1},
      {"REVIVE_1", "AD", "1 with ad", 0, 1, 100},
  };
  for (const Case& c : cases) {
    // All three values are set in each round, so that no row inherits the state of the one before.
    user().setRevivalAds(normal, c.adRevivals);
    AdsErrorManager::getInstance()->setAdsCooldown(c.cooldown, false);
    CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + c.adFreeSeconds);
    open(100);
    tap(c.kind);
    // The counter stops at its limit: nine revivals still read 5/5.
    EXPECT_TRUE(shows(std::to_string(std::min(c.adRevivals, 5)) + "/5"));
    tap(c.answer);
    EXPECT_EQ(reported, c.report) << c.answer;
    // An answer that isn't reported must leave the popup open for another try, and a reported one
    // must close it.
    EXPECT_EQ(popup<PopupRevive>() != nullptr, reported.empty());
    while (popup<DelegatePopup>()) closePopup();
  }
}

TEST_F(PopupReviveTest, ARunInThePrisonIsAskedAboutFirst) {
  // With a run in progress a question comes before the detail popup: cancelling returns to the
  // choice, confirming goes on.
  PrisonManager::getInstance()->setDungeonPlay(true);
  open(100);
  tap("REVIVE_1");
  tapText("t_ui_cancel");
  EXPECT_FALSE(popup<PopupReviveDetail>());
  tap("REVIVE_1");
  tapText("t_ui_confirm");
  EXPECT_TRUE(popup<PopupReviveDetail>());
}

TEST_F(PopupReviveTest, TheDevilWorldAsksOnceMoreBeforeAVideo) {
  AdsErrorManager::getInstance()->setAdsCooldown(9, false);
  open(250, E_PLACE::DEVIL);
  EXPECT_TRUE(shows("x3"));
  EXPECT_FALSE(find("BOOSTER"));
  picture("open");
  tap("REVIVE_1");
  run(0.5f);
  picture("question");
  tap("AD");
  tapText("t_ui_no");
  // Refusing the second question reports nothing, and the revival can be chosen again right away.
  EXPECT_EQ(reported, "");
  tap("REVIVE_1");
  tap("AD");
  tapText("t_ui_yes");
  EXPECT_EQ(reported, "1 with ad");
  EXPECT_FALSE(popup<DelegatePopup>());
}

TEST_F(PopupReviveTest, TheAwakenedPrincessLetsTheHeroStartHigher) {
  givePet(pet::princess);
  user().setPetEvolutionLevel(normal, pet::princess, 1, true);
  UserInfoStack::getInstance()->setPrincessEvolutionActive(normal, false);
  give::relicEffect(25, 7);
  // The pairs lie on both sides of the limits: floor 2000 gives no higher start, 2001 gives 1008,
  // and the next change comes between 4000 and 4001. Both starts are 7, the value of the relic's
  // effect, above 1001 and 3001.
  for (const auto& [floor, start] : {std::pair(2000, 0), {2001, 1008}, {4000, 1008}, {4001, 3008}}) {
    open(floor);
    EXPECT_TRUE(shows(ui::text("t_ui_revive_msg_8")));
    tap("AWAKENING");
    EXPECT_TRUE(shows(start ? ui::text("t_ui_revive_msg_9", start) : ui::text("t_ui_revive_msg_8"))) << floor;
    // Switched off again, since the setting belongs to the player and would otherwise carry over
    // to the next floor.
    tap("AWAKENING");
    EXPECT_FALSE(UserInfoStack::getInstance()->getPrincessEvolutionActive(normal));
    tap("CLOSE");
  }
}

TEST_F(PopupReviveTest, AnOldHandSeesHisBuffCubesAndPoints) {
  givePet(pet::princess);
  user().setPetEvolutionLevel(normal, pet::princess, 1, true);
  user().setHighFloor(normal, 10000);
  user().setBuffRevival(UtilsDate::getTime() + 3661);
  user().setRevivalAds(normal, 3);
  for (const E_ARTIFACT owned :
       {artifact::keys, artifact::keyOfKeys, artifact::extraFloors, artifact::floorsPerPoint})
    user().setArtifactLevel(normal, owned, 5, true);
  user().setArtifactPointGain(normal, 190);
  open(9000);
  EXPECT_FALSE(shows(ui::text("t_ui_revive_msg_29"))) << "no artifact is high enough for cubes";
  tap("CLOSE");

  // One artifact of a very high level is enough for cubes, but the floor counts too: at 6999 the
  // popup names 7000 as the goal.
  user().setArtifactLevel(normal, artifact::killGold, 99999, true);
  open(6999);
  EXPECT_TRUE(shows(ui::text("t_ui_revive_msg_35", 7000)));
  tap("CLOSE");
  open(9000);
  EXPECT_TRUE(shows("95"));
  picture("open");
  tap("REVIVE_2");
  run(0.5f);
  // 190 of 200 points are already earned, which leaves exactly the 10 shown here.
  EXPECT_TRUE(shows("Points for this revival: 10\nEarned today: 190 of at most 200"));
  picture("question");
  tap("SIDE_REWARD_3");
  EXPECT_TRUE(shows(ui::text("t_ui_revive_detail_toast_3")));

  user().setBuffRevival(UtilsDate::getTime() + 2);
  run(1);
  // The clock may pass a full second between setting and reading, so one or two seconds left are
  // both right.
  EXPECT_TRUE(shows("00:00:01 left") || shows("00:00:02 left"));
  run(2);
  EXPECT_FALSE(shows("00:00:01 left") || shows("00:00:00 left"));
  EXPECT_TRUE(shows(ui::text("t_ui_revive_msg_36")));
}

TEST_F(PopupReviveTest, TheAutoSaveIsToldOfOnlyOnceTheServerHasIt) {
  openFromStage(450);
  tap("REVIVE_0");
  // The setting is in the store as soon as the detail popup is open, before it is touched.
  EXPECT_TRUE(Store::has("AUTO_SAVE_REVIVE_NORMAL"));
  tap("AUTO_SAVE");
  tapText("t_ui_confirm");
  tap("YES");
  runUntil([] { return user().getRevival(normal) == 2; });
  run(0.5f);
  EXPECT_EQ(http.sentTo("/save").size(), 1u);
  EXPECT_TRUE(popup<PopupToastAutoSave>());

  // From here requests stay open until the test answers them, so it can look at the time between
  // sending and saving.
  http.always = nullptr;
  for (const bool isSaved : {false, true}) {
    openFromStage(450);
    tap("REVIVE_0");
    tap("YES");
    // Counted after the tap and compared with a larger number later, so that saves of earlier
    // rounds don't end the wait.
    const size_t saves = http.sentTo("/save").size();
    runUntil([&] { return http.sentTo("/save").size() > saves; });
    // The save is taken to be the latest request, so nothing else may be sent between it and this
    // line.
    const size_t request = http.requests.size() - 1;
    run(1);
    // A second without an answer must not announce anything; only an answer with success does.
    EXPECT_FALSE(popup<PopupToastAutoSave>());
    http.answer(request, isSaved ? R"({"_success":true})" : R"({"_success":false})");
    step();
    EXPECT_EQ(popup<PopupToastAutoSave>() != nullptr, isSaved);
  }
}

}  // namespace
