/*
 * Sends the timing packages' requests to the server and brings the answers back into the packages.
 * Requests store the caller's callback in a member, and successful answers pass through
 * readPackageList, which updates the packages and then sends the listed event. A button that waits
 * for its package starts on that event. In requestReward a gift either goes to the server, whose
 * answer brings the popup, or is handled on the device at once.
 */
#include "game/core/SafeFormat.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/timing/ObserverTimingPackage.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// A request that tells how far the player is in one of the package's two conditions.
TovHttpNew requestAbout(const std::string& path, const InfoTimingPackage& package,
                        E_TIMING_PACKAGE_CONDITION_TYPE condition) {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_idx", package.getIdx());
  request.setData("_type", static_cast<int>(condition));
  request.setData("_cashidx", package.getCashIdx());
  // A condition without a current value sends no _value at all, rather than a zero.
  if (const std::optional<int> value = currentValueOf(condition)) request.setData("_value", *value);
  return request;
}

// A reply that tests false becomes -1, so that a callback gets a code in either case.
int codeOf(const ServerReply& reply) {
  return reply ? reply.result() : -1;
}

// The deals may have unfolded by themselves, so that a gift can fall due at any moment.
void showReward(InfoTimingPackage* gift, bool closesItself) {
  // The RefPtr keeps the gift alive while its popup waits in the queue.
  PopupQueue::getInstance()->add(
      [gift = RefPtr(gift), closesItself] { showPopup<PopupTimingPackage>(gift.get(), closesItself); });
}

}  // namespace

void TimingPackageManager::requestTimingPackageInfo(std::function<void(bool)> done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/shop/timingPackage/list/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) {
        // The list is read first, so the callback already finds the packages up to date.
        if (reply) readPackageList(reply);
        _infoDone.call(static_cast<bool>(reply));
      }));
}

void TimingPackageManager::requestTimingPackageActivate(Done done, const InfoTimingPackage* package) {
  _activateDone = std::move(done);
  TovHttpNew request =
      requestAbout("/shop/timingPackage/activate", *package, package->getStartConditionType());
  // Captures the product's number instead of the package, so the answer doesn't rely on that
  // pointer.
  request.send(whileAlive(this, [this, product = package->getCashIdx()](const ServerReply& reply) {
    if (reply.isSuccess()) {
      TovAnalyticsManager::LogEvent("m_pop_inapp", "idx", std::to_string(product), false);
      readPackageList(reply);
    }
    _activateDone.call(reply.isSuccess(), codeOf(reply));
  }));
}

void TimingPackageManager::requestReward(InfoTimingPackage* package, Done done, bool closesItself) {
  _rewardDone = std::move(done);
  // Leaves here because the answer shows the popup itself, and only when it succeeded.
  if (package->isServerGift() && AccountManager::getInstance()->getUserIdx() != 0)
    return requestTimingPackageReward(package, closesItself);
  if (package->isDeviceGift()) {
    package->setIsPurchase(true);
    ItemsManager::getInstance()->setReward(package->getListItems(), true);
    // The purchase flag has to be set by now, since a button that hears this event looks at it.
    timingEvent::send(timingEvent::purchase);
    _rewardDone.call(true, 1);
    TovAnalyticsManager::LogEvent(SafeFormat::fill("m_welcome_%02d", package->getIdx()), false);
  }
  showReward(package, closesItself);
  saveTimingPackageFreeData();
}

// Reports progress towards the end condition, where the activation reports the start condition.
// The gift is held until the answer, as the button has let go of it by then.
void TimingPackageManager::requestTimingPackageReward(InfoTimingPackage* package, bool closesItself) {
  TovHttpNew request =
      requestAbout("/shop/timingPackage/free/reward", *package, package->getEndConditionType());
  request.send(PopupLoading::whenAnswered(
      this, [this, gift = RefPtr(package), closesItself](const ServerReply& reply) {
        if (reply.isSuccess()) {
          readPackageList(reply);
          ItemsManager::getInstance()->applyReply(reply, true);
          showReward(gift, closesItself);
        }
        _rewardDone.call(reply.isSuccess(), codeOf(reply));
      }));
}

void TimingPackageManager::readPackageList(const ServerReply& reply) {
  for (const Json entry : reply["_timingPackageList"]) {
    InfoTimingPackage* package = getInfoTimingPackage(entry["idx"].toInt());
    // An idx without a package here is passed over, and the rest of the list still counts.
    if (!package) continue;
    package->setEndTimer(entry["end_time"].toInt());
    // An older list may arrive last, but what was paid or taken stays so.
    if (entry["is_purchase"].toBool()) package->setIsPurchase(true);
    // A package that is paid or taken isn't started again by a later list.
    if (!package->isPurchase()) package->setIsActivate(true);
  }
  // Several buttons may wait for their packages, but only the last request's callback is kept.
  timingEvent::send(timingEvent::listed);
}
