/*
 * Keeps a row of buttons for the packages that want one, and settles what was queued while the
 * hero was away. `initTimingPackage` puts the bar in charge and works through the two waiting
 * lists; from then on progress events, and list events that show a started offer, lead to
 * `checkTimingPackage`. There, one package without a button is enough to rebuild the whole row,
 * after which the subclass's hooks place and draw it.
 */
#include "game/shop/timing/BaseTimingPackageManagement.h"

#include "game/shell/account/AccountManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/popups/PopupQueue.h"

namespace {

TimingPackageManager& manager() {
  return *TimingPackageManager::getInstance();
}

}  // namespace

bool BaseTimingPackageManagement::init() {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  subscribe(this);
  return true;
}

void BaseTimingPackageManagement::onExit() {
  ColorLayer::onExit();
  // The subscription lasts until the bar is destroyed, so this flag is what keeps later events
  // from making buttons off the scene.
  _isInCharge = false;
  resetTimingPackageBtnList();
}

void BaseTimingPackageManagement::initTimingPackage() {
  _isInCharge = true;
  // `isStartTiming` refuses a package whose button flag is set, so flags left by an earlier bar
  // must go before `checkTimingPackage` looks for packages.
  manager().setArrangementInfo();
  checkOfflineTimingPackageReward();
  checkOfflineTimingPackageStart();
  checkTimingPackage();
}

void BaseTimingPackageManagement::onNotifyTimingPackge(const ValueMap& event) {
  if (!_isInCharge) return;
  const std::string kind = timingEvent::kindOf(event);
  if (kind == timingEvent::progress) checkTimingPackage();
  if (kind == timingEvent::listed) callbackOfflineTimingPackageStart();
}

void BaseTimingPackageManagement::checkTimingPackage() {
  if (!manager().getListInfoTimingPackageStartAll().empty()) reloadTimingPackage();
  // `onNotifyTimingPackge` does nothing for this kind, so the event doesn't lead back here.
  if (!manager().getListInfoTimingPackageRewardAll().empty()) timingEvent::send(timingEvent::reward);
}

// --- The time away ------------------------------------------------------------------------------

void BaseTimingPackageManagement::checkOfflineTimingPackageReward() {
  for (InfoTimingPackage* gift : manager().getOfflineRewardPackageInfo())
    manager().requestReward(gift, nullptr, false);
  manager().clearOfflineRewardList();
}

void BaseTimingPackageManagement::checkOfflineTimingPackageStart() {
  if (AccountManager::getInstance()->getUserIdx() != 0) _awaited = manager().getOfflineStartPackageInfo();
  for (const InfoTimingPackage* offer : _awaited) manager().requestTimingPackageActivate(nullptr, offer);
  manager().clearOfflineStartList();
}

// Offers leave the waiting list once they are active. With two waiting and one started, 1 < 2 and
// the buttons are checked; with none started, nothing happens.
void BaseTimingPackageManagement::callbackOfflineTimingPackageStart() {
  const size_t before = _awaited.size();
  // Goes through a copy, because the body removes from `_awaited`.
  for (const InfoTimingPackage* offer : Vector(_awaited)) {
    if (offer->isActivate()) _awaited.remove(offer);
  }
  if (_awaited.size() < before) checkTimingPackage();
}

// --- The buttons --------------------------------------------------------------------------------

void BaseTimingPackageManagement::reloadTimingPackage() {
  makeupTimingPackageBtnList();
  setMenu();
  drawContainer();
}

void BaseTimingPackageManagement::makeupTimingPackageBtnList() {
  resetTimingPackageBtnList();
  for (InfoTimingPackage* package : manager().getListInfoTimingPackageStartAll()) {
    UITimingPackageBtn* button = UITimingPackageBtn::create();
    button->setCallbackReload([this] { reloadTimingPackage(); });
    button->setCallbackShowPopup(
        [this](InfoTimingPackage* started) { callbackShowTimingPackagePopup(started); });
    button->setInfoTimingPackage(package);
    button->setVisibleTimingPackageBtn(false);
    add(button);
    _buttons.push(button);
  }
}

void BaseTimingPackageManagement::resetTimingPackageBtnList() {
  for (UITimingPackageBtn* button : _buttons) {
    button->deActiveUITimingPackageBtn();
    button->removeFromParent();
  }
  _buttons.clear();
}

void BaseTimingPackageManagement::callbackShowTimingPackagePopup(InfoTimingPackage* package) {
  // The queue may get to this much later. So the package is held until then, its end is tested
  // again, and `expand` is tied to the life of the bar, which may be gone.
  PopupQueue::getInstance()->add(
      [started = RefPtr(package), expand = whileAlive(this, [this] { onExpand(); })]() mutable {
        if (TimingPackageManager::isEndTiming(started)) return;
        manager().showTimingPackagePopup(started);
        expand();
      });
}
