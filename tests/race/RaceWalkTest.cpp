/*
 * Plays the race through its screens: the tests tap buttons by name, let time run and compare what
 * is shown with the manager and the server. Most open the track, bet and race to the result, in
 * that order, because a start without a bet is refused. Replies come from http.always, which some
 * tests replace to lose a reply or to break a request off. What a test changes inside the server
 * reaches the screens with a later reply, so such changes come before the step that fetches them.
 */
#include "engine/store/Store.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/race/LayerEventRaceTopUI.h"
#include "game/race/PopupEventRace.h"
#include "game/race/PopupEventRaceRankReward.h"
#include "game/race/PopupEventRaceRankRewardInfo.h"
#include "game/race/PopupEventRaceReward.h"
#include "game/race/PopupEventRaceTitle.h"
#include "game/race/RaceViews.h"
#include "game/race/UIRaceCommentary.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/ranking/PopupPageRanking.h"
#include "game/social/ranking/RankingManager.h"
#include "game/story/DialogManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupHelp.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/race/RaceTest.h"

namespace {

constexpr const char* music = "Sound/event/event_race_bgm_1.mp3";

class RaceWalkTest : public RaceTest {
 protected:
  void SetUp() override {
    RaceTest::SetUp();
    DialogManager::getInstance()->setLoadAll();
    beVeteran();
    enterStage();
  }
  void confirm(const std::string& key) {
    EXPECT_TRUE(says(key)) << key;
    pressBack();
    run(0.3f);
  }
  void skipScene(const std::string& name) {
    // The scene already counts as seen while it is still open, so closing it early does not bring
    // it back.
    EXPECT_EQ(DialogManager::getInstance()->isViewDialog(name), DialogManager::SEEN) << name;
    closePopup();
    run(0.3f);
  }
  // As somebody who has been here before.
  void openTrack() {
    Store::setBoolean("event_race_first_open", false);
    showPopup<PopupEventRace>();
    run(0.5f);
  }
  // Bets on the selected horse, which is that of the first lane as long as no other was tapped.
  void bet(const char* step) {
    tap(step);
    tap("BET_SEND");
  }
  void watch(const char* button) {
    tap(button);
    // The request goes out some time after the tap, so this waits for it instead of for a fixed
    // time.
    runUntil([&] { return http.last().path() == "/event/race/update/ads"; });
    run(0.3f);
  }
  void raceToTheResult() {
    tap("RACE_START");
    runUntil([&] { return popup<PopupEventRaceReward>(); });
    run(0.3f);
  }
  // The horse of the first lane has no stats at all from the next reply on, and comes last.
  void lameTheFirstHorse() {
    // Changes the race that is waiting, not the ones after it, so it has to be called again for
    // each race to be lost.
    onServer([](Call& call) { call.document("race")["next"]["horses"].list().at(0)["state"].clear(); });
  }
};

TEST_F(RaceWalkTest, FromTheStageThroughARaceAndBack) {
  tap("EVENT_RACE");
  look("opening", 2);
  skipScene("EVENT_RACE_OPENNING");
  look("title");
  // The season ends with day 5. From one second past noon of day 0 that leaves five days and just
  // under twelve hours.
  EXPECT_EQ(text("RACE_TIMER"), ui::text("t_ui_event_timer_1", "05(D) : 11(H) : 59(M)"));
  pressBack();
  EXPECT_FALSE(popup<PopupEventRaceTitle>());
  tap("EVENT_RACE");
  tap("RACE_GO");
  run(0.3f);
  for (const char* page : {"help1", "help2", "help3"}) {
    look(page, 0.1f);
    tap("NEXT");
  }
  look("help4", 0.1f);
  tap("CLOSE");
  EXPECT_FALSE(popup<PopupEventRaceTitle>());
  EXPECT_EQ(audio.sounding(music), 1);
  look("lobby");
  EXPECT_TRUE(shows("???"));
  // No horse has a bet yet, so the start ends in a notice.
  tap("RACE_START");
  confirm("t_ui_event_race_error_1");

  watch("RACE_HIDDEN");
  EXPECT_FALSE(shows("???"));
  // The wait after the first video is still on, so this tap must not send anything. Clearing the
  // wait below makes the same button work.
  const size_t requests = http.requests.size();
  tap("RACE_DOUBLE");
  run(1);
  EXPECT_EQ(http.requests.size(), requests);
  AdsErrorManager::getInstance()->setAdsCooldown(0, false);
  watch("RACE_DOUBLE");
  runUntil([&] { return says("t_ui_event_race_caster_double_01"); }, 2);

  bet("BET_100");
  tap("HORSE_3");
  EXPECT_EQ(text("HORSE_NAME"), race().getInfoHorse(3)->getName());
  // More than the player has, so it is cut to the 9900 left after the first bet. The line reads
  // what is already bet on this horse plus what would be added.
  tap("BET_100000");
  EXPECT_EQ(text("BET_LINE"), "0 + " + raceViews::coins(9900));
  tap("BET_RESET");
  // Adds a tenth of the coins in hand: 990 of 9900, which leaves 8910.
  tap("BET_-10");
  look("betting");
  tap("BET_SEND");
  EXPECT_EQ(text("BET_ON_3"), "990");
  EXPECT_EQ(text("RACE_COINS"), raceViews::coins(8910));
  pressBack();
  run(0.15f);
  EXPECT_FALSE(find("HORSE_NAME"));
  look("lanes");

  tap("RACE_RANKING");
  look("ranking");
  tap("RANK_REWARD");
  look("rewards");
  EXPECT_TRUE(shows("4 ~ 6") && shows("26 ~"));
  tap("RACE_REWARDS_OK");
  tap("CLOSE");

  tap("RACE_START");
  look("ready", 0.8f);
  // Once the start is under way neither these buttons nor the back key may leave the track; it
  // must still be the front popup.
  for (const char* button : {"RACE_BACK", "RACE_RANKING"}) tap(button);
  pressBack();
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupEventRace>());
  look("go", 1.6f);
  look("running", 3);
  runUntil([&] { return says("t_ui_event_race_caster_end_01"); });
  runUntil([&] { return says("t_ui_event_race_caster_goal_01"); });
  look("goal", 0.3f);
  runUntil([&] { return audio.sounding("Sound/event/race_finish.mp3") > 0; });
  look("finish", 0.5f);
  runUntil([&] { return popup<PopupEventRaceReward>(); });
  look("result", 1.5f);
  EXPECT_TRUE(find("DOUBLED"));

  // What the result shows is what the server has paid.
  const double pays[] = {5, 1.5, 0.5, 0, 0, 0};
  // The first place pays 5 because the video doubled its 2.5. The bets have already left the 8910
  // coins, so the payouts are simply added.
  double won = 0;
  for (const InfoEventRaceHorse* horse : race().getListHorse()) {
    const double payout = horse->getInvest() * pays[horse->getFinalRank() - 1];
    EXPECT_EQ(text("PAYOUT_" + std::to_string(horse->getFinalRank())), raceViews::coins(payout));
    won += payout;
  }
  tap("RACE_RESULT_OK");
  EXPECT_EQ(race().getCoin(), 8910 + won);
  EXPECT_EQ(text("RACE_TICKETS"), "4");
  // The video opened the stats for one race; the next one hides them again.
  EXPECT_TRUE(shows("???"));

  tap("RACE_REWARDS");
  tap("RACE_REWARDS_OK");
  tap("RACE_BACK");
  EXPECT_FALSE(popup<DelegatePopup>());
  EXPECT_EQ(audio.sounding(music), 0);
}

TEST_F(RaceWalkTest, TheWaitForAVideoShowsAboveTheTrackAndGoesBackToTheStage) {
  AdsErrorManager::getInstance()->setAdsCooldown(30, true);
  const UIAdsCooldown* counter = AdsErrorManager::getInstance()->getUiAdsCooldown();
  openTrack();
  picture("track");
  // Heights grow upwards, so the counter has to sit higher than a point 100 above the origin of
  // the coins.
  EXPECT_GT(counter->boundingBox().y, find("RACE_COINS")->toWorld({0, 100}).y);
  tap("RACE_BACK");
  // The track takes the counter over while it is open and has to give it back when it closes.
  EXPECT_EQ(counter->parent(), scene());
}

TEST_F(RaceWalkTest, HalfACoinIsShownAsItIsPaid) {
  openTrack();
  // One coin on each of six horses leaves 9994. The payouts of 2.5, 1.5 and 0.5 are rounded up to
  // 3, 2 and 1, which makes 10000 again.
  for (int lane = 1; lane <= raceCourse::lanes; ++lane) {
    race().requestInvestment(nullptr, race().getInfoHorse(lane)->getSkinIdx(), 1);
    step();
  }
  raceToTheResult();
  EXPECT_EQ(text("PAYOUT_1") + text("PAYOUT_2") + text("PAYOUT_3"), "321");
  tap("RACE_RESULT_OK");
  EXPECT_EQ(race().getCoin(), 10000);
}

TEST_F(RaceWalkTest, TheCasterRepeatsHimselfSlowlyInTheLobbyAndHurriesInTheRace) {
  auto* feed = ui::put(scene(), UIRaceCommentary::create({730, 900}), {});
  const auto linesAfter = [&](float seconds) {
    run(seconds);
    // One cell for each line said so far.
    return feed->numberOfCellsInTableView(nullptr);
  };
  EXPECT_EQ(linesAfter(0.4f), 0);
  EXPECT_EQ(linesAfter(0.6f), 1);
  // He has fourteen lines, and takes a breath after them.
  EXPECT_EQ(linesAfter(13), 14);
  // No line falls into this second, the fifteenth; the next one comes in the second after it.
  EXPECT_EQ(linesAfter(1), 14);
  EXPECT_EQ(linesAfter(1), 15);
  EXPECT_EQ(linesAfter(10), 20);

  // The start empties the feed. Seven lines then fit into less than four seconds, where the lobby
  // had about one a second.
  race().invokeRaceStartEvent();
  EXPECT_EQ(linesAfter(0), 0);
  runUntil([&] { return says("t_ui_event_race_caster_start_01"); }, 0.6f);
  // Small talk follows the four lines of the start.
  EXPECT_EQ(linesAfter(3.25f), 7);
}

TEST_F(RaceWalkTest, TheMapDrawsWhoIsAheadOnTop) {
  race().requestInfo(nullptr);
  step();
  auto* bar = ui::put(scene(), LayerEventRaceTopUI::create({758, 56}), {});
  bar->startUpdate();
  // Lanes 1 and 2 are both in section 37, so the fraction alone puts lane 1 ahead. The ranks have
  // to be set after the sections and before the step that moves the icons.
  for (const auto& [lane, section] : {std::pair{1, 37.9f}, {2, 37.2f}, {3, 50}})
    race().getInfoHorse(lane)->setCurrentSection(section);
  race().setCurrentRank();
  step();
  const Node* icons = find("MAP_ICONS");
  EXPECT_EQ(icons->find(3)->position().x, 300);
  EXPECT_EQ(icons->find(4)->position().x, 0);
  EXPECT_GT(icons->find(3)->z(), icons->find(1)->z());
  EXPECT_GT(icons->find(1)->z(), icons->find(2)->z());
}

TEST_F(RaceWalkTest, AMissedSeasonRewardIsInTheMailboxAfterTheNextStart) {
  openTrack();
  tap("RACE_BACK");
  setScore(1'000'000'000'000'000);
  setDay(nextSeason);
  // A request that has nothing to do with the race is enough to have the missed reward mailed.
  TovHttpNew summary(HttpRequest::Type::GET, SafeFormat::fill("/contents/info/%d", player()));
  summary.send([](const ServerReply&) {});
  step();
  showPopup<MailPopup>();
  look("mail");
  EXPECT_TRUE(shows("Horse race, rank 1"));
  tap("RECEIVE_ALL");
  run(0.5f);
  EXPECT_EQ(UserInfoMoney::getInstance()->getEventRaceSkinTicket(), 12);
}

TEST_F(RaceWalkTest, TheFirstRuinHasAStoryAndTheNextANotice) {
  openTrack();
  // Each round puts all coins on a horse that comes last and pays nothing, so the player is staked
  // with 2000 again. The second round loses exactly that stake.
  for (const bool isFirst : {true, false}) {
    lameTheFirstHorse();
    bet("BET_MAX");
    raceToTheResult();
    tap("RACE_RESULT_OK");
    isFirst ? skipScene("EVENT_RACE_EP01") : confirm("t_ui_event_race_no_coin");
    EXPECT_EQ(race().getCoin(), 2000);
  }
}

TEST_F(RaceWalkTest, TheSeasonEndsOverABetAndItsWinnerBuysASkin) {
  openTrack();
  setScore(1'000'000'000'000'000);
  tap("BET_100");
  // The day changes between choosing the amount and sending it, so the bet is refused and the
  // season reward opens in its place.
  setDay(dayAfter);
  tap("BET_SEND");
  look("reward");
  EXPECT_TRUE(shows("Rank 1") && shows("x12"));
  tap("RACE_SEASON_OK");
  skipScene("EVENT_RACE_1ST_ENDING");
  run(4);
  bet("BET_100");
  look("closed");
  EXPECT_TRUE(says("t_ui_draw_msg_1"));
  // The refused amount is taken back, so nothing is left to be sent by a later tap.
  EXPECT_EQ(text("BET_LINE"), "0 + 0");
  tap("RACE_START");
  EXPECT_FALSE(popup<PopupDefault>());
  tap("RACE_BACK");

  tap("EVENT_RACE");
  run(0.3f);
  // openTrack() went past the title, so the opening has not been seen until now.
  skipScene("EVENT_RACE_OPENNING");
  // The timer now counts to the start of day 8, which is one day and almost twelve hours after
  // noon of day 6.
  EXPECT_EQ(text("RACE_TIMER"), ui::text("t_ui_event_reward_timer_2", "01(D) : 11(H) : 59(M)"));

  EXPECT_EQ(UserInfoMoney::getInstance()->getEventRaceSkinTicket(), 12);
  // Buys while the season is closed, because the tickets have just been paid out.
  TovHttpNew purchase = TovHttpNew::ofPlayer("/v2/premiumSkin/buy");
  purchase.setData("_shopidx", 9);
  bool isBought = false;
  purchase.send([&](const ServerReply& reply) { isBought = reply.isSuccess(); });
  step();
  EXPECT_TRUE(isBought);
}

TEST_F(RaceWalkTest, TheSeasonRewardLeavesAnOpenRankingOnItsPage) {
  openTrack();
  tap("RACE_RANKING");
  run(0.3f);
  tap("NEXT");
  showPopup<PopupEventRaceRankReward>(Vector<InfoItems*>());
  run(0.5f);
  // The player has no score in this season, hence rank 0. The page must stay at 2 although the
  // reward opened above it.
  EXPECT_TRUE(shows("Rank 0"));
  EXPECT_EQ(RankingManager::getInstance()->getNowPage(), 2);

  http.always = nullptr;
  tap("RACE_SEASON_OK");
  showPopup<PopupEventRaceRankReward>(Vector<InfoItems*>());
  http.fail();
  run(0.3f);
  confirm("t_ui_error_30");
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupPageRanking>());
}

TEST_F(RaceWalkTest, AFailedBetCanBeSentAgainAndAFailedStartClosesTheTrack) {
  openTrack();
  // Has to be a copy: the function put in place below calls it, and would otherwise call itself.
  const auto stoodIn = http.always;
  // The server takes the bet, and its reply gets lost.
  http.always = [&](const HttpDevice::Request& request) {
    stoodIn(request);
    return HttpDevice::Reply();
  };
  bet("BET_100");
  run(0.3f);
  confirm("t_ui_error_30");
  http.always = stoodIn;
  tap("BET_SEND");
  // 100 and not 200: sending again does not add to the bet that the server had already taken.
  EXPECT_EQ(text("BET_LINE"), "100 + 0");

  http.always = nullptr;
  tap("RACE_START");
  http.fail();
  run(0.3f);
  confirm("t_ui_error_30");
  EXPECT_FALSE(popup<DelegatePopup>());
  EXPECT_EQ(audio.sounding(music), 0);
}

TEST_F(RaceWalkTest, LanesWithoutAHorseDoNotHoldTheRaceUp) {
  openTrack();
  // Cuts the waiting race down to two horses. The track is closed and opened again to fetch it.
  onServer([](Call& call) { call.document("race")["next"]["horses"].list().resize(2); });
  tap("RACE_BACK");
  openTrack();
  EXPECT_FALSE(find("HORSE_3"));
  bet("BET_100");
  raceToTheResult();
  EXPECT_TRUE(find("PAYOUT_2"));
  EXPECT_FALSE(find("PAYOUT_3"));
}

TEST_F(RaceWalkTest, ATitleThatGoesUnusedGivesTheSoundBack) {
  run(1);
  ASSERT_EQ(audio.sounding("Sound/bgm_96.mp3"), 1);
  tap("EVENT_RACE");
  run(1);
  EXPECT_EQ(audio.sounding("Sound/bgm_96.mp3"), 0);
  // Takes the title away without any of its buttons, so the stage music has to come back from the
  // removal itself.
  popup<PopupEventRaceTitle>()->removeFromParent();
  run(1);
  EXPECT_EQ(audio.sounding("Sound/bgm_96.mp3"), 1);
}

}  // namespace
