#include <gmock/gmock.h>

#include "engine/nodes/Sprite.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/start/StartRequests.h"
#include "game/social/profile/PopupOtherUserInfo.h"
#include "game/social/ranking/PopupPageRanking.h"
#include "game/social/ranking/PopupRanking.h"
#include "game/social/ranking/PopupTierRanking.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"
#include "tests/support/StageTest.h"

namespace {

using Board = E_RANK_LOCAL_TYPE;
constexpr const char* reportPath = "/dungeonRanking/update";

RankingManager& ranking() {
  return *RankingManager::getInstance();
}

int me() {
  return AccountManager::getInstance()->getUserIdx();
}

class RankingTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    CostumeSkinManager::getInstance()->setLoadSkinList();
    beVeteran(130);
    AccountManager::getInstance()->requestNickChange("Kim", nullptr);
    step();
  }

  // The samples score a million times their place in the file.
  void postSeason(Board board, int64_t myScore) {
    server().with(me(), [&](Call& call) {
      int64_t score = 0;
      for (const int player : people::all(call))
        rankings::post(call, board, player, player == me() ? myScore : score += 1'000'000);
    });
  }
  template <class Popup>
  void open(Board board) {
    showPopup<Popup>(board);
    run(0.5f);
  }
  void answer(const std::string& body, int status = 200) {
    http.answer(body, status);
    run(0.2f);
  }
  void rename(const std::string& name) {
    server().with(me(), [](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 500); });
    UserInfoMoney::getInstance()->setCostumeCoin("500");
    tap("NICK");
    press("FIELD");
    type(name);
    tap("CHANGE");
  }
  int rowCount() const {
    int rows = 0;
    while (find("USER_" + std::to_string(rows))) ++rows;
    return rows;
  }
  std::string pictureOf(const std::string& name) const { return find<Sprite>(name)->picture(); }
  std::pair<int, int> lastTierAndPage() const {
    return {http.last().fields()["_tier"].toInt(), http.last().fields()["_page"].toInt()};
  }
};

// --- The floors ------------------------------------------------------------------------------------------

TEST_F(RankingTest, WalkFromTheStageThroughTheFloors) {
  enterStage();
  tap("RANKING");
  run(0.5f);
  picture("floors");
  EXPECT_EQ(rowCount(), 11);
  EXPECT_TRUE(shows("Rank 25")) << "on the stage";
  EXPECT_TRUE(shows("161,678F"));
  EXPECT_TRUE(shows("Juniper")) << "the next one below";

  rename("Lee");
  EXPECT_TRUE(shows("Lee"));
  tap("AUTO_REPORT");
  EXPECT_FALSE(RankingManager::isAutoReport());
  tap("AUTO_REPORT");
  EXPECT_TRUE(RankingManager::isAutoReport());

  for (const char* player : {"USER_6", "TOP_USER_1"}) {
    tap(player);
    ASSERT_TRUE(popup<PopupOtherUserInfo>()) << player;
    closePopup();
  }
  tap("CLOSE");
  ASSERT_FALSE(popup<PopupRanking>());
}

TEST_F(RankingTest, TheFloorIsReportedOnlyWhenTheServerHasAnother) {
  for (const auto& [floor, reports] : {std::pair{130, 1u}, {130, 1u}, {140, 2u}}) {
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, floor);
    open<PopupRanking>(Board::HIGH_FLOOR);
    EXPECT_EQ(http.sentTo(reportPath).size(), reports);
    EXPECT_TRUE(shows(std::to_string(floor)));
    closePopup();
  }
}

TEST_F(RankingTest, TheBestSeesAWholePageToo) {
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 999'999);
  open<PopupRanking>(Board::HIGH_FLOOR);
  EXPECT_EQ(rowCount(), 11);
  EXPECT_TRUE(shows("999,999F"));
}

TEST_F(RankingTest, AFailureSaysWhyAndClosesTheFloors) {
  http.always = nullptr;
  const std::pair<int, const char*> refusals[] = {{3, "t_ui_error_2"},
                                                  {4, "t_ui_error_52"},
                                                  {5, "t_ui_error_30"},
                                                  {6, "t_ui_error_51"},
                                                  {0, "t_ui_error_2"}};
  for (const auto& [result, key] : refusals) {
    open<PopupRanking>(Board::HIGH_FLOOR);
    // The last time, the report fails already.
    if (result != 0) answer(R"({"_result":4})");
    answer(JsonText::object({{"_result", result}}).text());
    EXPECT_TRUE(shows(ui::text(key))) << result;
    EXPECT_FALSE(popup<PopupRanking>());
    EXPECT_FALSE(PopupLoading::isShow());
    closePopup();
  }
}

TEST_F(RankingTest, TheHourlyReportIsSilent) {
  for (int second = 0; second < 3600; ++second) ranking().update(1, Board::RAID);
  for (int second = 0; second < 2 * 3600 - 1; ++second) ranking().update(1, Board::HIGH_FLOOR);
  EXPECT_EQ(http.sentTo(reportPath).size(), 1u);
  PopupLoading::show();
  step();
  EXPECT_EQ(ranking().getMyRankInfoFromLocalType(Board::HIGH_FLOOR)->getScore(), 130);
  EXPECT_TRUE(PopupLoading::isShow()) << "that spinner is somebody else's";
}

TEST_F(RankingTest, TheStageReportsEveryTenthNewFloorAndEveryHourUnlessSwitchedOff) {
  beStrong();
  ranking().reportHighFloor();
  enterStage();
  EXPECT_TRUE(shows("Rank 25"));
  runUntil([&] { return shows("Rank 24"); }, 120);
  EXPECT_EQ(http.sentTo(reportPath).size(), 2u);
  EXPECT_EQ(ranking().getMyRankInfoFromLocalType(Board::HIGH_FLOOR)->getScore(), 140);

  for (const auto& [isOn, reports] : {std::pair{true, 3u}, {false, 3u}}) {
    RankingManager::setAutoReport(isOn);
    ranking().setRankUpdateTimer(3599.5f);
    run(1.2f);
    EXPECT_EQ(http.sentTo(reportPath).size(), reports) << isOn;
  }
  runUntil([] { return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) > 155; }, 120);
  startRequests::askSummary(true, [](bool) {});
  run(0.1f);
  EXPECT_EQ(http.sentTo(reportPath).size(), 3u);
}

TEST_F(RankingTest, OfEqualFloorsTheEarlierOneLeads) {
  server().with(me(), [](Call& call) {
    const int early = call.players.login("early");
    for (const int player : {early, me(), early}) rankings::post(call, Board::HIGH_FLOOR, player, 900'000);
    EXPECT_EQ(rankings::standingOf(call, Board::HIGH_FLOOR, early).rank, 1);
    EXPECT_EQ(rankings::standingOf(call, Board::HIGH_FLOOR, me()).rank, 2);
  });
}

TEST(RankInfoTest, TheJewelCountsOnlyAtTheEndOfTheCostume) {
  for (const auto& [numbers, parts] :
       {std::pair{"", 0u}, {"4,5,6", 3u}, {"4,5,6,7,8,9", 6u}, {"4,5,6,7,8,9,1", 5u}}) {
    const Json entry = Json::parse(JsonText::object({{"costume", numbers}}).text());
    const RankInfo info(Board::RAID, E_RANK_TYPE::POINTS, entry);
    EXPECT_EQ(info.getCostume().size(), parts) << numbers;
    if (parts > 0) EXPECT_EQ(info.getCostume().at(3), 6);
  }
}

// --- The race --------------------------------------------------------------------------------------------

TEST_F(RankingTest, TheRaceOpensOnTheOwnPageAndTurnsWithinItsEnds) {
  postSeason(Board::EVENT_RACE, 15'500'000);
  open<PopupPageRanking>(Board::EVENT_RACE);
  picture("race");
  EXPECT_EQ(text("MY_RANK"), "16");
  EXPECT_EQ(ranking().getNowPage(), 2);

  const struct {
    const char* button;
    int page, rows;
  } steps[] = {{"NEXT", 3, 9}, {"VIEW_MY_RANK", 2, 11}, {"PREV", 1, 11}};
  for (const auto& step : steps) {
    tap(step.button);
    EXPECT_EQ(ranking().getNowPage(), step.page);
    EXPECT_EQ(find("PREV")->isShown(), step.page > 1);
    EXPECT_EQ(find("NEXT")->isShown(), step.page < 3);
    EXPECT_EQ(rowCount(), step.rows);
  }
  rename("Lee");
  EXPECT_EQ(text("MY_NICK"), "Lee");
  EXPECT_EQ(ranking().getNowPage(), 2);
  pressBack();
  EXPECT_FALSE(popup<PopupPageRanking>());
}

TEST_F(RankingTest, TheArrowShowsWhichWayTheOwnRankWent) {
  postSeason(Board::EVENT_RACE, 29'500'000);
  open<PopupPageRanking>(Board::EVENT_RACE);
  const struct {
    int64_t score;
    const char* row;
    std::string arrow;
  } moves[] = {{40'000'000, "USER_0", "decline.png"},
               {40'000'001, "USER_0", ""},
               {28'500'000, "USER_2", "rank_rise.png"}};
  for (const auto& move : moves) {
    postSeason(Board::EVENT_RACE, move.score);
    tap("VIEW_MY_RANK");
    const auto* arrow = find(move.row)->children().front()->find<Sprite>("ARROW");
    EXPECT_EQ(arrow->isVisible(), !move.arrow.empty());
    EXPECT_TRUE(arrow->picture().ends_with(move.arrow));
  }
}

TEST_F(RankingTest, TheFirstGoodReplyDrawsWhateverAskedForIt) {
  http.always = nullptr;
  open<PopupPageRanking>(Board::EVENT_RACE);
  answer(R"({"_result":2})");
  EXPECT_TRUE(shows(ui::text("t_ui_error_6")));
  closePopup();
  tap("TOP_USER_0");
  tap("VIEW_MY_RANK");
  answer(R"({"_ranklist":[{"rank":2,"nick":"{#red:B}","score":1.5e3},{"rank":1,"nick":"A"}],"_top_rank":[
      {"rank":4,"nick":"Fourth"},{"rank":1,"nick":"%s","skin":999},{"rank":2,"costume":"-1,9999"},{"rank":3}]})");
  EXPECT_EQ(rowCount(), 2);
  EXPECT_TRUE(shows("{#red:B}"));
  EXPECT_TRUE(shows("1.5A"));
  EXPECT_TRUE(shows("%s"));
  EXPECT_FALSE(shows("Fourth"));

  tap("VIEW_MY_RANK");
  answer("", 500);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_EQ(rowCount(), 2);
}

// --- The raid --------------------------------------------------------------------------------------------

TEST_F(RankingTest, TheRaidOpensOnTheOwnTierAndOffersTheOthers) {
  postSeason(Board::RAID, 18'500'000);
  open<PopupTierRanking>(Board::RAID);
  EXPECT_EQ(lastTierAndPage(), std::pair(0, 0));
  EXPECT_EQ(text("MY_RANK"), "13");
  EXPECT_EQ(ranking().getMyRankInfoFromLocalType(Board::RAID)->getPercentage(), 39);
  EXPECT_EQ(pictureOf("MY_TIER"), "Assets/icon/icon_tier_04.png");
  EXPECT_EQ(pictureOf("ICON"), "Assets/icon/icon_tier_04.png");
  EXPECT_TRUE(shows("18,500,000"));
  EXPECT_TRUE(shows("30.0B"));
  tap("TIER_DROP_DOWN");
  picture("raid");

  tap("TIER_1");
  EXPECT_EQ(rowCount(), 2);
  EXPECT_FALSE(find("TIER_PANEL") && find("TIER_PANEL")->isVisible());
  tap("TIER_DROP_DOWN");
  tap("VIEW_ALL");
  EXPECT_EQ(pictureOf("ICON"), "Assets/icon/icon_tier_00.png");
  tap("NEXT");
  picture("all");
  EXPECT_EQ(lastTierAndPage(), std::pair(0, 2));
  EXPECT_EQ(rowCount(), 11);
  tap("VIEW_MY_RANK");
  EXPECT_EQ(lastTierAndPage(), std::pair(4, 0));
  EXPECT_EQ(rowCount(), 6);
}

TEST_F(RankingTest, TheTierRankingCanShowTheFloorsButHasNoPagesOfThem) {
  open<PopupTierRanking>(Board::HIGH_FLOOR);
  EXPECT_TRUE(shows("161,678F"));
  EXPECT_EQ(text("MY_RANK"), "25");
  const size_t before = http.requests.size();
  for (const char* button : {"VIEW_MY_RANK", "TIER_DROP_DOWN", "TIER_1"}) tap(button);
  EXPECT_EQ(http.requests.size(), before);
}

TEST_F(RankingTest, ANewSeasonEmptiesOnlyItsOwnBoard) {
  for (const Board board : {Board::RAID, Board::EVENT_RACE}) postSeason(board, 1);
  server().with(me(), [](Call& call) {
    rankings::resetSeason(call, Board::RAID);
    EXPECT_EQ(rankings::standings(call, Board::EVENT_RACE).size(), 31u);
  });
  open<PopupTierRanking>(Board::RAID);
  EXPECT_EQ(rowCount(), 0);
  EXPECT_FALSE(find("hero"));
  EXPECT_EQ(pictureOf("MY_TIER"), "Assets/icon/icon_tier_06.png");
}

}  // namespace
