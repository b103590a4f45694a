/*
 * Holds functions that open windows and runs them when the screen they belong to is on top. Each
 * way of adding starts a timer that calls openNext, which drops entries whose popup has gone,
 * stops the timer once the list is empty, and otherwise opens whatever openOne allows.
 */
#include "game/ui/popups/PopupQueue.h"

#include <algorithm>

#include "engine/app/Timers.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/DelegatePopup.h"

namespace {

constexpr const char* timer = "openNext";

}  // namespace

void PopupQueue::add(std::function<void()> open) {
  _waiting.push_back({std::move(open)});
  startTimer();
}

void PopupQueue::addFirst(std::function<void()> open) {
  // Goes behind the earlier first ones, so these keep their order: F1, F2, a becomes F1, F2, F3,
  // a.
  const auto others =
      std::find_if_not(_waiting.begin(), _waiting.end(), [](const Waiting& each) { return each.isFirst; });
  _waiting.insert(others, {.open = std::move(open), .isFirst = true});
  startTimer();
}

void PopupQueue::addOver(const DelegatePopup* screen, std::function<void()> open) {
  _waiting.push_back({std::move(open), screen, screen->life()});
  startTimer();
}

void PopupQueue::startTimer() {
  Timers::start(
      this, timer, [this](float) { openNext(); }, 0);
}

void PopupQueue::openNext() {
  // Entries for the fight have no life to watch and would count as expired, hence the test of
  // `screen`. Dropping the others first keeps openOne from matching a new popup at an old address.
  _waiting.remove_if([](const Waiting& each) { return each.screen && each.screenLife.expired(); });
  if (_waiting.empty()) return Timers::stop(this, timer);
  // Most floors turn out to have nothing to tell; then the next one follows at once.
  while (openOne()) {
  }
}

bool PopupQueue::openOne() {
  // What the player has just got is shown first, and nothing while he doesn't look.
  if (BaseGameScene::isLoading() || PopupScreenLock::isShow() || UtilsScene::findChild<PopupToastItems>() ||
      UtilsScene::findChild<PopupToastPet>())
    return false;
  const DelegatePopup* top = BaseGameScene::topPopup();
  const auto* screen = dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer());
  if (!top && !(screen && screen->isQuiet())) return false;
  // Without a popup `top` is null and matches the entries for the fight; otherwise only those
  // added over this very popup.
  const auto next = std::find_if(_waiting.begin(), _waiting.end(),
                                 [top](const Waiting& each) { return each.screen == top; });
  if (next == _waiting.end()) return false;
  // Taken off the list before it runs, so that `open` may itself add to the queue.
  const std::function<void()> open = std::move(next->open);
  _waiting.erase(next);
  open();
  return true;
}
