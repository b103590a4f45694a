// The crew with their wagons, the furniture and the guild's manager.
#include "hall/Figures.h"

#include "base/Painter.h"
#include "base/Shape.h"
#include "monsters/Sculptor.h"

namespace hall {

Pixmap standing(const Words& words, int width, int height) {
  return monsters::Sculptor(words, width, height).sculpt(width / 2, height - 2);
}

Words role(const std::string& name, const Words& changes) {
  Words words = monsters::Bestiary::loaded().roles.at(name);
  words.insert(words.end(), changes.begin(), changes.end());
  return words;
}

namespace {

Pixmap furniture(const std::string& kind, int grade, int width, int height) {
  Words words = role("furniture_grade " + std::to_string(grade));
  words[0] = kind + "_" + std::to_string(grade);
  return standing(words, width, height);
}

Pixmap cat(int place, int frame) {
  const std::string name = "hall_cat_" + std::to_string(place);
  Shape shape = Shape::named(name);
  shape.stamp(Shape::named(name + "_" + std::to_string(frame)), 0, 0);
  Pixmap picture(shape.width() + 2, shape.height() + 2);
  picture.stamp(shape.lit(Shape::palette("hall_cat")), 1, 1);
  picture.outline();
  return picture;
}

std::string crewRole(const Order& order) {
  return "crew " + order.values.at(0) + "_" + order.values.at(1);
}

// All above the knees sinks by a pixel.
Pixmap breathingOut(const Pixmap& figure) {
  constexpr int kneeHeight = 5;
  Pixmap sunk = figure;
  for (int y = 0; y < figure.height() - kneeHeight; ++y) {
    for (int x = 0; x < figure.width(); ++x) sunk.set(x, y, figure.at(x, y - 1));
  }
  return sunk;
}

// The lists are the member, his grade and the frame. He looks to the right.
Pixmap paintCrew(const Order& order) {
  const Pixmap figure = standing(role(crewRole(order), {"80%"}), order.width, order.height).mirrored();
  return order.number(2) == 1 ? figure : breathingOut(figure);
}

Pixmap paintPortrait(const Order& order) {
  return standing(role(crewRole(order), {"115%"}), order.width, order.height).mirrored();
}

Pixmap paintWagon(const Order& order) {
  constexpr int belowWheels = 8;
  Pixmap picture(order.width, order.height);
  picture.stamp(standing(role("wagon " + order.values.at(0)), order.width, order.height - belowWheels), 0, 0);
  return picture.mirrored();
}

// The word names the kind, the last list the grade. A low piece is lifted to the middle of its picture.
Pixmap paintFurniture(const Order& order) {
  const Pixmap piece = furniture(order.words.at(0), order.number(1), order.width, order.height);
  const auto isClear = [&](int y) {
    for (int x = 0; x < piece.width(); ++x) {
      if (!piece.at(x, y).isClear()) return false;
    }
    return true;
  };
  int top = 0;
  while (top < piece.height() && isClear(top)) ++top;
  Pixmap picture(order.width, order.height);
  picture.stamp(piece, 0, -top / 2);
  return picture;
}

// The words are a figure with its colours and gear.
Pixmap paintFigure(const Order& order) {
  return standing(order.words, order.width, order.height);
}

Pixmap paintCat(const Order& order) {
  Pixmap picture(order.width, order.height);
  picture.stamp(cat(order.number(0), order.number(1)), 0, 0);
  return picture;
}

Pixmap paintGuide(const Order& order) {
  constexpr int block = 3;
  const int width = order.width / block, height = order.height / block;
  return standing({"guild_manager"}, width, height).mirrored();
}

const Painter crew("hall_crew", paintCrew);
const Painter portrait("hall_portrait", paintPortrait);
const Painter wagon("hall_wagon", paintWagon);
const Painter piece("hall_furniture", paintFurniture);
const Painter figure("hall_figure", paintFigure);
const Painter manager("hall_cat", paintCat);
const Painter guide("hall_guide", paintGuide);

}  // namespace

}  // namespace hall
