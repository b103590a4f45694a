/*
 * Keeps what the game knows of the board game event: quests and tiles from the tables, and candy,
 * points, position and watched videos from the server. init loads the tables, and later replies
 * only update the quests found there, so the tables must come first. Each request stores its
 * callback and sends; its response method stores the new values and passes the rest to
 * ItemsManager before it calls back, so the callback finds the state up to date. A failed reply
 * changes no values and hands on its code, or noReply if there is none.
 */
#include "game/events/board/EventBoardGameManager.h"

#include "game/core/RefreshManager.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/InfoBoard.h"
#include "game/growth/InfoQuest.h"

using diceResult::noReply;
using ModelInfo::InfoQuest;

// Defined here because the header only declares InfoQuest and InfoBoard, while this file includes
// the full types that the lists hold.
EventBoardGameManager::EventBoardGameManager() = default;
EventBoardGameManager::~EventBoardGameManager() = default;

bool EventBoardGameManager::init() {
  setLoadQuest();
  setLoadBoard();
  return true;
}

void EventBoardGameManager::setLoadQuest() {
  const auto create = [](const Json& row) {
    InfoQuest* quest = InfoQuest::create();
    quest->idx = row["idx"].toInt();
    // A starting value: readQuests replaces it with the target the server sends.
    quest->targetCount = row["quest_count"].toInt();
    quest->name = TextManager::getInstance()->text(row["name_key"].toText());
    quest->rewardItems = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
    return quest;
  };
  records::load(_quests, E_TABLE::EVENT_BOARDGAME_QUEST, create, records::ofAllVersions);
}

void EventBoardGameManager::setLoadBoard() {
  const auto create = [](const Json& row) {
    auto* tile = make<InfoBoard>();
    tile->setIdx(row["block_idx"].toInt());
    tile->setTilePos(row["block_pos"].toText());
    const Vector<InfoItems*> items = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
    // A tile shows a single item, so further ones in the reward text are ignored. With an empty
    // reward the tile stays as it was made, but still joins the list.
    if (!items.empty())
      tile->setItems(items[0]->getIdx(), items[0]->getTypeParams(), TovUtils::toInt(items[0]->getCount()));
    return tile;
  };
  records::load(_board, E_TABLE::EVENT_BOARDGAME_BOARD_REWARD, create, records::ofAllVersions);
}

// Besides storing the count this refreshes whatever shows currency, so the number should change
// through here and not by writing the field.
void EventBoardGameManager::setTotalCandy(int count) {
  _candy = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void EventBoardGameManager::setTotalPoint(int count) {
  _point = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

// --- Requests -----------------------------------------------------------------------------------

void EventBoardGameManager::requestBoardInfo(Done::Function done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/halloween/board/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseBoardInfo(reply); }));
}

void EventBoardGameManager::responseBoardInfo(const ServerReply& reply) {
  if (reply.result() != diceResult::done) return _infoDone.callAndKeep(false, reply.resultOr(noReply));
  readStanding(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  _adsNow = reply["_today_ads_count"].toCount();
  // The daily limit comes from the event's settings and not from the reply, and it is read only
  // here. The replies for videos renew just the number watched.
  _adsMax = EventManager::getInstance()->getSettings(timedEvent::boardGame)["ads_max"].toCount();
  readQuests(reply);
  _infoDone.callAndKeep(true, diceResult::done);
}

void EventBoardGameManager::requestBoardReward(DiceDone::Function done) {
  _diceDone = std::move(done);
  TovHttpNew::ofPlayer("/event/halloween/board/reward")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseBoardReward(reply); }));
}

void EventBoardGameManager::responseBoardReward(const ServerReply& reply) {
  // On failure the callback still gets a number for the die: 0 if there was a reply, -1 if there
  // was none. The reward text is then empty.
  if (reply.result() != diceResult::done)
    return _diceDone.callAndKeep(false, reply.resultOr(noReply), reply ? 0 : -1, "");
  readStanding(reply);
  // The board shows the reward once the token has arrived.
  ItemsManager::getInstance()->applyReply(reply, false);
  // The callback receives the reward as text, because the items were applied without showing them
  // and the board has to do that itself. By now getBoardPosition already gives the tile after the
  // throw.
  _diceDone.callAndKeep(true, diceResult::done, reply["_dice"].toCount(), reply["_reward"].toText());
}

void EventBoardGameManager::requestBoardAds(Done::Function done) {
  _adsDone = std::move(done);
  TovHttpNew::ofPlayer("/event/halloween/board/ads").send(whileAlive(this, [this](const ServerReply& reply) {
    responseBoardAds(reply);
  }));
}

void EventBoardGameManager::responseBoardAds(const ServerReply& reply) {
  if (reply.result() != diceResult::done) return _adsDone.call(false, reply.resultOr(noReply));
  // Candy, points and position are not read from this reply; what it pays goes through
  // ItemsManager alone.
  _adsNow = reply["_today_ads_count"].toCount();
  ItemsManager::getInstance()->applyReply(reply, true);
  _adsDone.call(true, diceResult::done);
}

// Shared by the info and the throw, whose replies both carry the whole standing. These are totals
// that replace the old values, not amounts to add.
void EventBoardGameManager::readStanding(const ServerReply& reply) {
  setTotalCandy(reply["_total_candy"].toCount());
  setTotalPoint(reply["_total_point"].toCount());
  _position = reply["_postion"].toInt();
}

// Matches by idx. An entry without a quest in the table is skipped, and a quest that the reply
// leaves out keeps its former progress.
void EventBoardGameManager::readQuests(const ServerReply& reply) {
  for (const Json entry : reply["_quest_list"]) {
    for (InfoQuest* quest : _quests) {
      if (quest->idx != entry["idx"].toInt()) continue;
      quest->targetCount = entry["quest_count"].toCount();
      quest->count = entry["cureent_quest_count"].toCount();
      quest->isDone = entry["is_complete"].toBool();
    }
  }
}
