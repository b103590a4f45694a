/*
 * Paints rock, plants and distant views into a Scene by stacking small shaded shapes, where later
 * ones cover earlier ones. Limbs and blobs are the shared building blocks: trees, corals, palms,
 * ferns and mushrooms are put together from one or both. Light comes from the upper right, so
 * faces on that side mostly get the higher shade steps. Views are painted from far to near, so a
 * sky belongs before mountains and hills. Variation comes from chance and noise fed with positions
 * and sizes, not from stored state.
 */
#include "places/kit/Nature.h"

#include "places/kit/Building.h"

namespace places {

namespace {

Texture roundness(int x, int y, float radiusX, float radiusY, Ink ink) {
  return [=, ramp = Ramp(ink)](Spot spot) {
    // The weights 0.6 and 0.8 form a direction of length one, so light runs from -1 to 1 over the
    // oval. The centre gives 0 and shade step 0; a rim point 0.6 of the radius to the right and
    // 0.8 up gives 1 and the lightest step.
    const float light = 0.6f * (spot.x - x) / radiusX - 0.8f * (spot.y - y) / radiusY;
    return ramp(light > 0.5f ? 0.8f : light > -0.1f ? 0 : light > -0.6f ? -0.8f : -1.5f);
  };
}

// Angles are in radians from straight up, growing to the right; y grows downwards, hence the minus
// before the cosine. A call draws one limb and then calls itself twice with one fork fewer, so 3
// forks leave 8 ends in tips.
void branch(Scene& scene, Point from, float angle, float length, int forks, Ink bark,
            std::vector<Point>& tips) {
  const auto towards = [&](float turn, float share) {
    return Point{from.x + static_cast<int>(std::sin(angle + turn) * length * share),
                 from.y - static_cast<int>(std::cos(angle + turn) * length * share)};
  };
  const Point to = towards(0, 1);
  // A limb narrows to 0.65 of its thickness and its children have about 0.68 of its length, so the
  // widths nearly match at the joint.
  const float luck = chance(from.x, from.y, forks), thick = length / 7;
  limb(scene, from, towards(luck - 0.5f, 0.5f), to, thick, thick * 0.65f, bark);
  if (forks == 0) return tips.push_back(to);
  // Taking 0.7 of the angle turns children back towards upright. Luck lengthens one at the other's
  // cost: at 0.75 the shares are 0.63 and 0.73.
  for (const float side : {-1.0f, 1.0f})
    branch(scene, to, angle * 0.7f + side * 0.65f + (luck - 0.5f) * 0.5f,
           length * (0.68f + side * (luck - 0.5f) * 0.2f), forks - 1, bark, tips);
}

// One six-sided crystal, whose tip leans that far to the right.
void prism(Scene& scene, int x, int base, int height, int lean, Ink ink) {
  const float half = 1.5f + std::abs(height) / 9.0f;
  const int reach = std::abs(lean) + static_cast<int>(half) + 1;
  scene.fill(upright(x, std::min(base, base - height), reach, std::max(base, base - height)),
             [=, ramp = Ramp(ink)](Spot spot) {
               // Runs from 0 at the base to 1 at the tip, for hanging crystals too, because both
               // signs cancel.
               const float along = static_cast<float>(base - spot.y) / height;
               // The sides widen until 0.7 + 0.4 * along meets 4 * (1 - along) at 0.75, then close
               // to a point. The added 0.1 keeps the divisor above zero at the tip.
               const float across = (spot.x - x - lean * along) /
                                    (half * std::min(0.7f + along * 0.4f, (1 - along) * 4) + 0.1f);
               if (std::abs(across) > 1) return Ink();
               const float face = across < -0.35f ? -2 : across < 0.2f ? -0.5f : across < 0.45f ? 2 : 0.5f;
               return ramp(face + (along > 0.75f ? 1 : along < 0.25f ? -0.7f : 0));
             });
}

}  // namespace

// --- Rock -----------------------------------------------------------------------------------------

void blob(Scene& scene, int x, int y, float radiusX, float radiusY, Ink ink) {
  scene.fill(oval(x, y, radiusX, radiusY), roundness(x, y, radiusX, radiusY, ink));
}

void limb(Scene& scene, Point from, Point bend, Point to, float thick, float thin, Ink ink) {
  // The curve is no longer than its two straight legs, so this many steps leave no gaps between
  // the ovals. The 1 prevents a division by zero when all three points coincide.
  const int count = std::abs(from.x - bend.x) + std::abs(from.y - bend.y) + std::abs(to.x - bend.x) +
                    std::abs(to.y - bend.y) + 1;
  // Three ever thinner strokes, each nearer to the light, make it round.
  for (int stroke = 0; stroke < (thick < 1 ? 1 : 3); ++stroke) {
    const Ink shade = ink.shaded(thick < 1 ? 0 : stroke - 1.4f);
    const Texture bark = [shade, groove = shade.shaded(thick > 3.5f ? -0.8f : 0)](Spot spot) {
      return noise(spot, 1.5f, 9) > 0.7f ? groove : shade;
    };
    for (int i = 0; i <= count; ++i) {
      const float share = static_cast<float>(i) / count, radius = std::lerp(thick, thin, share);
      // A quadratic curve, which is pulled towards the bend but does not reach it: halfway it lies
      // at a quarter of the start, half of the bend and a quarter of the end.
      const auto curve = [share](float start, float middle, float end) {
        return std::lerp(std::lerp(start, middle, share), std::lerp(middle, end, share), share);
      };
      // At radius 4 the strokes have radii 4, 2.68 and 1.36 and move 0, 1 and 2 cells right and
      // up, which leaves the darkest showing at the lower left.
      const float shift = radius * stroke * 0.25f, own = radius * (1 - stroke * 0.33f);
      scene.fill(oval(std::lround(curve(from.x, bend.x, to.x) + shift),
                      std::lround(curve(from.y, bend.y, to.y) - shift), own, own),
                 bark);
    }
  }
}

void spike(Scene& scene, int x, int base, float half, int height, Ink ink) {
  scene.fill(wedge(x, base, half, x, base - height), [=, ramp = Ramp(ink)](Spot spot) {
    // The position is measured against the half width at this row, so the shaded side narrows
    // along with the cone. The 0.5 avoids a zero divisor at the tip.
    const float across = (spot.x - x) / (half * (1 - static_cast<float>(base - spot.y) / height) + 0.5f);
    return ramp(across < -0.4f ? -1.5f : across < 0.15f ? -0.5f : 0.5f);
  });
}

void spikes(Scene& scene, int count, int base, int height, Ink ink) {
  scene.scatter(count, base + height, [&](int x, float luck) {
    // Squaring the luck makes long cones rare: at height -70, luck 0.5 gives -33.
    const int own = static_cast<int>(height * (0.3f + 0.7f * luck * luck));
    spike(scene, x, base, 1 + std::abs(own) / 6.0f, own, ink);
  });
}

void crystals(Scene& scene, int x, int base, int height, Ink ink) {
  const int spread = std::abs(height) / 7 + 1;
  // The tallest stands in the middle and is drawn first, so its neighbours overlap it. They lean
  // outwards, and the outermost pair is halved once more.
  for (const int place : {0, -1, 1, -2, 2}) {
    const float share = place == 0 ? 1 : (0.55f + 0.3f * chance(x, place)) / std::abs(place);
    prism(scene, x + place * spread, base, static_cast<int>(height * share), place * spread + 1, ink);
  }
  scene.lamp(x, base - height / 2, std::abs(height) / 2 + 18, ink, 0.6f);
}

void breach(Scene& scene, const Area& area, const Texture& view) {
  // The ragged outline is made once, so both rims and the view follow the same edge. A hole is lit
  // the other way round from a lump: lighter at the lower left, darker at the upper right.
  const Area mouth = area.ragged(5);
  scene.shade(mouth.moved(-3, 2), 0.8f);
  scene.shade(mouth.moved(3, -3), -1.5f);
  scene.shine(mouth, view);
}

void cascade(Scene& scene, int x, int top, int half, Ink deep, Ink bright) {
  scene.shine(Arch{x, top, half, wallFoot}.area(), liquid(deep, bright, 1.5f, 14));
  for (int across = -half - 2; across <= half + 2; across += 3)
    scene.shine(oval(x + across, wallFoot - 1, 2, 1 + 3 * chance(x, across)), deep.mixed(bright, 0.8f));
  // Lamps 28 rows apart with a radius of at least 28 overlap, so the glow has no dark breaks.
  for (int y = top + 10; y < wallFoot + 10; y += 28)
    scene.lamp(x, y, 28 + half, deep.mixed(bright, 0.4f), 0.55f);
}

// --- Plants ---------------------------------------------------------------------------------------

void foliage(Scene& scene, int x, int y, int radiusX, int radiusY, Ink leaves) {
  const int count = 3 + radiusX * radiusY / 7;
  for (int i = 0; i < count; ++i) {
    // From the shaded underside up to the lit top.
    const float up = 2.0f * i / count - 1, across = (chance(i, x, y) * 2 - 1) * std::sqrt(1 - up * up);
    // The square root keeps the clumps inside the oval, and later, higher clumps overlap the lower
    // ones.
    const int atX = x + static_cast<int>(across * radiusX), atY = y - static_cast<int>(up * radiusY);
    scene.fill(oval(atX, atY, 4, 3).ragged(2),
               roundness(atX, atY, 5, 4, leaves.shaded(std::round(up + across * 0.5f) * 0.7f - 0.3f)));
  }
}

void tree(Scene& scene, int x, int height, Ink bark, Ink leaves) {
  std::vector<Point> tips;
  // Four generations of 0.42, each about 0.68 of the last, add up to roughly the full height if
  // they all stand upright. For 60 that is 25 + 17 + 12 + 8 = 62.
  branch(scene, {x, wallFoot}, chance(x, height) * 0.3f - 0.15f, height * 0.42f, 3, bark, tips);
  if (leaves.isClear()) return;
  // Leaves wait until the whole skeleton is drawn, so no branch covers them.
  for (const Point tip : tips) foliage(scene, tip.x, tip.y, height / 7, height / 12, leaves);
}

void coral(Scene& scene, int x, int height, Ink ink) {
  // Outer arms come first and the middle one ends up in front. The bend lies low and beyond the
  // tip, so an arm creeps outwards before it rises: at height 30, arm 2 bends 15 cells out and
  // ends 12 out.
  for (const int arm : {-2, 2, -1, 1, 0}) {
    const int reach = arm * height / 5,
              top = wallFoot - static_cast<int>(height * (1 - std::abs(arm) * 0.2f - chance(x, arm) * 0.2f));
    limb(scene, {x, wallFoot + 1}, {x + reach * 5 / 4, wallFoot - 3}, {x + reach, top}, 1.8f, 1.8f, ink);
    blob(scene, x + reach, top, 2, 2, ink.shaded(1));
  }
}

void palm(Scene& scene, int x, int height, int lean) {
  const Point crown{x + lean, wallFoot - height};
  limb(scene, {x, wallFoot + 1}, {x, wallFoot - height / 2}, crown, 3, 2, timber);
  // Long fronds droop and short ones stay up: reach 22 ends 9 rows below the crown, reach 9 ends 8
  // rows above it.
  for (const int reach : {-22, 22, -17, 17, -9, 9}) {
    limb(scene, crown, {crown.x + reach * 2 / 3, crown.y - 22 + std::abs(reach) * 2 / 3},
         {crown.x + reach * 6 / 5, crown.y - 20 + std::abs(reach) * 4 / 3}, 2.4f, 0.4f, 0x48A058);
  }
  for (const int side : {-2, 2}) blob(scene, crown.x + side, crown.y + 3, 2, 2, timber.shaded(-1));
}

void fern(Scene& scene, int x, int base, int size, Ink ink) {
  // The square of the frond number lowers the outer tips: at size 14, frond 3 ends 14 cells out
  // and 5 rows up, while the middle one reaches all 14 rows.
  for (const int frond : {-3, 3, -2, 2, -1, 1, 0}) {
    limb(scene, {x, base}, {x + frond * size / 7, base - size},
         {x + frond * size / 3, base - size + frond * frond * size / 14}, size / 11.0f, 0.3f,
         ink.shaded(0.6f - std::abs(frond) * 0.4f));
  }
}

void vine(Scene& scene, int x, int top, int bottom, Ink ink) {
  const Ramp ramp(ink);
  for (int y = top; y < bottom; ++y) {
    // Adding x to the phase makes neighbouring strands sway differently.
    const int at = x + std::lround(std::sin(y / 6.0f + x) * 1.6f);
    scene.fill(box(at, y, 1, 1), ramp(-1));
    if (y % 3 != 0) continue;
    // Rows divisible by 3 alternate between odd and even, so leaves alternate between the lighter
    // right and the darker left.
    const int left = y % 2 ? at + 1 : at - 3;
    scene.fill(box(left, y - 1, 3, 1), ramp(y % 2 ? 0.5f : -0.5f));
    scene.fill(box(left + y % 2, y, 2, 1), ramp(y % 2 ? 0 : -1));
  }
}

void mushroom(Scene& scene, int x, int height, int radius, Ink cap) {
  const Point top{x + static_cast<int>((chance(x, height) - 0.5f) * height / 3), wallFoot + 2 - height};
  // The bend mirrors the top's offset about the foot, so the stem first swings the other way.
  limb(scene, {x, wallFoot + 2 - radius / 5}, {2 * x - top.x, top.y + height / 2}, top, radius / 4.0f,
       radius / 6.0f, bone);
  // Gills slant towards the stem on both sides. The dome is painted afterwards and hides their
  // upper half.
  scene.shine(oval(top.x, top.y, radius - 1, radius / 6.0f), [&, ramp = Ramp(cap)](Spot spot) {
    return ramp((spot.x - top.x + (spot.x > top.x ? spot.y : -spot.y) + 300) % 3 ? -1 : -2.5f);
  });
  const Area dome =
      oval(top.x, top.y, radius, radius * 0.65f) - box(top.x - radius, top.y, 2 * radius + 1, radius);
  scene.fill(dome, roundness(top.x, top.y - radius / 4, radius, radius * 0.5f, cap));
  for (int spot = -2; spot <= 2; ++spot) {
    // Odd spots sit higher than even ones, giving two rows; the dome clips those at its rim.
    const int up = static_cast<int>(radius * (spot % 2 ? 0.42f : 0.14f + 0.08f * chance(x, spot)));
    scene.fill(oval(top.x + spot * radius / 3, top.y - up - 1, radius / 9.0f, radius / 14.0f) & dome,
               cap.shaded(3));
  }
  scene.lamp(top.x, top.y + 2, radius + 16, cap, 0.55f);
}

// --- The view -------------------------------------------------------------------------------------

void sky(Scene& scene, const std::vector<Ink>& colours) {
  scene.shine(scene.all(), gradient(10, wallFoot - 8, colours));
  scene.shine(scene.rows(0, 66), specks(0xD8D0F0, 0.007f));
}

void sun(Scene& scene, int x, int y, int radius, Ink ink) {
  // The halos overlap, so the glow grows inwards in steps of about 7, 14 and 20 percent.
  for (const float halo : {1.9f, 1.5f, 1.2f})
    scene.shine(oval(x, y, radius * halo, radius * halo), sheer(ink, 0.07f));
  scene.shine(oval(x, y, radius, radius), ink);
}

void moon(Scene& scene, int x, int y, int radius, Ink ink) {
  sun(scene, x, y, radius, ink);
  const Area disc = oval(x, y, radius, radius);
  // Taking away the disc moved to the upper right leaves a shaded crescent at the lower left. At
  // radius 6 the move is one cell each way.
  scene.shine(disc - disc.moved(1 + radius / 7, -1 - radius / 9), ink.shaded(-0.8f));
  constexpr float craters[][3] = {
      {-0.3f, -0.35f, 0.2f}, {0.35f, 0.25f, 0.25f}, {-0.3f, 0.4f, 0.12f}, {0.35f, -0.45f, 0.1f}};
  for (const auto& [right, down, size] : craters) {
    scene.shine(oval(x + static_cast<int>(right * radius), y + static_cast<int>(down * radius), size * radius,
                     size * radius),
                ink.shaded(-0.6f));
  }
}

void cloud(Scene& scene, int x, int base, int half, Ink ink) {
  for (int across = half; across >= -half; across -= 6) {
    const float size = 2.5f + (half - std::abs(across)) * (0.08f + 0.25f * chance(x, across));
    const int y = base - static_cast<int>(size / 2);
    // Puffs are cut off below the base, which gives the cloud a flat underside.
    scene.shine(oval(x + across, y, size * 1.25f, size) & upright(x, 0, 2 * half, base + 1),
                roundness(x + across, y + 1, size * 1.5f, size * 1.2f, ink));
  }
}

void mountains(Scene& scene, int top, int spacing, Ink ink, Ink cap) {
  const Ramp stone(ink), snow(cap);
  scene.scatter(scene.width() / spacing, top, [&](int x, float luck) {
    const int peak = top + static_cast<int>(luck * (wallFoot - top) * 0.35f);
    scene.shine(wedge(x, wallFoot + 4, (wallFoot - peak) * 1.15f, x, peak).ragged(2), [&](Spot spot) {
      // The same crag roughens both the snow line and the ridge between light and shade, which
      // drifts one cell right every 4 rows.
      const float crag = noise(spot, 3, 5, x) * 8 - 4;
      const bool isCapped = !cap.isClear() && spot.y < peak + 8 + crag;
      return (isCapped ? snow : stone)(spot.x + crag > x + (spot.y - peak) / 4 ? 0.5f : -0.7f);
    });
  });
}

void hills(Scene& scene, int top, int height, Ink ink) {
  scene.shine(scene.rows(top, floorEdge), [=, ramp = Ramp(ink)](Spot spot) {
    // Noise is read on row 0 alone, so a column has one height and the ridge cannot break into
    // islands.
    const float depth = spot.y - top - noise({spot.x, 0, spot.ring}, 30, 1, top) * height;
    return depth < 0 ? Ink() : ramp(depth < 1 ? 1 : -0.5f * std::min(banded(depth / 7, spot), 2));
  });
}

void cavern(Scene& scene, Ink haze) {
  scene.shine(scene.all(), gradient(10, wallFoot, {haze.shaded(-4), haze.shaded(-1), haze.shaded(1)}));
  for (const int depth : {0, 1}) {
    spikes(scene, 18, 10, -70 + depth * 8, scene.look.stone.shaded(-1));
    spikes(scene, 14, wallFoot, 54 - depth * 14, scene.look.stone.shaded(-1));
    // The first rows are hazed twice and end up about 44 percent haze, the second ones 25 percent.
    scene.recede(haze, 0.25f);
  }
}

void duskSky(Scene& scene, Point moonAt) {
  sky(scene, {0x141840, 0x24205C, 0x482C7C, 0x8A3E7C, 0xC86470, 0xD88060});
  moon(scene, moonAt.x, moonAt.y, 6);
  scene.scatter(scene.width() / 48, 2, [&](int x, float luck) {
    // The same luck sets row and colour, so the lower clouds get the warmer ink.
    cloud(scene, x, 46 + static_cast<int>(luck * 22), 13, luck > 0.6f ? 0xD08498 : 0x8058A8);
  });
  mountains(scene, 68, 22, 0x4C3474, 0xA888B8);
  hills(scene, 90, 12, 0x302458);
}

}  // namespace places
