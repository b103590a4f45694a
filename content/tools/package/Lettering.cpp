/*
 * Breaks text into lines, has the artist write each one, and draws them in a caption box or a
 * speech balloon. The constructor does the measuring and writing; width() and height() then follow
 * from the stored lines, so a caller can place the box before drawing it. Both draw methods first
 * fill an outlined shape, given as a distance function, and then stamp the lines on top.
 */
#include "Lettering.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "Artist.h"
#include "Shapes.h"

namespace {

constexpr int lineHeight = 32;
constexpr int paddingX = 18, paddingY = 11;
constexpr float edge = 3;

// Puts as many words on a line as fit. A word wider than `width` gets a line of its own and sticks
// out; line breaks in the text count as spaces.
std::vector<std::string> wrap(Artist& artist, const std::string& text, int width) {
  std::vector<std::string> lines;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    if (!lines.empty() && artist.widthOf(lines.back() + " " + word) <= width) {
      lines.back() += " " + word;
    } else {
      lines.push_back(word);
    }
  }
  return lines;
}

// Fills an outlined shape within a box of the page. `distance` tells how far a point lies outside the shape.
template <class Distance>
void fillShape(Canvas& page, int left, int top, int right, int bottom, const Colour& fill,
               Distance distance) {
  const Colour ink = *findColour("night");
  for (int y = std::max(0, top); y < std::min(page.height(), bottom); ++y) {
    for (int x = std::max(0, left); x < std::min(page.width(), right); ++x) {
      // Measured at the pixel's centre and positive inside. Up to depth 2.5 the pixel is ink, at 3
      // half ink and half fill, from 3.5 on pure fill. Between -0.5 and 0.5 it fades in, which
      // smooths the outline.
      const float depth = -distance(x + 0.5f, y + 0.5f);
      const Colour over =
          mix(ink, fill, std::clamp(depth - edge + 0.5f, 0.0f, 1.0f)) * std::clamp(depth + 0.5f, 0.0f, 1.0f);
      page.at(x, y) = over + page.at(x, y) * (1 - over.a);
    }
  }
}

}  // namespace

Lettering::Lettering(Artist& artist, const std::string& text, int maxWidth) {
  constexpr int narrowing = 24;
  int width = maxWidth - 2 * paddingX;
  const size_t count = wrap(artist, text, width).size();
  // Takes away 24 pixels at a time while the number of lines stays the same, which evens out their
  // lengths. A single line needs none of this, since width() follows the written line anyway.
  while (count > 1 && width > narrowing && wrap(artist, text, width - narrowing).size() == count)
    width -= narrowing;
  for (const std::string& line : wrap(artist, text, width)) {
    _lines.push_back(artist.write(line));
    _lines.back().tint(*findColour("night"));
  }
}

int Lettering::width() const {
  // Even a tiny word gets a box of 64 + 36 = 100 pixels. drawBalloon relies on this minimum.
  int widest = 2 * lineHeight;
  for (const Canvas& line : _lines) widest = std::max(widest, line.width());
  return widest + 2 * paddingX;
}

int Lettering::height() const {
  return int(_lines.size()) * lineHeight + 2 * paddingY;
}

void Lettering::drawLines(Canvas& page, int left, int top, bool centred) const {
  int y = top + paddingY;
  for (const Canvas& line : _lines) {
    // The letters sit a little low in their line.
    page.stamp(line, left + (centred ? (width() - line.width()) / 2 : paddingX),
               y + (lineHeight - line.height()) / 2 - 2);
    y += lineHeight;
  }
}

void Lettering::drawCaption(Canvas& page, int left, int top) const {
  const int across = width(), down = height();
  fillShape(page, left, top, left + across, top + down, mix(*findColour("cream"), *findColour("gold"), 0.3f),
            [&](float x, float y) { return roundedBox(x - left, y - top, across, down, 4); });
  drawLines(page, left, top, false);
}

void Lettering::drawBalloon(Canvas& page, int left, int top, int speakerX, int speakerY) const {
  constexpr float radius = 22, tailHalfWidth = 15;
  // std::clamp needs its lower bound below the upper one. The tail's root keeps 22 + 15 = 37
  // pixels from both sides, which the least width of 100 allows: 37 to 63.
  const int across = width(), down = height();
  // The tail begins inside the balloon, so that no outline parts the two.
  const float rootX =
      std::clamp<float>(speakerX, left + radius + tailHalfWidth, left + across - radius - tailHalfWidth);
  const float rootY = top + down - 3 * edge;
  // The root lies 9 pixels above the bottom edge, so the tail reaches 25 to 55 pixels below the
  // box. height() doesn't include that. The tail may end short of the speaker or lean less than
  // the full way.
  const float length = std::clamp(speakerY - rootY, 34.0f, 64.0f);
  const float lean = std::clamp(speakerX - rootX, -length / 2, length / 2);
  fillShape(page, left, top, left + across, int(rootY + length) + 1, *findColour("white"),
            [&](float x, float y) {
              const float box = roundedBox(x - left, y - top, across, down, radius);
              const float along = (y - rootY) / length;
              if (along < 0) return box;
              // `along` runs from 0 at the root to 1 at the tip, while the half width shrinks from
              // 15 to 0. The smaller of two distances joins both shapes, so one outline runs
              // around them.
              return std::min(box, std::abs(x - rootX - lean * along) - tailHalfWidth * (1 - along) - 1);
            });
  drawLines(page, left, top, true);
}
