/*
 * Draws the buildings, fairground rides, trees and mountains that stand on the maps. A Landmark
 * paints itself round a column x with its base at row foot, and the functions that return one
 * capture their colours and sizes by value. Such a drawing reaches a map through erect, which
 * paints it on a sheet of its own, outlines it, lays a shadow and lets its lights shine. The
 * pieces that take a Point, such as pine and rainbow, draw straight onto the scene they are given.
 * Parts are painted from back to front, so the order of calls decides what hides what.
 */
#include "world/Landmarks.h"

#include "icons/Icon.h"

namespace world {

namespace {

constexpr int foot = wallFoot;
constexpr Ink plaster = 0xF0E0C8, leafGreen = 0x48A050;
constexpr Ink partyColours[] = {0xF05058, 0xFCD848, 0x50B8F0, 0x68D870, 0xE880E0};

// The three channels must match exactly. A light that was shaded to another value is copied by
// erect like any other ink and does not shine.
bool glows(Ink ink) {
  return std::ranges::any_of(std::array{lamplight, lava, lavaGlow}, [ink](Ink light) {
    return ink.r == light.r && ink.g == light.g && ink.b == light.b;
  });
}

void litWindow(Scene& scene, int x, int y, int width = 2) {
  scene.fill(box(x, y, width, 3), lamplight);
}

void door(Scene& scene, int x, int half, int height, Ink ink = darkness) {
  scene.fill(Arch{x, foot - height, half, foot}.area(), ink);
}

// The pole fills the five rows above base, without base itself. Callers pass tip + 1 so that the
// pole's lowest row falls on the tip of the roof.
void flag(Scene& scene, int x, int base, Ink ink) {
  scene.fill(box(x, base - 5, 1, 5), timber);
  scene.fill(box(x + 1, base - 5, 3, 2), ink);
}

// A round tower under a pointed roof.
void turret(Scene& scene, int x, int half, int height, Ink stone, Ink roof) {
  // The roof gets higher with the width: a half of 4 gives 11 rows. With a height of 26 its tip is
  // 37 above the foot, which is where castle plants its flag.
  const int top = foot - height, roofHeight = half * 2 + 3;
  scene.fill(upright(x, top, half, foot), cylinder(stone, x, half));
  spike(scene, x, top, half + 1.5f, roofHeight, roof);
  litWindow(scene, x, top + 3, 1);
}

// Stripes that fan out from a point above, darker on the left.
Texture canvas(Ink stripes, Point tip, float width) {
  return [=](Spot spot) {
    // The slope is the number of columns aside per row below the tip, so a stripe of constant
    // slope widens downwards. The max avoids a division by 0 in the tip's own row.
    const float slope = static_cast<float>(spot.x - tip.x) / std::max(1, spot.y - tip.y);
    // Adding 100 keeps the value positive on the left, where a cast and % would otherwise go wrong
    // at 0, and the half centres a stripe under the tip: slope 0 gives 100, which is even and
    // takes the stripes' ink.
    const Ink ink = static_cast<int>(slope / width + 100.5f) % 2 ? whitewash : stripes;
    return ink.shaded(slope < -1.5f * width ? -1 : 0);
  };
}

// The stripes count from column 0 of the sheet and not from the stall or tent, so their phase
// depends on where it is drawn.
Texture awning(Ink stripes, int width) {
  return [=](Spot spot) { return spot.x / width % 2 ? whitewash : stripes; };
}

void line(Scene& scene, Point from, Point to, float thick, Ink ink) {
  // With the bend halfway between the ends, the limb comes out straight.
  limb(scene, from, {(from.x + to.x) / 2, (from.y + to.y) / 2}, to, thick, thick, ink);
}

Point onCircle(Point middle, float radius, float share) {
  return {middle.x + static_cast<int>(std::lround(radius * std::sin(share * fullTurn))),
          middle.y - static_cast<int>(std::lround(radius * std::cos(share * fullTurn)))};
}

}  // namespace

void erect(Sheet& sheet, const Landmark& landmark, Point at) {
  // This sheet bounds a landmark's size: 160 columns in all, foot rows above the base and 6 from
  // there down.
  Sheet own(160, foot + 6);
  landmark(own, own.middle);
  const Pixmap picture = own.outlined();
  // The shift brings the middle of the own sheet to at.x and its row foot to at.y.
  const int left = at.x - own.middle, top = at.y - foot;
  const auto inkAt = [&](int x, int y) { return picture.at(x - left, y - top); };

  Area shadow = box(left, at.y - 2, picture.width(), 4);
  // The shadow repeats the outline of the picture two rows above the foot, moved to the left: by 3
  // columns in row at.y, by 2 in the rows next to it and by 1 in the topmost. It is laid before
  // the body, which then covers what falls behind it.
  shadow.form = [&](int x, int y) { return !inkAt(x + 3 - std::abs(y - at.y), at.y - 2).isClear(); };
  sheet.shade(shadow, -1.2f);
  const Area body = box(left, top, picture.width(), picture.height());
  sheet.fill(body, [&](Spot spot) { return inkAt(spot.x, spot.y); });
  // The second pass repeats just the glowing pixels with shine, and it has to follow the fill,
  // which would paint over them.
  sheet.shine(body, [&](Spot spot) { return glows(inkAt(spot.x, spot.y)) ? inkAt(spot.x, spot.y) : Ink(); });
}

// --- Houses and towers ------------------------------------------------------------------------------

Landmark cottage(Ink roof, int half, int height) {
  return [=](Scene& scene, int x) {
    const int eaves = foot - height;
    scene.fill(upright(x, eaves, half, foot), plaster);
    for (const int post : {-half, half}) scene.fill(box(x + post, eaves, 1, height), timber);
    scene.fill(box(x + half / 2, eaves - half - 2, 2, half), 0x988890);
    // The wedge would rise four times half above the eaves, but the upright cuts it off after
    // about half rows. The roof so keeps a broad ridge instead of a point.
    scene.fill(wedge(x, eaves, half + 2, x, eaves - 4 * half) & upright(x, eaves - half + 1, half + 2, foot),
               masonry(roof, 4, 2));
    scene.shade(upright(x, eaves + 1, half, eaves + 2), -2);
    door(scene, x, half / 6, height - 3, timber.shaded(-1));
    // A window is two columns wide and grows to the right, so the left one starts a column further
    // out. With half 6 they cover 4 to 5 on the right and -5 to -4 on the left.
    for (const int side : {-1, 1}) litWindow(scene, x + side * (half / 2 + 1) - (side < 0), eaves + 3);
  };
}

void windmill(Scene& scene, int x) {
  const Point hub{x, foot - 21};
  // The wedge aims at a point 50 rows up but is cut at the hub, 21 up, which leaves a gently
  // tapering body.
  scene.fill(wedge(x, foot - 1, 8, x, foot - 50) & upright(x, hub.y, 9, foot), cylinder(plaster, x, 8));
  spike(scene, x, hub.y, 6, 7, 0xB84838);
  door(scene, x, 1, 6, timber);
  for (int sail = 0; sail < 4; ++sail) {
    // The extra eighth of a turn sets the sails diagonally, clear of the door and the roof's tip.
    // The cloth runs slightly ahead of its spar and is painted first, so the spar stays visible.
    const float share = sail / 4.0f + 0.125f;
    line(scene, onCircle(hub, 7, share + 0.04f), onCircle(hub, 14, share + 0.02f), 1.6f, whitewash);
    line(scene, hub, onCircle(hub, 16, share), 0.4f, timber);
  }
  blob(scene, hub.x, hub.y, 1, 1, brass);
}

void lighthouse(Scene& scene, int x) {
  const int gallery = foot - 26;
  scene.fill(wedge(x, foot - 1, 6, x, foot - 62) & upright(x, gallery, 7, foot), [=](Spot spot) {
    // The bands are six rows high and counted from the foot: rows 6 to 11 above it are red, 12 to
    // 17 white. The texture is built for the pixel's ink and asked at once for that pixel.
    return cylinder((foot - spot.y) / 6 % 2 ? signalRed : whitewash, x, 5)(spot);
  });
  scene.fill(upright(x, gallery - 6, 3, gallery), lamplight);
  for (const int bar : {-3, 3}) scene.fill(box(x + bar, gallery - 6, 1, 6), iron);
  scene.fill(upright(x, gallery - 1, 5, gallery + 1), iron);
  spike(scene, x, gallery - 7, 4.5f, 4, signalRed);
  door(scene, x, 1, 5);
}

void smithy(Scene& scene, int x) {
  constexpr Ink stone = 0x887880;
  scene.raise(upright(x + 9, foot - 31, 3, foot), masonry(stone, 4, 3));
  scene.fill(wedge(x + 9, foot - 32, 2, x + 10, foot - 38), lava);
  scene.raise(upright(x, foot - 15, 16, foot), masonry(stone, 6, 4));
  scene.raise(wedge(x - 2, foot - 15, 18, x - 4, foot - 26), masonry(0x505878, 5, 2));
  // Two arches in one place, the smaller one brighter, leave a rim of lava round the glow. Both
  // inks are among those that glows knows.
  door(scene, x + 6, 5, 11, lava);
  door(scene, x + 6, 3, 6, lavaGlow);
  for (const int window : {-12, -6}) litWindow(scene, x + window, foot - 10, 3);
  prop(scene, "anvil", x - 26, foot);
}

void wizardTower(Scene& scene, int x) {
  constexpr Ink stone = 0xA898C8, roof = 0x4858C8;
  turret(scene, x - 7, 2, 13, stone, roof);
  scene.fill(upright(x, foot - 22, 4, foot), cylinder(stone, x, 4));
  scene.fill(upright(x, foot - 28, 6, foot - 21), cylinder(stone, x, 6));
  scene.shade(upright(x, foot - 21, 4, foot - 19), -1.5f);
  spike(scene, x, foot - 28, 8, 11, roof);
  // The roof's tip is 39 above the foot. The limb starts two rows below that, inside the roof, so
  // that its bent end grows out without a gap.
  limb(scene, {x, foot - 37}, {x + 1, foot - 42}, {x + 5, foot - 40}, 0.9f, 0.4f, roof);
  scene.fill(oval(x + 6, foot - 39, 1, 1), lamplight);
  for (const Point window : {Point{-3, 26}, {2, 26}, {0, 15}})
    litWindow(scene, x + window.x, foot - window.y);
  door(scene, x, 2, 7);
}

Landmark castle(Ink stone, Ink roof) {
  return [=](Scene& scene, int x) {
    // The keep and the inner turrets come first because the wall hides their lower parts. The
    // outer turrets follow it and cover its ends, which is why the merlons stop at 12 columns from
    // the middle.
    turret(scene, x, 4, 26, stone, roof);
    flag(scene, x, foot - 36, signalRed);
    for (const int side : {-1, 1}) turret(scene, x + side * 9, 2, 20, stone, roof);
    scene.raise(upright(x, foot - 11, 18, foot), masonry(stone, 6, 4));
    for (int merlon = -12; merlon <= 12; merlon += 4) scene.fill(box(x + merlon, foot - 13, 2, 2), stone);
    for (const int side : {-1, 1}) turret(scene, x + side * 18, 3, 15, stone, roof);
    door(scene, x, 4, 9, brass);
    door(scene, x, 3, 8, lamplight);
  };
}

void endlessTower(Scene& scene, int x) {
  constexpr Ink stone = 0x9088B0;
  for (int storey = 0; storey < 7; ++storey) {
    // Integer division makes the tower narrow unevenly: the halves are 9, 9, 8, 7, 7, 6 and 5 from
    // the bottom up.
    const int half = 9 - storey * 2 / 3, base = foot - storey * 11;
    scene.fill(upright(x, base - 11, half, base), cylinder(stone, x, half));
    scene.fill(upright(x, base - 11, half + 1, base - 9), cylinder(stone.shaded(1.5f), x, half + 1));
    scene.shade(upright(x, base - 9, half, base - 8), -1.5f);
    for (const int window : {-4, 0, 4}) {
      // The storey and the window's column decide whether there is light, so windows of one storey
      // can differ.
      scene.fill(box(x + window, base - 6, 1, 3), chance(storey, window) < 0.65f ? lamplight : unlitPane);
    }
  }
  door(scene, x, 2, 7, lamplight);
}

// --- Monuments --------------------------------------------------------------------------------------

Landmark pyramid(int half) {
  return [=](Scene& scene, int x) {
    const int tip = foot - half * 6 / 5;
    scene.fill(wedge(x, foot - 1, half, x, tip), [=](Spot spot) {
      // The edge between the dark and the lit face starts at the tip and moves a column to the
      // left every three rows.
      const float side = spot.x < x - (spot.y - tip) / 3 ? -2 : 0.5f;
      if (spot.y < tip + half / 4) return lavaGlow.shaded(side);
      // Every third row is a joint. The upright joints are 7 columns apart and shift by 3 from one
      // course to the next, so they don't line up.
      const bool isJoint = spot.y % 3 == 0 || (spot.x + spot.y / 3 * 3) % 7 == 0;
      return sandstone.shaded(side - (isJoint ? 0.8f : 0));
    });
    door(scene, x + half / 4, half / 12, half / 3);
  };
}

Landmark temple(Ink stone) {
  return [=](Scene& scene, int x) {
    const int beam = foot - 19;
    // The near-black block goes behind the columns, so the gaps between them look deep.
    scene.fill(upright(x, beam, 13, foot), stone.shaded(-5));
    for (const int column : {-13, -6, 6, 13})
      scene.fill(upright(x + column, beam, 1, foot), cylinder(stone, x + column, 1));
    door(scene, x, 2, 13, lamplight);
    scene.raise(wedge(x, beam - 3, 18, x, beam - 11), stone);
    scene.raise(upright(x, beam - 2, 16, beam + 1), stone);
    scene.fill(oval(x, beam - 6, 1, 1), brass);
    // The upper, narrower step is laid first and the lower one in front of it: halves of 16 and
    // then 19.
    for (const int step : {1, 0})
      scene.raise(upright(x, foot - 2 - 2 * step, 19 - 3 * step, foot - 2 * step), stone);
  };
}

Landmark standingStones(Ink stone) {
  return [=](Scene& scene, int x) {
    // Each pair is an offset from the middle and a height. These stones stand behind the gate and
    // are painted before it.
    for (const Point one : {Point{-21, 11}, {21, 13}, {-13, 15}, {13, 9}})
      scene.raise(Arch{x + one.x, foot - one.y, 2, foot}.area(), stone.shaded(-1));
    for (const int side : {-1, 1}) {
      scene.raise(upright(x + side * 6, foot - 19, 2, foot + 2), stone);
      for (const int rune : {14, 9, 4}) scene.fill(box(x + side * 6, foot - rune, 1, 2), lamplight);
    }
    scene.raise(upright(x, foot - 23, 10, foot - 18), stone);
    scene.fill(upright(x - 4, foot - 23, 4, foot - 22), leafGreen);
  };
}

Landmark gate(Ink stone, Ink light) {
  return [=](Scene& scene, int x) {
    const Arch arch{x, foot - 28, 10, foot - 2, Arch::POINTED};
    for (const int side : {-1, 1}) spike(scene, x + side * 18, foot - 1, 3, 22, stone);
    archStones(scene, arch, stone);
    scene.fill(arch.area(), [=](Spot spot) {
      // Doubling the angle gives the swirl two arms, and the distance added to it twists them.
      // Rounding leaves flat steps of -1, 0 and 1, while the last term fades from +2 in the middle
      // to -1 at a distance of 12.
      const float across = spot.x - x, down = spot.y - foot + 13, out = std::hypot(across, down * 0.8f);
      return light.shaded(std::round(std::sin(2 * std::atan2(down, across) + out * 0.7f)) + 2 - out / 4);
    });
    scene.raise(upright(x, foot - 2, 21, foot + 1), stone);
  };
}

// --- The fair ---------------------------------------------------------------------------------------

Landmark tent(Ink stripes, int half) {
  return [=](Scene& scene, int x) {
    const int eaves = foot - half * 3 / 5, tip = eaves - half * 4 / 5;
    scene.fill(upright(x, eaves, half - 2, foot), awning(stripes, 3));
    scene.shade(upright(x, eaves, half - 2, eaves + 3), -1.5f);
    scene.fill(wedge(x, foot - 1, half / 4.0f, x, eaves + 1), lamplight);
    // The slope at the eaves is the same for any size, so dividing by half keeps the stripes about
    // 5.6 columns wide there. A half of 20 gives a tent 28 high.
    scene.fill(wedge(x, eaves, half, x, tip), canvas(stripes, {x, tip}, 7.0f / half));
    for (int lobe = 1 - half; lobe < half; lobe += 3) scene.fill(box(x + lobe, eaves, 2, 2), brass);
    flag(scene, x, tip + 1, partyColours[1]);
  };
}

Landmark stall(Ink stripes) {
  return [=](Scene& scene, int x) {
    scene.fill(upright(x, foot - 11, 6, foot), timber.shaded(-4));
    for (const int side : {-6, 6}) scene.fill(box(x + side, foot - 11, 1, 11), timber);
    scene.fill(upright(x, foot - 4, 7, foot), planks(timber.shaded(1), 3));
    for (int ware = 0; ware < 4; ++ware)
      scene.fill(box(x - 5 + 3 * ware, foot - 6, 2, 2), partyColours[ware]);
    scene.fill(upright(x, foot - 15, 6, foot - 13), awning(stripes.shaded(-1), 2));
    scene.fill(upright(x, foot - 13, 8, foot - 10), awning(stripes, 2));
  };
}

void carousel(Scene& scene, int x) {
  const int eaves = foot - 21, tip = eaves - 11;
  scene.fill(upright(x, eaves, 2, foot), cylinder(brass, x, 2));
  for (const int place : {-14, -6, 7, 15}) {
    // Odd places ride three rows higher, so the two on the right are up and the two on the left
    // down. With the test for 3 below, either side gets one white and one pink horse.
    const int back = foot - 9 - std::abs(place) % 2 * 3;
    const Ink coat = place % 3 ? whitewash : 0xF0A0B8;
    scene.fill(box(x + place, eaves, 1, foot - eaves), brass);
    blob(scene, x + place, back, 2.5f, 1, coat);
    scene.fill(box(x + place + 2, back - 3, 2, 3), coat);
    for (const int leg : {-2, 2}) scene.fill(box(x + place + leg, back + 1, 1, 3), coat);
  }
  // The roof and its band follow the horses and their poles, whose tops they cover.
  scene.fill(wedge(x, eaves, 20, x, tip), canvas(0x38A8B8, {x, tip}, 0.45f));
  scene.fill(upright(x, eaves, 20, eaves + 3), signalRed);
  for (int bulb = -18; bulb <= 18; bulb += 4) scene.fill(box(x + bulb, eaves + 1, 1, 1), lamplight);
  scene.raise(upright(x, foot - 3, 20, foot), signalRed);
  flag(scene, x, tip + 1, partyColours[1]);
}

void ferrisWheel(Scene& scene, int x) {
  constexpr int radius = 16, cabins = 8;
  const Point hub{x, foot - radius - 7};
  scene.fill(oval(hub.x, hub.y, radius, radius) - oval(hub.x, hub.y, radius - 1.3f, radius - 1.3f),
             whitewash);
  for (int cabin = 0; cabin < cabins; ++cabin) {
    const Point end = onCircle(hub, radius, static_cast<float>(cabin) / cabins);
    line(scene, hub, end, 0.4f, 0xC8B8D8);
    // The cabin is placed from the rim's point downwards and so hangs upright wherever the spoke
    // points. Eight cabins share four colours, which gives opposite ones the same.
    scene.fill(Arch{end.x, end.y - 1, 2, end.y + 5}.area(), partyColours[cabin % 4]);
    scene.fill(upright(end.x, end.y + 1, 1, end.y + 3), lamplight);
  }
  for (const int side : {-1, 1}) line(scene, hub, {x + side * 9, foot - 1}, 0.9f, signalRed);
  blob(scene, hub.x, hub.y, 2, 2, brass);
}

Landmark balloon(Ink stripes) {
  return [=](Scene& scene, int x) {
    const int middle = foot - 16;
    const Texture cloth = [=](Spot spot) {
      // This is about half the cloth's width in a row, 8.4 at the middle. From 11 rows away the
      // term under the root turns negative, and the 4 keeps the divisor at 2 or more.
      const float reach = std::sqrt(std::max(4.0, 70 - std::pow(spot.y - middle, 2.0f) * 0.6f));
      // The half turns the seams so that gore 10 lies in the middle, and the 10 keeps the numbers
      // positive on the left. Gores below 10 are the shaded side.
      const int gore = static_cast<int>((spot.x - x) / reach * 2.6f + 10.5f);
      return (gore % 2 ? whitewash : stripes).shaded(gore < 10 ? -1 : 0);
    };
    scene.fill(oval(x, middle, 7, 7), cloth);
    scene.fill(wedge(x, middle + 5, 5, x, foot - 5), cloth);
    for (const int side : {-1, 1}) scene.fill(box(x + side, foot - 6, 1, 3), timber);
    scene.fill(upright(x, foot - 3, 2, foot), timber.shaded(1));
  };
}

void firework(Scene& scene, Point at, float radius, Ink ink) {
  constexpr int rays = 12;
  for (int ray = 0; ray < rays; ++ray) {
    for (const float along : {0.45f, 0.7f, 0.85f, 1.0f}) {
      const Point spark = onCircle(at, radius * along, static_cast<float>(ray) / rays);
      scene.shine(box(spark.x, spark.y, 1, 1), along == 1 ? ink.shaded(4) : ink);
    }
  }
}

void bunting(Scene& scene, Point from, Point to) {
  // The string must run from left to right with some distance between its ends, as share divides
  // by it.
  for (int x = from.x; x <= to.x; ++x) {
    const float share = static_cast<float>(x - from.x) / (to.x - from.x);
    // The added term is 0 at both ends and an eighth of the width in the middle: a string of 80
    // columns sags by 10.
    const int y =
        static_cast<int>(std::lerp(from.y, to.y, share) + (to.x - from.x) * 0.5f * share * (1 - share));
    scene.fill(box(x, y, 1, 1), darkness);
    // The 50 keeps the index from going negative left of the sheet: column -5 gives 49 % 5 = 4.
    if (x % 5 == 0) scene.shine(wedge(x, y + 1, 1.2f, x, y + 3), partyColours[(x / 5 + 50) % 5]);
  }
}

// --- Nature -----------------------------------------------------------------------------------------

void elderTree(Scene& scene, int x) {
  constexpr Ink bark = 0x886040;
  // Roots and boughs start inside the trunk, which is painted after them and hides where they
  // join.
  for (const int side : {-1, 1}) {
    limb(scene, {x, foot - 9}, {x + side * 5, foot - 1}, {x + side * 14, foot}, 3.5f, 1, bark);
    limb(scene, {x, foot - 12}, {x + side * 5, foot - 20}, {x + side * 17, foot - 24}, 3.5f, 1.5f, bark);
  }
  limb(scene, {x, foot - 5}, {x, foot - 12}, {x, foot - 24}, 6, 4, bark);
  for (const int side : {-1, 1}) foliage(scene, x + side * 16, foot - 26, 10, 5, leafGreen);
  foliage(scene, x, foot - 32, 17, 7, leafGreen.shaded(0.7f));
  door(scene, x, 2, 7, lamplight);
  for (const Point fruit : {Point{-19, 24}, {-9, 31}, {2, 36}, {9, 28}, {20, 26}})
    scene.fill(box(x + fruit.x, foot - fruit.y, 2, 2), lamplight);
}

Landmark palmTree(int height, int lean) {
  return [=](Scene& scene, int x) {
    const Point crown{x + lean, foot - height};
    const float thick = 0.6f + height / 28.0f;
    limb(scene, {x, foot - 1}, {x, foot - height / 2}, crown, thick, thick * 0.7f, timber.shaded(1));
    // The outer fronds come first and the steep inner ones cover them. At height 30, frond 3
    // reaches 15 columns out and ends 6 rows below the crown, while frond 1 reaches 5 and ends 6
    // rows above it.
    for (const int frond : {-3, 3, -2, 2, -1, 1}) {
      const int reach = frond * height / 6, droop = (frond * frond - 5) * height / 20;
      limb(scene, crown, {crown.x + reach * 2 / 3, crown.y - height / 4 + droop / 2},
           {crown.x + reach, crown.y + droop}, thick, 0.4f, leafGreen.shaded(1.5f - std::abs(frond) * 0.6f));
    }
  };
}

Landmark toadstool(Ink cap, int height) {
  return [=](Scene& scene, int x) { mushroom(scene, x, height, height * 3 / 5, cap); };
}

Landmark crystalCluster(Ink ink, int height) {
  return [=](Scene& scene, int x) { crystals(scene, x, foot, height, ink); };
}

Landmark cactus(int height) {
  return [=](Scene& scene, int x) {
    const float thick = 0.5f + height / 14.0f;
    for (const int side : {-1, 1}) {
      // The side shifts the joint as well, so the arms leave at different heights: at height 20
      // the left one is 6 above the foot and the right one 10.
      const int reach = x + side * (2 + height / 5), joint = foot - height * (5 + side) / 12;
      limb(scene, {x, joint}, {reach + side, joint + 1}, {reach, joint - height / 3}, thick * 0.7f,
           thick * 0.7f, leafGreen);
    }
    line(scene, {x, foot - 1}, {x, foot - height}, thick, leafGreen);
  };
}

Landmark peak(Ink stone, Ink cap, int height) {
  return [=](Scene& scene, int x) {
    const int top = foot - height;
    scene.fill(wedge(x, foot, height * 0.85f, x, top).ragged(2), [=](Spot spot) {
      const float crag = noise(spot, 3, 5, height) * 7 - 3.5f;
      // The same crag roughens the edge of the cap here and the ridge below. Without it the cap
      // would end straight at 40% of the height, 20 rows down on a peak of 50.
      const Ink ink = spot.y < top + height * 0.4f + crag ? cap : stone;
      const float gully = noise(spot, 2.5f, 8, height + 1) > 0.68f ? -0.7f : 0;
      return ink.shaded((spot.x + crag > x + (spot.y - top) / 5 ? 0.6f : -1.4f) + gully);
    });
  };
}

Landmark volcano(int height) {
  return [=](Scene& scene, int x) {
    const int top = foot - height;
    const float rim = height / 6.0f;
    // The slopes flatten towards the plain.
    const auto halfAt = [=](int y) {
      // The power makes the slope steep at the rim and flat below. At height 60 the half is 10 at
      // the top, about 26 halfway down and 55 at the foot. Rows above top must not be asked for,
      // since a negative base has no such power.
      return rim + height * 0.75f * std::pow((y - top) / (height + 0.0f), 1.5f);
    };
    Area cone = upright(x, top, height, foot + 4);
    cone.form = [=](int atX, int atY) {
      const float out = std::abs(atX - x);
      // The base is rounded: it reaches 4 rows below the foot in the middle and curves upwards to
      // the sides.
      return out <= halfAt(atY) && atY < foot + 4 - 9 * std::pow(out / height, 2) * 1.4f;
    };
    scene.fill(cone.ragged(2), [=](Spot spot) {
      const float across = (spot.x - x) / halfAt(std::max(spot.y, top));
      // The noise is read by the share of the width and not by the column, so the gullies fan out
      // with the slope.
      const Spot fanned{static_cast<int>(across * 20) + 40, spot.y, spot.ring};
      return basalt.shaded(std::round(across * 1.6f + noise(fanned, 2.5f, 16) * 2.4f - 1) * 0.8f);
    });
    for (const float course : {-0.55f, 0.05f, 0.6f}) {
      // The outer courses run further down than the middle one: at height 60 they stop about 7 and
      // 5 rows above the foot, the middle one about 28.
      for (int y = top; y < foot - height * (0.5f - std::abs(course) * 0.7f); ++y) {
        const int at = x + std::lround(halfAt(y) * course + std::sin(y / 3.5f + course * 9) * 1.5f);
        scene.fill(upright(at, y, 1, y + 1), lava);
        if (y % 7 < 4) scene.fill(box(at, y, 1, 1), lavaGlow);
      }
    }
    // The crater is painted over the upper ends of the courses, from the outer rim inwards.
    scene.fill(oval(x, top, rim + 1, rim / 3 + 1), basalt.shaded(1));
    scene.fill(oval(x, top, rim - 1, rim / 3), lava);
    scene.fill(oval(x, top, rim / 2, rim / 7), lavaGlow);
  };
}

Landmark icon(const std::string& name, int size, const std::string& colour) {
  return [=](Scene& scene, int x) {
    const Pixmap picture = colour.empty() ? modelIcon({name}, size) : modelIcon({name, "j=" + colour}, size);
    const int left = x - picture.width() / 2, top = foot + 2 - picture.height();
    Area body = box(left, top, picture.width(), picture.height());
    // It is outlined again with the other landmarks, so it gives up its own line.
    body.form = [&](int atX, int atY) {
      const auto has = [&](int byX, int byY) {
        return !picture.at(atX - left + byX, atY - top + byY).isClear();
      };
      // A pixel stays if its four neighbours are filled, which peels one layer off the picture.
      // Parts no more than two pixels thick disappear altogether.
      return has(-1, 0) && has(1, 0) && has(0, -1) && has(0, 1);
    };
    scene.fill(body, [&](Spot spot) { return picture.at(spot.x - left, spot.y - top); });
  };
}

void pine(Scene& scene, Point at, int height, Ink needles) {
  scene.shade(oval(at.x - 2, at.y, height / 3.0f, 1), -1.2f);
  scene.fill(box(at.x, at.y - 2, 1 + height / 24, 3), timber.shaded(-2));
  // The tiers go from the widest at the bottom to the narrowest. At height 24 they start 6 rows
  // apart and are 12 high, so each covers half of the one below.
  for (int tier = 0; tier < 3; ++tier) {
    spike(scene, at.x, at.y - 2 - tier * height / 4, height * (4 - tier) / 13.0f, height / 2,
          needles.shaded(tier * 0.4f));
  }
}

void roundTree(Scene& scene, Point at, int radius, Ink leaves) {
  const int middle = at.y - radius - 2;
  scene.shade(oval(at.x - 2, at.y, radius, 1), -1.2f);
  scene.fill(box(at.x, middle, 1 + radius / 6, radius + 3), timber.shaded(-1));
  // The dark oval is slightly larger than the crown and shows as its outline, which erect would
  // give to a landmark.
  scene.fill(oval(at.x, middle, radius + 1, radius + 0.6f), leaves.shaded(-3));
  blob(scene, at.x, middle, radius, radius - 0.4f, leaves);
  scene.fill(oval(at.x, middle, radius - 1, radius - 1), specks(leaves.shaded(2), 0.2f));
}

void rainbow(Scene& scene, Point at, int radius) {
  constexpr Ink bands[] = {0xF06070, 0xF8A850, 0xF8E870, 0x70D880, 0x60B0F0, 0xA080E8};
  scene.shine(upright(at.x, at.y - radius, radius, at.y), [&](Spot spot) {
    // Depth counts the bands inwards from the outer edge, 1.5 pixels to a band. With radius 40, a
    // distance of 37 gives 2, the third colour, and beyond the sixth band the test below returns
    // clear ink before the index leaves the list.
    const float depth = (radius - std::hypot(spot.x - at.x, spot.y - at.y)) / 1.5f;
    return depth < 0 || depth >= std::size(bands) ? Ink() : bands[static_cast<int>(depth)];
  });
}

}  // namespace world
