/*
 * Keeps the player's place in the chain as two saved numbers: the last step that was rewarded, and
 * whether the one after it is done. The regular check or a feature's report sets the mark; a
 * reward request pays, on the spot or through the server, and then moves the chain on and clears
 * the mark. The steps hold no progress, so reading them anew leaves the player's place alone.
 * Creating the manager reads only the steps; loadData has to be called for the progress.
 */
#include "game/missions/special/SpecialMissionManager.h"

#include <utility>

#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/PopupReviewMarket.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// By this step the player knows the game well enough to rate it.
constexpr int ratingStep = 24;

// Players' progress is stored under these two names; with others, loadData would no longer find
// it.
constexpr const char* clearKey = "k_ee";
constexpr const char* completeKey = "k_er";

}  // namespace

SpecialMissionManager::SpecialMissionManager() = default;
SpecialMissionManager::~SpecialMissionManager() = default;

bool SpecialMissionManager::init() {
  setLoadMission();
  return true;
}

void SpecialMissionManager::loadData() {
  _clear = Saved::integer(clearKey);
  _complete = Saved::integer(completeKey);
}

void SpecialMissionManager::setLoadMission() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::SPECIAL_MISSION);
  // Leaves before the clear below, so a table that can't be had keeps the steps already read.
  if (!rows) return;
  _steps.clear();
  for (const Json& row : *rows) {
    InfoSpecialMission* step = InfoSpecialMission::create();
    step->setIdx(row["idx"].toInt());
    step->setContent(row["contents_key"].toText());
    step->setShortcutType(static_cast<E_SHORTCUTS>(row["shortcuts"].toInt()));
    step->setIsServerReward(row["is_server"].toInt() != 0);
    step->setListMissionReward(ItemsManager::getInstance()->getConvertArray(row["reward"].toText()));
    _steps.push(step);
  }
}

Vector<InfoSpecialMission*> SpecialMissionManager::getListSpecialMission() const {
  return _steps;
}

InfoSpecialMission* SpecialMissionManager::getInfoSpecialMission(int idx) const {
  for (InfoSpecialMission* step : _steps) {
    if (step->getIdx() == idx) return step;
  }
  return nullptr;
}

void SpecialMissionManager::setSpecialMissionClear(int idx, bool save) {
  _clear = idx;
  if (save) Saved::set(clearKey, idx);
}

std::string SpecialMissionManager::getStepsPaidByServer() const {
  std::string steps;
  for (const InfoSpecialMission* step : _steps) {
    // With step 5 rewarded and server rewards at 2, 5 and 8, this gives "2,5,".
    if (step->isServerReward() && step->getIdx() <= _clear) steps += std::to_string(step->getIdx()) + ',';
  }
  return steps;
}

void SpecialMissionManager::setSpecialMissionComplete(int complete, bool save) {
  _complete = complete;
  if (save) Saved::set(completeKey, complete);
}

void SpecialMissionManager::checkSpeicalMission(E_PLACE place) {
  // Stops at the end of the chain. The comparison takes an int and an unsigned size by their true
  // values, so neither is converted first.
  if (std::cmp_greater_equal(_clear, _steps.size())) return;
  // The stage hears the mark as it was; if the goal turns out to be met, clearSpecialMission tells
  // it again.
  if (HelloWorld* stage = HelloWorld::running()) stage->CompleteSpecialMission(_complete != 0);
  if (isCompleteSpeicalMission(place)) clearSpecialMission(_clear + 1);
}

void SpecialMissionManager::clearSpecialMission(int idx) {
  // Features may report at any time, but only the open step counts: with 37 rewarded, 38 is
  // accepted and 50 is ignored.
  if (idx - 1 != _clear) return;
  setSpecialMissionComplete(1, true);
  if (HelloWorld* stage = HelloWorld::running()) stage->CompleteSpecialMission(true);
}

void SpecialMissionManager::requestMissionReward(std::function<void(bool, int)> done, int idx) {
  // Stored ahead of the lookup because the failure path calls it too. There is one slot, so a new
  // request replaces a callback still waiting.
  _rewardDone = std::move(done);
  const InfoSpecialMission* step = getInfoSpecialMission(idx);
  if (!step) return _rewardDone.call(false, 0);
  if (step->isServerReward()) {
    TovHttpNew request = TovHttpNew::ofPlayer("/brisklark/specialmission/reward");
    request.setData("_index", idx);
    request.send(
        whileAlive(this, [this, idx](const ServerReply& reply) { responseMissionReward(reply, idx); }));
    return;
  }
  ItemsManager::getInstance()->setReward(step->getListMissionReward(), true);
  missionRewardAfter(idx);
  _rewardDone.call(true, 1);
}

void SpecialMissionManager::responseMissionReward(const ServerReply& reply, int idx) {
  constexpr int paid = 1;
  // The server has paid this step before, for instance to a save that was lost since.
  constexpr int paidBefore = 0;
  constexpr int noResult = -1;
  const int result = reply["_result"].toInt(noResult);
  if (result == paid) ItemsManager::getInstance()->applyReply(reply, true);
  // A result of 1 gives the items and moves on; 0 moves on without items, so the player isn't
  // stuck, yet the callback hears no success. Anything else leaves the step open for another try.
  if (result == paid || result == paidBefore) missionRewardAfter(idx);
  _rewardDone.call(result == paid, reply.result());
}

void SpecialMissionManager::missionRewardAfter(int idx) {
  // Both numbers are stored before the tutorial and the stage are refreshed, so that those find
  // the next step open and not yet done.
  setSpecialMissionClear(idx, true);
  setSpecialMissionComplete(0, true);
  TutorialManager::getInstance()->refreshTutorialProgress();
  TovAnalyticsManager::LogEvent(TovUtils::format("m_specialmission_%d", idx), true);
  if (idx == ratingStep && PopupReviewMarket::isWanted())
    PopupQueue::getInstance()->add(showPopup<PopupReviewMarket>);
  if (HelloWorld* stage = HelloWorld::getInstance()) stage->reDrawSpecialQuest();
}
