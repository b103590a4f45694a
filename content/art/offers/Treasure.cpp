/*
 * Draws mounds of small pieces and wooden chests, closed or open. Chests are put together from
 * boards and gilt fittings; addTrunk sets the box on the lower edge and returns the row of its
 * rim, from which the lid and the contents are then placed. Each finished object gets its outline
 * last, so that the line runs around the whole silhouette and not around its parts.
 */
#include "offers/Treasure.h"

#include "base/Shape.h"
#include "places/kit/Texture.h"

namespace offers {

namespace {

using places::chance;

constexpr Ink gold = 0xF0B030, keyhole = 0x241430;
// Each kind of piece has that many shapes.
constexpr int turns = 3;

Pixmap piece(const std::string& kind, int turn, Ink ink) {
  // The shapes are numbered from 1, so turn 0 of "gem" is offer_gem_1. Their digits run from the
  // lightest tone to the darkest.
  return Shape::named("offer_" + kind + "_" + std::to_string(turn + 1))
      .lit({{'1', ink.shaded(7)},
            {'2', ink.shaded(2)},
            {'3', ink},
            {'4', ink.shaded(-1.3f)},
            {'5', ink.shaded(-3.2f)}});
}

// A gilt strip, lit on its upper and right edges.
void fitting(Pixmap& picture, int left, int top, int width, int height) {
  picture.box(left, top, width, height, gold.shaded(-1.5f));
  // Leaving out the left column and the lowest row keeps those dark; the next box leaves the upper
  // row and the right column light.
  picture.box(left + 1, top, width - 1, height - 1, gold.shaded(2));
  picture.box(left + 1, top + 1, width - 2, height - 2, gold);
}

// Level boards between gilt posts.
Pixmap boards(Ink wood, int half, int height) {
  const int width = 2 * half + 1, post = half > 13 ? 4 : 3;
  Pixmap side(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Dividing by 3 gives neighbours the same chance, so the grain runs in dashes three pixels
      // long.
      const bool isGrain = chance(x / 3, y) < 0.15f;
      side.set(x, y,
               wood.shaded((y % 4 == 2   ? -1.6f
                            : y % 4 == 3 ? 0.5f
                            : isGrain    ? -0.7f
                                         : 0) -
                           (x < half * 2 / 3) * 0.6f));
    }
  }
  for (const int left : {0, width - post}) {
    fitting(side, left, 0, post, height);
    for (int y = 4; y < height - 2; y += 4) side.set(left + post / 2, y, gold.shaded(-2.5f));
  }
  return side;
}

Pixmap lid(Ink wood, int half) {
  constexpr int corner[] = {3, 1, 1};
  Pixmap bow = boards(wood, half, half * 3 / 4);
  bow.box(0, 0, bow.width(), 2, gold);
  bow.box(0, 0, bow.width(), 1, gold.shaded(2));
  // The upper row loses three pixels at each end and the next two rows one, which rounds the
  // corners.
  for (int y = 0; y < std::ssize(corner); ++y) {
    for (const int left : {0, bow.width() - corner[y]}) bow.box(left, y, corner[y], 1, {});
  }
  return bow;
}

// Puts the box with its lock on the picture's lower edge, and gives the row of its rim.
int addTrunk(Pixmap& picture, Ink wood, int half) {
  // The box ends one row above the picture's edge, which is left to the outline. With half 16 in a
  // closed chest 34 rows high, it is 14 high and its rim is row 19.
  const int height = half * 7 / 8, rim = picture.height() - 1 - height, middle = picture.width() / 2;
  const int lock = half > 13 ? 3 : 2;
  picture.stamp(boards(wood, half, height), middle - half, rim);
  fitting(picture, middle - half - 1, rim, 2 * half + 3, 3);
  fitting(picture, middle - half, rim + height - 2, 2 * half + 1, 2);
  picture.box(middle - lock - 1, rim + 3, 2 * lock + 2, 2 * lock, wood.shaded(-3));
  fitting(picture, middle - lock, rim, 2 * lock + 1, 2 * lock + 2);
  picture.box(middle, rim + lock, 1, lock, keyhole);
  return rim;
}

}  // namespace

Pixmap heap(const std::string& kind, const std::vector<Ink>& colours, int half, int height) {
  const Pixmap sample = piece(kind, 0, colours.at(0));
  const int apart = sample.width() - 2, rise = sample.height() / 2;
  // At least one row is laid, even if the height is less than a piece. Pieces 8 high rise by 4, so
  // a height of 20 gives (20 - 8) / 4 + 1 = 4 rows.
  const int rows = std::max((height - sample.height()) / rise, 0) + 1;
  Pixmap mound(2 * (half + apart) + 1, (rows - 1) * rise + sample.height() + 4);
  const int middle = mound.width() / 2, foot = mound.height() - 1;
  // From the top down, so that lower pieces overlap those behind them.
  for (int row = rows - 1; row >= 0; --row) {
    const float reach = (half - apart / 2.0f) * std::pow(1 - (row + 0.3f) / rows, 0.85f);
    const int count = row > 0 && row == rows - 1 ? 1 : static_cast<int>(2 * reach / apart + 1.5f);
    const int first = middle - (count - 1) * apart / 2, base = foot - row * rise;
    // Dark filling behind the row, so that no background shows between its pieces.
    mound.box(first, base - rise - 1, (count - 1) * apart, rise + 1, colours[0].shaded(-4));
    for (int i = 0; i < count; ++i) {
      const auto luck = [&](int choices) {
        return static_cast<int>(chance(i + half, row, choices) * 97) % choices;
      };
      const int x = first + i * apart + luck(4) / 2;
      // Pieces get lighter to the right and upwards. The tone is rounded to half steps: -0.3 in
      // the middle of the lowest row becomes -0.5.
      const float light = 0.7f * (x - middle) / half + 0.6f * row / rows - 0.3f;
      const Pixmap one =
          piece(kind, luck(turns), colours[luck(11) % colours.size()].shaded(std::round(light * 2) / 2));
      mound.stamp(one, x - one.width() / 2, base - one.height() - (row > 0 ? luck(2) : 0));
    }
  }
  mound.outline();
  return mound;
}

Pixmap closedChest(Ink wood, int half) {
  const Pixmap top = lid(wood.shaded(0.6f), half);
  // The rim is 2 * half + 3 wide, which leaves a column on either side for the outline.
  Pixmap chest(2 * half + 5, 2 * half + 2);
  const int rim = addTrunk(chest, wood, half);
  chest.stamp(top, 2, rim - top.height());
  chest.box(2, rim - 1, top.width(), 1, wood.shaded(-3.5f));
  fitting(chest, chest.width() / 2 - 1, rim - 3, 3, 4);
  chest.outline();
  return chest;
}

Pixmap openChest(Ink wood, int half, const Pixmap& contents) {
  const Pixmap top = lid(wood.shaded(-2.5f), half);
  Pixmap chest(2 * half + 5, 3 * half), front = chest;
  const int rim = addTrunk(front, wood, half), gap = half / 4;
  chest.stamp(top, 2, rim - gap - top.height());
  chest.box(3, rim - gap, top.width() - 2, gap, wood.shaded(-5));
  // The contents reach three rows below the rim. The front is stamped after them and hides their
  // foot, so they seem to stand inside.
  chest.stamp(contents, (chest.width() - contents.width()) / 2, rim + 3 - contents.height());
  chest.stamp(front, 0, 0);
  chest.outline();
  return chest;
}

}  // namespace offers
