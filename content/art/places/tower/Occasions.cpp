#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/tower/Tower.h"

namespace places {

namespace {

constexpr Ink blood = 0x9A2438;

// How far a rope that is tied at each bay's edge hangs down in that column.
int sag(int x, int depth) {
  const float across = 2.0f * (x % bay) / bay - 1;
  return static_cast<int>(depth * (1 - across * across));
}

void carpet(Scene& scene, Ink cloth) {
  constexpr int top = groundLine - 6, bottom = groundLine + 6;
  scene.raise(scene.rows(top, bottom), [=, ramp = Ramp(cloth)](Spot spot) {
    if (spot.y == top + 1 || spot.y == bottom - 2) return brass.shaded(-0.5f);
    const int fromDiamond = std::abs(spot.x * 5 % bay / 5 - 11) / 2 + std::abs(spot.y - groundLine);
    return ramp(fromDiamond == 2 ? 0.5f : -0.5f);
  });
}

// The lamps burn low, and the gloom turns red.
void darken(Scene& scene) {
  scene.look.cloth = blood;
  scene.look.gloom = scene.look.gloom.mixed(0x804868, 0.55f);
  scene.dim(scene.all(), 0.5f);
  carpet(scene, blood);
}

void swags(Scene& scene) {
  scene.fill(scene.rows(0, 40), [ramp = Ramp(blood)](Spot spot) {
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
  scene.raise(curtain, [ramp = Ramp(0x602440)](Spot spot) {
    if (spot.y == wallFoot - 3) return brass;
    return ramp(banded(noise(spot, 3, 60) * 4, spot) * 0.5f - 1.5f);
  });
  scene.shine(arch.area(), inside);
  for (const int side : {-1, 1}) {
    const int x = arch.middle + side * (arch.half + 6);
    limb(scene, {x, arch.spring()}, {x + side * 17, arch.spring() - 12}, {x + side * 3, arch.top - 6}, 5,
         0.5f, bone);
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
  // Every other bay has a throne, so that one is nearly always in sight.
  for (int x = middleOf(1); x < scene.width(); x += 2 * bay) {
    const Arch back{x, 44, 22, wallFoot, Arch::POINTED};
    hornedArch(scene, back, gradient(back.top, wallFoot, {darkness, 0x381028, 0x702028}));
    prop(scene, "throne", x, wallFoot - 7);
    prop(scene, "beast", x, 56);
    scene.lamp(x, 66, 44, 0xFF8860, 0.45f);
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
      constexpr Ink whirl[] = {0x24081C, 0x400C24, 0x641428, 0x902424, 0xC04820, 0xE88838};
      const float out = std::hypot(spot.x - x, spot.y - 78), turn = std::atan2(spot.x - x, spot.y - 78);
      return whirl[std::clamp(banded(4.6f - out / 9 + std::sin(turn * 3 + out / 4) * 0.8f, spot), 0, 5)];
    });
    for (int across = -28; across <= 28; across += 8)
      spike(scene, x + across, 37 + across * across / 52, 3, -8 - std::abs(across) / 4, bone);

    scene.lamp(x, 80, 70, fire, 0.6f);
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
  for (int x = middleOf(1); x < scene.width(); x += 2 * bay) prop(scene, "beast", x, 44);
  scene.shine(scene.rows(30, wallFoot), specks(embers, 0.004f));
}

}  // namespace places
