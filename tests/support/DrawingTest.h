#pragma once

#include "engine/device/Devices.h"
#include "engine/device/PictureFile.h"
#include "engine/device/ScreenDevice.h"
#include "tests/support/EngineTest.h"

// Draws for real, into pictures in memory.
class DrawingTest : public EngineTest {
 protected:
  // The node without its own place and scale.
  Pixels drawn(Node* node, Size size) const;
  // A pixel of it, counted from the bottom left as points are.
  Rgba drawn(Node* node, Size size, int x, int y) const;

 private:
  std::unique_ptr<ScreenDevice> _screen = devices::picture({750, 1334});
};
