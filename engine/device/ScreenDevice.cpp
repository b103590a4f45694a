/*
 * Remembers the screen made last, without going back to an older one, and counts all that were
 * made.
 */
#include "engine/device/ScreenDevice.h"

namespace {
ScreenDevice* newest = nullptr;
int made = 0;
}  // namespace

ScreenDevice::ScreenDevice() {
  newest = this;
  ++made;
}

ScreenDevice::~ScreenDevice() {
  if (newest == this) newest = nullptr;
}

ScreenDevice* ScreenDevice::current() {
  return newest;
}

int ScreenDevice::count() {
  return made;
}
