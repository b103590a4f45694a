/*
 * Checks the sums behind the idle rewards without any popup: what an absence and a time jump bring
 * in floors, gold, keys, gems, minerals, pet evolutions and stories. Each test sets up the hero,
 * starts a calculation, waits for the job and reads the result from the manager. Only a separate
 * reward call then changes the player's purse and floors. Expected values come from how long a
 * floor takes, so a change to the pace of walking or fighting moves many of these numbers. The
 * last tests cover the prices, levels and charges of the jump and how they survive saving.
 */
#include "engine/app/Jobs.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/mine/MineralManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/story/StoryManager.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr int hour = 60 * 60;

// A hero without artifacts attacks every half second, and walks one second to the next monster and two up the
// stairs: a floor of one-hit kills takes 9.5 seconds.
class IdleJobTest : public GameTest {
 protected:
  void SetUp() override { readyToPlay(); }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static OfflineRewardManager& offline() { return *OfflineRewardManager::getInstance(); }
  static TimeTravelManager& jumps() { return *TimeTravelManager::getInstance(); }

  // Puts the hero on the floor with that as his highest, so a test that needs room above him must
  // raise the highest floor afterwards. The weapon is strong enough for one-hit kills near the
  // floors it is used on.
  static void standStrongOn(int floor, E_EQUIP weapon = 75) {
    user().setEquip(normal, weapon, true);
    user().setEquipHigh(normal, weapon);
    user().setFloor(normal, floor, true);
    user().setHighFloor(normal, floor);
  }
  // A calculation delivers its result and callback only here. The step has length zero, so no game
  // time passes that could change the numbers.
  void finishJobs() {
    Jobs::wait();
    step(0);
  }
  // Only calculates. Nothing is paid until reward() is called, so a test may be away several times
  // from the same floor and compare.
  void beAway(int seconds) {
    Saved::set("k_off_n", UtilsDate::getTime() - seconds);
    offline().rewardCalculation();
    finishJobs();
  }
  void calculateJump() {
    jumps().OnRewardCalculation();
    finishJobs();
  }
  // Gold is a decimal string because it can outgrow the number types. Kills and seconds are paid
  // separately, so an absence without any kill still earns the part for time.
  static std::string goldOf(int kills, int seconds) {
    return TovUtils::bigAddNum(
        TovUtils::bigMulNum(user().getEarnGoldFinal(normal, E_EARNGOLD::KILL, true), std::to_string(kills)),
        TovUtils::bigMulNum(user().getEarnGoldFinal(normal, E_EARNGOLD::SECOND, false),
                            std::to_string(seconds)));
  }
};

// --- The offline reward ---------------------------------------------------------------------------

TEST_F(IdleJobTest, TimeAwayCountsFromTenMinutesToADay) {
  int calls = 0;
  offline().setCallbackCalculation([&calls] { ++calls; });
  offline().rewardCalculation();
  EXPECT_EQ(calls, 0);
  finishJobs();
  EXPECT_FALSE(offline().isOfflineTime()) << "a first start";

  // Ten minutes is the least that counts, 599 seconds give nothing, 30 hours are cut to 24, and a
  // departure in the future counts as none. Half of the counted time is paid.
  for (const auto& [away, counted] : {std::pair(600, 600), {599, 0}, {30 * hour, 24 * hour}, {-hour, 0}}) {
    beAway(away);
    EXPECT_EQ(offline().getOfflineTime(), counted);
    EXPECT_EQ(offline().getRewardTime(), counted / 2);
    EXPECT_EQ(offline().getRewardGold() != "0", counted > 0);
  }
  // One call for the first start and one for each of the four absences, also for those that earn
  // nothing.
  EXPECT_EQ(calls, 5);
}

TEST_F(IdleJobTest, TheHeroClimbsForHalfTheTimeAndEveryFloorPays) {
  standStrongOn(90);
  user().setQuestLevel(normal, 1, 10, true);
  // The hit points left to a wounded monster. The value belongs to the monster the hero stood
  // before, so it must be cleared once that one has fallen.
  Store::setText("k_wx3", "17");
  // Half of 600 seconds is 300. At 9.5 seconds a floor, 31 floors take 294.5; in the remaining 5.5
  // seconds monsters fall at 0.5, 2, 3.5 and 5.
  beAway(600);
  // Floors 90 to 120, and four monsters of the next: the boss of 100, and the tens 90, 110 and 120.
  EXPECT_EQ(offline().getRewardFloor(), 31);
  // The boss of floor 100 pays 10 keys, each of the three tens 3, and each of the other 27 floors
  // one: 46 in all.
  EXPECT_EQ(offline().getRewardKey(), std::to_string(10 + 3 * 3 + 27));
  // Five gems for floor 100 and one for each of the three tens.
  EXPECT_EQ(offline().getRewardGem(), 5 + 3);
  EXPECT_EQ(offline().getRewardGold(), goldOf(31 * 5 + 4, 300));
  // The calculation must leave the hero where he is; only reward() moves him.
  EXPECT_EQ(user().getFloor(normal), 90);

  const std::string gold = TovUtils::bigAddNum(money().getGold(), offline().getRewardGold());
  // The second round proves that a reward is paid once: calling reward() again must change
  // nothing.
  for (int time = 0; time < 2; ++time) {
    offline().reward(false);
    EXPECT_EQ(money().getGold(), gold);
    EXPECT_EQ(money().getKey(), "46");
    EXPECT_EQ(money().getGem(), 8);
    EXPECT_EQ(user().getFloor(normal), 121);
    // Four monsters of floor 121 have fallen, so the fifth is next.
    EXPECT_EQ(user().getFloorCount(normal), 5);
    EXPECT_EQ(user().getHighFloor(normal), 121);
    EXPECT_EQ(user().getTotalFloor(), 1 + 31);
  }
  EXPECT_EQ(Store::text("k_wx3"), "0");
  EXPECT_EQ(java.last("UpdateLeaderBoardScore").at(1).toInt(), 121);
  EXPECT_EQ(offline().getOfflineLastTimeDiff(), 0);
}

TEST_F(IdleJobTest, AMonsterThatWontFallLeavesOnlyTheGoldOfTheQuests) {
  user().setFloor(normal, 3000, true);
  user().setHighFloor(normal, 4000);
  user().setQuestLevel(normal, 1, 10, true);
  Store::setText("k_wx3", "17");
  beAway(24 * hour);
  EXPECT_EQ(offline().getRewardFloor(), 0);
  // No kills, but the quests pay for the full half day.
  EXPECT_EQ(offline().getRewardGold(), goldOf(0, 12 * hour));
  offline().reward(false);
  // The monster is still standing, so its wounds stay, and the highest floor must not drop to
  // where the hero is.
  EXPECT_EQ(Store::text("k_wx3"), "17");
  EXPECT_EQ(user().getHighFloor(normal), 4000);
}

// One-hit kills would bring 1800 / 9.5, about 189 floors, in this hour. Staying below 100 shows
// that hits are really counted. The pet may only speed this up.
TEST_F(IdleJobTest, AWeakHeroNeedsSeveralHitsAndTheChickHelps) {
  beAway(hour);
  const int alone = offline().getRewardFloor();
  EXPECT_GT(alone, 0);
  EXPECT_LT(alone, 100);
  user().setPetLevel(normal, pet::chick, 40, true);
  beAway(hour);
  EXPECT_GT(offline().getRewardFloor(), alone);
}

TEST_F(IdleJobTest, TheArtifactOfAbsenceShortensTheWalks) {
  standStrongOn(1);
  user().setArtifactLevel(normal, artifact::offlineSpeed, 50, true);
  beAway(600);
  // The haste shortens only the 7 seconds of walking; the five attacks keep their 2.5 seconds.
  const double floorSeconds = 2.5 + 7 / (1 + OfflineRewardManager::haste() / 100);
  // Without a real haste the estimate would be the plain 9.5 seconds and the check below would
  // prove nothing.
  ASSERT_LT(floorSeconds, 9);
  EXPECT_NEAR(offline().getRewardFloor(), 300 / floorSeconds, 1);
}

TEST_F(IdleJobTest, NoLevelFromADamagedSaveTurnsTheTimeBack) {
  standStrongOn(1);
  beAway(600);
  const int floors = offline().getRewardFloor();
  user().setArtifactLevel(normal, artifact::attackSpeed, 90, true);
  // A negative speed would give attacks a negative length, and a simulation that subtracts them
  // would never run out of time. The result has to equal that of the hero without the artifact.
  ASSERT_LT(user().getAttackSpeed(normal), 0);
  beAway(600);
  EXPECT_EQ(offline().getRewardFloor(), floors);
}

TEST_F(IdleJobTest, MonstersHaveTheHitPointsOfTheirRankLessThePetsShare) {
  const auto times = [](int floor, const char* factor) {
    return TovUtils::bigMulNum(GameData::getInstance()->GetMonsterHp(normal, floor), factor);
  };
  EXPECT_EQ(offline().getMonsterHp(251, 4), times(251, "1"));
  EXPECT_EQ(offline().getMonsterHp(251, 5), times(251, "5"));
  // The appended zero multiplies by ten. The fifth monster has 5 times the hit points on a plain
  // floor, 10 times on a ten and 50 times on a hundred.
  EXPECT_EQ(offline().getMonsterHp(250, 5), times(250, "1") + "0");
  EXPECT_EQ(offline().getMonsterHp(300, 5), times(300, "50"));

  const double whole = std::stod(times(30, "1"));
  const PetManager& pets = *PetManager::getInstance();
  user().setPetLevel(normal, pet::handsome, 10, true);
  // The percentage is cut to a whole number before it is taken off.
  const double left = whole * (100 - static_cast<int>(pets.getPetEffect(normal, pet::handsome, 10))) / 100;
  EXPECT_NEAR(std::stod(offline().getMonsterHp(30, 1)), left, 1);
  // A dragon of level 1 takes nothing yet, one of level 3 at most 8 percent.
  for (const auto& [level, most] : {std::pair(1, 0.0), {3, 8.0}}) {
    user().setPetLevel(normal, pet::dragon, level, true);
    // The second pet takes its share from what the first has left, so the two multiply and do not
    // add up.
    const double percent = std::min(pets.getPetEffect(normal, pet::dragon, level), most);
    EXPECT_NEAR(std::stod(offline().getMonsterHp(30, 1)), left * (100 - percent) / 100, 2);
  }
}

TEST_F(IdleJobTest, ThePuriringFindsKeysOnEveryFloorThatIsClimbed) {
  standStrongOn(990, 115);
  beAway(600);
  EXPECT_EQ(offline().getRewardPoint(), 2);
  // Taken without the pet, so that the loop below adds only what the pet finds.
  double keys = std::stod(offline().getRewardKey());
  user().setPetLevel(normal, pet::puriring, 16, true);
  beAway(600);
  // Floors 990 to 1020 are the 31 that ten minutes bring. The floor the hero ends on is not
  // cleared and adds nothing.
  for (int floor = 990; floor < 990 + 31; ++floor)
    keys += 5 * std::stod(PetManager::getInstance()->getPetEffectPuriringKey(normal, 16, floor, 5));
  EXPECT_EQ(std::stod(offline().getRewardKey()), keys);
}

TEST_F(IdleJobTest, AVideoDoublesCurrenciesAndMineralsButNoFloors) {
  standStrongOn(990, 75);
  beAway(24 * hour);
  EXPECT_EQ(offline().getRewardMine(3), 0) << "the mine is closed";

  standStrongOn(990, 115);
  user().setArtifactLevel(normal, artifact::pickaxe, 20, true);
  MineralManager& mine = *MineralManager::getInstance();
  // The special mineral is calculated in place 7 but must be paid into the mineral chosen here,
  // which is why count 7 stays zero further down.
  mine.setSpecialMineral(9);
  beAway(24 * hour);
  const int iron = offline().getRewardMine(1), special = offline().getRewardMine(7);
  const int gems = offline().getRewardGem(), points = offline().getRewardPoint();
  const int floors = offline().getRewardFloor();
  const double keys = std::stod(offline().getRewardKey()), gold = std::stod(offline().getRewardGold());
  // A whole mineral needs its full time; the division drops the started one.
  EXPECT_EQ(iron, 12 * hour / static_cast<int>(mine.getTimeMax(1)));
  // With nothing found, a doubled zero would pass unnoticed.
  ASSERT_GT(special, 0);

  offline().reward(true);
  EXPECT_EQ(mine.getCount(1), 2 * iron);
  EXPECT_EQ(mine.getCount(9), 2 * special);
  EXPECT_EQ(mine.getCount(7), 0);
  EXPECT_EQ(money().getGem(), 2 * gems);
  EXPECT_EQ(money().getPoint(), 2 * points);
  EXPECT_EQ(std::stod(money().getKey()), 2 * keys);
  // The 100 is gold that does not come from the reward. The tolerance grows with the sum, since
  // big numbers are compared as doubles here.
  EXPECT_NEAR(std::stod(money().getGold()), 2 * gold + 100, gold * 1e-5);
  EXPECT_EQ(user().getFloor(normal), 990 + floors);

  // One floor in fifty leaves a soul.
  int souls = 0;
  for (int monster = 1; monster <= 210; ++monster) souls += user().getMonsterSoul(monster);
  EXPECT_GT(souls, 0);
  // About floors / 50 are expected. Ten times that leaves room for chance, but would catch a soul
  // on every floor.
  EXPECT_LT(souls, floors / 5);
}

// From 1169 the hero reaches 1200 and the floor after it still counts, so he evolves; from 1168
// the range ends at 1200. The start itself does not count, so 1201 gives nothing.
TEST_F(IdleJobTest, PetsEvolveUpToTheFloorAfterTheLastOne) {
  // The chick evolves on floor 1201; ten minutes bring 31 floors.
  for (const auto& [from, evolves] : {std::pair(1168, false), {1169, true}, {1200, true}, {1201, false}}) {
    standStrongOn(from, 115);
    // The reward of the round before leaves the hero at a later monster, which would shift the 31
    // floors.
    user().setFloorCount(normal, 1, false, true);
    user().setPetLevel(normal, pet::chick, 1, true);
    user().setPetEvolutionLevel(normal, pet::chick, 0, true);
    beAway(600);
    EXPECT_EQ(offline().isRewardPetEvolution(pet::chick), evolves) << from;
    offline().reward(false);
    EXPECT_EQ(user().getPetEvolutionLevel(normal, pet::chick), evolves ? 1 : 0) << from;
  }
  standStrongOn(1000, 115);
  beAway(24 * hour);
  EXPECT_FALSE(offline().isRewardPetEvolution(pet::hamster)) << "he is not owned";
  offline().reward(false);
  // Past floor 3201 at least two evolutions are due, and one absence must deliver both.
  ASSERT_GT(user().getFloor(normal), 3201);
  EXPECT_GE(user().getPetEvolutionLevel(normal, pet::chick), 2);
  // The loop above evolved the same pet twice from zero, so the count has to follow its present
  // level; a sum of all evolutions would be higher.
  EXPECT_EQ(AchievementManager::getInstance()
                ->getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION::PET_EVOLUTIONS)
                ->getCount(),
            user().getPetEvolutionLevel(normal, pet::chick));

  standStrongOn(1201, 115);
  user().setPetEvolutionLevel(normal, pet::chick, 0, true);
  // Marks the hero as still climbing to 1201. Unlike in the loop above, where starting on 1201
  // brought nothing, the evolution of that floor is still owed to him.
  user().setClimb(normal, 1201);
  beAway(24 * hour);
  offline().reward(false);
  EXPECT_GE(user().getPetEvolutionLevel(normal, pet::chick), 2) << "he left on the stairs to the first one";
}

TEST_F(IdleJobTest, AStoryWaitsWhenItsFloorWasPassed) {
  // From 70 the hero reaches 101 and leaves floor 100 behind, from 69 he only arrives on it, and
  // from 101 it was behind him already.
  for (const auto& [from, waits] : {std::pair(69, false), {70, true}, {100, true}, {101, false}}) {
    standStrongOn(from);
    beAway(600);
    EXPECT_EQ(offline().isRewardStory(), waits) << from;
  }
  standStrongOn(100);
  beAway(600);
  // A story that was opened before must not be announced again.
  StoryManager::getInstance()->setStoryOpen(2, true);
  EXPECT_FALSE(offline().isRewardStory());
}

// --- The time jump --------------------------------------------------------------------------------

TEST_F(IdleJobTest, AJumpEndsOnTheHighestFloorAndPaysATenthOfTheGems) {
  // The floors shown can be fewer than those climbed: with a highest floor of 2, five kills bring
  // the hero there, yet zero is shown.
  struct Case {
    int highest, shown, gems, kills, reached;
  };
  // With its haste a floor takes 6 seconds, so ten minutes would bring a hundred.
  for (const Case c :
       {Case{1, 0, 0, 1, 1}, {2, 0, 0, 5, 2}, {100, 99, 0, 495, 100}, {500, 100, 1, 501, 101}}) {
    standStrongOn(1);
    user().setFloorCount(normal, 1, false, true);
    user().setHighFloor(normal, c.highest);
    Store::setText("k_wx3", "17");
    calculateJump();
    EXPECT_EQ(jumps().getRewardFloor(), c.shown);
    // Floors 1 to 100 would pay 5 + 9 gems to an absent hero; a tenth of 14, rounded down, is 1.
    // Up to floor 99 there are only 9, which gives none.
    EXPECT_EQ(jumps().getRewardGem(), c.gems);
    // The time is paid in full even when the highest floor ends the climb early. In the last case
    // 100 floors give 500 kills, and the first monster of floor 101 also falls.
    EXPECT_EQ(jumps().getRewardGold(), goldOf(c.kills, 600));
    jumps().OnReward();
    EXPECT_EQ(user().getFloor(normal), c.reached);
    EXPECT_EQ(user().getHighFloor(normal), c.highest);
    EXPECT_EQ(jumps().getRewardGold(), "0");
    EXPECT_EQ(Store::text("k_wx3"), "0") << "the wounds were those of the first monster";
  }
}

TEST_F(IdleJobTest, OnlyTheLastCalculationCounts) {
  int calls = 0;
  jumps().setCallbackCalculation([&calls] { ++calls; });
  standStrongOn(1);
  user().setHighFloor(normal, 50);
  jumps().OnRewardCalculation();
  // Changed while the first calculation is still pending. Its result, 49 floors, must be dropped
  // without a callback, and the second one gives 20 - 1.
  user().setHighFloor(normal, 20);
  calculateJump();
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(jumps().getRewardFloor(), 19);
}

using TimeTravelManagerTest = IdleJobTest;

TEST_F(TimeTravelManagerTest, LevelsOpenWithTheHighestFloorAndHaveTheirPrices) {
  struct Case {
    int highest, most, mostSlots, next;
  };
  // A limit must be passed, not just reached: 500 opens nothing and 501 does. A next limit of zero
  // means that no more levels will open.
  for (const Case c : {Case{500, 0, 0, 500}, {501, 10, 2, 2000}, {3500, 20, 4, 3500}, {3501, 30, 6, 0}}) {
    user().setHighFloor(normal, c.highest);
    EXPECT_EQ(jumps().getItemMaxLevel(0), c.most);
    EXPECT_EQ(jumps().getItemMaxLevel(1), c.most);
    EXPECT_EQ(jumps().getItemMaxLevel(2), c.mostSlots);
    // There are only three skills, 0 to 2; an unknown one has no levels and, further down, no
    // price.
    EXPECT_EQ(jumps().getItemMaxLevel(3), 0);
    EXPECT_EQ(jumps().getItemMaxLevelCondition(), c.next);
  }
  // Each row is the skill, the level already owned and the price of the next one.
  const int prices[][3] = {{0, 0, 700},   {0, 1, 1000},  {0, 3, 1300}, {0, 4, 2100},
                           {0, 9, 2700},  {0, 29, 4200}, {1, 0, 400},  {1, 3, 700},
                           {1, 29, 2400}, {2, 1, 10000}, {3, 0, 0}};
  for (const auto& [skill, level, gems] : prices)
    EXPECT_EQ(jumps().getItemPrice(skill, level), gems) << level;
}

TEST_F(TimeTravelManagerTest, BoughtLevelsAreKeptAsFarAsTheFloorAllows) {
  jumps().loadData();
  // The slot costs 5000 and leaves 699, one short of the 700 for the length. The charge time costs
  // 400, so 299 remain.
  money().setGem(5000 + 699, true);
  EXPECT_FALSE(jumps().OnItemLevel(TimeTravelManager::JUMP_LENGTH)) << "not open yet";
  user().setHighFloor(normal, 501);
  EXPECT_TRUE(jumps().OnItemLevel(TimeTravelManager::CHARGE_SLOTS));
  EXPECT_FALSE(jumps().OnItemLevel(TimeTravelManager::JUMP_LENGTH)) << "a gem short";
  EXPECT_TRUE(jumps().OnItemLevel(TimeTravelManager::CHARGE_TIME));
  EXPECT_EQ(money().getGem(), 299);
  EXPECT_EQ(jumps().getTimeTravelCount(), 4);
  EXPECT_EQ(Saved::text("k_travel_l"), "0,1,1,");

  // A new instance knows only what was saved, so the levels below must come from storage.
  TimeTravelManager::destroyInstance();
  jumps().loadData();
  // One level takes 40 seconds off the 4800 that a charge needs.
  EXPECT_EQ(jumps().getTimeTravelChangeTime(), 4760);
  EXPECT_EQ(jumps().getTimeTravelCount(), 4);
  user().setHighFloor(normal, 500);
  EXPECT_EQ(jumps().getTimeTravelCount(), 3);
  user().setHighFloor(normal, 501);
  // A level lost to a lower highest floor does not return when the floor rises again.
  EXPECT_EQ(jumps().getItemLevel(TimeTravelManager::CHARGE_SLOTS), 0);
}

// Starting a jump takes the charge only in memory. Saving before the reward must not store the
// loss, or a player whose game ends in between would pay for nothing.
TEST_F(TimeTravelManagerTest, AGameThatEndsBeforeTheRewardKeepsItsCharge) {
  ASSERT_TRUE(jumps().OnTimeTravel());
  EXPECT_EQ(jumps().getTimeTravelCount(), 2);
  jumps().saveData();
  jumps().loadData();
  EXPECT_EQ(jumps().getTimeTravelCount(), 3);
}

TEST_F(TimeTravelManagerTest, ChargesComeBackWithTheClock) {
  struct Case {
    int stored, secondsAgo, usable, afterJump, nextIn;
  };
  // A charge takes 4800 seconds. After 6000 one is back and 1200 count towards the next, leaving
  // 3600. After 10000 the charges are full, the surplus is lost, and the wait starts anew with the
  // jump. A future time counts as now.
  const Case cases[] = {
      {1, 6000, 2, 1, 3600}, {1, 10000, 3, 2, 4800}, {0, 4799, 0, 0, 1}, {1, -9000, 1, 0, 4800}};
  for (const Case& c : cases) {
    Saved::set("k_travel_c", c.stored);
    Saved::set("k_travel_t", UtilsDate::getTime() - c.secondsAgo);
    jumps().loadData();
    EXPECT_EQ(jumps().getTimeTravelCount(), c.usable);
    EXPECT_EQ(jumps().OnTimeTravel(), c.usable > 0);
    // This makes the spent charge final, so the reload that follows no longer gives it back.
    jumps().OnReward();
    jumps().loadData();
    EXPECT_EQ(jumps().getTimeTravelCount(), c.afterJump);
    EXPECT_EQ(jumps().getTimeTravelChangeTime(), c.nextIn);
  }
}

}  // namespace
