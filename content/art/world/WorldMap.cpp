// The world map: seven areas round the endless tower. Each is a layer of its own, so that it can be greyed.
#include "world/Islands.h"

namespace world {

namespace {

constexpr int mapWidth = 370, mapHeight = 453;

// A land is a group of overlapping ovals, each with its middle and half its width and height: the
// first spans columns 6 to 90, the second 66 to 158, and together they make one coast.
const Land fairground = {{48, 47, 42, 22}, {112, 46, 46, 23}};
const Land atoll = {{30, 128, 19, 11}, {132, 100, 15, 6}, {96, 151, 20, 5}};
// Shallow water, not land. It is left out of waters(), so to offshore() the lagoon is sea like the
// rest.
const Land lagoon = {{84, 124, 62, 24}};
const Land ashland = {{76, 228, 58, 26}, {66, 204, 42, 22}};
const Land mysticIsle = {{48, 318, 42, 32}, {84, 330, 28, 18}};
const Land highland = {{214, 196, 52, 42}, {196, 236, 34, 26}, {246, 160, 30, 22}, {276, 186, 26, 18}};
const Land dunes = {{328, 142, 62, 46}, {346, 186, 50, 26}};
const Land woods = {{306, 262, 78, 58}, {252, 296, 48, 30}, {340, 316, 44, 30}, {280, 218, 44, 26}};
const Land skerries = {{150, 300, 8, 4}, {163, 310, 4, 2}, {300, 410, 20, 9}, {330, 424, 7, 4}};

// Built once from the lands with a coast, and shared by the layers, the routes and the surf, so
// that they agree about where the shore runs. A new land has to be listed here as well.
const Sea& waters() {
  static const Sea sea(mapWidth, mapHeight,
                       {fairground, atoll, ashland, mysticIsle, highland, dunes, woods, skerries});
  return sea;
}

// --- What belongs to no area ------------------------------------------------------------------------

void heartland(Sheet& sheet) {
  waters().paint(sheet);
  // The sky island's shadow.
  sheet.shade(oval(250, 104, 34, 6).ragged(2), -1.2f);
  waters().raiseLand(sheet, skerries, sandstone.shaded(1), soil(meadow), 0x987858);
  erect(sheet, palmTree(15, 3), {294, 411});
  erect(sheet, icon("coffer", 13), {308, 414});
  erect(sheet, icon("sailing_ship", 24), {206, 402});
  compassRose(sheet, {48, 410});

  waters().raiseLand(sheet, highland, 0xB8C088, soil(0x80A868), 0x887888);
  constexpr Ink stone = 0x8880A0, snow = 0xE8E8F8;
  // Sorted by row, so that a nearer peak covers the foot of the ones behind it; add new ones in
  // that order.
  for (const auto& [x, y, height] : {std::array{246, 160, 24},
                                     {226, 170, 20},
                                     {260, 176, 28},
                                     {186, 186, 24},
                                     {238, 188, 33},
                                     {176, 204, 17}})
    erect(sheet, peak(stone, snow, height), {x, y});
  sheet.fill(oval(205, 214, 17, 6), masonry(0xB0A0A0, 4, 2));
  erect(sheet, endlessTower, {205, 214});
  for (const auto& [x, y, half] : {std::array{214, 137, 17}, {196, 143, 15}, {219, 166, 8}})
    cloud(sheet, x, y, half, cloudWhite);
  plant(highland, 9, [&](Point at, float luck) {
    // Trees grow south of the tower alone, and a strip of nine columns either side of column 208
    // stays free before it: at column 217 nothing grows, at 218 a pine may.
    if (at.y > 222 && luck < 0.6f && std::abs(at.x - 208) > 9) pine(sheet, at, 11, 0x387860);
  });
}

// --- The areas --------------------------------------------------------------------------------------

void forest(Sheet& sheet) {
  waters().raiseLand(sheet, woods, 0xE0D098, soil(meadow), 0x987050);
  sheet.fill(within(woods, 4), specks(0xFFF0A0, 0.012f));
  const Area lake = oval(334, 304, 19, 8).ragged(2);
  follow({334, 304}, {306, 310}, {302, 330}, 1, [&](Point at) {
    sheet.fill(oval(at.x + std::lround(std::sin(at.y / 2.0f)), at.y, 2, 1) & within(woods), 0x48A8D8);
  });
  // Comes after the brook to cover its first stretch, so that the water seems to flow out of the
  // lake.
  pond(sheet, lake, 0x587848, 0x48A8D8);
  const Texture road = soil(0xD0B080);
  const auto pave = [&](Point at) { sheet.fill(oval(at.x, at.y, 1.5f, 1), road); };
  follow({246, 306}, {290, 304}, {300, 266}, 1, pave);
  follow({300, 266}, {316, 250}, {338, 250}, 1, pave);
  sheet.fill(oval(246, 304, 20, 7).ragged(1), road);
  for (const int row : {0, 1, 2, 3})
    sheet.fill(box(268 + row, 309 + 2 * row, 18, 2), row % 2 ? 0xC89838 : 0xF0C858);

  // Shapes for inland() to test, never painted: they keep trees off the village, the road, the
  // lake and the elder tree.
  const Land clearings = {{300, 270, 42, 22}, {252, 304, 46, 28}, {334, 308, 26, 17}, {338, 252, 18, 12}};
  plant(woods, 7, [&](Point at, float luck) {
    if (inland(clearings, at.x, at.y) > 0 || luck > 0.88f) return;
    if (noise({at.x, at.y, 4 * bay}, 26, 20, 5) > 0.55f) return pine(sheet, at, 13, 0x2E7858);
    roundTree(sheet, at, 4, luck < 0.08f ? 0xE09840 : luck < 0.45f ? 0x48A050 : 0x388848);
  });
  erect(sheet, elderTree, {338, 250});
  erect(sheet, windmill, {248, 272});
  erect(sheet, cottage(0xC04840, 11, 11), {246, 300});
  erect(sheet, cottage(0x4870B8, 6, 7), {224, 303});
  erect(sheet, cottage(0xC88038, 6, 7), {268, 301});
  erect(sheet, cottage(0xC04840, 6, 7), {238, 316});
}

void sea(Sheet& sheet) {
  sheet.fill(within(lagoon, -2), [](Spot spot) {
    constexpr Ink shallows[] = {0x3C9CC0, 0x48C0C8, 0x68DCD0, 0x90ECD8};
    // The index grows by one for every 5 of inland depth: a depth of 7 gives 7 / 5 + 0.6 = 2, the
    // third and paler colour. The clamp keeps it inside the array at the rim and in the middle.
    return shallows[std::clamp(banded(inland(lagoon, spot.x, spot.y) / 5 + 0.6f, spot), 0, 3)];
  });
  sheet.fill(within(lagoon, 3), patches(sheer(0xF080A0, 0.6f), 0.27f, 4));
  sheet.fill(within(atoll, -1.5f).moved(0, cliffHeight), surf);
  waters().raiseLand(sheet, atoll, 0xF8E8B0, soil(0xF0D898), 0xC8A070);
  erect(sheet, lighthouse, {26, 128});
  erect(sheet, cottage(0x3880B0, 5, 7), {39, 133});
  for (const auto& [x, y, lean] : {std::array{127, 100, -3}, {138, 102, 4}, {84, 153, -3}, {108, 152, 3}})
    erect(sheet, palmTree(13, lean), {x, y});
  erect(sheet, icon("sailing_ship", 30), {146, 140});
  erect(sheet, icon("sea_serpent", 26), {58, 112});
}

void volcanoIsle(Sheet& sheet) {
  waters().raiseLand(sheet, ashland, 0x786068, soil(basalt), 0x483848);
  sheet.fill(within(ashland, 3), [](Spot spot) {
    // The noise crosses 0.5 along winding lines, so a narrow band round that value draws thin
    // veins: 0.52 glows, 0.54 stays rock.
    return std::abs(noise(spot, 13, 7, 7) - 0.5f) < 0.03f ? lava.shaded(-1) : Ink();
  });
  erect(sheet, peak(basalt, basalt.shaded(1), 20), {32, 212});
  // Its top is near row 222 - 50 = 172. The lamp on row 174 below and the smoke that paintMotion()
  // sends up from row 168 depend on that, so move them along with it.
  erect(sheet, volcano(50), {76, 222});
  for (const Point pool : {Point{42, 234}, {108, 240}}) {
    sheet.fill(oval(pool.x, pool.y, 9, 3).ragged(1), liquid(lava, lavaGlow, 4, 1));
    sheet.lamp(pool.x, pool.y, 18, lava, 0.5f);
  }
  for (const Point crag : {Point{122, 224}, {127, 229}, {26, 229}, {62, 248}, {88, 249}})
    erect(sheet, peak(basalt, basalt.shaded(2), 7 + crag.x % 4), crag);
  sheet.lamp(76, 174, 24, lava, 0.6f);
}

void desert(Sheet& sheet) {
  const Texture sand = [](Spot spot) {
    // Dunes repeat every nine rows, bent by up to 16 rows of noise. At row 100 with noise 0.5,
    // (100 + 8) / 9 = 12 has no remainder and is a bright crest; row 102 gives 0.22 and lies in
    // shade; row 104 gives 0.44 and stays plain sand.
    const float dune = (spot.y + noise(spot, 16, 14, 4) * 16) / 9, onSlope = dune - std::floor(dune);
    return Ink(0xECC880).shaded(onSlope < 0.12f ? 1 : onSlope < 0.36f ? -0.9f : 0);
  };
  waters().raiseLand(sheet, dunes, 0xF8E8B0, sand, 0xC08850);
  erect(sheet, pyramid(13), {300, 122});
  erect(sheet, pyramid(24), {348, 126});
  sheet.fill(oval(296, 168, 16, 7).ragged(2), soil(meadow));
  pond(sheet, oval(296, 169, 9, 3), 0x588848, 0x40B8D8);
  for (const auto& [x, y, lean] : {std::array{284, 168, -2}, {307, 167, 3}})
    erect(sheet, palmTree(13, lean), {x, y});
  erect(sheet, tent(0x38A0A8, 9), {322, 180});
  erect(sheet, icon("camel", 20), {346, 184});
  for (const Point at : {Point{279, 142}, {362, 164}, {363, 196}}) erect(sheet, cactus(9), at);
}

void mystic(Sheet& sheet) {
  waters().raiseLand(sheet, mysticIsle, 0xB098D8, soil(0x6850A8), 0x504080);
  sheet.fill(within(mysticIsle, 4), patches(0x488898, 0.4f, 3));
  sheet.fill(within(mysticIsle, 3), specks(0xC8FFF0, 0.025f));
  erect(sheet, crystalCluster(0x70C8F8, 20), {72, 302});
  erect(sheet, wizardTower, {22, 308});
  erect(sheet, toadstool(0xF068A8, 17), {96, 326});
  pond(sheet, oval(58, 340, 12, 3).ragged(1), 0x403070, 0x68E8D8);
  erect(sheet, toadstool(0x48C8C8, 10), {86, 340});
  erect(sheet, crystalCluster(0xE088F0, 13), {30, 342});
  for (const Point light : {Point{72, 296}, {58, 340}, {30, 336}})
    sheet.lamp(light.x, light.y, 18, 0x90E0F8, 0.5f);
}

void festival(Sheet& sheet) {
  waters().raiseLand(sheet, fairground, 0xF8E0B8, soil(0x88C068), 0xB07870);
  sheet.fill(oval(80, 50, 52, 10).ragged(2), masonry(0xE8C0B0, 4, 2));
  sheet.fill(within(fairground, 3), specks(0xF870A8, 0.02f));
  for (const Point at : {Point{56, 33}, {102, 31}, {149, 42}, {13, 48}}) roundTree(sheet, at, 4, 0xF098B8);
  erect(sheet, ferrisWheel, {31, 50});
  erect(sheet, tent(signalRed, 19), {128, 47});
  erect(sheet, tent(0x5070D8, 9), {52, 66});
  erect(sheet, stall(0x48A858), {108, 67});
  erect(sheet, tent(0xA060D0, 8), {138, 63});
  bunting(sheet, {47, 20}, {127, 20});
}

// Floats above the map: it has no Land and no cliffs from waters(), so neither surf nor routes
// take notice of its shape. Its shadow is painted by heartland().
void skyIsle(Sheet& sheet) {
  rainbow(sheet, {208, 48}, 34);
  for (const auto& [x, y, half] : {std::array{182, 52, 16}, {330, 40, 26}, {244, 30, 26}})
    cloud(sheet, x, y, half, 0xD0C8F0);
  for (const auto& [x, half, tip] : {std::array{228, 20, 76}, {292, 24, 80}, {258, 36, 92}})
    sheet.raise(wedge(x, 52, half, x + 2, tip).ragged(2), rock(0x9880A0, 8, 6));
  const Area top = oval(262, 47, 55, 13).ragged(2);
  sheet.fill(top.moved(0, 2), 0x488868);
  sheet.fill(top, soil(0x98D888));
  // Falls from the pond on row 54 down to row 86, where the white cloud at (286, 90), painted
  // later, hides its end.
  sheet.fill(box(283, 55, 4, 32), liquid(0x78C8F0, 0xFFFFFF, 1, 7));
  pond(sheet, oval(284, 54, 6, 1), 0x488868, 0x78C8F0);
  erect(sheet, castle(0xF0E8F0, 0x4890E0), {290, 47});
  for (const Point at : {Point{222, 44}, {214, 50}}) roundTree(sheet, at, 4, 0xF8D878);
  for (const auto& [x, y, half] : {std::array{286, 90, 11}, {322, 64, 18}, {206, 66, 16}})
    cloud(sheet, x, y, half, cloudWhite);
  erect(sheet, balloon(0xF08838), {350, 72});
}

// --- The pictures -----------------------------------------------------------------------------------

struct Layer {
  int area;
  void (*paint)(Sheet&);
};
// From the back to the front.
constexpr Layer layers[] = {{0, heartland}, {6, festival}, {2, sea},    {3, volcanoIsle},
                            {4, desert},    {1, forest},   {5, mystic}, {7, skyIsle}};

struct Map {
  Pixmap picture{mapWidth, mapHeight};
  // Which area each pixel belongs to; 0 for none.
  Plane<int> areas{mapWidth, mapHeight};
};

const Map& wholeMap() {
  // Painted on the first call and kept, since painting eight layers is dear and paintLocked()
  // reads the map for each pixel.
  static const Map map = [] {
    Map painted;
    for (const Layer& layer : layers) {
      Sheet sheet(mapWidth, mapHeight);
      layer.paint(sheet);
      const Pixmap part = sheet.picture();
      painted.picture.stamp(part, 0, 0);
      for (int y = 0; y < mapHeight; ++y) {
        for (int x = 0; x < mapWidth; ++x) {
          // A front layer takes over the pixels it covers, so the areas match what is seen: where
          // the sky island hangs over the highland, the pixel becomes 7.
          if (!part.at(x, y).isClear()) painted.areas.set(x, y, layer.area);
        }
      }
    }
    return painted;
  }();
  return map;
}

// The area alone, as a pale veil over itself.
Pixmap paintLocked(const Order& order) {
  Pixmap part(mapWidth, mapHeight);
  for (int y = 0; y < mapHeight; ++y) {
    for (int x = 0; x < mapWidth; ++x) {
      if (wholeMap().areas.at(x, y) != order.number(0)) continue;
      const Ink ink = wholeMap().picture.at(x, y);
      // Green counts twice, as the eye sees it brightest, and the factor copies the grey into all
      // three channels: 0x80A868 gives (128 + 336 + 104) / 4 = 142, hence 0x8E8E8E.
      const Ink grey((ink.r + 2 * ink.g + ink.b) / 4 * 0x010101u);
      // The game darkens it by half, which would leave little to look forward to.
      part.set(x, y, sheer(ink.mixed(grey, 0.3f).shaded(1.5f), 0.8f));
    }
  }
  return part;
}

// The ways from one area to the next.
Pixmap paintRoutes(const Order&) {
  constexpr Point routes[][3] = {{{226, 284}, {128, 270}, {150, 150}}, {{62, 146}, {36, 160}, {42, 186}},
                                 {{112, 196}, {170, 96}, {274, 126}},  {{216, 322}, {160, 340}, {114, 330}},
                                 {{14, 276}, {-6, 170}, {10, 76}},     {{158, 58}, {176, 80}, {204, 74}}};
  Sheet sheet(mapWidth, mapHeight);
  for (const auto& [from, bend, to] : routes) {
    follow(from, bend, to, 7, [&](Point at) {
      // Dots just over open water, so a route may start and end inside an island and still breaks
      // off at its shore.
      if (waters().offshore(at.x, at.y) > 0) sheet.shine(box(at.x, at.y, 2, 2), 0xFFF0B0);
    });
  }
  return sheet.picture();
}

// What moves: surf, the volcano's smoke and fireworks.
Pixmap paintMotion(const Order& order) {
  constexpr int frames = 4;
  const int frame = order.number(0) - 1;
  Sheet sheet(mapWidth, mapHeight);
  sheet.shine(sheet.all(), [frame](Spot spot) {
    // The first test keeps the read inside the map's width. The second leaves surf off anything
    // that an area has painted, so that it doesn't break over its land or ships.
    if (spot.x >= mapWidth || wholeMap().areas.at(spot.x, spot.y) != 0) return Ink();
    return waters().breaker(wholeMap().picture, spot, frame);
  });
  smoke(sheet, {76, 168}, frame);
  firework(sheet, {58, 12}, 3 + 2 * frame, 0xF878B8);
  // Two frames ahead of the other: the radii run 7, 9, 3, 5 while the first goes 3, 5, 7, 9, so
  // one is large when the other is small.
  firework(sheet, {104, 11}, 3 + 2 * ((frame + 2) % frames), 0xFCD848);
  return sheet.picture();
}

// Three gulls, seen from above.
Pixmap paintGulls(const Order& order) {
  Pixmap flock(order.width / 2, order.height / 2);
  int beat = order.number(0);
  for (const Point gull : {Point{15, 4}, {6, 11}, {24, 13}}) {
    // Each gull is one beat further than the one before, so they don't flap in step: for number 1
    // the lifts are 0, 2 and 0. A positive lift lowers the wing tip, as rows count downwards.
    const int lift = std::array{-2, 0, 2, 0}[beat++ % 4];
    for (const int side : {-1, 1}) {
      flock.line(gull.x, gull.y, gull.x + 2 * side, gull.y - 1, whitewash);
      flock.line(gull.x + 2 * side, gull.y - 1, gull.x + 4 * side, gull.y + lift, whitewash);
    }
    flock.line(gull.x, gull.y - 1, gull.x, gull.y + 2, whitewash);
  }
  return flock;
}

Pixmap paintCloud(const Order& order) {
  Sheet sheet(order, 2);
  cloud(sheet, sheet.middle + 8, sheet.bottom - 6, 20, cloudWhite);
  cloud(sheet, sheet.middle - 4, sheet.bottom - 1, 30, cloudWhite);
  return sheet.picture();
}

// Points down at an area that is open.
Pixmap paintPin(const Order& order) {
  Sheet sheet(order, 2);
  const int x = sheet.middle - 1;
  sheet.fill(upright(x, 1, 2, 7), cylinder(lamplight, x, 2));
  // The negative height turns the point down. It starts on the shaft's last rows so that no gap
  // shows, and outlined() then draws one line round both.
  spike(sheet, x, 6, 6, -7, lamplight);
  return sheet.outlined();
}

const Painter pinPainter("world_pin", paintPin);
const Painter mapPainter("world_map", [](const Order&) { return wholeMap().picture; });
const Painter lockedPainter("world_locked", paintLocked);
const Painter routesPainter("world_routes", paintRoutes);
const Painter motionPainter("world_motion", paintMotion);
const Painter gullsPainter("world_gulls", paintGulls);
const Painter cloudPainter("world_cloud", paintCloud);

}  // namespace

}  // namespace world
