// The expedition's map: the harbour in the south, three islands to fly to, and open sea for the kraken.
#include "world/Islands.h"

namespace world {

namespace {

constexpr int mapWidth = 365, mapHeight = 601;

// The sea, the raised ground and the trees are all worked out from this list and follow a change
// to it. The roads, houses, pond and field stand at fixed points and have to be moved by hand.
const Land homeland = {
    {186, 362, 46, 20}, {170, 410, 96, 44}, {250, 450, 90, 44}, {90, 470, 84, 46}, {180, 540, 170, 80}};
const Land oreRock = {{326, 288, 44, 24}, {344, 264, 32, 22}};
const Land emberIsle = {{48, 256, 46, 23}, {30, 234, 34, 22}};
const Land palmKeys = {{96, 112, 24, 10}, {120, 124, 12, 5}, {326, 186, 15, 7}};
const Land reefs = {{50, 340, 8, 4}, {64, 350, 4, 2}, {250, 226, 5, 3}, {40, 166, 6, 3}, {322, 368, 9, 4}};

const Sea& waters() {
  static const Sea sea(mapWidth, mapHeight, {homeland, oreRock, emberIsle, palmKeys, reefs});
  return sea;
}

void harbour(Sheet& sheet) {
  waters().raiseLand(sheet, homeland, 0xE8D8A0, soil(meadow), 0x987050);
  sheet.fill(within(homeland, 4), specks(0xFFF0A0, 0.012f));
  const Texture road = soil(0xD0B080);
  const auto pave = [&](Point at) { sheet.fill(oval(at.x, at.y, 2, 1.5f), road); };
  follow({187, 356}, {170, 400}, {200, 424}, 1, pave);
  // It starts where the first stretch ends, so the road has no gap.
  follow({200, 424}, {220, 450}, {160, 490}, 1, pave);
  sheet.fill(oval(180, 402, 34, 11).ragged(2), masonry(0xC8B8A0, 4, 2));
  // The airship's landing stage.
  sheet.fill(box(166, 352, 44, 3), timber.shaded(-2));
  sheet.raise(box(165, 340, 46, 12), planks(timber.shaded(1.5f), 3));
  pond(sheet, oval(268, 446, 20, 7).ragged(2), 0x587848, 0x48A8D8);
  for (const int row : {0, 1, 2, 3, 4})
    sheet.fill(box(104 + row, 436 + 2 * row, 30, 2), row % 2 ? 0xC89838 : 0xF0C858);

  // Kept free of trees: the village, the road south, the pond, and the field with the windmill.
  // What is built elsewhere needs a clearing of its own.
  const Land clearings = {{184, 384, 62, 46}, {200, 440, 24, 50}, {268, 448, 30, 17}, {124, 440, 34, 22}};
  plant(homeland, 8, [&](Point at, float luck) {
    // Luck above 0.8 leaves a gap in the wood. Below that it also picks the colour of a round
    // tree: orange under 0.08, light green under 0.45, dark green for the rest.
    if (inland(clearings, at.x, at.y) > 0 || luck > 0.8f) return;
    if (noise({at.x, at.y, 4 * bay}, 26, 20, 5) > 0.55f) return pine(sheet, at, 13, 0x2E7858);
    roundTree(sheet, at, 4, luck < 0.08f ? 0xE09840 : luck < 0.45f ? 0x48A050 : 0x388848);
  });
  // From here to the windmill the foot rows only rise, 366 to 440, so that a nearer building
  // covers a farther one.
  erect(sheet, lighthouse, {150, 366});
  erect(sheet, cottage(0x4870B8, 7, 8), {216, 372});
  erect(sheet, cottage(0xC04840, 10, 10), {154, 396});
  erect(sheet, cottage(0xC88038, 7, 8), {206, 398});
  erect(sheet, stall(0x48A858), {184, 410});
  erect(sheet, cottage(0xC04840, 6, 7), {226, 414});
  erect(sheet, windmill, {142, 440});
  erect(sheet, icon("sailing_ship", 26), {272, 384});
}

void mine(Sheet& sheet) {
  waters().raiseLand(sheet, oreRock, 0xC8B898, soil(0xA09078), 0x786868);
  sheet.fill(within(oreRock, 3), patches(0x80A068, 0.3f, 2));
  constexpr Ink stone = 0x8880A0, snow = 0xE8E8F8;
  erect(sheet, peak(stone, snow, 30), {356, 266});
  erect(sheet, peak(stone, snow, 22), {316, 272});
  erect(sheet, peak(stone, snow, 42), {338, 280});
  // It shares column 338 and foot row 280 with the tallest peak, which has to be there first.
  // Widening it by 1 leaves a timber frame round the dark.
  const Arch adit{338, 269, 4, 280};
  sheet.fill(adit.widened(1).area(), timber.shaded(1));
  sheet.fill(adit.area(), darkness);
  erect(sheet, icon("ore_cart", 15), {352, 296});
  erect(sheet, crystalCluster(0x70C8F8, 13), {298, 290});
}

void crater(Sheet& sheet) {
  waters().raiseLand(sheet, emberIsle, 0x786068, soil(basalt), 0x483848);
  sheet.fill(within(emberIsle, 3), [](Spot spot) {
    // Only noise from 0.465 to 0.535 glows, which traces thin veins along one contour; an empty
    // Ink leaves the ground as it is.
    return std::abs(noise(spot, 11, 6, 3) - 0.5f) < 0.035f ? lava.shaded(-1) : Ink();
  });
  erect(sheet, volcano(46), {34, 246});
  erect(sheet, peak(basalt, basalt.shaded(2), 14), {70, 250});
  erect(sheet, crystalCluster(0xF8B040, 12), {82, 262});
  sheet.fill(oval(22, 262, 8, 3).ragged(1), liquid(lava, lavaGlow, 4, 1));
  // This glow at row 202 and the smoke in paintMotion at row 196 share the volcano's column 34;
  // move all three together.
  sheet.lamp(34, 202, 24, lava, 0.6f);
}

void ruins(Sheet& sheet) {
  sheet.shade(oval(244, 168, 36, 7).ragged(2), -1.2f);
  cloud(sheet, 208, 108, 22, 0xD0C8F0);
  for (const auto& [x, half, tip] : {std::array{222, 16, 126}, {270, 18, 130}, {246, 30, 146}})
    sheet.raise(wedge(x, 104, half, x - 2, tip).ragged(2), rock(0x9880A0, 8, 6));
  const Area lawn = oval(247, 99, 43, 12).ragged(2);
  // The same lawn two rows lower in a darker green, of which only the lower rim stays visible.
  sheet.fill(lawn.moved(0, 2), 0x488868);
  sheet.fill(lawn, soil(0x98D888));
  erect(sheet, temple(0xF0E8F0), {232, 96});
  erect(sheet, standingStones(0xC8C0D8), {270, 100});
  cloud(sheet, 280, 136, 15, cloudWhite);
  cloud(sheet, 212, 134, 12, cloudWhite);
}

void islets(Sheet& sheet) {
  waters().raiseLand(sheet, palmKeys, 0xF8E8B0, soil(0xF0D898), 0xC8A070);
  for (const auto& [x, y, lean] : {std::array{86, 112, -3}, {103, 110, 4}, {122, 125, 2}, {330, 187, 3}})
    erect(sheet, palmTree(15, lean), {x, y});
  erect(sheet, icon("coffer", 13), {319, 190});
  waters().raiseLand(sheet, reefs, 0x9890A8, soil(0x8880A0), 0x686080);
  erect(sheet, icon("sea_serpent", 28), {150, 78});
  compassRose(sheet, {96, 318});
}

const Pixmap& wholeMap() {
  // Painted on the first call and then kept, since paintMotion looks at it again for every spot of
  // every frame.
  static const Pixmap map = [] {
    Sheet sheet(mapWidth, mapHeight);
    waters().paint(sheet);
    for (const auto part : {islets, ruins, crater, mine, harbour}) part(sheet);
    return sheet.picture();
  }();
  return map;
}

// What moves: the surf, glitter on the open sea, and the volcano's smoke.
Pixmap paintMotion(const Order& order) {
  const int frame = order.number(0) - 1;
  Sheet sheet(mapWidth, mapHeight);
  sheet.shine(box(0, 0, mapWidth, mapHeight), [frame](Spot spot) {
    const Ink below = wholeMap().at(spot.x, spot.y);
    // Halving x gives two neighbouring columns one chance, so a glint is 2 wide and 1 high. The
    // frame is part of the draw, so each frame has other glints. About one pair in 1250 shines,
    // and only over water.
    const bool glitters = isWater(below) && chance(spot.x / 2, spot.y, frame) < 0.0008f;
    return glitters ? sheer(surf, 0.55f) : waters().breaker(wholeMap(), spot, frame);
  });
  smoke(sheet, {34, 196}, frame);
  return sheet.picture();
}

// The lambda returns by value, so what it hands out is a copy and the kept map stays as it is.
const Painter mapPainter("expedition_map", [](const Order&) { return wholeMap(); });
const Painter motionPainter("expedition_motion", paintMotion);

}  // namespace

}  // namespace world
