#include <map>

#include "game/core/items/InfoItems.h"
#include "game/player/UserInfoMoney.h"
#include "game/relics/InfoAdventureRelicCollect.h"
#include "tests/relics/RelicTest.h"

namespace {

constexpr int success = 1, unknown = 2, tooFew = 3, notAllowed = 4;

class RelicServerTest : public RelicTest {
 protected:
  // These give the server's code.
  int craft(int core, int count) {
    made.clear();
    relics().requestCraftRelic(
        [this](bool, int code, const Vector<InfoItems*>& items) {
          _code = code;
          for (const InfoItems* item : items) made.push_back(&relic(item->getTypeParams()));
        },
        core, count);
    return answer();
  }
  int levelUp(int idx, int levels) {
    relics().requestRelicLevelUp(keepCode(), idx, levels);
    return answer();
  }
  int grind(int idx, int copies) {
    relics().requestRelicGrind(keepCode(), idx, copies);
    return answer();
  }
  int collect(int idx) {
    relics().requestRewardRelicCollect(keepCode(), idx);
    return answer();
  }
  // Counts the crafted relics by whatever the getter returns; a relic that was crafted twice
  // counts twice.
  std::map<int, int> madeBy(int (InfoAdventureRelic::*what)() const) const {
    std::map<int, int> counts;
    for (const InfoAdventureRelic* one : made) ++counts[(one->*what)()];
    return counts;
  }

  std::vector<const InfoAdventureRelic*> made;

 private:
  AdventureRelicManager::Done keepCode() {
    return [this](bool, int code) { _code = code; };
  }
  // The code goes back to 0 after each reading, so a request whose callback hasn't run gives 0 and
  // not the code of the one before.
  int answer() {
    run(0.05f);
    return std::exchange(_code, 0);
  }

  int _code = 0;
};

// A craft costs 10 cores: 205 can't pay for 21, and 20 leave 5. Each craft gives either a relic at
// level 1 or one more copy, so levels and copies add up to 20.
TEST_F(RelicServerTest, CraftingChargesCoresAndRaisesTheirLevel) {
  giveCores(2, 205);
  EXPECT_EQ(craft(2, 21), tooFew);
  EXPECT_EQ(craft(2, -1), notAllowed);
  EXPECT_EQ(craft(8, 1), unknown);
  ASSERT_EQ(craft(2, 20), success);
  EXPECT_EQ(madeBy(&InfoAdventureRelic::getArea), (std::map<int, int>{{2, 20}}));
  EXPECT_EQ(core(2).getCount(), 5);
  EXPECT_EQ(core(2).getCurrentLv(), 2);
  EXPECT_EQ(core(2).getExp(), 5);
  EXPECT_FALSE(core(1).isActive());

  int held = 0;
  for (const InfoAdventureRelic* one : relics().getListInfoRelic())
    held += one->getCurrentLv() + one->getCount();
  EXPECT_EQ(held, 20);
}

TEST_F(RelicServerTest, EachCraftCountsOnceForTheGuildsMission) {
  constexpr int craftMission = 3;
  giveCores(1, 30);
  ASSERT_EQ(craft(1, 3), success);
  run(0.05f);
  const auto* guild = AdventureManager::getInstance();
  EXPECT_EQ(guild->getInfoMission(E_ADVENTURE_MISSION_TYPE::DAILY, craftMission)->count, 3);
}

TEST_F(RelicServerTest, GradesComeAsTheRateTableSays) {
  giveCores(cores::mystic, 10000);
  ASSERT_EQ(craft(cores::mystic, 1000), success);
  auto grades = madeBy(&InfoAdventureRelic::getGrade);
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ADVT_RELIC_RATE);
  for (const Json& row : *rows) {
    int sum = 0;
    // The rates are parts of 10000, so for 1000 crafts a tenth of each is expected: 6800 would
    // mean about 680. The leeway of 45 allows for chance.
    for (const Json rate : Json::parse(row["rate"].toText())) {
      sum += rate["rate"].toInt();
      if (row["type"].toInt() == cores::mystic)
        EXPECT_NEAR(grades[rate["value"].toInt()], rate["rate"].toInt() / 10, 45);
    }
    EXPECT_EQ(sum, 10000);
  }
  // Every relic has a source.
  for (const InfoAdventureRelic* one : relics().getListInfoRelic())
    EXPECT_TRUE(one->isActive()) << one->getIdx();
}

// One core is enough for area 3 to count as found. Area 1 counts without any, so the 40 relics are
// split between these two.
TEST_F(RelicServerTest, FriendsCoresMakeRelicsOfTheAreasThatWereFound) {
  giveCores(3, 1);
  giveCores(cores::friends, 400);
  ASSERT_EQ(craft(cores::friends, 40), success);
  auto areas = madeBy(&InfoAdventureRelic::getArea);
  EXPECT_EQ(areas[1] + areas[3], 40);
  EXPECT_GT(areas[3], 0);
}

// Of 8 copies the first is the relic itself, which leaves 7. Two levels cost 3, and the remaining
// 4 give 2 bonus cores each, so 5 become 13.
TEST_F(RelicServerTest, CopiesGoIntoLevelsOrAreGround) {
  EXPECT_EQ(levelUp(1, 1), unknown);
  giveCopies(1, 8);
  EXPECT_EQ(levelUp(1, 4), tooFew);
  EXPECT_EQ(levelUp(1, 20), notAllowed);
  EXPECT_EQ(levelUp(1, 2), success);
  EXPECT_EQ(relic(1).getCurrentLv(), 3);
  EXPECT_EQ(relic(1).getCount(), 4);

  giveCores(cores::bonus, 5);
  EXPECT_EQ(grind(1, 5), tooFew);
  EXPECT_EQ(grind(1, 4), success);
  EXPECT_EQ(core(cores::bonus).getCount(), 5 + 4 * 2);
  EXPECT_EQ(relic(1).getCurrentLv(), 3);
  EXPECT_EQ(relic(1).getCount(), 0);
}

TEST_F(RelicServerTest, ACollectionPaysOnceAndOnlyWhenItIsComplete) {
  const int gems = UserInfoMoney::getInstance()->getGem();
  giveCopies(1, 1);
  giveCopies(2, 1);
  EXPECT_EQ(collect(1), tooFew);
  giveCopies(3, 1);
  EXPECT_EQ(collect(1), success);
  EXPECT_EQ(collect(1), notAllowed);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), gems + 30);

  // The server has to remember the claim too, so its list is asked for again.
  relics().setLoadAll();
  relics().requestInfoRelicCollect(nullptr);
  run(0.05f);
  EXPECT_TRUE(relics().getInfoCollect(1)->isActive());
}

}  // namespace
