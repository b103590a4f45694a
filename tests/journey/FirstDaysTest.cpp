/*
 * Plays a new player's first days as one long journey, from the first start to a record in his
 * third life. Each milestone is a condition that he plays or looks in for, with a limit on the
 * time it may take, and a line of progress and a picture follow it. Later steps build on earlier
 * ones: records and gems read at one point are what he must beat further on, so the order matters.
 * At the end the balances are compared with the server's and the saves may be copied out.
 */
#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/files/Files.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/pets/Pet.h"
#include "tests/journey/Balances.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

int missionsClaimed() {
  return SpecialMissionManager::getInstance()->getSpecialMissionClear();
}

size_t petsOnStage() {
  return HelloWorld::getInstance()->getUnitPets().size();
}

class FirstDaysTest : public ScriptedPlayer {
 protected:
  // Says how long it has taken, and keeps a picture.
  void note(const std::string& milestone) {
    // After a failure the figures would belong to a journey that has gone wrong, so nothing is
    // printed or pictured.
    if (HasFailure()) return;
    // Shows the mission he is working on, not the last one claimed: with 12 claimed it prints 13.
    std::printf("%3d min played, %2d h away, floor %3d, mission %d: %s\n", secondsPlayed() / 60, hoursAway(),
                user().getFloor(place), missionsClaimed() + 1, milestone.c_str());
    picture(milestone);
  }
  void reach(const std::string& milestone, int minutes, const std::function<bool()>& isReached) {
    playUntil(isReached, milestone, minutes);
    note(milestone);
  }
  // Goes by the floor he stands on, which a revival throws back, and not by his record.
  void reachFloor(const std::string& milestone, int minutes, int floor) {
    reach(milestone, minutes, [floor] { return user().getFloor(place) >= floor; });
  }
  // He plays a minute, three times a day.
  void lookInUntil(const std::string& milestone, int days, const std::function<bool()>& isReached) {
    // The condition is checked before the first break, so a milestone already reached costs no
    // time. With 3 days he gets nine visits, eight hours apart, and fails when visits is 9.
    for (int visits = 0; !isReached() && !HasFailure(); ++visits) {
      // This leaves only the method, and the test's body goes on. That is why note() and
      // handOverSaves() look for failures themselves.
      ASSERT_LT(visits, 3 * days) << "He doesn't get to " << milestone << ", but to floor "
                                  << user().getFloor(place);
      takeABreak(8);
      playFor(1);
    }
    note(milestone);
  }

  // A visit to the shop is one of the missions, and the missions give the points of the pass.
  void makeRounds() {
    takeDailyGift();
    fetchMail();
    // Holds only once the mail has been fetched.
    EXPECT_FALSE(user().getGiftHave());
    takeFreeProducts();
    greetFriends(3);
    visitPrison(0);
    claimMissions();
    claimPassRewards();
    playBingo();
  }

  // The real program plays on with these saves in .ci/run, which names the folder.
  void handOverSaves() {
    const char* folder = std::getenv("JOURNEY_SAVES");
    if (!folder || HasFailure()) return;
    // The game is ended first, so that it isn't running while its files are copied.
    quit();
    // Without this, files of an earlier run would stay among the new ones, and the copy would fail
    // on those that exist already.
    std::filesystem::remove_all(folder);
    std::filesystem::copy(Files::writableFolder(), folder, std::filesystem::copy_options::recursive);
  }
};

TEST_F(FirstDaysTest, ANewPlayerIsLedPastTheFirstBossAndClimbsHigherInHisNextLives) {
  playFromFirstStart();
  reach("the tutorial is over", 10, [] { return missionsClaimed() >= 12; });
  reachFloor("the first boss", 20, 100);
  EXPECT_EQ(petsOnStage(), 0u);
  reach("the first pet", 5, [] { return petsOnStage() == 1; });
  EXPECT_GT(user().getFloor(place), 100);

  // The count is 2 after the first revival, so it numbers his lives.
  reach("the first revival", 5, [] { return user().getRevival(place) == 2; });
  ASSERT_FALSE(HasFailure());
  // The record outlasts the revival, while the floor he stands on is back below 10.
  const int firstRecord = user().getHighFloor(place);
  EXPECT_LT(user().getFloor(place), 10);
  EXPECT_EQ(petsOnStage(), 1u);
  reach("the missions of artifacts and pets", 5,
        [] { return missionsClaimed() >= SpecialMissionManager::PRISON_ENTERED - 1; });
  EXPECT_GE(user().getArtifactLevel(place, artifact::attack), 20);
  EXPECT_EQ(user().getPetLevel(place, pet::chick), 2);
  EXPECT_THAT(rowsPointedAt(),
              testing::IsSupersetOf({"QUEST_1", "WEAPON_1", "ARTIFACT_1", "PET_1", "ARTIFACT_3"}));
  reach("the prison and the first costumes", 5, [] { return missionsClaimed() >= 43; });
  EXPECT_GE(PrisonManager::getInstance()->getDungeonKill(), 50);

  makeRounds();
  EXPECT_TRUE(buyCostume("HEAD"));
  EXPECT_TRUE(buyCostume("FOOT"));
  note("the first gifts and costumes");

  spendKeys();
  reachFloor("a new record", 10, firstRecord + 1);

  lookInUntil("the second pet", 3, [] { return petsOnStage() == 2; });
  // Read before the next day begins, so that the gain covers that whole day's gifts.
  const int gems = UserInfoMoney::getInstance()->getGem();
  takeABreak(24);
  makeRounds();
  EXPECT_GT(UserInfoMoney::getInstance()->getGem(), gems + 300);
  EXPECT_EQ(user().getAttendDay(), 2);
  EXPECT_FALSE(ServerMissionManager::getInstance()->checkServerMission());
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  ASSERT_TRUE(pass);
  EXPECT_TRUE(pass->isBuyPass());
  EXPECT_FALSE(pass->isReward());
  note("the next day's gifts");

  // Must be read before he revives and climbs again, as it is the mark for his third life.
  const int secondRecord = user().getHighFloor(place);
  revive();
  spendKeys();
  playFor(3);
  EXPECT_LT(user().getFloor(place), 100);
  lookInUntil("a record in the third life", 4, [=] { return user().getFloor(place) > secondRecord; });
  expectBalancesOf(server());
  // Comes last because it quits the game.
  handOverSaves();
}

}  // namespace
