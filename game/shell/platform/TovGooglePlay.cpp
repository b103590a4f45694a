/*
 * Calls the games service on the phone's side by method name and takes its answers back in the
 * CBReceive methods. Login results go on to AccountManager, while a review result goes to the one
 * callback held here. Scores and achievements pass a sign-in check first.
 */
#include "game/shell/platform/TovGooglePlay.h"

#include "game/core/Settings.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovActivity.h"

namespace {
std::function<void(TovGooglePlay::RESULT)> reviewed;
}

void TovGooglePlay::SetupGooglePlus() {
  TovActivity::call("SetupGooglePlus");
}

void TovGooglePlay::LoginGameCenter() {
  TovActivity::call("LoginGooglePlus");
}

void TovGooglePlay::ReLoginGameCenter() {
  TovActivity::call("ReLoginGooglePlus");
}

void TovGooglePlay::CBReceiveLogin(bool success, const std::string& id) {
  AccountManager::getInstance()->loginResult(success, id);
}

// If the phone gives no answer, the player counts as signed in.
bool TovGooglePlay::IsSignedIn() {
  return TovActivity::get("IsSignedIn", true);
}

void TovGooglePlay::ShowLeaderBoardAll() {
  TovActivity::call("ShowLeaderBoardAll");
}

void TovGooglePlay::ShowLeaderBoard(const std::string& id) {
  TovActivity::call("ShowLeaderBoard", id);
}

void TovGooglePlay::ShowAchievements() {
  TovActivity::call("ShowAchievements");
}

void TovGooglePlay::UpdateLeaderBoardScore(const std::string& id, int score) {
  if (IsSignedIn()) TovActivity::call("UpdateLeaderBoardScore", id, score);
}

// With a goal of 10, a current value of 9 sends nothing; 10 or more unlocks.
void TovGooglePlay::UnlockAchievement(const std::string& id, int current, int goal) {
  if (current >= goal && IsSignedIn()) TovActivity::call("UnlockAchievement", id);
}

// Passing 1 of 1 meets the goal at once, so only the sign-in check remains.
void TovGooglePlay::award(const std::string& setting) {
  UnlockAchievement(Settings::text(setting), 1, 1);
}

void TovGooglePlay::UnlockProgressAchievement(const std::string& id, int current, int goal) {
  UnlockAchievement(id, current, goal);
}

// The goal is ignored; only the steps are sent.
void TovGooglePlay::IncrementAchievement(const std::string& id, int steps, int) {
  if (IsSignedIn()) TovActivity::call("IncrementAchievement", id, steps);
}

void TovGooglePlay::IncrementImmediateAchievement(const std::string& id, int steps, int) {
  if (IsSignedIn()) TovActivity::call("IncrementImmediateAchievement", id, steps);
}

void TovGooglePlay::InAppReview(std::function<void(RESULT)> callback) {
  reviewed = std::move(callback);
  TovActivity::call("InAppReview");
}

void TovGooglePlay::CBReceiveInAppReview(RESULT result) {
  // The copy keeps the running function alive when it assigns a new one to the shared variable.
  const auto callback = reviewed;  // it may ask for another review
  if (callback) callback(result);
}

void TovGooglePlay::forgetReviewer() {
  reviewed = nullptr;
}
