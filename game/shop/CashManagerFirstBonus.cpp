// The bonus for the first purchase. The server says who has earned it and what it holds.

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shop/CashManager.h"

bool CashManager::isFirstBonusOffered() const {
  return _firstBonusResult == firstBonusWaiting || _firstBonusResult == firstBonusUnearned;
}

void CashManager::requestFirstBonusInfo(Done done) {
  _firstBonusInfoDone = std::move(done);
  TovHttpNew::aboutPlayer("/shop/user/first/bonus/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) {
        const Json result = reply["_result"];
        if (result) {
          _firstBonusResult = result.toInt(-1);
          _firstBonusVersion = isFirstBonusOffered() ? reply["_version"].toInt() : -1;
        }
        _firstBonusInfoDone.callAndKeep(static_cast<bool>(result));
      }));
}

void CashManager::requestFirstBonusReceive(std::function<void(bool, std::string)> done) {
  _firstBonusReceiveDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/shop/user/first/bonus/reward");
  request.setData("_version", _firstBonusVersion);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    if (reply.result() != 1) return _firstBonusReceiveDone.call(false, "");
    // That the bonus is gone is learnt from the next info.
    _firstBonusResult = firstBonusWaiting;
    ItemsManager::getInstance()->applyReply(reply, true);
    _firstBonusReceiveDone.call(true, reply["_items"].toText());
  }));
}
