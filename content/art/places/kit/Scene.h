#pragma once

#include <vector>

#include "base/Pixmap.h"
#include "places/kit/Area.h"
#include "places/kit/Texture.h"

namespace places {

// The rows that all places share. Fighters stand between the wall's foot and the floor's edge; what lies
// below that is mostly covered by buttons.
constexpr int sceneHeight = 175, wallFoot = 108, groundLine = 121, floorEdge = 130;
// The points that a pixel takes on the screen.
constexpr int pixel = 4;

constexpr int middleOf(int bayNumber) {
  return bayNumber * bay + bay / 2;
}

// What a boss's floor can be draped in.
constexpr Ink wineDrapes = 0x70203C, nightDrapes = 0x283468, pineDrapes = 0x1C4C4C;

// The colours that a place gives to whatever is built in it.
struct Look {
  Ink stone;
  Ink cloth;
  Ink flame;
  // The light where no lamp reaches.
  Ink gloom;
  // Far from the colours of its boss, so that he stands out.
  Ink drapes = wineDrapes;
};

// A place while it is painted, from back to front: a panorama whose right end meets its left one.
class Scene {
 public:
  Scene(int bays, const Look& colours, int height = sceneHeight);

  Look look;

  int width() const { return _surface.width(); }
  // All the way round.
  Area rows(int top, int bottom) const { return {0, top, width(), bottom, nullptr, true}; }
  Area all() const { return rows(0, _surface.height()); }
  // Visits that many columns, spread unevenly round the ring, each with a number from 0 to 1 of its own.
  void scatter(int count, int seed, const std::function<void(int x, float luck)>& visit) const;

  // Paints something that lamps and gloom act on.
  void fill(const Area& area, const Texture& texture) { cover(area, texture, false); }
  // Paints something that keeps its own brightness, like a flame or the sky.
  void shine(const Area& area, const Texture& texture) { cover(area, texture, true); }
  // Makes what is there lighter, or darker below 0.
  void shade(const Area& area, float steps);
  // Fills the area, with a lit upper right edge and a shadow on what lies behind it.
  void raise(const Area& area, const Texture& texture);
  // A pool of light.
  void lamp(int x, int y, int radius, Ink colour, float strength = 1);
  // Leaves that share of the light of the lamps so far.
  void dim(const Area& area, float share);

  // Moves all that is painted so far into the distance, behind that share of haze. The result shows it
  // again, for the openings of a wall that is painted over it.
  Texture recede(Ink haze = {}, float share = 0);
  // The finished panorama.
  Pixmap lit() const;
  // The same, darker towards the top and the bottom, where the fight has its texts and buttons.
  Pixmap litForFight() const;

 private:
  struct Cell {
    Ink ink;
    bool shines = false;
    // The sum of the lamps that reach it, and their mixed colour.
    float light = 0;
    Ink lightColour;
  };

  // Changes the cell of each pixel of the area.
  template <class Change>
  void change(const Area& area, Change changeCell);
  void cover(const Area& area, const Texture& texture, bool shines);
  Ink litInk(int x, int y) const;

  Plane<Cell> _surface;
};

// A part of a panorama, which may reach round its end.
Pixmap cutOut(const Pixmap& panorama, int left, int top, int width, int height);

}  // namespace places
