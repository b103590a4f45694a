// The caves inside the tower, and the terraces on top of it.
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

// The near rock of a cave: its roof, and a pier between the bays.
void caveMouths(Scene& scene) {
  // The view is taken here, so whatever should be seen through the mouths has to be painted before
  // this is called. The rock then covers it, and the openings bring it back.
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), rock(scene.look.stone, 15, 11));
  for (int x = middleOf(0); x < scene.width(); x += bay)
    breach(scene, oval(x, 76, 46 - x % 3 * 3, 50 - x % 4 * 3), view);
}

void pitProps(Scene& scene, int x) {
  // The braces run up to row 36, where the beam in mine ends. The post and its iron band at row 54
  // come later and cover their lower joint.
  for (const int side : {-1, 1})
    limb(scene, {x, 56}, {x + side * 10, 46}, {x + side * 20, 36}, 2, 2, timber.shaded(0.5f));
  scene.raise(upright(x, 30, 4, wallFoot + 2), planks(timber, 5));
  for (const int y : {54, 96}) scene.raise(upright(x, y, 5, y + 3), iron);
}

void floatingIsle(Scene& scene, int x, int y, int half) {
  // The wedge points down, with its tip half + 3 rows below y, and the flat blob afterwards covers
  // its straight upper edge.
  scene.raise(wedge(x, y, half, x + 2, y + half + 3).ragged(2), rock(scene.look.stone.shaded(-1), 7, 6));
  blob(scene, x, y, half, 2, scene.look.stone.shaded(1));
  crystals(scene, x, y, half, scene.look.flame);
}

}  // namespace

void mine(Scene& scene) {
  cavern(scene, 0x304058);
  scene.fill(scene.rows(82, 84), timber);
  // From x = 12 a strut goes to 24 and from 24 one goes back to 12, so they cross; between 24 and
  // 36 there is none. Two equal first points keep a limb straight.
  for (int x = 0; x < scene.width(); x += 12)
    limb(scene, {x, 84}, {x, 84}, {x + (x % 24 ? 12 : -12), wallFoot}, 0.9f, 0.9f, timber);
  prop(scene, "cart", middleOf(0) + 6, 82);
  scene.lamp(middleOf(0), 74, 26, scene.look.flame);
  const Texture view = scene.recede(0x304058, 0.35f);
  scene.fill(scene.rows(0, wallFoot), rock(scene.look.stone, 17, 11));
  scene.scatter(16, 3, [&](int x, float luck) {
    const int y = 44 + static_cast<int>(luck * 54);
    for (int nugget = 0; nugget < 3; ++nugget)
      blob(scene, x + nugget * 4, y + nugget % 2 * 3, 1.6f, 1.2f, brass.shaded(1));
  });
  breach(scene, oval(middleOf(0), 80, 36, 36), view);
  stairway(scene, {middleOf(2), 56, 21, wallFoot, Arch::STEPPED}, 0xE89040);
  earthFloor(scene, 0x8A6C58, scene.look.stone);
  for (int x = 0; x < scene.width(); ++x) {
    // Sleepers start afresh in each bay, 11 columns apart, and slant from row 111 to 117. They
    // have to be laid before the rails, which cross them in rows 111 and 115.
    if (x % bay % 11 == 0) limb(scene, {x + 3, 111}, {x + 3, 111}, {x, 117}, 1.2f, 1.2f, timber);
  }
  for (const int y : {111, 115}) scene.raise(scene.rows(y, y + 1), 0x9898B0);
  scene.raise(scene.rows(29, 36), soil(timber));
  for (int x = 0; x < scene.width(); x += bay) {
    pitProps(scene, x);
    lantern(scene, x + 26, 54);
  }
  crystals(scene, middleOf(1) + 22, wallFoot, 26, 0x50C0D0);
  prop(scene, "cart", middleOf(1) - 12, 115);
  prop(scene, "barrel", middleOf(2) + 38);
  prop(scene, "crate", middleOf(2) - 36);
}

void coralGrotto(Scene& scene) {
  constexpr Ink sea = 0x1A587C, kelp = 0x48A878, corals[] = {0xF07888, 0xE09868, 0xA880C8};
  cavern(scene, sea);
  scene.scatter(20, 1,
                [&](int x, float luck) { vine(scene, x, 50 + static_cast<int>(luck * 40), wallFoot, kelp); });
  scene.scatter(16, 2, [&](int x, float luck) { prop(scene, "fish", x, 44 + static_cast<int>(luck * 40)); });
  // Sets the first kelp and the fish back into the water; the kelp and corals painted after
  // caveMouths stay clear of it.
  scene.recede(sea, 0.35f);
  caveMouths(scene);
  earthFloor(scene, 0xA8A888, scene.look.stone);
  scene.scatter(
      8, 3, [&](int x, float luck) { vine(scene, x, 56 + static_cast<int>(luck * 26), wallFoot + 2, kelp); });
  scene.scatter(10, 4, [&](int x, float luck) {
    // x, x + 1 and x + 2 leave different remainders, so coral, blob and fern never share a colour:
    // x = 7 picks 1, 2 and 0. The lamp takes the coral's.
    coral(scene, x, 12 + static_cast<int>(luck * 20), corals[x % 3]);
    blob(scene, x + 7, wallFoot, 6, 4, corals[(x + 1) % 3]);
    fern(scene, x - 8, wallFoot + 3, 8, corals[(x + 2) % 3]);
    scene.lamp(x, 94, 26, corals[x % 3], 0.4f);
  });
  for (int x = middleOf(0); x < scene.width(); x += bay) lightShaft(scene, x + 24, 30, 11, 0x90F0F0);
  prop(scene, "clam", middleOf(1), wallFoot + 5);
  scene.scatter(22, 5, [&](int x, float luck) {
    const int y = 30 + static_cast<int>(luck * 60);
    scene.shine(oval(x, y, 2, 2) - oval(x, y, 1, 1), sheer(0xB0F0F8, 0.4f));
  });
}

void blossomGarden(Scene& scene) {
  constexpr Ink blossom = 0xE888B0, bark = 0x6A4450, lacquer = 0xB83C40, hedge = 0x488858;
  duskSky(scene, {middleOf(0) + 20, 44});
  scene.scatter(7, 1,
                [&](int x, float luck) { tree(scene, x, 26 + static_cast<int>(luck * 12), bark, blossom); });
  // No wall follows here, so the result is not kept: the trees and the dusk show directly above
  // the balustrade.
  scene.recede(0x40306A, 0.35f);
  balustrade(scene, 0, scene.width(), scene.look.stone);
  earthFloor(scene, 0x5A8A5C, scene.look.stone.shaded(-2));
  scene.fill(scene.rows(116, 125), paving(scene.look.stone, 116, 16));

  const int pavilion = middleOf(1);
  for (const int side : {-1, 1}) pillar(scene, pavilion + side * 24, 2, 52, lacquer);
  scene.raise(upright(pavilion, 52, 30, 57), lacquer);
  scene.raise(wedge(pavilion, 51, 38, pavilion, 28), planks(0x486888, 4));
  for (const int side : {-1, 1}) {
    // The middle point lies lower than both ends, so the eave sags and turns up again, 5 columns
    // beyond the roof's 38.
    limb(scene, {pavilion, 29}, {pavilion + side * 34, 58}, {pavilion + side * 43, 46}, 1.6f, 1, 0x6888A8);
    prop(scene, "lampion", pavilion + side * 13, 67);
  }
  blob(scene, pavilion, 27, 2, 3, brass);
  scene.lamp(pavilion, 66, 44, scene.look.flame, 0.8f);

  for (const int x : {16, middleOf(2) + 4}) tree(scene, x, 84, bark, blossom);
  scene.scatter(6, 2, [&](int x, float) { foliage(scene, x, wallFoot - 2, 7, 3, hedge); });
  for (const int x : {middleOf(0) + 14, middleOf(2) + 32}) {
    prop(scene, "shrine", x);
    scene.lamp(x, wallFoot - 7, 32, scene.look.flame, 0.8f);
  }
  // Petals are sparse in the air and more than seven times as dense on the ground.
  scene.fill(scene.rows(40, wallFoot), specks(blossom.shaded(2), 0.004f));
  scene.fill(scene.rows(wallFoot, floorEdge), specks(blossom.shaded(1), 0.03f));
}

void mushroomCave(Scene& scene) {
  constexpr Ink haze = 0x34386A, moss = 0x48907E, caps[] = {0xD85878, 0x48B8C0, 0xA068D8, 0xE09048};
  cavern(scene, haze);
  scene.scatter(
      11, 1, [&](int x, float luck) { mushroom(scene, x, 22 + static_cast<int>(luck * 36), 13, caps[1]); });
  scene.recede(haze, 0.6f);
  caveMouths(scene);
  scene.scatter(22, 2, [&](int x, float luck) {
    // end serves twice, so that the light sits on the tip of the vine.
    const int end = 30 + static_cast<int>(luck * 24);
    vine(scene, x, 8, end, moss);
    scene.shine(oval(x, end, 1, 1), scene.look.flame);
  });
  earthFloor(scene, moss.shaded(-0.5f), scene.look.stone);
  for (int i = 0; i < 3; ++i) {
    mushroom(scene, i * bay + 22, 58 - i * 5, 28 - i * 2, caps[i * 2 % 3]);
    mushroom(scene, i * bay + 74, 30 + i * 4, 15, caps[(i + 1) % 4]);
  }
  scene.scatter(
      12, 3, [&](int x, float luck) { mushroom(scene, x, 5 + static_cast<int>(luck * 8), 5, caps[x % 4]); });
  scene.shine(scene.rows(36, wallFoot), specks(scene.look.flame, 0.003f));
}

void crystalHall(Scene& scene) {
  constexpr Ink haze = 0x46307E, gems[] = {0xB070F0, 0x60B8F0, 0xF078C8};
  cavern(scene, haze);
  scene.scatter(9, 1, [&](int x, float luck) {
    crystals(scene, x, wallFoot, 30 + static_cast<int>(luck * 36), gems[x % 3]);
  });
  scene.recede(haze, 0.65f);
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), rock(scene.look.stone, 12, 24));
  for (int x = middleOf(0); x < scene.width(); x += bay)
    opening(scene, {x, 20, 42, wallFoot, Arch::POINTED}, view);
  stoneFloor(scene, 0x7868B0, 30);
  for (int i = 0; i < 3; ++i) {
    crystals(scene, i * bay, wallFoot + 3, 52 - i * 7, gems[i]);
    crystals(scene, middleOf(i), 18, -24, gems[(i + 1) % 3]);
    // The wedge points down into the floor below the crystal and takes its colour at a quarter of
    // the strength, as a reflection.
    scene.fill(wedge(i * bay, wallFoot + 4, 16, i * bay, floorEdge + 6),
               liquid(sheer(gems[i], 0.25f), 0xFFFFFF, 9, 1));
    // The middle bay stays free for the steps and the ball.
    if (i != 1) crystals(scene, middleOf(i) + 14, wallFoot + 3, 15, gems[(i + 2) % 3]);
  }
  steps(scene, middleOf(1), 18, 2, scene.look.stone.shaded(1));
  blob(scene, middleOf(1), 80, 8, 8, gems[1].shaded(1));
  scene.lamp(middleOf(1), 80, 34, gems[1]);
  scene.shine(scene.rows(24, wallFoot), specks(0xF0E0FF, 0.003f));
}

void summit(Scene& scene) {
  const Ink stone = scene.look.stone;
  sky(scene, {0x0A0C28, 0x141848, 0x2A2470, 0x58388E});
  scene.shine(scene.rows(0, 90), [](Spot spot) {
    // The band's middle changes along the columns and not down them; a noise of 0.5 puts it at row
    // 48. With the same noise the light there is about 3 and is gone 18 rows away.
    const float middle = 30 + noise({spot.x, 0, spot.ring}, 80, 1, 3) * 36;
    return sheer(0xA070E0, banded(2 + noise(spot, 12, 6) * 2 - std::abs(spot.y - middle) / 6, spot) * 0.08f);
  });
  scene.shine(scene.rows(0, 90), specks(0xFFF0D0, 0.008f, 1));
  moon(scene, middleOf(0) + 10, 52, 19, 0xD8C8A8);
  const int planet = middleOf(2);
  // The hole lies one row above the ring's centre, so the ring is 1 thick behind and 3 in front.
  const Area rings = oval(planet, 48, 22, 5) - oval(planet, 47, 16, 3);
  scene.shine(rings, 0xB89888);
  blob(scene, planet, 47, 10, 10, 0xF09078);
  scene.lamp(planet + 6, 42, 20, 0xFFE0C0);
  // The lower half of the rings is drawn again over the planet, so that they pass behind it above
  // and before it below.
  scene.shine(rings & upright(planet, 49, 22, 60), 0xB89888);
  for (const int depth : {0, 1}) {
    scene.scatter(11, depth, [&](int x, float luck) {
      cloud(scene, x, 94 + depth * 12 + static_cast<int>(luck * 5), 26, depth ? 0x8058A8 : 0x584090);
    });
  }
  floatingIsle(scene, middleOf(1) - 22, 56, 13);
  floatingIsle(scene, middleOf(1) + 24, 70, 8);
  scene.recede(0x2A2470, 0.12f);
  scene.raise(scene.rows(98, wallFoot), masonry(stone, 11, 5));
  // Five merlons to a bay make 15 for three bays. They reach over row 98, where the wall starts,
  // so no gap is left between them and it.
  for (int merlon = 0; merlon < 15; ++merlon)
    scene.raise(upright(merlon * bay / 5, 90, 6, 99), masonry(stone, 11, 5));
  stoneFloor(scene, stone);
  for (int x = 0; x < scene.width(); x += bay) {
    pillar(scene, x, 4, 66, stone.shaded(0.5f));
    flame(scene, x, 65, 3);
  }
  prop(scene, "telescope", middleOf(1));
}

}  // namespace places
