/*
 * Drives an event in which the player climbs a ladder of their own and also helps with shared
 * missions, from the popups down to the server's answers. The helpers act as a player would, with
 * revivals, missions and runs, and then fetch the new counts, because the manager learns its
 * levels from a refresh. A claim goes through the manager, and the next level to ask for is read
 * back from it. One test plays two rounds to the end, while others use prepared tables and replies
 * for the edge cases.
 */
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/save/DataManager.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/seasonal/cooperation/Popup7th.h"
#include "game/seasonal/cooperation/Popup7thInformation.h"
#include "server/seasonal/Cooperation.h"
#include "tests/seasonal/EventTest.h"

namespace {

class CooperationTest : public EventTest {
 protected:
  static Event7thManager& manager() { return *Event7thManager::getInstance(); }

  void joinAndOpen() {
    // This count lets the player in. Without it, as in the first test, the same press opens
    // Popup7thInformation instead.
    DataManager::setHistoryData(E_HISTORY_DATA::PRISON_COUNT, 1);
    enterOnFloor(300);
    open("EVENT_7TH");
  }
  void refresh() {
    manager().requestInfo(nullptr);
    step();
  }
  void revive(int times) {
    for (int i = 0; i < times; ++i) manager().requestUpdate(cooperation::revivals, nullptr);
    step();
  }
  // Does one more of each thing than a day counts: 3 of the 4 revivals, 8 of the 9 missions and 10
  // of the 11 runs. With 1 further point that makes 22 a day, so ten days give 220.
  void doAllOfADay() {
    revive(4);
    finishMissions(9);
    setBalance(E_ITEMS::PRISON_HEART, 11);
    for (int run = 0; run < 11; ++run) ask("/v16/result", R"("_heart":0)");
    refresh();
  }
  // The reply comes during step, while the captured local still exists. The refresh then moves the
  // manager's level on, which claimAll needs in order to ask for the next one.
  bool claim(int type, int level) {
    bool succeeded = false;
    manager().requestReward(type, level, [&](bool success, int, std::string) { succeeded = success; });
    step();
    refresh();
    return succeeded;
  }
  // The number of levels that the server pays, the personal ones first.
  int claimAll() {
    // Each loop ends at the first refusal. The own ladder goes first because the shared rewards
    // wait for its level 1.
    int claimed = 0;
    while (claim(cooperation::personalLadder, manager().getPersonalLevel() + 1)) ++claimed;
    for (const InfoEvent7th* mission : manager().getListCoopInfo()) {
      while (claim(mission->getType(), manager().getCoopLevel(mission->getType()) + 1)) ++claimed;
    }
    return claimed;
  }
};

TEST_F(CooperationTest, WhoCannotJoinIsToldWhatHeNeeds) {
  goToDay(1);
  enterOnFloor(300);
  open("EVENT_7TH");
  ASSERT_TRUE(popup<Popup7thInformation>());
  picture("information");
  EXPECT_TRUE(shows("The top prize of the festival:\nCaped Champion\n(Damage +10%)"));
  choose("t_ui_confirm");
  EXPECT_FALSE(popup<Popup7thInformation>());

  goToDay(12);
  open("EVENT_7TH");
  EXPECT_TRUE(shows(ui::text("t_ui_evt_welcome_over")));
}

TEST_F(CooperationTest, WalkFromTheOwnLadderToASharedReward) {
  goToDay(2);
  revive(3);
  finishMissions(2);
  joinAndOpen();
  picture("missions");
  EXPECT_TRUE(shows("48/24\n100%"));

  open("CLAIM_1");
  EXPECT_TRUE(shows("First claim the reward of level 1 on your own ladder."));
  choose("t_ui_confirm");
  const int before = gems();
  open("CLAIM_PERSONAL");
  EXPECT_TRUE(find("TICK_1"));
  EXPECT_FALSE(find("TICK_2"));
  run(3);
  open("CLAIM_1");
  EXPECT_EQ(gems(), before + 50 + 40);
  // Level 1 used up 24 of the 48, so 24 of the 36 for level 2 remain, and 66.67 is cut to 66.
  EXPECT_TRUE(shows("24/36\n66%"));
  run(3);
  open("CLAIM_1");
  // The press before the own claim and the last one, at 24 of 36, sent nothing.
  EXPECT_EQ(http.sentTo("/event/cooperative/reward").size(), 2u);
  picture("claimed");

  goToDay(14);
  open("CLAIM_2");
  EXPECT_TRUE(shows(ui::text("t_ui_error_6")));
  choose("t_ui_confirm");
  EXPECT_FALSE(popup<Popup7th>());
}

TEST_F(CooperationTest, OnePlayerWinsAllAndTheNextRoundBeginsAnew) {
  for (const int round : {0, 28}) {
    goToDay(round);
    refresh();
    // In the second pass this shows that the levels claimed in the first round are gone.
    EXPECT_EQ(manager().getPersonalLevel(), 0);
    EXPECT_EQ(claimAll(), 0);
    for (int day = 0; day < 10; ++day) {
      goToDay(round + day);
      doAllOfADay();
    }
    EXPECT_EQ(manager().getPersonalCount(), 10 * (3 + 8 + 10 + 1));

    goToDay(round + 13);
    doAllOfADay();
    EXPECT_EQ(manager().getPersonalCount(), 220) << "nothing counts in the closing phase";
    const int before = gems();
    // Ten levels of the own ladder, and five for each of four shared missions.
    EXPECT_EQ(claimAll(), 10 + 4 * 5);
    EXPECT_TRUE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(4));
    EXPECT_EQ(gems() - before, round == 0 ? 1170 : 1170 + 300) << "gems take the place of the owned skin";
    EXPECT_FALSE(claim(cooperation::revivals, 5));
  }
  // At noon of the last day 12 hours are left. This minute and the seconds of entering bring that
  // just below 11 h 59 min, so 58 is shown.
  run(60);
  joinAndOpen();
  picture("closing");
  EXPECT_TRUE(shows("Ends in 0 d 11 h 58 min"));
  EXPECT_FALSE(find<MenuItem>("CLAIM_PERSONAL")->isEnabled());
}

TEST_F(CooperationTest, TheSamplesAloneStopShortOfTheLastLevel) {
  goToDay(13);
  refresh();
  ASSERT_FALSE(manager().getListCoopInfo().empty());
  for (const InfoEvent7th* mission : manager().getListCoopInfo()) {
    const auto levels = manager().getListCoopInfo(mission->getType());
    // The index needs at least two levels, as the unsigned subtraction would wrap for a single
    // one.
    EXPECT_TRUE(manager().isCoopReached(*levels[levels.size() - 2]));
    EXPECT_FALSE(manager().isCoopReached(*levels.back()));
    EXPECT_FALSE(claim(mission->getType(), 1)) << "he hasn't helped";
  }
}

TEST_F(CooperationTest, EachListedMissionShowsItsNextLevel) {
  setTable(E_TABLE::EVENT_CO_MISSION, R"([{"type":1,"level":1,"pnt_cnt":10},{"type":1,"level":2,"pnt_cnt":30},
      {"type":2,"level":1,"pnt_cnt":5},{"type":3,"level":1,"pnt_cnt":9}])");
  manager().setLoad();
  // Type 9 has no row in the table and type 3 isn't in the reply, so two missions remain. Type 1
  // has claimed level 1 and shows level 2, from 10 to 30, where a count of 4 gives 0 percent and
  // not less. Type 2 has no further level and stays on the claimed one, where 99 of 5 stops at
  // 100.
  answerAllWith(R"({"_result":1,"_total_count":7,
      "_mission_info_list":[{"type":9,"count":1},{"type":2,"count":99},{"type":1,"count":4}],
      "_reward_info_list":[{"type":1,"level":1},{"type":2,"level":1},{"type":101,"level":3}]})");
  refresh();
  const auto shown = manager().getListCoopInfo();
  ASSERT_EQ(shown.size(), 2u);
  EXPECT_EQ(shown[0]->getPointCountMin(), 10);
  EXPECT_EQ(shown[0]->progressAt(4).percent(), 0);
  EXPECT_EQ(shown[1]->getPointCountMin(), 0);
  EXPECT_EQ(shown[1]->progressAt(99).percent(), 100);
  EXPECT_FALSE(manager().isCoopReached(*shown[1]));

  answerAllWith(R"({"_result":2})");
  refresh();
  EXPECT_TRUE(manager().getListCoopInfo().empty());
  // The failed reply empties the missions but keeps the personal level, which came from the entry
  // of type 101.
  EXPECT_EQ(manager().getPersonalLevel(), 3);
}

}  // namespace
