#pragma once

#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace home {

using namespace places;

constexpr Ink lamplight = 0xFFD870, unlitPane = 0x30285C, whitewash = 0xF0E8E0, signalRed = 0xE04040;
// Shows all colours as they are.
constexpr Look daylight{0xB8A0A8, 0xC84048, 0xFFB050, 0xFFFFFF};

// A scene for one picture, which doesn't go round.
class Sheet : public Scene {
 public:
  Sheet(int width, int height, const Look& colours = daylight);
  // For an order whose pixels are that many of the picture's wide.
  Sheet(const Order& order, int block, const Look& colours = daylight)
      : Sheet(order.width / block, order.height / block, colours) {}

  const int right, bottom;
  const int middle = right / 2;

  // Stands a finished picture there.
  void stand(const Pixmap& picture, int x, int foot);
  Pixmap picture() const { return cutOut(lit(), 0, 0, right, bottom); }
  Pixmap outlined() const;
};

// A shape of things.txt, without an outline.
Pixmap thing(const std::string& name);

}  // namespace home
