/*
 * Carries the timing packages' events: `send` wraps a kind in a map for the bus, and `kindOf`
 * reads it back for a listener.
 */
#include "game/shop/timing/ObserverTimingPackage.h"

#include "game/shop/timing/TimingPackageManager.h"

std::string timingEvent::kindOf(const ValueMap& event) {
  return event.has("KIND") ? event["KIND"].toText() : progress;
}

void timingEvent::send(const char* kind) {
  TimingPackageManager::getInstance()->invokeEventTimingPackage({{"KIND", kind}});
}

ObserverTimingPackage::~ObserverTimingPackage() {
  // At a restart the manager goes first.
  if (TimingPackageManager::hasInstance()) TimingPackageManager::getInstance()->unSubEventTimingPackage(this);
}

void ObserverTimingPackage::subscribe(Ref* self) {
  // The owner is `this`, not `self`, because the destructor removes the listener by that same
  // pointer.
  TimingPackageManager::getInstance()->subEventTimingPackage(
      {this, whileAlive(self, [this](const ValueMap& event) { onNotifyTimingPackge(event); })});
}
