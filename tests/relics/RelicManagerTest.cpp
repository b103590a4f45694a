/*
 * Tests the relic manager by itself, with small tables and the test in the server's place. Each
 * test sends requests, answers them with JSON written on the spot, and then reads levels, effects
 * and red dots from the manager. The fixture sets the tables before it calls setLoadAll(), and the
 * numbers expected below follow from those few rows.
 */
#include "game/adventure/AdventureManager.h"
#include "game/core/JsonText.h"
#include "game/player/UserInfo.h"
#include "game/relics/InfoAdventureRelicCollect.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Relics.h"

namespace {

using Group = E_ADVENTURE_PROPERTY_CALCULATE_TYPE;
using Told = std::vector<std::pair<bool, int>>;

// The manager alone; the test plays the server.
class RelicManagerTest : public GameTest {
 protected:
  RelicManagerTest() {
    setTable(E_TABLE::ITEMS, R"([{"idx":93, "type":"ITEM", "type_server":"ADVT_CORE"}, {"idx":40000}])");
    setTable(E_TABLE::ADVT_RELIC, R"([
        {"idx":1, "area":1, "ability_type":17, "ability_value":2, "ability_increase":0.5},
        {"idx":2, "area":1, "ability_type":35, "ability_value":10},
        {"idx":3, "area":2, "ability_type":46, "ability_value":1},
        {"idx":4, "area":2, "ability_type":55, "ability_value":100},
        {"idx":5, "area":2, "ability_type":58, "ability_value":1000},
        {"idx":6, "version":"99.0.0"}])");
    setTable(
        E_TABLE::ADVT_RELIC_EXP,
        R"([{"lv":1, "exp":1}, {"lv":3, "exp":10}, {"lv":4, "exp":12.5}, {"lv":5, "exp":1}, {"lv":6}, {"lv":7}])");
    setTable(E_TABLE::ADVT_RELIC_COLLECTION, R"([
        {"idx":1, "condition":"[{\"idx\":1,\"lv\":3}]", "property":"[{\"type\":18,\"value\":1},{\"type\":17,\"value\":5}]"},
        {"idx":2, "condition":"[{\"idx\":77,\"lv\":0}]"}])");
    logIn();
    relics.setLoadAll();
  }

  AdventureRelicManager::Done tell() {
    return [this](bool succeeded, int code) { told.emplace_back(succeeded, code); };
  }
  void answer(const std::string& body) {
    http.answer(body);
    step();
  }
  void own(const std::string& list) {
    relics.requestInfoRelic(nullptr);
    answer(R"({"_relic_list":)" + list + "}");
  }

  AdventureRelicManager& relics = *AdventureRelicManager::getInstance();
  Told told;
};

// With levels 4, 2, 1, 1 and 1, relic 3 brings 1 for each of the nine levels, and relic 4 brings
// 100 times the level of its area's core, counted as 1 at first and 3 later. Relic 2 brings 10 for
// each of the six levels in area 1, hence 60.
TEST_F(RelicManagerTest, OwnedRelicsCountTimesTheirCoefficientAndCollectionsApart) {
  EXPECT_FALSE(relics.getInfoRelic(6));
  EXPECT_EQ(relics.getRelicEffectBuffCalculator(Group::DAMAGE), 0);
  own(R"([{"idx":1,"level":4}, {"idx":2,"level":2}, {"idx":3,"level":1}, {"idx":4,"level":1}, {"idx":5,"level":1}])");
  // Nine levels in all, a core that isn't found, and no furniture.
  EXPECT_EQ(relics.getRelicEffectBuffCalculator(Group::DAMAGE), 4 + 9 + 100 + 0);
  EXPECT_EQ(relics.getRelicEffectBuffCalculator(Group::GOLD_PER_SECOND), 60);
  EXPECT_EQ(relics.getRelicEffectBuffCalculator(static_cast<Group>(5)), 0);

  relics.requestInfoCore(nullptr);
  answer(R"({"_core_list":[{"idx":2,"level":3}, {"idx":7}, {"idx":9}]})");
  EXPECT_EQ(relics.getCountActiveAreaCore(), 2);
  // Collection 1 asks for relic 1 at level 3, and it has level 4, so there is something to claim.
  // The reply then lists it as claimed, together with 55, which has no row.
  EXPECT_TRUE(relics.isRelicCollectReddotCondition());
  relics.requestInfoRelicCollect(nullptr);
  answer(R"({"_relic_collection_list":[1, 55]})");
  EXPECT_FALSE(relics.isRelicCollectReddotCondition());
  EXPECT_EQ(relics.getRelicCollectEffect(17), 5);
  EXPECT_EQ(relics.getRelicEffectBuffCalculator(Group::DAMAGE), 4 + 9 + 300);
}

// From level 3 the steps cost 10, 12 (from 12.5) and 1 copies: 21 copies pay for one level, 22 for
// two, and 999 for no more than three, since level 6 has no price and is the last. Level 2 has no
// row and costs nothing.
TEST_F(RelicManagerTest, CopiesPayForLevelsUpToTheLast) {
  const struct {
    int level, copies, levels;
  } cases[] = {{3, 9, 0}, {3, 21, 1}, {3, 22, 2}, {3, 999, 3}, {6, 999, 0}, {2, 0, 1}};
  for (const auto& [level, copies, levels] : cases) {
    own(JsonText::list({JsonText::object({{"idx", 1}, {"level", level}, {"count", copies}})}).text());
    EXPECT_EQ(relics.getRelicLevelupMax(1), levels) << level << " " << copies;
    EXPECT_EQ(relics.isRelicReddotConditionFromArea(1), levels > 0) << level << " " << copies;
  }
  EXPECT_FALSE(relics.isRelicReddotConditionFromArea(2));
}

// Relic 2 adds 10 percent for each level in its area. Two levels turn the base of 10 into 12, and
// once relic 1 reaches level 9 the sum is ten, which doubles the base to 20.
TEST_F(RelicManagerTest, TheLevelOfAnyRelicOfTheAreaRaisesGoldPerSecondAtOnce) {
  EXPECT_EQ(UserInfo::getInstance()->getSecondEarnGoldNormal(false), "10");
  // The list may bring what a lost reply hasn't.
  own(R"([{"idx":1,"level":1}, {"idx":2,"level":1}])");
  EXPECT_EQ(UserInfo::getInstance()->getSecondEarnGoldNormal(false), "12");
  relics.requestRelicLevelUp(tell(), 1, 8);
  EXPECT_EQ(http.last().fields()["_count"].toInt(), 8);
  answer(R"({"_result":1, "_relic_list":[{"idx":1,"level":9}]})");
  EXPECT_EQ(UserInfo::getInstance()->getSecondEarnGoldNormal(false), "20");
}

// A craft with code 3 fails even though a list comes along, and that list is ignored. A claim
// without _result fails with code 0, as does a reply that isn't JSON.
TEST_F(RelicManagerTest, ARefusalOrNoAnswerChangesNothing) {
  relics.requestCraftRelic([this](bool succeeded, int code, const auto&) { tell()(succeeded, code); }, 1, 1);
  answer(R"({"_result":3, "_relic_list":[{"idx":1,"level":1}]})");
  relics.requestRewardRelicCollect(tell(), 1);
  answer(R"({"_relic_collection_list":[1]})");
  relics.requestInfoRelic(tell());
  answer("<html>");
  EXPECT_EQ(told, (Told{{false, 3}, {false, 0}, {false, 0}}));
  EXPECT_FALSE(relics.getInfoRelic(1)->isActive());
  EXPECT_FALSE(relics.getInfoCollect(1)->isActive());
  EXPECT_TRUE(http.sentTo("/adventure/mission/list/7").empty());
}

// The second request replaces the first one's callback, so the first reply reports to the newer
// caller. The second reply has nobody left to tell, but its list still counts, even for relic 88,
// which has no row.
TEST_F(RelicManagerTest, TheFirstReplyGoesToTheNewestCallerAndTheSecondStillCounts) {
  relics.requestInfoRelic([](bool, int) { ADD_FAILURE(); });
  relics.requestInfoRelic(tell());
  answer("{}");
  answer(R"({"_relic_list":[{"idx":88,"level":2}]})");
  EXPECT_EQ(told, (Told{{true, 1}}));
  EXPECT_EQ(relics.getTotalRelicLv(), 2);
}

}  // namespace
