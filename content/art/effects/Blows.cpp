// What shows for a moment where something is hit. All of it opens up quickly, to leave the monster in sight.

#include "base/Shape.h"
#include "effects/Frame.h"

namespace effects {

namespace {

// A cut that bends to one side, of which the part between two shares of its length shows.
void cut(Blaze& blaze, Point from, Point to, float bend, float begin, float end, float radius) {
  constexpr int pieces = 8;
  std::vector<Point> points;
  for (int i = 0; i <= pieces; ++i) {
    const float share = std::lerp(begin, end, static_cast<float>(i) / pieces);
    // The cut leaves its straight line by nothing at the ends and by a quarter of the bend
    // halfway, so a bend of 0.4 moves the middle aside by a tenth of the length. The share counts
    // along the whole cut, so a part of it lies on the same curve.
    const float aside = bend * share * (1 - share);
    points.push_back({std::lerp(from.x, to.x, share) + (to.y - from.y) * aside,
                      std::lerp(from.y, to.y, share) - (to.x - from.x) * aside});
  }
  blaze.stroke(points, radius);
}

// How much of a cut shows in each of its four frames.
constexpr struct {
  // The end reaches 1 in the second frame, and then the beginning follows it, so the cut sweeps
  // forward and vanishes from its start.
  float begin, end, radius;
} cutFrames[] = {{0, 0.6f, 1.8f}, {0, 1, 2.8f}, {0.25f, 1, 1.6f}, {0.65f, 1, 0.8f}};

// The game shows the first and the third kind at 70%, so larger pixels give them the size of the figures'.
Blaze blazeForHit(const Order& order) {
  return blazeFor(order, order.number(0) == 2 ? 4 : 6);
}

// A star, a crossed cut or a ring.
Pixmap paintHit(const Order& order) {
  Blaze blaze = blazeForHit(order);
  const int kind = order.number(0), frame = frameOf(order);
  if (kind == 1) {
    // An inner distance of 0 gives a full star for two frames; then its middle opens while the
    // rays grow thin. The lists have one entry for each of four frames.
    constexpr float inner[] = {0, 0, 5, 8.5f}, outer[] = {6, 10, 10, 10}, radius[] = {2.6f, 3, 1.5f, 0.8f};
    blaze.rays(blaze.middle(), 8, 0.2f, inner[frame], outer[frame], radius[frame]);
    return blaze.coloured("fire");
  }
  if (kind == 2) {
    const auto& now = cutFrames[frame];
    cut(blaze, {3, 2}, {25, 27}, 0.4f, now.begin, now.end, now.radius);
    // The second cut runs one frame behind the first and takes the row before, which the first
    // frame does not have.
    if (frame > 0) {
      const auto& late = cutFrames[frame - 1];
      cut(blaze, {26, 4}, {3, 25}, 0.3f, late.begin, late.end, late.radius * 0.8f);
    }
    return blaze.coloured("blue");
  }
  // At first the ring is thicker than it is wide, half of 5 against a radius of 1.5, so it shows
  // as a filled spot. Then it widens and thins.
  constexpr float radius[] = {1.5f, 5, 7.5f, 9}, thickness[] = {5, 3.6f, 2, 0.9f};
  blaze.ring(blaze.middle(), radius[frame], thickness[frame]);
  return blaze.coloured("gold");
}

// Splinters that fly from a hit.
Pixmap paintSplinters(const Order& order) {
  Blaze blaze = blazeForHit(order);
  const int frame = frameOf(order), count = 4 + order.number(0);
  // The splinters fly out from 0.22 to 0.43 of the width over frames 0 to 3.
  const float distance = blaze.width() * (0.22f + 0.07f * frame);
  for (int i = 0; i < count; ++i) {
    const float angle = 0.6f + fullTurn * i / count;
    const Point place = blaze.middle().moved(angle, distance);
    if (frame == 1 || frame == 2) {
      blaze.sign("glint", place);
    } else {
      // A radius below 1 has an even heat of 0.7, so this is a plain dot.
      blaze.streak(place, place.moved(angle, 0.5f), 0.7f, 0.7f);
    }
  }
  return blaze.coloured("white");
}

Pixmap paintLightning(const Order& order) {
  Blaze blaze = blazeFor(order);
  const int frame = frameOf(order);
  const Point ground{blaze.middle().x, blaze.height() - 5.0f};
  // Offsets from the point that is struck, from the top of the bolt down to the ground itself.
  constexpr Point bends[] = {{5, -40}, {-3, -28}, {4, -25}, {-4, -13}, {3, -11}, {0, 0}};
  constexpr float radius[] = {1.2f, 2.8f, 1.7f, 0.6f};
  // The third frame mirrors the bolt, which makes it flicker.
  const float side = frame == 2 ? -1 : 1;
  const auto bend = [&](size_t i) { return Point{ground.x + bends[i].x * side, ground.y + bends[i].y}; };
  // The last frame leaves out the two upper pieces, so the bolt dies away from the sky down.
  for (size_t i = frame == 3 ? 3 : 1; i < std::size(bends); ++i)
    blaze.streak(bend(i - 1), bend(i), i == 1 ? 0.6f : radius[frame], radius[frame]);
  if (frame > 0) blaze.ring(ground, 3 + 3.5f * frame, 4.0f - frame, 3.5f);
  for (const float away : {-1, 1}) {
    if (frame > 0)
      blaze.sign(frame < 3 ? "bolt" : "glint", {ground.x + away * (6 + 2 * frame), 37.0f - 5 * frame});
  }
  return blaze.coloured("gold");
}

// Three parallel cuts, each 8 columns to the right of the one before and 5 rows higher. The pixels
// are of size 1 here, so the coordinates are finer than in the other blows.
Pixmap paintClaws(const Order& order) {
  Blaze blaze = blazeFor(order, 1);
  const auto& now = cutFrames[frameOf(order)];
  for (const float claw : {-1, 0, 1})
    cut(blaze, {14 + 8 * claw, 14 - 5 * claw}, {44 + 8 * claw, 52 - 5 * claw}, 0.35f, now.begin, now.end,
        now.radius);
  return blaze.coloured("blue");
}

// It appears, draws back, and comes down in the 11th frame.
Pixmap paintGavel(const Order& order) {
  // One row for each frame: where the head is, how far the gavel is turned, and which share of its
  // pixels shows, all of them unless the row says otherwise.
  constexpr struct {
    Point head;
    float angle;
    float presence = 1;
  } swing[] = {{{38, 26}, -0.7f, 0.25f}, {{38, 25}, -0.7f, 0.6f}, {{38, 24}, -0.7f},
               {{36, 22}, -0.9f},        {{32, 20}, -1.15f},      {{28, 18}, -1.4f},
               {{25, 17}, -1.57f},       {{24, 16}, -1.57f},      {{26, 17}, -1.57f},
               {{36, 36}, -0.7f},        {{32, 66}, 0},           {{32, 62}, -0.12f, 0.6f}};
  // This is the index of the row with angle 0. It has to move along when rows are added or removed
  // before it.
  constexpr int landing = 10;
  constexpr Point headInShape{28, 12};
  const int frame = frameOf(order);
  const auto& now = swing[frame];

  Blaze blaze = blazeFor(order);
  if (frame < landing - 1) {
    for (int i = 0; i < 3; ++i)
      blaze.sign((frame + i) % 2 ? "twinkle" : "glint", now.head.moved(0.4f * frame + fullTurn * i / 3, 19));
  }
  // In the fall and the landing, three cuts trail from the head's place in the frame before to its
  // present one.
  if (frame == landing - 1 || frame == landing) {
    for (const float aside : {-6, 1, 8})
      cut(blaze, {swing[frame - 1].head.x + aside - 4, now.head.y - 34}, {now.head.x + aside, now.head.y - 6},
          0.3f, 0, 1, 1.6f);
  }
  if (frame >= landing) {
    // The age is 0 at the landing and 1 in the frame after, in which the ring grows from 20 to 29
    // and thins from 4 to 2.
    const float age = frame - landing;
    blaze.ring({32, 83}, 20 + 9 * age, 4 - 2 * age, 5);
    blaze.rays({32, 74}, 14, 0.22f, 14 + 10 * age, 30, 2.2f - age);
  }

  const Pixmap lying = Shape::named("fx_gavel").lit(Shape::palette("fx_gavel"));
  Pixmap gavel(blaze.width(), blaze.height());
  // Each pixel of the picture looks up its source in the lying shape, turned back by the angle, so
  // the turn leaves no holes. At the landing the angle is 0, and the pixel at 32, 66 reads the
  // head at 28, 12.
  for (int y = 0; y < gavel.height(); ++y) {
    for (int x = 0; x < gavel.width(); ++x) {
      const Point source =
          headInShape.moved(-now.angle, x - now.head.x).moved(fullTurn / 4 - now.angle, y - now.head.y);
      gavel.set(x, y, lying.at(std::lround(source.x), std::lround(source.y)));
    }
  }
  // The outline comes before the dithering, so that it fades with the gavel and does not surround
  // each single pixel that is left.
  gavel.outline();
  Pixmap picture = blaze.coloured("gold");
  for (int y = 0; y < gavel.height(); ++y) {
    for (int x = 0; x < gavel.width(); ++x) {
      if (dithered(x, y, now.presence)) picture.blend(x, y, gavel.at(x, y));
    }
  }
  return picture;
}

const Painter painters[] = {{"hit", paintHit},
                            {"splinters", paintSplinters},
                            {"lightning", paintLightning},
                            {"claws", paintClaws},
                            {"gavel", paintGavel}};

}  // namespace

}  // namespace effects
