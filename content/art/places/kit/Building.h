#pragma once

#include <numbers>
#include <string>

#include "places/kit/Scene.h"

// What masons and smiths have put into the places, in the colours of the scene's look.
namespace places {

constexpr Ink iron = 0x42425C, brass = 0xD8A040, timber = 0x8A5A38, bone = 0xD8CCB4, darkness = 0x140E26;

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

// A shape of props.txt that stands or hangs with its lower edge there.
void prop(Scene& scene, const std::string& name, int middle, int bottom = wallFoot + 3);

// The floor to fight on, its near edge, and what carries it.
void floorOn(Scene& scene, const Texture& surface, Ink edge, const Texture& below);
// Flagstones on vaults.
void stoneFloor(Scene& scene, Ink stone, int slabWidth = 22);
// Turf, sand or snow that hangs over rock.
void earthFloor(Scene& scene, Ink surface, Ink below);
// A projecting course of stones all the way round.
void cornice(Scene& scene, int top, Ink stone);
void pillar(Scene& scene, int middle, int half, int top, Ink stone, int bottom = wallFoot + 2);
// One at the edge of each bay.
void pillars(Scene& scene, int half, int top, Ink stone);
// The wedge stones round an arch.
void archStones(Scene& scene, const Arch& arch, Ink stone, int thickness = 4);
// An arch through the wall, with the view behind it.
void opening(Scene& scene, const Arch& arch, const Texture& view);
// An opening with a sill and a mullion, whose light falls on the floor.
void window(Scene& scene, const Arch& arch, const Texture& view);
void roundWindow(Scene& scene, int x, int y, int radius, int spokes, const Texture& view);
// Arch behind arch, with stairs that lead up to a light.
void stairway(Scene& scene, const Arch& arch, Ink light);
// Iron bars in the area.
void bars(Scene& scene, const Area& area);
void balustrade(Scene& scene, int left, int right, Ink stone);
void steps(Scene& scene, int middle, int half, int count, Ink stone);
// Light that slants down to the left from a row of that half width.
void lightShaft(Scene& scene, int x, int top, int half, Ink colour);

void flame(Scene& scene, int x, int bottom, int size);
void torch(Scene& scene, int x, int y);
void brazier(Scene& scene, int x);
void candles(Scene& scene, int x, int bottom);
void chain(Scene& scene, int x, int top, int bottom);
// Hangs on a chain from above.
void lantern(Scene& scene, int x, int y);
void banner(Scene& scene, int middle, int top, int length, const std::string& emblem);
void cobweb(Scene& scene, int x, int y, int towards);
void clockFace(Scene& scene, int x, int y, int radius);
void gear(Scene& scene, int x, int y, int radius, Ink metal);

}  // namespace places
