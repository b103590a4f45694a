/*
 * Combines finished pictures cell by cell; reading outside gives a clear ink and writing there
 * does nothing, so edge neighbours and overhanging stamps need no checks.
 */
#include "base/Pixmap.h"

void Pixmap::blend(int x, int y, Ink ink) {
  // This also keeps the division below from being 0 / 0 when both inks are clear.
  if (ink.isClear()) return;
  const Ink below = at(x, y);
  const float opacity = ink.a + below.a * (1 - ink.a / 255.0f);
  Ink both = below.mixed(ink, ink.a / opacity);
  both.a = static_cast<uint8_t>(std::lround(opacity));
  set(x, y, both);
}

void Pixmap::stamp(const Pixmap& picture, int left, int top) {
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) blend(left + x, top + y, picture.at(x, y));
  }
}

void Pixmap::outline() {
  constexpr Ink dark = 0x140C24;
  // Neighbours are read from a copy; otherwise the line, opaque itself, would be outlined in turn
  // and spread across the picture.
  const Pixmap inner = *this;
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) {
      if (inner.at(x, y).a == 255) continue;
      for (const Ink beside :
           {inner.at(x - 1, y), inner.at(x + 1, y), inner.at(x, y - 1), inner.at(x, y + 1)}) {
        if (beside.a == 255) set(x, y, dark.mixed(beside, 0.12f));
      }
    }
  }
}

Pixmap Pixmap::mirrored() const {
  Pixmap other(width(), height());
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) other.set(width() - 1 - x, y, at(x, y));
  }
  return other;
}

Pixmap Pixmap::enlarged(int times) const {
  Pixmap large(width() * times, height() * times);
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) large.box(x * times, y * times, times, times, at(x, y));
  }
  return large;
}

bool dithered(int x, int y, float share) {
  constexpr int order[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
  // With a share of 0.5 the numbers 0 to 7 stay under 8, so 8 cells of each 4 by 4 block are
  // taken; 0 takes none and 1 takes all.
  return order[y & 3][x & 3] + 0.5f < share * 16;
}
