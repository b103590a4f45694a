// The places that were built.
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

// A wall of blocks, with a vault from each bay's edge to the next.
void vaultedWall(Scene& scene, int blockWidth, int blockHeight) {
  const Ink stone = scene.look.stone;
  scene.fill(scene.rows(0, wallFoot), masonry(stone, blockWidth, blockHeight));
  // The heavier courses overpaint the first wall from row 90 down, so they must come second; the
  // cornice at 87 then runs just above the joint.
  scene.fill(scene.rows(90, wallFoot), masonry(stone.shaded(-0.5f), 20, 9));
  cornice(scene, 87, stone);
  for (int x = middleOf(0); x < scene.width(); x += bay) {
    const Arch vault{x, 13, 48, 52};
    // The bay's column less the vault leaves the two corners above the curve, which are shaded.
    scene.shade(upright(x, 0, bay / 2, vault.bottom) - vault.area(), -0.7f);
    // The vault less a copy moved 3 left and 5 down leaves a crescent under its upper and right
    // edge. The box takes rows 45 to 53 out of it as far as x + 39, so low down the shadow stays
    // only on the right.
    scene.shade(vault.area() - vault.area().moved(-3, 5) - box(x - bay, 45, bay + 40, 9), -1);
    archStones(scene, vault, stone.shaded(0.5f), 6);
  }
}

// A band of picture writing.
void glyphs(Scene& scene, const Area& area) {
  scene.raise(area, scene.look.stone.shaded(0.3f));
  scene.fill(area, [&](Spot spot) {
    // Signs stand in cells of 7 by 8, inside a margin of 2. With area.left 0, x 16 and y 9 lie in
    // column 2, row 1 and give sign 2 * 9 + 1 = 19. The factor 9 keeps the numbers apart for up to
    // nine rows, and area.left lets bands in other places differ.
    const int x = spot.x - area.left - 2, y = spot.y - area.top - 2, sign = x / 7 * 9 + y / 8 + area.left;
    // The last 2 columns and 2 rows of a cell stay empty, which leaves 5 by 6 for the sign. A band
    // from row 22 to 32 so holds one line of signs, in rows 24 to 29.
    if (x < 0 || y < 0 || x % 7 > 4 || y % 8 > 5 || spot.y > area.bottom - 3) return Ink();
    // Columns 0 and 4 both ask chance for 2, and columns 1 and 3 for 1, so a sign is the same left
    // and right of its middle.
    if (chance(sign, std::abs(x % 7 - 2), y % 8) < 0.5f) return Ink();
    return sign % 4 == 0 ? scene.look.cloth : scene.look.stone.shaded(-2);
  });
}

void bookcase(Scene& scene, int middle, int half, int top) {
  constexpr int shelfHeight = 13;
  const Ink wood = scene.look.stone;
  // The frame is 3 wider and higher than the shelves that are filled in next, so its edge stays in
  // sight around them.
  scene.raise(upright(middle, top - 3, half + 3, wallFoot + 1), wood);
  scene.fill(upright(middle, top, half, wallFoot - 3), [&](Spot spot) {
    constexpr Ink covers[] = {0x9A4048, 0x3E6A8A, 0x4A7A54, 0xA8803E, 0x6A4A88, 0x84503A};
    // Rows are counted upward from the lowest one inside, wallFoot - 4, so both values stay at 0
    // or more: 16 rows up is row 3 of shelf 1.
    const int up = (wallFoot - 4 - spot.y) % shelfHeight, shelf = (wallFoot - 4 - spot.y) / shelfHeight;
    if (up >= shelfHeight - 2) return wood.shaded(up == shelfHeight - 1 ? 1 : -0.5f);
    // A book is 3 columns wide, and adding shelf moves the joints by a column from one shelf to
    // the next. Heights come out from 6 to 10, which never reaches the board in rows 11 and 12.
    const int book = (spot.x + shelf) / 3, height = 6 + static_cast<int>(chance(book, shelf) * 4.5f);
    if (up >= height || chance(book, shelf, 1) < 0.1f) return wood.shaded(-4);
    const bool isGilt = up == height - 3 && book % 3 == 0;
    // book / 2 gives two neighbours the same cover, though their heights are drawn apart. chance
    // has to stay below 1 here, since 1 would give index 6, past the end of covers.
    const Ink cover =
        isGilt ? brass : covers[static_cast<int>(chance(book / 2, shelf, 2) * std::size(covers))];
    // The three columns of a spine get -1.5, -0.7 and 0.1, which makes it look round.
    return cover.shaded((spot.x + shelf) % 3 * 0.8f - 1.5f);
  });
}

void pipe(Scene& scene, int x, int half, Ink metal) {
  scene.raise(upright(x, 0, half, wallFoot), cylinder(metal, x, half));
  // The first ring depends on the column, so pipes side by side don't have theirs level: x = -4
  // starts at row 8, as the remainder keeps its sign, and x = 5 at row 17.
  for (int y = 12 + x % 9; y < wallFoot; y += 28)
    scene.raise(upright(x, y, half + 1, y + 3), cylinder(brass, x, half + 1));
}

}  // namespace

void dungeon(Scene& scene) {
  const Ink stone = scene.look.stone;
  duskSky(scene, {middleOf(0) + 10, 59});
  // The view is taken while the sky is all there is, because vaultedWall then covers it down to
  // wallFoot. The window and the balcony show it again.
  const Texture view = scene.recede();
  vaultedWall(scene, 13, 6);
  scene.fill(scene.rows(92, wallFoot), patches(0x587A58, 0.33f));

  window(scene, {middleOf(0), 30, 18, 85, Arch::POINTED}, view);

  const Arch gate{middleOf(1), 46, 23, wallFoot};
  stairway(scene, gate, 0xF09848);
  // Cutting the arch with a column that ends at row 62 keeps the bars inside the curve and leaves
  // the way below open.
  bars(scene, gate.area() & upright(gate.middle, 0, gate.half, 62));
  prop(scene, "arms", gate.middle, 40);

  const Arch balcony{middleOf(2), 36, 33, wallFoot};
  opening(scene, balcony, view);
  balustrade(scene, balcony.middle - balcony.half, balcony.middle + balcony.half + 1, stone.shaded(1.2f));
  // The squares let the vines follow the arch: at -30 one hangs from row 48 to 80, at -19 from 41
  // to 69.
  for (const int x : {-30, -24, -19, 21, 28})
    vine(scene, balcony.middle + x, 36 + x * x / 70, 62 + x * x / 50, 0x5A9058);

  const Arch niche{middleOf(3), 62, 13, wallFoot};
  archStones(scene, niche, stone.shaded(0.7f));
  scene.shade(niche.area(), -2.5f);
  chain(scene, niche.middle, 0, 36);
  prop(scene, "chandelier", niche.middle, 48);
  scene.lamp(niche.middle, 44, 44, scene.look.flame, 0.7f);

  stoneFloor(scene, 0x8A7C90);
  lightShaft(scene, middleOf(0) - 10, wallFoot, 18, 0xE8B0E0);
  pillars(scene, 6, 42, stone.shaded(0.7f));
  for (int x = 0; x < scene.width(); x += bay) torch(scene, x, 68);
  for (const int side : {-1, 1}) {
    banner(scene, niche.middle + side * 31, 44, 38, "tower");
    chain(scene, gate.middle + side * 35, 28, 70 + side * 6);
  }
  prop(scene, "statue", niche.middle, wallFoot + 1);
  prop(scene, "cage", gate.middle - 35, 80);
  cobweb(scene, 10, 52, 1);
  cobweb(scene, 2 * bay - 10, 52, -1);
  prop(scene, "barrel", 19);
  prop(scene, "barrel", 31, wallFoot + 4);
  prop(scene, "crate", 92);
  prop(scene, "crate", 90, wallFoot - 7);
  prop(scene, "bones", gate.middle + 35);
  candles(scene, niche.middle + 17, wallFoot + 3);
}

void overgrownHall(Scene& scene) {
  constexpr Ink leaves = 0x58A050, bark = 0x80603E, mist = 0x3E8068;
  scene.shine(scene.all(), gradient(20, wallFoot, {0x18404A, mist, 0x98B878}));
  // recede closes both passes, so the trees and hills of the first lie under two layers of mist
  // and those of the second under one.
  for (const int depth : {0, 1}) {
    scene.scatter(9 - 3 * depth, depth,
                  [&](int x, float luck) { tree(scene, x, 66 + static_cast<int>(luck * 24), bark, leaves); });
    hills(scene, 94 + 5 * depth, 8, 0x28583E);
    scene.recede(mist, 0.4f);
  }
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), masonry(scene.look.stone, 16, 8));
  opening(scene, {middleOf(0), 38, 24, wallFoot}, view);
  breach(scene, oval(middleOf(1) + 8, 76, 40, 44), view);
  for (const int side : {-17, 17}) opening(scene, {middleOf(2) + side, 46, 9, 84}, view);
  scene.fill(scene.rows(0, 44), patches(leaves.shaded(-1.5f), 0.45f));
  scene.fill(scene.rows(88, wallFoot), patches(leaves.shaded(-1), 0.4f));
  earthFloor(scene, 0x5E8A48, 0x5A4838);
  prop(scene, "statue", middleOf(2));
  for (int x = 0; x < scene.width(); x += bay) {
    const int sway = x == bay ? -14 : 12;
    limb(scene, {x, 20}, {x + 40, 44}, {x + 84, 14}, 5, 2, bark);
    // The outer roots come first and the inner ones over them; the trunk is drawn next and hides
    // where they begin.
    for (const int foot : {-24, 22, -10, 9})
      limb(scene, {x + foot / 6, 70}, {x + foot / 5, 104}, {x + foot, wallFoot + 3}, 5, 1.5f, bark);
    limb(scene, {x - sway / 2, -8}, {x + sway, 40}, {x, 84}, 12, 7, bark);
    limb(scene, {x - 10, 24}, {x + 22, 54}, {x - 8, 92}, 2, 1.5f, bark.shaded(0.6f));
    limb(scene, {x + 8, floorEdge + 6}, {x + 40, 140}, {x + 30, 170}, 4, 1, bark);
    lantern(scene, x + 24, 60);
  }
  scene.scatter(20, 4,
                [&](int x, float luck) { vine(scene, x, 10, 34 + static_cast<int>(luck * 36), leaves); });
  scene.scatter(11, 5, [&](int x, float luck) {
    foliage(scene, x, 10 + static_cast<int>(luck * 12), 18, 10, leaves.shaded(-0.5f));
  });
  scene.scatter(
      9, 6, [&](int x, float luck) { fern(scene, x, wallFoot + 3, 9 + static_cast<int>(luck * 8), leaves); });
  lightShaft(scene, middleOf(1) + 24, 40, 14, 0xE0F0A0);
  scene.shine(scene.rows(50, wallFoot), specks(0xE0F080, 0.002f));
}

void sandTomb(Scene& scene) {
  constexpr Ink sand = 0xD0A468;
  const Ink stone = scene.look.stone;
  sky(scene, {0x2A2468, 0x583078, 0xA85068, 0xD88C58});
  sun(scene, middleOf(0) + 14, 66, 8, 0xF8C888);
  for (const int x : {middleOf(0) - 10, middleOf(2) + 6}) {
    scene.shine(wedge(x, 100, 30, x, 68), 0xB87058);
    // Both wedges share the tip, and x - 12 - 18 is again x - 30, so the darker one covers the
    // left flank and leaves the lit side free.
    scene.shine(wedge(x - 12, 100, 18, x, 68), 0x74446A);
  }
  hills(scene, 90, 10, 0xA86858);
  hills(scene, 98, 8, 0x8A5458);
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), masonry(stone, 24, 11));
  glyphs(scene, scene.rows(22, 32));
  cornice(scene, 17, scene.look.cloth);
  opening(scene, {middleOf(0), 41, 31, wallFoot, Arch::STEPPED}, view);
  opening(scene, {middleOf(1), 56, 17, wallFoot, Arch::STEPPED}, stone.shaded(-5));
  opening(scene, {middleOf(2), 46, 20, 96, Arch::STEPPED}, view);
  for (const int side : {-1, 1}) {
    glyphs(scene, upright(middleOf(1) + side * 33, 42, 7, 92));
    banner(scene, middleOf(2) + side * 35, 40, 40, "tower");
    // The inner ends stay 3 from the middle (12 - 9, 10 - 7, 8 - 5) while the outer ones draw in
    // from 21 to 17 and 13, which gives a stepped wing. The disc of 5 drawn afterwards covers the
    // inner ends.
    for (int feather = 0; feather < 3; ++feather)
      scene.raise(upright(middleOf(1) + side * (12 - feather * 2), 39 + feather * 3, 9 - feather * 2,
                          42 + feather * 3),
                  feather == 1 ? scene.look.cloth : brass);
  }
  blob(scene, middleOf(1), 43, 5, 5, brass);
  earthFloor(scene, sand, stone.shaded(-1));
  pillars(scene, 8, 32, stone.shaded(0.7f));
  for (int x = 0; x < scene.width(); x += bay) {
    for (const int y : {43, 49, 92})
      scene.fill(upright(x, y, 8, y + 3), cylinder(y == 49 ? 0xB04838 : scene.look.cloth, x, 8));
    torch(scene, x, 68);
    scene.fill(wedge(x + 14, wallFoot + 3, 22, x + 9, wallFoot - 7), soil(sand));
  }
  prop(scene, "sarcophagus", middleOf(1), wallFoot + 1);
  scene.lamp(middleOf(1), 84, 30, scene.look.flame, 0.6f);
  prop(scene, "cactus", middleOf(0) + 22);
  for (const int x : {middleOf(1) - 26, middleOf(1) + 27, middleOf(2) + 30, middleOf(2) + 39})
    prop(scene, "urn", x);
}

void iceHall(Scene& scene) {
  constexpr Ink ice = 0x70ACD8, snow = 0xA0B0D8;
  sky(scene, {0x0E1438, 0x16285A, 0x28508A});
  scene.shine(scene.rows(24, 84), [](Spot spot) {
    // Without y in the noise, a column has one lower edge for the glow: a noise of 0.5 puts it at
    // row 61.
    const float above = 52 + noise({spot.x, 0, spot.ring}, 26, 1) * 18 - spot.y;
    // The glow is 4 at the edge and fades upward; the finer noise varies how fast, and at 0.5 it
    // is gone 24 rows higher.
    const float glow = 4 - above / (4 + 4 * noise({spot.x, 0, spot.ring}, 2, 1));
    return above < 0 ? Ink() : sheer(0x58F0B8, banded(glow, spot) * 0.12f);
  });
  mountains(scene, 68, 24, 0x34508A, 0x88A0C8);
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), masonry(scene.look.stone, 19, 12));
  scene.fill(scene.rows(0, wallFoot), patches(scene.look.stone.shaded(1), 0.3f));
  opening(scene, {middleOf(0), 30, 30, wallFoot, Arch::POINTED}, view);
  balustrade(scene, middleOf(0) - 30, middleOf(0) + 31, ice);
  opening(scene, {middleOf(1), 36, 16, wallFoot, Arch::POINTED}, 0x182858);
  cascade(scene, middleOf(1) + 1, 46, 11, 0x284C80, 0x5888B8);
  for (const int side : {-21, 21}) window(scene, {middleOf(2) + side, 38, 12, 86, Arch::POINTED}, view);
  earthFloor(scene, snow, 0x4870B0);
  pillars(scene, 6, 22, ice.shaded(-0.5f));
  cornice(scene, 20, snow);
  // Negative lengths hang down, here from the cornice and, in the next call, from the floor's
  // edge.
  spikes(scene, 60, 23, -24, ice);
  spikes(scene, 40, floorEdge + 3, -16, ice);
  for (int x = 0; x < scene.width(); x += bay) {
    torch(scene, x, 66);
    blob(scene, x - 9, wallFoot, 15, 4, snow);
    crystals(scene, x + 16, wallFoot + 3, 18 + x % 7 * 2, ice);
  }
  prop(scene, "snowman", middleOf(1) + 31);
  scene.shine(scene.rows(24, wallFoot), specks(snow, 0.004f));
}

void crypt(Scene& scene) {
  const Ink stone = scene.look.stone;
  sky(scene, {0x141430, 0x283050, 0x487068});
  moon(scene, middleOf(0) + 8, 62, 12, 0xC0D8B0);
  hills(scene, 92, 10, 0x243844);
  tree(scene, middleOf(0) - 10, 54, darkness);
  for (const int x : {6, 20}) prop(scene, "grave", middleOf(0) + x, wallFoot - x / 5);
  const Texture view = scene.recede(0x385858, 0.2f);
  vaultedWall(scene, 10, 5);
  const Arch gate{middleOf(0), 32, 27, wallFoot, Arch::POINTED};
  opening(scene, gate, view);
  bars(scene, upright(gate.middle, 96, gate.half, wallFoot));
  // Four niches to a row, 20 apart, and the second row 22 below the first: niche 5 is at
  // middleOf(1) - 10, row 66. Niches 1, 4 and 7 get candles, the others a skull.
  for (int niche = 0; niche < 8; ++niche) {
    const int x = middleOf(1) - 30 + niche % 4 * 20, top = 44 + niche / 4 * 22;
    archStones(scene, {x, top, 7, top + 16}, stone, 2);
    scene.fill(Arch{x, top, 7, top + 16}.area(), darkness);
    if (niche % 3 == 1) {
      candles(scene, x, top + 16);
    } else {
      prop(scene, "skull", x, top + 16);
    }
  }
  roundWindow(scene, middleOf(2), 50, 19, 8, rock(0x8848A0, 7, 7));
  scene.lamp(middleOf(2), 54, 48, 0xB060E0, 0.6f);
  stoneFloor(scene, 0x74788A, 14);
  pillars(scene, 5, 42, stone.shaded(0.7f));
  for (int x = 0; x < scene.width(); x += bay) {
    torch(scene, x, 70);
    cobweb(scene, x + 8, 52, 1);
    prop(scene, "grave", x + 19);
  }
  for (const int side : {-14, 0, 14})
    prop(scene, "coffin", middleOf(2) + side * 5 / 4, wallFoot + 2 - (side == 0));
  prop(scene, "bones", middleOf(1) + 10);
  // The mist thins with the distance from wallFoot, and its factor reaches 0 ten rows away. It
  // goes last to lie over the coffins and bones.
  scene.fill(scene.rows(98, 118), [](Spot spot) {
    return sheer(0xA0E0C8,
                 banded(noise(spot, 30, 4) * (3 - std::abs(spot.y - wallFoot) * 0.3f), spot) * 0.12f);
  });
}

void forge(Scene& scene) {
  constexpr Ink lava = 0xC83818, embers = 0xFFB040;
  const Ink stone = scene.look.stone;
  sky(scene, {0x200C20, 0x58182A, 0xB04024});
  // Taken now, air holds the sky alone; the view taken further down also has the volcano and its
  // lava, so the two can't be exchanged.
  const Texture air = scene.recede();
  spike(scene, middleOf(0), wallFoot, 46, 60, 0x583040);
  // The sky takes the cone's tip away, which leaves a crater.
  scene.shine(upright(middleOf(0), 40, 9, 58), air);
  scene.shine(wedge(middleOf(0), 58, 7, middleOf(0) - 5, 98).ragged(3), liquid(lava, embers, 2, 7));
  cloud(scene, middleOf(0) + 4, 54, 16, 0x6A3038);
  scene.shine(scene.rows(100, wallFoot), liquid(lava, embers, 9, 1.5f));
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), rock(stone, 13, 19));
  breach(scene, oval(middleOf(0), 80, 36, 46), view);
  scene.lamp(middleOf(0), wallFoot, 50, lava, 0.7f);

  const int furnace = middleOf(1);
  scene.raise(upright(furnace, 0, 15, 60), masonry(0x8A5048, 8, 4));
  scene.raise(Arch{furnace, 46, 32, wallFoot, Arch::STEPPED}.area(), masonry(0x8A5048, 8, 4));
  opening(scene, {furnace, 72, 17, wallFoot - 4}, gradient(74, wallFoot, {0x400C18, lava, embers}));
  bars(scene, upright(furnace, 92, 17, wallFoot - 4));
  scene.lamp(furnace, 94, 54, scene.look.flame);

  for (const int side : {-20, 20}) {
    // The lava is drawn first, so that the beast at row 54 goes over its start at row 50.
    cascade(scene, middleOf(2) + side, 50, 3, lava, embers);
    prop(scene, "beast", middleOf(2) + side, 54);
  }
  floorOn(scene, paving(0x786068, wallFoot, 15), stone, rock(stone.shaded(-1), 12, 12));
  scene.shine(scene.rows(floorEdge + 12, sceneHeight).ragged(2), liquid(lava.shaded(-1), embers, 14, 2.5f));
  for (int x = 0; x < scene.width(); x += bay) {
    pipe(scene, x, 5, iron);
    chain(scene, x + 14, 0, 54 + x % 13);
  }
  prop(scene, "anvil", middleOf(2));
  prop(scene, "barrel", furnace + 40);
  scene.shine(scene.rows(30, wallFoot), specks(embers, 0.003f));
}

void floodedTemple(Scene& scene) {
  constexpr Ink water = 0x245888, foam = 0x70A8C0;
  const Ink stone = scene.look.stone;
  sky(scene, {0x242868, 0x4A4090, 0xA85888, 0xE89870, 0xE89870});
  sun(scene, middleOf(0) + 6, 80, 12, 0xFFD898);
  scene.scatter(6, 3,
                [&](int x, float luck) { cloud(scene, x, 48 + static_cast<int>(luck * 22), 16, 0xB87098); });
  // The sea has to follow the sun, whose disc reaches to row 92, to cut it off at the horizon in
  // row 84.
  scene.shine(scene.rows(84, wallFoot), liquid(0x2C4C88, 0x6888B8, 12, 1));
  scene.shine(wedge(middleOf(0) + 6, 84, 13, middleOf(0) + 6, 112), liquid(0x8A6888, 0xFFC890, 6, 1));
  for (const int x : {middleOf(2) - 20, middleOf(2) - 4, middleOf(2) + 22})
    pillar(scene, x, 2, 62 + x % 5 * 3, stone, 96);
  scene.recede(0x302860, 0.3f);

  // Only the middle bay gets a wall, so the sea and sky stay in sight in the outer two.
  scene.fill({bay, 0, 2 * bay, wallFoot}, masonry(stone.shaded(-1), 18, 9));
  scene.fill({bay, 70, 2 * bay, wallFoot}, patches(0x488878, 0.42f));
  opening(scene, {middleOf(1), 44, 13, wallFoot}, 0x142848);
  cascade(scene, middleOf(1) + 1, 48, 10, water, foam);
  scene.raise(scene.rows(0, 30), masonry(stone, 27, 10));
  cornice(scene, 27, stone.shaded(0.5f));
  floorOn(scene, soil(0xC8AC80), stone, liquid(water.shaded(-1), foam.shaded(-1), 14, 1.5f));
  scene.scatter(5, 8, [&](int x, float luck) {
    scene.fill(oval(x, wallFoot + 8 + static_cast<int>(luck * 9), 14, 2).ragged(2),
               liquid(water, foam, 7, 1));
  });
  pillars(scene, 7, 31, stone.shaded(0.5f));
  for (int x = 0; x < scene.width(); x += bay) {
    torch(scene, x, 66);
    vine(scene, x + 12, 30, 62, 0x48A068);
    vine(scene, x - 15, 30, 50, 0x48A068);
  }
  for (const int side : {-30, 30}) prop(scene, "statue", middleOf(1) + side);
  palm(scene, 22, 48, 9);
  palm(scene, middleOf(2) + 34, 54, -12);
  prop(scene, "clam", middleOf(2) - 24);
}

void library(Scene& scene) {
  const Ink wood = scene.look.stone;
  duskSky(scene, {middleOf(1) + 6, 50});
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), planks(wood.shaded(-1), 9));
  bookcase(scene, middleOf(0), 41, 29);
  roundWindow(scene, middleOf(1), 56, 23, 6, view);
  for (const int side : {-1, 1}) {
    banner(scene, middleOf(1) + side * 37, 30, 50, "tower");
    bookcase(scene, middleOf(2) + side * 34, 10, 29);
  }
  stairway(scene, {middleOf(2), 46, 16, wallFoot, Arch::POINTED}, 0x68B0E0);
  cornice(scene, 20, wood.shaded(0.5f));
  stoneFloor(scene, wood.shaded(0.5f), 50);
  pillars(scene, 4, 23, wood.shaded(0.5f));
  const int ladder = middleOf(0) + 12;
  // Rungs move one column right for 7 rows, 0 at row 44 and 1 at 51, to keep up with the slanting
  // rails. The rails come after them and cover their ends.
  for (int y = 44; y < wallFoot; y += 7) scene.raise(box(ladder + (y - 38) / 7, y, 10, 2), timber.shaded(1));
  for (const int rail : {ladder, ladder + 10})
    limb(scene, {rail, 38}, {rail + 5, 74}, {rail + 10, wallFoot + 2}, 1, 1, timber.shaded(2));
  for (int x = 0; x < scene.width(); x += bay) lantern(scene, x, 60);
  prop(scene, "desk", middleOf(1));
  candles(scene, middleOf(1) - 18, wallFoot + 3);
  prop(scene, "telescope", middleOf(1) + 27);
  scene.shine(scene.rows(30, wallFoot), specks(0xF0D8A0, 0.001f));
}

void clockwork(Scene& scene) {
  constexpr Ink copper = 0xB06840, haze = 0x2C1C34;
  scene.shine(scene.all(), gradient(0, wallFoot, {darkness, haze, 0x6A4030}));
  for (const int depth : {0, 1}) {
    scene.scatter(9, depth, [&](int x, float luck) {
      // chance picks the row, since luck already sets the size; with luck for both, the low gears
      // would also be the big ones.
      gear(scene, x, 26 + static_cast<int>(chance(x, depth) * 70), 14 + static_cast<int>(luck * 16),
           depth ? copper : brass);
    });
    scene.recede(haze, 0.4f);
  }
  scene.raise(scene.rows(90, wallFoot), planks(scene.look.stone, 14));
  cornice(scene, 88, brass.shaded(-1));
  scene.raise(scene.rows(0, 20), masonry(scene.look.stone, 22, 10));
  cornice(scene, 19, brass.shaded(-1));
  gear(scene, middleOf(0) - 12, 62, 24, brass.shaded(-0.5f));
  // The centres are 37 apart and the sizes add up to 39, so the teeth of the two gears meet.
  gear(scene, middleOf(0) + 22, 47, 15, copper);
  gear(scene, middleOf(1), 56, 35, brass.shaded(-0.5f));
  clockFace(scene, middleOf(1), 56, 23);
  for (const int side : {-26, 26}) {
    // side / 3 is -8 or 8 and appears in the chain and in the weight alike, so a weight stays at
    // its chain's end, at row 52 or 68.
    chain(scene, middleOf(2) + side, 22, 60 + side / 3);
    scene.raise(upright(middleOf(2) + side, 60 + side / 3, 4, 76 + side / 3),
                cylinder(brass, middleOf(2) + side, 4));
  }
  limb(scene, {middleOf(2), 28}, {middleOf(2) + 3, 50}, {middleOf(2) + 6, 72}, 1.5f, 1.5f, brass);
  blob(scene, middleOf(2) + 6, 74, 9, 9, brass);
  // Drawn after the rod to hide its upper end.
  gear(scene, middleOf(2), 30, 12, copper);
  for (int x = middleOf(0); x < scene.width(); x += bay) scene.lamp(x + 8, 52, 50, scene.look.flame, 0.5f);
  floorOn(scene, paving(0x98784E, wallFoot, 27), brass.shaded(-1), darkness.shaded(1));
  scene.scatter(9, 7,
                [&](int x, float luck) { gear(scene, x, 156, 14 + static_cast<int>(luck * 6), copper); });
  for (int x = 0; x < scene.width(); x += bay) {
    pipe(scene, x - 4, 4, copper);
    pipe(scene, x + 5, 2, iron);
    lantern(scene, x + 15, 56);
  }
}

}  // namespace places
