// The guild's hall, its board of missions, and the yard where the wagons wait.
#include "hall/Figures.h"
#include "home/Sheet.h"
#include "icons/Icon.h"

namespace hall {

namespace {

using namespace places;
using home::Sheet;

constexpr Look firelight{0xA89098, 0xB83848, 0xFFB050, 0xB0A0C0};
constexpr Ink plaster = 0xD8B890, oak = 0x68402C, parchment = 0xF0DCA8;
// The rows of the beam under the roof, of the panels' upper edge, and of the floor's far edge.
constexpr int roofBeam = 19, dado = 56, skirting = 70;

void icon(Sheet& sheet, const Words& words, int size, int x, int foot) {
  // The caller's foot is the last row of the icon itself: for the shelf at row 37 it is 36.
  sheet.stand(modelIcon(words, size), x, foot + 1);
}

// Rafters in the dark, since the game writes over them.
void roof(Sheet& sheet) {
  sheet.fill(sheet.rows(0, roofBeam), masonry(oak.shaded(-2.5f), 40, 4));
  for (int x = 0; x <= sheet.right; x += 47) {
    sheet.raise(upright(x, 0, 2, roofBeam), oak.shaded(-1.5f));
    for (const int side : {-1, 1})
      limb(sheet, {x, roofBeam - 1}, {x + side * 10, 9}, {x + side * 22, 0}, 1.2f, 1.2f, oak.shaded(-1.8f));
  }
  // After the rafters and braces, so that the beam covers the lower ends of the braces.
  sheet.raise(sheet.rows(roofBeam, roofBeam + 4), masonry(oak.shaded(-0.5f), 60, 5));
}

void walls(Sheet& sheet) {
  sheet.fill(sheet.rows(roofBeam, dado), plaster);
  sheet.fill(sheet.rows(roofBeam, dado), patches(plaster.shaded(-0.4f), 0.36f));
  sheet.fill(sheet.rows(dado, skirting), planks(oak, 6));
  sheet.raise(sheet.rows(dado - 1, dado + 1), oak.shaded(1));
  for (const int x : {1, 57, 110, 161}) sheet.raise(upright(x, roofBeam, 1, skirting), oak);
}

void floorAndRug(Sheet& sheet) {
  sheet.fill(sheet.rows(skirting, sheet.bottom), paving(0x885840, skirting, 44));
  sheet.shade(sheet.rows(skirting, skirting + 2), -1.2f);
  constexpr int x = 94, y = 102;
  const Ink cloth = 0x306878;
  sheet.fill(oval(x, y, 58, 13), brass.shaded(-0.5f));
  sheet.fill(oval(x, y, 56, 12), cloth.shaded(-1));
  // Checks two columns wide and one row high. The next oval covers all but a border 3 wide at the
  // sides and 1 high above and below.
  sheet.fill(oval(x, y, 50, 10),
             [=](Spot spot) { return (spot.x / 2 + spot.y) % 2 ? parchment.shaded(-2) : cloth; });
  sheet.fill(oval(x, y, 47, 9), cloth);
  // Two wedges back to back make a flat lozenge of 52 by 6, two more an upright one of 14 by 16;
  // together they form a star with four points.
  for (const int side : {-1, 1}) {
    sheet.fill(wedge(x, y, 26, x, y + side * 3), brass.shaded(-0.5f));
    sheet.fill(wedge(x, y, 7, x, y + side * 8), brass);
  }
}

// The tower of the title stands in the evening outside.
void casement(Sheet& sheet, int x, int sill) {
  const Arch arch{x, 28, 9, sill};
  sheet.raise(arch.widened(2).area(), oak.shaded(1));
  sheet.shine(arch.area(), gradient(28, sill, {0x24205C, 0x8A3E7C, 0xF8B070}));
  // Cut to the arch and to the upper sky. The tower and the hill are cut to the arch as well, or
  // they would spill on to the wall.
  sheet.shine(arch.area() & sheet.rows(28, 42), specks(0xFFFFFF, 0.05f));
  sheet.shine(oval(x - 4, 36, 2, 2), Ink(0xF8F0C8));
  sheet.shine(arch.area() & upright(x + 5, 28, 1, sill), Ink(0x382850));
  sheet.shine(arch.area() & oval(x + 3, sill + 1, 14, 6), Ink(0x382850));
  // The bars cross the whole view, so they come after it.
  sheet.fill(upright(x, 28, 0, sill), oak);
  sheet.fill(upright(x, 42, 9, 43), oak);
  sheet.raise(upright(x, sill, 12, sill + 2), oak.shaded(1.5f));
}

void shelves(Sheet& sheet) {
  for (const int y : {37, 50}) sheet.raise(box(5, y, 26, 2), oak);
  icon(sheet, {"potion"}, 11, 10, 36);
  icon(sheet, {"globe"}, 11, 24, 36);
}

void cupboard(Sheet& sheet, int x, int top) {
  sheet.raise(upright(x, top, 9, skirting + 3), oak.shaded(0.5f));
  for (const int side : {-1, 1}) {
    sheet.shade(upright(x + side * 4, top + 4, 2, skirting), -1);
    sheet.fill(box(x + side, top + 9, 1, 2), brass);
  }
  sheet.raise(upright(x, top, 10, top + 2), oak.shaded(1.5f));
}

void wallMap(Sheet& sheet, int x) {
  const Area sea = upright(x, 28, 13, 47);
  sheet.raise(upright(x, 27, 14, 48), parchment);
  sheet.fill(sea, [](Spot spot) {
    const float land = noise(spot, 7, 6, 3);
    // Noise changes gradually, so the narrow band from 0.44 to 0.5 falls between sea and land and
    // leaves a shore of bare parchment. A value of 0.47 is shore, 0.6 light green and 0.8 dark
    // green.
    return land > 0.72f   ? Ink(0x4C8848)
           : land > 0.5f  ? Ink(0x88B060)
           : land > 0.44f ? parchment
                          : Ink(0x68A0C0);
  });
  // A pin's x counts from the middle of the map, but its y is a row of the room.
  for (const Point pin : {Point{-8, 33}, {-2, 41}, {4, 35}, {9, 43}})
    sheet.fill(box(x + pin.x, pin.y, 2, 2), home::signalRed);
  for (const int y : {25, 48}) sheet.raise(upright(x, y, 15, y + 2), oak.shaded(0.5f));
}

void hearth(Sheet& sheet, int x, int mantel) {
  sheet.raise(upright(x, roofBeam + 4, 15, mantel), masonry(sheet.look.stone.shaded(-0.5f), 8, 4));
  sheet.raise(upright(x, mantel, 20, skirting + 2), masonry(sheet.look.stone, 8, 4));
  // With the mantel at 52 the mouth starts at row 57. Like the stonework round it, it ends two
  // rows below the floor's far edge, so the hearth stands out from the wall.
  const Arch mouth{x, mantel + 5, 10, skirting + 2};
  archStones(sheet, mouth, sheet.look.stone.shaded(1), 2);
  sheet.shine(mouth.area(), gradient(mantel + 5, skirting + 2, {darkness, 0x581C28}));
  for (const int side : {-5, 5}) flame(sheet, x + side, skirting, 2);
  // Larger, one row lower and drawn later, so it burns in front of the other two. The log then
  // hides the feet of all three.
  flame(sheet, x, skirting + 1, 3);
  sheet.fill(upright(x, skirting, 7, skirting + 2), oak.shaded(-1.5f));
  sheet.raise(upright(x, mantel, 23, mantel + 3), oak.shaded(1));
  // The next icon is smaller, shares this column and covers the middle of the blades, so the two
  // must keep their order.
  icon(sheet, {"two_blades"}, 25, x + 1, mantel - 3);
  icon(sheet, {"heater", "j=red"}, 15, x + 1, mantel - 7);
  candles(sheet, x + 17, mantel);
}

void door(Sheet& sheet, int x) {
  const Arch arch{x, 37, 9, skirting};
  archStones(sheet, arch, sheet.look.stone, 3);
  sheet.fill(arch.area(), planks(oak.shaded(0.5f), 4));
  for (const int y : {47, 62}) sheet.fill(upright(x, y, 9, y + 2), iron);
  sheet.fill(oval(x - 6, 55, 1, 1), brass);
}

// Little flags along the beam, in arcs from post to post.
void bunting(Sheet& sheet) {
  constexpr Ink colours[] = {0xD84048, 0xF0C040, 0x4878D0};
  // A flag is 5.2 wide on a step of 8, which leaves gaps. Its top lies inside the beam, so the
  // roof has to be drawn before it.
  for (int flag = 0; flag * 8 < sheet.right; ++flag)
    sheet.fill(wedge(flag * 8 + 4, roofBeam + 2, 2.6f, flag * 8 + 4, roofBeam + 7), colours[flag % 3]);
}

Pixmap paintHall(const Order& order) {
  Sheet sheet(order.width, order.height, firelight);
  // From back to front: the walls and floor cover everything below the beam, the furniture goes
  // over them, and the roof and bunting close the top. The lamps and the shade come once
  // everything else is drawn.
  walls(sheet);
  floorAndRug(sheet);
  shelves(sheet);
  casement(sheet, 44, 59);
  cupboard(sheet, 67, 55);
  wallMap(sheet, 93);
  hearth(sheet, 135, 52);
  door(sheet, 175);
  roof(sheet);
  bunting(sheet);
  prop(sheet, "barrel", 180, 97);
  sheet.lamp(176, 88, 34, sheet.look.flame, 0.6f);
  sheet.lamp(40, 44, 56, 0xFFD8A0, 0.5f);
  sheet.lamp(90, 84, 76, sheet.look.flame, 0.5f);
  // The balances stand on the lower edge.
  sheet.shade(sheet.rows(sheet.bottom - 10, sheet.bottom), -0.7f);
  return sheet.picture();
}

// Notices on a board. The game writes into the lower left part.
Pixmap paintMissionBoard(const Order& order) {
  Sheet sheet(order.width, order.height, firelight);
  sheet.fill(sheet.all(), planks(oak.shaded(-1.5f), 9));
  sheet.raise(box(5, 2, 126, 23), oak.shaded(1));
  sheet.fill(box(7, 4, 122, 19), soil(0xA87850));
  const char* subjects[] = {"boss_skull", "chart", "coffer", "wyrm", "key", "jewel_cut"};
  // The notes are 20 apart, and every other one hangs a row lower. The 6 is the length of subjects
  // and has to change with it.
  for (int note = 0; note < 6; ++note) {
    const int x = 18 + note * 20, top = 5 + note % 2;
    sheet.raise(upright(x, top, 7, top + 16), parchment);
    icon(sheet, {subjects[note]}, 13, x, top + 14);
    sheet.fill(upright(x, top, 0, top + 2), home::signalRed);
  }
  sheet.lamp(110, 8, 70, sheet.look.flame, 0.6f);
  sheet.shade(sheet.rows(27, sheet.bottom), -1);
  Pixmap picture = sheet.picture();
  // Stamped on the finished picture, so neither the lamp nor the shading above touches this
  // figure.
  picture.stamp(standing({"guild_manager"}, 48, 43), 130, 0);
  return picture;
}

// The list is the wagon's grade. The crew stands left of it, and a button covers the right quarter.
Pixmap paintYard(const Order& order) {
  constexpr int ground = 42;
  Sheet sheet(order.width, order.height);
  sheet.shine(sheet.all(), gradient(0, ground, {0x3868B8, 0x78B0E0, 0xF8E0B0}));
  for (const Point at : {Point{112, 11}, {168, 17}, {214, 9}}) cloud(sheet, at.x, at.y, 12, 0xF8F0F0);
  // The remainder varies the height without chance: 13, 16, 14 and 17 for the first four hills.
  for (int x = 20; x < sheet.right; x += 58) sheet.fill(oval(x, ground, 40, 13 + x % 5), Ink(0x6890A8));
  for (int x = 4; x < sheet.right; x += 21) foliage(sheet, x, ground - 4 - x % 3, 11, 6, 0x407858);
  sheet.fill(sheet.rows(ground - 6, ground - 5), timber.shaded(1));
  for (int x = 3; x < sheet.right; x += 12) sheet.raise(box(x, ground - 9, 2, 9), timber.shaded(1));
  // The grass starts one row above the ground line and so covers the feet of the fence posts. The
  // track from row 45 on leaves four rows of it.
  sheet.fill(sheet.rows(ground - 1, sheet.bottom), soil(0x68A050));
  sheet.fill(sheet.rows(ground + 3, sheet.bottom), soil(0xC09868));
  sheet.shade(oval(136, sheet.bottom - 3, 28, 2), -1);
  // The list's text completes the name of the role, as in "wagon 2", so the order has to bring
  // one. The shadow is drawn before, to lie under the wheels.
  sheet.stand(standing(role("wagon " + order.values.at(0)), 66, 47).mirrored(), 136, sheet.bottom - 2);
  return sheet.picture();
}

const Painter room("hall_room", paintHall);
const Painter board("hall_mission_board", paintMissionBoard);
const Painter yard("hall_yard", paintYard);

}  // namespace

}  // namespace hall
