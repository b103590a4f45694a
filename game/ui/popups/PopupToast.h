#pragma once

#include <string>

#include "engine/nodes/Layer.h"

// A short message that comes and goes by itself and stops no touch.
class PopupToast : public Layer {
 public:
  static constexpr int toastTag = 1001;
  static constexpr int zOrder = 1001;

  // Messages that come at once appear one after the other, half a second apart. One that repeats the last
  // one is left out. The place is the middle of the message; 0 means the usual one.
  static void show(const std::string& text, double x = 0, double y = 0);
  // Shows a toast without waiting for the others.
  static void showImmediately(const std::string& text, double x = 0, double y = 0);

  static PopupToast* create(const std::string& text, double x, double y);
  bool init(const std::string& text, double x, double y);
};
