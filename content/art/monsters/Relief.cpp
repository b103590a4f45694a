/*
 * Builds the surface of one body part from balls, limbs and slabs, and tells how bright each pixel
 * is. Each form reaches the grid through melt, which sums slopes times their weights, and lightAt
 * divides by the summed weight to get the average tilt. So forms added to the same relief blend
 * where they overlap. melt also widens the bounds within which forEach looks.
 */
#include "monsters/Relief.h"

#include <map>

namespace monsters {

namespace {

// Without this margin single pixels would stick out of round forms, and thin ones would tear.
constexpr float rim = 0.4f;

// How a pixel lies to the outline of an area.
struct Inside {
  float depth = 1000;
  Slope toNearestEdge;
  // The ways to all edges, the near ones counting most.
  Slope toEdges;
  bool isInside = false;
};

Inside locate(float x, float y, const std::vector<Knot>& corners) {
  Inside found;
  for (size_t i = 0; i < corners.size(); ++i) {
    const Knot &from = corners[i], &to = corners[(i + 1) % corners.size()];
    const float alongX = to.x - from.x, alongY = to.y - from.y;
    const float length = std::hypot(alongX, alongY);
    // Two equal corners in a row would divide by zero below. If all corners coincide, depth stays
    // at 1000 and addSlab skips the pixel.
    if (length == 0) continue;
    // Counts the edges to the right of the point; an odd number means inside. Comparing with > at
    // both ends counts a shared corner once and rules out level edges, so alongY isn't 0 here.
    if ((from.y > y) != (to.y > y) && x < from.x + (y - from.y) / alongY * alongX)
      found.isInside = !found.isInside;
    // The nearest point of the edge, held between its ends: from (0, 0) to (10, 0), the point (3,
    // 4) has share 0.3 and distance 4.
    const float share =
        std::clamp(((x - from.x) * alongX + (y - from.y) * alongY) / (length * length), 0.0f, 1.0f);
    const float distance = std::hypot(from.x + share * alongX - x, from.y + share * alongY - y);
    const Slope outwards{alongY / length, -alongX / length};
    if (distance < found.depth) {
      found.depth = distance;
      found.toNearestEdge = outwards;
    }
    // Falls with the cube of the distance: an edge of length 8 weighs 1 at distance 1 and 0.125 at
    // distance 3. The + 1 keeps it finite on the edge itself.
    const float weight = length / ((distance + 1) * (distance + 1) * (distance + 1));
    found.toEdges.right += outwards.right * weight;
    found.toEdges.down += outwards.down * weight;
    found.toEdges.weight += weight;
  }
  return found;
}

bool runsClockwise(const std::vector<Knot>& corners) {
  float area = 0;
  for (size_t i = 0; i < corners.size(); ++i) {
    const Knot& next = corners[(i + 1) % corners.size()];
    // Twice the signed area. As y points down, a positive sum is clockwise on the screen: the
    // corners (0, 0), (10, 0), (10, 10), (0, 10) give 200.
    area += corners[i].x * next.y - next.x * corners[i].y;
  }
  return area > 0;
}

// Calls back with each pixel of a ball and its slope there.
template <class Visit>
void forBall(Knot middle, float radiusX, float radiusY, Visit visit) {
  // The lower bound keeps very thin forms visible: a radius of 0 becomes 0.62 and not just 0.4.
  radiusX = std::max(radiusX + rim, 0.62f);
  radiusY = std::max(radiusY + rim, 0.62f);
  for (int y = static_cast<int>(middle.y - radiusY); y <= middle.y + radiusY; ++y) {
    for (int x = static_cast<int>(middle.x - radiusX); x <= middle.x + radiusX; ++x) {
      const float right = (x - middle.x) / radiusX, down = (y - middle.y) / radiusY;
      // 1 in the middle and 0 at the rim. Times both radii it is the weight, so a large ball
      // outweighs a small one where they melt.
      const float height = 1 - right * right - down * down;
      if (height > 0) visit(x, y, Slope{right, down, height * radiusX * radiusY});
    }
  }
}

}  // namespace

void Relief::melt(int x, int y, Slope slope) {
  if (!contains(x, y)) return;
  const Slope old = at(x, y);
  set(x, y,
      {old.right + slope.right * slope.weight, old.down + slope.down * slope.weight,
       old.weight + slope.weight});
  _left = std::min(_left, x);
  _right = std::max(_right, x);
  _top = std::min(_top, y);
  _bottom = std::max(_bottom, y);
}

void Relief::addBall(Knot middle, float radiusX, float radiusY) {
  forBall(middle, radiusX, radiusY, [this](int x, int y, Slope slope) { melt(x, y, slope); });
}

void Relief::addLimb(const std::vector<Knot>& knots) {
  // A limb is a row of balls, of which each pixel shows the highest.
  std::map<std::pair<int, int>, Slope> surface;
  // Summing the overlapping balls would make a limb heavier the closer they lie. Keeping one slope
  // per pixel lets the limb melt into the relief once, as a single form.
  const auto keepHighest = [&](int x, int y, Slope slope) {
    Slope& highest = surface[{x, y}];
    if (slope.weight > highest.weight) highest = slope;
  };
  for (size_t i = 1; i < knots.size(); ++i) {
    const Knot &from = knots[i - 1], &to = knots[i];
    // The balls lie a quarter of the thinner radius apart, but at least half a pixel: radii 4 and
    // 8 at distance 10 give a stride of 1 and 11 steps. There is at least one step, so share is
    // defined even for equal knots.
    const float stride = std::max(0.5f, std::min(from.radius, to.radius) / 4);
    const int steps = 1 + static_cast<int>(std::hypot(to.x - from.x, to.y - from.y) / stride);
    for (int step = 0; step <= steps; ++step) {
      const float share = static_cast<float>(step) / steps;
      const float radius = std::lerp(from.radius, to.radius, share);
      forBall({std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)}, radius, radius, keepHighest);
    }
  }
  for (const auto& [pixel, slope] : surface) melt(pixel.first, pixel.second, slope);
}

void Relief::addSlab(const std::vector<Knot>& corners, bool hasFacets) {
  constexpr float facetTilt = 0.7f, widestFacet = 4.5f;
  // locate's outward slopes point inwards if the corners run the other way round, so the sign
  // turns them back. There must be at least one corner for the bounds below.
  const float side = runsClockwise(corners) ? 1 : -1;
  const auto [left, right] = std::ranges::minmax(corners, {}, &Knot::x);
  const auto [top, bottom] = std::ranges::minmax(corners, {}, &Knot::y);
  for (int y = static_cast<int>(top.y); y <= bottom.y + rim; ++y) {
    for (int x = static_cast<int>(left.x); x <= right.x + rim; ++x) {
      const Inside pixel = locate(x, y, corners);
      if (!pixel.isInside && pixel.depth > rim) continue;
      const Slope way = hasFacets ? pixel.toNearestEdge : pixel.toEdges;
      const float facet = pixel.depth < widestFacet ? facetTilt : 0;
      // Facets tilt evenly up to 4.5 pixels from the nearest edge and are flat further in. A
      // cushion takes the weighted mean of all edges, which cancel out towards the middle, so it
      // flattens there gradually.
      const float tilt = side * (hasFacets ? facet : 0.95f / way.weight);
      // The weight is at least 1, so that covers holds even on the edge, and it grows inwards.
      melt(x, y, {way.right * tilt, way.down * tilt, 1 + pixel.depth * pixel.depth});
    }
  }
}

float Relief::lightAt(int x, int y) const {
  // Only for covered pixels, as the weight is 0 elsewhere.
  const Slope sum = at(x, y);
  const float right = sum.right / sum.weight, down = sum.down / sum.weight;
  const float front = std::sqrt(std::max(0.0f, 1 - right * right - down * down));
  // The light comes from the upper right and the front. A flat surface gets 0.62, and one tilted
  // by (0.42, -0.66) nearly 1.
  return 0.42f * right - 0.66f * down + 0.62f * front;
}

std::vector<Knot> curveThrough(const std::vector<Knot>& knots, bool isClosed) {
  constexpr int knotsPerSpan = 5;
  const int count = static_cast<int>(knots.size());
  const auto knot = [&](int i) {
    // A closed curve wraps around, an open one repeats its end knots as the missing neighbours.
    return knots[isClosed ? (i + count) % count : std::clamp(i, 0, count - 1)];
  };
  std::vector<Knot> curve;
  for (int i = 0; i < (isClosed ? count : count - 1); ++i) {
    for (int step = 0; step < knotsPerSpan; ++step) {
      const float t = static_cast<float>(step) / knotsPerSpan;
      // A Catmull-Rom spline.
      const auto between = [&](float Knot::*value) {
        const float a = knot(i - 1).*value, b = knot(i).*value, c = knot(i + 1).*value,
                    d = knot(i + 2).*value;
        // At t = 0 this is b, so the curve meets each given knot.
        return b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2;
      };
      curve.push_back({between(&Knot::x), between(&Knot::y), between(&Knot::radius)});
    }
  }
  // The last span stops at t = 0.8, so the end is added here: 4 open knots give 3 * 5 + 1 = 16,
  // while 4 closed ones give 20. An open curve needs at least one knot.
  if (!isClosed) curve.push_back(knots.back());
  return curve;
}

}  // namespace monsters
