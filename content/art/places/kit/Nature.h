#pragma once

#include "places/kit/Scene.h"

// What has grown in the places, and what is seen from them.
namespace places {

struct Point {
  int x = 0, y = 0;
};

// A round lump, lit from the upper right.
void blob(Scene& scene, int x, int y, float radiusX, float radiusY, Ink ink);
// A root, branch or horn that bends towards the middle point and tapers.
void limb(Scene& scene, Point from, Point bend, Point to, float thick, float thin, Ink ink);
// A cone with a lit and a shaded side. It hangs if its height is below 0.
void spike(Scene& scene, int x, int base, float half, int height, Ink ink);
// That many cones along a row, the longest of that height.
void spikes(Scene& scene, int count, int base, int height, Ink ink);
// A glowing cluster. It hangs if its height is below 0.
void crystals(Scene& scene, int x, int base, int height, Ink ink);
// A mouth in a wall of rock, with the view behind it.
void breach(Scene& scene, const Area& area, const Texture& view);
// Lava or water that pours from that row down to the wall's foot.
void cascade(Scene& scene, int x, int top, int half, Ink deep, Ink bright);

void foliage(Scene& scene, int x, int y, int radiusX, int radiusY, Ink leaves);
// With clear leaves it is a bare tree.
void tree(Scene& scene, int x, int height, Ink bark, Ink leaves = {});
void coral(Scene& scene, int x, int height, Ink ink);
void palm(Scene& scene, int x, int height, int lean);
void fern(Scene& scene, int x, int base, int size, Ink ink);
// A leafy strand between two rows: a creeper, or kelp.
void vine(Scene& scene, int x, int top, int bottom, Ink ink);
void mushroom(Scene& scene, int x, int height, int radius, Ink cap);

// Stars over a gradient that ends at the wall's foot.
void sky(Scene& scene, const std::vector<Ink>& colours);
void sun(Scene& scene, int x, int y, int radius, Ink ink);
void moon(Scene& scene, int x, int y, int radius, Ink ink = 0xF0E0B8);
void cloud(Scene& scene, int x, int base, int half, Ink ink);
// A range whose peaks reach up to that row and are about that far apart. A clear cap leaves them bare.
void mountains(Scene& scene, int top, int spacing, Ink ink, Ink cap = {});
// Soft ridges all the way round.
void hills(Scene& scene, int top, int height, Ink ink);
// Rows of dripstones that fade into the haze.
void cavern(Scene& scene, Ink haze);
// The evening of the title picture, with its moon there.
void duskSky(Scene& scene, Point moonAt);

}  // namespace places
