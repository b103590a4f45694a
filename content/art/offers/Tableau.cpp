// Follows the strokes of a tableau; README.md describes them.
#include <map>

#include "base/Painter.h"
#include "hero/Figure.h"
#include "monsters/Bestiary.h"
#include "offers/Cast.h"
#include "offers/Views.h"
#include "places/kit/Building.h"

namespace offers {

namespace {

using places::banded;
using places::sheer;

constexpr Ink night = 0x120C24, gilt = 0xE8B040;

void follow(Pixmap& picture, const std::string& tableau);

// Gives each pixel the ink that the function makes of it.
template <class Change>
void repaint(Pixmap& picture, Change change) {
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) picture.set(x, y, change(x, y, picture.at(x, y)));
  }
}

// A share from 0 to 1, in dithered steps.
float stepped(float share, int x, int y) {
  constexpr float steps = 6;
  return banded(std::clamp(share, 0.0f, 1.0f) * steps, {x, y}) / steps;
}

// How far the pixel is on the way between the stroke's first two numbers, which are columns or rows.
float along(const Stroke& stroke, int x, int y) {
  const int from = stroke.numbers.at(0), to = stroke.numbers.at(1);
  return stepped(static_cast<float>((stroke.words.at(0) == "x" ? x : y) - from) / (to - from), x, y);
}

void addView(Pixmap& picture, const Stroke& stroke) {
  // A panorama has a name or a number, which then stands before the place in it.
  const bool isNumbered = stroke.words.empty();
  const Pixmap& panorama = view(isNumbered ? std::to_string(stroke.numbers.at(0)) : stroke.words[0]);
  const size_t place = isNumbered ? 1 : 0;
  const int left = stroke.numbers.at(place), top = stroke.numbers.at(place + 1);
  // The sky goes on above the panorama.
  constexpr int plainSky = 36;
  repaint(picture, [&](int x, int y, Ink) {
    const int row = top + y;
    return panorama.at((left + x) % panorama.width(), row < 0 ? -row % plainSky : row);
  });
}

void addShade(Pixmap& picture, const Stroke& stroke) {
  const Ink shade = stroke.words.size() > 1 ? night.mixed(stroke.colour(1), 0.3f) : night;
  repaint(picture, [&](int x, int y, Ink ink) {
    return ink.mixed(shade, along(stroke, x, y) * stroke.numbers.at(2) / 100);
  });
}

void fade(Pixmap& picture, const Stroke& stroke) {
  repaint(picture,
          [&](int x, int y, Ink ink) { return sheer(ink, ink.a / 255.0f * (1 - along(stroke, x, y))); });
}

void addRays(Pixmap& picture, const Stroke& stroke) {
  constexpr int count = 12;
  const Ink light = stroke.colour(0);
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      const float right = x - stroke.numbers.at(0), down = y - stroke.numbers.at(1);
      const float near = 1 - std::hypot(right, down) / stroke.numbers.at(2);
      const bool isInRay = std::cos(std::atan2(right, down) * count) > 0.1f;
      picture.blend(x, y, sheer(light, 0.6f * stepped(isInRay ? near * 1.2f : near * 1.2f - 0.45f, x, y)));
    }
  }
}

void addSparkles(Pixmap& picture, const Stroke& stroke) {
  for (size_t i = 0; i + 1 < stroke.numbers.size(); i += 2)
    hero::drawSparkle(picture, {stroke.numbers[i], stroke.numbers[i + 1]}, i % 4 ? 1 : 2, 0xFFE890);
}

// A step or a pedestal of blocks.
void addPlinth(Pixmap& picture, const Stroke& stroke) {
  const int width = stroke.numbers.at(2), height = stroke.numbers.at(3);
  const Ink stone = stroke.colour(0);
  const places::Texture blocks = places::masonry(stone.shaded(-1.5f), 9, 5);
  Pixmap plinth(width + 2, height + 2);
  for (int y = 4; y <= height; ++y) {
    for (int x = 2; x < width; ++x) plinth.set(x, y, y == 4 ? stone.shaded(-3.5f) : blocks({x, y, 90}));
  }
  plinth.box(1, 1, width, 3, stone);
  plinth.box(1, 1, width, 1, stone.shaded(2.5f));
  plinth.outline();
  picture.stamp(plinth, stroke.numbers[0] - 1, stroke.numbers[1] - 1);
}

// How many pixels deep this one lies within the stroke's edges, whose corners are cut off. Outside it is
// below 0.
int depthIn(const Stroke& stroke, int x, int y) {
  const int across = std::min(x - stroke.numbers.at(0), stroke.numbers.at(2) - 1 - x);
  const int down = std::min(y - stroke.numbers.at(1), stroke.numbers.at(3) - 1 - y);
  return std::min({across, down, across + down - 2});
}

void crop(Pixmap& picture, const Stroke& stroke) {
  repaint(picture, [&](int x, int y, Ink ink) { return depthIn(stroke, x, y) < 0 ? Ink() : ink; });
}

void addFrame(Pixmap& picture, const Stroke& stroke) {
  repaint(picture, [&](int x, int y, Ink ink) {
    const int depth = depthIn(stroke, x, y);
    if (depth == 1) return gilt.shaded(depthIn(stroke, x + 1, y - 1) < depth ? 1 : -1);
    return depth < 0 ? Ink() : depth == 0 ? night : depth == 2 ? ink.mixed(night, 0.6f) : ink;
  });
}

void stand(Pixmap& picture, const Stroke& stroke) {
  const Pixmap figure = figureOf(stroke);
  const int x = stroke.numbers.at(0), foot = stroke.numbers.at(1);
  if (!stroke.floats) {
    Pixmap shadow(picture.width(), picture.height());
    shadow.ellipse(x - 2, foot - 1, figure.width() * 0.45f, 1.5f, sheer(night, 0.35f));
    picture.stamp(shadow, 0, 0);
  }
  picture.stamp(figure, x - figure.width() / 2, foot - figure.height());
}

const std::map<std::string, void (*)(Pixmap&, const Stroke&)> scenery = {
    {"view", addView},
    {"shade", addShade},
    {"fade", fade},
    {"rays", addRays},
    {"sparkles", addSparkles},
    {"plinth", addPlinth},
    {"crop", crop},
    {"frame", addFrame},
    {"put", [](Pixmap& picture, const Stroke& stroke) { follow(picture, stroke.words.at(0)); }}};

void follow(Pixmap& picture, const std::string& tableau) {
  for (const auto& line : monsters::Bestiary::loaded().figures.at(tableau).parts) {
    for (const Stroke& stroke : std::vector<Stroke>(line.begin(), line.end()))
      (scenery.contains(stroke.verb) ? scenery.at(stroke.verb) : stand)(picture, stroke);
  }
}

// "tableau NAME PIXEL", with pixels of that size. The value of the line's list is the end of the name.
const Painter painter("tableau", [](const Order& order) {
  const int pixel = std::stoi(order.words.at(1));
  Pixmap picture((order.width + pixel - 1) / pixel, (order.height + pixel - 1) / pixel);
  follow(picture, order.words[0] + (order.values.empty() ? "" : "_" + order.values[0]));
  return places::cutOut(picture.enlarged(pixel), 0, 0, order.width, order.height);
});

}  // namespace

}  // namespace offers
