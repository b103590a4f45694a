/*
 * Wraps pictures made by a painter as Drawings that paint only when drawn, and converts the
 * painter's pixels to a Canvas. Check isPainted before paintedDrawing, which reads the painter's
 * name from words[1].
 */
#include "Painted.h"

#include <algorithm>

#include "base/Painter.h"

namespace {

Canvas paint(const Picture& picture) {
  const Order order{
      picture.width, picture.height, picture.values, {picture.words.begin() + 2, picture.words.end()}};
  return canvasOf(Painter::paint(picture.words[1], order));
}

}  // namespace

Canvas canvasOf(const Pixmap& painted) {
  Canvas canvas(painted.width(), painted.height());
  for (int y = 0; y < painted.height(); ++y) {
    for (int x = 0; x < painted.width(); ++x) {
      const Ink ink = painted.at(x, y);
      // Colours are multiplied by their opacity, as the blending in fillShape expects.
      canvas.at(x, y) = Colour{ink.r / 255.0f, ink.g / 255.0f, ink.b / 255.0f, 1} * (ink.a / 255.0f);
    }
  }
  return canvas;
}

bool isPainted(const Picture& picture) {
  return picture.words.size() >= 2 && picture.words[0] == "paint";
}

bool isIcon(const std::string& word) {
  return word.starts_with('@');
}

bool hasIcon(const Picture& picture) {
  return std::ranges::any_of(picture.words, isIcon);
}

// A painter's folder without a version makes at() throw. The values join the recipe because the
// painter receives them. The lambda keeps its own copy of the picture, so it may run after the
// caller's is gone.
Drawing paintedDrawing(const Picture& picture, const std::map<std::string, std::string>& artVersions) {
  std::string recipe = picture.recipe() + " " + artVersions.at(Painter::folder(picture.words[1]));
  for (const std::string& value : picture.values) recipe += " " + value;
  return {picture.path, recipe, [picture](Artist&) { return paint(picture); }};
}
