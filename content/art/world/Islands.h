#pragma once

#include "world/Landmarks.h"

// Islands in a sea, as the maps show them from above.
namespace world {

constexpr int cliffHeight = 4;
constexpr Ink surf = 0xE0F4F8, meadow = 0x78B858;

// Land is made of such ovals, which melt into each other.
struct Patch {
  int x, y;
  float radiusX, radiusY;
};
using Land = std::vector<Patch>;

// About how many pixels inland a place lies; below 0 at sea.
float inland(const Land& land, int x, int y);
Area within(const Land& land, float depth = 0);

// Whether a pixel of a finished map is blue enough to be water.
inline bool isWater(Ink ink) {
  return ink.b > ink.r + 80;
}

// The water round all the lands of a map.
class Sea {
 public:
  Sea(int width, int height, const std::vector<Land>& lands);

  // How far a place at sea lies from the foot of the nearest cliff.
  float offshore(int x, int y) const { return _distances.at(x, y); }
  void paint(Sheet& sheet) const;
  // Raises one of the lands out of the sea, with cliffs towards the viewer.
  void raiseLand(Sheet& sheet, const Land& land, Ink shore, const Texture& ground, Ink cliff) const;
  // The waves that roll in over the finished map, in frames 0 to 3; clear where there is none.
  Ink breaker(const Pixmap& map, Spot spot, int frame) const;

 private:
  Plane<float> _distances;
};

// Visits the places of a loose grid that lie well inside the land, from the back to the front.
void plant(const Land& land, int spacing, const std::function<void(Point, float luck)>& visit);
// Visits the points of a bend, that many pixels apart.
void follow(Point from, Point bend, Point to, int step, const std::function<void(Point)>& visit);
void pond(Sheet& sheet, const Area& area, Ink bank, Ink water);
void compassRose(Sheet& sheet, Point at);
// What rises from a crater, in frames 0 to 3.
void smoke(Sheet& sheet, Point from, int frame);

}  // namespace world
