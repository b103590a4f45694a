// The room in which the pets put on their equipment, and the treasury with its boxes.
#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace places {

namespace {

constexpr Look warmLook{0x8A6A58, 0xA83848, 0xFFB858, 0x9884A8};

void armoury(Scene& scene) {
  duskSky(scene, {58, 62});
  const Texture view = scene.recede();
  scene.fill(scene.rows(0, wallFoot), masonry(scene.look.stone, 14, 7));
  scene.fill(scene.rows(88, wallFoot), planks(timber.shaded(-1), 7));
  cornice(scene, 86, timber);
  window(scene, {54, 48, 13, 80}, view);
  prop(scene, "arms", bay, 70);
  for (const int x : {bay - 22, bay + 22}) lantern(scene, x, 58);
  banner(scene, 160, 44, 30, "tower");
  stoneFloor(scene, 0x94786C);
  prop(scene, "barrel", 24);
  prop(scene, "anvil", 138);
  prop(scene, "crate", 190);
}

// What hangs in front of the armoury.
void rafters(Scene& scene) {
  scene.raise(scene.rows(28, 34), timber);
  for (const int x : {16, scene.width() - 17}) scene.raise(upright(x, 28, 3, floorEdge), planks(timber, 4));
}

void treasury(Scene& scene) {
  const Ink stone = scene.look.stone.mixed(0x584C80, 0.7f);
  scene.fill(scene.rows(0, wallFoot), masonry(stone, 15, 7));
  const Arch niche{bay, 62, 30, wallFoot};
  archStones(scene, niche, stone.shaded(1), 5);
  scene.shade(niche.area(), -2.5f);
  stoneFloor(scene, stone.shaded(1));
  for (const int side : {-1, 1}) {
    prop(scene, "hoard", bay + side * 74, wallFoot + 5);
    torch(scene, bay + side * 42, 88);
  }
  scene.lamp(bay, wallFoot, 50, scene.look.flame, 0.7f);
}

// The words are the room, and how far above the picture's lower edge its ground is.
const Painter painter("pet_room", [](const Order& order) {
  const std::string& room = order.words.at(0);
  Scene scene(2, warmLook);
  (room == "armoury" ? armoury : room == "rafters" ? rafters : treasury)(scene);
  const int top = groundLine + std::stoi(order.words.at(1)) - order.height;
  return cutOut(scene.litForFight(), (scene.width() - order.width) / 2, top, order.width, order.height);
});

}  // namespace

}  // namespace places
