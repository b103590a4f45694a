/*
 * Runs the guild's manager against the real server code and tables, and checks the rules of runs,
 * claims, friends, missions and levels on both sides. The helpers turn a request into the code of
 * its answer, and time is moved by hand. Changes made directly on the server reach the manager
 * with the next fetch() or reply, so helpers such as beLevel() fetch at their end. The last test
 * goes through the tables themselves and looks for entries that a player could never reach or
 * read.
 */
#include <gmock/gmock.h>

#include <set>

#include "game/adventure/AdventureManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "server/social/People.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Coins.h"

namespace {

constexpr int hour = 3600, day = 24 * hour;
// Codes of the server's answers: done for success, notNow for a request that is refused in the
// present state.
constexpr int done = 1, notNow = 4;
constexpr auto daily = E_ADVENTURE_MISSION_TYPE::DAILY, weekly = E_ADVENTURE_MISSION_TYPE::WEEKLY;

// The guild's manager with the real tables and server. Each request gives the code of its answer.
class GuildServerTest : public GameTest {
 protected:
  void SetUp() override {
    readyToPlay();
    relics().setLoadAll();
    fetch();
  }

  // Gives -1 if no answer came. The callback writes into a local variable, so the answer has to
  // arrive within the run() below.
  int ask(const std::function<void(AdventureManager::Done)>& request) {
    int answer = -1;
    request([&answer](bool, int code) { answer = code; });
    run(0.1f);
    return answer;
  }
  void fetch() {
    ask([](auto then) { guild().requestInfo(then); });
  }
  void beLevel(int level) {
    give::guildLevel(server(), level);
    fetch();
  }
  int send(int party, int area, int stage, const InfoAdventureFriend* helper = nullptr) {
    return ask([=](auto then) {
      guild().requestAdventureRunning(then, guild().getInfoStage(area, stage), party,
                                      helper ? helper->getUseridx() : -1,
                                      helper ? helper->getPlatform() : "");
    });
  }
  int borrow(size_t place, int area, int stage) {
    // The place counts in the manager's list of friends, so befriend() has to come first. The
    // party's number is taken from the friend's record.
    const InfoAdventureFriend* helper = guild().getListFriend()[place];
    return send(helper->getPartyIdx(), area, stage, helper);
  }
  int claim(int party, bool isFriend = false) {
    return ask([=](auto then) { guild().requestAdventureReward(then, party, isFriend); });
  }
  int skip(int coins) {
    return ask([=](auto then) {
      guild().requestAdventureTimeReduction(then, guild().getInfoParty(1)->getInfoStage(), coins);
    });
  }
  // Moves the clock exactly to the end of the run, which is enough for the server to accept the
  // claim. A failed ASSERT leaves this helper but not the test that called it.
  void explore(int area, int stage) {
    ASSERT_EQ(send(1, area, stage), done);
    setTime(guild().getInfoParty(1)->getEndTime());
    ASSERT_EQ(claim(1), done);
  }
  void post(const std::string& path, std::initializer_list<std::pair<const char*, int>> fields) {
    // Goes past the guild's manager, which learns of the result only from a later reply.
    TovHttpNew request = TovHttpNew::ofPlayer(path);
    for (const auto& [name, value] : fields) request.setData(name, value);
    request.send();
    step();
  }
  // The newest sample players, whose guilds are far on.
  void befriend(int count) {
    std::vector<int> everybody;
    server().with(0, [&](Call& call) { everybody = people::all(call); });
    // Counts from the back of the list, where the newest players stand, and asks each of them for
    // friendship.
    for (int i = 0; i < count; ++i) post("/v1/user/friend/request", {{"_friend", everybody.rbegin()[i]}});
    fetch();
  }

  void letPass(int seconds) { setTime(UtilsDate::getTime() + seconds); }
  static int64_t secondsLeft() { return guild().getInfoParty(1)->getEndTime() - UtilsDate::getTime(); }
  static int cores(int kind) { return relics().getInfoCore(kind)->getCount(); }
  // What the table has for a stage, before all effects.
  static int listed(int area, int stage, int item) {
    for (const InfoItems* reward : guild().getInfoStage(area, stage)->getListReward()) {
      if (reward->getIdx() == item) return TovUtils::toInt(reward->getCount());
    }
    // An item that the stage does not give counts as none.
    return 0;
  }
  static AdventureManager& guild() { return *AdventureManager::getInstance(); }
  static AdventureRelicManager& relics() { return *AdventureRelicManager::getInstance(); }
};

TEST_F(GuildServerTest, TheFirstRunPaysForTheRestOfTheTutorial) {
  EXPECT_EQ(guild().getLevel(), 0);
  // The tutorial lists all stages of the area, and must not lead to a long one.
  for (const InfoAdventureStage* stage : guild().getInfoMap(1)->getListStage())
    EXPECT_EQ(stage->isOpen(), stage->getIdx() == 0);
  ASSERT_EQ(send(1, 1, 0), done);
  EXPECT_EQ(claim(1), notNow);
  // The server is asked to send the first run while it is already out. The level has to stay 0, or
  // the guild would be paid twice for the same run.
  server().with(AccountManager::getInstance()->getUserIdx(), guild::sendFirstRun);
  fetch();
  EXPECT_EQ(guild().getLevel(), 0) << "Its claim will bring the same";
  letPass(10);
  EXPECT_EQ(claim(1), done);
  EXPECT_EQ(guild().getLevel(), 1);
  // The first claim brings exactly what ten crafts of the first relic cost, so the tutorial can go
  // on without another run.
  EXPECT_EQ(cores(1), relics().getCraftPrice(1, 10));
  EXPECT_EQ(ask([](auto then) { guild().requestFurnitureUpgrade(then, 1); }), done);
  EXPECT_TRUE(guild().getInfoStage(1, 1)->isOpen());
  letPass(day);
  // Unlike the other stages, stage 0 does not come back on the next day.
  EXPECT_EQ(send(1, 1, 0), notNow);
}

TEST_F(GuildServerTest, AStageIsExploredOnceADayForATicket) {
  // The sums below compare with this count: the two runs that set out cost a ticket each, and the
  // refused ones cost nothing.
  const int tickets = guild().getTicket();
  explore(1, 1);
  EXPECT_TRUE(guild().getInfoStage(1, 1)->isComplete());
  EXPECT_EQ(send(1, 1, 1), notNow);
  EXPECT_EQ(send(1, 1, 2), done);
  EXPECT_EQ(send(1, 1, 3), notNow) << "The party is out";
  EXPECT_EQ(send(2, 1, 2), notNow) << "The stage is taken";
  EXPECT_EQ(send(4, 1, 3), notNow) << "There is no such party";
  EXPECT_EQ(guild().getTicket(), tickets - 2);
  // Party 2 and stage 3 are both free, so with the balance at 0 the missing ticket is the one
  // reason left for a refusal.
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().setBalance(E_ITEMS::ADVENTURE_TICKET, 0); });
  EXPECT_EQ(send(2, 1, 3), notNow);

  setTime(guild().getResetTime());
  fetch();
  EXPECT_EQ(guild().getTicket(), tickets);
  // The run of the day before can still be claimed after the reset. It does not use up the stage
  // for the new day, so the same stage can be sent again at once.
  EXPECT_EQ(claim(1), done);
  EXPECT_EQ(send(1, 1, 2), done) << "That run was yesterday's";
  EXPECT_EQ(send(2, 1, 1), done);
}

TEST_F(GuildServerTest, FurnitureCrewAndAbilitiesShortenARunAndRaiseItsPay) {
  beLevel(20);
  for (int furniture = 3; furniture <= 6; ++furniture) give::furnitureLevel(furniture, 10);
  for (const InfoAdventureParty* party : guild().getListParty()) {
    // Party 1's members get level 2, party 2's level 4 and so on, so that an effect taken from the
    // wrong party changes the sums.
    for (InfoAdventureMember* member : party->getListMemeber()) member->setCurrentLv(2 * party->getIdx());
  }
  // The run goes to area 3, so the ability for area 7 must add nothing. It is left out of the
  // expected cores below.
  const int types[] = {guildProperty::areas3And5, guildProperty::area7, guildProperty::extraCount};
  for (size_t slot = 0; slot < std::size(types); ++slot) {
    guild().getListPartyAbility(1)[slot]->setIdx(types[slot]);
    guild().getListPartyAbility(1)[slot]->setGrade(5);
  }
  const auto total = [](int type) { return guild().getAdventureTotalEffect(type, 1, true); };
  const auto raised = [](int count, double percent) {
    // The fraction is cut: 7 raised by 50 percent is 10, not 10.5 or 11. The percentages are added
    // up before this, so the cut happens once.
    return static_cast<int>(count * (100 + percent) / 100);
  };

  const InfoAdventureStage* stage = guild().getInfoStage(3, 5);
  ASSERT_EQ(send(1, 3, 5), done);
  // A saving of 25 percent is passed as -25 and leaves 75 percent of the listed time. One second
  // of difference is allowed.
  EXPECT_NEAR(secondsLeft(), raised(stage->getTime(), -guild().getEffectDecreseTime(1, true)), 1);
  letPass(day);
  ASSERT_EQ(claim(1), done);
  // The server comes to the sums that the party's bonuses show.
  using namespace guildProperty;
  // The percentages for all areas and for areas 3 and 5 are added together and applied once. The
  // extra count comes on top and is not raised itself.
  EXPECT_EQ(cores(3), raised(listed(3, 5, 93), total(allAreas) + total(areas3And5)) +
                          static_cast<int>(total(extraCount)));
  EXPECT_EQ(UserInfo::getInstance()->getMineMineralCount(4), raised(listed(3, 5, 102), total(minerals)));
  EXPECT_EQ(UserInfoMoney::getInstance()->getPoint(), raised(listed(3, 5, 7), total(points)));
  EXPECT_EQ(guild().getExp(), raised(stage->getExp(), total(experience)));
  // Guards the test itself: if the effects were all 0, the sums above would agree without showing
  // anything.
  EXPECT_GT(cores(3), listed(3, 5, 93) * 3 / 2);
}

TEST_F(GuildServerTest, AClaimShowsTheCoresThatItBringsAndAddsThemToTheOthers) {
  explore(1, 0);
  // The cores of the first run make before greater than 0. Without them the amount found and the
  // new total would have the same text, and the last two checks would contradict each other.
  const int before = cores(1), found = listed(1, 5, 93);
  run(4);
  explore(1, 5);
  run(1.5f);
  EXPECT_EQ(cores(1), before + found);
  const auto countText = [](int count) {
    // The count is written by the same item code as on the screen, so the test does not depend on
    // how numbers are shortened.
    InfoItems* item = ItemsManager::getInstance()->getItems(E_ITEMS::ADVENTURE_CORE);
    item->setCount(count);
    return item->getCountText();
  };
  EXPECT_TRUE(shows(countText(found)));
  EXPECT_FALSE(shows(countText(before + found)));
}

TEST_F(GuildServerTest, CoinsBuyHalfHoursButNoMoreThanAreLeft) {
  const int price = guild().getSettingInt("advt_time_skip_cost", 0);
  // The purse holds five half hours. Six are refused for lack of coins, and none at all is refused
  // too.
  give::costumeCoins(server(), 5 * price);
  ASSERT_EQ(send(1, 1, 5), done);
  EXPECT_EQ(skip(0), notNow);
  EXPECT_EQ(skip(6 * price), notNow);
  EXPECT_EQ(skip(2 * price), done);
  // Two half hours were taken from a run of four hours.
  EXPECT_NEAR(secondsLeft(), 3 * hour, 2);
  letPass(2 * hour + 60);
  // 59 minutes are left, which is two half hours, so only two of the three offered are charged. Of
  // the five prices held, 5 - 2 - 2 = 1 remains.
  EXPECT_EQ(skip(3 * price), done);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), std::to_string(price));
  EXPECT_TRUE(guild().isAdventureComplete());
  EXPECT_EQ(claim(1), done);
}

TEST_F(GuildServerTest, NoLevelIsPassedOverAndTheHighestIsTheLast) {
  beLevel(1);
  explore(7, 5);
  // The run's experience would be enough for more, but a claim raises the guild by one level. What
  // exceeds the need of level 1 is kept as experience.
  EXPECT_EQ(guild().getLevel(), 2);
  EXPECT_EQ(guild().getExp(),
            guild().getInfoStage(7, 5)->getExp() - guild().getInfoTamrinLevel(1)->getTotalEXP());
  beLevel(guild().getMaxLevel());
  explore(7, 4);
  EXPECT_EQ(guild().getLevel(), guild().getMaxLevel());
}

TEST_F(GuildServerTest, ThreeFriendsADayLendTheirPartiesOneAfterTheOther) {
  befriend(4);
  ASSERT_EQ(guild().getListFriend().size(), 4u);
  // The first friend is asked before the guild has the level for it; the same call is accepted
  // once beLevel(10) is done.
  EXPECT_EQ(borrow(0, 1, 1), notNow) << "The guild is too young";
  beLevel(10);
  const int tickets = guild().getTicket();
  for (const int place : {0, 1, 2}) {
    ASSERT_EQ(borrow(place, 1, place + 1), done);
    // While one friend's party is out, the fourth friend cannot be asked. After the claim the same
    // friend is refused too, as he has helped on this day.
    EXPECT_EQ(borrow(3, 1, 5), notNow);
    letPass(2 * hour);
    ASSERT_EQ(claim(guild().getListFriend()[place]->getPartyIdx(), true), done);
    EXPECT_TRUE(guild().getListFriend()[place]->isAdventure());
    EXPECT_EQ(borrow(place, 1, 5), notNow);
  }
  // No borrowed party is out any more, so it is the limit of three a day that refuses the fourth
  // friend.
  EXPECT_EQ(borrow(3, 1, 5), notNow);
  EXPECT_EQ(guild().getDailyFriendCount(), 3);
  EXPECT_EQ(guild().getTicket(), tickets);
  // Borrowed parties bring half of the listed cores. Each run is halved and cut by itself, so the
  // sum must not be halved as a whole.
  EXPECT_EQ(cores(1), listed(1, 1, 93) / 2 + listed(1, 2, 93) / 2 + listed(1, 3, 93) / 2);
  // Before the colons only namespaces and types are looked up, so cores::friends is not hidden by
  // the member function cores().
  EXPECT_GE(cores(cores::friends), relics().getCraftPrice(cores::friends, 1));
  letPass(day);
  EXPECT_EQ(borrow(0, 1, 1), done);
}

TEST_F(GuildServerTest, ARunOutlastsItsFriendship) {
  befriend(1);
  beLevel(10);
  ASSERT_EQ(borrow(0, 1, 1), done);
  // Holds the record itself, because the friend disappears from the manager's list before the
  // record is last used.
  const RefPtr<InfoAdventureFriend> helper = guild().getListFriend()[0];
  post("/user/friend/delete", {{"_friend", helper->getUseridx()}});
  // This run also moves the clock on. The claim of the borrowed run follows without any other
  // wait, so stage 2 must not end before stage 1 does.
  explore(1, 2);
  EXPECT_EQ(claim(helper->getPartyIdx(), true), done);
  EXPECT_TRUE(guild().getListFriend().empty());
  letPass(day);
  EXPECT_EQ(send(helper->getPartyIdx(), 1, 1, helper), notNow);
}

TEST_F(GuildServerTest, MissionsAreCountedAndPayOnceInTheirPeriod) {
  // The numbers of three missions in the table: runs sent, relics crafted, and daily missions
  // finished, which is a weekly one.
  constexpr int sending = 1, crafting = 3, dailyMissions = 5;
  const auto take = [this](int idx) {
    return ask([idx](auto then) { guild().requestMissionComplete(then, daily, idx); });
  };
  const auto takeAll = [this] { return ask([](auto then) { guild().requestMissionAllComplete(then); }); };
  explore(1, 0);
  explore(1, 1);
  EXPECT_EQ(guild().getInfoMission(daily, sending)->count, 2);
  // Two runs are counted and the mission needs three. The next run completes it.
  EXPECT_EQ(take(sending), notNow);
  explore(1, 2);
  EXPECT_TRUE(guild().isMissionComplete());
  const int gems = UserInfoMoney::getInstance()->getGem();
  EXPECT_EQ(take(sending), done);
  EXPECT_GT(UserInfoMoney::getInstance()->getGem(), gems);
  EXPECT_EQ(take(sending), notNow);
  // The sending mission has been paid and no other is complete, so taking all of them finds
  // nothing.
  EXPECT_EQ(takeAll(), notNow);

  post("/adventure/MakeAdventureRelic", {{"_idx", 1}, {"_count", 10}});
  EXPECT_EQ(takeAll(), done);
  EXPECT_TRUE(guild().getInfoMission(daily, crafting)->isRewarded);

  // Two daily missions were paid, so the weekly count is still 2 on the next day, while the daily
  // counts start again. Seven more days bring a new week and 0. The first day must not cross the
  // end of the week.
  for (const auto& [days, weeklyCount] : {std::pair(1, 2), {7, 0}}) {
    letPass(days * day);
    fetch();
    EXPECT_EQ(guild().getInfoMission(daily, sending)->count, 0);
    EXPECT_FALSE(guild().getInfoMission(daily, sending)->isRewarded);
    EXPECT_EQ(guild().getInfoMission(weekly, dailyMissions)->count, weeklyCount);
  }
}

TEST_F(GuildServerTest, TheGummyIsGivenFromItsLevelOnAndTheJellyKnowsIt) {
  const auto take = [this] { return ask([](auto then) { guild().requestObtainGummie(then); }); };
  auto* prison = PrisonManager::getInstance();
  beLevel(5);
  EXPECT_EQ(take(), notNow);
  EXPECT_FALSE(prison->isGummy());
  beLevel(6);
  EXPECT_EQ(take(), done);
  EXPECT_TRUE(prison->isGummy());
  // The prison's own information could overwrite what the claim has set, so the gummy is checked
  // once more after its reply.
  prison->requestJellyInfo(nullptr);
  step();
  EXPECT_TRUE(prison->isGummy());
}

// A text or picture that is missing fails the test by itself.
TEST_F(GuildServerTest, EverythingInTheTablesCanBeReachedAndHasItsName) {
  const auto name = [](const char* key, auto... numbers) {
    TextManager::getInstance()->text(SafeFormat::fill(key, numbers...));
  };
  for (InfoAdventureFurniture* furniture : guild().getListFurniture()) {
    // A condition above the guild's highest level would make the last level of the furniture
    // impossible to reach.
    EXPECT_LE(furniture->getLevelupCondition(furniture->getMaxLv()), guild().getMaxLevel());
    // The furniture is raised before the other loops, which expect every member and stage to be
    // open.
    furniture->setCurrentLv(furniture->getMaxLv());
    name("t_ui_advt_office_%d", furniture->getIdx());
    name("t_ui_advt_office_contents_%d", furniture->getIdx());
    name("t_ui_advt_property_type_%d", furniture->getType());
  }
  for (const InfoAdventureParty* party : guild().getListParty()) {
    for (const InfoAdventureMember* member : party->getListMemeber()) {
      EXPECT_TRUE(member->isOpen());
      name("t_ui_advt_member_%d", member->getIdx());
      name("t_ui_advt_property_type_%d", member->getType());
    }
  }
  std::set<int> found;
  for (const InfoAdventureMap* area : guild().getListMap()) {
    for (const InfoAdventureStage* stage : area->getListStage()) {
      EXPECT_TRUE(stage->isOpen());
      name("t_ui_advt_worldmap_place_%d_%d", area->getIdx(), stage->getIdx());
      // The first reward of a stage is its core. The set sorts the kinds and drops repeats, so the
      // check below lists each kind once in ascending order.
      found.insert(stage->getListReward().front()->getTypeParams());
    }
  }
  EXPECT_THAT(found, testing::ElementsAre(1, 2, 3, 4, cores::mystic));

  int weights = 0;
  for (int grade = 1; grade <= InfoAdventurePartyAbility::highestGrade; ++grade) {
    weights += guild().getPartyAbilityGradeRate(grade);
    // A grade without abilities would leave a draw of this grade with nothing to give.
    EXPECT_FALSE(guild().getListPartyAbilityOriginalFromGrade(grade).empty());
  }
  EXPECT_EQ(weights, 1000);
  for (const auto* ability : guild().getListPartyAbilityOriginal())
    name("t_ui_advt_property_type_%d", ability->getType());
  for (const auto type : {daily, weekly}) {
    for (const auto* mission : guild().getListMissionFromType(type)) name(mission->name.c_str());
  }
}

}  // namespace
