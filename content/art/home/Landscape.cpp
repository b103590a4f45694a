// The sky over the town, and the land by the sea on which it stands.
#include "home/Sheet.h"

namespace home {

namespace {

constexpr Ink deepSpace = 0x10102C, starlight = 0xE8E0FF;
// Rows of the land's picture, and the height of its horizon in the sky's.
constexpr int horizon = 24, street = 112, horizonInSky = 121;
constexpr Look evening{0xB8A0A8, 0xC84048, 0xFFB050, 0xD0C0E0};

// --- Sky --------------------------------------------------------------------------------------------

void twinklingStars(Sheet& sheet, int lowest, int seed) {
  // The number of stars follows the height, 20 for 180 rows. Places come from the star and the
  // seed alone, so the same order gives the same picture, and another seed gives other places.
  for (int star = 0; star < lowest / 9; ++star) {
    // The margin of two leaves room for the arms, which reach one pixel beyond the middle.
    const int x = 2 + static_cast<int>(chance(star, seed) * static_cast<float>(sheet.right - 4));
    const int y = 2 + static_cast<int>(chance(star, seed, 1) * static_cast<float>(lowest - 4));
    sheet.shine(box(x - 1, y, 3, 1), sheer(starlight, 0.5f));
    sheet.shine(box(x, y - 1, 1, 3), sheer(starlight, 0.5f));
    sheet.shine(box(x, y, 1, 1), Ink(0xFFFFFF));
  }
}

// Painted from back to front: sky, small stars, moon, clouds. The rows are counted from the
// horizon, so a taller sheet only gains sky at its top.
void dusk(Sheet& sheet) {
  const int line = sheet.bottom - horizonInSky;
  // This gradient ends in the colour with which the next one begins, so no seam shows at line -
  // 60.
  sheet.shine(sheet.all(), gradient(line - 260, line - 60, {deepSpace, 0x141840, 0x24205C, 0x482C7C}));
  sheet.shine(sheet.rows(line - 60, sheet.bottom),
              gradient(line - 60, line, {0x482C7C, 0x8A3E7C, 0xC86470, 0xF09868}));
  sheet.shine(sheet.rows(0, line - 45), specks(starlight, 0.006f));
  moon(sheet, 146, line - 130, 17);
  // From the lowest cloud upwards, 24 rows apart. The sunset's tint fades over the first three
  // steps, and from the fourth cloud on the colour stays the same.
  for (int i = 0; i < 6; ++i) {
    cloud(sheet, 20 + static_cast<int>(chance(i, 5) * 150), line - 42 - 24 * i, 16 + i % 3 * 5,
          Ink(0xD08498).mixed(0x584090, static_cast<float>(std::min(i, 3)) / 3));
  }
}

// Its upper edge fits its lower one.
void space(Sheet& sheet) {
  // The band swings through one full wave, 60 columns to the right at a quarter of the height and
  // 60 to the left at three quarters, and is back in the middle at both edges.
  sheet.shine(sheet.all(), [&](Spot spot) {
    const float along = static_cast<float>(spot.y) / static_cast<float>(sheet.bottom);
    const float fromBand =
        std::abs(static_cast<float>(spot.x - sheet.middle) - 60 * std::sin(along * fullTurn));
    const float wisps = (noise(spot, 18, 14) - 0.5f) * 3 * std::sin(along * fullTurn / 2);
    // The glow is 3 in the band's middle and loses 1 every 16 columns. The last factor takes it to
    // nothing at the upper and lower edges and is 1 from a sixth of the height inwards; without it
    // the edges would not fit.
    const float glow = (3 - fromBand / 16 + wisps) * std::min(1.0f, 6 * std::min(along, 1 - along));
    return deepSpace.mixed(0x6840A0, static_cast<float>(std::max(0, banded(glow, spot))) * 0.09f);
  });
  sheet.shine(sheet.all(), specks(starlight, 0.008f, 1));
}

// The first picture is the sky itself, the other two hold stars alone.
Pixmap paintSky(const Order& order) {
  Sheet sheet(order, 1);
  const bool isDusk = order.words.at(0) == "dusk";
  if (order.number(0) == 1) {
    isDusk ? dusk(sheet) : space(sheet);
  } else {
    // The picture's number is the seed, so the two star pictures differ. At dusk the stars end 35
    // rows above the horizon, clear of the brightest sky.
    twinklingStars(sheet, isDusk ? sheet.bottom - horizonInSky - 35 : sheet.bottom, order.number(0));
  }
  return sheet.picture();
}

Pixmap paintClouds(const Order& order) {
  Sheet sheet(order, 2);
  const int kind = order.number(0);
  // The smaller cloud is painted first and lies behind. A higher kind moves it right and up while
  // the front one goes left, so the pair's outline changes: kind 1 puts them at columns +23 and -4
  // from the middle.
  cloud(sheet, sheet.middle + 22 + kind, sheet.bottom - 6 - 3 * kind, 26, 0xD88898);
  cloud(sheet, sheet.middle - 4 * kind, sheet.bottom - 1, 42, 0xF0B098);
  return sheet.picture();
}

// --- Land -------------------------------------------------------------------------------------------

// The last row of the sea in a column; the bay opens towards the right.
float shoreAt(int x) {
  // The share is 0 up to column 170 and 1 from column 280, and the curve between is level at both
  // ends. The shore thus goes from row 23, just above the land's first row, to about row 61, where
  // the sine moves it by up to 3.
  const float share = std::clamp(static_cast<float>(x - 170) / 110, 0.0f, 1.0f);
  return horizon + share * share * (3 - 2 * share) * (38 + 3 * std::sin(static_cast<float>(x) / 11)) - 1;
}

// A positive beach moves the edge that many rows onto the land, a negative one back into the
// water. It is captured by value, as the area outlives this call.
Area sea(const Sheet& sheet, float beach = 0) {
  return {170, horizon, sheet.right, street,
          [beach](int x, int y) { return static_cast<float>(y) <= shoreAt(x) + beach; }};
}

void pine(Sheet& sheet, int x, int foot, int height) {
  sheet.shade(oval(x - 2, foot, static_cast<float>(height) / 3, 1), -1);
  sheet.fill(box(x, foot - 2, 1, 3), timber.shaded(-2));
  // From the lowest and widest tier upwards, so that the upper ones overlap it. A height of 18
  // gives tiers of 9 rows, whose feet lie 1, 5 and 10 rows above the tree's.
  for (int tier = 0; tier < 3; ++tier) {
    spike(sheet, x, foot - 1 - tier * height / 4, static_cast<float>(height * (4 - tier)) / 13, height / 2,
          0x387060);
  }
}

// A band of that half width that bends from one point to another.
void path(Sheet& sheet, Point from, Point to, float half, const Texture& texture) {
  for (int y = from.y; y <= to.y; ++y) {
    const float share = static_cast<float>(y - from.y) / static_cast<float>(to.y - from.y);
    const float x = std::lerp(from.x, to.x, share * share * (3 - 2 * share));
    sheet.fill(oval(static_cast<int>(x), y, half * (0.7f + 0.3f * share), 0.5f), texture);
  }
}

// The mountains are rendered as a scene of their own and then copied, with row wallFoot of that
// picture landing on the horizon.
void range(Sheet& sheet) {
  Scene far(4, daylight);
  mountains(far, wallFoot - 22, 24, 0x584080, 0xC8A0C0);
  const Pixmap peaks = far.lit();
  sheet.shine(box(0, 0, 215, horizon + 1), [&](Spot spot) {
    // It sinks into the sea.
    const int sunk = std::max(0, spot.x - 165) / 2;
    // Reading from higher up moves the peaks down. From column 165 they drop a row every two
    // columns, 24 rows by column 213, which is the whole height above the horizon.
    return peaks.at(spot.x, spot.y - sunk + wallFoot - horizon);
  });
}

// Later steps cover earlier ones, so their order matters: ground before water, paths before the
// street that hides their ends, shadows before lamplight.
Pixmap paintLand(const Order& order) {
  Sheet sheet(order, 2, evening);
  range(sheet);
  // The far soil turns into the near one in four steps of about 14 rows, and is wholly the near
  // one some 56 rows below the horizon.
  sheet.fill(sheet.rows(horizon, sheet.bottom), [far = soil(0x487868), near = soil(0x5C9850)](Spot spot) {
    return far(spot).mixed(near(spot),
                           static_cast<float>(std::min(banded((spot.y - horizon) / 14.0f, spot), 4)) / 4);
  });
  sheet.fill(sheet.rows(50, sheet.bottom), specks(0xF8E0A0, 0.008f));
  sheet.fill(sheet.rows(50, sheet.bottom), specks(0xF890B8, 0.006f, 1));
  // Sand, foam and water are laid over each other, the widest first, which leaves a strip of each.
  // The boxes cut off the corner at column 170, where the shore is still at the horizon and the
  // beach would start as a straight edge.
  sheet.fill(sea(sheet, 4) - box(170, horizon, 14, 6), soil(0xD8B888));
  sheet.shine(sea(sheet, 1) - box(170, horizon, 18, 6), Ink(0xD8C8E8));
  sheet.shine(sea(sheet), gradient(horizon, horizon + 34, {0xD88888, 0x8858A0, 0x404898, 0x3868A8}));

  // A forest behind the town, and a few trees between its buildings and the pad.
  for (int row = 0; row < 3; ++row) {
    for (int x = row * 3; x < 176 + row * 6; x += 7) {
      if (chance(x, row) < 0.85f - 0.2f * static_cast<float>(row))
        pine(sheet, x, horizon + 6 + row * 7 + static_cast<int>(chance(row, x) * 4), 10 + row * 2);
    }
  }
  for (const Point tree : {Point{12, 62},
                           {24, 58},
                           {84, 60},
                           {104, 57},
                           {160, 62},
                           {172, 68},
                           {196, 70},
                           {208, 84},
                           {192, 92},
                           {222, 76},
                           {352, 84},
                           {342, 96},
                           {361, 99}})
    pine(sheet, tree.x, tree.y, 18);

  const Texture cobbles = masonry(0xA89098, 5, 3), gravel = soil(0xB89878);
  // The paths run down to the street's row, and the cobbles laid afterwards from two rows above it
  // cover their ends.
  path(sheet, {51, 73}, {60, street}, 4, gravel);
  path(sheet, {126, 76}, {128, street}, 4, gravel);
  for (const int x : {9, 156}) path(sheet, {x, 96}, {x, street}, 4, gravel);
  sheet.fill(oval(285, 104, 52, 11), masonry(0x888098, 14, 5));
  sheet.fill(oval(94, street - 2, 30, 9), cobbles);
  sheet.fill(sheet.rows(street - 2, street + 9).ragged(1), cobbles);
  // The buildings' shadows fall to the left.
  for (const Point foot : {Point{20, 97}, {55, 73}, {94, 104}, {130, 76}, {160, 97}})
    sheet.shade(oval(foot.x - 4, foot.y - 1, 21, 3), -1.3f);
  for (const Point light : {Point{94, 106}, {12, 98}, {51, 75}, {126, 78}, {156, 99}, {285, 100}})
    sheet.lamp(light.x, light.y, 22, sheet.look.flame, 0.6f);

  // The posts come first, the rail crosses them, and the bushes stand in front of both.
  for (int x = 0; x < sheet.right; x += 6) sheet.fill(box(x, street + 12, 1, 6), timber);
  sheet.fill(sheet.rows(street + 13, street + 14), timber.shaded(0.7f));
  for (int x = 4; x < sheet.right; x += 26)
    foliage(sheet, x + static_cast<int>(chance(x, 1) * 12), sheet.bottom - 2, 10, 5, 0x306850);
  return sheet.picture();
}

// Light on the waves, and fireflies over the meadows.
Pixmap paintGlitter(const Order& order) {
  Sheet sheet(order, 2);
  const int frame = order.number(0);
  sheet.shine(sea(sheet, -2), [frame](Spot spot) {
    // A wave is five columns wide and shifts with the row, so the gleams don't line up. Which
    // waves gleam doesn't depend on the frame: a chosen one stays in place, lit for two frames of
    // four.
    const int wave = (spot.x + spot.y * 7) / 5;
    const bool gleams = chance(wave, spot.y) < 0.1f && (wave + spot.y + frame) % 4 < 2;
    return gleams ? sheer(0xFFD8C0, 0.55f) : Ink();
  });
  for (int fly = 0; fly < 30; ++fly) {
    // A firefly is dark in one frame of four, and its neighbour in another. While lit it moves one
    // column: remainder 1 gives 0, and 2 and 3 give 1.
    if ((fly + frame) % 4 == 0) continue;
    sheet.shine(box(fly * 12 + (fly + frame) % 4 / 2, 66 + static_cast<int>(chance(fly, 9) * 70), 1, 1),
                Ink(0xE8FF90));
  }
  return sheet.picture();
}

Pixmap paintWhale(const Order& order) {
  Sheet leap(order, 2);
  // The leap is highest in frame 5, with the whale's foot 8 rows above the surface. Four frames
  // earlier or later it is 18 rows lower, so 10 below the surface.
  const int frame = order.number(0), surface = leap.bottom - 4, fromTop = frame - 5;
  const int x = leap.middle - 2 * fromTop;
  leap.stand(thing("whale"), x, surface - 8 + fromTop * fromTop * 9 / 8);
  Pixmap picture(leap.right, leap.bottom);
  // Outlined before it is cut, so no outline runs along the waterline.
  picture.stamp(cutOut(leap.outlined(), 0, 0, leap.right, surface), 0, 0);
  // The foam is narrowest at the top of the leap and grows by two on either side with each frame
  // away from it.
  picture.ellipse(static_cast<float>(x), static_cast<float>(surface), 8 + 2 * std::abs(fromTop), 1,
                  sheer(whitewash, 0.7f));
  for (int drop = 0; drop < 12; ++drop) {
    picture.set(x - 15 + static_cast<int>(chance(drop, frame) * 30),
                surface - 1 - static_cast<int>(chance(frame, drop) * 7), whitewash);
  }
  return picture;
}

Pixmap paintFountain(const Order& order) {
  constexpr Ink water = 0x78C8F0, stone = 0xB8A8C0;
  Sheet sheet(order, 2);
  const int x = sheet.middle, foot = sheet.bottom - 1;
  sheet.fill(upright(x, foot - 6, 10, foot), cylinder(stone, x, 10));
  sheet.fill(oval(x, foot - 6, 10, 2), stone.shaded(1));
  sheet.shine(oval(x, foot - 6, 8, 1), water.shaded(-1));
  sheet.fill(upright(x, foot - 14, 1, foot - 6), cylinder(stone, x, 1));
  blob(sheet, x, foot - 14, 4, 1, stone);
  // The drops are set after the outline, which would otherwise surround these single pixels.
  Pixmap picture = sheet.outlined();
  constexpr int steps = 16;
  for (int step = 0; step < steps; ++step) {
    const float along = static_cast<float>(step) / steps;
    // A throw that starts 16 rows above the foot, rises 4 more about a third of the way along, and
    // ends 9 above it, just over the basin.
    const int y = foot - 16 - static_cast<int>(26 * along - 36 * along * along);
    // Every fourth drop is white. A frame later the white has moved one step outwards, so four
    // frames make a loop.
    const Ink drop = (step - order.number(0) + 8) % 4 == 0 ? Ink(0xFFFFFF) : water;
    for (const int side : {-1, 1}) picture.set(x + side * static_cast<int>(along * 8), y, drop);
  }
  return picture;
}

const Painter skies("town_sky", paintSky);
const Painter clouds("town_clouds", paintClouds);
const Painter land("town_land", paintLand);
const Painter glitter("town_glitter", paintGlitter);
const Painter whale("town_whale", paintWhale);
const Painter fountain("town_fountain", paintFountain);

}  // namespace

}  // namespace home
