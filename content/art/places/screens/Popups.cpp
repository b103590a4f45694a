// The pictures of the offline reward and of the time jump's popup.
#include "base/Painter.h"
#include "base/Shape.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"
#include "places/screens/Knight.h"

namespace places {

namespace {

// The scene's top left corner in full size, also where that is no whole number of pixels.
Pixmap inFullSize(const Scene& scene, const Order& order) {
  return cutOut(scene.lit().enlarged(pixel), 0, 0, order.width, order.height);
}

// The title's tower, slim enough to stand between the popup's speech boxes.
Pixmap paintTower(const Order& order) {
  constexpr int horizonDrop = 84, storey = 22;
  const int middle = order.width / pixel / 2, foot = order.height / pixel - 8;
  Scene scene(2, {0xC8A0A0, 0xD03840, 0xFFB050, 0xB0A0C8}, foot + 9);
  duskSky(scene, {scene.width() - 20, 50});
  const Texture view = scene.recede();
  scene.shine(scene.all(), [&](Spot spot) {
    return spot.y < horizonDrop ? 0x141840 : view({spot.x, spot.y - horizonDrop, spot.ring});
  });
  scene.shine(scene.rows(0, horizonDrop), specks(0xD8D0F0, 0.008f));
  moon(scene, middle + 52, 22, 13);

  const Texture blocks = masonry(0x808080, 6, 4);
  for (int bottom = foot, half = 16; bottom > 0; bottom -= storey, half -= bottom / storey % 2) {
    const Texture round = cylinder(scene.look.stone, middle, half);
    scene.fill(upright(middle, bottom - storey, half, bottom),
               [&](Spot spot) { return round(spot).mixed(darkness, blocks(spot).g < 100 ? 0.2f : 0); });
    scene.raise(upright(middle, bottom - storey, half + 1, bottom - storey + 2), round);
    if (bottom == foot) continue;
    for (const int side : {-8, 0, 8}) {
      const bool isLit = chance(bottom, side) < 0.6f;
      scene.shine(Arch{middle + side, bottom - 14, side ? 1 : 2, bottom - 7}.area(),
                  isLit ? 0xFFD870 : 0x281C48);
      if (isLit) scene.lamp(middle + side, bottom - 10, 9, scene.look.flame);
    }
  }
  cloud(scene, middle - 22, 14, 20, 0x8058A8);
  cloud(scene, middle + 24, 112, 16, 0x9A68A8);
  scene.fill(scene.rows(foot, foot + 9), soil(0x487850));
  opening(scene, {middle, foot - 15, 6, foot}, gradient(foot - 15, foot, {0xC04828, 0xFFD070}));
  scene.lamp(middle, foot - 4, 24, scene.look.flame);
  return inFullSize(scene, order);
}

// The mole's gallery. He stands before the ore; the minerals are listed on the dark rock below.
Pixmap paintGallery(const Order& order) {
  constexpr int ground = 21;
  Scene scene(2, {0x705C58, 0xA06030, 0xFFB850, 0x847C9C}, order.height / pixel + 1);
  scene.fill(scene.all(), rock(scene.look.stone.shaded(-3), 17, 11));
  scene.fill(scene.rows(0, ground), rock(scene.look.stone.shaded(-2), 11, 8));
  scene.raise(scene.rows(ground, ground + 3), soil(0x9A7860));
  for (const int x : {6, 56, 128, 168}) scene.raise(upright(x, 0, 2, ground), planks(timber, 5));
  scene.raise(scene.rows(0, 2), timber);
  for (const int x : {46, 148}) lantern(scene, x, 8);
  crystals(scene, 102, ground, 17, 0x50C0D0);
  prop(scene, "cart", 30, ground);
  prop(scene, "crate", 118, ground);
  return inFullSize(scene, order);
}

// An hourglass and a clock, to either side of the popup's timer.
Pixmap paintClocks(const Order& order) {
  const int width = order.width / pixel, height = order.height / pixel + 1;
  Scene scene(2, {brass, 0x3840A0, 0xFFD070, 0xD0C8E0}, height);
  scene.shine(scene.all(), gradient(0, height, {0x0C1030, 0x24246A, 0x141840, 0x101434}));
  scene.shine(scene.rows(12, 50), specks(0xD8D0F0, 0.006f));
  prop(scene, "hourglass", 17, 44);
  clockFace(scene, width - 18, 31, 10);
  for (const int x : {17, width - 18}) scene.lamp(x, 31, 20, scene.look.flame, 0.6f);
  return inFullSize(scene, order);
}

// In pixels of half the usual size, or he would not fit.
Pixmap paintKnight(const Order& order) {
  const Pixmap knight = walkingKnight(0);
  const int height = order.height / 2;
  return cutOut(knight, 0, knight.height() - height + 4, order.width / 2, height);
}

Pixmap paintStairs(const Order& order) {
  Pixmap picture(order.width / pixel, order.height / pixel);
  picture.stamp(Shape::named("place_stairs").lit(Shape::palette("place_props")), 1, 1);
  picture.outline();
  return picture;
}

const Painter tower("offline_tower", paintTower);
const Painter gallery("offline_gallery", paintGallery);
const Painter clocks("time_jump_clocks", paintClocks);
const Painter knight("offline_knight", paintKnight);
const Painter stairs("offline_stairs", paintStairs);

}  // namespace

}  // namespace places
