/*
 * Hands the raid manager small tables and hand-written replies and checks the numbers it derives:
 * the dragon in turn, bonuses, waiting levels and missions, balances and goods on offer. A table
 * has to be set and loaded before the reply that refers to it. inform() sends any body and returns
 * the code its caller was told, and informOf() wraps a few members into a successful reply. The
 * manager keeps its state between replies, so several tests send a row of them and check what each
 * replaces and what it leaves alone.
 */
#include "game/core/items/InfoItems.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/records/InfoRaidDragon.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"
#include "game/save/Saved.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "tests/raid/RaidTest.h"
#include "tests/support/give/Raid.h"

namespace {

using Bonus = E_RAID_ACCRUE_EFFECT_TYPE;

class RaidManagerTest : public RaidTest {
 protected:
  // Gives the code that the caller was told.
  int inform(const std::string& body, bool isFromStartUp = false) {
    playServer();
    // No reply gives -1, so a callback that was not called cannot pass for the code 0 of an
    // unreadable body.
    int told = -1;
    raid().requestInfo([&told](bool, int code) { told = code; }, isFromStartUp);
    reply(body);
    return told;
  }
  void informOf(const std::string& members) { inform(R"({"_result":1,)" + members + "}"); }
};

TEST_F(RaidManagerTest, TheDamageWearsDownOneDragonAfterTheOther) {
  setTable(E_TABLE::NEW_RAID_DRAGON_HP, R"([{"lv":1,"dragon_hp":100},{"lv":2,"dragon_hp":200.0},
      {"lv":9,"dragon_hp":5,"version":"99.0.0"},{"lv":3,"dragon_hp":300}])");
  raid().setLoad();
  // Total damage, the level it reaches and the damage done to that dragon. The row with version
  // 99.0.0 is left out, so the dragons fall at 100, 300 and 600. A total of 599 gives 599 - 300 =
  // 299 on the third, and 650 is 50 past the last, where no dragon is left.
  const std::tuple<int64_t, int, double> cases[] = {
      {99, 1, 99}, {100, 2, 0}, {599, 3, 299}, {650, 0, 50}, {5'000'000'600, 0, 5e9}};
  for (const auto& [total, level, dealt] : cases) {
    informOf(R"("_total_damage":)" + std::to_string(total));
    EXPECT_EQ(raid().getNowDragon() ? raid().getNowDragon()->getLevel() : 0, level) << total;
    EXPECT_EQ(raid().getActualDamage(), dealt) << total;
  }
  // The saved value is an int, so a total of five billion is cut to the largest one instead of
  // wrapping round.
  EXPECT_EQ(Saved::integer("r_m_d"), INT_MAX);
}

TEST_F(RaidManagerTest, EachThreeAbilityPointsRaiseTheBonuses) {
  give::raidBonuses(7, 3, 1);
  setTable(E_TABLE::NEW_RAID_STAT, R"([{"idx":1},{"idx":3}])");
  raid().setLoadTamrinStat();
  informOf(R"("_total_ability_count":11,"_ability_list":[{"idx":1,"level":4},{"idx":3,"level":2}])");
  // 11 points make three full steps of three and the rest is dropped: gold 3 * 3, keys 3 * 1,
  // damage 3 * 7.
  EXPECT_EQ(raid().getAccrueEffect(Bonus::GOLD), 9);
  EXPECT_EQ(raid().getAccrueEffect(Bonus::KEY), 3);
  EXPECT_EQ(raid().getAccrueEffect(Bonus::DAMAGE), 21);
  EXPECT_EQ(raid().getAccrueEffect(Bonus(4)), 0);
  EXPECT_EQ(raid().getStat(1)->getEffect(), 3000);
  EXPECT_DOUBLE_EQ(raid().getStat(3)->getEffect(), 21);

  CostumeManager::getInstance()->setExist(CostumeManager::BODY, 31, 1);
  EXPECT_EQ(raid().getAccrueEffect(Bonus::DAMAGE), 42);
  EXPECT_EQ(raid().getAccrueEffect(Bonus::GOLD), 9);
  // This season's levels of 4 and 2 make 6 points, so two steps of 7. The costume doubles the
  // lasting damage bonus above, but neither gold nor this one.
  EXPECT_EQ(raid().getAccrueEffectNowSeason(Bonus::DAMAGE), 14);
}

TEST_F(RaidManagerTest, LevelsAndMissionsWaitOnlyWhileTheyCanBeTaken) {
  // The 30.9 counts as 30, so 30 experience are enough and 29 are not. Level 2 is the last in the
  // table, and no amount of experience leads past it.
  setTable(E_TABLE::NEW_RAID_EXP, R"([{"lv":1,"exp_total":0},{"lv":2,"exp_total":30.9}])");
  setTable(E_TABLE::NEW_RAID_QUEST,
           R"([{"idx":4,"value":5,"reward":"[{\"idx\":777777},{\"idx\":3,\"count\":2}]"}])");
  raid().setLoad();
  // An idx that belongs to no item is dropped from the reward.
  EXPECT_EQ(raid().getQuestList().front()->rewardItems.size(), 1u);
  for (const auto& [state, waits] : {std::pair{R"("_level":1,"_exp":29)", false},
                                     {R"("_level":1,"_exp":30)", true},
                                     {R"("_level":2,"_exp":999)", false}}) {
    informOf(state);
    EXPECT_EQ(raid().isLevelUpPossible(), waits) << state;
  }
  // A mission that is not in the table does not wait, however far it has got. A goal of 3.7 counts
  // as 3, and one already paid no longer waits.
  for (const auto& [entry, waits] :
       {std::pair{R"({"id":9,"task_count":1,"cureent_task_count":9})", false},
        {R"({"id":4,"task_count":3.7,"cureent_task_count":3})", true},
        {R"({"id":4,"task_count":3,"cureent_task_count":3,"is_complete":true})", false}}) {
    informOf(R"("_quest_list":[)" + std::string(entry) + "]");
    EXPECT_EQ(raid().isMissionComplete(), waits) << entry;
  }
}

TEST_F(RaidManagerTest, AClosedRaidStillTellsTheLastingPoints) {
  informOf(R"("_level":3,"_count":4,"_total_point":17)");
  // Code 9 still brings the lasting points up to date, while the 5 that comes with code 2 is
  // ignored. The season's attack count stays at 4 through all three failures.
  EXPECT_EQ(inform(R"({"_result":9,"_total_ability_count":30,"_level":1})"), 9);
  EXPECT_EQ(inform(R"({"_result":2,"_total_ability_count":5})"), 2);
  EXPECT_EQ(inform("<html>"), 0);
  EXPECT_EQ(raid().getTotalAbilityPoint(), 30);
  EXPECT_EQ(raid().getAttackCount(), 4);

  informOf(R"("_level":1)");
  // A successful reply without a count sets it to 0, but one without a total point leaves the 17
  // as it was.
  EXPECT_EQ(raid().getAttackCount(), 0);
  EXPECT_EQ(raid().getTotalPoint(), 17);
  EXPECT_EQ(Saved::integer("r_m_l"), 3) << "The best level outlives its season.";
}

TEST_F(RaidManagerTest, BalancesAlreadyHoldTheRewardsThatComeWithThem) {
  const std::string paid = R"({"_result":1,"_draw_ticket_1":2,"_items":"[{\"idx\":86,\"count\":\"12\"}]",
      "_reward":"[{\"idx\":86,\"count\":5},{\"idx\":89,\"count\":1}]")";
  inform(paid + "}", true);
  // The balance of 12 already includes the 5 of the reward; adding them again would give 17.
  EXPECT_EQ(raid().getDragonBall(), 12);
  EXPECT_EQ(WeaponSpiritManager::getInstance()->getSummonTicket_1(), 2);
  inform(R"({"_result":1,"_items":"[{\"idx\":86,\"count\":\"12\"}]","_dragon_ball":15})");
  // When both come, _dragon_ball wins over the 12 in _items.
  EXPECT_EQ(raid().getDragonBall(), 15);
  EXPECT_EQ(raid().getListIntroReward().size(), 2u);
}

TEST_F(RaidManagerTest, TimedGoodsAreOfferedStrictlyWithinTheirTime) {
  setTable(E_TABLE::NEW_RAID_TRADING_MARKET_REWARD, R"([{"idx":1,"limit_type":0},{"idx":2,"limit_type":3}])");
  raid().setLoad();
  InfoRaidTradingMarketReward& timed = *raid().getRaidTradingMarketReward(1);
  EXPECT_FALSE(timed.getPrice());
  for (auto* goods : raid().getListTradingMarketReward()) goods->setActivate(true);
  // Ten seconds ahead, so that both times can be set before the clock reaches them.
  const int64_t start = UtilsDate::getTime() + 10;
  timed.setStartTime(start);
  timed.setEndTime(start + 2);
  // The goods without times are offered throughout. The timed ones join them one second after the
  // start and are gone at the end time, so neither bound belongs to the offer.
  for (const auto& [after, offered] : {std::pair{0, 1u}, {1, 2u}, {2, 1u}}) {
    setTime(start + after);
    EXPECT_EQ(raid().getListActivateTradingMarketReward().size(), offered) << after;
  }
  raid().clearListTradingMarketReward();
  EXPECT_TRUE(raid().getListActivateTradingMarketReward().empty());
}

}  // namespace
