// The prison's corridor, and the lobby with the gate to it, and the dressing room. The hell prison is the
// same building on fire.
#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace places {

namespace {

constexpr Look plainLook{0x5C7080, 0x385878, 0xFFB050, 0x7C84A8},
    hellLook{0x604050, 0x982030, 0xFF6838, 0x987080};
// Shared by lobby() and the portcullis, so that the bars fit the opening. Its lower edge is where
// the lobby's three steps end: the third begins at wallFoot + 1 - 8.
constexpr Arch gate{bay, 40, 32, wallFoot - 7};

void cell(Scene& scene, const Arch& door, bool isHell) {
  opening(scene, door,
          isHell ? gradient(door.top, door.bottom, {darkness, 0x280C1C, 0x802820})
                 : gradient(door.top, door.bottom, {darkness, 0x181C34}));
  if (chance(door.middle, door.top) < 0.5f) {
    prop(scene, "skull", door.middle + 3, door.bottom);
  } else {
    // With a width of 2 these cover columns -3, -2 and 2, 3, so the eyes lie evenly about the
    // door's middle.
    for (const int side : {-3, 2})
      scene.shine(box(door.middle + side, door.bottom - 14, 2, 1), scene.look.flame);
  }
  // Last, so that whatever is in the cell ends up behind them; bars() leaves the gaps unpainted.
  bars(scene, door.area());
}

// Two tiers of cells, with a gallery between them.
void cellBlock(Scene& scene, bool isHell) {
  const Ink stone = scene.look.stone;
  scene.fill(scene.rows(0, wallFoot), isHell ? rock(stone, 14, 9) : masonry(stone, 15, 7));
  for (int x = middleOf(0); x < scene.width(); x += bay) {
    for (const int side : {-23, 23}) cell(scene, {x + side, 68, 14, wallFoot}, isHell);
    for (const int side : {-30, 0, 30}) cell(scene, {x + side, 26, 8, 54}, isHell);
  }
  // Row 54 is also the lower edge of the upper cells, so the gallery runs right under their doors.
  cornice(scene, 54, stone.shaded(1));
  stoneFloor(scene, stone.shaded(0.7f), 16);
  pillars(scene, 6, 8, stone.shaded(0.5f));
  // The pillars stand at these columns, so the torches come after them.
  for (const int x : {0, bay}) torch(scene, x, 72);
  prop(scene, "barrel", middleOf(1));
  chain(scene, middleOf(0), 58, 68);
  prop(scene, "cage", middleOf(0), 84);
  if (isHell) spikes(scene, 22, 6, -24, stone);
}

void lobby(Scene& scene, bool isHell) {
  const Ink stone = scene.look.stone;
  // All of this goes over a finished cellBlock(), whose cells the porch hides around the gate.
  scene.raise(upright(gate.middle, 0, 52, wallFoot + 2), masonry(stone.shaded(-0.5f), 20, 10));
  scene.dim(upright(gate.middle, 0, 52, sceneHeight), 0);
  archStones(scene, gate.widened(4), stone.shaded(0.3f), 6);
  stairway(scene, gate, isHell ? 0xE04820 : 0x58A8B8);
  steps(scene, gate.middle, 52, 3, stone.shaded(1));
  prop(scene, isHell ? "beast" : "arms", gate.middle, 40);
  for (const int side : {-1, 1}) {
    banner(scene, gate.middle + side * 58, 22, 42, "skull");
    brazier(scene, gate.middle + side * 56);
  }
}

// Where the hero tries on his costumes: a mirror between two banners, and a carpet before it.
void dressingRoom(Scene& scene) {
  const Ink stone = scene.look.stone;
  scene.fill(scene.rows(0, wallFoot), masonry(stone, 15, 7));
  cornice(scene, 30, stone.shaded(1));
  stoneFloor(scene, stone.shaded(0.7f), 16);
  const Arch mirror{bay, 56, 22, wallFoot - 3};
  archStones(scene, mirror, brass, 3);
  opening(scene, mirror, gradient(mirror.top, mirror.bottom, {0x78A8D0, 0x385888, 0x283860}));
  for (const int side : {-1, 1}) {
    banner(scene, bay + side * 42, 34, 46, "tower");
    torch(scene, bay + side * 64, 66);
    prop(scene, side < 0 ? "statue" : "hoard", bay + side * 80);
  }
  scene.fill(upright(bay, wallFoot + 3, 40, groundLine + 4), scene.look.cloth);
}

const Painter roomPainter("dressing_room", [](const Order& order) {
  constexpr int groundInPicture = 86;
  Scene scene(2, {0x70607C, 0x983048, 0xFFB050, 0x9C90B0});
  dressingRoom(scene);
  return cutOut(scene.litForFight(), (scene.width() - order.width) / 2, groundLine - groundInPicture,
                order.width, order.height);
});

// The first word is "corridor", "lobby" or "portcullis", the second one "plain" or "hell".
const Painter painter("prison", [](const Order& order) {
  constexpr int groundInPicture = 116;
  const std::string& part = order.words.at(0);
  const bool isHell = order.words.at(1) == "hell";
  Scene scene(2, isHell ? hellLook : plainLook);
  const auto framed = [&](const Pixmap& panorama) {
    // Each part is cut at the same place, so a portcullis fits over the gate of a lobby of the
    // same size.
    return cutOut(panorama, (scene.width() - order.width) / 2, groundLine - groundInPicture, order.width,
                  order.height);
  };
  if (part == "portcullis") {
    // Only the rows above 70 get bars, as if the portcullis were drawn up. operator& keeps the
    // rectangle of its left side, and bars() counts from that rectangle's edges, so with the gate
    // on the left the crossbars lie where they would in the whole gate.
    bars(scene, gate.area() & upright(gate.middle, 0, gate.half, 70));
    return framed(scene.lit());
  }
  cellBlock(scene, isHell);
  // Any first word other than the two tested gives the bare corridor, and any second word but
  // "hell" the plain look.
  if (part == "lobby") lobby(scene, isHell);
  return framed(scene.litForFight());
});

}  // namespace

}  // namespace places
