// The collection book: its sheets of parchment, the den where the cat shows a loot, and the synthesis.
#include <cstdlib>

#include "home/Sheet.h"
#include "icons/Icon.h"

namespace {

using namespace home;

constexpr Ink parchment = 0xF0DCB0, leather = 0x703828, brass = 0xD8A038;

// --- Paper --------------------------------------------------------------------------------------

// It has yellowed towards its edges, and a ruled line runs round the text.
void addParchment(Sheet& sheet, int left, int top, int width, int height) {
  const auto inset = [=](int by) { return box(left + by, top + by, width - 2 * by, height - 2 * by); };
  sheet.raise(inset(1).ragged(1), parchment.shaded(-1));
  sheet.fill(inset(3).ragged(1), parchment);
  sheet.fill(inset(5) - inset(6), Ink(0xD8BC88));
  for (const int x : {left + 4, left + width - 7}) {
    for (const int y : {top + 4, top + height - 7}) sheet.fill(box(x, y, 3, 3), Ink(0xB88C58));
  }
}

Pixmap paintSheet(const Order& order) {
  Sheet sheet(order, 4);
  addParchment(sheet, 0, 0, sheet.right, sheet.bottom);
  return sheet.picture();
}

// The open book. The game lays a picture over its left page.
Pixmap paintSpread(const Order& order) {
  Sheet sheet(order, 4);
  sheet.fill(sheet.all(), soil(leather));
  sheet.fill(box(2, 2, sheet.middle - 3, sheet.bottom - 4), brass);
  addParchment(sheet, sheet.middle, 1, sheet.middle - 1, sheet.bottom - 2);
  return sheet.picture();
}

// A step of a bonus. The words say whether it is reached, and whether it has a notch for the step before.
Pixmap paintArrow(const Order& order) {
  constexpr int tip = 7;
  Sheet sheet(order, 2);
  const bool hasNotch = order.words.at(1) == "next";
  Area arrow = box(1, 1, sheet.right - 2, sheet.bottom - 2);
  arrow.form = [&](int x, int y) {
    const int back = std::abs(2 * y + 1 - sheet.bottom) * tip / sheet.bottom;
    return x < sheet.right - 2 - back && (!hasNotch || x > tip - back);
  };
  sheet.raise(arrow, order.words.at(0) == "lit" ? Ink(0xB06020) : Ink(0x303C64));
  return sheet.outlined();
}

// --- Loots --------------------------------------------------------------------------------------

// A cushion on a pedestal, under a lamp. A sheet covers the right half.
Pixmap paintDen(const Order& order) {
  constexpr int x = 39, cushion = 66, floorRow = 82;
  Sheet sheet(order, 1, {0x84708C, 0xA02C48, 0xFFC878, 0x8880B0});
  sheet.fill(sheet.all(), planks(0x6C4838, 9));
  const Arch niche{x, 8, 29, floorRow};
  archStones(sheet, niche, sheet.look.stone, 4);
  sheet.fill(niche.area(), gradient(8, floorRow, {0x202850, 0x384880, 0x5868A0}));
  sheet.raise(sheet.rows(floorRow, sheet.bottom), paving(0x786474, floorRow, 20));
  sheet.raise(upright(x, cushion + 4, 15, floorRow + 3), cylinder(0xB0A8C0, x, 15));
  sheet.raise(upright(x, cushion + 3, 21, cushion + 7), Ink(0xC8C0D8));
  sheet.raise(oval(x, cushion, 24, 5), sheet.look.cloth);
  for (const int side : {-24, 23}) sheet.raise(box(x + side, cushion, 2, 5), brass);
  sheet.lamp(x, 42, 62, sheet.look.flame);
  return sheet.picture();
}

// Dark boards, on which the panel's texts can be read.
Pixmap paintBench(const Order& order) {
  Sheet sheet(order, 1);
  const Area boards = box(2, 2, sheet.right - 4, sheet.bottom - 4);
  sheet.fill(boards, planks(0x382830, 13));
  sheet.raise(sheet.all() - boards, leather);
  return sheet.picture();
}

Pixmap paintKettle(const Order& order) {
  constexpr int rim = 20;
  constexpr Ink iron = 0x585878;
  Sheet sheet(order, 4);
  const int x = sheet.middle;
  const Area inside = box(1, 1, sheet.right - 2, sheet.bottom - 2);
  sheet.fill(inside, gradient(0, sheet.bottom, {0x302058, 0x583878, 0xA05060}));
  sheet.raise(sheet.all() - inside, brass);
  for (const int side : {-8, 0, 8}) flame(sheet, x + side, sheet.bottom - 2, 2);
  sheet.dim(sheet.all(), 0.2f);
  sheet.raise(oval(x, rim + 7, 16, 11) & sheet.rows(rim, sheet.bottom), cylinder(iron, x, 16));
  sheet.raise(oval(x, rim, 16, 4), iron.shaded(1));
  sheet.shine(oval(x, rim, 13, 2.4f), Ink(0x68E8B0));
  return sheet.picture();
}

// Pieces and bubbles that dance over the kettle.
Pixmap paintBrew(const Order& order) {
  constexpr int frames = 4;
  Sheet sheet(order, 5);
  const int frame = order.number(0);
  int place = 0;
  for (const char* colour : {"j=sky", "j=amber", "j=magenta"}) {
    const int x = sheet.middle + 18 * (place - 1), phase = (frame + place++) % frames;
    sheet.stand(modelIcon({"loot_piece", colour}, 15), x, 24 + 3 * std::abs(phase - 2));
    sheet.shine(oval(x + 8, 36 - 7 * phase, 2, 2), Ink(0xB0FFD8));
  }
  return sheet.picture();
}

const Painter painters[] = {{"book_sheet", paintSheet}, {"book_spread", paintSpread},
                            {"book_arrow", paintArrow}, {"book_den", paintDen},
                            {"book_bench", paintBench}, {"book_kettle", paintKettle},
                            {"book_brew", paintBrew}};

}  // namespace
