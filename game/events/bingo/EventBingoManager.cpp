/*
 * Holds the bingo event as the server last described it and works out from that which lines are
 * complete, which rewards wait and whether the card is finished. Each request stores its callback
 * and sends; a reply with result 1 goes through apply, which replaces the lists of cells, lines
 * and quests before the callback runs, so the callback reads the new state. Any other result
 * leaves the state alone and just reaches the callback. The questions build on one another: the
 * cells decide whether a line is complete, and the line's own block whether its reward was taken.
 */
#include "game/events/bingo/EventBingoManager.h"

#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/events/bingo/BingoLines.h"

namespace {

using Blocks = EventBingoManager::Blocks;

constexpr int noAnswer = -1;

// The index follows the order of the list and starts at 1, so for the card it equals the position
// that bingo::positionsOf gives. Quests keep their number under another key than cells and lines,
// hence numKey.
Blocks blocksOf(const Json& list, const char* numKey) {
  Blocks blocks;
  for (const Json element : list)
    blocks.push(InfoBingoBlock::create(static_cast<int>(blocks.size()) + 1, element, numKey));
  return blocks;
}

}  // namespace

// --- The card -----------------------------------------------------------------------------------

InfoBingoBlock* EventBingoManager::getBoardBlock(int position) const {
  // Positions count from 1 and the list from 0: position 25 is element 24.
  return _board.at(position - 1L);
}

InfoBingoBlock* EventBingoManager::getLineRewardBlock(int line) const {
  return records::find(_lines, &InfoBingoBlock::getNum, line);
}

InfoBingoBlock* EventBingoManager::getQuestRewardBlock(int num) const {
  return records::find(_quests, &InfoBingoBlock::getNum, num);
}

// Without the isLine test 38 would pass for a line, as positionsOf gives 1, 7, 13, 19, 25 for it,
// just as for 36, the falling diagonal. A missing cell counts as unmarked, so no line is complete
// before the first reply.
bool EventBingoManager::isRewardPossible(int line) const {
  return bingo::isLine(line) && std::ranges::all_of(bingo::positionsOf(line), [this](int position) {
           const InfoBingoBlock* cell = getBoardBlock(position);
           return cell && cell->isReward();
         });
}

bool EventBingoManager::isLineClaimable(int line) const {
  const InfoBingoBlock* reward = getLineRewardBlock(line);
  return reward && !reward->isReward() && isRewardPossible(line);
}

bool EventBingoManager::isQuestClaimable(int num) const {
  const InfoBingoBlock* reward = getQuestRewardBlock(num);
  return reward && !reward->isReward() && isQuestRewardPossible(num);
}

// Also true for an empty list. The popup asks this once all twelve lines are complete, when the
// list cannot be empty.
bool EventBingoManager::isRoundEnd() const {
  return std::all_of(_lines.begin(), _lines.end(),
                     [](const InfoBingoBlock* line) { return line->isReward(); });
}

bool EventBingoManager::isReddotCondition() const {
  for (const InfoBingoBlock* line : _lines) {
    if (isLineClaimable(line->getNum())) return true;
  }
  for (const InfoBingoBlock* quest : _quests) {
    if (isQuestClaimable(quest->getNum())) return true;
  }
  return _ticketCount > 0;
}

// Counts a complete line whether or not its reward was taken, but only if the server has listed a
// reward for it.
int EventBingoManager::getBingoCount() const {
  return static_cast<int>(std::count_if(_lines.begin(), _lines.end(), [this](const InfoBingoBlock* line) {
    return isRewardPossible(line->getNum());
  }));
}

// --- The server ---------------------------------------------------------------------------------

void EventBingoManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/bingo/info/%d").send(responder(_infoDone, Grant::NOTHING));
}

void EventBingoManager::requestUseTicket(Drawn done) {
  _useTicketDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/bingo/useTicket/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseUseTicket(reply); }));
}

void EventBingoManager::requestReward(Done done, int line) {
  _rewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/bingo/reward");
  request.setData("_num", line);
  request.send(responder(_rewardDone, Grant::WITH_TOAST));
}

void EventBingoManager::requestQuestReward(Done done, int num) {
  _questRewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/bingo/questReward");
  request.setData("_idx", num);
  request.send(responder(_questRewardDone, Grant::WITH_TOAST));
}

void EventBingoManager::requestNextBoard(Done done) {
  _nextBoardDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/bingo/nextBoard/%d").send(responder(_nextBoardDone, Grant::QUIETLY));
}

// The slot is captured by reference and read when the reply comes, so it has to be a member of
// this manager and not a local.
std::function<void(const ServerReply&)> EventBingoManager::responder(Slot& slot, Grant grant) {
  return whileAlive(this, [this, &slot, grant](const ServerReply& reply) {
    const int result = reply.resultOr(noAnswer);
    if (result == 1) apply(reply, grant);
    slot.callAndKeep(result == 1, result);
  });
}

void EventBingoManager::responseUseTicket(const ServerReply& reply) {
  const int result = reply.resultOr(noAnswer);
  if (result != 1) return _useTicketDone.callAndKeep(false, result, 0, {});
  // No toast here: the callback gets the same reward as a list and can show it later.
  apply(reply, Grant::QUIETLY);
  _useTicketDone.callAndKeep(true, result, reply["_bingo_number"].toInt(),
                             ItemsManager::getInstance()->getConvertArray(reply["_reward"].toText()));
}

void EventBingoManager::apply(const ServerReply& reply, Grant grant) {
  ItemsManager* items = ItemsManager::getInstance();
  if (grant != Grant::NOTHING) items->setReward(reply["_reward"].toText(), grant == Grant::WITH_TOAST);
  items->setItemsCurrency(reply["_items"].toText());

  _completeCount = reply["_bingo_complete"].toCount();
  _board = blocksOf(reply["_board"], "num");
  _lines = blocksOf(reply["_bingo_reward"], "num");
  _quests = blocksOf(reply["_quest"], "idx");

  const Json event = reply["_event_info"];
  _eventIdx = event["_idx"].toInt();
  _startTime = event["_event_start"].toTime();
  _endTime = event["_event_end"].toTime();
  // In another phase the total end keeps the value it had, which is 0 if the ticket phase was
  // never seen.
  if (_eventIdx == timedEvent::bingoTickets) _totalEndTime = reply["_end_time"].toTime();
}
