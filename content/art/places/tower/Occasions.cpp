/*
 * Paints what an occasion adds over a place that is already finished. In the two dark occasions,
 * horned arches stand in every second bay from middleOf(1) and the other pieces fill the bays
 * between, so four bays get two of both. darken changes scene.look as well as the picture, so it
 * has to run first for the later helpers to pick up its colours. swags follows the wall pieces, as
 * it hangs before them.
 */
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

// How far a rope that is tied at each bay's edge hangs down in that column.
int sag(int x, int depth) {
  // across runs from -1 at the left edge through 0 in the middle to nearly 1, so a quarter of the
  // way in gives 1 - 0.25, or 12 rows for a depth of 16. x must not be negative.
  const float across = 2.0f * (x % bay) / bay - 1;
  return static_cast<int>(depth * (1 - across * across));
}

void carpet(Scene& scene, Ink cloth) {
  constexpr int top = groundLine - 6, bottom = groundLine + 6;
  scene.raise(scene.rows(top, bottom), [=, ramp = Ramp(cloth)](Spot spot) {
    if (spot.y == top + 1 || spot.y == bottom - 2) return brass.shaded(-0.5f);
    // Multiplying before the remainder fits five diamonds to a bay, without a break at its edge.
    // Halving the distance across makes them twice as wide as high. The outline is where the sum
    // is 2, such as 4 columns beside the middle.
    const int fromDiamond = std::abs(spot.x * 5 % bay / 5 - 11) / 2 + std::abs(spot.y - groundLine);
    return ramp(fromDiamond == 2 ? 0.5f : -0.5f);
  });
}

// The lamps burn low, and the gloom takes the colour of the drapes.
void darken(Scene& scene) {
  scene.look.cloth = scene.look.drapes;
  scene.look.gloom = scene.look.gloom.mixed(scene.look.drapes.shaded(1), 0.5f);
  scene.dim(scene.all(), 0.35f);
  carpet(scene, scene.look.drapes.shaded(1));
}

void swags(Scene& scene) {
  scene.fill(scene.rows(0, 40), [ramp = Ramp(scene.look.drapes.shaded(1))](Spot spot) {
    // spot.x * 2 makes two swags to a bay, with the lower edge between rows 18 and 31. above
    // counts up from that edge, so the folds follow its curve.
    const int above = 18 + sag(spot.x * 2, 13) - spot.y;
    if (above < 2) return above < 0 ? Ink() : brass.shaded(above - 1.0f);
    return ramp(above % 6 < 2 ? -1 : above % 6 == 4 ? 1 : 0);
  });
}

// An arch of black stone with horns, before a curtain that hides its whole bay.
void hornedArch(Scene& scene, const Arch& arch, const Texture& inside) {
  const Ink stone = scene.look.stone.mixed(0x403048, 0.6f);
  const Area curtain = upright(arch.middle, 0, bay / 2 - 9, wallFoot + 1);
  scene.dim(curtain, 0.5f);
  scene.raise(curtain, [ramp = Ramp(scene.look.drapes)](Spot spot) {
    if (spot.y == wallFoot - 3) return brass;
    return ramp(banded(noise(spot, 3, 60) * 4, spot) * 0.5f - 1.5f);
  });
  scene.shine(arch.area(), inside);
  for (const int side : {-1, 1}) {
    const int x = arch.middle + side * (arch.half + 6);
    limb(scene, {x, arch.spring()}, {x + side * 17, arch.spring() - 12}, {x + side * 3, arch.top - 6}, 5,
         0.5f, stone);
  }
  archStones(scene, arch, stone, 7);
  steps(scene, arch.middle, arch.half + 14, 3, stone.shaded(1));
}

}  // namespace

void addFeast(Scene& scene) {
  constexpr Ink flags[] = {0xE85058, 0xF0C050, 0x58B0E0, 0x68C878};
  constexpr int tied = 30, depth = 16;
  carpet(scene, scene.look.cloth);
  for (int x = 0; x < scene.width(); ++x) {
    const int y = tied + sag(x, depth), knot = x % bay / 9;
    scene.fill(box(x, y, 1, 1), bone);
    if (x % bay % 9 != 5) continue;
    if (knot % 3 == 1) {
      prop(scene, "lampion", x, y + 10);
      scene.lamp(x, y + 5, 22, scene.look.flame, 0.5f);
    } else {
      scene.raise(wedge(x, y + 1, 3, x, y + 9), flags[(knot + x / bay) % 4]);
    }
  }
  for (int x = middleOf(0); x < scene.width(); x += 2 * bay) prop(scene, "hoard", x - 10, wallFoot + 5);
  for (int i = 0; i < 4; ++i)
    scene.fill(scene.rows(tied + depth, floorEdge), specks(flags[i].shaded(1), 0.0015f, i));
}

void addLair(Scene& scene) {
  darken(scene);
  // The boss may stand before any part of this, so nothing in it is bright or has a face.
  for (int x = middleOf(1); x < scene.width(); x += 2 * bay) {
    const Arch back{x, 44, 22, wallFoot, Arch::POINTED};
    hornedArch(scene, back, gradient(back.top, wallFoot, {darkness, darkness, scene.look.drapes}));
    scene.lamp(x, 66, 44, scene.look.drapes.shaded(3), 0.45f);
    for (const int side : {-1, 1}) brazier(scene, x + side * 41);
  }
  for (int x = middleOf(0); x < scene.width(); x += 2 * bay) {
    for (const int side : {-1, 1}) banner(scene, x + side * 34, 29, 44, "skull");

    prop(scene, "hoard", x + 14, wallFoot + 5);
    prop(scene, "bones", x - 20, wallFoot + 5);
  }
  swags(scene);
}

void addHellGate(Scene& scene) {
  constexpr Ink fire = 0xE04820, embers = 0xFFC058;
  darken(scene);
  for (int x = middleOf(1); x < scene.width(); x += 2 * bay) {
    const Arch gate{x, 38, 34, wallFoot};
    hornedArch(scene, gate, [x](Spot spot) {
      constexpr Ink whirl[] = {0x100828, 0x1C1040, 0x2C185C, 0x402478, 0x583494, 0x7850B0};
      const float out = std::hypot(spot.x - x, spot.y - 78), turn = std::atan2(spot.x - x, spot.y - 78);
      // The middle is brightest; 18 away the value is 4.6 - 2, give or take 0.8. Far out it falls
      // below 0, so the clamp keeps the index inside whirl. turn * 3 makes three arms, and a whole
      // factor leaves no seam where the angle jumps.
      return whirl[std::clamp(banded(4.6f - out / 9 + std::sin(turn * 3 + out / 4) * 0.8f, spot), 0, 5)];
    });
    // Steps of 8 from -28 never hit 0, so no tooth hangs in the middle. At 4 a tooth starts in row
    // 37 and is 9 long, at 28 in row 52 and 15 long.
    for (int across = -28; across <= 28; across += 8)
      spike(scene, x + across, 37 + across * across / 52, 3, -8 - std::abs(across) / 4, bone);

    scene.lamp(x, 80, 70, 0x8860E0, 0.6f);
    for (const int side : {-1, 1}) brazier(scene, x + side * 52);
  }
  for (int x = middleOf(0); x < scene.width(); x += 2 * bay) {
    const Arch shaft{x, 34, 34, wallFoot};
    opening(scene, shaft, rock(0x381828, 10, 14));
    cascade(scene, x, 60, 5, fire, embers);
    prop(scene, "beast", x, 64);
    for (const int side : {-1, 1}) prop(scene, "statue", x + side * 22);
  }
  swags(scene);
  // These wait until after swags, so that the cloth can't cover the beasts above the gates.
  for (int x = middleOf(1); x < scene.width(); x += 2 * bay) prop(scene, "beast", x, 44);
  scene.shine(scene.rows(30, wallFoot), specks(embers, 0.004f));
}

}  // namespace places
