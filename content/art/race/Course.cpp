// The racecourse: the ground of the lanes, the title, the banners and the podium.
#include "home/Sheet.h"
#include "icons/Icon.h"
#include "race/Signs.h"
#include "race/Stable.h"

namespace racecourse {

namespace {

using namespace home;

constexpr Ink turf = 0x4C9C48, dirt = 0xB88450, hedgeGreen = 0x2C7044;
const std::vector<Ink> summerSky = {0x3C78D8, 0x58A4F0, 0x90D0F8, 0xD8F0F8};

void lawn(Sheet& sheet, int top, int bottom) {
  sheet.fill(sheet.rows(top, bottom), soil(turf));
  sheet.fill(sheet.rows(top, bottom), specks(turf.shaded(1.5f), 0.03f));
}

// Each flower is two crossed bars three pixels long with a yellow dot laid over their crossing, so
// the dot has to come last. Every fourth one, beginning with the first, is pink. The margin of 2
// leaves room for the bars at the sides.
void daisies(Sheet& sheet, int top, int bottom, int count) {
  for (int i = 0; i < count; ++i) {
    const int x = 2 + chance(i, top) * (sheet.right - 4), y = top + chance(bottom, i) * (bottom - top);
    sheet.fill(box(x - 1, y, 3, 1), i % 4 ? chalk : Ink(0xF890B8));
    sheet.fill(box(x, y - 1, 1, 3), i % 4 ? chalk : Ink(0xF890B8));
    sheet.fill(box(x, y, 1, 1), metals[0]);
  }
}

// Raked along its length, and full of hoofprints.
void track(Sheet& sheet, int top, int bottom) {
  // The ramp is built once in the capture and not again for every pixel.
  sheet.fill(sheet.rows(top, bottom), [top, ramp = Ramp(dirt)](Spot spot) {
    // Dividing by 14 gives 14 neighbouring pixels the same streak, and each row shifts by half a
    // streak so that the joints don't line up: row 0 changes at x = 14, row 1 at 7 and 21.
    const float streak = chance((spot.x + spot.y * 7) / 14, spot.y);
    // The two uppermost rows are tested first, so they stay a plain dark edge without streaks.
    return ramp(spot.y < top + 2 ? -1.5f : streak > 0.88f ? 0.5f : streak < 0.14f ? -0.5f : 0);
  });
  // The number of prints follows the area, one for 260 pixels: a track 130 wide and 60 high gets
  // 30. They are drawn after the ground, which would cover them.
  for (int i = 0; i < sheet.right * (bottom - top) / 260; ++i) {
    const int x = chance(i, 1) * (sheet.right - 3), y = top + 3 + chance(i, 2) * (bottom - top - 4);
    sheet.fill(box(x, y, 2, 1), dirt.shaded(i % 3 ? -1.5f : 1.5f));
  }
}

// The foot is the first row below the posts. Given the top of a track, the fence therefore ends
// exactly where the dirt begins, and its upper rail lies nine rows higher.
void fence(Sheet& sheet, int foot) {
  for (int x = 10; x < sheet.right; x += 25) {
    // The dark post is two pixels wide, and the light one then covers its right half, which leaves
    // a shaded left side.
    sheet.fill(box(x, foot - 8, 2, 8), chalk.shaded(-1.5f));
    sheet.fill(box(x + 1, foot - 8, 1, 8), chalk);
  }
  sheet.fill(sheet.rows(foot - 9, foot - 8), chalk);
  sheet.fill(sheet.rows(foot - 8, foot - 7), chalk.shaded(-1.5f));
}

void hedge(Sheet& sheet, int y, int left, int right) {
  // Bushes keep 12 pixels from both ends, so a stretch shorter than 24 gets none.
  for (int x = left + 12; x <= right - 12; x += 14) foliage(sheet, x, y, 9, 5, hedgeGreen);
}

// Benches full of people, from the back row down.
void crowd(Sheet& sheet, int top, int rows) {
  constexpr int rowHeight = 7;
  // The first face is listed twice to make it twice as likely. Both lists must keep five entries,
  // as the picks below count to five.
  constexpr Ink faces[] = {0xF4BC94, 0xC08858, 0x8C5834, 0xF4BC94, 0x88C070},
                hair[] = {0x50342C, 0xE8C060, 0x282038, 0xC86C3C, 0xE8ECF8};
  // The two extra rows make room for the bench of the front row, which reaches one row below its
  // people: three rows of seats take 3 * 7 + 2 = 23.
  sheet.fill(sheet.rows(top, top + rows * rowHeight + 2), Ink(0x383058));
  for (int row = 0; row < rows; ++row) {
    const int y = top + 1 + row * rowHeight;
    // Odd rows start three pixels further right, half a seat, so that heads appear between those
    // behind them. A body is five wide, and the condition keeps its last column on the sheet.
    for (int x = 1 + row % 2 * 3; x + 4 < sheet.right; x += 6) {
      // The seed separates the choices for one seat. The remainder keeps the index valid even if
      // chance gives a full 1: 5 % 5 is 0, not an entry past the end.
      const auto pick = [&](int seed, int count) {
        return static_cast<int>(chance(x, row, seed) * count) % count;
      };
      if (pick(0, 9) == 0) continue;
      const int head = y + pick(1, 2);
      // Shirts wear the lanes' colours, and the 1 is added because colourOf counts lanes from 1.
      sheet.fill(box(x, head + 3, 5, 4), colourOf(1 + pick(2, lanes)).shaded(-1));
      sheet.fill(box(x + 1, head, 3, 3), faces[pick(3, 5)]);
      sheet.fill(box(x + 1, head, 3, 1), hair[pick(4, 5)]);
      // About one in five raises a hand, which asks with the seed of the face to get the same
      // skin.
      if (pick(5, 5) == 0) sheet.fill(box(x + 4, head, 1, 3), faces[pick(3, 5)]);
    }
    // The bench comes after its row and hides the lower ends of the bodies, which differ by a
    // pixel as the heads do.
    sheet.fill(sheet.rows(y + rowHeight - 1, y + rowHeight + 1), timber.shaded(-1));
  }
}

// Red and white, with a scalloped edge.
void awning(Sheet& sheet, int top, int height) {
  constexpr int stripe = 10;
  for (int x = 0; x < sheet.right; x += stripe) {
    const Ink ink = x / stripe % 2 ? chalk : signalRed;
    // The oval is centred on the lower edge and the stripe then covers its upper half, so only the
    // scallop hangs out.
    sheet.fill(oval(x + stripe / 2, top + height, 4.5f, 2.5f), ink.shaded(-1));
    sheet.fill(box(x, top, stripe, height), ink);
  }
}

void bunting(Sheet& sheet, int y) {
  sheet.fill(sheet.rows(y, y + 1), chalk.shaded(-2));
  // Pennants stand ten pixels apart, so x / 10 numbers them from 0: x = 5 has the colour of lane
  // 1, x = 55 that of lane 6, and x = 65 starts again.
  for (int x = 5; x < sheet.right; x += 10)
    sheet.fill(wedge(x, y + 1, 3, x, y + 7), colourOf(1 + x / 10 % lanes));
}

// The list is the kind: the stands are at the start and the goal, with hedges and meadows between.
Pixmap paintLane(const Order& order) {
  constexpr int trackTop = 32, trackBottom = 67;
  const int kind = order.number(0);
  Sheet sheet(order, 2);
  lawn(sheet, 0, sheet.bottom);
  // Three rows of crowd end at row 22, and the upper rail of the fence lies on row 23, so the
  // stand meets the fence without a gap.
  if (kind <= 2 || kind == 6 || kind == 7) {
    crowd(sheet, 0, 3);
    // The runners stand out against it.
    sheet.recede(0x383058, 0.4f);
    if (kind >= 6) bunting(sheet, 0);
  } else {
    daisies(sheet, 2, 22, kind == 5 ? 26 : 8);
    // Kind 4 ends its hedge at 140 and kind 5 begins at 170, which opens the view to the meadow
    // where one follows the other.
    hedge(sheet, 12, kind == 5 ? 170 : 0, kind == 4 ? 140 : sheet.right);
  }
  track(sheet, trackTop, trackBottom);
  fence(sheet, trackTop);
  sheet.fill(sheet.rows(sheet.bottom - 1, sheet.bottom), hedgeGreen.shaded(-2));
  return sheet.picture();
}

// The field runs between rows 150 and 208, and the name and the button lie on the lawn below.
Pixmap paintTitle(const Order& order) {
  Sheet sheet(order, 1);
  sheet.shine(sheet.rows(0, wallFoot + 4), gradient(0, wallFoot, summerSky));
  cloud(sheet, 34, 30, 20, chalk);
  cloud(sheet, 110, 52, 14, chalk);
  cloud(sheet, 172, 20, 16, chalk);
  // The tower is never far.
  sheet.fill(upright(146, 0, 9, wallFoot), masonry(0x98A8D8, 6, 4));
  sheet.shade(box(137, 0, 5, wallFoot), -1);
  // Here y / 16 counts the windows from 0 to 4, and odd ones sit four pixels further right.
  for (int y = 6; y < 80; y += 16) sheet.fill(box(144 + y / 16 % 2 * 4, y, 3, 5), Ink(0x5868A8));
  mountains(sheet, 66, 30, 0x7898D0, 0xE8F0F8);
  hills(sheet, 86, 10, 0x60A868);
  lawn(sheet, 130, sheet.bottom);
  crowd(sheet, 108, 4);
  // After the crowd, because its scallops hang over the back row.
  awning(sheet, 100, 7);
  for (int lane = 1; lane <= lanes; ++lane) {
    const int x = lane * 31 - 16;
    sheet.fill(box(x, 84, 1, 16), chalk);
    // The pennant narrows by a pixel above and below every three columns: its height goes from 7
    // over 5 and 3 to 1 at the tip.
    for (int out = 1; out < 10; ++out)
      sheet.fill(box(x + out, 84 + out / 3, 1, 7 - out / 3 * 2), colourOf(lane));
  }
  track(sheet, 150, 210);
  fence(sheet, 150);
  daisies(sheet, 256, sheet.bottom - 16, 36);
  fence(sheet, 220);
  return sheet.picture();
}

// The list is the frame: the field gallops in from the left.
Pixmap paintField(const Order& order) {
  constexpr int lastFrame = 15;
  constexpr struct {
    int skin, x;
  } riders[lanes] = {{1, 70}, {18, 160}, {13, 26}, {9, 208}, {21, 76}, {7, 140}};
  const int frame = order.number(0);
  // The share of the way still to go falls from 1 at frame 0 to 0 at frame 15, quickly at first
  // and gently at the end; frame 3 has 0.8 to the power of 1.5, about 0.72. Frames past the last
  // would give pow a negative base and no usable number.
  const float toCome = std::pow(1 - static_cast<float>(frame) / lastFrame, 1.5f);
  Pixmap field(order.width, order.height);
  for (int lane = 1; lane <= lanes; ++lane) {
    // Lanes are drawn from the farthest to the nearest, with feet from row 99 to 154, so that
    // nearer riders overlap those behind.
    const int x = riders[lane - 1].x - toCome * order.width, foot = 88 + lane * 11;
    Pixmap shadow(order.width, order.height);
    shadow.ellipse(x, foot - 2, 18, 2, Ink(0x301C28, 80));
    field.stamp(shadow, 0, 0);
    // Adding the lane puts all six horses at different strides: in frame 0 lane 1 shows stride 2
    // and lane 6 stride 1.
    const Pixmap figure = runner(lane, riders[lane - 1].skin, 1 + (frame + lane) % strides);
    field.stamp(figure, x - figure.width() / 2, foot - figure.height());
  }
  return field;
}

// The name on a board between two horseshoes.
Pixmap paintLogo(const Order& order) {
  Sheet sheet(order, 1);
  sheet.fill(box(1, 1, sheet.right - 2, sheet.bottom - 2), brass);
  sheet.fill(box(3, 3, sheet.right - 6, sheet.bottom - 6), planks(0x702838, 12));
  // The outline is taken before the name and the horseshoes go on, so it follows the board alone.
  Pixmap logo = sheet.outlined();
  centre(logo, lettering("HORSE_RACE", 2, metals[0]), sheet.middle, sheet.bottom / 2);
  for (const int x : {14, sheet.right - 14}) centre(logo, modelIcon({"horseshoe"}, 18), x, sheet.bottom / 2);
  return logo;
}

// The back button covers its left end, and the name its right half.
Pixmap paintBanner(const Order& order) {
  Sheet sheet(order, 1);
  sheet.shine(sheet.all(), gradient(0, 40, summerSky));
  for (const int x : {60, 170, 300}) cloud(sheet, x, 12 + x % 7, 14, chalk);
  hills(sheet, 26, 8, 0x60A868);
  lawn(sheet, 40, sheet.bottom);
  track(sheet, 47, sheet.bottom);
  fence(sheet, 47);
  sheet.stand(runner(2, 18, 2), 76, 60);
  sheet.stand(runner(1, 9, 5), 140, 62);
  return sheet.picture();
}

Pixmap paintStands(const Order& order) {
  Sheet sheet(order, 2);
  crowd(sheet, 4, 7);
  // Only the crowd sinks into the dark; the awning comes afterwards and keeps its full colours.
  sheet.recede(0x181430, 0.55f);
  awning(sheet, 0, 4);
  return sheet.picture();
}

// Behind the podium: the losers run on it between 30 and 100 points from below.
Pixmap paintTrainingGround(const Order& order) {
  Sheet sheet(order, 1);
  sheet.shine(sheet.all(), gradient(0, 50, summerSky));
  for (const int x : {40, 130, 250, 330}) cloud(sheet, x, 18 + x % 11, 16, chalk);
  hills(sheet, 36, 12, 0x60A868);
  lawn(sheet, 58, sheet.bottom);
  // The ends lie outside the sheet so that the hedge runs on past both edges.
  hedge(sheet, 56, -10, sheet.right + 20);
  track(sheet, 72, 116);
  fence(sheet, 72);
  bunting(sheet, 1);
  return sheet.picture();
}

// Its steps are as high, and as far apart, as the game expects them.
Pixmap paintPodium(const Order& order) {
  // Indexed by rank - 1: the offset from the middle, then the height. The slabs are 88 wide and 92
  // apart, which leaves four pixels between them.
  constexpr struct { int x, height; } steps[] = {{0, 52}, {-92, 40}, {92, 32}};
  Sheet sheet(order, 1);
  for (int rank = 3; rank >= 1; --rank) {
    const int x = sheet.middle + steps[rank - 1].x, top = sheet.bottom - steps[rank - 1].height;
    sheet.fill(upright(x, top, 42, sheet.bottom), masonry(0x6870A8, 14, 7));
    sheet.raise(upright(x, top, 44, top + 5), metals[rank - 1]);
    sheet.stand(lettering(std::to_string(rank), 3, metals[rank - 1]), x, (top + sheet.bottom) / 2 + 14);
  }
  return sheet.outlined();
}

// Above the list of rewards: the skins that only the race's tickets buy. An icon covers its left end.
Pixmap paintPrizes(const Order& order) {
  Sheet sheet(order, 2);
  crowd(sheet, 0, 5);
  sheet.recede(0x241C48, 0.7f);
  track(sheet, 36, sheet.bottom);
  int lane = 0;
  for (const int skin : {9, 14, 16, 25}) {
    ++lane;
    // The lane also serves as the stride, so the four differ in pose. The first stands at 88,
    // clear of the icon.
    sheet.stand(runner(lane, skin, lane), 28 + lane * 60, sheet.bottom + 1);
  }
  return sheet.picture();
}

// Nothing else in this file refers to the paint functions, so a new picture needs its line here.
const Painter lane("race_lane", paintLane);
const Painter title("race_title", paintTitle);
const Painter field("race_field", paintField);
const Painter logo("race_logo", paintLogo);
const Painter banner("race_banner", paintBanner);
const Painter stands("race_stands", paintStands);
const Painter trainingGround("race_training_ground", paintTrainingGround);
const Painter podium("race_podium", paintPodium);
const Painter prizes("race_prizes", paintPrizes);

}  // namespace

}  // namespace racecourse
