// The weapon spirits, who are in spirits.fig, and the places where they appear.
#include <cmath>

#include "home/Sheet.h"
#include "monsters/Sculptor.h"

namespace {

using namespace home;

constexpr Look shrine{0x6C68A0, 0x402878, 0x70E0FF, 0x7068A8};
constexpr Ink magic = 0x90F0FF;
// The side of the square that a spirit is modelled in.
constexpr int spiritSide = 44;

// The list names the spirit.
Pixmap paintSpirit(const Order& order) {
  // The number in the order completes the model's name, so 7 asks the Sculptor for "spirit 7". Its
  // middle is put at 22, 22, the centre of the 44 by 44 square.
  return monsters::Sculptor("spirit " + std::to_string(order.number(0)), spiritSide, spiritSide)
      .sculptAround(spiritSide / 2, spiritSide / 2, 1);
}

// --- The shrine. Its word is the row of the circle's middle. ------------------------------------

constexpr int block = 3;

// The ring lies flat and is seen at a slant, so it is four times as wide as it is high. The hole
// is cut 2.5 narrower at the sides but 1 lower at the top: radius 48 leaves the band between ovals
// of 48 by 12 and 45.5 by 11.
Area ring(int x, int y, float radius) {
  return oval(x, y, radius, radius / 4) - oval(x, y, radius - 2.5f, radius / 4 - 1);
}

void magicCircle(Sheet& sheet, int y, Ink ink) {
  constexpr int runes = 14;
  sheet.shine(ring(sheet.middle, y, 48), ink);
  sheet.shine(ring(sheet.middle, y, 30), ink);
  // The marks sit on an oval of 39 by 9.5, halfway between the rings of 48 and 30. A mark is three
  // wide and starts one column early, which centres it on its place: mark 0 covers columns 38 to
  // 40 right of the middle.
  for (int rune = 0; rune < runes; ++rune) {
    const float angle = fullTurn * rune / runes;
    sheet.shine(box(sheet.middle - 1 + std::lround(39 * std::cos(angle)),
                    y + std::lround(9.5f * std::sin(angle)), 3, 1),
                ink);
  }
}

// A ruined gate under the stars, between standing stones and crystals.
Pixmap paintShrine(const Order& order) {
  Sheet sheet(order, block, shrine);
  // The word must be there and start with a number, or at and stoi throw. A circle at row 100 puts
  // the ground at row 84.
  const int circle = std::stoi(order.words.at(0)), ground = circle - 16;
  const Ink stone = sheet.look.stone;
  sheet.shine(sheet.all(), gradient(0, ground, {0x140E34, 0x281C58, 0x483080, 0x70489C}));
  sheet.shine(sheet.rows(0, ground - 20), specks(0xD8D8FF, 0.012f));
  for (int x = -10; x < sheet.right; x += 31)
    sheet.shine(wedge(x, ground, 30, x + 3, ground - 16 - std::lround(18 * chance(x, 1))), Ink(0x2C2060));
  sheet.fill(sheet.rows(ground, sheet.bottom), paving(stone.shaded(-1), ground, 20));

  // The gate keeps its top at row 4 or below when the ground is high: ground 84 would give -4 and
  // gets 4, ground 104 gives 16.
  const Arch gate{sheet.middle, std::max(ground - 88, 4), 46, ground + 2};
  sheet.shine(gate.area(), gradient(gate.top, ground, {0x1C1850, 0x283078, 0x3860A8, 0x58A0D0}));
  sheet.shine(gate.area(), specks(0xE0F8FF, 0.015f, 3));
  archStones(sheet, gate, stone.shaded(1), 7);
  for (const int side : {-1, 1}) {
    pillar(sheet, sheet.middle + side * 76, 6, ground - 44, stone, ground + 4);
    flame(sheet, sheet.middle + side * 76, ground - 45, 3);
    sheet.lamp(sheet.middle + side * 76, ground - 48, 36, magic, 0.7f);
    crystals(sheet, sheet.middle + side * 103, ground + 12, 26, 0xB080F8);
    crystals(sheet, sheet.middle + side * 60, ground + 5, 12, 0x70D8F0);
  }
  // This darker oval lies three rows lower and goes first, so that the fill after it leaves just
  // its lower rim showing as the edge of the slab.
  sheet.raise(oval(sheet.middle, circle + 3, 56, 15), stone.shaded(-1));
  sheet.fill(oval(sheet.middle, circle, 56, 14), stone);
  magicCircle(sheet, circle, 0x4898C8);
  sheet.lamp(sheet.middle, circle - 14, 100, magic);
  return sheet.picture();
}

// What lights up in it from time to time.
Pixmap paintShrineGlow(const Order& order) {
  // The size of block, the word and magicCircle are the same as in paintShrine, which keeps the
  // glow on top of the painted circle. Change them in both.
  Sheet sheet(order, block, shrine);
  const int circle = std::stoi(order.words.at(0));
  magicCircle(sheet, circle, 0xE0FCFF);
  Pixmap picture = sheet.picture();
  constexpr int beamHeight = 70, beamHalf = 29;
  for (int rise = 0; rise < beamHeight; ++rise) {
    for (int x = -beamHalf; x <= beamHalf; ++x) {
      // Dividing by 3 gives neighbouring columns the same reach, so the beam breaks into strips.
      // Division rounds towards 0, which makes the middle strip, from -2 to 2, five columns wide.
      const float reach = beamHeight * (0.55f + 0.45f * chance(x / 3, 7));
      // Above its reach a strip gets nothing, which keeps the opacity from falling below 0. It
      // starts at 0.4 at the circle and is 0.2 halfway up.
      if (rise < reach)
        picture.blend(sheet.middle + x, circle - rise, sheer(magic, 0.4f * (1 - rise / reach)));
    }
  }
  return picture;
}

const Painter spirit("spirit", paintSpirit);
const Painter place("spirit_shrine", paintShrine);
const Painter glow("spirit_shrine_glow", paintShrineGlow);

}  // namespace
