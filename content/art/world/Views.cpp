// The strips behind the guild's slots: each area's landscape at five times of day, with a stage's landmarks.
#include "world/Landmarks.h"

namespace world {

namespace {

// The rows of the kit's scenes that a strip shows, and where its ground begins.
constexpr int viewTop = 66, viewBottom = 118, skyline = 104;

// One time of day. A sky needs at least two colours, because distant() reads sky[1], and its last
// one also tints the clouds. Darkness is set apart from the colours: embers has a dark sky but
// isDark false, so it gets a sun and no lamp.
struct Hour {
  std::vector<Ink> sky;
  Ink gloom;
  bool isDark = false;
};
const Hour morning{{0x6898E0, 0x98C0E8, 0xF8E0C0}, 0xFFF4E8};
const Hour noon{{0x3880D8, 0x60B0F0, 0xB8E8F8}, 0xFFFFFF};
const Hour evening{{0x6858A8, 0xD87888, 0xFCC078}, 0xF8D0B8};
const Hour dusk{{0x28246C, 0x70388C, 0xD86878}, 0xC8B0D8, true};
const Hour night{{0x101438, 0x202868, 0x484098}, 0x98A0D8, true};
const Hour embers{{0x281028, 0x70202C, 0xE06030}, 0xE8B8A8};

void heavens(Sheet& sheet, const Hour& hour, int seed) {
  sheet.shine(sheet.all(), gradient(viewTop, skyline - 4, hour.sky));
  // The sun or moon stays near the middle of the strip: a chance of 0.5 gives column 104 + 32 =
  // 136, which is the focus.
  const int x = 104 + static_cast<int>(chance(seed, 1) * 64);
  if (hour.isDark) {
    sheet.shine(sheet.rows(viewTop, 92), specks(0xF0E8FF, 0.012f, seed));
    moon(sheet, x, 76, 5);
  } else {
    // The address is compared, not the colours. This works because View keeps a reference to the
    // constant; a copied noon would get the low sun of row 86.
    sun(sheet, x, &hour == &noon ? 74 : 86, 5, 0xFFF0C0);
  }
  sheet.scatter(7, seed, [&](int at, float luck) {
    cloud(sheet, at, 78 + static_cast<int>(luck * 12), 12, hour.sky.back().shaded(hour.isDark ? -1 : 1));
  });
}

// A colour as it looks far away at that hour.
Ink distant(Ink ink, const Hour& hour, float share) {
  // sky[1] is the middle of the three sky colours and stands for the haze. The share grows with
  // distance: forest() gives its mountains 0.45 and the nearer hills 0.3.
  return ink.shaded(hour.isDark ? -3 : 0).mixed(hour.sky[1], share);
}

void ground(Sheet& sheet, const Texture& texture, int top = skyline) {
  sheet.fill(sheet.rows(top, sheet.bottom + 2).ragged(1), texture);
}

// --- Landscapes -------------------------------------------------------------------------------------

void forest(Sheet& sheet, const Hour& hour, int seed) {
  mountains(sheet, 80, 34, distant(0x6878A8, hour, 0.45f), distant(0xF0F0FF, hour, 0.3f));
  hills(sheet, 93, 9, distant(0x488868, hour, 0.3f));
  ground(sheet, soil(0x68A850));
  // One luck chooses both the kind and the size: 0.5 makes a pine of 12 + 11 = 23 rows, 0.7 a
  // round tree, and from 0.8 on the place stays empty as a gap in the wood.
  sheet.scatter(46, seed, [&](int x, float luck) {
    if (luck < 0.55f) return pine(sheet, {x, skyline + 1}, 12 + static_cast<int>(luck * 22), 0x2E7058);
    if (luck < 0.8f) roundTree(sheet, {x, skyline + 2}, 4 + x % 3, 0x408C48);
  });
  sheet.fill(sheet.rows(112, 116).ragged(1), soil(0xC0A070));
  sheet.fill(sheet.rows(skyline + 3, 112), specks(0xFFE8A0, 0.03f, seed));
}

void sea(Sheet& sheet, const Hour& hour, int seed) {
  sheet.scatter(4, seed, [&](int x, float luck) {
    sheet.shine(oval(x, 97, 8 + luck * 14, 2 + luck * 4), distant(0x487878, hour, 0.4f));
  });
  // Covers the lower part of the ovals, whose middle lies on row 97, so that they rise out of the
  // water as islets on the horizon.
  sheet.fill(sheet.rows(96, viewBottom), gradient(96, 112, {0x3068B0, 0x38A0C8, 0x68D8D0}));
  sheet.shine(sheet.rows(97, 112), [&](Spot spot) {
    return noise(spot, 5, 1, seed) > 0.84f ? sheer(hour.sky.back(), 0.7f) : Ink();
  });
  ground(sheet, 0xE8F8F8, 111);
  ground(sheet, soil(0xF0D898), 113);
}

void ashland(Sheet& sheet, const Hour& hour, int seed) {
  mountains(sheet, 78, 40, distant(0x403048, hour, 0.35f));
  // The remainder keeps the distant volcano left of the focus, in columns 70 to 109: seed 11 gives
  // 407 % 40 = 7 and so column 77.
  erect(sheet, volcano(22), {70 + seed * 37 % 40, skyline + 1});
  spikes(sheet, 26, skyline + 1, 16, basalt.shaded(-2));
  ground(sheet, rock(basalt, 12, 4));
  sheet.shine(sheet.rows(113, 116).ragged(2), liquid(lava, lavaGlow, 7, 1));
  sheet.shine(sheet.rows(viewTop, 110), specks(0xFFA040, 0.006f, seed));
  for (int x = 10; x < sheet.right; x += 36) sheet.lamp(x, 115, 20, lava, 0.5f);
}

void desert(Sheet& sheet, const Hour& hour, int seed) {
  sheet.scatter(5, seed, [&](int x, float luck) {
    spike(sheet, x, 100, 9 + luck * 9, 10 + static_cast<int>(luck * 9), distant(sandstone, hour, 0.35f));
  });
  hills(sheet, 92, 10, distant(0xD8A060, hour, 0.15f));
  ground(sheet, soil(0xECC880));
}

void mystic(Sheet& sheet, const Hour& hour, int seed) {
  sheet.shine(sheet.rows(viewTop, skyline), [seed](Spot spot) {
    // The lower hem of the light in the sky. The row is left out of the noise, so that a whole
    // column shares one hem between rows 76 and 92.
    const float hem = 76 + noise({spot.x, 0, spot.ring}, 36, 1, seed) * 16;
    // Brightest at the hem and fainter above it, a step of 0.12 for every four rows: with the hem
    // on row 84, row 80 gets 3 - 1 = 2 steps, about 0.24.
    return spot.y > hem ? Ink() : sheer(0x68F0C0, banded(3 - (hem - spot.y) / 4, spot) * 0.12f);
  });
  hills(sheet, 92, 11, distant(0x584098, hour, 0.2f));
  sheet.scatter(9, seed,
                [&](int x, float luck) { tree(sheet, x, 20 + static_cast<int>(luck * 14), 0x382860); });
  ground(sheet, soil(0x6858A8));
  sheet.fill(sheet.rows(skyline + 2, viewBottom), patches(0x489098, 0.42f, seed));
  sheet.shine(sheet.rows(86, viewBottom), specks(0xB0FFE0, 0.008f, seed));
}

void fairground(Sheet& sheet, const Hour& hour, int seed) {
  constexpr Ink roofs[] = {0xC04840, 0x4870B8, 0xC88038};
  hills(sheet, 90, 9, distant(0x588868, hour, 0.4f));
  sheet.scatter(15, seed, [&](int x, float luck) {
    erect(sheet, cottage(roofs[x % 3], 7, 8 + static_cast<int>(luck * 7)), {x, skyline + 1});
  });
  // Pales what has been painted so far, so it must come after the houses and before the paving and
  // bunting, which belong to the foreground.
  sheet.recede(hour.sky[1], 0.35f);
  ground(sheet, paving(0xD0A8A0, skyline - 1, 9));
  // Each garland ends where the next begins, and the first starts left of the picture, so the line
  // has no gap at any width.
  for (int x = -20; x < sheet.right; x += 68) bunting(sheet, {x, viewTop}, {x + 68, viewTop});
  sheet.fill(sheet.rows(84, viewBottom), specks(0xF878B8, 0.008f, seed));
}

void cloudland(Sheet& sheet, const Hour& hour, int seed) {
  for (const int depth : {0, 1, 2}) {
    // The nearer the layer, the less sky is mixed in: 0.5, 0.3 and 0.1 by day, each 0.2 more in
    // the dark. It also lies seven rows lower and takes another seed, so that the clouds don't
    // line up.
    const Ink ink = cloudWhite.mixed(hour.sky[1], 0.5f - 0.2f * depth + (hour.isDark ? 0.2f : 0));
    sheet.scatter(13, seed + depth, [&](int x, float luck) {
      cloud(sheet, x, 103 + depth * 7 + static_cast<int>(luck * 4), 22, ink);
    });
  }
  // A floating rock under the focus, narrowing downwards from row 111. Its grass gives the sights
  // on stageFoot something to stand on.
  sheet.raise(wedge(134, 111, 44, 136, 132).ragged(2), rock(0x9880A0, 8, 5));
  sheet.fill(oval(134, 110, 45, 3).ragged(1), soil(0x90D080));
}

// --- Stages -----------------------------------------------------------------------------------------

// The game's texts and buttons leave the columns round this one free.
constexpr int focus = 136, stageFoot = 111;

struct Sight {
  Landmark landmark;
  // From the focus.
  int x = 0;
  // Subtracted from stageFoot: -4 stands on row 115, nearer to the viewer, and 12 lets a balloon
  // hang at row 99.
  int rise = 0;
};

struct View {
  void (*landscape)(Sheet&, const Hour&, int seed);
  // Must refer to one of the lasting constants above, not to a temporary, since the lists of views
  // are static.
  const Hour& hour;
  // Painted in this order, so a later sight covers an earlier one where they overlap.
  std::vector<Sight> sights;
  // Painted behind the sights.
  void (*backdrop)(Sheet&) = nullptr;
};

Landmark furniture(const std::string& name) {
  // The name is captured by copy, because the Landmark is kept in a static list long after the
  // argument is gone.
  return [=](Scene& scene, int x) { prop(scene, name, x, wallFoot); };
}

Landmark deadTree(int height) {
  return [=](Scene& scene, int x) { tree(scene, x, height, 0x706068); };
}

Landmark reef(Ink ink, int height) {
  return [=](Scene& scene, int x) { coral(scene, x, height, ink); };
}

void lavaFalls(Sheet& sheet) {
  sheet.raise(oval(focus, skyline + 2, 34, 32).ragged(3) & sheet.rows(0, wallFoot + 1), rock(basalt, 9, 7));
  for (const int x : {-12, 11}) cascade(sheet, focus + x, 82 + x / 4, 4, lava, lavaGlow);
}

void oasis(Sheet& sheet) {
  sheet.fill(oval(focus, 111, 36, 5).ragged(2), soil(0x68A850));
  sheet.fill(oval(focus, 112, 22, 3), liquid(0x38A8D0, 0xC0F0F8, 5, 1));
}

void fireworks(Sheet& sheet) {
  firework(sheet, {focus - 28, 82}, 9, 0xF878B8);
  firework(sheet, {focus + 27, 79}, 10, 0xFCD848);
  firework(sheet, {focus - 70, 86}, 7, 0x68D8F0);
}

void rainbowBridge(Sheet& sheet) {
  rainbow(sheet, {focus, stageFoot}, 36);
}

// Five stages an area.
const std::vector<View>& stages() {
  // The position is the key: paintStage() computes it from area and stage, so each area needs
  // exactly five entries in a row. It is the seed as well, so moving an entry also changes its
  // clouds and trees.
  static const std::vector<View> all = {
      {forest, morning, {{cottage(0xC04840, 14, 14)}, {icon("firewood", 16), 26, -1}}},
      {forest, noon, {{windmill}, {icon("sheep", 14), -22}, {icon("sheep", 17), 24, -2}}},
      {forest,
       evening,
       {{toadstool(signalRed, 27)}, {toadstool(0xE09048, 14), -25}, {toadstool(signalRed, 10), 23, -2}}},
      {forest, dusk, {{standingStones(0xA0A0B0)}}},
      {forest, night, {{elderTree}}},

      {sea,
       morning,
       {{palmTree(30, 7), -18, -4}, {palmTree(22, -4), 22, -4}, {icon("seashell", 13, "pink"), 2, -6}}},
      {sea, evening, {{peak(0x888098, 0x888098, 14), -14}, {peak(0x888098, 0x888098, 10), 14}, {lighthouse}}},
      {sea, noon, {{reef(0xF07888, 22)}, {reef(0xF0A860, 14), -22, -2}, {reef(0xA880D8, 16), 23, -1}}},
      {sea, dusk, {{icon("sailing_ship", 40), 6, 2}, {icon("coffer_open", 17), -26, -5}}},
      {sea, night, {{peak(0x686888, 0x686888, 20), -30, 2}, {icon("sea_serpent", 42), 4, 1}}},

      {ashland, evening, {{deadTree(36)}, {deadTree(22), 26}, {furniture("bones"), -20}}},
      {ashland, dusk, {{smithy, 8}}},
      {ashland, embers, {}, lavaFalls},
      {ashland, night, {{gate(0x484060, lava)}}},
      {ashland, embers, {{volcano(34), 12}, {icon("wyrm", 32), -20, -2}}},

      {desert, morning, {{cactus(28)}, {cactus(15), 24, -2}, {furniture("bones"), -22, -2}}},
      {desert, noon, {{palmTree(28, 5), -24}, {palmTree(22, -5), 26}}, oasis},
      {desert, evening, {{tent(0x38A0A8, 17), 14}, {icon("camel", 28), -20, -3}}},
      {desert, night, {{temple(sandstone)}, {furniture("urn"), 28}}},
      {desert, dusk, {{pyramid(15), -28, 3}, {pyramid(33), 4}}},

      {mystic,
       dusk,
       {{toadstool(0x48C8C8, 28)}, {toadstool(0xF068A8, 16), 26}, {toadstool(0xA078E8, 12), -24, -2}}},
      {mystic,
       night,
       {{crystalCluster(0x70C8F8, 34)},
        {crystalCluster(0xE088F0, 18), -26, -2},
        {crystalCluster(0xE088F0, 14), 26, -3}}},
      {mystic, dusk, {{standingStones(0x9888D0)}}},
      {mystic, night, {{gate(0xB8B0D8, 0x58B8F0)}}},
      {mystic, dusk, {{wizardTower, 0, -2}, {crystalCluster(0x70C8F8, 14), 22, -2}}},

      {fairground, morning, {{stall(signalRed), -22}, {stall(0x48A858), 0, -2}, {stall(0x5070D8), 22}}},
      {fairground, noon, {{carousel, 0, -1}}},
      {fairground, evening, {{tent(signalRed, 26), 0, -2}}},
      {fairground, dusk, {{ferrisWheel, 0, -2}, {stall(0xA060D0), -28, -2}}},
      {fairground, night, {{castle(0xF8D8D8, 0xD84888), 0, -1}}, fireworks},

      {cloudland,
       morning,
       {{icon("sheep", 22), -14}, {icon("sheep", 17), 8, 1}, {icon("fruit_tree", 26), 28, 1}}},
      {cloudland,
       noon,
       {{cottage(0x4890E0, 9, 10), 2}, {balloon(signalRed), -22, 12}, {balloon(0x48A858), 26, 16}}},
      {cloudland, morning, {{icon("coffer_open", 19)}}, rainbowBridge},
      {cloudland, evening, {{temple(0xF0E8F0)}}},
      {cloudland, dusk, {{castle(0xF0E8F0, 0x4890E0)}}},
  };
  return all;
}

// A dark edge with round corners.
Pixmap framed(Pixmap view) {
  const int right = view.width() - 1, bottom = view.height() - 1;
  for (int y = 0; y <= bottom; ++y) {
    for (int x = 0; x <= right; ++x) {
      const int across = std::min(x, right - x), down = std::min(y, bottom - y);
      // In each corner (0,0), (1,0) and (0,1) become clear. The dark line then runs over (1,1),
      // where the sum is 2, and so closes round the corner.
      if (across + down < 2) {
        view.set(x, y, {});
      } else if (across == 0 || down == 0 || across + down == 2) {
        view.set(x, y, darkness);
      }
    }
  }
  return view;
}

Pixmap paintView(const Order& order, const View& view, int seed) {
  Look look = home::daylight;
  look.gloom = view.hour.gloom;
  // Painted with the rows above the strip included, so that the landscapes can use the row numbers
  // of whole scenes; cutOut() drops the first 66 rows at the end.
  Sheet sheet(order.width, viewTop + order.height, look);
  heavens(sheet, view.hour, seed);
  view.landscape(sheet, view.hour, seed);
  if (view.backdrop) view.backdrop(sheet);
  for (const Sight& sight : view.sights)
    erect(sheet, sight.landmark, {focus + sight.x, stageFoot - sight.rise});
  if (view.hour.isDark) sheet.lamp(focus, skyline - 4, 44, 0xFFE0B0, 0.6f);
  return framed(cutOut(sheet.picture(), 0, viewTop, order.width, order.height));
}

// The lists are the area and the stage.
Pixmap paintStage(const Order& order) {
  constexpr int stagesOfAnArea = 5;
  // Both numbers count from 1. Area 3, stage 2 gives 2 * 5 + 2 - 1 = 11, the smithy. at() throws
  // when the index lies outside the list.
  const int index = (order.number(0) - 1) * stagesOfAnArea + order.number(1) - 1;
  return paintView(order, stages().at(index), index);
}

// --- Where parties wait -----------------------------------------------------------------------------

// A meadow without trees close by, before which small figures can be seen.
void green(Sheet& sheet, const Hour& hour, int seed) {
  mountains(sheet, 78, 38, distant(0x6878A8, hour, 0.5f), distant(0xF0F0FF, hour, 0.35f));
  hills(sheet, 92, 9, distant(0x589868, hour, 0.35f));
  sheet.scatter(30, seed, [&](int x, float luck) {
    pine(sheet, {x, skyline}, 7 + static_cast<int>(luck * 7), distant(0x387860, hour, 0.25f));
  });
  ground(sheet, soil(0x68A850));
  ground(sheet, soil(0xC0A070), 112);
}

void campfire(Sheet& sheet) {
  const int x = focus - 20;
  flame(sheet, x, stageFoot, 3);
  sheet.fill(upright(x, stageFoot, 4, stageFoot + 2), timber.shaded(-1));
}

// The word names the view.
Pixmap paintCamp(const Order& order) {
  static const std::map<std::string, View> camps = {
      {"meadow", {green, evening, {}}},
      {"empty", {green, night, {}}},
      {"friends", {green, dusk, {{tent(0xA060D0, 16), 14}, {tent(0x38A0A8, 11), -52}}, campfire}},
      {"road", {green, evening, {{icon("signpost", 24), 10}}}},
  };
  // The length of the name serves as the seed. It is 6, 5, 7 and 4 for the four camps, so each
  // gets another sky. at() throws for an unknown or absent word.
  return paintView(order, camps.at(order.words.at(0)), static_cast<int>(order.words.at(0).size()));
}

const Painter stagePainter("world_stage", paintStage);
const Painter campPainter("world_camp", paintCamp);

}  // namespace

}  // namespace world
