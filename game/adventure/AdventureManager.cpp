/*
 * Holds the guild's state as the server reports it, and answers questions about parties, levels
 * and finished runs from those records. requestInfo() keeps the caller's callback and sends;
 * responseInfo() takes in the reply. Friends are read before runs, because a run may belong to a
 * friend from that list, and the tutorial is corrected after both, because it looks at the level
 * and at the parties that are out. Only then is the caller told.
 */
#include "game/adventure/AdventureManager.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"

namespace {

// Crew and furniture need nothing in common but getCurrentLv(). An empty list gives 0.
template <class Record>
int sumOfLevels(const Vector<Record*>& records) {
  int sum = 0;
  for (const Record* record : records) sum = cappedSum(sum, record->getCurrentLv());
  return sum;
}

}  // namespace

int AdventureManager::getCurrentRunningParty() const {
  return static_cast<int>(
      std::count_if(_parties.begin(), _parties.end(), [](const auto* party) { return party->isRunning(); }));
}

int AdventureManager::getPartyLevel(int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  return party ? sumOfLevels(party->getListMemeber()) : 0;
}

int AdventureManager::getFurnitureTotalLv() const {
  return sumOfLevels(_furniture);
}

bool AdventureManager::isAdventureComplete() const {
  // The time is taken once, so all runners are measured against the same moment. A run ending at
  // 100 is back at 101, not yet at 100; a runner without a stage never counts.
  const auto isBack = [now = UtilsDate::getTime()](const auto* runner) {
    return runner->getInfoStage() && runner->getInfoStage()->getEndTime() < now;
  };
  return std::any_of(_parties.begin(), _parties.end(), isBack) ||
         std::any_of(_friends.begin(), _friends.end(), isBack);
}

void AdventureManager::resetRunningPartyData() {
  // A run is noted both on its stage and on the party or friend that makes it, so all three lists
  // have to be cleared together.
  for (InfoAdventureParty* party : _parties) party->resetStageData();
  for (InfoAdventureFriend* helper : _friends) helper->setInfoStage(nullptr);
  for (InfoAdventureMap* area : _areas) area->resetStage();
}

// --- The tutorial -------------------------------------------------------------------------------

void AdventureManager::setTutorialStep(int step, bool save) {
  _tutorialStep = step;
  if (step == tutorialDone) {
    // The screens are told while the step still reads 7; it becomes 8 afterwards, and 8 is what
    // gets saved.
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE_TUTORIAL_COMPLETE);
    _tutorialStep = tutorialFinished;
  }
  if (save) Store::setInteger(tutorialStepKey, _tutorialStep);
}

// After a lost request or reply the server is elsewhere than this device thinks, and the screens would wait
// for a step that is done, or can't be done yet.
void AdventureManager::catchUpTutorial() {
  using namespace guild::step;
  // The last step needs nothing of the server.
  if (_tutorialStep >= meetCrew) return;
  const bool isPartyOut = getCurrentRunningParty() > 0;
  if (_level == 0) {
    // The first claim brings the first level, and all later steps need what it pays.
    _tutorialStep = isPartyOut ? claimReward : sendParty;
  } else if (_tutorialStep <= sendParty) {
    // The guild has a level, so the first claim is behind it, although this device is no further
    // than sending a party. The tutorial counts as done, but the stored step is not touched.
    setTutorialStep(tutorialDone, false);
  } else if (_tutorialStep == claimReward) {
    // A level and nobody out mean that the reward has been claimed already. While a party is out,
    // the step stays.
    if (!isPartyOut) _tutorialStep = craftRelics;
  } else if (_tutorialStep == craftRelics) {
    if (guild::hasSpentFirstCores()) _tutorialStep = seeRelics;
  }
}

// --- What all requests share --------------------------------------------------------------------

void AdventureManager::send(TovHttpNew& request, Response response) {
  request.send(whileAlive(this, [this, response](const ServerReply& reply) {
    // Cleared before the handler runs, so that a request started by the handler can set it again.
    _isDispatching = false;
    (this->*response)(reply);
  }));
}

bool AdventureManager::isRefused(const ServerReply& reply, Waiting& waiting) {
  // After true the handler must stop, as the waiting caller has had its answer. After false nobody
  // has been called yet, and the handler has to do it.
  if (reply.isSuccess()) return false;
  waiting.call(false, reply.result());
  return true;
}

void AdventureManager::readFriends(const ServerReply& reply) {
  // The new records have no stages, so the runs have to be read after this, not before.
  _friends.clear();
  for (const Json listed : reply["_friend_list"]) {
    InfoAdventureFriend* helper = InfoAdventureFriend::create();
    helper->setLevel(listed["level"].toCount());
    helper->setUseridx(listed["useridx"].toInt());
    helper->setIsAdventure(listed["is_adv"].toBool());
    helper->setPlatform(listed["platform"].toText());
    helper->setNickName(listed["nick"].toText());
    _friends.push(helper);
  }
}

void AdventureManager::readRuns(const ServerReply& reply, bool addsFriends) {
  // Everyone is home unless the reply says otherwise; without this, a run that is no longer listed
  // would seem to go on.
  resetRunningPartyData();
  for (const Json run : reply["_adventure_area_list"]) {
    InfoAdventureStage* stage = getInfoStage(run["category"].toInt(), run["stage"].toInt());
    if (!stage) continue;
    stage->setEndTime(run["end_time"].toTime());
    stage->setIsComplete(run["is_reward"].toBool());
    // A completed stage keeps its end time and its mark, but is not running and is tied to no
    // party.
    if (stage->isComplete()) continue;
    stage->setIsRunning(true);

    const int partyIdx = run["party"].toInt();
    // The guild's own parties are tried first, then the listed friends. With addsFriends, an
    // unknown number gets a bare friend record, so that isAdventureComplete() sees this run too.
    if (InfoAdventureParty* party = getInfoParty(partyIdx)) {
      party->setInfoStage(stage);
    } else if (InfoAdventureFriend* helper = getInfoFriendFromPartyIdx(partyIdx)) {
      helper->setInfoStage(stage);
    } else if (addsFriends) {
      _friends.push(InfoAdventureFriend::create());
      _friends.back()->setUseridxFromPartyIdx(partyIdx);
      _friends.back()->setInfoStage(stage);
    }
  }
}

// --- The guild's state --------------------------------------------------------------------------

void AdventureManager::requestInfo(Done done) {
  // Kept in a member, because the response handler is given nothing but the reply.
  _infoDone = std::move(done);
  _isDispatching = true;
  TovHttpNew request = TovHttpNew::aboutPlayer("/adventure/info/%d");
  send(request, &AdventureManager::responseInfo);
}

void AdventureManager::readLevel(const ServerReply& reply) {
  _level = reply["_level"].toCount();
  _exp = truncated(reply["_exp"].toDouble());
}

// This reply has no result code.
void AdventureManager::responseInfo(const ServerReply& reply) {
  // Without an answer the old state stays whole, and the missions aren't asked for either.
  if (!reply) return _infoDone.call(false, 0);
  readLevel(reply);
  _resetTime = reply["_reset_time"].toTime();
  _ticket = reply["_adventure_ticket"].toCount();
  _dailyFriendCount = reply["_friend_daily_count"].toCount();
  readFriends(reply);
  readRuns(reply, true);
  catchUpTutorial();
  _infoDone.call(true, 1);
  // The missions come with a request of their own, after the caller has been told, and nobody
  // waits for it.
  requestMissionInfo(nullptr);
}
