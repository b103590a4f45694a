/*
 * Drives PrisonManager with hand-written replies and checks what it stores, what it sends and what
 * it tells its callbacks. A test lets the manager send a request, answerLast feeds a body to the
 * newest one and steps so that it is handled, and getters or the fields of a later request show
 * the outcome. The manager is a singleton, so what one reply sets stands until something changes
 * it, and the order of the replies within a test matters.
 */
#include "game/prison/PrisonManager.h"

#include <gmock/gmock.h>

#include "game/core/UtilsDate.h"
#include "game/core/tables/ParameterManager.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

using testing::ElementsAre;

PrisonManager& prison() {
  return *PrisonManager::getInstance();
}

// The test answers by hand.
class PrisonManagerTest : public GameTest {
 protected:
  PrisonManagerTest() {
    useGamePackage();
    logIn();
    setTable(E_TABLE::ITEMS, R"([{"idx":2,"type":"ITEM"},{"idx":22,"type":"ITEM"}])");
    // Row 9 asks for version 999.0.0 and stays out of the list, so places 1 to 3 are quests 5, 6
    // and 7. Replies name quests by these places (_q1), result requests by idx (_q5).
    const std::string quests = R"([{"idx":9,"type":1,"type_count":1,"version":"999.0.0"},
        {"idx":5,"type":1,"type_count":3,"name_key":"t_prison_hell_quest"},
        {"idx":6,"type":2,"type_count":100,"name_key":"t_prison_hell_quest"},
        {"idx":7,"type":2,"type_count":10,"name_key":"t_prison_hell_quest"}])";
    setTable(E_TABLE::PRISON_QUEST, quests);
    setTable(E_TABLE::PRISON_HELL_QUEST, quests);
  }
  void answerLast(const std::string& body) {
    http.answer(http.requests.size() - 1, body);
    step();
  }
  void inform(int type, const std::string& members) {
    prison().requestInfo(type);
    answerLast(R"({"_available":true,)" + members + "}");
  }
  std::vector<int> questStates() const {
    // The default of -1 tells an absent field from a state of 0.
    const Json fields = http.last().fields();
    return {fields["_q5"].toInt(-1), fields["_q6"].toInt(-1), fields["_q7"].toInt(-1)};
  }
};

TEST_F(PrisonManagerTest, InformationNamesQuestsByPlaceAndResultsByNumber) {
  inform(1, R"("_kill":40,"_count":1,"_q1":0,"_q2":0,"_q3":1)");
  EXPECT_EQ(prison().getListQuestDefault()[0]->count, 1);
  EXPECT_EQ(prison().getListQuestDefault()[1]->count, 40);
  EXPECT_EQ(prison().getListQuestHell()[0]->name, "Fight through circle 5 of hell");

  // One run and two skipped ones reach the 3 of quest 5, giving 1. The 40 kills miss the 100 of
  // quest 6, giving 0. Quest 7 came in as 1 and goes out as 2.
  prison().requestDefaultResultSkip(false, 2);
  EXPECT_EQ(http.last().fields()["_heart"].toInt(), 2);
  EXPECT_THAT(questStates(), ElementsAre(1, 0, 2));

  // The skip was never answered, so the count is still 1 and this run makes it 2 of 3: quest 5 is
  // at 0 again. Kills are 40 + 70 = 110, enough for quest 6.
  prison().setDungeonKillAdd(70);
  prison().requestDefaultResult(false);
  EXPECT_EQ(http.last().fields()["_kill"].toInt(), 110);
  EXPECT_THAT(questStates(), ElementsAre(0, 1, 2));
}

TEST_F(PrisonManagerTest, HellLeavesTheUpperPrisonsValuesAlone) {
  inform(1, R"("_ticket":3,"_kill":40,"_coin":8)");
  // The monster follows _kill_h, 15000 + 7. The _kill of 1 must not replace the stored 40, nor may
  // the absent _ticket and _coin clear the 3 and the 8.
  inform(2, R"("_kill":1,"_kill_h":7,"_hp_h":"55","_helltrium":12)");
  EXPECT_EQ(prison().getMonsterIndex(), 15007);
  EXPECT_EQ(prison().getDungeonHp(), "55");
  EXPECT_EQ(prison().getTicketCount(), 3);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "8");
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL), 40);

  prison().requestInfo(1, true);
  answerLast(R"({"_available":false,"_kill":3})");
  EXPECT_EQ(prison().getMonsterIndex(), 15007);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(PrisonManagerTest, TheKeysOfARunWaitForNoAnswer) {
  UserInfoMoney::getInstance()->setKeyZero();
  prison().setDungeonEarnKey("1234");
  prison().requestDefaultResult(false);
  EXPECT_EQ(UserInfoMoney::getInstance()->getKey(), "1234");
  // The reward is a JSON list inside a JSON string. It alone is added here, 1234 + 100; paying the
  // run's keys a second time would give 2568.
  answerLast(R"({"_resultsuc":true,"_reward":"[{\"idx\":2,\"count\":100}]"})");
  EXPECT_EQ(UserInfoMoney::getInstance()->getKey(), "1334");
}

TEST_F(PrisonManagerTest, OnlyAUsedTicketChangesTheMultiplier) {
  const struct {
    const char* reply;
    std::pair<bool, int> told;
    double ratio;
  } cases[] = {{"broken", {false, -1}, 0},
               {R"({"_result":3,"_event":7})", {false, 3}, 0},
               {R"({"_result":0,"_event":7})", {true, 0}, 0},
               {R"({"_result":1,"_event":2})", {true, 1}, 2}};
  // The used ticket comes last, since its ratio stays in the manager and would spoil the zeros
  // expected of the other rows.
  for (const auto& row : cases) {
    std::pair<bool, int> told;
    prison().requestTicketUse([&](bool succeeded, int code) { told = {succeeded, code}; });
    answerLast(row.reply);
    EXPECT_EQ(told, row.told);
    EXPECT_EQ(prison().getTicketUseRatio(), row.ratio);
  }
}

TEST_F(PrisonManagerTest, ABrokenTicketTableAllowsNoTickets) {
  // An empty table, a maximum of 3 with just two ratios, and ratios without a maximum. The quotes
  // are escaped because the table is a string within the parameter's JSON.
  for (const char* table : {"", R"({\"use_max\":3,\"use_ratio\":[2,3]})", R"({\"use_ratio\":[2]})"}) {
    setTable(E_TABLE::PARAMETER,
             std::string(R"([{"key":"p_ticket_value","value_string":")") + table + "\"}]");
    ParameterManager::getInstance()->setLoad();
    EXPECT_EQ(prison().getTicketUseMax(), 0);
    EXPECT_EQ(prison().getTicketUseIdx(), -1);
  }
}

TEST_F(PrisonManagerTest, TheJellysLevelsStayWithinTheirTables) {
  prison().requestJellyInfo(nullptr);
  answerLast(R"({"_jelly":1,"_lv_time":99,"_lv_double":-4,"_new":20})");
  EXPECT_EQ(prison().getJellyLvTime(), 22);
  EXPECT_EQ(prison().getJellyLvDouble(), 0);
  EXPECT_TRUE(prison().isJellyRewardMax());
  prison().requestJellyInfo(nullptr);
  // Without a jelly, the level and the reward read 0 even though the reply carries 3 and 20.
  answerLast(R"({"_jelly":0,"_lv_time":3,"_new":20})");
  EXPECT_EQ(prison().getJellyLvTime() + prison().getJellyReward(), 0);
}

// The red dots outside the prison have nothing else to go by while nobody asks the server.
TEST_F(PrisonManagerTest, HeartsAndJellyFillUpByTheClock) {
  inform(1, R"("_heart":3,"_heart_max":5,"_heart_time":600)");
  prison().requestJellyInfo(nullptr);
  answerLast(R"({"_jelly":1,"_new":18,"_time":1000})");
  const int64_t start = UtilsDate::getTime();
  // The fourth heart needs the 600 seconds left and the fifth another 900, so 1500 is the first
  // second with all five.
  setTime(start + 600 + 899);
  EXPECT_FALSE(prison().areHeartsFull());
  setTime(start + 600 + 900);
  EXPECT_TRUE(prison().areHeartsFull());
  prison().setHeart(4);
  EXPECT_FALSE(prison().areHeartsFull());
  // 18 of 20 are ready and 1000 of the next 1800 seconds have passed, which leaves 2 * 1800 - 1000
  // = 2600.
  setTime(start + 2 * 1800 - 1001);
  EXPECT_FALSE(prison().isJellyRewardMax());
  setTime(start + 2 * 1800 - 1000);
  EXPECT_TRUE(prison().isJellyRewardMax());
}

TEST_F(PrisonManagerTest, AHubTellsThoseWhoWereThereAndHaveNotLeft) {
  std::string told;
  const char owners[] = "abcd";
  const auto subscribe = [&](int index, std::function<void()> also) {
    prison().subEventInfoTime({&owners[index], [&, index, also] {
                                 also();
                                 told += owners[index];
                               }});
  };
  subscribe(0, [&] { prison().unSubEventInfoTime(&owners[0]); });
  subscribe(1, [&] {
    prison().unSubEventInfoTime(&owners[2]);
    subscribe(3, [] {});
  });
  // b is already subscribed and its first callback must stand: if this one replaced it, c would be
  // told too, and if both were kept, b would be told twice. d joins during the call and has to
  // wait for the next.
  subscribe(1, [] {});
  subscribe(2, [] {});
  prison().invokeEventInfoTime();
  EXPECT_EQ(told, "ab");
}

}  // namespace
