/*
 * Measures how long the player was away and turns that into a fight, minerals and a payment. The
 * time away is the distance from a saved moment to now, plus the seconds that a guest has left in
 * a second saved value. While an absence is owed, the saved moment is held back by it, so the debt
 * survives a restart. `rewardCalculation` only counts; `reward` must follow its callback, and it
 * alone grants the gains, takes the paid seconds off the debt and saves everything.
 */
#include "game/stage/idle/OfflineRewardManager.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/core/Settings.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/home/mine/MineralManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/story/InfoStory.h"
#include "game/story/StoryManager.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr const char* lastSeenKey = "k_off_n";
// Seconds away that a guest has left for home.
constexpr const char* atHomeKey = "k_off_h";
// Seconds of an absence that is rewarded.
constexpr long long shortestAbsence = 10 * 60;
constexpr long long longestAbsence = 24 * 60 * 60;

bool isSwitchedOn() {
  return UserInfoConfig::getInstance()->isFunction(E_FUNCTION_ACTIVE::OFFLINE);
}

}  // namespace

E_MINERAL OfflineRewardManager::mineralOf(E_MINE slot) {
  return slot == specialMine ? MineralManager::getInstance()->getSpecialMineral() : slot;
}

bool OfflineRewardManager::isMineOpen() {
  return UserInfo::getInstance()->getEquipHigh(normal) >= MineralManager::openingWeapon;
}

double OfflineRewardManager::haste() {
  const int level = UserInfo::getInstance()->getArtifactLevel(normal, artifact::offlineSpeed);
  return level >= 1 ? GameData::getInstance()->GetArtifactEffect(artifact::offlineSpeed, level, 0) : 0;
}

// --- The time away ------------------------------------------------------------------------------

void OfflineRewardManager::setOfflineLastTime() {
  // With 1200 seconds owed, a time of 10000 is saved as 8800. A clock that gives less than 1
  // leaves the saved time alone.
  const long long now = UtilsDate::getTime();
  // The saved time stays behind by what is owed, so that the next start pays it if this game doesn't.
  if (now >= 1) Saved::set(lastSeenKey, now - _owed);
}

int OfflineRewardManager::getOfflineLastTimeDiff() const {
  // Text that doesn't begin with a number reads as 0, which counts as no absence.
  const long long lastSeen = std::atoll(Saved::text(lastSeenKey).c_str());
  if (lastSeen < 1) return 0;
  // Negative when the clock was set back; that is below the shortest absence and so gives 0.
  // Otherwise 599 seconds give 0, 600 give 600, and 100000 are cut to 86400.
  const long long away = UtilsDate::getTime() - lastSeen;
  return away < shortestAbsence ? 0 : static_cast<int>(std::min(away, longestAbsence));
}

void OfflineRewardManager::addAbsence(long long seconds) {
  // Several absences add up here; the cap of one day is applied only when the time is read.
  if (seconds >= shortestAbsence && isSwitchedOn()) _owed += seconds;
}

int OfflineRewardManager::timeToPay() const {
  const long long left = Saved::integer(atHomeKey);
  // What a guest has left counts even if the latest absence was too short. 50000 and 50000 seconds
  // make 86400, and a negative sum makes 0.
  return static_cast<int>(std::clamp(getOfflineLastTimeDiff() + left, 0LL, longestAbsence));
}

void OfflineRewardManager::keepForHome() {
  // The order matters: `timeToPay` reads the old saved moment, so it must run before that is
  // renewed. The debt is cleared in between, or it would hold the new moment back and be counted
  // twice.
  Saved::set(atHomeKey, timeToPay());
  _owed = 0;
  setOfflineLastTime();
}

// --- The reward ---------------------------------------------------------------------------------

void OfflineRewardManager::rewardCalculation() {
  const int away = timeToPay();
  _offlineSeconds = 0;
  _minerals.fill(0);
  // Nothing to pay still starts a calculation, so that whoever waits for the callback gets it.
  if (away <= 0) {
    _owed = _owedInReward = 0;
    return calculate(std::nullopt);
  }
  // Remembers which part of the debt this reward covers. An absence that is added before `reward`
  // stays owed.
  _owedInReward = _owed;
  // Half of the time is fought: 3600 seconds away give 1800 of fighting. The counted time is set
  // only when the result arrives, and before the digging, which depends on it.
  calculate(IdleFight::Terms{.seconds = away * 0.5, .haste = haste()}, [this, away](IdleGains&) {
    _offlineSeconds = away;
    if (isMineOpen()) digMinerals();
  });
}

void OfflineRewardManager::digMinerals() {
  for (E_MINE slot = 1; slot <= specialMine; ++slot) {
    const int secondsEach = text::toInt(MineralManager::getInstance()->getTimeMax(mineralOf(slot)));
    // The mine works for the same half: 1800 seconds at 400 for each piece give 4, and the rest is
    // lost. A duration of 0 is skipped, as it would divide by zero.
    if (secondsEach > 0) _minerals.set(slot, getRewardTime() / secondsEach);
  }
}

bool OfflineRewardManager::isRewardPetEvolution(E_PET pet) const {
  return evolvesOnTheWay(pet, UserInfo::getInstance()->getFloor(normal));
}

bool OfflineRewardManager::isRewardStory() const {
  StoryManager* stories = StoryManager::getInstance();
  const int from = UserInfo::getInstance()->getFloor(normal);
  for (const InfoStory* story : stories->getStoryAll()) {
    const int floor = story->getConditionParams();
    // The final floor itself is not passed yet: a climb from 10 to 12 passes the stories of floors
    // 10 and 11.
    const bool isPassed = story->getConditionType() == "FLOOR" && floor >= from && floor < finalFloor();
    if (isPassed && !stories->isStoryOpen(story->getIdx())) return true;
  }
  return false;
}

void OfflineRewardManager::reward(bool doubled) {
  UserInfo* user = UserInfo::getInstance();
  for (E_MINE slot = 1; slot <= specialMine; ++slot) {
    // Held in 64 bits so that doubling it can't overflow before the capped sum.
    const int64_t dug = getRewardMine(slot);
    if (dug < 1) continue;
    const E_MINERAL mineral = mineralOf(slot);
    user->setMineMineralCount(mineral, cappedSum(user->getMineMineralCount(mineral), doubled ? 2 * dug : dug),
                              true);
  }

  // Read before `grant`, which clears the gains.
  const int reached = finalFloor();
  const bool isRecord = reached > user->getHighFloor(normal);
  grant(doubled);
  if (isRecord) {
    TimingPackageManager::getInstance()->checkOfflineRewardInfo(reached);
    TimingPackageManager::getInstance()->checkOfflineStartInfo(reached);
    user->setHighFloor(normal, reached);
    TovGooglePlay::UpdateLeaderBoardScore(Settings::text("leaderboard_floor"), reached);
  }

  _offlineSeconds = 0;
  _minerals.fill(0);
  // Only the part that was counted is taken off. What remains holds the saved time back again two
  // lines below.
  _owed -= std::exchange(_owedInReward, 0);
  Store::remove(atHomeKey);
  setOfflineLastTime();
  // The whole reward reaches the disk in one write with the time that it pays for.
  DataManager::getInstance()->saveAllData();
}
