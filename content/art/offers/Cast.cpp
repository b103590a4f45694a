/*
 * Turns one stroke of a tableau into a picture that can be stamped at its foot. The Stroke
 * constructor sorts the words, figureOf picks the drawing function by the verb, and that function
 * reads its sizes from the third number on. The result is trimmed and, if asked, mirrored.
 */
#include "offers/Cast.h"

#include <cctype>
#include <map>

#include "base/Shape.h"
#include "hero/Figure.h"
#include "icons/Icon.h"
#include "monsters/Sculptor.h"
#include "offers/Treasure.h"
#include "pets/Look.h"
#include "places/kit/Scene.h"
#include "places/screens/Knight.h"

namespace offers {

namespace {

Pixmap trimmed(const Pixmap& picture) {
  // The bounds start inside out, so the first visible pixel sets them; right and bottom lie one
  // past the last. The picture needs at least one visible pixel.
  int left = picture.width(), right = 0, top = picture.height(), bottom = 0;
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      if (picture.at(x, y).isClear()) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = y + 1;
    }
  }
  return places::cutOut(picture, left, top, right - left, bottom - top);
}

// The kind is that word of the stroke, and all later ones are its colours.
Pixmap heapOf(const Stroke& stroke, size_t kind, int half, int height) {
  std::vector<Ink> colours;
  for (size_t i = kind + 1; i < stroke.words.size(); ++i) colours.push_back(stroke.colour(i));
  return heap(stroke.words.at(kind), colours, half, height);
}

Pixmap chest(const Stroke& stroke) {
  // The first word is the wood. With no more words the chest is closed; otherwise a heap's kind
  // and its colours follow.
  const int half = stroke.numbers.at(2);
  if (stroke.words.size() == 1) return closedChest(stroke.colour(0), half);
  return openChest(stroke.colour(0), half, heapOf(stroke, 1, half, half));
}

Pixmap skin(const Stroke& stroke) {
  return hero::drawWhole(hero::skin(stroke.numbers.at(2)), hero::Pose::of("walk", 1));
}

Pixmap monster(const Stroke& stroke) {
  constexpr int side = 58;
  // The Stroke constructor split the role's number from its name, so the two are joined again
  // here. Feet on row 56 of 58 leave the lowest row to the outline.
  return monsters::Sculptor(stroke.words.at(0) + " " + std::to_string(stroke.numbers.at(2)), side, side)
      .sculpt(side / 2, side - 2);
}

Pixmap lettering(const Stroke& stroke) {
  const std::string name = "offer_" + stroke.words.at(0);
  const Pixmap letters = Shape::named(name).lit(Shape::palette(name));
  // One pixel on each side leaves room for the outline.
  Pixmap picture(letters.width() + 2, letters.height() + 2);
  picture.stamp(letters, 1, 1);
  picture.outline();
  return picture;
}

const std::map<std::string, Pixmap (*)(const Stroke&)> figures = {
    {"icon", [](const Stroke& stroke) { return modelIcon(stroke.words, stroke.numbers.at(2)); }},
    {"heap",
     [](const Stroke& stroke) { return heapOf(stroke, 0, stroke.numbers.at(2), stroke.numbers.at(3)); }},
    {"chest", chest},
    {"hero", [](const Stroke&) { return places::walkingKnight(0); }},
    {"skin", skin},
    {"pet",
     [](const Stroke& stroke) { return pets::Look(stroke.words.at(0), stroke.words.at(1)).portrait(); }},
    {"monster", monster},
    {"lettering", lettering}};

}  // namespace

Stroke::Stroke(const std::vector<std::string>& all) : verb(all.at(0)) {
  for (auto word = all.begin() + 1; word != all.end(); ++word) {
    // The last character decides, so -12 is a number. Words and numbers keep their order only
    // among their own kind.
    if (*word == "mirrored")
      isMirrored = true;
    else if (*word == "floating")
      floats = true;
    else if (std::isdigit(word->back()))
      numbers.push_back(std::stoi(*word));
    else
      words.push_back(*word);
  }
}

Ink Stroke::colour(size_t word) const {
  return monsters::Bestiary::loaded().colours.at(words.at(word));
}

Pixmap figureOf(const Stroke& stroke) {
  const Pixmap figure = trimmed(figures.at(stroke.verb)(stroke));
  return stroke.isMirrored ? figure.mirrored() : figure;
}

}  // namespace offers
