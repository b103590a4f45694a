#include "base/Painter.h"
#include "monsters/Sculptor.h"

namespace {

// The order's word names the cast, and its list the role; a picture without a list names both.
std::string roleOf(const Order& order) {
  const std::string& key = order.values.empty() ? order.words.at(1) : order.values[0];
  return order.words.at(0) + " " + key.substr(key.find_first_not_of('0'));
}

// It stands in the middle, with only its outline below its feet.
Pixmap paintMonster(const Order& order) {
  return monsters::Sculptor(roleOf(order), order.width, order.height)
      .sculpt(order.width / 2, order.height - 2);
}

// It stands between the hero, who reaches into the picture, and the edge of the screen.
Pixmap paintBoss(const Order& order) {
  constexpr int pixelSize = 4, middle = 78, belowFeet = 8;
  const int width = order.width / pixelSize, height = order.height / pixelSize;
  return monsters::Sculptor(roleOf(order), width, height).sculpt(middle, height - 1 - belowFeet);
}

const Painter monster("monster", paintMonster);
const Painter boss("boss", paintBoss);

}  // namespace
