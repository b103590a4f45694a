// The kraken: on the map, in the deep, and as it swoops in.
#include "monsters/Sculptor.h"
#include "world/Islands.h"

namespace world {

namespace {

// Its arms sway the more, the further out they are. The phase goes from 0 to 1.
Pixmap kraken(const std::string& mood, const std::string& size, float phase) {
  constexpr int width = 150, height = 110;
  // Sculpted once, then shifted column by column. The 6 rows below its foot leave room for the 3
  // that a column can sink.
  const Pixmap still =
      monsters::Sculptor({"friendly_kraken", mood, size}, width, height).sculpt(width / 2, height - 6);
  Pixmap swaying(width, height);
  for (int x = 0; x < width; ++x) {
    const float out = std::abs(x - width / 2.0f);
    // At the edge the sway is 0.8 + 75 / 28, or 3 whole rows; in the middle it is at most 1.
    // Subtracting out makes the wave run outwards, and phases 0 and 1 give the same pose, so the
    // loop closes.
    const auto lift =
        static_cast<int>(std::lround(std::sin(phase * fullTurn - out / 16) * (0.8f + out / 28)));
    // A positive lift reads from further down and so raises the column. It asks for rows from -3
    // to 112, so at() has to answer outside the picture too.
    for (int y = 0; y < height; ++y) swaying.set(x, y, still.at(x, y + lift));
  }
  return swaying;
}

// How far through its frames a picture is; 0 for a still one.
float phaseOf(const Order& order, int frames) {
  // Frames count from 1, so the last stops short of a full turn: of 8 frames the first gives 0,
  // the fifth 0.5 and the eighth 0.875.
  return order.values.empty() ? 0 : static_cast<float>(order.number(0) - 1) / frames;
}

void bubbles(Sheet& sheet, int count, float phase) {
  for (int bubble = 0; bubble < count; ++bubble) {
    constexpr int rise = 24;
    const int x = static_cast<int>(chance(bubble, 1) * sheet.right);
    const float age = std::fmod(phase + chance(bubble, 3), 1.0f),
                radius = 1 + std::round(age * chance(bubble, 4) * 2);
    // From 12 below its place at age 0 to 12 above it just before age 1, where it starts again.
    const int y = static_cast<int>(chance(bubble, 2) * sheet.bottom - age * rise) + rise / 2;
    sheet.fill(oval(x, y, radius, radius) - oval(x, y, radius - 0.9f, radius - 0.9f), sheer(surf, 0.7f));
  }
}

// Deep water with shafts of light, sand and swaying kelp.
void seabed(Sheet& sheet, float phase) {
  sheet.fill(sheet.all(), gradient(0, sheet.bottom, {0x2E88B8, 0x245C9C, 0x203E7C, 0x1C2858}));
  sheet.fill(sheet.all(), [&](Spot spot) {
    // Shafts 12 wide, one every 47 columns, that move a column left for every two rows down. The
    // dither's share reaches 0 at about 77% of the depth, so they fade out above the sand.
    const bool isLit =
        (spot.x + spot.y / 2) % 47 < 12 && dithered(spot.x, spot.y, 1 - 1.3f * spot.y / sheet.bottom);
    return isLit ? sheer(0x90E0F0, 0.18f) : Ink();
  });
  for (int x = 5; x < sheet.right; x += 17) {
    const int height = static_cast<int>((0.2f + chance(x, 1) * 0.4f) * sheet.bottom);
    // Adding x puts neighbouring stalks out of step. The middle bends the opposite way to the tip,
    // which gives an S.
    const auto lean = static_cast<int>(std::lround(3 * std::sin(phase * fullTurn + x)));
    limb(sheet, {x, sheet.bottom}, {x - lean, sheet.bottom - height / 2}, {x + lean, sheet.bottom - height},
         1.8f, 0.6f, x % 2 ? 0x287868 : 0x205868);
  }
  // Wider than the sheet, so that its ragged ends stay outside; drawn last to cover the kelp's
  // roots.
  sheet.fill(box(-4, sheet.bottom * 9 / 10, sheet.right + 8, 20).ragged(2), soil(0x9890A0));
}

void brassEdge(Sheet& sheet) {
  sheet.fill(box(0, 0, sheet.right, sheet.bottom) - box(2, 2, sheet.right - 4, sheet.bottom - 4), brass);
  sheet.fill(box(0, 0, sheet.right, sheet.bottom) - box(1, 1, sheet.right - 2, sheet.bottom - 2), darkness);
}

Pixmap paintOnMap(const Order& order) {
  Sheet sheet(order, 2);
  const int waterline = sheet.bottom - 18, frame = order.number(0);
  sheet.fill(oval(sheet.middle, waterline, 68, 13).ragged(2), sheer(0x182860, 0.5f));
  // Frame 1 gives a ring of 62 by 11 at 0.65, frame 4 one of 68 by 14 at 0.2: it spreads while it
  // fades.
  sheet.fill(oval(sheet.middle, waterline, 60 + 2 * frame, 10 + frame) -
                 oval(sheet.middle, waterline, 58 + 2 * frame, 9 + frame),
             sheer(surf, 0.8f - 0.15f * frame));
  sheet.fill(oval(sheet.middle, waterline, 54, 7).ragged(2), surf);
  sheet.stand(kraken(order.words.at(0), "125%", phaseOf(order, 4)), sheet.middle, waterline + 5);
  return sheet.picture();
}

// Drops that fly from where it churns the water.
Pixmap paintSplashes(const Order& order) {
  Sheet sheet(order, 2);
  for (int drop = 0; drop < 44; ++drop) {
    const float age = std::fmod(phaseOf(order, 4) + chance(drop, 1), 1.0f), side = chance(drop, 2) * 2 - 1;
    const int x = sheet.middle + static_cast<int>(side * (52 + 18 * age));
    // The product 4 * age * (1 - age) climbs from 0 to 1 at half age and falls back. Drops at the
    // far sides rise 38, those in the middle 10.
    const int y = sheet.bottom - 14 - static_cast<int>((10 + 28 * std::abs(side)) * 4 * age * (1 - age));
    sheet.fill(oval(x, y, drop % 3 ? 1 : 2, drop % 3 ? 1 : 2), drop % 2 ? surf : Ink(0x88D8F0));
  }
  return sheet.picture();
}

Pixmap paintDeep(const Order& order) {
  Sheet sheet(order, 1);
  const float phase = phaseOf(order, 8);
  seabed(sheet, phase);
  erect(sheet, icon("red_coral", 34), {46, sheet.bottom - 6});
  erect(sheet, icon("ships_wheel", 30), {312, sheet.bottom - 4});
  erect(sheet, icon("lucky_starfish", 17), {88, sheet.bottom - 3});
  sheet.stand(kraken(order.words.at(0), "110%", phase), sheet.middle, sheet.bottom - 3);
  // After the kraken, so that they rise in front of it; the edge follows and covers what reaches
  // the rim.
  bubbles(sheet, 26, phase);
  brassEdge(sheet);
  return sheet.picture();
}

Pixmap paintWreck(const Order& order) {
  Sheet sheet(order, 2);
  const float phase = phaseOf(order, 8);
  seabed(sheet, phase);
  erect(sheet, icon("shipwreck", 52), {40, sheet.bottom - 1});
  erect(sheet, icon("coffer_open", 27), {92, sheet.bottom - 4});
  sheet.lamp(92, sheet.bottom - 20, 24, lamplight, 0.5f + 0.2f * std::sin(phase * fullTurn));
  bubbles(sheet, 8, phase);
  brassEdge(sheet);
  return sheet.picture();
}

Pixmap paintSwoop(const Order& order) {
  Sheet sheet(order, 1);
  const int frame = order.number(0);
  sheet.fill(box(0, 24, sheet.right, sheet.bottom - 48).ragged(3), liquid(0x285C9C, 0x58C0C8, 60, 2));
  for (int streak = 0; streak < 30; ++streak) {
    // The column depends on the frame and the row does not, so the streaks jump about along fixed
    // rows.
    const auto x = static_cast<int>(chance(streak, frame) * sheet.right);
    sheet.fill(box(x, 24 + static_cast<int>(chance(streak, 9) * (sheet.bottom - 48)), 36, 1),
               sheer(surf, 0.8f));
  }
  sheet.stand(kraken("waiting", "150%", phaseOf(order, 4)), sheet.middle, sheet.bottom - 20);
  return sheet.picture();
}

const Painter onMap("expedition_kraken", paintOnMap);
const Painter splashes("expedition_splashes", paintSplashes);
const Painter deep("expedition_deep", paintDeep);
const Painter wreck("expedition_wreck", paintWreck);
const Painter swoop("expedition_swoop", paintSwoop);

}  // namespace

}  // namespace world
