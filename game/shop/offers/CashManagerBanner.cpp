/*
 * Fetches the banner package for the current grade, keeps its index, end and steps, and asks for
 * the bonus. Each request stores its callback first and calls it after the reply has been worked
 * in, so the receiver finds the new state in place.
 */
#include <algorithm>
#include <climits>

#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shop/CashManager.h"

namespace {

constexpr const char* lastBannerKey = "k_pb_a";
constexpr const char* newBannerKey = "k_pb_b";

}  // namespace

int CashManager::getBannerTimeRemaining() const {
  // Negative once the end has passed. The clamp keeps a difference too big for an int from
  // wrapping round to the other sign.
  return static_cast<int>(std::clamp<int64_t>(_bannerEnd - UtilsDate::getTime(), INT_MIN, INT_MAX));
}

void CashManager::setBannerNew(bool isNew) {
  Store::setBoolean(newBannerKey, isNew);
}

void CashManager::requestBannerInfo(Done done) {
  _bannerInfoDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/shop/banner");
  request.setData("_grade", _bannerGrade);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    if (reply.isSuccess()) responseBannerInfo(reply);
    _bannerInfoDone.call(reply.isSuccess());
  }));
}

void CashManager::responseBannerInfo(const ServerReply& reply) {
  _bannerIdx = reply["_banner_idx"].toInt();
  // The grade that was sent is replaced by the one in the reply, so later requests go by the
  // server's answer.
  _bannerGrade = reply["_grade"].toInt();
  _bannerEnd = reply["_end_time"].toTime();
  // The last index is kept in the Store, so the mark goes up when the package changes and not with
  // each reply.
  if (Store::integer(lastBannerKey) != _bannerIdx) {
    Store::setInteger(lastBannerKey, _bannerIdx);
    setBannerNew(true);
  }

  _bannerSteps.clear();
  for (const Json entry : reply["_data"]) {
    InfoProductBanner* step = InfoProductBanner::create();
    step->setItemIdx(entry["_itemidx"].toInt());
    step->setReceive(entry["_is_receive"].toBool());
    step->setBGPath(entry["_bg"].toText());
    step->setBGLang(entry["_bg_lang"].toText());
    _bannerSteps.push(step);
  }
}

void CashManager::requestBannerBonusReceive(Done done) {
  _bannerBonusDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/shop/banner/bonus");
  request.setData("_banneridx", _bannerIdx);
  request.setData("_grade", _bannerGrade);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    if (reply.isSuccess()) ItemsManager::getInstance()->applyReply(reply, true);
    _bannerBonusDone.call(reply.isSuccess());
  }));
}
