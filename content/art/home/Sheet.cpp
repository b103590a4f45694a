#include "home/Sheet.h"

#include "base/Shape.h"

namespace home {

// A spare bay takes up what reaches over an edge.
Sheet::Sheet(int width, int height, const Look& colours)
    : Scene(width / bay + 2, colours, height), right(width), bottom(height) {}

void Sheet::stand(const Pixmap& picture, int x, int foot) {
  const int left = x - picture.width() / 2, top = foot - picture.height();
  fill(box(left, top, picture.width(), picture.height()),
       [&](Spot spot) { return picture.at(spot.x - left, spot.y - top); });
}

Pixmap Sheet::outlined() const {
  Pixmap figure = picture();
  figure.outline();
  return figure;
}

Pixmap thing(const std::string& name) {
  return Shape::named("home_" + name).lit(Shape::palette("home_things"));
}

namespace {

// "town_thing NAME BLOCK": the shape with its outline, standing in the middle.
Pixmap paintThing(const Order& order) {
  Sheet sheet(order, std::stoi(order.words.at(1)));
  sheet.stand(thing(order.words.at(0)), sheet.middle, sheet.bottom - 1);
  return sheet.outlined();
}

const Painter things("town_thing", paintThing);
const Painter nothing("town_nothing", [](const Order& order) { return Pixmap(order.width, order.height); });

}  // namespace

}  // namespace home
