// What flies over the town.
#include "home/Sheet.h"

namespace home {

namespace {

// A balloon's envelope in stripes of two colours, whose neck ends a little more than a radius below its
// middle.
void envelope(Sheet& sheet, int y, int radius, Ink one, Ink other) {
  const int x = sheet.middle;
  const auto size = static_cast<float>(radius);
  const auto stripes = [&](Spot spot) {
    // The lower half is stretched, since the neck reaches down to 4/3 of the radius. Both divisors
    // exceed the greatest distance on their side, so down stays within -1 and 1.
    const float down = static_cast<float>(spot.y - y) / (spot.y > y ? size * 1.35f : size + 1);
    // Measured against the half width of this row, so the stripes draw together towards the top
    // and the neck.
    const float across =
        static_cast<float>(spot.x - x) / (size * std::sqrt(std::max(0.05f, 1 - down * down)));
    // Up to 0.19 of the half width gives 0, up to 0.57 gives 1, then 2; thus the middle stripe has
    // the first colour and both sides match.
    const bool isOther = static_cast<int>(std::abs(across) * 2.6f + 0.5f) % 2;
    return (isOther ? other : one).shaded(std::round(across * 1.4f - down * 1.4f) * 0.6f - 0.3f);
  };
  // Both shapes share one texture, so the stripes run on across the seam. The wedge's tip is cut
  // off to leave an open neck.
  sheet.fill(oval(x, y, size, size), stripes);
  sheet.fill(wedge(x, y + radius / 2, size * 0.85f, x, y + radius * 8 / 5) &
                 upright(x, y, radius, y + radius * 4 / 3),
             stripes);
}

// The game lays the reward on the crate, and its level on the plate below.
Pixmap paintGift(const Order& order) {
  Sheet sheet(order, 1);
  const int x = sheet.middle, lid = sheet.bottom - 28;
  // The ropes begin inside the neck, and the envelope painted after them hides their upper ends.
  for (const int side : {-1, 1})
    limb(sheet, {x + 4 * side, 34}, {x + 7 * side, 38}, {x + 9 * side, lid}, 0.3f, 0.3f, bone);
  envelope(sheet, 17, 15, signalRed, 0xF8E0B0);
  sheet.raise(upright(x, lid, 10, lid + 21), brass);
  sheet.fill(upright(x, lid + 2, 8, lid + 19), Ink(0x302858));
  sheet.raise(upright(x, lid + 21, 13, sheet.bottom - 1), Ink(0x7848B0));
  return sheet.outlined();
}

Pixmap paintBalloon(const Order& order) {
  Sheet sheet(order, 1);
  const int x = sheet.middle;
  envelope(sheet, 9, 8, 0x38A8A0, 0xF8D060);
  for (const int side : {-2, 2}) sheet.fill(box(x + side, 19, 1, 5), timber);
  sheet.raise(upright(x, 24, 2, 28), planks(timber.shaded(1), 2));
  Pixmap picture = sheet.outlined();
  // Painted after the outline, so the flame has none. Its foot stays at row 22: even frames fill
  // rows 21 to 22, odd ones 20 to 22.
  picture.box(x, 21 - order.number(0) % 2, 1, 2 + order.number(0) % 2, lamplight);
  return picture;
}

Pixmap paintAirship(const Order& order) {
  Sheet sheet(order, 1);
  for (const int tip : {1, 18}) sheet.fill(wedge(42, 9, 7, 49, tip), signalRed);
  blob(sheet, 23, 9, 21, 8, 0xE8D0B0);
  // Cut with the hull's own oval, so the bands end at its edge.
  for (const int x : {11, 23, 35}) sheet.fill(box(x, 0, 2, 18) & oval(23, 9, 21, 8), signalRed.shaded(-0.5f));
  for (const int x : {16, 29}) sheet.fill(box(x, 17, 1, 3), iron);
  sheet.raise(oval(23, 20, 11, 5) & box(0, 20, sheet.right, 6), timber);
  for (const int x : {17, 21, 25, 29}) sheet.shine(box(x, 21, 2, 2), lamplight);
  // The frame's number is half the blade's length: 0 shows one pixel, 2 shows five.
  const int blade = order.number(0);
  sheet.fill(box(34, 22, 2, 1), iron);
  sheet.fill(box(36, 22 - blade, 1, 2 * blade + 1), whitewash);
  return sheet.outlined();
}

Pixmap paintBats(const Order& order) {
  Sheet sheet(order, 2);
  // The wings change every two beats and the height with each, a cycle of four. The second bat is
  // one beat ahead: in frame 1 the first has "bat_down" at row 15, the second "bat_up" at row 8.
  int beat = order.number(0);
  for (const Point bat : {Point{6, 14}, {20, 8}}) {
    sheet.stand(thing(beat / 2 % 2 ? "bat_up" : "bat_down"), bat.x, bat.y + beat % 2);
    ++beat;
  }
  return sheet.outlined();
}

// "town_shooting_star FRAMES SIDE": it falls towards that side. The first and the last frame are empty, since
// the game shows them between two falls.
Pixmap paintShootingStar(const Order& order) {
  Pixmap picture(order.width, order.height);
  const int frame = order.number(0), frames = std::stoi(order.words.at(0));
  // For a single frame this also returns before the division by frames - 1.
  if (frame == 1 || frame == frames) return picture;
  constexpr int tail = 28;
  // The last visible frame, frames - 1, puts the head at column width - 2.
  const int head = frame * (order.width - 2) / (frames - 1);
  for (int behind = 0; behind < tail; ++behind) {
    picture.set(head - behind, (head - behind) / 2,
                sheer(Ink(0xFFFFFF).mixed(0x80B0FF, static_cast<float>(behind) / tail),
                      1 - static_cast<float>(behind) / tail));
  }
  // Drawn last, so the head lies over the start of its tail.
  picture.ellipse(static_cast<float>(head), static_cast<float>(head / 2), 1, 1, 0xFFF8D0);
  return order.words.at(1) == "left" ? picture.mirrored() : picture;
}

const Painter gift("town_gift", paintGift);
const Painter balloon("town_balloon", paintBalloon);
const Painter airship("town_airship", paintAirship);
const Painter bats("town_bats", paintBats);
const Painter shootingStar("town_shooting_star", paintShootingStar);

}  // namespace

}  // namespace home
