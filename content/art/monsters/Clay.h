#pragma once

#include "base/Shape.h"
#include "monsters/Relief.h"

namespace monsters {

// One pixel of a figure before it has colours.
struct Dab {
  char material = 0;
  // Steps of light on the part's own surface, those that its grain adds, and those that parts before it take.
  float light = 0, grain = 0, shadow = 0;
  // The parts are counted from the back.
  int part = 0;
};

// A figure while it is modelled, part by part from the back to the front. Letters are those of a Shape.
class Clay : public Plane<Dab> {
 public:
  using Plane::Plane;

  // The part draws a line around itself and casts a shadow on those behind it, unless its letter is a digit.
  // A grain is a shape that repeats over the surface, darker at 0 and lighter at 1; it may be null.
  void add(const Relief& part, char letter, const Shape* grain);
  // Gives the last part another material within the area, as for a belly or spots.
  void dye(const Relief& area, char letter, const Shape* grain);
  void cut(const Relief& area);
  // Lays a shape on as it is drawn, with its middle there.
  void stick(const Shape& shape, int x, int y, bool isMirrored);

  // Whether the picture's top and sides are free.
  bool hasRoomForOutline() const;
  // Throws std::out_of_range for a material that the palette lacks.
  Pixmap coloured(const Palette& palette) const;

 private:
  int _parts = 0;
};

}  // namespace monsters
