/*
 * Keeps the game's copy of the fishing event and talks to the server about it. init loads the
 * quests and tiles from tables; replies then fill in the counts, prices, quest progress and board
 * position. Each request stores its callback and sends, and the matching response method first
 * checks the result, then updates the members, and calls back last, so that the callback can read
 * the new values through the getters. A failed reply leaves the members as they were and passes on
 * a code.
 */
#include "game/events/fishing/EventFishingManager.h"

#include "game/core/RefreshManager.h"
#include "game/core/TextManager.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/InfoBoard.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"

using diceResult::noReply;
using ModelInfo::InfoQuest;

EventFishingManager::EventFishingManager() = default;
EventFishingManager::~EventFishingManager() = default;

bool EventFishingManager::init() {
  setLoadQuest();
  setLoadBoard();
  return true;
}

void EventFishingManager::setLoadQuest() {
  const auto create = [](const Json& row) {
    InfoQuest* quest = InfoQuest::create();
    quest->idx = row["idx"].toInt();
    quest->targetCount = row["quest_count"].toInt();
    quest->name = TextManager::getInstance()->text(row["name_key"].toText());
    // The item may be null, and the quest then stays in the list without a reward.
    InfoItems* reward = ItemsManager::getInstance()->getItems(
        row["reward_idx"].toInt(), row["reward_count"].toInt(), row["reward_type_params"].toInt());
    if (reward) quest->rewardItems.push(reward);
    return quest;
  };
  // The rows give a quest its target, name and reward. Its progress comes later, through
  // readQuests.
  records::load(_quests, E_TABLE::EVENT_FISHING_QUEST, create, records::ofAllVersions);
}

void EventFishingManager::setLoadBoard() {
  const auto create = [](const Json& row) {
    auto* tile = make<InfoBoard>();
    tile->setIdx(row["block_id"].toInt());
    tile->setTilePos(row["block_pos"].toText());
    tile->setItems(row["reward_type"].toInt(), row["reward_type_params"].toInt(),
                   row["reward_count"].toInt());
    return tile;
  };
  records::load(_board, E_TABLE::EVENT_FISHING_BOARD_REWARD, create, records::ofAllVersions);
}

// This and the two setters below also refresh the currency display, so a count should change
// through them and not through its member.
void EventFishingManager::setPointCount(int count) {
  _points = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void EventFishingManager::setBaitCount(int count) {
  _bait = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void EventFishingManager::setPearlCount(int count) {
  _pearls = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

// --- The pond -----------------------------------------------------------------------------------

void EventFishingManager::requestInfo(Done::Function done) {
  // Stored before sending, because the response method takes it from the member. There is one slot
  // for each kind of request, so a second one of the same kind replaces the callback of the first.
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/fishing/info/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseInfo(reply);
  }));
}

void EventFishingManager::responseInfo(const ServerReply& reply) {
  // Nothing has been read yet at this point, so an error cannot leave half of the values updated.
  // noReply stands in when the reply has no result of its own.
  if (reply.result() != diceResult::done) return _infoDone.callAndKeep(false, reply.resultOr(noReply));
  setPointCount(reply["_total_point"].toCount());
  setBaitCount(reply["_total_bait"].toCount());
  setPearlCount(reply["_total_ticket"].toCount());
  readBaitShop(reply);
  readQuests(reply);
  _infoDone.callAndKeep(true, diceResult::done);
}

void EventFishingManager::requestBuyBait(int count, Done::Function done) {
  _baitDone = std::move(done);
  // A count of 0 or less is refused at once, with the callback called before this method returns
  // and nothing sent.
  if (count <= 0) return _baitDone.callAndKeep(false, noReply);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/fishing/buyBait");
  request.setData("_count", count);
  // The price that the last reply stated, as read by readBaitShop.
  request.setData("_price", _baitPrice);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseBuyBait(reply); }));
}

void EventFishingManager::responseBuyBait(const ServerReply& reply) {
  if (reply.result() != diceResult::done) return _baitDone.callAndKeep(false, reply.resultOr(noReply));
  setBaitCount(reply["_total_bait"].toCount());
  // The coins are kept as text, so the number is converted.
  UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(reply["_total_coin"].toCount()));
  // A purchase uses up part of the day's allowance, so the bought count, the limit and the price
  // are read anew.
  readBaitShop(reply);
  _baitDone.callAndKeep(true, diceResult::done);
}

void EventFishingManager::requestFishing(int count, FishingDone::Function done) {
  _fishingDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/fishing/reward");
  request.setData("_count", count);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseFishing(reply); }));
}

void EventFishingManager::responseFishing(const ServerReply& reply) {
  if (reply.result() != diceResult::done) return _fishingDone.callAndKeep(false, reply.resultOr(noReply), "");
  setPointCount(reply["_total_point"].toCount());
  setBaitCount(reply["_total_bait"].toCount());
  readQuests(reply);
  // The reply can hold rewards of finished quests besides the catches. The flag differs from that
  // of a board throw, which leaves showing the reward to the board.
  ItemsManager::getInstance()->applyReply(reply, true);
  _fishingDone.callAndKeep(true, diceResult::done, reply["_fishing_list"].toText());
}

// The remaining bait is worked out from the first two: with a limit of 30 and 12 bought,
// getBaitBuyRemaining gives 18.
void EventFishingManager::readBaitShop(const ServerReply& reply) {
  _baitBought = reply["_buy_bait_count"].toCount();
  _baitBuyMax = reply["_max_buy_bait_count"].toCount();
  _baitPrice = reply["_buy_bait_price"].toCount();
}

// Entries are matched to the loaded quests by idx. An entry without a quest is ignored, and a
// quest without an entry keeps its former progress.
void EventFishingManager::readQuests(const ServerReply& reply) {
  for (const Json entry : reply["_quest"]) {
    for (InfoQuest* quest : _quests) {
      if (quest->idx != entry["_idx"].toInt()) continue;
      quest->count = entry["_quest_count"].toCount();
      // Any number but 0 marks the quest as done.
      quest->isDone = entry["_reward"].toInt() != 0;
    }
  }
}

// --- The board ----------------------------------------------------------------------------------

void EventFishingManager::requestBoardInfo(Done::Function done) {
  _boardInfoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/fishing/board/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseBoardInfo(reply); }));
}

void EventFishingManager::responseBoardInfo(const ServerReply& reply) {
  if (reply.result() != diceResult::done) return _boardInfoDone.callAndKeep(false, reply.resultOr(noReply));
  readStanding(reply);
  // The price comes with the board's info alone. A throw does not update it, so it holds until the
  // info is requested again.
  _dicePrice = reply["_board_dice_price"].toCount();
  _boardInfoDone.callAndKeep(true, diceResult::done);
}

void EventFishingManager::requestBoardDice(DiceDone::Function done) {
  // The server charges its own price, whatever this says.
  constexpr int statedPrice = 100;
  _diceDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/fishing/board/reward");
  request.setData("_price", statedPrice);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseBoardDice(reply); }));
}

void EventFishingManager::responseBoardDice(const ServerReply& reply) {
  // On failure the thrown number is -1 and the reward is empty, so the callback has to look at its
  // first argument before it uses them.
  if (reply.result() != diceResult::done)
    return _diceDone.callAndKeep(false, reply.resultOr(noReply), -1, "");
  // From here on getBoardPosition gives the tile after the throw, though the token on the screen
  // has yet to walk there.
  readStanding(reply);
  // The board shows the reward once the token has arrived.
  ItemsManager::getInstance()->applyReply(reply, false);
  _diceDone.callAndKeep(true, diceResult::done, reply["_dice"].toCount(), reply["_reward"].toText());
}

// Shared by the board's info and its throws, whose replies both carry points, pearls and position.
void EventFishingManager::readStanding(const ServerReply& reply) {
  setPointCount(reply["_total_point"].toCount());
  setPearlCount(reply["_total_ticket"].toCount());
  _position = reply["_postion"].toInt();
}
