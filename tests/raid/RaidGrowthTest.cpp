/*
 * Checks how a raid pays for missions, levels, stats and ranks, first by asking the manager for
 * result codes and then by tapping through the screens. Tests put experience, deeds or scores
 * straight into the server, and the client learns of them when it asks again or opens the raid. A
 * tap that cannot succeed is to be stopped on the client, which the tests prove by finding no
 * request. tapAndAnswer gives a tap a chosen result code, to see which screens stay open after it.
 */
#include "game/growth/InfoQuest.h"
#include "game/raid/missions/PopupRaidMission.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/raid/tiers/InfoRaidTierInfo.h"
#include "game/raid/tiers/PopupRaidRankRewardInfo.h"
#include "game/save/Saved.h"
#include "server/social/Rankings.h"
#include "tests/raid/RaidTest.h"
#include "tests/support/Eyes.h"

namespace {

using Manager = NewRaidManager;
using RaidGrowthTest = RaidTest;

TEST_F(RaidGrowthTest, AMissionPaysOnceWhenItIsDone) {
  EXPECT_EQ(ask(&Manager::requestMissionAllComplete), raid::notAllowed);
  // Fifteen attacks complete missions 1 and 2, worth 10 each, but not mission 3.
  setDeed(raid::attacks, 15);
  for (const int notDone : {3, 0, 99})
    EXPECT_EQ(ask(&Manager::requestMissionComplete, notDone), raid::notAllowed);
  EXPECT_EQ(ask(&Manager::requestMissionComplete, 1), raid::success);
  EXPECT_EQ(ask(&Manager::requestMissionComplete, 1), raid::notAllowed);
  EXPECT_FALSE(raid().isServerDispatch());
  EXPECT_EQ(raid().getDragonBall(), 10);

  EXPECT_EQ(ask(&Manager::requestMissionAllComplete), raid::success);
  EXPECT_EQ(raid().getDragonBall(), 20);
  EXPECT_FALSE(raid().isMissionComplete());

  // The end time itself already counts as closed.
  setTime(raid().getEndSeasonTime());
  EXPECT_EQ(ask(&Manager::requestMissionAllComplete), raid::closed);
}

TEST_F(RaidGrowthTest, LevelsTakeExperienceAndStatsTheirPoints) {
  const auto levelUp = [this](int type) { return ask(&Manager::requestLevelup, type); };
  // Lacking experience or points gives notEnough, while a level at its most or a stat that cannot
  // be raised gives notAllowed.
  EXPECT_EQ(levelUp(Manager::raidLevel), raid::notEnough);
  EXPECT_EQ(levelUp(1), raid::notEnough);

  setState("exp", 1'000'000);
  while (raid().isLevelUpPossible()) ASSERT_EQ(levelUp(Manager::raidLevel), raid::success);
  EXPECT_EQ(levelUp(Manager::raidLevel), raid::notAllowed);
  // One point for each of the 39 steps from level 1 to 40. Stat 3 then takes 20 of them and stops,
  // which leaves 19.
  EXPECT_EQ(raid().getAbilityPoint(), 39);
  EXPECT_EQ(Saved::integer("r_m_l"), 40);
  EXPECT_TRUE(raid().isMissionComplete());

  EXPECT_EQ(levelUp(5), raid::notAllowed);
  while (levelUp(3) == raid::success) continue;
  EXPECT_EQ(raid().getStat(3)->getCurrentLv(), 20);
  EXPECT_EQ(raid().getAbilityPoint(), 19);

  setTime(raid().getEndSeasonTime());
  askInfo();
  EXPECT_EQ(raid().getLevel(), 1);
  EXPECT_EQ(raid().getStat(3)->getCurrentLv(), 0);
  // A new season resets the level and the stats, but the points earned so far go on counting
  // towards the lasting bonuses.
  EXPECT_EQ(raid().getTotalAbilityPoint(), 39);
}

TEST_F(RaidGrowthTest, WalkThroughLevelsStatsAndTheirBonuses) {
  enterStage();
  openRaid();
  tap("RAID_LEVEL_UP");
  EXPECT_TRUE(says("t_ui_level_up_pop"));
  tap("RAID_STAT_1");
  EXPECT_TRUE(says("t_ui_raid_stat_toast_error"));
  // Without points the client refuses by itself and sends nothing.
  EXPECT_TRUE(http.sentTo("/new/raid/UpdateRaidAbility").empty());
  picture("toasts");
  tap("RAID_EXIT");

  setState("exp", 60);
  openRaid();
  look("ready", afterToasts);
  // The place is taken once and pressed three times, so the button has to stay where it is while
  // the level rises. The 60 experience are enough for levels 2 to 4.
  const Vec2 mouse = eyes::middleOf(find("RAID_LEVEL_UP"));
  for (int level = 2; level <= 4; ++level) {
    pressAgain(mouse);
    run(0.15f);
  }
  EXPECT_TRUE(find("LEVEL_UP_BADGE"));
  EXPECT_TRUE(shows("POINT : 3"));
  tap("RAID_STAT_3");
  EXPECT_TRUE(find("LEVEL_FLASH"));
  EXPECT_TRUE(shows("Critical chance Lv. 1"));
  EXPECT_TRUE(shows("18%"));

  tap("RAID_EFFECTS");
  look("effects", afterToasts);
  // One point was spent just before, yet both lines say 3: they count what was earned, not what is
  // left.
  EXPECT_TRUE(shows("This season: 3"));
  EXPECT_TRUE(shows("All seasons: 3"));
  EXPECT_TRUE(shows(ui::text("t_ui_stat_reward_1", raid().getSettingInt("accrue_coefficient_dmg"), 0)));
  tap("CLOSE");

  // Too few points ends in a notice over the open raid, while a closing season takes the whole
  // raid away.
  tapAndAnswer("RAID_STAT_1", raid::notEnough);
  EXPECT_TRUE(says("t_ui_error_31"));
  closePopup();
  tapAndAnswer("RAID_STAT_1", raid::closing);
  EXPECT_TRUE(says("t_ui_new_raid_error_2"));
  EXPECT_FALSE(popup<PopupRaidDefault>());
}

TEST_F(RaidGrowthTest, WhatIsAtItsMostHasNoButton) {
  onServer([](Call& call) {
    raid::stateOf(call)["level"] = 40;
    // The list goes by the stat's own number, so index 2 is the one behind RAID_STAT_2.
    raid::stateOf(call)["stats"][2] = 20;
  });
  enterStage();
  openRaid();
  EXPECT_TRUE(shows("MAX"));
  EXPECT_FALSE(find("RAID_LEVEL_UP"));
  EXPECT_FALSE(find("RAID_STAT_2"));
  EXPECT_TRUE(find("RAID_STAT_1"));
}

TEST_F(RaidGrowthTest, WalkThroughTheMissions) {
  // Enough for missions 1 to 3, not for 4, so the tap on 4 must not send a request.
  setDeed(raid::attacks, 36);
  enterStage();
  openRaid();
  tap("RAID_MISSIONS");
  tap("RAID_MISSION_4");
  EXPECT_TRUE(http.sentTo("/new/raid/CompleteRaidQuest").empty());
  tap("RAID_MISSION_1");
  look("one", afterToasts);
  EXPECT_TRUE(raid().getQuestList()[0]->isRewarded);
  // All the gems of the season.
  EXPECT_TRUE(shows("400"));

  // A made-up answer with an unexpected code: the popup closes and nothing is paid, so mission 2
  // is still open in the sum further down.
  tapAndAnswer("RAID_MISSION_2", 5);
  EXPECT_TRUE(says("t_ui_error_30"));
  EXPECT_FALSE(popup<PopupRaidMission>());
  closePopup();

  onServer([](Call& call) { raid::stateOf(call)["ticket"] = true; });
  tap("RAID_MISSIONS");
  tap("RAID_MISSION_ALL");
  look("ticket", afterToasts);
  // Mission 1 paid its 10 before the ticket was there. Missions 2 and 3, worth 10 and 20, are
  // doubled by it, which makes 70.
  EXPECT_EQ(raid().getDragonBall(), 10 + 2 * (10 + 20));
  EXPECT_FALSE(find<MenuItem>("RAID_MISSION_ALL")->isEnabled());
  tap("CLOSE");

  // Completes a further mission, since the button for all is disabled while none is waiting.
  setDeed(raid::attacks, 55);
  tap("RAID_MISSIONS");
  tapAndAnswer("RAID_MISSION_ALL", raid::closed);
  EXPECT_TRUE(says("t_ui_new_raid_error_1"));
  EXPECT_FALSE(popup<PopupRaidDefault>());
}

TEST_F(RaidGrowthTest, ASeasonWithRowsOfItsOwnShowsOnlyThose) {
  setTable(E_TABLE::NEW_RAID_RANK_REWARD, R"([
    {"seasonidx": 0, "rank_type": 2, "condition1": 0, "condition2": 10},
    {"seasonidx": 4, "rank_type": 3},
    {"seasonidx": 5, "rank_type": 1, "condition1": 4, "condition2": 10,
     "reward": "[{\"idx\":10000,\"count\":1,\"type_params\":401},{\"idx\":3,\"count\":5}]"}])");
  // Season 6 has no rows of its own and falls back on those of season 0, while season 5 shows its
  // own row and not the usual one.
  const auto usual = InfoRaidTierInfo::ofSeason(6), own = InfoRaidTierInfo::ofSeason(5);
  ASSERT_EQ(usual.size(), 1u);
  EXPECT_EQ(usual[0].getConditionText(), "Top 10%");
  // This row goes by percent, so rank 500 does not matter and exactly 10 percent still earns it.
  EXPECT_TRUE(usual[0].isEarnedBy(500, 10));
  EXPECT_FALSE(InfoRaidTierInfo::ofSeason(4).at(0).isEarnedBy(0, 0));

  ASSERT_EQ(own.size(), 1u);
  // Both ends of the range from 4 to 10 belong to it; 3 and 11 are just outside.
  for (const int rank : {3, 4, 10, 11})
    EXPECT_EQ(own[0].isEarnedBy(rank, 5), rank == 4 || rank == 10) << rank;
  // The item with type_params 401 becomes the badge and is left out of the list, so one of the two
  // rewards remains there.
  EXPECT_EQ(own[0].getInfoBadge()->getIdx(), 401);
  EXPECT_EQ(own[0].getListReward().size(), 1u);
}

TEST_F(RaidGrowthTest, WalkToTheRankRewardsWhichTheSeasonsEndPays) {
  enterStage();
  openRaid();
  tap("RAID_RANKING");
  tap("RANK_REWARD");
  ASSERT_TRUE(popup<PopupRaidRankRewardInfo>());
  // Without a score there is no rank, so no tier may be marked as earned.
  EXPECT_FALSE(find("EARNED"));
  tap("CLOSE");
  tap("CLOSE");

  onServer([](Call& call) { rankings::post(call, rankings::Board::RAID, call.player, 1'000'000'000); });
  tap("RAID_RANKING");
  tap("RANK_REWARD");
  look("rewards", afterToasts);
  EXPECT_TRUE(find("EARNED"));
  EXPECT_TRUE(shows("Damage +15%"));

  setTime(raid().getEndSeasonTime());
  // The season's end alone does not show in the balance; this request lets the client hear of the
  // payment.
  askInfo();
  EXPECT_EQ(balance(E_ITEMS::HONOR_POINT), 100 + 100);
}

}  // namespace
