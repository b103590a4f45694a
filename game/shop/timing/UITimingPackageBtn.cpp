/*
 * Runs the button of one timing package from its start until its gift is collected or its offer
 * ends. setInfoTimingPackage starts the package at once or asks the server, and the listed event
 * then leads to callbackActiveTimingPackage. From there update counts an offer down and sends the
 * end event, while onNotifyTimingPackge decides when to finish, collect and reload. _isActive is
 * true only while _package is set, and the package's own flags carry the state shared with the
 * manager.
 */
#include "game/shop/timing/UITimingPackageBtn.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

UITimingPackageBtn::~UITimingPackageBtn() {
  // Otherwise the package would stay marked as having a button.
  if (_isActive) _package->setIsBtnActive(false);
}

bool UITimingPackageBtn::init() {
  if (!Node::init()) return false;
  setContentSize({72, 100});
  setVisible(false);
  _icon = TovNode::TovMenuItemSprite::create(Sprite::create(), nullptr, [this](Ref*) { onClick(); });
  ui::put(ui::addMenu(this), _icon, ui::middle(this));

  _progress = ui::outlinedLabel(
      "", {.size = 18, .box = {width() + 20, 28}, .vertical = Align::start, .wraps = false});
  ui::put(this, _progress, ui::middle(this) - Vec2(0, 15), {0.5f, 1});
  // The dot is there from the start and goes with the first click. hasNews looks it up by its
  // name.
  addReddot(this, {width() - 8, height() - 22}, {0.5f, 0.5f}, true)->setScale(0.7f);
  subscribe(this);
  return true;
}

// --- Beginning and end --------------------------------------------------------------------------

void UITimingPackageBtn::setInfoTimingPackage(InfoTimingPackage* package) {
  // Frees the former package first, so that its button flag doesn't stay set.
  deActiveUITimingPackageBtn();
  _package = package;
  if (package->isDeviceGift()) package->setIsActivate(true);
  if (package->isActivate()) return callbackActiveTimingPackage();
  // The answer comes over the bus.
  if (AccountManager::getInstance()->getUserIdx() != 0)
    TimingPackageManager::getInstance()->requestTimingPackageActivate(nullptr, package);
}

// Does nothing until the package runs.
void UITimingPackageBtn::callbackActiveTimingPackage() {
  // The listed event doesn't say which packages it brought, so a waiting button checks its own
  // each time.
  if (!_package || !_package->isActivate() || _package->isPurchase()) return;
  // An offer without time left doesn't start. A gift isn't held back by its timer.
  if (isPurchase() && _package->getEndTimer() <= 0) return;
  _isActive = true;
  _package->setIsBtnActive(true);
  _icon->setNormalImage(Sprite::create(_package->getIconPath()));
  _icon->setName(SafeFormat::fill("PACKAGE_%d", _package->getIdx()));
  setVisibleTimingPackageBtn(true);

  // A gift that is due has no goal to announce. It shows its popup when it is collected.
  if (_package->isOpenPopup() || TimingPackageManager::isRewardTiming(_package)) return;
  // Set before the call and kept in the package, so a later button for the same package doesn't
  // announce it again.
  _package->setIsOpenPopup(true);
  if (_showPopup) _showPopup(_package);
}

void UITimingPackageBtn::deActiveUITimingPackageBtn() {
  stopUpdate();
  if (_package) _package->setIsBtnActive(false);
  _package = nullptr;
  _isActive = false;
  setVisible(false);
}

void UITimingPackageBtn::finish() {
  // Must come first, since the next call lets go of the package.
  _package->setIsActivate(false);
  deActiveUITimingPackageBtn();
}

void UITimingPackageBtn::update(float) {
  if (!_package) return stopUpdate();
  if (_package->getEndTimer() > 0) return setConditionText();
  // Stopped before the event goes out, so the end is told once. The button's own handler then does
  // the finishing.
  stopUpdate();
  timingEvent::send(timingEvent::end);
}

void UITimingPackageBtn::onNotifyTimingPackge(const ValueMap& event) {
  const std::string kind = timingEvent::kindOf(event);
  if (!_isActive) {
    if (kind == timingEvent::listed) callbackActiveTimingPackage();
    return;
  }
  // Holds the package through finish, which clears _package, because requestReward still needs it.
  const RefPtr<InfoTimingPackage> package = _package;
  // A gift whose goal is met has ended too, but its button has yet to collect it.
  if (kind == timingEvent::end && isPurchase() && TimingPackageManager::isEndTiming(package)) return finish();
  const bool isOver = package->isPurchase();
  // A gift that falls due while its button is hidden waits here until the strip unfolds and sends
  // the reward event again.
  if (!isVisible() && !isOver) return;
  setConditionText();

  const bool isDue = kind == timingEvent::reward && TimingPackageManager::isRewardTiming(package);
  if (!isDue && !isOver) return;
  // Finishing comes before the request, so the purchase event that a device gift sends finds this
  // button inactive and isn't handled a second time.
  finish();
  if (isDue) TimingPackageManager::getInstance()->requestReward(package, nullptr, true);
  if (_reload) _reload();
}

bool UITimingPackageBtn::hasNews() const {
  return _isActive && (find(UIReddot::nodeName) || TimingPackageManager::isRewardTiming(_package));
}

// --- Looks and touches --------------------------------------------------------------------------

void UITimingPackageBtn::setVisibleTimingPackageBtn(bool isVisible) {
  setVisible(isVisible && _isActive);
  if (!isVisible || !_isActive) return;
  setConditionText();
  // Only an offer needs the ticking; a gift's progress is redrawn on events. Hiding doesn't stop
  // the countdown, so an offer's end is noticed out of sight too.
  if (isPurchase()) startUpdate();
}

void UITimingPackageBtn::setConditionText() {
  if (isPurchase()) {
    const ui::TimeLeft left(_package->getEndTimer());
    return _progress->setString(SafeFormat::fill("%02d:%02d", left.allHours(), left.minutes));
  }
  // A gift with a goal of 10 reads "3/10" at a value of 3, and "0/10" when there is no value.
  const int value = currentValueOf(_package->getEndConditionType()).value_or(0);
  _progress->setString(SafeFormat::fill("%d/%d", value, _package->getCompleteValue()));
}

void UITimingPackageBtn::showPopup() {
  if (_package) TimingPackageManager::getInstance()->showTimingPackagePopup(_package);
}

void UITimingPackageBtn::onClick() {
  showPopup();
  remove(UIReddot::nodeName);
}
