// The draw board: a fairground booth with running lights.
#include "home/Sheet.h"

namespace home {

namespace {

constexpr Ink lacquer = 0xB83858, felt = 0x282450;
// The booth begins this far below the top of its picture, where only its sign stands.
constexpr int boothTop = 28, rim = 18;

// The box gets a new form that cuts its corners: a pixel is in if it lies within corner of the
// nearest corner's centre, and along the straight sides across or down is 0. With corner 3 the
// distance is 4.24 at (0, 0) and 3.61 at (1, 0), both over 3.3, so three pixels go at each corner.
Area rounded(int left, int top, int width, int height, float corner) {
  Area area = box(left, top, width, height);
  area.form = [=](int x, int y) {
    const float across = std::max({left + corner - x, x + corner - (left + width - 1), 0.0f});
    const float down = std::max({top + corner - y, y + corner - (top + height - 1), 0.0f});
    return std::hypot(across, down) <= corner + 0.3f;
  };
  return area;
}

// A sunken field with a gilt edge.
void inlay(Sheet& sheet, int left, int top, int width, int height, const Texture& ground) {
  sheet.raise(rounded(left - 2, top - 2, width + 4, height + 4, 5), brass);
  sheet.fill(rounded(left, top, width, height, 3), ground);
  sheet.shade(box(left + 2, top, width - 4, 1), -2);
}

void clock(Sheet& sheet) {
  for (const int x : {101, 127, 157, 183, 213, 239}) {
    sheet.raise(rounded(x - 11, 65, 22, 30, 2), Ink(0x484080));
    sheet.shade(box(x - 11, 80, 22, 15), -1);
  }
  for (const int x : {141, 197}) {
    for (const int y : {74, 84}) sheet.fill(box(x, y, 2, 2), lamplight);
  }
  sheet.raise(rounded(54, 64, 28, 32, 2), whitewash);
  sheet.fill(rounded(54, 64, 28, 14, 2), 0xF8A8A0);
}

Pixmap paintBoard(const Order& order) {
  Sheet sheet(order, 2);
  // The lacquer lies 3 further in with a corner smaller by 3, so the gilt rim keeps its width
  // round the bends.
  sheet.raise(rounded(1, boothTop + 1, sheet.right - 2, sheet.bottom - boothTop - 2, 14), brass);
  sheet.fill(rounded(4, boothTop + 4, sheet.right - 8, sheet.bottom - boothTop - 8, 11), planks(lacquer, 14));
  const int inner = sheet.right - 2 * rim - 8;
  inlay(sheet, 46, 46, 248, 55, felt);
  inlay(sheet, rim + 4, 107, inner, 370, gradient(107, 477, {felt, 0x403070, felt}));
  sheet.shade(box(rim + 4, 108, inner, 21), -1.5f);
  sheet.shade(box(rim + 4, 437, inner, 39), -1.5f);
  clock(sheet);
  inlay(sheet, 82, 6, 176, 37, gradient(6, 43, {0x7848B0, 0x503088}));
  return sheet.outlined();
}

// Every eighth bulb leads a tail of dimmer ones round the rim.
Pixmap paintLights(const Order& order) {
  Sheet sheet(order, 2);
  constexpr int inset = 11, across = 16, down = 24, frames = 8;
  int bulb = 0;
  const auto light = [&](int column, int row) {
    const int x = inset + column * (sheet.right - 1 - 2 * inset) / across;
    const int y = inset + row * (sheet.bottom - 1 - 2 * inset) / down;
    // The bulb whose number equals the frame modulo 8 leads with age 0. In frame 3 bulb 2 has age
    // 1 and bulb 4 age 7, so the tail lies behind.
    const int age = (order.number(0) + frames - bulb++ % frames) % frames;
    const bool isBehindSign = row == 0 && column > 3 && column < across - 3;
    // Left only after bulb has been counted, so that the chase keeps its pace behind the sign.
    if (isBehindSign) return;
    if (age < 3) sheet.fill(oval(x, y, 6 - age, 6 - age), sheer(lamplight, 0.35f));
    blob(sheet, x, y, 3, 3, age == 0 ? Ink(0xFFF8E0) : age < 3 ? lamplight : Ink(0xB87840));
  };
  // Each run leaves its last corner to the next, so no bulb is drawn twice. That makes 80, a
  // multiple of 8, and the pattern closes at the first corner.
  for (int step = 0; step < across; ++step) light(step, 0);
  for (int step = 0; step < down; ++step) light(across, step);
  for (int step = across; step > 0; --step) light(step, down);
  for (int step = down; step > 0; --step) light(0, step);
  return sheet.picture();
}

Pixmap paintPinwheel(const Order& order) {
  Sheet sheet(order, 2);
  const int centre = sheet.middle;
  sheet.fill(oval(centre, centre, 30, 30), [centre](Spot spot) {
    constexpr Ink vanes[] = {0xF05058, 0xFCD848, 0x50B8F0, 0x68D870};
    const float out = std::hypot(spot.x - centre, spot.y - centre);
    // The circle in eighths, from 4 to 12; adding 8 keeps turn positive, so that the cast rounds
    // down.
    const float turn = std::atan2(spot.x - centre, spot.y - centre) / fullTurn * 8 + 8,
                onVane = turn - std::floor(turn);
    // A vane reaches out 18 at its start and 30 at its end, which cuts the saw-toothed outline.
    // Eight vanes share four colours.
    return out > 18 + 12 * onVane ? Ink() : vanes[static_cast<int>(turn) % 4].shaded(onVane < 0.4f ? -1 : 0);
  });
  return sheet.outlined();
}

// Joins two columns to their box.
Pixmap paintBracket(const Order& order) {
  Sheet sheet(order, 2);
  // The inner box starts at the top edge, so the frame stays open there.
  sheet.fill(box(0, 0, sheet.right, sheet.bottom) - box(2, 0, sheet.right - 4, sheet.bottom - 2), brass);
  return sheet.picture();
}

const Painter board("draw_board", paintBoard);
const Painter lights("draw_lights", paintLights);
const Painter pinwheel("draw_pinwheel", paintPinwheel);
const Painter bracket("draw_bracket", paintBracket);

}  // namespace

}  // namespace home
