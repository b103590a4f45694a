/*
 * Works out the colour of a surface pixel by pixel from the spot's coordinates alone, so pixels
 * can be asked for in any order and come out the same each time. Blocks, boulders and drifts take
 * their irregularity from chance, directly or through noise. They fit a whole number of columns
 * into the ring and wrap the column numbers, which makes the ends meet. The makers return lambdas
 * that hold their parameters by value, mostly with a Ramp built once, so that a spot only has to
 * pick a ready shade.
 */
#include "places/kit/Texture.h"

#include <algorithm>
#include <cmath>

#include "base/Pixmap.h"

namespace places {

namespace {

// The remainder of a negative number is negative in C++, hence the second round: -1 in a ring of 5
// becomes 4.
int wrapped(int value, int count) {
  return (value % count + count) % count;
}

int floored(float value) {
  return static_cast<int>(std::floor(value));
}

// How many things of about that width go round the ring.
int countIn(Spot spot, float width) {
  // Rounded to the nearest whole number, and at least 1 because callers divide the ring by it: a
  // ring of 100 holds 6 things of width 16.
  return std::max(1, static_cast<int>(spot.ring / width + 0.5f));
}

// The shade of a block in a course: its joints, its lit upper and right edges, and its own tone.
float blockShade(Spot spot, int width, int course, int row, int height) {
  const int count = countIn(spot, width);
  // Odd courses move by half a block, and each course by up to a third more, so that joints seldom
  // line up.
  const int shift = course % 2 * width / 2 + static_cast<int>(chance(course, 3) * width / 3);
  // Spreads the leftover pixels among the blocks: 6 blocks in a ring of 100 are 16 or 17 wide.
  const auto blockAt = [&](int x) { return wrapped(x + shift, spot.ring) * count / spot.ring; };
  const int block = blockAt(spot.x);
  const bool first = blockAt(spot.x - 1) != block, last = blockAt(spot.x + 1) != block;
  const bool corner = (last || blockAt(spot.x - 2) != block) && (row == 0 || row == height - 2);
  // A block draws just its left and lower joint. Its neighbours supply the other two, which keeps
  // joints one pixel thick.
  if (first || row == height - 1) return -1.5f;
  // The block's two corners on a row ask for the same chance, so they are worn off together.
  if (corner && chance(block, course, row) < 0.5f) return -1;
  const float luck = chance(block, course), tone = luck < 0.22f ? -0.5f : luck > 0.85f ? 0.5f : 0;
  if (row == 0 || last) return tone + 0.5f;
  return tone - (noise(spot, 3, 1.5f, 5) > 0.78f ? 0.5f : 0);
}

}  // namespace

float chance(int one, int other, int seed) {
  // The offset keeps small negative numbers, such as a row above the top, from going below 0.
  uint64_t bits =
      (static_cast<uint64_t>(one + 4096) * 73856093 + static_cast<uint64_t>(other + 4096) * 19349663 +
       static_cast<uint64_t>(seed + 4096) * 83492791);
  for (int round = 0; round < 2; ++round) bits = ((bits ^ bits >> 15) & 0xFFFFFFFF) * 0x2C1B3C6D;
  // Sixteen bits over 65536 stay below 1, so a chance times 100, cut to a whole number, is at most
  // 99.
  return static_cast<float>(bits >> 16 & 0xFFFF) / 0x10000;
}

float noise(Spot spot, float width, float height, int seed) {
  const int count = countIn(spot, width);
  const float x = static_cast<float>(spot.x) * count / spot.ring, y = spot.y / height;
  const int column = floored(x), row = floored(y);
  // Flat at both ends, so that no crease shows where two cells of the noise meet.
  const auto eased = [](float share) { return share * share * (3 - 2 * share); };
  const auto along = [&](int line) {
    const float left = chance(wrapped(column, count), line, seed);
    return left + (chance(wrapped(column + 1, count), line, seed) - left) * eased(x - column);
  };
  const float upper = along(row);
  return upper + (along(row + 1) - upper) * eased(y - row);
}

int banded(float value, Spot spot) {
  const int below = floored(value);
  // A fraction of 0.25 becomes 0 and one of 0.75 becomes 1, which confines the dither to the
  // middle half of a step.
  return below + dithered(spot.x, spot.y, (value - below) * 2 - 0.5f);
}

Ink sheer(Ink ink, float share) {
  // Callers may pass shares below 0 or above 1; without the clamp the cast to a byte would be
  // undefined for them.
  ink.a = static_cast<uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255);
  return ink;
}

Ramp::Ramp(Ink ink) {
  for (int i = 0; i <= 2 * middle; ++i) _shades[i] = ink.shaded((i - middle) / 2.0f);
}

Ink Ramp::operator()(float steps) const {
  // Rounds to the nearest half step and stops at 5 steps either way: 0.5 takes entry 11, and -1.2
  // takes entry 8, which is -1.
  return _shades[std::clamp(floored(steps * 2 + 0.5f) + middle, 0, 2 * middle)];
}

Texture::Texture(Ink ink) : std::function<Ink(Spot)>([ink](Spot) { return ink; }) {}

Texture gradient(int top, int bottom, std::vector<Ink> colours) {
  return [=](Spot spot) {
    constexpr int between = 3;
    const int last = (static_cast<int>(colours.size()) - 1) * between;
    const int step =
        std::clamp(banded(static_cast<float>(spot.y - top) * last / (bottom - top), spot), 0, last);
    // The last colour has no successor to mix with; going on would read past the end of the list.
    if (step == last) return colours.back();
    return colours[step / between].mixed(colours[step / between + 1],
                                         static_cast<float>(step % between) / between);
  };
}

Texture masonry(Ink stone, int width, int height) {
  return [=, ramp = Ramp(stone)](Spot spot) {
    return ramp(blockShade(spot, width, spot.y / height, spot.y % height, height));
  };
}

Texture paving(Ink stone, int top, int width) {
  return [=, ramp = Ramp(stone)](Spot spot) {
    int course = 0, row = spot.y - top, height = 4;
    // Courses are 4, 5, 6 and more rows high: 10 rows below the top is row 1 of course 2, which is
    // 6 high.
    for (; row >= height; ++course) row -= height++;
    // Slants the upright joints, one pixel for each row down a course.
    spot.x += row;
    return ramp(blockShade(spot, width, course, row, height) * 0.8f);
  };
}

Texture rock(Ink stone, float width, float height) {
  return [=, ramp = Ramp(stone)](Spot spot) {
    const int count = countIn(spot, width);
    const float x = static_cast<float>(spot.x) * count / spot.ring, y = spot.y / height;
    // The spot belongs to the boulder whose middle is nearest; a crack runs where two are as near.
    float nearest = 9, second = 9, light = 0, tone = 0;
    // Each cell holds one boulder's middle, so the search covers the spot's own cell and the eight
    // around it.
    const int firstColumn = floored(x) - 1, firstRow = floored(y) - 1;
    for (int row = firstRow; row < firstRow + 3; ++row) {
      for (int column = firstColumn; column < firstColumn + 3; ++column) {
        const float luck = chance(wrapped(column, count), row);
        const float right = x - column - luck, down = y - row - (luck * 37 - static_cast<int>(luck * 37));
        const float distance = std::sqrt(right * right + down * down);
        // This must come before nearest changes: with 0.6 as nearest, a new distance of 0.4 makes
        // 0.6 the second.
        second = std::min(second, std::max(nearest, distance));
        if (distance >= nearest) continue;
        nearest = distance;
        light = 0.6f * right - 0.8f * down;
        tone = static_cast<int>(luck * 100) % 3 == 0 ? -0.5f : 0;
      }
    }
    // Back from cells to pixels, so that cracks and lit rims keep their thickness whatever the
    // boulders' size.
    const float fromCrack = (second - nearest) * height;
    if (fromCrack < 0.9f) return ramp(-1.5f);
    return ramp(tone + (fromCrack > 3.5f ? 0 : light > 0.1f ? 0.5f : light < -0.1f ? -0.5f : 0));
  };
}

Texture soil(Ink ink) {
  return [ramp = Ramp(ink)](Spot spot) {
    const float drift = noise(spot, 20, 2.5f, 8) * 0.7f + noise(spot, 3, 1, 9) * 0.3f;
    return ramp(drift > 0.66f ? 0.5f : drift < 0.25f ? -1 : drift < 0.4f ? -0.5f : 0);
  };
}

Texture planks(Ink wood, int width) {
  return [=, ramp = Ramp(wood)](Spot spot) {
    const int across = wrapped(spot.x, spot.ring) % width;
    if (across == 0) return ramp(-1.5f);
    return ramp(across == width - 1 ? 0.5f : noise(spot, 1, 9, 4) > 0.66f ? -0.5f : 0);
  };
}

Texture patches(Ink ink, float share, int seed) {
  return [=, ramp = Ramp(ink)](Spot spot) {
    // The two weights add up to 1, so share is compared with a noise from 0 to 1. Just inside the
    // border the depth is small, which gives the darker rim.
    const float depth = share - noise(spot, 17, 12, seed) * 0.72f - noise(spot, 2, 2.5f, seed) * 0.28f;
    return depth < 0 ? Ink() : ramp(depth < 0.04f ? -0.5f : noise(spot, 2, 2, 3) > 0.7f ? 0.5f : 0);
  };
}

Texture specks(Ink ink, float share, int seed) {
  return [=](Spot spot) {
    const float luck = chance(wrapped(spot.x, spot.ring), spot.y, seed);
    return luck < share ? sheer(ink, luck < share / 3 ? 0.9f : 0.45f) : Ink();
  };
}

Texture liquid(Ink deep, Ink bright, float width, float height) {
  return [=](Spot spot) {
    const float streak = noise(spot, width, height, 6);
    return deep.mixed(bright, streak > 0.8f ? 1 : streak > 0.6f ? 0.55f : streak > 0.35f ? 0.22f : 0);
  };
}

Texture cylinder(Ink ink, int middle, int half) {
  return [=, ramp = Ramp(ink)](Spot spot) {
    const float across = (spot.x - middle) / (half + 0.5f);
    return ramp(across < -0.7f ? -2 : across < -0.3f ? -1 : across < 0.2f ? 0 : across < 0.7f ? 0.5f : -0.5f);
  };
}

}  // namespace places
