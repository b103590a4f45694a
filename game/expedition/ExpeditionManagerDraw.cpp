// The draw board's requests.

#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/player/UserInfoMoney.h"

namespace code = expedition::code;

namespace {

// A closed slot, and one whose prize this version of the game doesn't know, give an item with the number 0.
InfoItems* prizeOf(const Json& cell) {
  InfoItems* item = ItemsManager::getInstance()->getItems(cell["type"].toInt());
  if (!item) item = InfoItems::create(0);
  item->setCount(cell["count"].toCount());
  item->setTypeParams(cell["type_params"].toInt());
  return item;
}

// Makes exactly one prize for each cell and keeps the order, so a place in the result is the place
// on the board. Leaving out closed slots would shift all that follow.
Vector<InfoItems*> prizesOf(const Json& cells) {
  Vector<InfoItems*> prizes;
  for (const Json cell : cells) prizes.push(prizeOf(cell));
  return prizes;
}

}  // namespace

void ExpeditionManager::requestDrawInfo(const Answered& answered) {
  _drawInfoDone = answered;
  send(TovHttpNew::aboutPlayer("/v1/event/point/draw/read/%d"),
       [this](const ServerReply& reply) { responseDrawInfo(reply); });
}

// Replaces the whole board at once. A failed answer returns before the first field is touched, so
// the earlier board stays.
void ExpeditionManager::responseDrawInfo(const ServerReply& reply) {
  if (!reply.isSuccess()) return _drawInfoDone.call(false, reply.resultOr(code::noAnswer));
  _drawSeason = reply["_eventseason"].toInt();
  _drawEndTime = reply["_end_time"].toTime();
  _drawSwapFriendPoint = reply["_swap_friend_point"].toInt();
  _hasDrawBonus = reply["_is_event_bonus"].toBool();
  UserInfoMoney::getInstance()->setFriendship(std::to_string(reply["_frindship"].toCount()));
  UserInfoMoney::getInstance()->setExpedition(std::to_string(reply["_expedition"].toCount()));
  _drawSlots = prizesOf(reply["_board"]);
  // Without a bonus an empty Json goes in, so that the boxes of an earlier answer don't remain.
  _drawBonuses = prizesOf(_hasDrawBonus ? reply["_event_bonus"] : Json());
  _drawInfoDone.call(true, code::success);
}

// Sends back the season that responseDrawInfo stored, so the board has to be read once before
// anything is drawn from it.
TovHttpNew ExpeditionManager::aboutBoard(const std::string& path, int order) const {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_eventseason", _drawSeason);
  request.setData("_order", order);
  return request;
}

// A prize that the server keeps, such as coins, arrives only with its balance.
void ExpeditionManager::grantPrize(const ServerReply& reply, const char* member) {
  InfoItems* prize = prizeOf(reply[member]);
  // A prize with the number 0 isn't handed to setReward, but applyItems runs in either case, and
  // so its balance still arrives.
  if (prize->getIdx() != 0) ItemsManager::getInstance()->setReward(Vector<InfoItems*>{prize}, true);
  applyItems(reply);
}

// The opened slot isn't written to _drawSlots here; that list is filled from the answer to
// requestDrawInfo.
void ExpeditionManager::requestDrawUpdate(const Answered& answered, const std::string& type, int order) {
  _drawDone = answered;
  TovHttpNew request = aboutBoard("/v1/event/point/draw/update", order);
  request.setData("_type", type);
  send(request, [this](const ServerReply& reply) {
    if (!reply.isSuccess()) return _drawDone.call(false, reply.resultOr(code::noAnswer));
    grantPrize(reply, "_reward");
    _drawDone.call(true, code::success);
  });
}

void ExpeditionManager::requestDrawBonus(const Answered& answered, int order) {
  _bonusDone = answered;
  send(aboutBoard("/v1/event/point/draw/bonusUpdate", order), [this](const ServerReply& reply) {
    // A late bonus counts as granted although its code isn't the one for success. With a result of
    // 4 the prize is read from "_is_reward" instead of "_reward", and the callback gets true
    // together with lateBonus, so the caller can tell the two apart.
    const bool isLate = reply.result() == code::lateBonus;
    if (!reply.isSuccess() && !isLate) return _bonusDone.call(false, reply.resultOr(code::noAnswer));
    grantPrize(reply, isLate ? "_is_reward" : "_reward");
    _bonusDone.call(true, isLate ? code::lateBonus : code::success);
  });
}
