// The rooms of the player's home in their five stages, and the mole's mine.
#include "home/Sheet.h"
#include "icons/Icon.h"

namespace home {

namespace {

// The row where the wall meets the floor, and the one on which furniture stands.
constexpr int skirting = 33, standing = 36;
// Right of this column hang the screen and the box; the resident stands left of the middle of the rest.
constexpr int screenLeft = 97, boxLeft = 135;

// --- Furniture --------------------------------------------------------------------------------------

void icon(Sheet& sheet, const std::string& name, int size, int x, int foot) {
  // The foot is the last row above whatever the icon stands on, which is why shelves and tables
  // are passed less one.
  sheet.stand(modelIcon({name}, size), x, foot + 1);
}

// The rooms are given out without a common outline, so a piece gets its own here. The border of
// one pixel makes room for it, and foot + 1 makes up for the extra row below.
void furniture(Sheet& sheet, const std::string& name, int x, int foot = standing) {
  const Pixmap piece = thing(name);
  Pixmap outlined(piece.width() + 2, piece.height() + 2);
  outlined.stamp(piece, 1, 1);
  outlined.outline();
  sheet.stand(outlined, x, foot + 1);
}

// The frame is laid first and the sky over it, so that only a rim of one pixel remains. Stars are
// kept to the upper seven rows, above the glow.
void casement(Sheet& sheet, int x, bool hasCurtains) {
  const Arch arch{x, 6, 6, 22};
  sheet.raise(arch.widened(1).area(), timber.shaded(1));
  sheet.shine(arch.area(), gradient(6, 22, {0x24205C, 0x8A3E7C, 0xF09868}));
  sheet.shine(arch.area() & box(x - 6, 6, 13, 7), specks(0xFFFFFF, 0.06f));
  sheet.fill(upright(x, 6, 0, 22), timber);
  sheet.fill(upright(x, 14, 6, 15), timber);
  sheet.raise(upright(x, 22, 8, 24), timber.shaded(1));
  if (!hasCurtains) return;
  for (const int side : {-1, 1})
    sheet.fill(wedge(x + side * 7, 5, 4, x + side * 10, 30) & sheet.rows(5, 25), planks(sheet.look.cloth, 2));
  sheet.fill(upright(x, 4, 11, 5), brass);
}

void bed(Sheet& sheet, int left, bool hasCanopy) {
  constexpr int length = 25;
  const Ink frame = hasCanopy ? brass : timber;
  sheet.raise(box(left + 1, 26, 8, 4), whitewash);
  sheet.raise(box(left + 1, 30, length - 2, 4), whitewash);
  sheet.raise(box(left + 8, 27, length - 9, 7), sheet.look.cloth);
  sheet.fill(box(left + 8, 27, 2, 7), whitewash);
  // With or without a canopy the posts end at row 35: 8 + 28, 22 + 14 and 26 + 10 all make 36.
  sheet.raise(box(left, hasCanopy ? 8 : 22, 2, hasCanopy ? 28 : 14), frame);
  sheet.raise(box(left + length - 2, hasCanopy ? 8 : 26, 2, hasCanopy ? 28 : 10), frame);
  if (!hasCanopy) return;
  sheet.fill(wedge(left + 4, 9, 4, left + 1, 26), planks(sheet.look.cloth, 2));
  // The beam painted next hides the tops of these blobs, so they hang from it as a scalloped edge.
  for (int x = left + 2; x < left + length; x += 5) blob(sheet, x, 9, 2.4f, 2.4f, sheet.look.cloth);
  sheet.raise(box(left - 1, 6, length + 2, 2), brass);
}

// Gives the row of its top.
int table(Sheet& sheet, int x) {
  constexpr int top = 28;
  // The legs are two columns wide, so -6 and 5 are symmetric: they cover -6 to -5 and 5 to 6.
  for (const int side : {-6, 5}) sheet.fill(box(x + side, top, 2, standing - top), timber.shaded(-1));
  sheet.raise(upright(x, top, 8, top + 2), timber.shaded(1));
  return top;
}

void shelf(Sheet& sheet, int x, int y, const std::vector<std::string>& icons) {
  constexpr int step = 10;
  // An icon has ten columns. Three make a half width of 15 and stand at x - 10, x and x + 10.
  const int half = static_cast<int>(icons.size()) * step / 2;
  sheet.raise(upright(x, y, half, y + 2), timber.shaded(1));
  int at = x - half + step / 2;
  for (const std::string& name : icons) icon(sheet, name, 11, std::exchange(at, at + step), y - 1);
}

void painting(Sheet& sheet, int x, const std::string& subject) {
  sheet.raise(upright(x, 6, 7, 21), brass);
  sheet.fill(upright(x, 7, 6, 20), Ink(0x403868));
  icon(sheet, subject, 13, x, 19);
}

void bookcase(Sheet& sheet, int x) {
  sheet.raise(upright(x, 9, 9, standing), timber.shaded(-0.5f));
  // Three rows of books, from rows 11, 19 and 27; the wood left between them forms the boards.
  for (int top = 11; top < 33; top += 8) {
    sheet.fill(upright(x, top, 7, top + 6), [top](Spot spot) {
      // Both columns of a book draw the same luck, so they share height and colour. It leaves up
      // to two dark rows above the book, and the darker even column sets it off from its
      // neighbour.
      const float luck = chance(spot.x / 2, top);
      if (spot.y < top + static_cast<int>(luck * 20) % 3) return darkness;
      return Ink(0xC85050).turned(luck).shaded(spot.x % 2 ? 0 : -1);
    });
  }
}

void hearth(Sheet& sheet, int x) {
  sheet.raise(upright(x, 19, 10, standing - 1), masonry(0xA89098, 5, 3));
  sheet.raise(upright(x, 18, 11, 20), timber.shaded(1));
  sheet.shine(Arch{x, 23, 6, standing - 1}.area(), darkness);
  flame(sheet, x, standing - 2, 2);
}

void runningWheel(Sheet& sheet, int x, Ink metal) {
  constexpr int hub = 23;
  // Each limb runs through the hub to the opposite side, so four of them give eight spokes.
  for (const Point spoke : {Point{9, 0}, {0, 9}, {6, 6}, {6, -6}})
    limb(sheet, {x - spoke.x, hub - spoke.y}, {x, hub}, {x + spoke.x, hub + spoke.y}, 0.3f, 0.3f,
         metal.shaded(-1));
  sheet.raise(oval(x, hub, 11, 11) - oval(x, hub, 9, 9), metal);
  // Painted last, so the stand is in front of the wheel; it rises from the floor to just past the
  // hub.
  spike(sheet, x, standing, 4, 14, iron.shaded(1));
}

// --- The five rooms ---------------------------------------------------------------------------------

// The hero stands at column 62.
void armoury(Sheet& sheet, int stage) {
  if (stage == 1) furniture(sheet, "straw", 15);
  if (stage >= 2) bed(sheet, 3, stage == 5);
  casement(sheet, 42, stage >= 3);
  if (stage >= 2 && stage < 5) icon(sheet, "two_blades", 15, 15, 19);
  if (stage <= 2) prop(sheet, "barrel", 84, standing);
  if (stage >= 3) hearth(sheet, 84);
  // Its board lies at row 18 like the hearth's mantel, so the icons stand on the mantel. It must
  // follow the hearth, which would cover it.
  if (stage >= 4) shelf(sheet, 84, 18, {"heater", "medal"});
  if (stage >= 4) icon(sheet, "coffer", 13, 38, standing);
  if (stage == 5) painting(sheet, 63, "wyrm");
}

// The princess, the chick and the ninja stand at column 42.
void boudoir(Sheet& sheet, int stage) {
  bed(sheet, 3, stage >= 4);
  casement(sheet, 64, stage >= 2);
  if (stage >= 2) furniture(sheet, "roses", 64, table(sheet, 64) - 1);
  // Only in stage 3, since from stage 4 the bed's canopy takes up this wall.
  if (stage == 3) painting(sheet, 16, "heart");
  if (stage >= 3) shelf(sheet, 86, 14, {"jewel_cut", "coronet"});
  if (stage == 3 || stage == 4) furniture(sheet, "plant", 86);
  if (stage == 5) furniture(sheet, "throne", 86);
}

void treasury(Sheet& sheet, int stage) {
  furniture(sheet, "nest", 16);
  casement(sheet, 16, stage >= 3);
  if (stage <= 3) icon(sheet, "sheaf", 15, 86, standing);
  // The table is made inside this condition, so it goes together with the pouch and leaves its
  // place to the hoard in stage 5.
  if (stage >= 2 && stage < 5) icon(sheet, "pouch", 11, 65, table(sheet, 65) - 1);
  // It hangs at column 44, and in stage 5 at column 60, where the table no longer stands.
  if (stage >= 3) painting(sheet, 65 - (stage == 5 ? 5 : 21), "hatchling");
  if (stage >= 4) shelf(sheet, 84, 15, {"coin", "honey_pot"});
  if (stage == 4) icon(sheet, "coffer", 17, 86, standing);
  if (stage == 5) prop(sheet, "hoard", 76, standing + 1);
}

// The hamster stands at column 26.
void burrow(Sheet& sheet, int stage) {
  casement(sheet, 50, stage >= 4);
  if (stage == 1) furniture(sheet, "straw", 78);
  // Wood in stage 2, blue in stages 3 and 4, brass in stage 5.
  if (stage >= 2) runningWheel(sheet, 80, stage == 5 ? brass : stage >= 3 ? Ink(0x58B8C8) : timber.shaded(1));
  if (stage <= 2) prop(sheet, "crate", 8, standing);
  if (stage >= 3) shelf(sheet, 22, 14, {"pick", "ore", "shard"});
  // They take the crate's corner once it is gone, and grow with the stage: 9, 12, then 15.
  if (stage >= 3) crystals(sheet, 7, standing, 3 * stage, 0x50C0D0);
  if (stage >= 4) prop(sheet, "cart", 52, standing + 1);
  if (stage == 5) crystals(sheet, 66, standing + 1, 11, 0xC070E8);
}

void study(Sheet& sheet, int stage) {
  casement(sheet, 64, stage >= 3);
  if (stage <= 2) icon(sheet, "broom", 19, 10, standing);
  if (stage >= 3) bookcase(sheet, 13);
  // The table is there in all stages; only what lies on it changes.
  icon(sheet, stage >= 4 ? "crystal_ball" : "open_book", 11, 64, table(sheet, 64) - 1);
  if (stage >= 2) furniture(sheet, "cauldron", 86);
  if (stage >= 4) shelf(sheet, 86, 15, {"potion", "cube"});
  if (stage == 5) shelf(sheet, 32, 13, {"hourglass"});
}

// What sets one room apart from another. The function is called without a check, so an entry needs
// one.
struct Style {
  Ink wall, cloth;
  void (*furnish)(Sheet&, int stage) = nullptr;
};
// The order is that of the room numbers, which start at 1.
constexpr Style styles[] = {{0x5878A8, 0xC84048, armoury},
                            {0xC880A0, 0xE85890, boudoir},
                            {0x78A068, 0xE8A038, treasury},
                            {0xB88858, 0x38A0A8, burrow},
                            {0x7860A8, 0x4848B0, study}};

// From boards over plaster and wallpaper to panels and gold.
void wallsAndFloor(Sheet& sheet, Ink wall, int stage) {
  sheet.fill(sheet.all(), stage <= 1 ? planks(timber.mixed(wall, 0.3f), 7) : Texture(wall));
  if (stage == 2) sheet.fill(sheet.all(), patches(wall.shaded(-0.6f), 0.35f));
  if (stage >= 3) {
    sheet.fill(sheet.all(), [=](Spot spot) {
      // A hollow diamond of four pixels in every square of eight, moved by four rows in every
      // other column of squares. In the first square the middle is (4, 4), and (4, 3) belongs to
      // it, as 0 + 1 is 1.
      const bool isDiamond = std::abs(spot.x % 8 - 4) + std::abs((spot.y + spot.x / 8 * 4) % 8 - 4) == 1;
      if (stage == 5) return isDiamond ? wall.mixed(brass, 0.6f) : Ink();
      return spot.x / 3 % 2 ? wall.shaded(0.5f) : Ink();
    });
  }
  if (stage >= 4) {
    // The panels cover the wallpaper's lower part, and the rail then covers the joint between
    // them.
    sheet.fill(sheet.rows(25, skirting), planks(stage == 5 ? whitewash.shaded(-1) : timber, 8));
    sheet.raise(sheet.rows(24, 26), stage == 5 ? brass : timber.shaded(1));
  }
  const Texture tiles = [](Spot spot) {
    // Tiles are six columns wide and three rows high. Adding the row to the column slants their
    // sides, and the second term swaps the colours from one row of tiles to the next.
    return ((spot.x + spot.y) / 6 + (spot.y - skirting) / 3) % 2 ? Ink(0xE0D8E0) : Ink(0x887898);
  };
  sheet.fill(sheet.rows(skirting, sheet.bottom),
             stage == 5 ? tiles : masonry(timber.shaded(stage <= 1 ? -0.5f : 0.7f), 20, 3));
  // After both wall and floor, because the shadow lies on the two.
  sheet.shade(sheet.rows(skirting - 1, skirting + 1), -1.2f);
  sheet.raise(sheet.rows(0, 3), stage == 5 ? brass : timber.shaded(-1));
  // One beam at the left edge, the other just before the column where the box hangs.
  for (const int x : {0, boxLeft - 2}) sheet.raise(box(x, 3, 2, skirting - 2), timber.shaded(-1));
}

// The lists are the room and its stage.
Pixmap paintRoom(const Order& order) {
  // Room numbers run from 1 to 5; nothing here checks them before they index the list.
  const Style& style = styles[order.number(0) - 1];
  const int stage = order.number(1);
  Sheet sheet(order, pixel, {0xB8A0A8, style.cloth, 0xFFB050, Ink(0xA8A0C0).mixed(0xE8E0F0, stage / 5.0f)});
  wallsAndFloor(sheet, style.wall, stage);
  // The rug goes down before the furniture that stands on it. It grows from a half width of 18 in
  // stage 2 to 30 in stage 5, and its rim is brass from stage 4.
  if (stage >= 2) {
    const auto half = static_cast<float>(10 + 4 * stage);
    sheet.fill(oval(48, 38, half, 2), stage >= 4 ? brass : style.cloth.shaded(-1.5f));
    sheet.fill(oval(48, 38, half - 2, 1), style.cloth.shaded(-0.5f));
  }
  style.furnish(sheet, stage);
  // After the furniture, so that the light falls on it too.
  sheet.lamp(screenLeft / 2, 12, 50, sheet.look.flame, 0.35f);
  return sheet.picture();
}

// Dark enough for the text that lies on it.
Pixmap paintEmptyRoom(const Order& order) {
  Sheet sheet(order, pixel, {0xB8A0A8, 0x808080, 0xFFB050, 0x585078});
  wallsAndFloor(sheet, 0x707080, 0);
  // The webs sit right beside the two beams, the second one mirrored.
  cobweb(sheet, 2, 3, 1);
  cobweb(sheet, boxLeft - 3, 3, -1);
  prop(sheet, "crate", 86, standing);
  return sheet.picture();
}

// The screen on which a room's videos play. While it rests, the game writes the time into its upper half.
Pixmap paintScreen(const Order& order) {
  Sheet sheet(order, pixel);
  const std::string& state = order.words.at(0);
  const int x = sheet.middle;
  for (const int side : {-10, 10}) sheet.fill(upright(x + side, 20, 1, sheet.bottom - 1), timber.shaded(-1));
  sheet.raise(upright(x, 1, 14, 21), timber.shaded(1));
  const Area glass = upright(x, 3, 12, 18);
  if (state == "ready") {
    sheet.shine(glass, gradient(3, 18, {0x58C8F8, 0x3868D8}));
    // A triangle that points right: column 0 covers rows 6 to 14, column 8 only row 10. Every two
    // columns it loses a row above and below, so it stays centred.
    for (int column = 0; column < 9; ++column)
      sheet.shine(box(x - 3 + column, 6 + column / 2, 1, 9 - column / 2 * 2), Ink(0xFFFFFF));
  } else if (state == "resting") {
    sheet.shine(glass, Ink(0x202050));
    sheet.stand(thing("moon"), x, 17);
  } else {
    // Any other state shows noise: grains two columns wide in three shades, from -1 to 1.
    sheet.shine(glass, [](Spot spot) { return iron.shaded(std::round(chance(spot.x / 2, spot.y) * 2) - 1); });
  }
  sheet.shine(box(x + 9, 19, 2, 1), state == "ready" ? Ink(0x80FF90) : signalRed);
  return sheet.outlined();
}

// The mole strikes the crystals right of the middle; behind the texts the rock is bare and dark.
Pixmap paintMine(const Order& order) {
  Sheet sheet(order, pixel, {0x705C58, 0xA06030, 0xFFB850, 0x706890});
  const int ground = sheet.bottom - 2;
  sheet.fill(sheet.all(), rock(sheet.look.stone.shaded(-1), 11, 8));
  sheet.raise(sheet.rows(ground, sheet.bottom), soil(0x9A7860));
  // The posts cover columns 42 to 46 and 112 to 116, and the beam ends flush with the second one.
  for (const int x : {44, 114}) sheet.raise(upright(x, 0, 2, ground), planks(timber, 5));
  sheet.raise(box(0, 0, 117, 2), timber);
  prop(sheet, "cart", 60, ground + 1);
  sheet.lamp(80, 8, 46, sheet.look.flame);
  // Placed after the lamp, so its light doesn't tint the crystals.
  crystals(sheet, 105, ground, 17, 0x50C0D0);
  return sheet.picture();
}

const Painter room("home_room", paintRoom);
const Painter emptyRoom("home_empty_room", paintEmptyRoom);
const Painter screen("home_screen", paintScreen);
const Painter mine("home_mine", paintMine);

}  // namespace

}  // namespace home
