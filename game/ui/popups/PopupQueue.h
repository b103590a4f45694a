#pragma once

#include <functional>
#include <list>
#include <memory>

#include "game/core/TovSingleton.h"

class DelegatePopup;

// The windows that nobody has asked for: offers, reminders and what the fight has to tell. Each waits until
// the player looks at the screen that it belongs to and nothing else is open, so that they come one at a
// time:
//
//   PopupQueue::getInstance()->add(showPopup<PopupAttendMini>);
class PopupQueue : public TovSingleton<PopupQueue> {
 public:
  // Opens it over the fight.
  void add(std::function<void()> open);
  // The same for what may not wait behind offers, such as the story of a floor.
  void addFirst(std::function<void()> open);
  // Opens it over that popup, or never if that closes first.
  void addOver(const DelegatePopup* screen, std::function<void()> open);

 private:
  struct Waiting {
    std::function<void()> open;
    // Null for the fight.
    const DelegatePopup* screen = nullptr;
    std::weak_ptr<const void> screenLife{};
    bool isFirst = false;
  };

  // Looks each frame whose time has come, for as long as something waits.
  void startTimer();
  void openNext();
  // False when nothing may open now.
  bool openOne();

  std::list<Waiting> _waiting;
};
