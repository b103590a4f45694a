// The offers' pictures are low, so all that matters in these views lies between row 60 and the floor.
#include "offers/Views.h"

#include <cctype>
#include <map>
#include <mutex>

#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace offers {

namespace {

using namespace places;

constexpr int bays = 3;
constexpr Look outdoors{0xC8A0A8, 0xC84048, 0xFFB050, 0xF0E8F8},
    indoors{0x70608C, 0xA02C48, 0xFFB050, 0x9C90B8};
constexpr Ink bark = 0x7A5040;

// --- Under the sky --------------------------------------------------------------------------------

// The title's tower on the horizon.
void farTower(Scene& scene, int middle) {
  constexpr int storey = 9;
  // Nine rows are an odd step, so bottom is odd after every second storey, and there the tower
  // narrows by one until half is 4.
  for (int bottom = wallFoot, half = 8; bottom > 0; bottom -= storey, half -= half > 4 && bottom % 2) {
    scene.fill(upright(middle, bottom - storey, half, bottom), cylinder(scene.look.stone, middle, half));
    scene.fill(upright(middle, bottom - storey, half + 1, bottom - storey + 1),
               cylinder(scene.look.stone.shaded(1), middle, half + 1));
    // The shadow falls just under the ledge, which is a pixel wider than the wall on either side.
    scene.shade(upright(middle, bottom - storey + 1, half, bottom - storey + 2), -1.2f);
    for (const int side : {-3, 2})
      scene.shine(box(middle + side, bottom - 5, 2, 3), chance(bottom, side) < 0.6f ? 0xFFD870 : 0x382858);
  }
}

// The fields are filled by position. The sky needs at least one colour, because landscape also
// uses its last one to make the distance recede.
struct Country {
  std::vector<Ink> sky;
  Ink clouds, peaks, hills, ground;
  // Where the tower stands.
  int tower = 140;
};

// Paints from back to front. addToSky runs before the clouds and the mountains, so a sun or moon
// lies behind them. recede comes after the tower and before the hills, which leaves the hills and
// the ground in their full colours.
void landscape(Scene& scene, const Country& country, const std::function<void()>& addToSky) {
  scene.shine(scene.all(), gradient(54, wallFoot - 8, country.sky));
  addToSky();
  scene.scatter(7, 4, [&](int x, float luck) {
    cloud(scene, x, 72 + static_cast<int>(luck * 14), 13, country.clouds);
  });
  mountains(scene, 84, 24, country.peaks, country.peaks.shaded(4));
  farTower(scene, country.tower);
  scene.recede(country.sky.back(), 0.15f);
  hills(scene, 98, 10, country.hills);
  scene.fill(scene.rows(wallFoot + 2, sceneHeight), soil(country.ground));
  scene.scatter(110, 1, [&](int x, float luck) {
    spike(scene, x, wallFoot + 3, 1.5f, 2 + static_cast<int>(luck * 3), country.ground);
  });
}

void grove(Scene& scene, Ink leaves, Ink others) {
  // Both pairs of columns add up to 220, so the trees frame a view centred on column 110.
  for (const int x : {44, 176}) tree(scene, x, 27, bark, others);
  for (const int x : {14, 206}) {
    tree(scene, x, 46, bark, leaves);
    foliage(scene, x + 6, wallFoot + 1, 9, 2, others.shaded(-1));
  }
}

void flowers(Scene& scene, Ink petals, int seed) {
  // Spring scatters two colours at the same spacing, so it passes different seeds to keep them
  // from falling on the same spots.
  scene.scatter(30, seed, [&](int x, float luck) {
    const int y = wallFoot + 4 + static_cast<int>(luck * 16);
    // Without two opposite corners the blossom looks turned rather than square.
    scene.fill(oval(x, y, 1, 1) - box(x - 1, y - 1, 1, 1) - box(x + 1, y + 1, 1, 1), petals);
    scene.fill(box(x, y, 1, 1), 0xF8C838);
  });
}

void fir(Scene& scene, int x, int height, Ink needles, Ink tips) {
  constexpr int tiers = 4;
  for (int tier = 0; tier < tiers; ++tier) {
    // The tiers go from the lowest to the highest, each over the one before. At height 30 the
    // bases rise by 6 and each tier is 12 tall, so the top lies 3 * 6 + 12 = 30 above the foot.
    const int base = wallFoot + 3 - tier * height / 5, tall = height * 2 / 5;
    const float half = height * (0.3f - tier * 0.05f);
    spike(scene, x, base, half, tall, needles);
    // Starting a third higher at two thirds of the size, the tip ends at the same point as its
    // tier.
    spike(scene, x, base - tall / 3, half * 2 / 3, tall * 2 / 3, tips);
  }
}

void spring(Scene& scene) {
  landscape(scene, {{0x4878D0, 0x78B0E8, 0xF0D0E0}, 0xF0E8F8, 0x8088C8, 0x58A068, 0x70B858}, [] {});
  grove(scene, 0xF8A0C0, 0xF8C8D8);
  flowers(scene, 0xFFF0F0, 2);
  flowers(scene, 0xF888B0, 3);
  scene.shine(scene.rows(60, floorEdge), specks(0xFFD8E8, 0.006f));
}

void summer(Scene& scene) {
  constexpr int horizon = 96;
  scene.shine(scene.all(), gradient(54, horizon, {0x2868D8, 0x48A8F0, 0xB0E8F8}));
  sun(scene, 166, 74, 7, 0xFFF0A0);
  for (const int x : {60, 112, 200}) cloud(scene, x, 76 + x % 17, 13, 0xF0F0FF);
  farTower(scene, 140);
  scene.recede(0xB0E8F8, 0.25f);
  // The island comes before the water, which is painted over whatever reaches below the horizon.
  blob(scene, 140, horizon + 1, 19, 4, 0x58A068);
  scene.shine(scene.rows(horizon, wallFoot + 4), liquid(0x2080C8, 0x60D0E8, 9, 1));
  const Area beach = scene.rows(wallFoot - 1, sceneHeight).ragged(2);
  // The foam is the beach moved up by two rows. The sand is filled in afterwards and leaves just a
  // bright fringe along the ragged edge.
  scene.shine(beach.moved(0, -2), 0xE8F8FF);
  scene.fill(beach, soil(0xF0CC88));
  palm(scene, 10, 32, 10);
  palm(scene, 210, 28, -10);
}

void autumn(Scene& scene) {
  landscape(scene, {{0x583888, 0xC85870, 0xF8B060}, 0xF0A090, 0x784878, 0x985038, 0xA87838},
            [&] { sun(scene, 104, 86, 11, 0xFFE098); });
  grove(scene, 0xE86828, 0xF0B030);
  for (const Ink leaf : {0xD84828, 0xF8C040}) {
    // leaf.g differs between the two colours, which gives specks a different last argument for
    // each. Leaves lie more thickly on the ground than in the air.
    scene.fill(scene.rows(wallFoot, floorEdge), specks(leaf, 0.04f, leaf.g));
    scene.fill(scene.rows(60, wallFoot), specks(leaf, 0.003f, leaf.g));
  }
}

void winter(Scene& scene) {
  constexpr Ink snow = 0xC8D8F8;
  landscape(scene, {{0x141848, 0x284088, 0x6080C0}, 0x5870B0, 0x485898, 0x8098D0, snow},
            [&] { moon(scene, 108, 73, 7); });
  // Heights grow with the square of the distance from column 110: 42 gives 20 + 4624 / 420 = 31,
  // and 213 gives 45. The order runs outwards, so the tall firs are painted over the smaller ones.
  for (const int x : {42, 180, 26, 196, 8, 213})
    fir(scene, x, 20 + std::abs(x - 110) * std::abs(x - 110) / 420, 0x286868, snow);
  scene.shine(scene.rows(0, floorEdge), specks(0xFFFFFF, 0.014f));
}

void dawn(Scene& scene) {
  landscape(scene, {{0x183868, 0x287890, 0xE8C888}, 0x88B8C0, 0x386080, 0x306858, 0x488850, 226},
            [&] { sun(scene, 184, 88, 10, 0xFFF0B0); });
  flowers(scene, 0xFFF0F0, 2);
}

void dusk(Scene& scene) {
  landscape(scene, {{0x141840, 0x482C7C, 0xA84878, 0xF08860}, 0x9A60A8, 0x4C3474, 0x302458, 0x3C6850, 226},
            [&] {
              scene.shine(scene.rows(0, 76), specks(0xD8D0F0, 0.008f));
              moon(scene, 200, 72, 8);
            });
  // The remainder varies the heights between 16 and 28: column 31 gives 22 and column 118 gives
  // 28.
  for (const int x : {6, 20, 31, 118, 130, 250, 262}) fir(scene, x, 16 + x % 7 * 2, 0x203848, 0x2C5050);
}

// --- Indoors --------------------------------------------------------------------------------------

void vault(Scene& scene) {
  const Ink stone = scene.look.stone;
  scene.fill(scene.rows(0, wallFoot), masonry(stone, 13, 6));
  stoneFloor(scene, stone.shaded(1));
  // One niche to a bay, with a pillar half a bay further on. The arch comes first, and then its
  // inside is darkened.
  for (int x = middleOf(0); x < scene.width(); x += bay) {
    const Arch niche{x, 66, 28, wallFoot};
    archStones(scene, niche, brass.shaded(-1));
    scene.shade(niche.area(), -2.5f);
    pillar(scene, x + bay / 2, 4, 40, stone.shaded(1));
    for (const int side : {-1, 1}) {
      torch(scene, x + side * 40, 88);
      prop(scene, "hoard", x + side * 30, wallFoot + 3);
    }
  }
}

Texture folds(Ink cloth) {
  return [ramp = Ramp(cloth)](Spot spot) {
    // The noise bends the wave so that the folds don't run straight. Rounding leaves five tones,
    // from -1.2 to 1.2 in steps of 0.6.
    return ramp(std::round(std::sin(spot.x * 0.8f + noise(spot, 9, 40) * 3) * 1.6f) * 0.6f);
  };
}

// A stage in the middle of the panorama, between gathered curtains.
void theatre(Scene& scene) {
  constexpr int middle = middleOf(1), valance = 30, tie = 84;
  const Ink cloth = scene.look.cloth;
  scene.fill(scene.rows(0, wallFoot), folds(0x403880));
  scene.shine(scene.rows(0, wallFoot - 8), specks(0xE8C878, 0.004f));
  floorOn(scene, paving(timber.shaded(1), wallFoot, 9), brass.shaded(-1), planks(timber.shaded(-2), 7));
  for (const int side : {-1, 1}) {
    const int mirror = middle + side * 92;
    const Arch glass{mirror, 52, 13, wallFoot - 4};
    archStones(scene, glass, brass, 3);
    scene.raise(upright(mirror, glass.bottom, 17, wallFoot + 1), brass);
    scene.shine(glass.area(),
                [](Spot spot) { return Ink(0x485898).shaded((spot.x + spot.y) % 23 < 4 ? 1 : 0); });
    scene.lamp(mirror, 84, 40, scene.look.flame, 0.5f);

    Area curtain = upright(middle + side * 54, 0, 18, wallFoot + 5);
    // Replaces the area's form with the outline of a gathered curtain. The lambda captures
    // nothing, so middle, valance and tie have to stay constexpr.
    curtain.form = [](int x, int y) {
      const float gathered =
          y < tie ? std::pow(std::max(y - valance, 0) / float{tie - valance}, 2.0f) : 1 - (y - tie) / 70.0f;
      // The distance from the middle serves both curtains. The inner edge is 38 out at the
      // valance, 43.25 at row 57 and 59 at the tie, then swings back towards the stage below it.
      const int out = std::abs(x - middle);
      return out > 38 + 21 * gathered && out < 69;
    };
    scene.raise(curtain, folds(cloth));
    scene.raise(upright(middle + side * 63, tie - 1, 5, tie + 2), brass.shaded(1));
  }
  // The remainder as a start makes one swag hang exactly in the middle. Swags are 26 apart but
  // reach 16 to either side, so they overlap.
  for (int x = middle % 26; x < scene.width(); x += 26) {
    scene.raise(oval(x, valance - 4, 16, 11), brass);
    // The cloth lies two rows higher than the brass, which leaves a brass hem below it.
    scene.fill(oval(x, valance - 6, 16, 11), cloth);
    for (const int fold : {4, 8})
      scene.shade(oval(x, valance - 6, 6 + fold, fold) - oval(x, valance - 7, 6 + fold, fold), -1.2f);
  }
  scene.fill(scene.rows(0, valance - 8), folds(cloth));
  // The beam is cut to the rows below the valance, so that it doesn't brighten the swags.
  scene.fill(wedge(middle, groundLine, 36, middle, -10) & scene.rows(valance + 8, groundLine),
             sheer(0xFFE8C0, 0.12f));
  scene.fill(oval(middle, groundLine, 36, 6), sheer(0xFFE8C0, 0.25f));
  scene.lamp(middle, 92, 76, 0xFFD8A0, 0.8f);
}

const std::map<std::string, std::pair<void (*)(Scene&), Look>> ownViews = {
    {"spring", {spring, outdoors}}, {"summer", {summer, outdoors}}, {"autumn", {autumn, outdoors}},
    {"winter", {winter, outdoors}}, {"dawn", {dawn, outdoors}},     {"dusk", {dusk, outdoors}},
    {"vault", {vault, indoors}},    {"theatre", {theatre, indoors}}};

Pixmap paintView(const std::string& name) {
  if (std::isdigit(name[0]) || name == "feast") {
    const bool isFeast = name == "feast";
    // Only "feast" and "1" are four bays wide. The feast is the tower's "1" with "2" as its second
    // word, while "2" passes "2", "1", "1" at three bays.
    const int width = (isFeast || name == "1" ? 4 : 3) * bay;
    return Painter::paint("tower",
                          {width, sceneHeight, {isFeast ? "1" : name, isFeast ? "2" : "1", "1"}, {}});
  }
  if (name == "prison" || name == "hell")
    return Painter::paint("prison",
                          {2 * bay, sceneHeight, {}, {"corridor", name == "hell" ? name : "plain"}});
  // An unknown name ends here with std::out_of_range.
  const auto& [paint, look] = ownViews.at(name);
  Scene scene(bays, look);
  paint(scene);
  return scene.lit();
}

}  // namespace

const Pixmap& view(const std::string& name) {
  static std::mutex guard;
  static std::map<std::string, Pixmap> painted;
  // The lock is held while painting, so a second caller waits instead of painting the same view
  // again. paintView must therefore not call view, as the mutex isn't recursive.
  const std::lock_guard lock(guard);
  if (!painted.contains(name)) painted.emplace(name, paintView(name));
  // A std::map doesn't move its entries, so the reference stays valid when further views are
  // added. If painting throws, nothing is stored and the next call tries again.
  return painted.at(name);
}

}  // namespace offers
