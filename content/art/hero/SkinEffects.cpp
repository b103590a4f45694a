// What the premium skins and the buffed look add to the figure.

#include <numbers>

#include "base/Painter.h"
#include "hero/Figure.h"

namespace hero {
namespace {

constexpr Ink flash = 0xFFFFFF;
// An aura's picture is larger than the figure's by this much on each side.
constexpr Point margin{15, 15};

// One turn is a full circle. It starts at the right and runs clockwise, as rows grow downwards:
// 0.25 is straight below the middle.
Point around(float turns, float radius) {
  const float angle = turns * 2 * std::numbers::pi_v<float>;
  return middle + Point{static_cast<int>(std::lround(radius * std::cos(angle))),
                        static_cast<int>(std::lround(radius * std::sin(angle)))};
}

// --- Strikes. The age runs from 0 to 1.

void crossedCuts(Pixmap& picture, float age, Ink ink) {
  constexpr int reach = 18;
  for (const int slope : {1, -1}) {
    // The second cut trails the first by 0.45. At age 0 they reach 0.7 and 0.25 of their length;
    // by age 1 the tail, 1.7 behind, has passed the end and both are gone.
    const float progress = 2.2f * age + (slope > 0 ? 0.7f : 0.25f);
    for (int step = -reach; step <= reach; ++step) {
      const float along = (step + reach) / (2.0f * reach);
      if (along > progress || along < progress - 1.7f) continue;
      // Zero at both ends and widest halfway: 3 at age 0, a bar of 7 pixels with a white core of
      // 3. It thins to nothing as the age reaches 1.
      const int width = std::lround((1 - age) * 12 * along * (1 - along));
      picture.box(middle.x + step - width, middle.y + slope * step, 2 * width + 1, 1, ink);
      picture.box(middle.x + step - width / 2, middle.y + slope * step, width, 1, flash);
    }
  }
}

void shockwave(Pixmap& picture, float age, Ink ink) {
  // The root makes the ring spread fast at first, from radius 7 to 23, while its thickness shrinks
  // from 4.8 to 0.8.
  const float radius = 7 + 16 * std::sqrt(age), hole = radius - 4 * (1 - age) - 0.8f;
  picture.ellipse(middle.x, middle.y, radius, radius, ink);
  picture.ellipse(middle.x, middle.y, (radius + hole) / 2, (radius + hole) / 2, flash);
  // The hole is cleared after both discs, which leaves a ring with ink outside and white inside.
  picture.ellipse(middle.x, middle.y, hole, hole, {});
  for (int i = 0; i < 4; ++i) drawSparkle(picture, around(i / 4.0f + 0.125f, radius + 4), 2, ink);
}

void starburst(Pixmap& picture, float age, Ink ink) {
  constexpr int stars = 10;
  for (int i = 0; i < stars; ++i) {
    // Odd stars fly at the full radius and even ones at 0.65 of it, which makes two rings that
    // turn by a tenth of a circle.
    const Point at = around(static_cast<float>(i) / stars + 0.1f * age, (6 + 18 * age) * (i % 2 ? 1 : 0.65f));
    if (age < 0.7f) picture.box(at.x - 1, at.y - 1, 3, 3, ink);
    drawSparkle(picture, at, std::lround(4 - 3 * age), ink.shaded(1));
  }
}

void lightning(Pixmap& picture, float age, Ink ink) {
  // The age grows by a fifth each frame, so the zigzag flips sides from one frame to the next.
  const int jag = static_cast<int>(age * 5) % 2 ? -5 : 5;
  const std::vector<Point> corners = {{3, -28}, {-jag, -17}, {jag, -13}, {-jag, -2}, {jag, 1}, {0, 14}};
  // The bolt vanishes from the top: at ages 0.6, 0.8 and 1 it has lost 1, 2 and 4 of its five
  // segments.
  for (size_t i = 1 + static_cast<size_t>(age * age * 4); i < corners.size(); ++i) {
    const Point from = middle + corners[i - 1], to = middle + corners[i];
    // The outer lines at -1 and 2 come first, so the white core at 0 and 1 stays on top.
    for (const int x : {-1, 2, 0, 1})
      picture.line(from.x + x, from.y, to.x + x, to.y, x == 0 || x == 1 ? flash : ink);
  }
  // Turns from 0.5 to 1 are the upper half of a circle, so the sparks fly up from the bolt's lower
  // end.
  for (int i = 0; i < 5; ++i)
    drawSparkle(picture, around(0.5f + i / 8.0f, 4 + 12 * age) + Point{0, 14}, 1, ink);
}

void flames(Pixmap& picture, float age, Ink ink) {
  // All outer flames are painted before the first core, or a neighbour would cover a core.
  for (const int core : {0, 1}) {
    for (int i = -2; i <= 2; ++i) {
      const float width = (4.5f - std::abs(i)) * (1.15f - age) / (1 + core);
      // The middle tongue climbs 26 pixels over the strike, its neighbours 19 and the outermost
      // 12.
      const float y = middle.y + 12 - age * (26 - 7 * std::abs(i)) + 2 * core;
      for (float up = 0; up < 1; up += 0.1f) {
        picture.ellipse(middle.x + i * (5 + 3 * age) + std::sin(5 * up + 6 * age), y - 4 * width * up,
                        width * (1 - up), width * (1 - up), core ? ink.mixed(flash, 0.7f) : ink);
      }
    }
  }
}

// The lists of the line are the skin and the frame, of which there are six.
Pixmap paintStrike(const Order& order) {
  constexpr void (*strikes[])(Pixmap&, float, Ink) = {starburst, shockwave, crossedCuts, lightning, flames};
  constexpr float lastFrame = 5;
  const int number = order.number(0);
  Pixmap picture(side, side);
  // Frames 1 to 6 become ages 0 to 1. The five strikes repeat by skin number, so skins 1 and 6
  // both get the starburst.
  strikes[(number - 1) % std::size(strikes)](picture, (order.number(1) - 1) / lastFrame,
                                             skin(number).outfit.colours.gem);
  return picture;
}

// --- Auras

// Glints rise around a skin. The lists of the line are the skin, the motion and the frame.
Pixmap paintGlints(const Order& order) {
  const Pose pose = Pose::of(order.values.at(1), order.number(2));
  const Ink ink = skin(order.number(0)).outfit.colours.gem.shaded(1);
  constexpr Point starts[] = {{-1, 54}, {30, 40}, {2, 34}, {27, 26}, {-4, 44}};
  Pixmap picture(order.width, order.height);
  for (size_t i = 0; i < std::size(starts); ++i) {
    // Each glint is 0.375, or three frames, ahead of the one before it. Its rays are 0 at age 0
    // and 2 at age 0.5, so it is smallest when it drops back to its start.
    const float age = std::fmod(pose.phase + 0.375f * i, 1.0f);
    drawSparkle(picture, margin + starts[i] - Point{0, static_cast<int>(8 * age)},
                std::lround(2 - 4 * std::abs(age - 0.5f)), ink);
  }
  return picture;
}

// Streaks of speed behind the buffed look. The line's list is the frame.
Pixmap paintStreaks(const Order& order) {
  const Pose pose = Pose::of("walk", order.number(0));
  Pixmap picture(order.width, order.height);
  for (int i = 0; i < 5; ++i) {
    // Twice the phase repeats the streaks every four frames.
    const float age = std::fmod(2 * pose.phase + 0.4f * i, 1.0f);
    const int length = std::lround(9 - 6 * age);
    // The right end is at margin.x less ten times the age, whatever the length: columns 7 to 15 at
    // age 0, and 5 to 10 at age 0.5.
    picture.box(margin.x - length - std::lround(10 * age) + 1, margin.y + 28 + 6 * i, length, 1,
                i % 2 ? yellow : flash);
  }
  return picture;
}

const Painter strikePainter("hero_strike", paintStrike);
const Painter glintsPainter("hero_glints", paintGlints);
const Painter streaksPainter("hero_streaks", paintStreaks);

}  // namespace
}  // namespace hero
