/*
 * Builds pictures of light in two stages. The drawing methods first put heat into the plane:
 * streaks and rings give fill a function that measures how far a pixel is from the form, and
 * strokes and rays are made of streaks. Signs copy the digits of a named shape as heat. Only at
 * the end does coloured turn the heat into four shades of a ramp, leaving pixels without heat
 * empty.
 */
#include "effects/Blaze.h"

#include "base/Shape.h"

namespace effects {

namespace {

constexpr int shades = 4;

// Full in the core of a form of that radius and nothing outside. A thin form has no room for a dark rim.
float heatWithin(float distance, float radius) {
  // This also catches a radius of zero or less, so a caller may let a form shrink to nothing, and
  // the division below is never by zero.
  if (distance >= radius) return 0;
  return radius < 1 ? 0.7f : std::min(1.0f, 1.25f * (1 - distance / radius) + 0.12f);
}

}  // namespace

void Blaze::streak(Point from, Point to, float fromRadius, float toRadius) {
  const float right = to.x - from.x, down = to.y - from.y;
  const float squaredLength = std::max(right * right + down * down, 0.01f);
  fill([&](float x, float y) {
    const float share = std::clamp(((x - from.x) * right + (y - from.y) * down) / squaredLength, 0.0f, 1.0f);
    return heatWithin(std::hypot(x - from.x - right * share, y - from.y - down * share),
                      std::lerp(fromRadius, toRadius, share));
  });
}

void Blaze::stroke(const std::vector<Point>& points, float radius) {
  const auto radiusAt = [&](size_t i) {
    // Half a turn of the sine gives radius 0.5 at both ends and the full radius halfway.
    return std::lerp(0.5f, radius, std::sin(fullTurn / 2 * i / (points.size() - 1)));
  };
  for (size_t i = 1; i < points.size(); ++i) streak(points[i - 1], points[i], radiusAt(i - 1), radiusAt(i));
}

void Blaze::rays(Point around, int count, float angle, float inner, float outer, float radius) {
  for (int i = 0; i < count; ++i) {
    const float direction = angle + fullTurn * i / count, length = i % 2 ? 0.72f : 1;
    streak(around.moved(direction, inner * length), around.moved(direction, outer * length), radius, 0.5f);
  }
}

void Blaze::ring(Point around, float radius, float thickness, float flatness) {
  fill([&](float x, float y) {
    const float right = x - around.x, down = (y - around.y) * flatness;
    const float distance = std::max(std::hypot(right, down), 0.01f);
    // Keeps the flat sides as thick as the round ones.
    const float steepness = std::max(std::hypot(right, down * flatness) / distance, 1.0f);
    return heatWithin(std::abs(distance - radius) / steepness, thickness / 2);
  });
}

void Blaze::sign(const std::string& name, Point place) {
  const Shape& shape = Shape::named("fx_" + name);
  const int left = std::lround(place.x) - shape.width() / 2, top = std::lround(place.y) - shape.height() / 2;
  for (int y = 0; y < shape.height(); ++y) {
    for (int x = 0; x < shape.width(); ++x) {
      // The half puts each digit in the middle of its shade: 0 becomes 0.125, which is still more
      // than no heat, and 3 becomes 0.875. Coloured turns them back into 0 and 3.
      if (shape.at(x, y)) set(left + x, top + y, (shape.at(x, y) - '0' + 0.5f) / shades);
    }
  }
}

Pixmap Blaze::coloured(const std::string& ramp) const {
  const Palette& colours = Shape::palette("fx_" + ramp);
  Pixmap picture(width(), height());
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) {
      // Full heat would give 4, one past the last shade.
      const int shade = std::min(static_cast<int>(at(x, y) * shades), shades - 1);
      if (at(x, y) > 0) picture.set(x, y, colours.at(static_cast<char>('0' + shade)));
    }
  }
  return picture;
}

}  // namespace effects
