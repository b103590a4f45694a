/*
 * Models a figure as a grid of materials with steps of light, and turns them into colours only at
 * the end. Parts must be added from the back to the front, since each overwrites what it covers
 * and shades what lies around it. The running part number ties a dye to the part added just before
 * it.
 */
#include "monsters/Clay.h"

#include <cctype>
#include <string_view>

namespace monsters {

namespace {

// Metal, gold, ice and jelly have a glint.
constexpr std::string_view shinyMaterials = "megij";
constexpr float contourShade = 2.6f, castShade = 0.9f, darkestShade = -3.6f;

float stepsOfLight(float light, char letter) {
  if (light > 0.965f && shinyMaterials.find(letter) != std::string_view::npos) return 2.6f;
  return light > 0.84f ? 1 : light > 0.4f ? 0 : light > 0 ? -0.9f : -1.7f;
}

float stepsOfGrain(const Shape* grain, int x, int y) {
  if (!grain) return 0;
  // The grain repeats from the picture's corner and not the part's, so that it runs on evenly
  // across parts.
  const char mark = grain->at(x % grain->width(), y % grain->height());
  return mark == '0' ? -0.9f : mark == '1' ? 0.6f : 0;
}

}  // namespace

void Clay::add(const Relief& part, char letter, const Shape* grain) {
  const auto darken = [&](int x, int y, float shadow) {
    Dab dab = at(x, y);
    dab.shadow = std::max(dab.shadow, shadow);
    set(x, y, dab);
  };
  if (!std::isdigit(letter)) {
    // This also darkens pixels of the part itself. The second pass must come later, as it
    // overwrites those with a shadow of 0 and leaves only the line and shadow outside.
    part.forEach([&](int x, int y) {
      darken(x - 1, y + 2, castShade);
      darken(x - 1, y, contourShade);
      darken(x + 1, y, contourShade);
      darken(x, y - 1, contourShade);
      darken(x, y + 1, contourShade);
    });
  }
  ++_parts;
  part.forEach([&](int x, int y) {
    set(x, y, {letter, stepsOfLight(part.lightAt(x, y), letter), stepsOfGrain(grain, x, y), 0, _parts});
  });
}

void Clay::dye(const Relief& area, char letter, const Shape* grain) {
  area.forEach([&](int x, int y) {
    const Dab dab = at(x, y);
    // Parts behind and stuck shapes keep their material, as their number differs. Before the first
    // add the number is 0, like that of an empty dab, so a part has to come first.
    if (dab.part == _parts) set(x, y, {letter, dab.light, stepsOfGrain(grain, x, y), 0, _parts});
  });
}

void Clay::cut(const Relief& area) {
  area.forEach([this](int x, int y) { set(x, y, {}); });
}

void Clay::stick(const Shape& shape, int x, int y, bool isMirrored) {
  for (int row = 0; row < shape.height(); ++row) {
    for (int column = 0; column < shape.width(); ++column) {
      const int right = column - shape.width() / 2;
      if (const char letter = shape.at(column, row))
        set(isMirrored ? x - right : x + right, y + row - shape.height() / 2, {letter});
    }
  }
}

bool Clay::hasRoomForOutline() const {
  for (int i = 0; i < std::max(width(), height()); ++i) {
    if (at(i, 0).material || at(0, i).material || at(width() - 1, i).material) return false;
  }
  return true;
}

Pixmap Clay::coloured(const Palette& palette) const {
  Pixmap picture(width(), height());
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) {
      const Dab dab = at(x, y);
      if (!dab.material) continue;
      const Ink ink = palette.at(static_cast<char>(std::tolower(dab.material)));
      // A capital letter is its material one step darker. Light -1.7, grain -0.9 and shadow 2.6
      // make -5.2, which is held at -3.6.
      const float steps = dab.light + dab.grain - dab.shadow - (std::isupper(dab.material) ? 1 : 0);
      picture.set(x, y, std::isdigit(dab.material) ? ink : ink.shaded(std::max(steps, darkestShade)));
    }
  }
  return picture;
}

}  // namespace monsters
