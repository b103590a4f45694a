#pragma once

#include "base/Ink.h"
#include "base/Plane.h"

// A finished picture in pixel art.
class Pixmap : public Plane<Ink> {
 public:
  using Plane::Plane;

  // Lays the ink over what is there, as far as it is opaque.
  void blend(int x, int y, Ink ink);
  // Lays the picture on with its top left corner there.
  void stamp(const Pixmap& picture, int left, int top);
  // Draws a dark line of one pixel around all that is opaque, in a shade of what it touches.
  void outline();
  Pixmap mirrored() const;
  // Every pixel becomes a block that many pixels wide.
  Pixmap enlarged(int times) const;
};

// Whether a pixel belongs to an even pattern that covers this share of a surface, as in the title's sky.
bool dithered(int x, int y, float share);
