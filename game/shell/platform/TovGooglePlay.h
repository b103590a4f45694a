#pragma once

#include <functional>
#include <string>

// The games service: the player's sign-in, leaderboards and achievements, and the store's review dialog.
// The ids of leaderboards and achievements are settings.
class TovGooglePlay {
 public:
  // What came of the review dialog; the service chooses the other numbers.
  enum class RESULT : int { NOT_SHOWN = -1 };

  static void SetupGooglePlus();
  // The outcome of both goes to the account manager.
  static void LoginGameCenter();
  static void ReLoginGameCenter();
  static void CBReceiveLogin(bool success, const std::string& id);
  static bool IsSignedIn();

  static void ShowLeaderBoardAll();
  static void ShowLeaderBoard(const std::string& id);
  static void ShowAchievements();

  // These do nothing while the player is signed out.
  static void UpdateLeaderBoardScore(const std::string& id, int score);
  // An achievement is unlocked only once the goal is reached.
  static void UnlockAchievement(const std::string& id, int current, int goal);
  static void UnlockProgressAchievement(const std::string& id, int current, int goal);
  static void IncrementAchievement(const std::string& id, int steps, int goal);
  static void IncrementImmediateAchievement(const std::string& id, int steps, int goal);
  // Unlocks the achievement whose id is the setting of that name.
  static void award(const std::string& setting);

  // The callback serves every review until another one takes its place.
  static void InAppReview(std::function<void(RESULT)> callback);
  static void CBReceiveInAppReview(RESULT result);
  // The result of a running review goes to nobody.
  static void forgetReviewer();
};
