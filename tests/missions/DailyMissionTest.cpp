/*
 * Checks how daily and weekly missions are counted, uploaded, saved and claimed. A deed raises the
 * counts on the client at once and, apart from the play time, leads to an upload; the server's
 * lists then open missions and settle which count holds. A list belongs to a season: within it the
 * higher count stays, and a new one starts from the server's. The tests write the replies
 * themselves, so a request stays open until it is answered by hand, and step() brings the answer
 * to the manager.
 */
#include "engine/store/Store.h"
#include "game/core/JsonText.h"
#include "game/core/UtilsDate.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

using enum E_DAILY_QUEST;
constexpr auto daily = E_MISSION_RESET_TYPE::DAILY, weekly = E_MISSION_RESET_TYPE::WEEKLY;
constexpr const char* updatePath = "/v1/mission/UpdatemissionCount";
// Rows of the table below. Row 6 has its kind in lower case and doesn't count, and row 7 asks for
// version 99.0.0 and isn't taken in at all. Rows without reset_type are daily.
constexpr int gems = 1, playTime = 2, claims = 3, ore = 4, helltrium = 5, weeklyGems = 11, weeklyClaims = 12;

// The manager alone; the test plays the server.
class DailyMissionTest : public GameTest {
 protected:
  using Outcome = std::pair<bool, int>;

  DailyMissionTest() {
    setTable(E_TABLE::DAILY_WEEKLY_MISSION, R"([
      {"idx":1, "mission_type":"USE_GEM", "mission_complete_count":10},
      {"idx":2, "mission_type":"PLAYTIME_S", "mission_complete_count":600},
      {"idx":3, "mission_type":"QUEST_DAILY_DONE", "mission_complete_count":2},
      {"idx":4, "mission_type":"MINERAL_BUY", "mission_complete_count":5},
      {"idx":5, "mission_type":"HELLTRIUM_GET", "mission_complete_count":5},
      {"idx":6, "mission_type":"use_gem", "mission_complete_count":5},
      {"idx":7, "mission_type":"USE_GEM", "mission_complete_count":5, "version":"99.0.0"},
      {"idx":11, "reset_type":1, "mission_type":"USE_GEM", "mission_complete_count":20},
      {"idx":12, "reset_type":1, "mission_type":"QUEST_WEEKLY_DONE", "mission_complete_count":2}])");
    logIn();
  }

  static ServerMissionManager& missions() { return *ServerMissionManager::getInstance(); }
  static InfoServerMission& mission(int idx) { return *missions().getServerMissionInfo(idx); }
  static int count(int idx) { return mission(idx).getCurrentCount(); }
  ServerMissionManager::Done note() {
    return [this](bool succeeded, int code) { outcomes.emplace_back(succeeded, code); };
  }

  // A reply of that season which lists these missions with their counts.
  static std::string listOf(int season, const std::map<int, int>& counts, int64_t resetTime = 0) {
    JsonText list = JsonText::list();
    for (const auto& [idx, count] : counts)
      list.add(JsonText::object({{"idx", idx}, {"cureent_complete_count", count}}));
    return JsonText::object({{"_season", season}, {"_reset_time", resetTime}, {"_mission_list", list}})
        .text();
  }
  void answerLast(const std::string& body) {
    http.answer(http.requests.size() - 1, body);
    step();
  }
  void fetch(E_MISSION_RESET_TYPE type, const std::string& body) {
    missions().requestInfoMission(note(), type, true);
    answerLast(body);
  }

  std::vector<Outcome> outcomes;
};

TEST_F(DailyMissionTest, ADeedCountsForEveryOpenMissionOfItsKindUpToTheTarget) {
  fetch(daily, listOf(1, {{gems, 8}, {playTime, 0}}));
  missions().setServerMission(USE_GEM, 5);
  // 8 + 5 would be 13 and stops at the target of 10. The weekly mission goes from 0 to 5 though no
  // list has named it yet.
  EXPECT_EQ(count(gems), 10);
  EXPECT_EQ(count(weeklyGems), 5);
  EXPECT_EQ(count(6), 0) << "Its kind is misspelled";
  EXPECT_FALSE(missions().getServerMissionInfo(7));

  const auto sent = http.sentTo(updatePath);
  ASSERT_EQ(sent.size(), 2u);
  const Json list = sent[0].fields()["_mission_list"];
  ASSERT_EQ(list.size(), 2u) << "Only what the server has listed";
  EXPECT_EQ(list[0]["idx"].toInt(), gems);
  EXPECT_EQ(list[0]["count"].toInt(), 10);
  EXPECT_EQ(sent[1].fields()["_reset_type"].toInt(), 1);

  // Added to the 5 so far, this would overflow an int; the count has to end at its target of 20.
  missions().setServerMission(USE_GEM, 2'147'483'647);
  EXPECT_EQ(count(weeklyGems), 20);
  missions().setServerMission(USE_GEM, 1);
  missions().setServerMission(PLAYTIME_S, 1);
  EXPECT_EQ(count(playTime), 1);
  // Two updates come from the first deed and two from the huge one; the last two deeds send
  // nothing.
  EXPECT_EQ(http.sentTo(updatePath).size(), 4u) << "Neither finished missions nor the play time are sent";
}

TEST_F(DailyMissionTest, OreAndHelltriumCountOnlyOnceTheirPlacesAreOpen) {
  // First one below both limits, then on them: 75 and 76, 7999 and 8000. The count ends at 1, so
  // the deed done too early isn't made up for.
  for (const int open : {0, 1}) {
    UserInfo::getInstance()->setEquip(E_PLACE::NORMAL, 75 + open, true);
    DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 7999 + open);
    missions().setServerMission(MINERAL_BUY, 1);
    missions().setServerMission(HELLTRIUM_GET, 1);
    EXPECT_EQ(count(ore), open);
    EXPECT_EQ(count(helltrium), open);
  }
}

TEST_F(DailyMissionTest, TheStageHearsOfARewardOnlyOnceTheMissionsAreOpen) {
  struct Case {
    int special, floor;
    bool isMarked;
  };
  missions().setServerMission(USE_GEM, 10);
  EXPECT_FALSE(missions().isServerMissionCompleteDaily()) << "The server hasn't listed it";
  // Either limit is enough: special mission 38 at floor 119, or floor 120 at special mission 37.
  // With both one short, nothing is marked.
  for (const Case& each : {Case{37, 119, false}, {38, 119, true}, {37, 120, true}}) {
    SpecialMissionManager::getInstance()->setSpecialMissionClear(each.special);
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, each.floor);
    EXPECT_EQ(missions().checkServerMission(), each.isMarked) << each.special << " " << each.floor;
  }
}

TEST_F(DailyMissionTest, WithinASeasonTheHigherCountHoldsAndANewSeasonTakesTheServers) {
  fetch(daily, listOf(1, {{gems, 7}, {playTime, 5}, {99, 1}}));
  fetch(weekly, listOf(1, {{weeklyGems, 7}}));
  fetch(daily, listOf(1, {{gems, 5}, {playTime, 7}}));
  EXPECT_EQ(count(gems), 7);
  EXPECT_EQ(count(playTime), 7);

  // The new season takes 1 in place of 7. The play time isn't in its list, so it falls to 0 and is
  // closed. The weekly missions have a season of their own and keep their count.
  fetch(daily, listOf(2, {{gems, 1}}));
  EXPECT_EQ(count(gems), 1);
  EXPECT_EQ(count(playTime), 0);
  EXPECT_FALSE(mission(playTime).isActivate());
  EXPECT_EQ(count(weeklyGems), 7);
  EXPECT_EQ(Store::text("k_sm_d_s"), "2");
}

TEST_F(DailyMissionTest, AReplyThatNamesNoSeasonChangesNothing) {
  fetch(daily, listOf(1, {{gems, 7}}, 500));
  // One body is readable but has no _season, the other isn't JSON. Either way all three requests
  // must report failure, leave counts and reset time alone and close the loading popup.
  for (const char* body : {R"({"_result":0})", "<html>"}) {
    outcomes.clear();
    fetch(daily, body);
    missions().requestUpdateMission(note(), daily);
    answerLast(body);
    missions().requestMissionReward(&mission(gems), note());
    answerLast(body);
    EXPECT_EQ(outcomes, std::vector<Outcome>(3, {false, 0}));
    EXPECT_EQ(count(gems), 7);
    EXPECT_EQ(count(claims), 0);
    EXPECT_EQ(missions().getResetTime(daily), 500);
    EXPECT_FALSE(PopupLoading::isShow());
  }
}

TEST_F(DailyMissionTest, SavedCountsWaitForTheFirstListOfTheNextRun) {
  fetch(daily, listOf(1, {{playTime, 0}}));
  missions().setServerMission(PLAYTIME_S, 90);
  EXPECT_EQ(
      Saved::text("k_sm_d"),
      R"({"DAILY":[{"id":2,"reset_type":0,"mission_type":4,"complete_count":600,"cureent_count":90}]})");

  // Stands for a new start: the next manager has just what was saved. Its first fetch fails, and
  // the deed after it must not cost the saved 90. The update's reply then serves as the first
  // list: of 1, 30 and 90 the highest holds.
  ServerMissionManager::destroyInstance();
  fetch(daily, "");
  missions().setServerMission(PLAYTIME_S, 1);
  missions().requestUpdateMission(nullptr, daily);
  answerLast(listOf(1, {{playTime, 30}}));
  EXPECT_EQ(count(playTime), 90);

  ServerMissionManager::destroyInstance();
  fetch(daily, listOf(2, {{playTime, 0}}));
  EXPECT_EQ(count(playTime), 0) << "They were yesterday's";
}

TEST_F(DailyMissionTest, TheFirstDeedAfterMidnightCountsForTheNewDayAlone) {
  const int64_t midnight = UtilsDate::getTime() + 100;
  fetch(daily, listOf(1, {{gems, 7}, {playTime, 60}}, midnight));
  // This list has a reset time of 0, which ends nothing: the week's 7 + 1 + 2 makes 10 below.
  fetch(weekly, listOf(1, {{weeklyGems, 7}}));
  setTime(midnight - 1);
  missions().setServerMission(USE_GEM, 1);
  EXPECT_EQ(count(gems), 8);

  // The reset time itself already belongs to the new day: the count is 2, not 8 + 2, before a list
  // of season 2 has come.
  setTime(midnight);
  missions().setServerMission(USE_GEM, 2);
  EXPECT_EQ(count(gems), 2);
  EXPECT_EQ(count(playTime), 0);
  EXPECT_EQ(count(weeklyGems), 10) << "The week goes on";
  EXPECT_EQ(Saved::text("k_sm_d"), R"({"DAILY":[]})");
  // A deed sends the daily update first and the weekly one after it, so the daily one is the last
  // but one.
  const size_t update = http.requests.size() - 2;
  EXPECT_EQ(http.requests[update].fields()["_mission_list"].size(), 0) << "Nothing of yesterday is sent";
  http.answer(update, listOf(2, {{gems, 0}, {playTime, 0}}, midnight + 86400));
  step();
  EXPECT_EQ(count(gems), 2);
  EXPECT_TRUE(mission(gems).isActivate());
}

TEST_F(DailyMissionTest, ADayWithTheHighestNumberEndsToo) {
  const int64_t midnight = UtilsDate::getTime() + 100;
  // Adding 1 to this season would overflow, so the end of the day must not rest on such a sum. If
  // the day went on, the count would be 7 + 2 = 9.
  fetch(daily, listOf(std::numeric_limits<int>::max(), {{gems, 7}}, midnight));
  setTime(midnight);
  missions().setServerMission(USE_GEM, 2);
  EXPECT_EQ(count(gems), 2);
}

TEST_F(DailyMissionTest, AClaimCountsForItsOwnPeriod) {
  fetch(weekly, listOf(4, {{weeklyGems, 20}}));
  EXPECT_TRUE(missions().isServerMissionCompleteWeekly());
  missions().requestMissionReward(&mission(weeklyGems), note());
  EXPECT_EQ(http.last().fields()["_season"].toInt(), 4);
  // is_complete marks the reward as taken, so none waits any more. The claim itself counts as a
  // deed, for the weekly mission here and not for the daily one.
  answerLast(R"({"_season":4, "_mission_list":[{"idx":11, "is_complete":true}]})");
  EXPECT_FALSE(missions().isServerMissionCompleteWeekly());
  EXPECT_EQ(count(weeklyClaims), 1);
  EXPECT_EQ(count(claims), 0);
}

TEST_F(DailyMissionTest, CountingUploadsWithoutHoldingUpThePlayer) {
  const size_t before = http.requests.size();
  missions().setServerMission(USE_GEM, 1);
  EXPECT_EQ(http.requests.size(), before + 2);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(DailyMissionTest, CountingDoesNotTakeAwayTheCallbackOfAScreen) {
  missions().requestUpdateMission(note(), daily);
  // Sends updates of its own while the screen's is still open. The screen must hear its result
  // once, neither lost nor repeated.
  missions().setServerMission(USE_GEM, 1);
  http.answer(listOf(1, {}));
  step();
  EXPECT_EQ(outcomes, std::vector<Outcome>(1, {true, 1}));
}

}  // namespace
