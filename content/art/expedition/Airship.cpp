// The airship, its compass, and the cat in its cabin.
#include "monsters/Sculptor.h"
#include "world/Landmarks.h"

namespace world {

namespace {

// The frame picks the position of the screw and also lifts the ship: frames 1 and 2 stand at the
// same height, 3 and 4 one pixel higher.
Pixmap paintAirship(const Order& order) {
  const int width = order.width / 2, height = order.height / 2, frame = order.number(0);
  return monsters::Sculptor({"expedition_airship", "screw_" + std::to_string(frame)}, width, height)
      .sculpt(width / 2, height - 2 - (frame - 1) / 2);
}

// It points down at whom the time is about.
Pixmap paintBubble(const Order& order) {
  Sheet sheet(order, 2);
  constexpr Ink paper = 0xF8F0D8;
  // One box is wider and the other taller, so together they lack the four corner pixels and look
  // rounded. The margin leaves room for the outline.
  sheet.fill(box(2, 1, sheet.right - 4, 24), paper);
  sheet.fill(box(1, 2, sheet.right - 2, 22), paper);
  sheet.fill(wedge(sheet.middle, 24, 5, sheet.middle, 30), paper);
  return sheet.outlined();
}

// In the frames 2 to 8 a gleam crosses the glass.
Pixmap paintCompass(const Order& order) {
  Sheet sheet(order, 2);
  const int centre = sheet.middle;
  // The middle of the width serves as both coordinates, so the dial fits a square at the top of
  // the sheet.
  const auto disc = [centre](float radius) { return oval(centre, centre, radius, radius); };
  blob(sheet, centre, centre, 38, 38, brass);
  sheet.fill(disc(33), brass.shaded(-3));
  sheet.fill(disc(32), gradient(8, 72, {0xF8F0D8, 0xE8D8B0}));
  sheet.fill(disc(31), [centre](Spot spot) {
    const float across = spot.x - centre, down = spot.y - centre, out = std::hypot(across, down);
    // The angle is counted in sixteenths of a turn, from straight down. Multiplied by the distance
    // from the centre, a difference of angles becomes a width in pixels, so marks and rays don't
    // widen outwards with the angle.
    const float sixteenths = std::atan2(across, down) / fullTurn * 16, nearest = std::round(sixteenths);
    const float beside = std::abs(sixteenths - nearest) * out * fullTurn / 16;
    // Outside radius 27 there are only the sixteen marks of the rim.
    if (out > 27) return beside < 0.7f ? timber : Ink();
    // Even eighths have long rays and odd ones short rays.
    const float eighths = std::round(sixteenths / 2), reach = static_cast<int>(eighths) % 2 ? 18 : 27;
    const float fromRay = (sixteenths - 2 * eighths) * out * fullTurn / 16;
    // A ray narrows evenly to a point at its reach. A long one is 3.8 pixels wide on either side
    // at distance 8, and nothing at 27.
    if (std::abs(fromRay) * 5 > reach - out) return Ink();
    return fromRay > 0 ? Ink(0x5890A8) : Ink(0xA8C8C8);
  });
  if (!order.values.empty()) {
    // A slanting band where x + y is near this value, which goes from 8 in frame 2 to 152 in frame
    // 8. An order without a number gets a compass without a gleam.
    const int gleam = order.number(0) * 24 - 40;
    sheet.fill(disc(37), [gleam](Spot spot) {
      return std::abs(spot.x + spot.y - gleam) < 5 ? sheer(0xFFFFFF, 0.6f) : Ink();
    });
  }
  return sheet.outlined();
}

Pixmap paintNeedle(const Order& order) {
  Sheet sheet(order, 2);
  const int centre = sheet.bottom / 2;
  // The two halves point in opposite directions from the centre, by the sign of their length. The
  // brass comes last and covers where they meet.
  spike(sheet, sheet.middle, centre, 4.5f, centre - 1, signalRed);
  spike(sheet, sheet.middle, centre, 4.5f, 1 - centre, 0x586088);
  blob(sheet, sheet.middle, centre, 3, 3, brass);
  return sheet.outlined();
}

Pixmap paintCabin(const Order& order) {
  Sheet sheet(order.width, order.height, {timber, signalRed, lamplight, 0x9888A8});
  constexpr int deck = 46;
  sheet.fill(sheet.all(), planks(timber.shaded(-1), 7));
  sheet.fill(sheet.rows(deck, sheet.bottom), masonry(timber.shaded(0.5f), 34, 4));
  sheet.raise(sheet.rows(deck - 2, deck), timber.shaded(-2));
  for (const int x : {0, 78, 171}) sheet.raise(box(x, 0, 4, deck), timber.shaded(-1.8f));
  blob(sheet, 62, 20, 11, 11, brass);
  sheet.shine(oval(62, 20, 8, 8), gradient(12, 28, {0x58A4F0, 0xB8E8F8}));
  // Cutting the porthole with the box keeps the water to its lower part, from row 23, and the sky
  // stays above.
  sheet.shine(oval(62, 20, 8, 8) & box(0, 23, sheet.right, 9), liquid(0x2E78B0, 0x88D8F0, 4, 1));
  // The smaller oval leaves a border of the first one around the rug.
  sheet.fill(oval(44, 53, 27, 5), 0xE0B068);
  sheet.fill(oval(44, 53, 25, 4), 0x883048);
  erect(sheet, icon("coffer", 19), {160, deck + 6});
  erect(sheet, icon("tin", 11), {9, deck + 8});
  sheet.lamp(46, 30, 56, lamplight, 0.7f);
  return sheet.picture();
}

// The word names the figure, whose tail waves.
Pixmap paintCat(const Order& order) {
  // Each pixel of the figure becomes four by four in the order's size, and the first value of the
  // order chooses the pose.
  const int width = order.width / 4, height = order.height / 4;
  return monsters::Sculptor({order.words.at(0), "pose_" + order.values.at(0)}, width, height)
      .sculpt(width / 2 - 1, height - 3);
}

const Painter airship("expedition_airship", paintAirship);
const Painter bubble("expedition_bubble", paintBubble);
const Painter compass("expedition_compass", paintCompass);
const Painter needle("expedition_needle", paintNeedle);
const Painter cabin("expedition_cabin", paintCabin);
const Painter cat("expedition_cat", paintCat);

}  // namespace

}  // namespace world
