// Where the raid's dragons live: "paint raid_lair". The line's list is the kind of dragon.
#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace places {

namespace {

constexpr int nestX = 112, nestY = 138;

void air(Scene& scene, Ink glow) {
  // The middle tone is derived from the glow, so one ink sets the whole sky.
  scene.shine(scene.all(), gradient(8, wallFoot - 6, {darkness, glow.shaded(-4), glow}));
}

void roof(Scene& scene) {
  // The minus makes the spikes hang, where rift passes a positive length to let them rise. The
  // rock comes next and covers their roots.
  spikes(scene, 24, 14, -30, scene.look.stone);
  scene.raise(scene.rows(-8, 16).ragged(4), rock(scene.look.stone, 15, 9));
}

void ground(Scene& scene, Ink surface) {
  scene.raise(scene.rows(wallFoot + 2, sceneHeight + 8).ragged(2), rock(surface, 26, 7));
}

void volcano(Scene& scene) {
  constexpr Ink lava = 0xE04818, bright = 0xFFB040;
  air(scene, 0x902C30);
  mountains(scene, 58, 30, 0x401830);
  cascade(scene, 48, 10, 5, lava, bright);
  // The lava reaches four rows below the start of the ground, which is drawn over it, so the
  // ragged edge shows lava in its gaps.
  scene.shine(scene.rows(100, wallFoot + 6), liquid(lava, bright, 11, 1.5f));
  ground(scene, 0x5C4050);
  roof(scene);
  prop(scene, "bones", 22, 150);
}

void swamp(Scene& scene) {
  air(scene, 0x6C8850);
  for (const int depth : {0, 1}) {
    // Seven trees stand far off and 7 - 3 = 4 near.
    scene.scatter(7 - 3 * depth, depth,
                  [&](int x, float luck) { tree(scene, x, 62 + static_cast<int>(luck * 30), 0x302430); });
    // Only after the first round: the far trees fade into the haze, while the near ones are not
    // yet drawn and stay dark.
    if (depth == 0) scene.recede(0x3C5038, 0.6f);
  }
  scene.shine(scene.rows(102, wallFoot + 6), liquid(0x386030, 0x80C040, 14, 1.5f));
  ground(scene, 0x584C40);
  scene.scatter(12, 2,
                [&](int x, float luck) { vine(scene, x, 0, 24 + static_cast<int>(luck * 40), 0x487040); });
  scene.scatter(6, 3, [&](int x, float) { fern(scene, x, wallFoot + 8, 12, 0x5C8848); });
  mushroom(scene, 30, 20, 9, 0xB04868);
}

void glacier(Scene& scene) {
  constexpr Ink ice = 0x5890C0;
  cavern(scene, 0x203868);
  scene.shine(scene.rows(98, wallFoot + 6), liquid(0x284878, 0x5078A8, 18, 1));
  ground(scene, 0x6878A8);
  // The remainder varies the heights: 36, 38, 42 and 44 from left to right. The wide gap after 62
  // leaves the nest free.
  for (const int x : {8, 36, 62, 180}) crystals(scene, x, wallFoot + 8, 44 - x % 30, ice);
  roof(scene);
  spikes(scene, 28, 16, -22, ice);
}

void stormPeak(Scene& scene) {
  air(scene, 0x7868A8);
  moon(scene, 40, 62, 13);
  mountains(scene, 70, 24, 0x302C58, 0x8888B8);
  scene.scatter(7, 1,
                [&](int x, float luck) { cloud(scene, x, 22 + static_cast<int>(luck * 16), 26, 0x3C3464); });
  scene.scatter(8, 2, [&](int x, float) { cloud(scene, x, wallFoot + 6, 24, 0x7870A8); });
  ground(scene, 0x504C70);
}

void treasury(Scene& scene) {
  const Ink stone = scene.look.stone;
  scene.fill(scene.all(), masonry(stone.shaded(-1), 14, 7));
  // The arches are 72 apart, and the pillars below stand midway between them, at 76 = (40 + 112) /
  // 2 and 148.
  for (const int x : {40, 112, 184}) {
    const Arch arch{x, 30, 22, wallFoot + 2, Arch::POINTED};
    archStones(scene, arch, stone);
    // The night sky fills the arch after the masonry, and the stars go on top of it.
    scene.shine(arch.area(), gradient(30, wallFoot, {0x0C1030, 0x24246A, 0x6A3878}));
    scene.shine(arch.area(), specks(0xD8D0F0, 0.012f));
  }
  scene.fill(scene.rows(wallFoot + 2, sceneHeight), paving(stone, wallFoot + 2, 24));
  for (const int x : {4, 76, 148}) {
    pillar(scene, x, 6, 0, stone, wallFoot + 4);
    torch(scene, x, 78);
  }
  for (const int x : {24, 52, 176}) prop(scene, "hoard", x, wallFoot + 12);
}

void rift(Scene& scene) {
  air(scene, 0x9C4C98);
  scene.shine(scene.rows(0, 80), specks(0xE0C8F8, 0.012f));
  sun(scene, 100, 62, 40, 0xC070C0);
  spikes(scene, 12, wallFoot + 4, 50, 0x382858);
  ground(scene, 0x584878);
  for (const int x : {14, 44, 180}) crystals(scene, x, wallFoot + 10, 34 - x % 20, scene.look.flame);
}

Pixmap paintLair(const Order& order) {
  struct Lair {
    void (*paint)(Scene&);
    Look look;
  };
  // The order is that of the kinds: kind 1 is the volcano and kind 6 the rift. Each look also
  // supplies the stone and flame that the painters and the lamp read from the scene.
  constexpr Lair lairs[] = {
      {volcano, {0x583848, 0, 0xFF9040, 0x887090}},  {swamp, {0x485040, 0, 0xC0E070, 0x808890}},
      {glacier, {0x405888, 0, 0x90D0F8, 0x7880A8}},  {stormPeak, {0x484870, 0, 0xC8C8FF, 0x8884A8}},
      {treasury, {0x586088, 0, 0xFFC060, 0x787098}}, {rift, {0x483868, 0, 0xD060D0, 0x8878A8}}};
  // Kinds count from 1, and a number outside 1 to 6 would read past the table.
  const Lair& lair = lairs[order.number(0) - 1];
  Scene scene(2, lair.look);
  lair.paint(scene);
  // The lamp and the shadow lie around the nest in every lair, so they follow the lair's own
  // painter, which would otherwise cover the shadow.
  scene.lamp(nestX - 30, nestY - 10, 80, scene.look.flame, 0.6f);
  scene.shade(oval(nestX + 6, nestY, 54, 8), -2);
  return cutOut(scene.lit(), 0, 0, order.width, order.height);
}

const Painter lair("raid_lair", paintLair);

}  // namespace

}  // namespace places
