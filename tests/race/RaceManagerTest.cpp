/*
 * Checks what the client works out for a race: speeds, sprints, the order it posts and how failed
 * bets end. deal() turns a short list of entrants into a stat table and a server reply, and the
 * tests then simulate or start the race and read the manager back. The manager is a singleton, so
 * each deal() replaces the field before it. Replies do not come by themselves here: a request
 * stays open until the test calls reply().
 */
#include <gmock/gmock.h>

#include <optional>

#include "tests/race/RaceTest.h"

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

// Without any wisdom nothing is left to luck.
struct Entrant {
  std::string skill{};
  double bet = 0;
  double speed = 7;
  // Left empty, no STAMINA row is dealt, and the horse is tired from the first tick.
  std::optional<double> stamina = 4.5;
  std::optional<double> wisdom{};
};

class RaceManagerTest : public RaceTest {
 protected:
  void SetUp() override {
    RaceTest::SetUp();
    http.always = nullptr;
  }
  // All have a power of 1, lose 2 when tired, and are in an even condition.
  void deal(const std::vector<Entrant>& entrants, double coins = 0) {
    JsonText rows = JsonText::list(), horses = JsonText::list();
    // Rows count from 1 and skins from 11, so lane 1 rides as skin 11 and lane 6 as skin 16. Tests
    // below rely on these numbers.
    int idx = 0, skin = 10;
    for (const Entrant& entrant : entrants) {
      std::vector<int> state;
      const auto give = [&](const char* kind, std::optional<double> value) {
        if (!value) return;
        state.push_back(++idx);
        rows.add(JsonText::object(
            {{"idx", idx}, {"type_name", kind}, {"value", *value}, {"tendency", entrant.skill}}));
      };
      give("SPEED", entrant.speed);
      give("STAMINA", entrant.stamina);
      give("WISDOM", entrant.wisdom);
      give("POWER", 1);
      give("GUTS", -2);
      give("CONDITION", 0);
      if (!entrant.skill.empty()) give("ABILITY", 0);
      horses.add(JsonText::object({{"idx", ++skin}, {"state", state}, {"investment", entrant.bet}}));
    }
    setTable(E_TABLE::EVENT_RACE_STAT, rows.text());
    race().setLoadStat();
    race().requestInfo(nullptr);
    reply(JsonText::object({{"_result", 1}, {"_event_coin", coins}, {"_player_list", horses}}).text());
  }
  std::vector<float> firstSpeeds(int lane) {
    std::vector<float> speeds;
    for (int tick = 1; tick <= 6; ++tick)
      speeds.push_back(race().getInfoHorse(lane)->getSimulateSectionLog(tick)->speed);
    return speeds;
  }
};

TEST_F(RaceManagerTest, StatsSkillsAndNervesSetThePace) {
  // A plain horse starts at 5, gains its power of 1 each tick up to its speed of 7, and is tired
  // from tick 5: 7 - 2 = 5. A nervous one gains 0.5 a tick and is tired from tick 4, where the
  // floor of 4 holds it. With grit the loss is 1 instead of 2.
  const std::vector<float> plain = {5, 6, 7, 7, 5, 5}, nervous = {4.5, 5, 5.5, 4, 4, 4},
                           gritty = {5, 6, 7, 7, 6, 6};
  // The first lane is the one measured; further entrants are there for what they do to it. A
  // sprint adds 2 to a tick, so wisdom 100 turns 5, 6, 7 into 7, 8, 9.
  const struct {
    const char* what;
    std::vector<Entrant> field;
    std::vector<float> speeds;
    // Coins in hand, without the bets. With 1e14 - 10 in hand, the bets of 1 and 9 bring the sum
    // to exactly 1e14, and the first lane is nervous although the other horse is the favourite.
    double coins = 0;
  } cases[] = {
      {"gets going, then tires", {{}}, plain},
      {"no stamina", {{.stamina = {}}}, {5, 5, 5, 5, 5, 5}},
      {"never below 4", {{.speed = 3}}, {4, 4, 4, 4, 4, 4}},
      {"always sprints", {{.wisdom = 100}}, {7, 8, 9, 9, 7, 7}},
      {"smart", {{.skill = "SMART_PLAYER", .wisdom = 90}}, {7, 8, 9, 9, 7, 7}},
      {"grit", {{"SUPER_ GRIT"}}, gritty},
      {"sudden start", {{"SUDDEN_START"}}, {9, 10, 5, 5, 5, 5}},
      {"one more gear, once", {{.skill = "HIGH_SPEED", .stamina = 20}}, {5, 6, 7, 8, 8, 8}},
      {"paces itself", {{"PHYSICAL_CONTROL"}}, {5, 5, 7, 7, 7, 7}},
      {"the first lane copies the last", {{"COPPYCAT"}, {}, {"SUPER_ GRIT"}}, gritty},
      {"a disrupted copycat", {{"COPPYCAT"}, {"DISRUPTER"}, {"SUPER_ GRIT"}}, plain},
      {"a disrupter further off", {{"SUPER_ GRIT"}, {}, {"DISRUPTER"}}, gritty},
      {"the favourite", {{.bet = 9}, {.bet = 8}}, nervous},
      {"an immune favourite", {{"PRESSURE_IMMUNITY", 9}}, plain},
      {"two favourites", {{.bet = 9}, {.bet = 9}}, plain},
      {"any bet of the very rich", {{.bet = 1}, {.bet = 9}}, nervous, 1e14 - 10},
      {"no bet of the very rich", {{}, {.bet = 9}}, plain, 1e14},
  };
  for (const auto& example : cases) {
    SCOPED_TRACE(example.what);
    deal(example.field, example.coins);
    race().requestSimulatingRace();
    EXPECT_THAT(firstSpeeds(1), ElementsAreArray(example.speeds));
  }
}

TEST_F(RaceManagerTest, SomeSkillsSprintInOnePhaseOnly) {
  const auto sprints = [](int lane) {
    InfoEventRaceHorse* horse = race().getInfoHorse(lane);
    return std::vector{horse->isBoost(1, ""), horse->isBoost(2, ""), horse->isBoost(3, "")};
  };
  // Wisdom 0 rules out a sprint by luck. Of the two horses with the skill, the slow one sprints in
  // phase 2, and the one as fast as the rest does not.
  deal({{.skill = "SPEED_CONTROL", .speed = 4, .wisdom = 0},
        {.skill = "SPEED_CONTROL", .wisdom = 0},
        {},
        {},
        {},
        {}});
  race().requestSimulatingRace();
  EXPECT_THAT(sprints(1), ElementsAre(false, true, false));
  EXPECT_THAT(sprints(2), ElementsAre(false, false, false));

  deal({{.skill = "HARD_WORKER", .wisdom = 50}});
  // If wisdom 50 were a plain one in two chance, twenty hits in a row would come about once in a
  // million.
  for (int draw = 0; draw < 20; ++draw) {
    auto* horse = InfoEventRaceHorse::create(1, 1, 0);
    horse->addInfoStat(race().getInfoHorse(1)->getInfoStat("WISDOM"));
    EXPECT_TRUE(horse->isBoost(3, "HARD_WORKER"));
  }
}

TEST_F(RaceManagerTest, TheStartPostsTheOrderWithTiesDecidedByLane) {
  // Speeds of 7 and 7.05 count as a tie, so lane 2 gets rank 3 before the slightly faster lane 3.
  // Likewise lane 1 comes before lane 5.
  deal({{.speed = 4}, {.speed = 7}, {.speed = 7.05}, {.speed = 12}, {.speed = 4}, {.speed = 9}});
  race().requestGameStart(nullptr);
  const Json fields = http.last().fields();
  std::vector<std::pair<double, int>> posted;
  for (const Json placing : fields["_rank_list"])
    posted.push_back({placing["idx"].toDouble(), placing["rank"].toInt()});
  using P = std::pair<double, int>;
  EXPECT_THAT(posted, ElementsAre(P{11, 5}, P{12, 3}, P{13, 4}, P{14, 1}, P{15, 6}, P{16, 2}));
  std::set<int> riders;
  for (const Json skin : fields["_costume_list"]) riders.insert(skin.toInt());
  EXPECT_EQ(riders.size(), 6u);

  EXPECT_FALSE(race().isGameRunning());
  reply(R"({"_result":1,"_event_ticket":2.0})");
  EXPECT_TRUE(race().isGameRunning());
  EXPECT_EQ(race().getTicket(), 2);
  // Its screen went before the result was closed.
  deal({});
  EXPECT_FALSE(race().isGameRunning());
}

TEST_F(RaceManagerTest, GradesCountWithinARunOfRows) {
  // A grade counts up while the type repeats: rows 1 and 2 get 1 and 2, and the SPEED of row 5
  // starts again at 1. ABILITY rows stay at 1 even side by side.
  setTable(E_TABLE::EVENT_RACE_STAT, R"([{"idx":1,"type_name":"SPEED"},{"idx":2,"type_name":"SPEED"},
      {"idx":3,"type_name":"ABILITY"},{"idx":4,"type_name":"ABILITY"},{"idx":5,"type_name":"SPEED"}])");
  race().setLoadStat();
  std::vector<int> grades;
  for (int idx = 1; idx <= 5; ++idx) grades.push_back(race().getInfoRaceStatByIdx(idx)->getGrade());
  EXPECT_THAT(grades, ElementsAre(1, 2, 1, 1, 1));
}

TEST_F(RaceManagerTest, AFailureLeavesTheBetsAndTellsItsCode) {
  deal({{.bet = 5}}, 70);
  // The coins in an error reply must not replace the 70, and a body without a readable result
  // gives code 0.
  for (const auto& [body, code] :
       {std::pair{R"({"_result":2,"_event_coin":1})", 2}, {"{}", 0}, {"<html>", 0}}) {
    std::pair told(true, -1);
    race().requestInvestment([&](bool succeeded, int result) { told = {succeeded, result}; }, 11, 3);
    reply(body);
    EXPECT_EQ(told, std::pair(false, code));
    EXPECT_EQ(race().getCoin(), 70);
    EXPECT_EQ(race().getInvestCount(), 5);
  }
}

TEST_F(RaceManagerTest, TheDrawOfRidersEndsWithTheCatalogue) {
  // With fewer skins than lanes the draw has to stop at the two there are, each taken once.
  setTable(E_TABLE::SKIN_LIST, R"([{"idx":4},{"idx":7}])");
  CostumeSkinManager::getInstance()->setLoadSkinList();
  EXPECT_THAT(EventRaceManager::getListRandomSkinIdx(), testing::UnorderedElementsAre(4, 7));
}

}  // namespace
