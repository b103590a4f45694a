#pragma once

#include "home/Sheet.h"

// What stands on the world map and in the views of its stages.
namespace world {

using namespace home;

constexpr Ink lava = 0xF05820, lavaGlow = 0xFFD850, basalt = 0x584858, sandstone = 0xE0B068,
              cloudWhite = 0xF0ECFF;

// Paints something that stands on the wall's foot, with its middle in that column.
using Landmark = std::function<void(Scene& scene, int x)>;

// Stands it there with an outline and a shadow. Its windows and fires stay bright in the gloom.
void erect(Sheet& sheet, const Landmark& landmark, Point foot);

// --- Built ---
Landmark cottage(Ink roof, int half = 7, int height = 8);
void windmill(Scene& scene, int x);
void lighthouse(Scene& scene, int x);
void smithy(Scene& scene, int x);
Landmark pyramid(int half);
Landmark temple(Ink stone);
Landmark standingStones(Ink stone);
Landmark gate(Ink stone, Ink light);
void wizardTower(Scene& scene, int x);
Landmark castle(Ink stone, Ink roof);
void endlessTower(Scene& scene, int x);
Landmark tent(Ink stripes, int half);
Landmark stall(Ink stripes);
void carousel(Scene& scene, int x);
void ferrisWheel(Scene& scene, int x);
Landmark balloon(Ink stripes);

// --- Grown ---
void elderTree(Scene& scene, int x);
Landmark palmTree(int height, int lean);
Landmark toadstool(Ink cap, int height);
Landmark crystalCluster(Ink ink, int height);
Landmark cactus(int height);
Landmark peak(Ink stone, Ink cap, int height);
Landmark volcano(int height);
// One of content/art/icons/, perhaps in another main colour.
Landmark icon(const std::string& name, int size, const std::string& colour = "");

// These are painted straight into the picture.
void pine(Scene& scene, Point foot, int height, Ink needles);
void roundTree(Scene& scene, Point foot, int radius, Ink leaves);
void rainbow(Scene& scene, Point foot, int radius);
void firework(Scene& scene, Point at, float radius, Ink ink);
void bunting(Scene& scene, Point from, Point to);

}  // namespace world
