/*
 * Keeps a copy of the draw's state and sends the requests that change it. On success a response
 * method first copies its parts of the reply through the read helpers and only then calls the
 * stored callback, so a screen can redraw from the manager at once. A failed reply leaves the copy
 * as it was but still reaches the callback. The bonus track comes from a table; the getters
 * combine it with the server's total of draws and its list of claimed levels.
 */
#include "game/seasonal/draw/EventDrawLimitManager.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"

namespace {

// It names the player's stones, so that the box holds none of which he has all.
TovHttpNew drawRequest(const std::string& path) {
  // The counts go out as a bare list without names, so their order matters.
  std::vector<int> stones;
  for (const E_ENCHANT_STONE kind : {stone::attack, stone::gold, stone::keys})
    stones.push_back(UserInfo::getInstance()->getEnchantStoneCount(stone::all, kind));
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_stones", stones);
  return request;
}

// The count is kept as text, and isBestItem compares it as text. The digits of the number are
// handed over as the fallback.
std::string digitsOf(const Json& count) {
  return count.toText(std::to_string(count.toInt64()));
}

}  // namespace

bool EventDrawLimitManager::init() {
  setLoadFixed();
  return true;
}

bool EventDrawLimitManager::isOffered() {
  constexpr int firstFloor = 140;
  return EventManager::getInstance()->isActivatedEvent(timedEvent::limitedDraw) &&
         UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= firstFloor;
}

bool EventDrawLimitManager::isReddotCondition() const {
  // The reset time is 0 until a box has been read, so the dot shows before the first reply even
  // without coins.
  return _coin > 0 || isBonusClaimable() || _timeReset == 0;
}

void EventDrawLimitManager::setLoadFixed() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_LIMIT_COIN_FIXED, true);
  // The list is cleared only after this check, so an earlier track survives when the table gives
  // no rows.
  if (!rows) return;
  _bonuses.clear();
  for (const Json& row : *rows) {
    _bonuses.push_back({.idx = row["idx"].toInt(),
                        .count = row["count"].toCount(),
                        .itemIdx = row["item_idx"].toInt(),
                        .typeParams = row["type_params"].toInt(),
                        .itemCount = digitsOf(row["item_count"])});
  }
}

bool EventDrawLimitManager::isBestItem(int itemIdx, int typeParams, const std::string& count) const {
  return std::any_of(_items.begin(), _items.end(), [&](const elementInfo& item) {
    return item.isLimited() && item.itemIdx == itemIdx && item.typeParams == typeParams &&
           item.itemCount == count;
  });
}

// --- The bonus track ----------------------------------------------------------------------------

const EventDrawLimitManager::elementBonus* EventDrawLimitManager::bonusOf(int level) const {
  // Searches by idx, not by position. Level 0, which stands until the first reply, and a level
  // above the last find nothing.
  for (const elementBonus& bonus : _bonuses) {
    if (bonus.idx == level) return &bonus;
  }
  return nullptr;
}

int EventDrawLimitManager::getDrawBonusLevel() const {
  // With five levels all claimed, _bonusIdx is 6 and the track goes on showing level 5. This
  // relies on levels numbered from 1 without gaps.
  return std::min(_bonusIdx, static_cast<int>(_bonuses.size()));
}

int EventDrawLimitManager::getDrawBonusCount() const {
  // The total never starts over, so the draws of the lower levels are taken off. With levels of
  // 10, 20 and 30 draws, a total of 45 and level 3 shown, 30 are spent and 15 count towards the 30
  // needed.
  int spent = 0;
  for (const elementBonus& bonus : _bonuses) {
    if (bonus.idx < getDrawBonusLevel()) spent = cappedSum(spent, bonus.count);
  }
  return _drawTotal - spent;
}

int EventDrawLimitManager::getDrawBonusMax() const {
  const elementBonus* bonus = bonusOf(getDrawBonusLevel());
  return bonus ? bonus->count : 0;
}

const EventDrawLimitManager::elementBonus* EventDrawLimitManager::getNextBonus() const {
  // Once all levels are claimed, the capped level falls below _bonusIdx, and that difference gives
  // null.
  return _bonusIdx == getDrawBonusLevel() ? bonusOf(_bonusIdx) : nullptr;
}

bool EventDrawLimitManager::isBonusClaimable() const {
  // The null check matters before the first reply: count and maximum are both 0 then, and the
  // comparison alone would hold.
  return getNextBonus() && getDrawBonusCount() >= getDrawBonusMax();
}

// --- The server ---------------------------------------------------------------------------------

void EventDrawLimitManager::requestInfo(Done done) {
  // Stored before the request is sent, so that it is in place whenever the reply comes.
  _infoDone = std::move(done);
  drawRequest("/event/limit/cion/info").send(whileAlive(this, [this](const ServerReply& reply) {
    responseInfo(reply);
  }));
}

void EventDrawLimitManager::responseInfo(const ServerReply& reply) {
  if (reply.isSuccess()) {
    readBox(reply);
    readCounts(reply);
    readClaims(reply);
    // The first look into a new round's box sends a gift of coins.
    if (reply["_is_gift"].toBool()) UserInfo::getInstance()->setGiftHave(true);
  }
  _infoDone.callAndKeep(reply.isSuccess(), reply.resultOr(noAnswer));
}

void EventDrawLimitManager::requestDraw(int count, int boxIdx, DrawDone done) {
  _drawDone = std::move(done);
  TovHttpNew request = drawRequest("/event/limit/coin/summon");
  request.setData("_count", count);
  request.setData("_boxidx", boxIdx);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseDraw(reply); }));
}

void EventDrawLimitManager::responseDraw(const ServerReply& reply) {
  if (!reply.isSuccess()) return _drawDone.callAndKeep(false, reply.resultOr(noAnswer), "");
  // The claimed levels aren't read from this reply, so _bonusIdx stays while the total grows,
  // which can make the shown level claimable.
  readBox(reply);
  readCounts(reply);
  ItemsManager::getInstance()->applyReply(reply, false);
  _drawDone.callAndKeep(true, reply.resultOr(noAnswer), reply["_reward"].toText());
}

void EventDrawLimitManager::requestDrawBonus(int count, Done done) {
  _bonusDone = std::move(done);
  TovHttpNew request = drawRequest("/event/limit/coin/reward");
  request.setData("_count", count);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseDrawBonus(reply); }));
}

void EventDrawLimitManager::responseDrawBonus(const ServerReply& reply) {
  if (reply.isSuccess()) {
    readBox(reply);
    // Coins and total keep their values from an earlier reply; only the box and the claims are
    // read here.
    readClaims(reply);
    ItemsManager::getInstance()->applyReply(reply, true);
  }
  _bonusDone.callAndKeep(reply.isSuccess(), reply.resultOr(noAnswer));
}

void EventDrawLimitManager::readBox(const ServerReply& reply) {
  _timeReset = reply["_reset_time"].toTime();
  // The list is replaced as a whole, so a prize that the reply leaves out is gone.
  _items.clear();
  for (const Json item : reply["_item_info_list"]) {
    _items.push_back({.boxIdx = item["box_idx"].toInt(),
                      .itemIdx = item["item_idx"].toInt(),
                      .typeParams = item["type_params"].toInt(),
                      .itemCount = digitsOf(item["item_count"]),
                      .itemLimit = item["item_limit"].toInt(),
                      .itemChance = item["item_chance"].toInt()});
  }
}

void EventDrawLimitManager::readCounts(const ServerReply& reply) {
  _coin = reply["_total_coin"].toCount();
  _drawTotal = reply["_total_count"].toCount();
}

void EventDrawLimitManager::readClaims(const ServerReply& reply) {
  // The next level follows from the number of claims: two claimed give 3, none gives 1. So the
  // levels have to be claimed in order.
  _bonusIdx = static_cast<int>(reply["_fixed_reward_list"].size()) + 1;
}
