#pragma once

#include <cstdint>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/events/bingo/InfoBingoBlock.h"

class ServerReply;

// The bingo event as the server has last told it: each reply brings the whole card.
class EventBingoManager : public TovSingleton<EventBingoManager> {
 public:
  using Blocks = Vector<InfoBingoBlock*>;
  // The result is the server's code, or -1 without an answer.
  using Done = std::function<void(bool succeeded, int result)>;
  using Drawn = std::function<void(bool succeeded, int result, int number, const Vector<InfoItems*>& paid)>;

  Blocks getListBoardBlock() const { return _board; }
  Blocks getListLineRewardBlock() const { return _lines; }
  Blocks getListBingoQuestBlock() const { return _quests; }
  // These are null where there is none.
  InfoBingoBlock* getBoardBlock(int position) const;
  InfoBingoBlock* getLineRewardBlock(int line) const;
  InfoBingoBlock* getQuestRewardBlock(int num) const;

  // Whether the line is complete, or so many cards are; its reward may have been taken already.
  bool isRewardPossible(int line) const;
  bool isQuestRewardPossible(int num) const { return _completeCount >= num; }
  // The same for a reward that still waits.
  bool isLineClaimable(int line) const;
  bool isQuestClaimable(int num) const;
  // The rewards of all lines were taken.
  bool isRoundEnd() const;
  // There is a ticket to use or a reward to take.
  bool isReddotCondition() const;

  // The complete lines of this card, and the full cards of this event.
  int getBingoCount() const;
  int getBingoCompleteCount() const { return _completeCount; }
  int getBingoTicketCount() const { return _ticketCount; }
  void setBingoTicketCount(int count) { _ticketCount = count; }

  // The phase that runs, timedEvent::bingoTickets or bingoOver, and its times.
  int getEventIdx() const { return _eventIdx; }
  int64_t getEventStartTime() const { return _startTime; }
  int64_t getEventEndTime() const { return _endTime; }
  // When the last phase ends.
  int64_t getEventTotalEndTime() const { return _totalEndTime; }

  void requestInfo(Done done);
  void requestUseTicket(Drawn done);
  void requestReward(Done done, int line);
  void requestQuestReward(Done done, int num);
  void requestNextBoard(Done done);

 private:
  using Slot = StoredCallback<bool, int>;
  enum class Grant { NOTHING, QUIETLY, WITH_TOAST };

  // Gives the function that takes the reply over and then tells the slot's callback.
  std::function<void(const ServerReply&)> responder(Slot& slot, Grant grant);
  void responseUseTicket(const ServerReply& reply);
  void apply(const ServerReply& reply, Grant grant);

  Blocks _board, _lines, _quests;
  int _completeCount = 0;
  int _ticketCount = 0;
  int _eventIdx = 0;
  int64_t _startTime = 0, _endTime = 0, _totalEndTime = 0;

  Slot _infoDone, _rewardDone, _questRewardDone, _nextBoardDone;
  StoredCallback<bool, int, int, const Vector<InfoItems*>&> _useTicketDone;
};
