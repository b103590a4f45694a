/*
 * Counts, shows and pays the normal achievements, and loads both kinds at the start. A report
 * changes the counts of unfinished goals and a claim moves goals to their next step; both end in
 * settle, which refreshes the shown links and the reached steps and then saves. Claims read the
 * mark that ObjAchievement keeps for a reached step, so a change that skips settle may leave a
 * reward unseen.
 */
#include "game/missions/achievements/AchievementManager.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/items/ItemTotal.h"
#include "game/core/items/ItemsManager.h"
#include "game/missions/achievements/ObjAchievement.h"

namespace {

bool isAnyClaimable(const Vector<ObjAchievement*>& goals) {
  return std::any_of(goals.begin(), goals.end(), std::mem_fn(&ObjAchievement::isClaimable));
}

template <class Test>
ObjAchievement* findLast(const Vector<ObjAchievement*>& goals, Test isWanted) {
  // The search runs to the end, so when several goals match, the last one wins; without a match
  // the result is null.
  ObjAchievement* found = nullptr;
  for (ObjAchievement* goal : goals) {
    if (isWanted(*goal)) found = goal;
  }
  return found;
}

}  // namespace

AchievementManager::AchievementManager() = default;
AchievementManager::~AchievementManager() = default;

bool AchievementManager::init() {
  setLoadPrison();
  setLoadNormal();
  return true;
}

// --- Counting -----------------------------------------------------------------------------------

void AchievementManager::setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION kind, int value, bool add) {
  for (ObjAchievement* goal : _normal) {
    // A finished goal keeps its count, whatever is reported later.
    if (goal->getNormalMission() != kind || goal->isComplete()) continue;
    goal->setCount(add ? cappedSum(goal->getCount(), value) : value);
  }
  settle();
}

void AchievementManager::settle() {
  updateNormalAchieveCurrent();
  for (ObjAchievement* goal : _normal) goal->updateRewardCondition();
  saveNormalAchieveData();
}

void AchievementManager::updateNormalAchieveCurrent() {
  for (ObjAchievement* goal : _normal) {
    // Goals of other groups never get this mark here, which is why the list below must not filter
    // them by it.
    if (goal->getNormalType() == E_ACHIEVE_NORMAR_TYPE::ARTIFACT) goal->setCurrent(isShownLink(*goal));
  }
}

// A chain shows its first unfinished link, and at its end the last one.
bool AchievementManager::isShownLink(const ObjAchievement& goal) const {
  const auto goalOf = [this](int idx) {
    return getObjAchieveNormal(static_cast<E_NORMAL_ACHIEVE_MISSION>(idx));
  };
  // Say goals 12, 13 and 14 form a chain and 15 starts the next. At first 12 is shown; once it is
  // complete, 13 takes its place. When all three are complete, 14 stays, since the goal numbered
  // one higher has no predecessor. This needs the links of a chain to have consecutive numbers.
  if (goal.getPrecedeIdx() == 0) return !goal.isComplete();
  const ObjAchievement* before = goalOf(goal.getPrecedeIdx());
  if (!before) return false;
  if (!goal.isComplete()) return before->isComplete();
  const ObjAchievement* after = goalOf(cappedSum(goal.getIdx(), 1));
  return after && after->getPrecedeIdx() == 0;
}

// --- Questions ----------------------------------------------------------------------------------

Vector<ObjAchievement*> AchievementManager::getAchievementNormalListFromType(E_ACHIEVE_NORMAR_TYPE group,
                                                                             bool all) const {
  const bool listsAll = all || group != E_ACHIEVE_NORMAR_TYPE::ARTIFACT;
  Vector<ObjAchievement*> list;
  for (ObjAchievement* goal : _normal) {
    if (goal->getNormalType() == group && (listsAll || goal->isCurrent())) list.push(goal);
  }
  return list;
}

ObjAchievement* AchievementManager::getObjAchieveNormal(E_NORMAL_ACHIEVE_MISSION kind) const {
  return findLast(_normal, [kind](const ObjAchievement& goal) { return goal.getNormalMission() == kind; });
}

ObjAchievement* AchievementManager::getObjAchieveNormal(E_ARTIFACT artifact) const {
  return findLast(_normal,
                  [artifact](const ObjAchievement& goal) { return goal.getArtifactIdx() == artifact; });
}

bool AchievementManager::isRewardCondition() const {
  return isAnyClaimable(_normal);
}

bool AchievementManager::isRewardCondition(E_ACHIEVE_NORMAR_TYPE group) const {
  return isAnyClaimable(getAchievementNormalListFromType(group, false));
}

// --- Claims -------------------------------------------------------------------------------------

void AchievementManager::achievementNormalReward(ObjAchievement* goal) {
  // A repeated press pays nothing unless the following step is reached too, because finishStep
  // clears the mark.
  if (!goal || !goal->isClaimable()) return;
  if (InfoItems* reward = goal->getReward()) ItemsManager::getInstance()->setReward(reward, true);
  goal->finishStep();
  settle();
  _redraw.call();
}

void AchievementManager::achievementNormalRewardAll(E_ACHIEVE_NORMAR_TYPE group) {
  // One entry for each kind, so that the toast stays short.
  ItemTotal rewards;
  // The list is fixed before anything is paid. A link that becomes visible because its predecessor
  // was finished here waits for the next claim.
  for (ObjAchievement* goal : getAchievementNormalListFromType(group, false)) {
    // finishStep tests the next step itself, which drives this loop. With steps of 10, five in
    // all, and a count of 35, it pays for 10, 20 and 30 and stops at the fourth step, which needs
    // 40.
    for (; goal->isClaimable(); goal->finishStep()) rewards.add(goal->getReward());
  }
  ItemsManager::getInstance()->setReward(rewards.items(), true);
  settle();
  _redraw.call();
}
