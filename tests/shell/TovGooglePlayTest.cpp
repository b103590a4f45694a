/*
 * Sends scores and achievements through TovGooglePlay and counts what reaches the Java side, which
 * depends on the sign-in state and, for unlocking, on the progress made.
 */
#include "game/shell/platform/TovGooglePlay.h"

#include "tests/support/GameTest.h"

namespace {

class TovGooglePlayTest : public GameTest {
 protected:
  // The achievement stands at 5 of 5, so its goal can't hold it back and only the sign-in decides.
  void reportEverything() {
    TovGooglePlay::UpdateLeaderBoardScore("floors", 30);
    TovGooglePlay::UnlockAchievement("a", 5, 5);
    TovGooglePlay::IncrementAchievement("b", 2, 0);
    TovGooglePlay::IncrementImmediateAchievement("c", 3, 0);
  }
  int reports() const {
    return java.count("UpdateLeaderBoardScore") + java.count("UnlockAchievement") +
           java.count("IncrementAchievement") + java.count("IncrementImmediateAchievement");
  }
};

TEST_F(TovGooglePlayTest, OnlySignedInPlayersReport) {
  java.answers["IsSignedIn"] = false;
  reportEverything();
  EXPECT_EQ(reports(), 0);
  java.answers["IsSignedIn"] = true;
  reportEverything();
  // Four, not eight: what was reported while signed out is dropped, not sent later.
  EXPECT_EQ(reports(), 4);
  // A phone that can't tell counts as signed in.
  java.answers.clear();
  reportEverything();
  EXPECT_EQ(reports(), 8);
  EXPECT_EQ(java.last("UpdateLeaderBoardScore").at(1).toInt(), 30);
}

TEST_F(TovGooglePlayTest, AchievementsWaitForTheirGoal) {
  TovGooglePlay::UnlockAchievement("a", 4, 5);
  TovGooglePlay::UnlockProgressAchievement("a", 4, 5);
  EXPECT_EQ(java.count("UnlockAchievement"), 0);
  // Progress needn't hit the goal exactly; 6 of 5 unlocks as well.
  TovGooglePlay::UnlockProgressAchievement("a", 6, 5);
  EXPECT_EQ(java.last("UnlockAchievement").at(0).toText(), "a");
}

}  // namespace
