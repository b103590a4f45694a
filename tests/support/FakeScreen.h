/*
 * Stands in for the window with fixed replies and empty bodies. It keeps only what a test may ask
 * for, the number of frames begun and the titles of notifications. A test can set seen to false to
 * play a hidden window.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/device/ScreenDevice.h"

// A window that shows nothing. The newest one is the game's.
struct FakeScreen : ScreenDevice {
  // Stays the same after setSize, which is ignored.
  Size size() const override { return {750, 1334}; }
  void setSize(Size) override {}
  bool pollEvents() override { return true; }
  bool isSeen() const override { return seen; }
  void beginFrame() override { ++drawn; }
  void endFrame() override {}
  void quads(uintptr_t, const Vertex*, int, bool) override {}
  void clip(Rect) override {}
  // All textures and targets share the handle 0.
  uintptr_t makeTexture(int, int, const void*) override { return 0; }
  void updateTexture(uintptr_t, int, int, int, int, const void*) override {}
  void setPixelated(uintptr_t, bool) override {}
  void destroyTexture(uintptr_t) override {}
  uintptr_t makeTarget(int, int) override { return 0; }
  void drawInto(uintptr_t) override {}
  bool savePicture(uintptr_t, const std::string&) override { return false; }
  void notify(const std::string& title, const std::string&) override { notifications.push_back(title); }

  bool seen = true;
  int drawn = 0;
  std::vector<std::string> notifications;  // their titles
};
