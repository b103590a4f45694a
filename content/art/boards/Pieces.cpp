// What the boards are played with: tiles, tokens, the die and the mystery box.
#include <array>

#include "home/Sheet.h"
#include "icons/Icon.h"

namespace boards {

using namespace home;

namespace {

// A flagstone with a thick front edge, in the colour that its number picks.
Pixmap tile(const Order& order) {
  constexpr Ink stones[] = {0x9088B0, 0xE0A850, 0x80D0C0};
  // The list counts from 1 and may hold 1 to 3 here: 2 picks 0xE0A850.
  const Ink stone = stones[order.number(0) - 1];
  Sheet sheet(order, 3);
  const auto slab = [&](int top, int bottom) {
    return box(1, top, sheet.right - 2, bottom - top) & oval(sheet.middle, (top + bottom) / 2, 19, 16.5f);
  };
  sheet.fill(slab(4, sheet.bottom - 1), stone.shaded(-2));
  sheet.fill(slab(1, sheet.bottom - 4), stone.shaded(1));
  sheet.fill(box(3, 3, sheet.right - 6, sheet.bottom - 8), stone);
  sheet.fill(box(3, 3, sheet.right - 6, sheet.bottom - 8), specks(stone.shaded(-0.7f), 0.05f));
  return sheet.outlined();
}

// The icon that the word names, hopping over its shadow.
Pixmap token(const Order& order) {
  constexpr int rises[] = {0, 1, 2, 1};
  Pixmap picture(order.width, order.height);
  picture.ellipse(order.width / 2, order.height - 4, order.width / 4.0f, 1.5f, sheer(darkness, 0.4f));
  picture.stamp(modelIcon({order.words.at(0)}, order.width), 0, 2 - rises[order.number(0) - 1]);
  return picture;
}

// --- The die ----------------------------------------------------------------------------------------

// To the right, up, and towards the viewer. The die reaches 1 each way.
using Place = std::array<float, 3>;

// Turns within the plane of two axes and leaves the third alone: {1, 0, 0} turned from 0 to 1 by a
// quarter circle becomes {0, 1, 0}.
Place turned(Place place, int from, int to, float angle) {
  const float one = place[from], other = place[to];
  place[from] = one * std::cos(angle) - other * std::sin(angle);
  place[to] = one * std::sin(angle) + other * std::cos(angle);
  return place;
}

bool isInDie(const Place& place) {
  constexpr float rounding = 0.22f;
  // How far the place lies past 0.78, where the rounding begins. The middle of a face, {1, 0, 0},
  // is 0.22 past and belongs to the die; the corner {1, 1, 1} is about 0.38 past and doesn't.
  const auto beyond = [&](int axis) { return std::max(std::abs(place[axis]) - 1 + rounding, 0.0f); };
  return std::hypot(beyond(0), beyond(1), beyond(2)) <= rounding;
}

bool isOnPip(int number, float across, float up) {
  constexpr float pitch = 0.5f;
  const int column = std::lround(across / pitch), row = std::lround(up / pitch);
  if (std::abs(column) > 1 || std::abs(row) > 1) return false;
  if (std::hypot(across - column * pitch, up - row * pitch) > (number == 1 ? 0.3f : 0.19f)) return false;
  if (column == 0) return row == 0 && number % 2 == 1;
  // Corners on one diagonal appear from 2 on, those on the other from 4, the two at the sides with
  // 6. With the middle for odd numbers, 5 gets 4 + 1 pips and 6 gets 4 + 2.
  return number >= (row == 0 ? 6 : row == column ? 2 : 4);
}

Ink surfaceOfDie(const Place& place, const Place& light, int front) {
  // Opposite faces add up to 7, so top, side and front have to come from three different pairs:
  // front 4 gets top 1 and side 2, with 3, 6 and 5 opposite them.
  const int top = front == 1 || front == 6 ? 2 : 1, side = front == 3 || front == 4 ? 2 : 3;
  int axis = 0;
  for (const int other : {1, 2}) {
    if (std::abs(place[other]) > std::abs(place[axis])) axis = other;
  }
  const int facing = std::array{side, top, front}[axis];
  const int number = place[axis] > 0 ? facing : 7 - facing;
  if (isOnPip(number, place[(axis + 1) % 3], place[(axis + 2) % 3]))
    return number == 1 ? signalRed : darkness;
  const float lit = place[axis] > 0 ? light[axis] : -light[axis];
  return whitewash.shaded(std::round(lit * 2.4f - 1.4f) * 0.7f);
}

// "die lying" shows its list's number; "die tumbling" bounces through ten pictures.
Pixmap die(const Order& order) {
  constexpr float halfSide = 14, rises[] = {24, 19, 9, 0, 9, 13, 9, 0, 4, 1};
  const bool lies = order.words.at(0) == "lying";
  const int number = order.number(0);
  const float spin = lies ? 0 : (11 - number) * 0.62f, rise = lies ? 0 : rises[number - 1];
  // Places of the picture are turned into the die's own axes. The light goes through the same
  // turns, so it keeps its direction in the picture while the die spins.
  const auto toDie = [spin](Place place) {
    return turned(turned(turned(place, 0, 1, spin * 0.4f), 2, 1, 0.3f + spin), 2, 0, 0.26f + spin * 0.7f);
  };
  const Place light = toDie({0.2f, 0.6f, 0.77f});

  // When 4 divides both sides of the order, Painter::paint() enlarges this quarter size back to
  // it.
  Pixmap picture(order.width / 4, order.height / 4);
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      const float right = (x + 0.5f - picture.width() / 2) / halfSide;
      const float up = (picture.height() - 23 - rise - y) / halfSide;
      // Walks away from the viewer and stops at the first hit, the surface that is seen. The
      // rounded corners reach about 1.57 from the middle, so 1.8 starts outside the die however it
      // is turned.
      for (float depth = 1.8f; depth > -1.8f; depth -= 0.02f) {
        const Place place = toDie({right, up, depth});
        if (!isInDie(place)) continue;
        picture.set(x, y, surfaceOfDie(place, light, lies ? number : 1));
        break;
      }
    }
  }
  picture.outline();
  return picture;
}

// --- The box ----------------------------------------------------------------------------------------

// It shakes for three pictures, then its lid flies off.
Pixmap mysteryBox(const Order& order) {
  constexpr Ink paper = 0x8C54D8, ribbon = 0xFFC030;
  constexpr int shakes[] = {0, -2, 2, 0, 0, 0, 0, 0}, rises[] = {0, 1, 2, 6, 14, 21, 26, 28};
  const int frame = order.number(0) - 1;
  Sheet sheet(order, 4);
  // With a rise of 0 or 1 the lid still reaches the rim and the loop for the light below has no
  // rows; a rise of 2 opens one row, 28 opens 27.
  const int x = sheet.middle + shakes[frame], rim = sheet.bottom - 26, lid = rim - 7 - rises[frame];
  sheet.raise(upright(x, rim, 15, sheet.bottom - 1), cylinder(paper, x, 22));
  sheet.raise(upright(x, rim, 3, sheet.bottom - 1), ribbon);
  for (const int side : {-1, 1}) {
    blob(sheet, x + side * 6, lid - 4, 6, 4, ribbon);
    sheet.fill(oval(x + side * 6, lid - 4, 2, 1), ribbon.shaded(-2));
  }
  sheet.raise(upright(x, lid, 17, lid + 8), paper.shaded(0.7f));
  sheet.raise(upright(x, lid - 2, 3, lid + 8), ribbon);

  Pixmap picture(sheet.right, sheet.bottom);
  for (int y = lid + 8; y < rim; ++y) {
    const int half = 13 + (rim - y) / 3;
    picture.box(x - half, y, 2 * half + 1, 1, sheer(0xFFF0A0, 1 - (rim - y) / 4 * 0.13f));
  }
  // Stamped last, so that box and lid cover the light, which itself gets no outline.
  picture.stamp(sheet.outlined(), 0, 0);
  return picture;
}

// The constructor's default argument takes the path of this file, so all four get the folder
// "boards".
const Painter painters[] = {
    {"board_tile", tile}, {"board_token", token}, {"die", die}, {"mystery_box", mysteryBox}};

}  // namespace

}  // namespace boards
