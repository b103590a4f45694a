#pragma once

// Darkens the screen to save power until the player comes back.
// TODO(ui): the lock.
class PopupScreenLock {
 public:
  static void show() {}
  static bool isShow() { return false; }
};
