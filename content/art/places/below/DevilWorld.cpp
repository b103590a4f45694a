// The lands below the tower, from its roots down to the Devil King's hall. Each takes two bays.
#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

constexpr Ink lava = 0xC03018, embers = 0xFFA838;

// The rock that is the sky down here.
void roof(Scene& scene) {
  // The spikes go first, so that the rock laid over them hides where they begin. The band starts
  // at row -8 because ragged(4) lets its edges wander by up to 4 rows: the upper one stays out of
  // the picture, the lower one runs between rows 16 and 24. Paint the roof after whatever hangs
  // from it, to cover the upper ends.
  spikes(scene, 26, 18, -28, scene.look.stone);
  scene.raise(scene.rows(-8, 20).ragged(4), rock(scene.look.stone, 15, 9));
}

void glowingAir(Scene& scene, Ink glow) {
  scene.shine(scene.all(), gradient(16, wallFoot - 8, {darkness, glow.shaded(-4), glow}));
}

void lavaLake(Scene& scene, int top) {
  scene.shine(scene.rows(top, wallFoot), liquid(lava.shaded(-1), embers.shaded(-1), 11, 1.5f));
  scene.scatter(4, top, [&](int x, float) { scene.lamp(x, wallFoot, 44, lava, 0.6f); });
}

void towerRoots(Scene& scene) {
  glowingAir(scene, 0xA83830);
  mountains(scene, 66, 26, 0x481C34);
  lavaLake(scene, 101);
  earthFloor(scene, 0x6A4C54, scene.look.stone);
  for (const int x : {20, 128}) {
    for (const int reach : {-34, 36, -14, 16}) {
      // Each root is two limbs that meet at a knee, both 4 thick there. The further it reaches,
      // the higher the knee: x = 20 and reach = 36 give {38, 46} and a foot at column 56, while
      // reach = -14 puts the knee at row 57.
      const Point knee{x + reach / 2, 64 - std::abs(reach) / 2};
      limb(scene, knee, {x + reach * 3 / 2, knee.y + 12}, {x + reach, wallFoot + 2}, 4, 1, timber);
      limb(scene, {x + reach / 4, 6}, {x - reach / 4, 40}, knee, 7, 4, timber);
    }
    lantern(scene, x + 52, 54);
  }
  roof(scene);
  prop(scene, "bones", 84);
}

void frozenLake(Scene& scene) {
  constexpr Ink ice = 0x78B8E0;
  cavern(scene, 0x284878);
  scene.shine(scene.rows(96, wallFoot), liquid(0x305888, 0x6090B8, 18, 1));
  cascade(scene, 150, 12, 9, 0x305888, 0x70A8D0);
  earthFloor(scene, 0x98B0D8, scene.look.stone);
  scene.scatter(5, 1, [&](int x, float luck) {
    crystals(scene, x, wallFoot + 2, 14 + static_cast<int>(luck * 30), ice);
  });
  roof(scene);
  spikes(scene, 30, 20, -20, ice);
  prop(scene, "snowman", 76);
}

// A stem that curls up from the ground, with thorns to either side and a rose at its end.
void briar(Scene& scene, int x, int height, int side) {
  constexpr int joints = 16;
  std::vector<Point> stem{{x, wallFoot}};
  for (int i = 0; i < joints; ++i) {
    // For side = 1 the angle from upright runs from -0.4 at the first joint through nearly 0 at i
    // = 4 to about 4.96 at the last, so the stem leans away, swings over and curls in. The joints
    // shrink from 0.14 to 0.065 of the height, which tightens the curl.
    const float angle = side * (i * i / 42.0f - 0.4f), length = height * (0.14f - i * 0.005f);
    const Point from = stem.back(),
                step{static_cast<int>(std::sin(angle) * length), static_cast<int>(-std::cos(angle) * length)};
    stem.push_back({from.x + step.x, from.y + step.y});
    // The thorn is the joint's own step turned by a quarter, to the other side each time. The stem
    // waits for a second loop so that it covers the thorns' roots.
    const int out = i % 2 ? 1 : -1;
    limb(scene, from, from, {from.x + out * step.y, from.y - out * step.x}, 2, 0.2f, bone.shaded(-1));
  }
  // Each joint ends as thick as the next one begins, 3.4 - 0.15 = 3.25, and the last ends at 1.
  // The stem holds 17 points, so stem[i + 1] exists throughout.
  for (int i = 0; i < joints; ++i)
    limb(scene, stem[i], stem[i], stem[i + 1], 3.4f - i * 0.15f, 3.25f - i * 0.15f, 0x6A8850);
  const Point rose = stem.back();
  for (const int size : {5, 3, 1}) scene.raise(oval(rose.x, rose.y, size, size), scene.look.cloth);
  scene.lamp(rose.x, rose.y, 30, scene.look.flame, 0.5f);
}

void thornThicket(Scene& scene) {
  glowingAir(scene, 0x884070);
  for (const int depth : {0, 1}) {
    // Only the eight briars of depth 0 are there when this runs; the four nearer ones come after
    // it and keep their colours.
    if (depth > 0) scene.recede(0x482450, 0.65f);
    scene.scatter(8 - depth * 4, depth, [&](int x, float luck) {
      briar(scene, x, 44 + static_cast<int>(luck * 30), x % 2 ? 1 : -1);
    });
  }
  earthFloor(scene, 0x645068, scene.look.stone);
  scene.scatter(7, 3, [&](int x, float) { fern(scene, x, wallFoot + 3, 11, 0x6A8850); });
  roof(scene);
}

// A bolt that forks, and gets thinner with each fork.
void lightning(Scene& scene, Point from, int joints, int drift, float thick) {
  for (int i = 0; i < joints; ++i) {
    const float luck = chance(from.x, from.y);
    const Point to{from.x + drift + static_cast<int>(luck * 7) * (i % 2 ? 1 : -1),
                   from.y + 4 + static_cast<int>(luck * 6)};
    limb(scene, from, from, to, thick, thick, 0xFFF0B0);
    // A fork has a thickness of 0.4, so it fails this test and can't fork again, which ends the
    // recursion. A bolt of 10 joints forks after i = 1, 4 and 7, to the right, left and right.
    if (thick > 0.5f && i % 3 == 1) lightning(scene, to, 3, i % 2 ? 4 : -4, 0.4f);
    from = to;
  }
}

void borderWall(Scene& scene) {
  const Ink stone = scene.look.stone;
  glowingAir(scene, 0xE06038);
  spikes(scene, 12, 70, 46, stone.shaded(-3));
  for (int x = 0; x < scene.width(); x += bay / 9) spike(scene, x, 58, 3, 10, iron);
  scene.raise(scene.rows(58, wallFoot), masonry(stone, 14, 7));
  cornice(scene, 57, stone.shaded(0.7f));
  stairway(scene, {middleOf(1), 68, 20, wallFoot}, lava);
  prop(scene, "beast", middleOf(1), 68);
  for (const int side : {-20, 20}) banner(scene, middleOf(0) + side, 64, 32, "skull");
  stoneFloor(scene, stone.shaded(0.5f));
  pillars(scene, 10, 38, stone.shaded(0.5f));
  // pillars() has just put a pillar at each of these columns, with its top at row 38. The spike
  // crowns it and the torch hangs on its front, so both must come later.
  for (const int x : {0, bay}) {
    spike(scene, x, 37, 14, 22, scene.look.cloth);
    torch(scene, x, 72);
  }
}

void stormCrags(Scene& scene) {
  glowingAir(scene, 0x484888);
  for (const int x : {46, 158}) {
    lightning(scene, {x, 28}, 10, 0, 0.7f);
    for (const int y : {44, 74}) scene.lamp(x, y, 36, scene.look.flame);
  }
  mountains(scene, 78, 20, 0x282850);
  for (const int depth : {1, 0})
    scene.scatter(8, depth, [&](int x, float luck) {
      cloud(scene, x, 24 + depth * 10 + static_cast<int>(luck * 6), 26, depth ? 0x484070 : 0x302C58);
    });
  spikes(scene, 9, wallFoot, 44, scene.look.stone);
  earthFloor(scene, 0x686888, scene.look.stone);
  crystals(scene, 104, wallFoot + 2, 20, scene.look.flame);
}

void poisonSwamp(Scene& scene) {
  constexpr Ink slime = 0x68B038, haze = 0x34543A;
  glowingAir(scene, 0x588048);
  scene.scatter(6, 1, [&](int x, float luck) { tree(scene, x, 50 + static_cast<int>(luck * 20), darkness); });
  scene.recede(haze, 0.5f);
  scene.shine(scene.rows(98, wallFoot), liquid(slime.shaded(-4), slime, 9, 1.5f));
  earthFloor(scene, 0x586048, scene.look.stone);
  for (const int x : {30, 146}) {
    tree(scene, x, 76, timber.shaded(-1));
    mushroom(scene, x + 38, 18, 10, 0xA860C8);
    flame(scene, x + 64, 76, 2);
  }
  scene.scatter(14, 2, [&](int x, float luck) {
    vine(scene, x, 14, 34 + static_cast<int>(luck * 26), slime.shaded(-1));
  });
  roof(scene);
}

void boneDesert(Scene& scene) {
  glowingAir(scene, 0xB87048);
  hills(scene, 78, 14, 0x6A3C44);
  hills(scene, 92, 12, 0x84504A);
  earthFloor(scene, 0xB08868, scene.look.stone);
  for (int rib = 0; rib < 7; ++rib) {
    // For rib = 0, 2 and 6 the top lies at rows 50, 42 and 74, so the back is highest at the third
    // rib and sinks towards the last. The darker far rib goes first, then the near one, and the
    // vertebra last, over the ends of both.
    const int x = 30 + rib * 17, top = 42 + (rib - 2) * (rib - 2) * 2;
    limb(scene, {x + 4, top}, {x + 22, top + 16}, {x + 12, wallFoot - 4}, 2, 1, bone.shaded(-3));
    limb(scene, {x, top}, {x - 20, top + 18}, {x - 6, wallFoot + 1}, 3, 1.5f, bone);
    spike(scene, x + 2, top, 3, 11, bone);
    blob(scene, x + 3, top, 9, 4, bone);
  }
  prop(scene, "beast", 178);
  brazier(scene, 206);
  scene.lamp(90, 46, 60, scene.look.flame, 0.5f);
  roof(scene);
}

void fireFalls(Scene& scene) {
  cavern(scene, 0x681C24);
  for (const int x : {34, 96, 168}) cascade(scene, x, 6, 3 + x % 5, lava, embers);
  lavaLake(scene, 97);
  spikes(scene, 8, wallFoot, 40, scene.look.stone);
  stoneFloor(scene, 0x685058, 14);
  for (const int x : {64, 136}) {
    chain(scene, x, 10, 30 + x / 6);
    prop(scene, "cage", x, 46 + x / 6);
  }
  roof(scene);
}

void watchingDark(Scene& scene) {
  cavern(scene, 0x301850);
  int eyes = 0;
  scene.scatter(8, 1, [&](int x, float luck) {
    const int y = 42 + eyes++ % 2 * 20 + x % 9, size = 5 + static_cast<int>(luck * 8);
    // The lens where two ovals overlap. For size = 8 they are centred on rows y - 4 and y + 4 and
    // share 17 columns by 9 rows.
    const Area eye = oval(x, y - size / 2, size * 1.2f, size) & oval(x, y + size / 2, size * 1.2f, size);
    // One row higher than the eye, so that a dark lid is left above it once the eye is painted.
    scene.shine(eye.moved(0, -1), darkness);
    scene.shine(eye, 0x9878A8);
    scene.shine(oval(x - 1, y, size / 2.0f, size / 2.0f) & eye, 0xC03868);
    scene.shine(oval(x - 1, y, size / 9.0f, size / 2.5f), darkness);
  });
  scene.scatter(6, 2, [&](int x, float luck) {
    const int curl = x % 2 ? 22 : -22;
    limb(scene, {x, wallFoot}, {x + curl, 84}, {x - curl / 4, 78 - static_cast<int>(luck * 24)}, 5, 0.5f,
         0x8850A8);
    scene.lamp(x, 96, 28, scene.look.flame, 0.5f);
  });
  earthFloor(scene, 0x584078, scene.look.stone);
  roof(scene);
}

void kingsHall(Scene& scene) {
  const Ink stone = scene.look.stone;
  glowingAir(scene, 0xB83828);
  for (int x = 10; x < scene.width(); x += 22) pillar(scene, x, 2, 44, stone, 100);
  lavaLake(scene, 99);
  // What is painted up to here becomes the view through the arches. The wall then covers it down
  // to wallFoot, and opening() shows it again, so anything that belongs outside has to come before
  // this line.
  const Texture view = scene.recede(0x601828, 0.3f);
  scene.fill(scene.rows(0, wallFoot), masonry(stone, 20, 10));
  for (const int x : {middleOf(0), middleOf(1)}) {
    const Arch arch{x, 30, 29, wallFoot, Arch::POINTED};
    opening(scene, arch, view);
    archStones(scene, arch, brass, 2);
    prop(scene, "hoard", x + 12, wallFoot);
  }
  stoneFloor(scene, stone.shaded(1), 30);
  pillars(scene, 8, 16, stone.shaded(1));
  for (const int x : {0, bay}) {
    prop(scene, "beast", x, 58);
    brazier(scene, x);
  }
}

struct Land {
  void (*paint)(Scene&) = nullptr;
  Look look;
};
// The place in this list is the number of the land, so an entry put in the middle renumbers those
// after it.
constexpr Land lands[] = {
    {towerRoots, {0x583848, 0x982838, 0xFF9040, 0x987890, nightDrapes}},
    {frozenLake, {0x405888, 0x384898, 0x78C8F0, 0x8088B8, nightDrapes}},
    {thornThicket, {0x503858, 0xE84868, 0xFF80A0, 0x9080A8, pineDrapes}},
    {borderWall, {0x685060, 0xA02838, 0xFF8838, 0x907898}},
    {stormCrags, {0x505078, 0x484898, 0xF0E078, 0x8888B8, pineDrapes}},
    {poisonSwamp, {0x404C48, 0x587830, 0x98F058, 0x809498, nightDrapes}},
    {boneDesert, {0x684848, 0x984830, 0xFFA850, 0x988094}},
    {fireFalls, {0x483040, 0x982828, 0xFF8030, 0x987080}},
    {watchingDark, {0x403060, 0x782888, 0xE070E0, 0x8878B0}},
    {kingsHall, {0x483850, 0xA02038, 0xFF7840, 0x907890, nightDrapes}},
};

// Lands count from 1.
Scene land(int number) {
  // Numbers out of range get the nearest land: 0 gives the first, 11 the tenth. The type is
  // spelled out because std::size() doesn't return an int, and std::clamp wants all three alike.
  const Land& chosen = lands[std::clamp<int>(number, 1, std::size(lands)) - 1];
  Scene scene(2, chosen.look);
  chosen.paint(scene);
  return scene;
}

// The lists are the land, and 2 for a boss's floor.
const Painter mapPainter("devil_land", [](const Order& order) {
  // The row of the picture on which groundLine comes to lie; the cut starts that many rows above
  // it.
  constexpr int groundInMap = 111;
  Scene scene = land(order.number(0));
  if (order.number(1) == 2) addLair(scene);
  return cutOut(scene.litForFight(), 0, groundLine - groundInMap, order.width, order.height);
});

// The word is the land where the pet is at home.
const Painter homePainter("devil_pet_home", [](const Order& order) {
  constexpr int groundInMap = 60;
  // A word that isn't a number makes std::stoi throw, while a number out of range is clamped by
  // land().
  return cutOut(land(std::stoi(order.words.at(0))).litForFight(), 0, groundLine - groundInMap, order.width,
                order.height);
});

}  // namespace

}  // namespace places
