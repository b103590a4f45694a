// The products that pay once a day, and the time without ads, which the server reports among them.

#include <algorithm>
#include <climits>

#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/Products.h"

// A product without an entry reads as 0, the same as one that has run out, so isDailyHeld needs no
// case of its own for it.
int CashManager::getDailyDate(int idx) const {
  const auto found = _dailyDays.find(idx);
  return found == _dailyDays.end() ? 0 : found->second;
}

// Days of 0 or less are ignored, they don't erase an entry. So each stored count is at least 1,
// and an entry goes only when requestDailyInfo clears the map.
void CashManager::setDailyDate(int idx, int days) {
  if (days > 0) _dailyDays[idx] = days;
}

bool CashManager::isDailyReceive(int idx) const {
  const auto found = _dailyWaiting.find(idx);
  return found != _dailyWaiting.end() && found->second;
}

bool CashManager::isDailyHeld(const InfoProduct& product) const {
  return product.getShopType() == E_PRODUCT::DAILY && getDailyDate(product.getIdx()) >= 1;
}

bool CashManager::isDailyWaiting(const InfoProduct& product) const {
  return isDailyHeld(product) && isDailyReceive(product.getIdx());
}

bool CashManager::isDailyReceiveAll() const {
  return std::any_of(_dailyWaiting.begin(), _dailyWaiting.end(),
                     [](const auto& entry) { return entry.second; });
}

int CashManager::getAdsfreeTime() const {
  // The difference is clamped in 64 bits before the cast, as an end far in the future would
  // otherwise wrap round in an int and could read as over.
  return static_cast<int>(std::clamp<int64_t>(_adsfreeEnd - UtilsDate::getTime(), INT_MIN, INT_MAX));
}

void CashManager::requestDailyInfo(Done done) {
  _dailyInfoDone = std::move(done);
  // responseDailyInfo only adds entries, so a product that the server no longer lists would stay
  // owned if the maps weren't emptied first.
  _dailyDays.clear();
  _dailyWaiting.clear();
  TovHttpNew request(HttpRequest::Type::GET, "/v1/shop/user/pension/" + playerInPath());
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseDailyInfo(reply); }));
}

void CashManager::responseDailyInfo(const ServerReply& reply) {
  for (const Json owned : reply.json()) {
    const int idx = owned["_itemidx"].toInt();
    const int64_t end = owned["_end_time"].toTime();
    // This stands before the check of the days, so that an entry without days left can still set
    // the end. An end of 0 leaves the present one alone.
    if ((idx == product::adFree || idx == product::adFreeDaily) && end > 0) setAdsfreeTime(end);

    const int days = owned["_restday"].toCount();
    // adFree carries nothing but its time and never enters the maps, whereas adFreeDaily also
    // counts as a daily product.
    if (idx == product::adFree || days <= 0) continue;
    setDailyDate(idx, days);
    setDailyReceive(idx, owned["_available"].toBool());
  }
  // An empty list is a success too: the player then simply owns no daily product.
  _dailyInfoDone.callAndKeep(reply.json().isList());
}

void CashManager::requestDailyReceive(int idx, std::function<void(bool, int, std::string)> done) {
  _dailyReceiveDone = std::move(done);
  if (!getProduct(idx)) return _dailyReceiveDone.call(false, idx, "");

  const auto inHand = std::make_shared<int>(idx);
  // Only the reply's handler goes on holding the number. If the request is dropped, the pointer
  // expires with it, and grantProduct is open again without any flag to reset.
  _dailyInHand = inHand;
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/shop/user/pension/receive");
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.setData("_itemidx", idx);
  request.send(whileAlive(this, [this, inHand](const ServerReply& reply) {
    // The handler still holds the number while it runs, so without this reset a grantProduct
    // called from the callback would be refused as busy.
    _dailyInHand.reset();
    // Unlike all others, this reply says yes with true alone.
    if (!reply["_result"].toBool() || !reply["_items"]) return _dailyReceiveDone.call(false, *inHand, "");
    ItemsManager::getInstance()->applyReply(reply, true);
    _dailyReceiveDone.call(true, *inHand, reply["_items"].toText());
  }));
}
