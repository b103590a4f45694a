#pragma once

#include <array>
#include <functional>
#include <type_traits>
#include <vector>

#include "base/Ink.h"

namespace places {

// A pixel of a strip whose right end meets its left one after `ring` pixels. Every pattern here repeats
// with the ring, which is why strips have no seam.
struct Spot {
  int x = 0, y = 0, ring = 1;
};

// From 0 to 1, and always the same for the same numbers.
float chance(int one, int other, int seed = 0);
// Soft hills from 0 to 1, each about that wide and high.
float noise(Spot spot, float width, float height, int seed = 0);
// Rounds down or up, with a dithered fringe where one step meets the next.
int banded(float value, Spot spot);
// The same colour, letting that share of it cover what lies below.
Ink sheer(Ink ink, float share);

// A colour with its lighter and darker shades, in half steps.
class Ramp {
 public:
  explicit Ramp(Ink ink);
  Ink operator()(float steps) const;

 private:
  static constexpr int middle = 10;
  std::array<Ink, 2 * middle + 1> _shades;
};

// What colours a surface: one ink, or a function of the spot. Where it is clear it leaves the surface alone.
class Texture : public std::function<Ink(Spot)> {
 public:
  Texture(Ink ink);
  Texture(uint32_t rgb) : Texture(Ink(rgb)) {}
  template <class Function>
  requires std::is_invocable_r_v<Ink, Function, Spot> Texture(Function function)
      : std::function<Ink(Spot)>(std::move(function)) {}
};

// Runs through the colours between two rows, dithered like the title's sky.
Texture gradient(int top, int bottom, std::vector<Ink> colours);
// Worn blocks of about that size, in courses.
Texture masonry(Ink stone, int width, int height);
// Boulders of about that size, wedged into each other.
Texture rock(Ink stone, float width, float height);
// Flagstones that grow towards the viewer, from that row down.
Texture paving(Ink stone, int top, int width);
// Sand, snow, turf or soil, in level drifts.
Texture soil(Ink ink);
// Upright boards.
Texture planks(Ink wood, int width);
// Patches that cover about that share: moss, frost, soot.
Texture patches(Ink ink, float share, int seed = 0);
// Single pixels: stars, sparks, petals.
Texture specks(Ink ink, float share, int seed = 0);
// Water or lava whose streaks are that wide and high: lying for a pool, upright for a fall.
Texture liquid(Ink deep, Ink bright, float width, float height);
// The round side of a column or a pipe.
Texture cylinder(Ink ink, int middle, int half);

}  // namespace places
