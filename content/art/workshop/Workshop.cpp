// The workshop where the guild's relics are made. Its smith is in smith.fig.
#include "home/Sheet.h"
#include "icons/Icon.h"

namespace {

using namespace home;

constexpr Look smithy{0x84708C, 0xA02C48, 0xFFA048, 0x9084B0};
constexpr int floorRow = 78;

// The foot is the row just above what the icon stands on: shelf passes y - 1, and stand gets y,
// the top row of the board.
void icon(Sheet& sheet, const std::string& name, int size, int x, int foot) {
  sheet.stand(modelIcon({name}, size), x, foot + 1);
}

// The board grows by 19 columns for each relic, so three relics make it 57 long. The brackets are
// painted first and the board then covers their top rows.
void shelf(Sheet& sheet, int left, int y, const std::vector<std::string>& relics) {
  constexpr int step = 19;
  const int length = static_cast<int>(relics.size()) * step;
  for (const int x : {left + 4, left + length - 6}) sheet.fill(box(x, y, 2, 5), timber.shaded(-1));
  sheet.raise(box(left, y, length, 2), timber.shaded(1));
  int x = left + step / 2;
  // The exchange hands over the present place and moves x on to the next. A shelf that starts at
  // column 7 puts its relics at 16, 35 and 54.
  for (const std::string& relic : relics) icon(sheet, relic, 18, std::exchange(x, x + step), y - 1);
}

// The game's texts cover the lower left.
Pixmap paintWorkshop(const Order& order) {
  Sheet sheet(order, 1, smithy);
  sheet.fill(sheet.all(), masonry(sheet.look.stone, 14, 7));
  const Arch furnace{sheet.middle, 10, 36, floorRow};
  archStones(sheet, furnace, sheet.look.stone.shaded(1), 5);
  sheet.shine(furnace.area(), gradient(10, floorRow, {0x1C1028, 0x481830, 0x98302C, 0xE87030}));
  // The floor goes over the wall, which was filled across the whole sheet, and the posts come
  // after it because they reach one row into it.
  sheet.raise(sheet.rows(floorRow, sheet.bottom), paving(0x786474, floorRow, 20));
  for (const int x : {2, 68, 168, 233}) sheet.raise(upright(x, 0, 2, floorRow + 1), planks(timber, 5));
  sheet.raise(sheet.rows(0, 4), timber);

  shelf(sheet, 7, 27, {"firefly_jar", "moon_pearl", "caravan_jar"});
  shelf(sheet, 173, 27, {"owl_totem", "sirens_harp", "genies_lamp"});
  shelf(sheet, 173, 52, {"salamander_egg", "scarab", "red_coral"});
  prop(sheet, "barrel", 222, 92);
  icon(sheet, "ore_cart", 28, 192, 92);
  icon(sheet, "firewood", 22, 162, 94);
  sheet.lamp(sheet.middle, 64, 110, sheet.look.flame);
  sheet.lamp(202, 36, 50, 0xB0C8FF, 0.6f);
  sheet.lamp(34, 20, 40, 0xB0C8FF, 0.6f);
  return sheet.picture();
}

// The hearth in front of the smith, with the anvil and on it the core that the order names.
Pixmap paintBox(const Order& order) {
  constexpr int top = 73, blow = 4;
  // The frame is the second number of the order, while paintSmith takes its pose from the first.
  const int frame = order.number(1);
  Sheet sheet(order, 1);
  sheet.raise(upright(sheet.middle, top, 27, sheet.bottom - 1), masonry(0xA06858, 7, 4));
  sheet.raise(upright(sheet.middle, top, 30, top + 3), Ink(0x9890A8));
  sheet.shine(Arch{sheet.middle, top + 6, 14, sheet.bottom - 1}.area(), darkness);
  // Neighbouring tongues differ in size and swap with the frame: 2, 3, 2 in even frames and 3, 2,
  // 3 in odd ones.
  for (int tongue = -1; tongue <= 1; ++tongue)
    flame(sheet, sheet.middle + 9 * tongue, sheet.bottom - 2, 2 + (frame + tongue + 1) % 2);
  icon(sheet, "anvil", 28, sheet.middle, top + 1);
  // The core is squashed from 15 to 13 in the frame of the blow alone.
  sheet.stand(modelIcon({order.words.at(0) + "_core"}, frame == blow ? 13 : 15), sheet.middle, top - 15);
  if (frame >= blow) {
    // The sparks start 11 columns out at the blow and gain 5 per frame. The outer pair flies 4
    // further out but climbs a quarter as fast: in frame 5 the pairs are 30 and 22 rows above top.
    const int flown = 11 + 5 * (frame - blow);
    for (const int side : {-1, 1}) {
      sheet.shine(box(sheet.middle + side * flown, top - 14 - flown, 2, 2), Ink(0xFFF080));
      sheet.shine(box(sheet.middle + side * (flown + 4), top - 18 - flown / 4, 2, 2), Ink(0xFFB040));
    }
  }
  return sheet.outlined();
}

Pixmap paintSmith(const Order& order) {
  // The number is used as an index unchecked and must be 0 to 6. Striking begins at 4, the value
  // of blow in paintBox, so the two lists of frames have to change together.
  const char* poses[] = {"half", "raised", "raised", "half", "striking", "striking", "half"};
  Pixmap picture(order.width, order.height);
  picture.stamp(modelIcon({std::string("smith_") + poses[order.number(0)]}, order.width), 0, 0);
  return picture;
}

const Painter workshop("workshop", paintWorkshop);
const Painter hearth("workshop_box", paintBox);
const Painter smith("workshop_smith", paintSmith);

}  // namespace
