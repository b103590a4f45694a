/*
 * Checks the guild's manager against small tables written in place and replies given by hand, so
 * that the expected numbers can be worked out from SetUp(). A test saves some lists or gives a
 * reply, sends requests through the manager, and compares the codes, the purse, the saved texts or
 * the fields that went out. Upgrades and draws are settled on the device, while runs, claims and
 * missions wait for answer(). Tables and saved lists are read when the manager loads, so a test
 * that changes them has to load again, as restartWith() does.
 */
#include "game/adventure/AdventureManager.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/base/Random.h"
#include "engine/store/Store.h"
#include "game/adventure/records/PictureGrade.h"
#include "game/core/JsonText.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

// A small guild whose requests are answered by hand. Its parties are 2 and 1, in this order, and the third
// member of party 2 has no bed.
class AdventureManagerTest : public GameTest {
 protected:
  // The tables have to stand before setLoadAll() at the end, which builds the manager's records
  // from them. Tests rely on the numbers here, so a change of one row can move several expected
  // sums.
  void SetUp() override {
    useGamePackage();
    logIn();
    ItemsManager::getInstance()->setLoad();
    // With these rates a draw has two outcomes: grade 1 in 75 of 100 cases and grade 5 in 25.
    setSettings(R"([{"grade":1,"rate":75},{"grade":2,"rate":0},{"grade":3,"rate":0},{"grade":4,"rate":0},)"
                R"({"grade":5,"rate":25}])");
    // Types 3 and 12 count for their own party, while types 2 and 9 count for the whole guild.
    // Types 9 and 12 are sent along with a claim. Type 17 has no row here, and a claim leaves it
    // out.
    setTable(E_TABLE::ADVT_PROPERTY_TYPE, R"([{"idx":2},{"idx":3,"is_party_option":1},
        {"idx":9,"is_reward_option":1},{"idx":12,"is_party_option":1,"is_reward_option":1}])");
    // The property of furniture 2 cannot be read, so it gets no record. The saved list of levels
    // therefore has two places, the first for furniture 1 and the second for furniture 3.
    setTable(E_TABLE::ADVT_OFFICE, R"([{"idx":1,"property_type":2,"property":)" + levels(10) + R"(},
        {"idx":2,"property":"broken"},{"idx":3,"property_type":4,"property":)" +
                                       levels(1) + "}]");
    // The keys of saved values count the parties by their place in this table: advt_p_1 belongs to
    // party 2 and advt_p_2 to party 1.
    setTable(E_TABLE::ADVT_MEMBER, "[" + member(2, 1, 3) + "," + member(1, 1, 9) + "," + member(2, 2, 2) +
                                       "," + member(2, 3, 9, 1) + "]");
    // Each ability is listed at a single grade, 17 at grade 5 and 12 at grade 1. The grade that is
    // drawn thus decides the type as well.
    setTable(E_TABLE::ADVT_PARTY_ABILITY, R"([
        {"idx":1,"type":17,"grade_effect":"[{\"grade\":5,\"min\":10,\"max\":60}]"},
        {"idx":2,"type":12,"grade_effect":"[{\"grade\":1,\"min\":4,\"max\":9}]"}])");
    setTable(E_TABLE::ADVT_MAP, R"([{"category":1,"stage":0},{"category":1,"stage":1,"require_lv":1},
        {"category":2,"stage":1,"require_lv":2},{"category":4,"stage":1}])");
    // The fraction of 12.9 is there to show that the percentage is cut, not rounded, before it is
    // sent.
    setTable(E_TABLE::ADVT_FRIEND, R"([{"lv":1,"property_value":"[{\"type\":3,\"v\":5}]"},
        {"lv":10,"property_value":"[{\"type\":3,\"v\":12.9}]"}])");
    setTable(E_TABLE::ADVT_QUEST, R"([{"idx":1,"type":1,"value":3},{"idx":1,"type":2,"value":9}])");
    guild().setLoadAll();
  }

  void setSettings(const std::string& rates) {
    setTable(E_TABLE::ADVT_SETTING,
             R"([{"key":"advt_time_decrese_max","value":"40","version":"99.0.0"},)" +
                 JsonText::object({{"key", "party_ability_grade_rate"}, {"value", rates}}).text() + "]");
  }
  // Two levels, which give so much each. Both cost 5 copper stones, 20 gems and 30 points.
  static std::string levels(double effect) {
    // levels(7.5) gives 7.5 at level 1 and 15 at level 2, with the conditions 0 and 5.
    JsonText list = JsonText::list();
    const auto item = [](int idx, int count) { return JsonText::object({{"idx", idx}, {"count", count}}); };
    for (const int level : {1, 2}) {
      list.add(JsonText::object({{"lv", level},
                                 {"v", effect * level},
                                 {"condition", 5 * (level - 1)},
                                 {"cost", JsonText::list({item(33, 5), item(3, 20), item(7, 30)})}}));
    }
    // The list is turned into text and then quoted as a string, because the property column holds
    // JSON inside a JSON string.
    return JsonText(list.text()).text();
  }
  static std::string member(int party, int idx, int type, int bed = 0) {
    return TovUtils::format(R"({"party_num":%d,"member_idx":%d,"property_type":%d,"require_bed_lv":%d,)",
                            party, idx, type, bed) +
           R"("property":)" + levels(7.5) + "}";
  }
  // Starts the game again with these lists saved.
  static void restartWith(const std::map<std::string, std::string>& lists) {
    // The lists are saved first, since the new manager takes them up in setLoadAll(). Whatever the
    // old one held in memory is gone, so what a test finds afterwards was saved.
    for (const auto& [key, list] : lists) Saved::set(key, list);
    AdventureManager::destroyInstance();
    guild().setLoadAll();
  }
  static void setPurse(int copper, int gems, int points) {
    // Copper is set to its count outright, while gems and points take a difference: with 100 gems
    // held, a purse of 20 adds -80.
    UserInfo::getInstance()->setMineMineralCount(2, copper, true);
    money().setGem(gems - money().getGem(), true);
    money().setPoint(points - money().getPoint(), true);
  }
  static std::vector<int> purse() {
    return {UserInfo::getInstance()->getMineMineralCount(2), money().getGem(), money().getPoint()};
  }

  // Answers the last request, and fails the list of missions that may follow it.
  void answer(const std::string& body) {
    // The first step() hands the reply over. That may lead the manager to ask for the missions,
    // and this request is failed so that none stays open for the next call of answer().
    http.answer(body);
    step();
    if (http.open() > 0) http.fail();
    step();
  }
  void receiveInfo(const std::string& body) {
    guild().requestInfo(nullptr);
    answer(body);
  }
  // Collects the codes in the order of the answers and checks that success is reported for code 1
  // and for no other.
  AdventureManager::Done note() {
    return [this](bool succeeded, int code) {
      EXPECT_EQ(succeeded, code == 1);
      codes.push_back(code);
    };
  }
  std::vector<std::pair<int, double>> sentEffects() {
    std::vector<std::pair<int, double>> effects;
    const Json sent = http.last().fields()["_party_abilitys"];
    for (const Json effect : sent) effects.emplace_back(effect["type"].toInt(), effect["v"].toDouble());
    return effects;
  }

  static AdventureManager& guild() { return *AdventureManager::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }

  std::vector<int> codes;
};

// --- Tables and saved values --------------------------------------------------------------------

TEST_F(AdventureManagerTest, ABrokenTableKeepsItsRecordsAndANewMapCallsEverybodyHome) {
  // Party 500 is a friend's. Both runs are known to the manager before the table of areas is
  // replaced.
  receiveInfo(R"({"_adventure_area_list":[{"category":1,"stage":1,"party":1},
      {"category":2,"stage":1,"party":500}]})");
  // A table that cannot be read leaves the areas as they were, so party 1 is still in area 1. A
  // table that can be read but lacks the areas of both runs ends them.
  setTable(E_TABLE::ADVT_MAP, "broken");
  guild().setLoadMap();
  EXPECT_EQ(guild().getInfoParty(1)->getArea(), 1);

  setTable(E_TABLE::ADVT_MAP, R"([{"category":3,"stage":2}])");
  guild().setLoadMap();
  EXPECT_FALSE(guild().isAdventureComplete());
  EXPECT_FALSE(guild().getInfoMap(3)->isOpen()) << "It lacks its first stage";
}

TEST_F(AdventureManagerTest, SavedSlotsAreMendedAndSavedBack) {
  // These are the lists of party 2. They hold a slot without a type but with grade 2, a grade
  // above the highest, lists that are too short and a level that is no number.
  restartWith({{"advt_p_1_a_t_2", "17,0,12,"},
               {"advt_p_1_a_g_2", "5,2,6,"},
               {"advt_p_1_a_s_2", "1"},
               {"advt_p_1_m_lv", "2,x,"},
               {"advt_o_v", "2"}});
  EXPECT_THAT(guild().getInfoParty(2)->getListSeal(2), ElementsAre(true, false, false));
  // The second slot loses its grade 2, and the third loses its type 12 while its 6 stays. Short
  // lists are filled up with zeros, one for each slot or member, and "x" becomes 0. Lists that
  // were never saved, such as those of preset 3, are written too.
  const std::pair<const char*, const char*> saved[] = {
      {"advt_p_1_a_t_2", "17,0,0,"}, {"advt_p_1_a_g_2", "5,0,6,"}, {"advt_p_1_a_s_2", "1,0,0,"},
      {"advt_p_1_a_t_3", "0,0,0,"},  {"advt_p_1_m_lv", "2,0,0,"},  {"advt_p_2_m_lv", "0,"},
      {"advt_o_v", "2,0,"}};
  for (const auto& [key, list] : saved) EXPECT_EQ(Saved::text(key), list) << key;
  // The first area opens with its stage 0, the others with their stage 1.
  EXPECT_TRUE(guild().getInfoMap(1)->isOpen());
  EXPECT_FALSE(guild().getInfoMap(2)->isOpen());
}

TEST_F(AdventureManagerTest, APresetThatIsGoneHasNoSlotsToDraw) {
  // The chosen preset is stored under the first party's key, which is party 2. There is no preset
  // 4, so the draw ends without a charge and without calling Done, hence the empty codes.
  Store::setInteger("advt_p_1_a_p", 4);
  restartWith({});
  setPurse(0, 500, 0);
  guild().requestPartyAbilityDraw(note(), 2);
  EXPECT_TRUE(guild().getListPartyAbility(2).empty());
  EXPECT_TRUE(codes.empty());
  EXPECT_EQ(money().getGem(), 500);
}

TEST(PictureGradeTest, TheLastPictureIsKeptForTheHighestLevel) {
  // Each case holds level, highest level, number of pictures and expected picture. 99 of 100 still
  // gets picture 3 of 4, and only 100 gets the last. In the final case there are fewer levels than
  // pictures, and even the highest level stays at picture 1.
  const int cases[][4] = {{0, 100, 4, 1},   {49, 100, 4, 1}, {50, 100, 4, 2}, {99, 100, 4, 3},
                          {100, 100, 4, 4}, {8, 8, 5, 5},    {3, 3, 4, 1}};
  for (const auto& [level, most, grades, grade] : cases)
    EXPECT_EQ(pictureGrade(level, most, grades), grade) << level << " of " << most;
}

// --- Upgrades and draws -------------------------------------------------------------------------

TEST_F(AdventureManagerTest, AnUpgradeTakesItsWholePriceOrNothing) {
  // Each purse lacks one unit of one of the three prices. The refusal has to come before anything
  // is taken, or the other two counts would already have shrunk.
  for (const std::vector<int>& held : {std::vector{4, 20, 30}, {5, 19, 30}, {5, 20, 29}}) {
    setPurse(held[0], held[1], held[2]);
    guild().requestPartyMemberUpgrade(note(), 2, 2);
    EXPECT_EQ(purse(), held);
    closePopup();
  }
  setPurse(20, 100, 100);
  guild().requestPartyMemberUpgrade(note(), 2, 2);
  // The first upgrade is paid and still under way, so this second request gets code 2 and costs
  // nothing. The purse falls once, from 20, 100, 100 to 15, 80, 70.
  guild().requestPartyMemberUpgrade(note(), 2, 2);
  EXPECT_THAT(purse(), ElementsAre(15, 80, 70));
  for (int i = 0; i < 2; ++i) {
    // Ends the upgrade that is under way. In the first turn the member can then be raised to level
    // 2, which gives code 1; in the second he is at his highest level, which gives code 3.
    guild().checkLocalCompleteUpgrade();
    guild().requestPartyMemberUpgrade(note(), 2, 2);
  }
  guild().requestPartyMemberUpgrade(note(), 2, 4);
  // Three times 5 for the short purses, then 1, 2, 1 and 3 for the same member, and 0 for member
  // 4, whom party 2 does not have.
  EXPECT_THAT(codes, ElementsAre(5, 5, 5, 1, 2, 1, 3, 0));
  // Party 2 is the first of the list.
  restartWith({});
  EXPECT_EQ(guild().getPartyLevel(2), 2);
  EXPECT_EQ(guild().getPartyLevel(1), 0);
}

TEST_F(AdventureManagerTest, FurnitureWaitsForTheGuildsLevel) {
  setPurse(20, 100, 100);
  // Level 1 of the furniture has condition 0 and level 2 has condition 5. Guild level 0 therefore
  // allows the first upgrade, 4 refuses the second and 5 allows it. The last turn is refused
  // because there is no third level. The purse would pay for all of them, so no refusal comes from
  // the price.
  for (const int level : {0, 4, 5, 5}) {
    receiveInfo(TovUtils::format(R"({"_level":%d})", level));
    guild().requestFurnitureUpgrade(note(), 3);
    guild().checkLocalCompleteUpgrade();
  }
  // Furniture 2 was dropped for its broken property, so it is unknown here and gives code 0.
  guild().requestFurnitureUpgrade(note(), 2);
  EXPECT_THAT(codes, ElementsAre(1, 4, 1, 4, 0));
  EXPECT_TRUE(guild().getInfoMap(2)->isOpen());
  EXPECT_EQ(Saved::text("advt_o_v"), "0,2,");
}

TEST_F(AdventureManagerTest, ADrawKeepsSealedAndLockedSlots) {
  // Party 2 has its first slot sealed with type 12 at grade 3, and its third slot is locked for
  // want of a bed. Only the second slot can change.
  restartWith({{"advt_p_1_a_t_1", "12,0,0,"}, {"advt_p_1_a_g_1", "3,0,0,"}, {"advt_p_1_a_s_1", "1,0,0,"}});
  constexpr int draws = 400, price = 200;
  // The 199 gems on top are one short of another draw, which is how the price of 200 is checked
  // from below.
  setPurse(0, draws * price + 199, 0);
  Random::seed(1);
  std::map<std::string, int> drawn;
  for (int i = 0; i < draws; ++i) {
    guild().requestPartyAbilityDraw(nullptr, 2);
    // The key joins types and grades. "12,12,0,3,1,0," means types 12, 12, 0 with grades 3, 1, 0.
    ++drawn[Saved::text("advt_p_1_a_t_1") + Saved::text("advt_p_1_a_g_1")];
  }
  EXPECT_EQ(drawn.size(), 2u);
  // Of 400 draws 75% is 300 and 25% is 100. The seed is fixed, so the count is the same in each
  // run; the margin of 30 leaves room for another order of random numbers.
  EXPECT_NEAR(drawn["12,12,0,3,1,0,"], 300, 30);
  EXPECT_NEAR(drawn["12,17,0,3,5,0,"], 100, 30);

  guild().requestPartyAbilityDraw(note(), 2);
  EXPECT_THAT(codes, ElementsAre(AdventureManager::drawTooDear));
  EXPECT_EQ(money().getGem(), 199);
  restartWith({});
  EXPECT_EQ(guild().getTotalAvilityDrawUseGem(), draws * price);
}

TEST_F(AdventureManagerTest, WithoutGradesADrawIsNotCharged) {
  // With no rates there is no grade to draw. The settings were read in SetUp(), so they have to be
  // loaded again before the request.
  setSettings("[]");
  guild().setLoadSetting();
  setPurse(0, 500, 0);
  guild().requestPartyAbilityDraw(note(), 2);
  EXPECT_THAT(codes, ElementsAre(0));
  EXPECT_EQ(money().getGem(), 500);
}

// --- Effects ------------------------------------------------------------------------------------

TEST_F(AdventureManagerTest, TimeIsSavedByFurnitureAndCrewUpToTheCap) {
  // Furniture 1 gives 10 and the first two members of party 2 give 7.5 each, in all 25. The first
  // member's type 3 counts for his own party alone, so it falls away without the party's options
  // and also for party 1: 10 + 7.5 = 17.5.
  restartWith({{"advt_o_v", "1,"}, {"advt_p_1_m_lv", "1,1,"}});
  EXPECT_EQ(guild().getEffectDecreseTime(2, true), 25);
  EXPECT_EQ(guild().getEffectDecreseTime(2, false), 17.5);
  EXPECT_EQ(guild().getEffectDecreseTime(1, true), 17.5);
  // At level 2 the sum would be 20 + 15 + 15 = 50, which the setting cuts to 40.
  restartWith({{"advt_o_v", "2,"}, {"advt_p_1_m_lv", "2,2,"}});
  EXPECT_EQ(guild().getEffectDecreseTime(2, true), 40);
}

TEST_F(AdventureManagerTest, DamageAbilitiesGrowWithTheirPartyAndMultiply) {
  EXPECT_EQ(guild().getPartyAbilityDamage(), 0);
  restartWith({{"advt_p_1_a_t_1", "17,"},
               {"advt_p_1_a_g_1", "5,"},
               {"advt_p_2_a_t_1", "17,"},
               {"advt_p_2_a_g_1", "5,"}});
  // Party 2 stays at level 0 and gives 10%. Party 1 starts at 10% and gains another 10% with every
  // 8 levels, so level 8 gives 1.1 * 1.2 = 1.32, or 32%. Level 48 gives 1.1 * 1.7 = 1.87: the
  // ability's max of 60 does not stop the growth.
  for (const auto& [level, percent] : {std::pair(7, 21), {8, 32}, {40, 76}, {48, 87}}) {
    guild().getInfoParty(1)->getMember(1)->setCurrentLv(level);
    EXPECT_NEAR(guild().getPartyAbilityDamage(), percent, 1e-9) << level;
  }
  // Preset 2 of party 1 is empty, so party 2's 10% is left.
  guild().getInfoParty(1)->setPresetIdx(2);
  EXPECT_NEAR(guild().getPartyAbilityDamage(), 10, 1e-9);
}

// --- Requests -----------------------------------------------------------------------------------

TEST_F(AdventureManagerTest, TheInformationPutsEachPartyOnItsStage) {
  const int64_t now = UtilsDate::getTime();
  // Besides party 1's run there is one that has been rewarded, one of a friend's party and one in
  // area 9, which the table lacks. Only party 1 counts as running.
  const std::string runs = TovUtils::format(R"("_adventure_area_list":[
      {"category":1,"stage":0,"party":2,"is_reward":true},{"category":1,"stage":1,"party":1,"end_time":%lld},
      {"category":2,"stage":1,"party":501,"end_time":%lld},{"category":9,"stage":1,"party":2}])",
                                            static_cast<long long>(now), static_cast<long long>(now));
  receiveInfo(R"({"_exp":120.9,)" + runs + "}");
  EXPECT_EQ(guild().getExp(), 120);
  EXPECT_EQ(guild().getCurrentRunningParty(), 1);
  EXPECT_TRUE(guild().getInfoStage(1, 0)->isComplete());
  // The reply has no list of friends. The party's number alone tells who it is: 501 stands for
  // user 5 on ios, as 500 does for user 5 on aos.
  ASSERT_TRUE(guild().getInfoFriendFromUserIdx(5));
  EXPECT_EQ(guild().getInfoFriendFromUserIdx(5)->getPlatform(), "ios");
  EXPECT_FALSE(guild().isAdventureComplete());
  // A run is not over in the very second of its end time, but one second later it is.
  setTime(now + 1);
  EXPECT_TRUE(guild().isAdventureComplete());

  // A failure changes nothing, and other replies add no friend.
  receiveInfo("<html>");
  EXPECT_EQ(guild().getCurrentRunningParty(), 1);
  guild().requestAdventureRunning(nullptr, guild().getInfoStage(1, 1), 1, -1, "");
  answer(R"({"_result":1,)" + runs + "}");
  EXPECT_TRUE(guild().getListFriend().empty());
}

TEST_F(AdventureManagerTest, TheTutorialCatchesUpWithTheServer) {
  AdventureRelicManager::getInstance()->setLoadAll();
  InfoAdventureCore* core = AdventureRelicManager::getInstance()->getInfoCore(1);
  constexpr const char* partyOut = R"({"_adventure_area_list":[{"category":1,"stage":0,"party":1}]})";
  const struct {
    int before;
    const char* info;
    bool hasCrafted;
    // A party that is out leads to step 2, level 1 to step 3, and a crafted core on top of it to
    // step 4. Level 3 ends the tutorial at once. Without any progress step 5 falls back to 1,
    // while 6 and 8 stay.
    int after;
  } cases[] = {{1, "{}", false, 1},
               {1, R"({"_level":3})", false, 8},
               {1, partyOut, false, 2},
               {2, partyOut, false, 2},
               {3, partyOut, false, 2},
               {5, "{}", false, 1},
               {6, "{}", false, 6},
               {8, "{}", false, 8},
               {2, R"({"_level":1})", false, 3},
               {3, R"({"_level":1})", false, 3},
               {3, R"({"_level":1})", true, 4},
               {5, R"({"_level":1})", true, 5}};
  for (const auto& [before, info, hasCrafted, after] : cases) {
    // With false the step is not stored, and the corrections made by the replies are not either,
    // as the check after the loop shows.
    guild().setTutorialStep(before, false);
    core->setIsActice(hasCrafted);
    receiveInfo(info);
    EXPECT_EQ(guild().getTutorialStep(), after) << before << info;
  }
  EXPECT_FALSE(Store::has("advt_tuto_step"));
  guild().setTutorialStep(AdventureManager::tutorialDone, true);
  EXPECT_EQ(Store::integer("advt_tuto_step"), 8);
}

TEST_F(AdventureManagerTest, AClaimNamesWhatCountsInItsArea) {
  restartWith({{"advt_p_1_a_t_1", "12,17,"}, {"advt_p_1_a_g_1", "1,5,"}, {"advt_p_2_m_lv", "1,"}});
  const auto claimIn = [this](int area) {
    receiveInfo(TovUtils::format(R"({"_adventure_area_list":[{"category":%d,"stage":1,"party":2}]})", area));
    guild().requestAdventureReward(note(), 2, false);
    // The effects are read before the reply, because the reply may be followed by a request for
    // the missions, which would then be the last one.
    const auto effects = sentEffects();
    answer(R"({"_result":4})");
    return effects;
  };
  // Party 2's ability 12 gives its min of 4 in area 4 and does not count in area 2. The 7.5 of
  // type 9 comes from the member of party 1, although party 2 makes the run.
  EXPECT_THAT(claimIn(4), ElementsAre(Pair(12, 4), Pair(9, 7.5)));
  EXPECT_THAT(claimIn(2), ElementsAre(Pair(9, 7.5)));

  // Nothing is sent for a party at home, or for a stranger.
  guild().requestAdventureReward(note(), 1, false);
  guild().requestAdventureReward(note(), 500, true);
  EXPECT_EQ(http.open(), 0u);
  EXPECT_FALSE(guild().isServerDispatch());
  EXPECT_THAT(codes, ElementsAre(4, 4, 0, 0));
}

TEST_F(AdventureManagerTest, AFriendsPartyIsAsQuickAsHisLevelMakesIt) {
  // The record with the highest level that the friend has reached counts: level 9 still uses that
  // of level 1, and level 99 that of level 10, whose 12.9 is cut to 12. Below the first record it
  // is 0.
  for (const auto& [level, percent] : {std::pair(0, 0), {9, 5}, {99, 12}}) {
    receiveInfo(TovUtils::format(R"({"_friend_list":[{"useridx":5,"platform":"aos","level":%d}]})", level));
    guild().requestAdventureRunning(nullptr, guild().getInfoStage(1, 1), 500, 5, "aos");
    // The default of -1 tells a missing field from a percentage of 0.
    EXPECT_EQ(http.last().fields()["_time_decrese"].toInt(-1), percent);
    answer("{}");
  }
}

TEST_F(AdventureManagerTest, ListenersHearOfEveryAnswerAboutMissions) {
  constexpr int heard = -1;
  // The plus makes a plain value of the constant. push_back() takes a reference, which would
  // otherwise need heard in the capture list.
  guild().subMissionEvent({this, [this] { codes.push_back(+heard); }});
  guild().requestMissionInfo(note());
  answer(R"({"_result":1,"_week_mission_list":[{"idx":1,"type":2,"task_count":4,"cureent_task_count":4}]})");
  // The weekly mission is complete with 4 of 4 although the table asks for 9, so the reply's
  // task_count is what counts. The daily mission with the same idx is untouched.
  EXPECT_TRUE(guild().isMissionComplete());
  EXPECT_EQ(guild().getInfoMission(E_ADVENTURE_MISSION_TYPE::DAILY, 1)->count, 0);
  guild().requestMissionAllComplete(note());
  answer(R"({"_result":3})");
  guild().unSubMissionEvent(this);
  guild().requestMissionInfo(note());
  answer("");
  // The listener hears of the information before Done is called, but of the claim after it. The
  // last, empty reply gives code 0 and is not heard, as the listener has left by then.
  EXPECT_THAT(codes, ElementsAre(heard, 1, 3, heard, 0));
}

}  // namespace
