// What goes with the hero on the stage: shadows, halos, his speech bubble and the gauges.

#include "base/Painter.h"
#include "hero/Colours.h"

namespace hero {
namespace {

constexpr uint32_t darkness = 0x140C24;

// Few of their sizes are multiples of four, so they are painted at half their size, in lines two cells wide.
Pixmap halfOf(const Order& order) {
  return {order.width / 2, order.height / 2};
}

// A box with a square of that width missing at each corner.
void notchedBox(Pixmap& picture, int left, int top, int width, int height, int notch, Ink ink) {
  picture.box(left + notch, top, width - 2 * notch, height, ink);
  picture.box(left, top + notch, width, height - 2 * notch, ink);
}

// "paint hero_shadow 2": with pixels of that size.
Pixmap paintShadow(const Order& order) {
  const int pixel = std::stoi(order.words.at(0));
  Pixmap shadow(order.width / pixel, order.height / pixel);
  const float x = (shadow.width() - 1) / 2.0f, y = (shadow.height() - 1) / 2.0f;
  shadow.ellipse(x, y, x, y, Ink(darkness, 60));
  shadow.ellipse(x, y, 0.75f * x, 0.7f * y, Ink(darkness, 110));
  return shadow;
}

// "paint hero_halo small" or "large".
Pixmap paintHalo(const Order& order) {
  const Shape& halo = Shape::named("hero_" + order.words.at(0) + "_halo");
  return halo.lit({{'0', 0xE8B850}, {'1', 0xFFFFFF}, {'7', 0xFFF0A0}});
}

// "paint hero_bubble tip" or "plain".
Pixmap paintBubble(const Order& order) {
  const Ink paper = order.words.at(0) == "tip" ? 0xFFE498 : 0xFFFAEC;
  const Ink shade = paper.mixed(purple, 0.22f);
  constexpr int tailHeight = 6, tailFromMiddle = 52;
  Pixmap bubble = halfOf(order);
  const int width = bubble.width(), height = bubble.height() - tailHeight;
  notchedBox(bubble, 0, 0, width, height, 2, darkness);
  notchedBox(bubble, 2, 1, width - 4, height - 3, 1, shade);
  notchedBox(bubble, 2, 1, width - 4, height - 5, 1, paper);
  const int tail = width / 2 + tailFromMiddle;
  for (int step = 0; step < 4; ++step) {
    const int y = height - 2 + 2 * step, opening = 6 - 2 * step;
    bubble.box(tail + 4 - opening, y, opening + 4, 2, darkness);
    bubble.box(tail + 6 - opening, y, opening, 2, shade);
  }
  return bubble;
}

// "paint hero_gauge ground", or a filling with the cells that it leaves free around it: "red 0", "green 1".
Pixmap paintGauge(const Order& order) {
  Pixmap gauge = halfOf(order);
  if (order.words.at(0) == "ground") {
    notchedBox(gauge, 0, 0, gauge.width(), gauge.height(), 1, darkness);
    gauge.box(1, 3, gauge.width() - 2, gauge.height() - 4, 0x342850);
    return gauge;
  }
  const Ink ink = order.words.at(0) == "red" ? red : green;
  const int rim = std::stoi(order.words.at(1));
  const int width = gauge.width() - 2 * rim, height = gauge.height() - 2 * rim;
  gauge.box(rim, rim, width, height, ink.shaded(-1.5f));
  gauge.box(rim, rim, width, height - 2, ink);
  gauge.box(rim, rim, width, 2, ink.shaded(1.5f));
  return gauge;
}

const Painter shadowPainter("hero_shadow", paintShadow);
const Painter haloPainter("hero_halo", paintHalo);
const Painter bubblePainter("hero_bubble", paintBubble);
const Painter gaugePainter("hero_gauge", paintGauge);

}  // namespace
}  // namespace hero
