#include "game/events/board/EventBoardGameManager.h"

#include "game/core/RefreshManager.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/EventReplies.h"
#include "game/events/dice/InfoBoard.h"
#include "game/growth/InfoQuest.h"

using eventReplies::codeOf;
using ModelInfo::InfoQuest;

EventBoardGameManager::EventBoardGameManager() = default;
EventBoardGameManager::~EventBoardGameManager() = default;

bool EventBoardGameManager::init() {
  setLoadQuest();
  setLoadBoard();
  return true;
}

void EventBoardGameManager::setLoadQuest() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_BOARDGAME_QUEST, true);
  if (!rows) return;
  _quests.clear();
  for (const Json& row : *rows) {
    InfoQuest* quest = InfoQuest::create();
    quest->idx = row["idx"].toInt();
    quest->targetCount = row["quest_count"].toInt();
    quest->name = TextManager::getInstance()->text(row["name_key"].toText());
    quest->rewardItems = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
    _quests.push(quest);
  }
}

void EventBoardGameManager::setLoadBoard() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_BOARDGAME_BOARD_REWARD, true);
  if (!rows) return;
  _board.clear();
  for (const Json& row : *rows) {
    auto* tile = make<InfoBoard>();
    tile->setIdx(row["block_idx"].toInt());
    tile->setTilePos(row["block_pos"].toText());
    const Vector<InfoItems*> items = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
    if (!items.empty())
      tile->setItems(items[0]->getIdx(), items[0]->getTypeParams(), TovUtils::toInt(items[0]->getCount()));
    _board.push(tile);
  }
}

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
  eventReplies::infoRequest("/event/halloween/board/info/")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseBoardInfo(reply); }));
}

void EventBoardGameManager::responseBoardInfo(const ServerReply& reply) {
  if (codeOf(reply) != diceResult::done) return _infoDone.callAndKeep(false, codeOf(reply));
  readStanding(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  _adsNow = reply["_today_ads_count"].toCount();
  const std::string settings =
      EventManager::getInstance()->getEventOhterDataByEventIdx(timedEvent::boardGame);
  _adsMax = Json::parse(settings)["ads_max"].toCount();
  readQuests(reply);
  _infoDone.callAndKeep(true, diceResult::done);
}

void EventBoardGameManager::requestBoardReward(DiceDone::Function done) {
  _diceDone = std::move(done);
  TovHttpNew::ofPlayer("/event/halloween/board/reward")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseBoardReward(reply); }));
}

void EventBoardGameManager::responseBoardReward(const ServerReply& reply) {
  if (codeOf(reply) != diceResult::done)
    return _diceDone.callAndKeep(false, codeOf(reply), reply ? 0 : -1, "");
  readStanding(reply);
  // The board shows the reward once the token has arrived.
  ItemsManager::getInstance()->applyReply(reply, false);
  _diceDone.callAndKeep(true, diceResult::done, reply["_dice"].toCount(), reply["_reward"].toText());
}

void EventBoardGameManager::requestBoardAds(Done::Function done) {
  _adsDone = std::move(done);
  TovHttpNew::ofPlayer("/event/halloween/board/ads").send(whileAlive(this, [this](const ServerReply& reply) {
    responseBoardAds(reply);
  }));
}

void EventBoardGameManager::responseBoardAds(const ServerReply& reply) {
  if (codeOf(reply) != diceResult::done) return _adsDone.call(false, codeOf(reply));
  _adsNow = reply["_today_ads_count"].toCount();
  ItemsManager::getInstance()->applyReply(reply, true);
  _adsDone.call(true, diceResult::done);
}

void EventBoardGameManager::readStanding(const ServerReply& reply) {
  setTotalCandy(reply["_total_candy"].toCount());
  setTotalPoint(reply["_total_point"].toCount());
  _position = reply["_postion"].toInt();
}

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
