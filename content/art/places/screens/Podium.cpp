// The hall in which the three best of a ranking stand, and their pedestals.
#include "base/Painter.h"
#include "places/kit/Building.h"
#include "places/kit/Nature.h"

namespace places {

namespace {

// The word is "floors" or "season".
Pixmap paintHall(const Order& order) {
  constexpr Look ofFloors{0x6870A8, 0x3858C0, 0xFFC060, 0x686890},
      ofSeason{0x906878, 0xB83040, 0xFFA050, 0x786480};
  const int width = order.width / pixel, height = order.height / pixel, middle = width / 2,
            floor = height - 14;
  // The scene is as high as the picture, so rows count from the picture's own top and not from the
  // rows that places share.
  Scene scene(2, order.words.at(0) == "floors" ? ofFloors : ofSeason, height);
  const Ink stone = scene.look.stone;
  scene.fill(scene.all(), masonry(stone.shaded(-1), 12, 6));
  for (const int side : {-47, 0, 47}) {
    // The middle arch starts 7 rows higher than its neighbours, over the centre of the hall.
    const Arch arch{middle + side, side == 0 ? 7 : 14, 16, floor, Arch::POINTED};
    archStones(scene, arch, stone, 3);
    scene.shine(arch.area(), gradient(0, floor, {0x0C1030, 0x24246A, 0x6A3878}));
    scene.shine(arch.area(), specks(0xD8D0F0, 0.012f));
  }
  scene.fill(scene.rows(floor, height), paving(stone, floor, 18));
  for (const int side : {-1, 1}) {
    pillar(scene, middle + side * 24, 2, 0, stone, floor + 1);
    const int edge = middle + side * 79;
    scene.raise(upright(edge, 0, 9, floor - 8), planks(scene.look.cloth, 3));
    // A brass hem over the cloth's last two rows, so it has to follow the cloth.
    scene.raise(upright(edge, floor - 10, 9, floor - 8), brass);
    torch(scene, middle + side * 24, 26);
  }
  scene.lamp(middle, floor - 20, 70, scene.look.flame, 0.5f);
  return cutOut(scene.lit(), 0, 0, width, height);
}

// The list is the rank. The game writes on the dark front.
Pixmap paintPedestal(const Order& order) {
  constexpr Ink metals[] = {0xF0C040, 0xC0C8D8, 0xC87848};
  constexpr int tall = 36;
  const int rank = order.number(0), width = order.width / pixel, height = order.height / pixel;
  const int middle = width / 2, top = height - tall;
  // Ranks count from 1, and there are metals for 1 to 3; another rank would read outside the list.
  const Ink metal = metals[rank - 1];
  Scene scene(1, {metal, metal, metal, 0xFFFFFF}, height);
  // Narrower than the slab raised on top of it further down, which therefore juts out by two
  // pixels on either side.
  scene.fill(upright(middle, top, middle - 3, height), cylinder(metal.shaded(-1), middle, middle - 3));
  scene.fill(upright(middle, top + 4, middle - 5, height - 13), Ink(0x1C1838));
  scene.raise(upright(middle, top, middle - 1, top + 3), metal);
  // Its rank in Roman numerals.
  const int numeralTop = height - 11;
  // Each stroke is 2 wide in a slot of 4, which centres the numeral: for rank 3 the strokes start
  // at middle - 5, middle - 1 and middle + 3.
  for (int stroke = 0; stroke < rank; ++stroke)
    scene.fill(box(middle - rank * 2 + stroke * 4 + 1, numeralTop, 2, 6), darkness);
  // Bars along the head and foot join the strokes. The lower one lies just beneath their 6 rows,
  // so the numeral is 7 high.
  for (const int y : {numeralTop, numeralTop + 6})
    scene.fill(box(middle - rank * 2, y, rank * 4, 1), darkness);
  Pixmap picture = cutOut(scene.lit(), 0, 0, width, height);
  // The outline follows the shape that was cut out, so it comes after all painting.
  picture.outline();
  return picture;
}

const Painter hall("ranking_hall", paintHall);
const Painter pedestal("ranking_pedestal", paintPedestal);

}  // namespace

}  // namespace places
