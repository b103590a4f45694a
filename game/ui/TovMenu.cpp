/*
 * Takes the presses of a menu and repeats the click of an item that is held. touchBegan refuses a
 * press that follows another too closely in any TovMenu, as they share _activate, and starts a
 * timer that calls advanceHold in every frame while isHeld. The end or cancelling of the touch
 * stops it.
 */
#include "game/ui/TovMenu.h"

#include "engine/app/View.h"
#include "engine/base/Clock.h"

namespace TovNode {

namespace {
const std::string holdTimer = "hold";
}

int64_t TovMenu::_activate = 0;

TovMenu* TovMenu::create() {
  return make<TovMenu>();
}

bool TovMenu::initWithArray(const Vector<MenuItem*>& items) {
  if (!Menu::init(items)) return false;
  const Size window = View::windowSize();
  setPosition(window.width / 2, window.height / 2);
  setCascadesColor(true);
  setCascadesOpacity(true);
  return true;
}

TovMenuItem* TovMenu::getItemForTouch(Touch* touch) const {
  return dynamic_cast<TovMenuItem*>(Menu::itemAt(touch));
}

MenuItem* TovMenu::itemAt(Touch* touch) const {
  return getItemForTouch(touch);
}

bool TovMenu::touchBegan(Touch* touch) {
  constexpr uint64_t pause = 100;
  const int64_t now = Clock::milliseconds();
  // Unsigned, so that a clock that was set back doesn't lock the game.
  if (_activate != 0 && static_cast<uint64_t>(now - _activate) < pause) return false;
  if (!Menu::touchBegan(touch)) return false;
  _activate = now;
  _sinceClick = 0;
  const auto everyFrame = [this, item = selectedItem()](float seconds) {
    isHeld() && selectedItem() == item ? advanceHold(seconds) : stopTimer(holdTimer);
  };
  startTimer(holdTimer, everyFrame, 0);
  return true;
}

void TovMenu::touchEnded(Touch* touch) {
  // The hold has clicked already, so letting go must not click once more.
  if (_clicksOfHold > 0) return touchCancelled(touch);
  stopTimer(holdTimer);
  Menu::touchEnded(touch);
}

void TovMenu::touchCancelled(Touch* touch) {
  stopTimer(holdTimer);
  _clicksOfHold = 0;
  Menu::touchCancelled(touch);
}

bool TovMenu::isHeld() const {
  // A click may have released, disabled or hidden the item.
  const auto* item = dynamic_cast<const TovMenuItem*>(selectedItem());
  return item && item->isLongClick() && item->isSelected() && item->isEnabled() && item->isShown();
}

int TovMenu::repeats() const {
  return isHeld() ? std::max(_clicksOfHold - 1, 0) : 0;
}

void TovMenu::advanceHold(float seconds) {
  constexpr float untilFirst = 0.5f, untilSecond = 0.18f, quickening = 0.02f;
  _sinceClick += seconds;
  // Waits 0.5 before the first click, then 0.18, 0.16 and so on, until after ten clicks nothing is
  // left to wait.
  if (_sinceClick < (_clicksOfHold == 0 ? untilFirst : untilSecond - quickening * repeats())) return;
  _sinceClick = 0;
  // Counted before the click, so that repeats() is 0 within the first one and 1 in the second.
  ++_clicksOfHold;
  selectedItem()->activate();
}

}  // namespace TovNode
