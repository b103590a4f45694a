/*
 * Computes named shapes pixel by pixel from formulas. drawShape looks the name up among the boxes,
 * which boxPixel shades by their depth inside roundedBox, and otherwise uses skyPixel or
 * lightPixel. Colours come from one palette, which findColour opens to other code. roundedBox
 * serves the lettering too, so a change to it shows in captions and balloons.
 */
#include "Shapes.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace {

Colour fromHex(unsigned hex) {
  return {(hex >> 16 & 255) / 255.0f, (hex >> 8 & 255) / 255.0f, (hex & 255) / 255.0f, 1};
}

// Lettering uses night, cream, gold and white without checking that findColour found them, and the
// looks fetch theirs with at(). Renaming an entry therefore breaks drawing at run time, not when
// compiling.
const std::map<std::string, Colour> colours = {
    {"black", fromHex(0x05070F)}, {"night", fromHex(0x0F1730)}, {"navy", fromHex(0x1B2A52)},
    {"blue", fromHex(0x2F5DA8)},  {"azure", fromHex(0x6FB4E6)}, {"teal", fromHex(0x2B8A8C)},
    {"green", fromHex(0x357F57)}, {"gold", fromHex(0xE5B34C)},  {"orange", fromHex(0xC0713A)},
    {"red", fromHex(0xA83C44)},   {"pink", fromHex(0xDD7FAE)},  {"purple", fromHex(0x5F4899)},
    {"brown", fromHex(0x7B5438)}, {"grey", fromHex(0x65708C)},  {"silver", fromHex(0xB4BDD2)},
    {"cream", fromHex(0xF7EBCB)}, {"white", fromHex(0xFFFFFF)},
};

// A box with round corners. A stretched one repeats its middle, so all detail stays near its edges.
struct Look {
  const char* fill;
  const char* edge;  // nullptr: as the fill
  int radius;        // of the corners, a third of the box at most
  int width;         // of the edge
  int head;          // height of the title strip
  int lip;           // height of the darker strip at the bottom that makes a button stand out
  float top;         // light at the top and at the bottom
  float bottom;
  // Applies to the fill but not to the edge, so "border" with 0 shows its edge alone.
  float opacity;
};

// lightPixel has no test for "ribbon": it is what remains at the end. A name added here without a
// branch of its own would be drawn as a ribbon.
const std::vector<std::string> surfaces = {"fill", "sky", "glow", "ring", "rays", "ribbon", "banner"};

const std::map<std::string, Look> looks = {
    {"frame", {"navy", "gold", 22, 4, 74, 0, 1.0f, 1.0f, 1}},
    {"window", {"navy", "gold", 18, 3, 54, 0, 1.0f, 1.0f, 1}},
    {"panel", {"night", "blue", 12, 2, 0, 0, 1.0f, 1.0f, 0.98f}},
    {"slot", {"night", "grey", 10, 3, 0, 0, 0.9f, 1.4f, 1}},
    {"row", {"night", "navy", 10, 2, 0, 4, 1.25f, 1.0f, 1}},
    {"button", {"blue", "gold", 14, 2, 0, 5, 1.25f, 0.85f, 1}},
    {"tab", {"blue", "gold", 16, 2, 0, 0, 1.3f, 0.9f, 1}},
    {"border", {"gold", nullptr, 10, 3, 0, 0, 1.0f, 1.0f, 0}},
    {"tag", {"navy", "navy", 6, 0, 0, 0, 1.15f, 0.9f, 0.92f}},
    {"disc", {"blue", "gold", 9999, 2, 0, 0, 1.3f, 0.8f, 1}},
};

Colour boxPixel(const Look& look, const Colour& colour, float x, float y, float width, float height) {
  const float smaller = std::min(width, height);
  // A radius above 999 asks for half the smaller side, which makes a square box a circle. Others
  // stop at a third: a button 30 pixels high gets 10 instead of 14.
  const float radius = std::min(float(look.radius), look.radius > 999 ? smaller / 2 : smaller / 3);
  const float depth = -roundedBox(x, y, width, height, radius);
  const float edge = std::min(float(look.width), smaller / 8);
  // Later steps paint over earlier ones: the gradient, the title strip, the line below it, the
  // lip, and at last the edge.
  Colour fill = colour.lit(look.top + (look.bottom - look.top) * y / height);
  if (y < look.head) fill = colour.lit(1.5f - 0.4f * y / look.head);
  // Covers two pixel rows, at 73.5 and 74.5 for a head of 74. A look with a head must name an edge
  // colour, since nullptr can't be looked up.
  if (look.head && std::abs(y - look.head) < 1) fill = colours.at(look.edge);
  if (look.lip && y > height - edge - look.lip) fill = colour.lit(0.55f);
  fill = fill * look.opacity;
  if (edge > 0) {
    const Colour line = (look.edge ? colours.at(look.edge) : colour).lit(1.15f - 0.45f * y / height);
    // From the outside in: the edge line, about a pixel of the colour at half light, then the
    // fill, reached two pixels below the edge's width.
    fill = mix(line, mix(colour.lit(0.5f) * look.opacity, fill, std::clamp(depth - edge - 1, 0.0f, 1.0f)),
               std::clamp(depth - edge, 0.0f, 1.0f));
  }
  return fill * std::clamp(depth + 0.5f, 0.0f, 1.0f);
}

// Shapes that are no box; x and y run from -1 to 1.
Colour lightPixel(const std::string& shape, const Colour& colour, float x, float y) {
  if (shape == "fill") return colour;
  const float distance = std::hypot(x, y);
  if (shape == "glow") return colour * std::pow(std::max(0.0f, 1 - distance), 1.5f);
  // Brightest at 0.8 from the centre and gone 0.125 to either side.
  if (shape == "ring") return colour * std::clamp(1 - std::abs(distance - 0.8f) * 8, 0.0f, 1.0f);
  if (shape == "rays") {
    // The cosine of 12 times the angle gives 12 rays; the factor 3 sharpens their sides. They fade
    // from a sixth of the way out and vanish at distance 1.
    const float ray = std::clamp(std::cos(std::atan2(y, x) * 12) * 3 + 0.5f, 0.0f, 1.0f);
    return colour * (ray * std::clamp(1.2f - distance * 1.2f, 0.0f, 1.0f));
  }
  if (shape == "banner") return colour * std::clamp((1 - x) * 1.2f, 0.0f, 1.0f);
  // A ribbon fades out to both sides.
  return colour * std::clamp((1 - std::abs(x)) * 2.5f, 0.0f, 1.0f) * (std::abs(y) > 0.9f ? 1 : 0.8f);
}

// A night sky: light at the horizon, the same few stars each time.
Colour skyPixel(const Colour& colour, int x, int y, int height) {
  const float depth = float(y) / height;
  // Hashes the cell of 3 by 3 pixels, so a star is a small square and depends on its position
  // alone. The unsigned products are meant to wrap around.
  const unsigned seed = (unsigned(x / 3 + 7) * 73856093u ^ unsigned(y / 3 + 5) * 19349663u) * 2654435761u;
  // The top 12 bits run from 0 to 4095, so about one cell in 680 holds a star. The lowest 30
  // percent of the sky has none.
  const bool star = seed >> 20 < 6 && depth < 0.7f;
  return star ? colours.at("cream") * 0.5f + colour * 0.5f : colour.lit(0.45f + 1.5f * depth * depth);
}

}  // namespace

// dx and dy tell how far the point lies beyond the centre of the nearest corner's circle. In a box
// of 100 by 40 with radius 10, the middle gives -40 and -10, so the result is -10 - 10 = -20. The
// corner point (0, 0) gives 10 and 10, so it lies about 4.1 outside.
float roundedBox(float x, float y, float width, float height, float radius) {
  const float dx = std::abs(x - width / 2) - width / 2 + radius,
              dy = std::abs(y - height / 2) - height / 2 + radius;
  return std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - radius;
}

std::optional<Colour> findColour(const std::string& name) {
  const auto found = colours.find(name);
  return found == colours.end() ? std::nullopt : std::optional(found->second);
}

bool isShape(const std::string& name) {
  return looks.count(name) || std::find(surfaces.begin(), surfaces.end(), name) != surfaces.end();
}

// An unknown name isn't refused but comes out as a ribbon, so ask isShape first.
Canvas drawShape(const std::string& shape, const std::optional<Colour>& wanted, int width, int height) {
  Canvas canvas(width, height);
  const auto look = looks.find(shape);
  const bool isBox = look != looks.end();
  const Colour colour = wanted ? *wanted
                               : colours.at(isBox            ? look->second.fill
                                            : shape == "sky" ? "navy"
                                                             : "gold");
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      Colour& pixel = canvas.at(x, y);
      // Boxes are computed in pixels, so their corners and edges keep their size. The light shapes
      // use -1 to 1 and stretch with the canvas.
      if (isBox)
        pixel = boxPixel(look->second, colour, x + 0.5f, y + 0.5f, width, height);
      else if (shape == "sky")
        pixel = skyPixel(colour, x, y, height);
      else
        pixel = lightPixel(shape, colour, (x + 0.5f) * 2 / width - 1, (y + 0.5f) * 2 / height - 1);
    }
  }
  return canvas;
}
