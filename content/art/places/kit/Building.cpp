/*
 * Paints the built parts of a place and its lights onto a Scene. Each part is a series of areas,
 * filled, raised, shaded or made to shine with a texture, and later ones cover earlier ones, so
 * the order of calls is the order from back to front. A clear ink from a texture leaves the pixel
 * as it was. Larger parts are put together from smaller ones: stairway() and window() start with
 * opening(), which calls archStones(), and most lights add a prop() and a lamp.
 */
#include "places/kit/Building.h"

#include <cctype>

#include "base/Shape.h"
#include "places/kit/Nature.h"

namespace places {

namespace {

// A shape whose name ends in "_half" is the left half and the middle column of a symmetrical one.
Shape propShape(const std::string& name) {
  if (Shape::exists(name)) return Shape::named(name);
  const Shape& half = Shape::named(name + "_half");
  Shape whole(2 * half.width() - 1, half.height());
  for (int y = 0; y < whole.height(); ++y) {
    // For a half of 5 columns the whole has 9: x = 4 reads the middle column, and x = 8 reads
    // column 0 again.
    for (int x = 0; x < whole.width(); ++x) whole.set(x, y, half.at(std::min(x, whole.width() - 1 - x), y));
  }
  return whole;
}

// How far a pixel lies from the nearest of that many spokes round the origin.
float fromSpoke(int x, int y, int spokes) {
  // The angle to the nearest spoke times the distance from the origin, so the length of an arc: 10
  // pixels out and 10 degrees off give about 1.7.
  return std::abs(std::remainder(std::atan2(x, y), fullTurn / spokes)) * std::hypot(x, y);
}

}  // namespace

void prop(Scene& scene, const std::string& name, int middle, int bottom) {
  Palette palette = Shape::palette("place_props");
  // The palette is this call's own copy, so these letters can take the scene's colours without
  // changing them for other props.
  palette['s'] = scene.look.stone.shaded(1);
  palette['c'] = scene.look.cloth;
  palette['1'] = scene.look.flame;
  palette['2'] = scene.look.flame.shaded(3);
  const Shape shape = propShape("place_" + name);
  const Pixmap picture = shape.lit(palette);
  const int left = middle - shape.width() / 2, top = bottom - shape.height();
  Area body = box(left, top, shape.width(), shape.height()), glow = body;
  body.form = [&](int x, int y) { return shape.at(x - left, y - top) != 0; };
  glow.form = [&](int x, int y) { return std::isdigit(shape.at(x - left, y - top)) != 0; };
  const Texture colours = [&](Spot spot) { return picture.at(spot.x - left, spot.y - top); };
  scene.shade(body.moved(-2, 1), -1.8f);
  scene.fill(body, colours);
  scene.shine(glow, colours);
}

// --- Stonework ------------------------------------------------------------------------------------

void floorOn(Scene& scene, const Texture& surface, Ink edge, const Texture& below) {
  scene.shade(scene.rows(wallFoot - 2, wallFoot), -1);
  scene.fill(scene.rows(wallFoot, floorEdge), surface);
  for (const int depth : {2, 5}) scene.shade(scene.rows(wallFoot, wallFoot + depth), -0.6f);
  scene.fill(scene.rows(floorEdge, sceneHeight), below);
  if (!edge.isClear()) scene.raise(scene.rows(floorEdge, floorEdge + 5), masonry(edge, 18, 5));
}

void stoneFloor(Scene& scene, Ink stone, int slabWidth) {
  const Ink below = scene.look.stone.shaded(-1);
  floorOn(scene, paving(stone, wallFoot, slabWidth), stone, masonry(below, 18, 9));
  for (int x = middleOf(0); x < scene.width(); x += bay) {
    const Arch vault{x, floorEdge + 15, 24, sceneHeight};
    archStones(scene, vault, below.shaded(0.5f));
    scene.fill(vault.area(), darkness);
    bars(scene, vault.area());
  }
}

void earthFloor(Scene& scene, Ink surface, Ink below) {
  floorOn(scene, soil(surface), {}, rock(below, 16, 10));
  Area fringe = scene.rows(floorEdge, floorEdge + 8);
  fringe.form = [ring = scene.width()](int x, int y) {
    // The noise is asked for the column alone, so each column hangs down by its own length, from 1
    // to 7 rows: 0.5 gives 4. The shadow, painted first, shows 2 rows beneath it.
    return y < floorEdge + 1 + noise({x, 0, ring}, 3, 1) * 6;
  };
  scene.shade(fringe.moved(0, 2), -2);
  scene.fill(fringe, surface.shaded(-1));
  scene.fill(scene.rows(floorEdge - 1, floorEdge), surface.shaded(0.5f));
  scene.scatter(scene.width() / 14, 31, [&](int x, float luck) {
    scene.raise(oval(x, wallFoot + 4 + static_cast<int>(luck * 16), 1 + luck, 0.6f), surface.shaded(-0.3f));
  });
}

void cornice(Scene& scene, int top, Ink stone) {
  scene.shade(scene.rows(top + 3, top + 6), -1.2f);
  for (int x = 0; x < scene.width(); ++x) {
    // Counting afresh in each bay puts the blocks at 2, 8 and so on up to 104, the same in every
    // bay, so the row also closes round the panorama.
    if (x % bay % 6 == 2) scene.fill(box(x, top + 3, 3, 2), stone.shaded(-0.5f));
  }
  scene.fill(scene.rows(top, top + 3), stone);
  scene.shade(scene.rows(top, top + 1), 1);
}

void pillar(Scene& scene, int middle, int half, int top, Ink stone, int bottom) {
  scene.shade(upright(middle - 4, top, half, std::min(bottom, wallFoot)), -1.3f);
  scene.fill(upright(middle, top, half, bottom), cylinder(stone, middle, half));
  for (int y = top + 16; y < bottom - 10; y += 11) scene.shade(upright(middle, y, half, y + 1), -1);
  for (int step = 1; step <= 3; ++step) {
    const int wide = half + step, thick = step == 3 ? 4 : 2;
    // Three rings make the capital and three the base, each wider than the one before. Counted
    // from the top, the capital's cover rows 6 to 7, 4 to 5 and 0 to 3, and the base mirrors this
    // in the last 8 rows.
    for (const int y : {top + 10 - 2 * step - thick, bottom - 10 + 2 * step}) {
      scene.fill(upright(middle, y, wide, y + thick), cylinder(stone, middle, wide));
      scene.shade(upright(middle, y, wide, y + 1), 0.8f);
      scene.shade(upright(middle, y + thick, wide - 1, y + thick + 1), -1.2f);
    }
  }
}

void pillars(Scene& scene, int half, int top, Ink stone) {
  for (int x = 0; x < scene.width(); x += bay) pillar(scene, x, half, top, stone);
}

void archStones(Scene& scene, const Arch& arch, Ink stone, int thickness) {
  scene.raise(arch.widened(thickness).area() - arch.area(), [&, ramp = Ramp(stone)](Spot spot) {
    // Stones are counted along the arch, from its keystone down.
    const float out = std::abs(spot.x - arch.middle), up = arch.spring() - spot.y;
    // The straight sides carry the count on from the quarter turn. With half = 14 and thickness =
    // 4 the radius is 16, so the spring lies at 3.5 + 25.1, cut to 28, which is a joint, and 5
    // rows lower the count is 33. The 3.5 makes the keystone a full stone of 7, centred on the
    // middle.
    const float radius = arch.half + thickness / 2.0f;
    const int along =
        static_cast<int>(3.5f + (up > 0 ? std::atan2(out, up) * radius : fullTurn / 4 * radius - up));
    return ramp(along % 7 == 0 ? -1.5f : along / 7 % 2 ? 0 : 0.5f);
  });
}

void opening(Scene& scene, const Arch& arch, const Texture& view) {
  archStones(scene, arch, scene.look.stone.shaded(0.7f));
  scene.fill(arch.area(), scene.look.stone.shaded(-2.5f));
  // The view is left out where the arch moved 2 to the right or 2 down doesn't reach, so the dark
  // fill stays at the left and the top as the thickness of the wall.
  scene.shine(arch.area() & arch.area().moved(2, 0) & arch.area().moved(0, 2), view);
}

void window(Scene& scene, const Arch& arch, const Texture& view) {
  const Ink stone = scene.look.stone;
  opening(scene, arch, view);
  for (const int side : {-1, 1}) {
    const Arch light{arch.middle + side * (arch.half / 2 + 1), arch.spring() - arch.half / 2, arch.half / 2,
                     arch.bottom, arch.style};
    // Only the rings round the two lights are painted, over the view and cut to the arch. For half
    // = 16 the lights stand 9 to either side, and their rings make a post of three columns in the
    // middle.
    scene.fill((light.widened(2).area() - light.area()) & arch.area(), stone.shaded(-0.5f));
  }
  scene.raise(upright(arch.middle, arch.bottom, arch.half + 6, arch.bottom + 3), stone.shaded(1));
  lightShaft(scene, arch.middle, arch.bottom + 3, arch.half, 0xE8B0E0);
}

void roundWindow(Scene& scene, int x, int y, int radius, int spokes, const Texture& view) {
  scene.raise(oval(x, y, radius + 4, radius + 4), masonry(scene.look.stone.shaded(0.7f), 7, 6));
  scene.fill(oval(x, y, radius + 1, radius + 1), scene.look.stone.shaded(-2.5f));
  scene.shine(oval(x, y, radius, radius), [&](Spot spot) {
    const float out = std::hypot(spot.x - x, spot.y - y) - radius * 0.4f;
    // No spokes, as in clockFace(), means no lead at all, and the test keeps fromSpoke() from
    // dividing by 0. The ring lies at 0.4 of the radius, and the spokes run only outside it.
    const bool lead =
        spokes > 0 && out > -0.6f && (out < 0.6f || fromSpoke(spot.x - x, spot.y - y, spokes) < 0.7f);
    return lead ? darkness : view(spot);
  });
}

void stairway(Scene& scene, const Arch& arch, Ink light) {
  opening(scene, arch, darkness);
  constexpr int depths = 4;
  for (int depth = 0; depth < depths; ++depth) {
    // Each arch is smaller, lies one column further right and ends 6 rows higher, just the height
    // of the two steps painted in the one before. For half = 32 the halves are 30, 24, 18 and 11.
    const int inset = arch.half * depth / 5;
    const Arch inner{arch.middle + depth, arch.top + 2 + inset, arch.half - 2 - inset,
                     arch.bottom - depth * 6, arch.style};
    const Ink stone = scene.look.stone.shaded(-4).mixed(light, depth * depth * 0.045f);
    scene.shine(inner.area(), depth == depths - 1 ? gradient(inner.top, inner.bottom, {stone, light})
                                                  : masonry(stone, 9, 5));
    for (int step = 0; step < 2 && depth < depths - 1; ++step) {
      const int y = inner.bottom - 3 * step - 3, half = inner.half - step * 2;
      scene.shine(upright(inner.middle, y, half, y + 3), stone);
      scene.shine(upright(inner.middle, y, half, y + 1), stone.mixed(light, 0.3f));
    }
  }
  scene.lamp(arch.middle, arch.bottom - 6, arch.half * 3 / 2, light, 0.4f);
}

void bars(Scene& scene, const Area& area) {
  scene.fill(area, [&, ramp = Ramp(iron)](Spot spot) {
    const int across = (spot.x - area.left) % 6, up = (area.bottom - spot.y) % 12;
    // Crossbars are tested first and so run unbroken over the uprights.
    if (up == 5 || up == 6) return ramp(up == 6 ? 0.5f : -1);
    return across == 2 ? ramp(-1) : across == 3 ? ramp(0.5f) : Ink();
  });
}

void balustrade(Scene& scene, int left, int right, Ink stone) {
  constexpr int top = wallFoot - 17;
  const int count = (right - left) / 7;
  for (int i = 0; i < count; ++i) {
    // The middles of equal shares of the width: 0 to 70 gives ten, at 3, 10, 17 and on. Under 7
    // columns the count is 0, and the division is never reached.
    const int x = left + (2 * i + 1) * (right - left) / (2 * count);
    scene.fill(upright(x, top, 1, wallFoot), cylinder(stone, x, 1));
    scene.fill(oval(x, wallFoot - 7, 2, 3), cylinder(stone, x, 2));
  }
  for (const int y : {top, wallFoot - 3}) scene.raise({left, y, right, y + 3}, stone);
}

void steps(Scene& scene, int middle, int half, int count, Ink stone) {
  for (int step = 0; step < count; ++step) {
    const int top = wallFoot + 1 - 4 * step;
    scene.raise(upright(middle, top, half - 5 * step, top + 4), stone);
  }
}

void lightShaft(Scene& scene, int x, int top, int half, Ink colour) {
  const int drift = (groundLine - top) / 2;
  scene.fill({x - drift - half - 2, top, x + half, groundLine + 3}, [=](Spot spot) {
    // The shaft slants one column to the left for every two rows down. The three columns left out
    // in its middle match the post in window(), and the light is stronger on the floor than in the
    // air.
    const int across = spot.x - x + (spot.y - top) / 2;
    if (std::abs(across) > half || std::abs(across) < 2) return Ink();
    return sheer(colour, spot.y > wallFoot + 5 ? 0.24f : 0.1f);
  });
}

// --- Lights ---------------------------------------------------------------------------------------

void flame(Scene& scene, int x, int bottom, int size) {
  const Ink colour = scene.look.flame;
  const Ink layers[] = {colour.turned(-0.05f).shaded(-0.5f), colour.shaded(0.7f), colour.shaded(5)};
  for (int layer = 0; layer < 3; ++layer) {
    // Each layer is an oval with a wedge on top. For size = 3 the tips are 11, 7 and 3 rows above
    // the bottom and lean from x + 1 to x - 1. The size must be 2 or more, as for 1 the innermost
    // wedge would have no height.
    const float radius = size * (1 - layer * 0.33f);
    const int middle = bottom - static_cast<int>(radius);
    scene.shine(oval(x, middle, radius, radius), layers[layer]);
    scene.shine(wedge(x, middle, radius, x + 1 - layer, middle - static_cast<int>(radius * 2.8f)),
                layers[layer]);
  }
  scene.shine(upright(x, bottom - size * 7, size + 1, bottom - size * 3), specks(colour, 0.05f));
  scene.lamp(x, bottom - size, 16 + size * 10, colour);
}

void torch(Scene& scene, int x, int y) {
  // The soot behind it lets the flame stand out.
  scene.shade(oval(x, y - 6, 4, 9), -1.5f);
  flame(scene, x, y, 3);
  scene.lamp(x, groundLine - 3, 30, scene.look.flame, 0.3f);
  prop(scene, "sconce", x, y + 12);
}

void brazier(Scene& scene, int x) {
  flame(scene, x, wallFoot - 14, 4);
  prop(scene, "brazier", x);
}

void candles(Scene& scene, int x, int bottom) {
  prop(scene, "candles", x, bottom);
  scene.lamp(x, bottom - 8, 24, scene.look.flame, 0.8f);
}

void lantern(Scene& scene, int x, int y) {
  chain(scene, x, 0, y - 5);
  prop(scene, "lantern", x, y + 6);
  scene.lamp(x, y, 42, scene.look.flame);
}

// --- Cloth and metal ------------------------------------------------------------------------------

void chain(Scene& scene, int x, int top, int bottom) {
  scene.fill(upright(x, top, 1, bottom), [=, ramp = Ramp(iron)](Spot spot) {
    // Counted from the lower end, so that chains of any length end alike. Two rows of the outer
    // columns, a link seen from the front, alternate with three of the middle one, a link seen
    // from the side.
    const bool isRing = (bottom - spot.y) % 5 > 2;
    return isRing == (spot.x != x) ? ramp(spot.x - x + 1) : Ink();
  });
}

void banner(Scene& scene, int middle, int top, int length, const std::string& emblem) {
  constexpr int half = 8;
  const int end = top + length;
  const Area cloth = upright(middle, top, half, end) - wedge(middle, end, half, middle, end - 7);
  scene.raise(cloth, [&, ramp = Ramp(scene.look.cloth)](Spot spot) {
    const int across = spot.x - middle;
    // The trim follows the notch as well: a pixel is brass where the cloth has ended two rows
    // below it.
    if (std::abs(across) == half - 1 || !cloth.has(spot.x, spot.y + 2)) return brass.shaded(-0.5f);
    return ramp(spot.y < top + 4 || across < -4 ? -1 : across == 2 || across == -1 ? -0.5f : 0);
  });
  scene.raise(upright(middle, top - 1, half + 3, top + 1), brass.shaded(-1));
  prop(scene, emblem, middle, top + length / 2 + 4);
}

void cobweb(Scene& scene, int x, int y, int towards) {
  constexpr int reach = 15;
  scene.fill(box(towards > 0 ? x : x - reach, y, reach + 1, reach), [=](Spot spot) {
    const int out = std::abs(spot.x - x), down = spot.y - y;
    // Three threads spread from the corner, crossed by others where out + down is 4, 9 or 14.
    const bool thread = out == down || out == down * 3 || down == out * 3 || (out + down) % 5 == 4;
    return thread && out + down <= reach ? sheer(0xD8D8F0, 0.4f) : Ink();
  });
}

void clockFace(Scene& scene, int x, int y, int radius) {
  roundWindow(scene, x, y, radius, 0, gradient(y - radius, y + radius, {0x886878, 0xC09060}));
  for (int hour = 0; hour < 12; ++hour) {
    const float angle = hour * fullTurn / 12, size = radius / (hour % 3 ? 28.0f : 14.0f),
                out = radius * 0.82f;
    scene.shine(
        oval(x + std::lround(std::sin(angle) * out), y + std::lround(std::cos(angle) * out), size, size),
        darkness);
  }
  for (const Point tip : {Point{x - radius / 3, y - radius / 3}, Point{x + radius / 2, y - radius / 2}})
    limb(scene, {x, y}, {x, y}, tip, radius / 15.0f, 0.5f, darkness);
  blob(scene, x, y, radius / 11.0f, radius / 11.0f, brass);
}

void gear(Scene& scene, int x, int y, int radius, Ink metal) {
  Area wheel = upright(x, y - radius, radius, y + radius + 1);
  wheel.form = [=](int atX, int atY) {
    const float out = std::hypot(atX - x, atY - y);
    // For radius = 18 the outer 3 pixels carry 12 teeth about as wide as their gaps. Further in,
    // the rim begins at 10.5 and the hub ends at 4.5, with six arms between them.
    if (out > radius - 3) return out <= radius && fromSpoke(atX - x, atY - y, radius * 2 / 3) < 2.3f;
    return out > radius * 0.75f - 3 || out < radius * 0.25f ||
           fromSpoke(atX - x, atY - y, 6) < 1 + radius / 20.0f;
  };
  scene.raise(wheel, metal);
  scene.raise(oval(x, y, radius / 8.0f, radius / 8.0f), iron);
}

}  // namespace places
