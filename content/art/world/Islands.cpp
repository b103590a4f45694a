/*
 * Shapes islands out of overlapping ovals, paints the sea round them and offers small helpers for
 * furnishing a map. The signed depth from inland is the base: within cuts areas out of it, and Sea
 * stores its negative per pixel, which paint, raiseLand and breaker then read. Paint the sea
 * first, since it fills the whole sheet, then raise the lands; breaker wants the finished map.
 */
#include "world/Islands.h"

namespace world {

// A place halfway out in a patch of 40 by 20 is (1 - 0.5) * 20 = 10 deep, before noise roughens
// the coast. The deepest patch wins, and an empty land stays near -1000.
float inland(const Land& land, int x, int y) {
  float depth = -1000;
  for (const Patch& patch : land) {
    const float out = std::hypot((x - patch.x) / patch.radiusX, (y - patch.y) / patch.radiusY);
    depth = std::max(depth, (1 - out) * std::min(patch.radiusX, patch.radiusY));
  }
  const Spot spot{x, y, 4 * bay};
  return depth + noise(spot, 15, 11, 1) * 8 + noise(spot, 5, 4, 2) * 3 - 5;
}

Area within(const Land& land, float depth) {
  // A coast wanders a little beyond its ovals.
  constexpr float margin = 24;
  // The area holds the land by reference, so the land must outlive it. Its left and top stay at 0.
  Area area{0, 0, 0, 0, [&land, depth](int x, int y) { return inland(land, x, y) > depth; }};
  for (const Patch& patch : land) {
    area.right = std::max(area.right, patch.x + static_cast<int>(patch.radiusX + margin));
    area.bottom = std::max(area.bottom, patch.y + static_cast<int>(patch.radiusY + margin));
  }
  return area;
}

Sea::Sea(int width, int height, const std::vector<Land>& lands) : _distances(width, height) {
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      float nearest = -1000;
      // The second look, cliffHeight rows up, counts the cliff below a coast as land, so distances
      // start at the cliff's foot.
      for (const Land& land : lands)
        nearest = std::max({nearest, inland(land, x, y), inland(land, x, y - cliffHeight)});
      _distances.set(x, y, -nearest);
    }
  }
}

void Sea::paint(Sheet& sheet) const {
  sheet.fill(sheet.all(), [this](Spot spot) {
    constexpr Ink depths[] = {0x58C0C8, 0x3C9CC0, 0x2E78B0, 0x285C9C, 0x244C8C, 0x203E7C};
    const float out = offshore(spot.x, spot.y);
    // This return also catches land, where the distance is negative, before the square root.
    if (out < 1.2f) return surf;
    const float depth = std::sqrt(out) * 0.72f - 0.7f + noise(spot, 30, 9, 3) * 0.5f;
    return depths[std::clamp(banded(depth, spot), 0, 5)];
  });
  for (int wave = 0; wave < 260; ++wave) {
    const int x = static_cast<int>(chance(wave, 1) * sheet.right),
              y = static_cast<int>(chance(wave, 2) * sheet.bottom);
    if (offshore(x, y) < 9) continue;
    sheet.shade(box(x, y, 3, 1), 1.6f);
    for (const int side : {-2, 3}) sheet.shade(box(x + side, y + 1, 2, 1), 1);
  }
}

void Sea::raiseLand(Sheet& sheet, const Land& land, Ink shore, const Texture& ground, Ink cliff) const {
  // The lowest copy is painted first and higher ones cover it, so just its bottom edge keeps the
  // darkest shade.
  for (int drop = cliffHeight; drop > 0; --drop) {
    sheet.fill(within(land).moved(0, drop), [&](Spot spot) {
      if (offshore(spot.x, spot.y) < -cliffHeight - 1) return Ink();
      return cliff.shaded(drop == cliffHeight ? -3 : noise(spot, 2, 9) > 0.5f ? 0 : -1.3f);
    });
  }
  sheet.fill(within(land),
             [&](Spot spot) { return offshore(spot.x, spot.y) > -2.5f ? shore : ground(spot); });
}

Ink Sea::breaker(const Pixmap& map, Spot spot, int frame) const {
  // The crest closes in on the shore by a pixel per frame, from 5 out in frame 0 to 2 in frame 3,
  // while it grows more opaque.
  const bool isCrest = std::abs(offshore(spot.x, spot.y) - 5 + frame) < 0.4f && noise(spot, 7, 7) > 0.4f;
  return isWater(map.at(spot.x, spot.y)) && isCrest ? sheer(surf, 0.3f + 0.15f * frame) : Ink();
}

// Rows start at y % spacing, which staggers the grid. The spacing must be at least 2, as 1 * 2 / 3
// is 0 and the rows would never advance.
void plant(const Land& land, int spacing, const std::function<void(Point, float luck)>& visit) {
  const Area reach = within(land);
  for (int y = 0; y < reach.bottom; y += spacing * 2 / 3) {
    for (int x = y % spacing; x < reach.right; x += spacing) {
      const Point at{x + static_cast<int>(chance(x, y, 1) * 4), y + static_cast<int>(chance(x, y, 2) * 3)};
      if (inland(land, at.x, at.y) > 4) visit(at, chance(x, y));
    }
  }
}

void follow(Point from, Point bend, Point to, int step, const std::function<void(Point)>& visit) {
  // The factor allows for the detour of the bend: ends 100 apart with step 10 give 11 steps and 12
  // visits.
  const int count = static_cast<int>(std::hypot(to.x - from.x, to.y - from.y) * 1.15f) / step;
  for (int i = 0; i <= count; ++i) {
    const float share = static_cast<float>(i) / count;
    const auto curve = [share](float start, float middle, float end) {
      return static_cast<int>(
          std::lerp(std::lerp(start, middle, share), std::lerp(middle, end, share), share));
    };
    visit({curve(from.x, bend.x, to.x), curve(from.y, bend.y, to.y)});
  }
}

void pond(Sheet& sheet, const Area& area, Ink bank, Ink water) {
  sheet.fill(area.moved(0, -1), bank);
  sheet.fill(area, liquid(water, water.shaded(3), 5, 1));
}

void compassRose(Sheet& sheet, Point at) {
  sheet.fill(oval(at.x, at.y, 13, 13) - oval(at.x, at.y, 12, 12), sheer(bone, 0.6f));
  sheet.fill(upright(at.x, at.y - 20, 20, at.y + 21), [=](Spot spot) {
    const int across = spot.x - at.x, down = spot.y - at.y;
    const int along = std::max(std::abs(across), std::abs(down)),
              beside = std::abs(across) + std::abs(down) - along;
    // A point of the star narrows over 20 pixels: 10 out from the middle it is still 2 wide to
    // either side.
    if (beside * 5 > 20 - along) return Ink();
    return (across * down > 0) == (std::abs(across) > std::abs(down)) ? brass : bone;
  });
}

void smoke(Sheet& sheet, Point from, int frame) {
  for (int puff = 0; puff < 4; ++puff) {
    // Puff 0 ends at age 0.75 and puff 1 starts at 1, so frame 0 follows frame 3 without a jump.
    const float age = puff + frame / 4.0f;
    sheet.shine(oval(from.x - static_cast<int>(age * age), from.y - static_cast<int>(age * 5), 2 + age,
                     1.5f + age * 0.6f),
                sheer(0x786878, 0.9f - age * 0.2f));
  }
}

}  // namespace world
