#include <numbers>

#include "hero/Figure.h"

namespace hero {
namespace {

constexpr int axis = side / 2;
// The pommel's pin and the hand, on the sheet on which a weapon is put together.
constexpr Point pommel{axis, side - 8}, grip{axis, pommel.y - 4};
constexpr float degree = std::numbers::pi_v<float> / 180;

int topOf(const Shape& upright) {
  for (int y = 0; y < pommel.y; ++y) {
    if (upright.at(axis, y)) return y;
  }
  return pommel.y;
}

Shape forged(const Weapon& weapon) {
  Shape upright = emptySheet();
  for (const std::string& piece : wordsOf(weapon.pieces))
    pin(upright, "arm_" + piece, {axis, topOf(upright)});
  return upright;
}

// A crescent behind the weapon's tip, which thins out towards where the swing began.
void drawSmear(Pixmap& picture, const Pose& pose, float reach, Ink ink) {
  const Point hand = pose.neck + pose.weaponHand;
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      const float age = (std::atan2(hand.y - y, x - hand.x) / degree - pose.weaponAngle) / pose.smear;
      const float depth = reach - std::hypot(x - hand.x, y - hand.y);
      const float width = reach * pose.smear / 170 * (1 - age);
      if (age < 0 || width < 1 || depth < 0 || depth > width) continue;
      picture.set(
          x, y,
          depth < 0.45f * width ? Ink(0xFFFFFF) : ink.mixed(0xFFFFFF, depth < 0.75f * width ? 0.6f : 0.1f));
    }
  }
}

// Glints wander along a legendary weapon, one on each side.
void drawSparkles(Pixmap& picture, const Pose& pose, float reach, Ink ink) {
  const Point hand = pose.neck + pose.weaponHand;
  for (const int edge : {-1, 1}) {
    const float age = std::fmod(pose.phase + (edge > 0 ? 0.75f : 0.25f), 1.0f);
    const float distance = reach * (0.55f + 0.45f * age), angle = (pose.weaponAngle + 26 * edge) * degree;
    const Point away{static_cast<int>(distance * std::cos(angle)),
                     static_cast<int>(-distance * std::sin(angle))};
    drawSparkle(picture, hand + away, age > 0.2f && age < 0.6f ? 2 : 1, ink);
  }
}

}  // namespace

void drawSparkle(Pixmap& picture, Point at, int rays, Ink ink) {
  picture.line(at.x - rays, at.y, at.x + rays, at.y, ink);
  picture.line(at.x, at.y - rays, at.x, at.y + rays, ink);
  picture.set(at.x, at.y, 0xFFFFFF);
}

Pixmap drawLooseWeapon(const Weapon& weapon, const Pose& pose) {
  const Shape upright = forged(weapon);
  const Point hand = pose.neck + pose.weaponHand;
  const float reach = grip.y - topOf(upright) + 2.5f;
  Pixmap picture(side, side);
  if (pose.smear > 0) drawSmear(picture, pose, reach, weapon.gem);
  if (weapon.sparkles) drawSparkles(picture, pose, reach, weapon.gem.shaded(2));
  picture.stamp(finished(pointed(upright, grip, pose.weaponAngle, hand), weapon.palette()), 0, 0);
  return picture;
}

Pixmap drawWeapon(const Weapon& weapon, const Pose& pose) {
  Pixmap picture = drawLooseWeapon(weapon, pose);
  const Point hand = pose.neck + pose.weaponHand;
  // It lies on top of the hand, so the fingers need a gap.
  picture.box(hand.x - 1, hand.y - 1, 3, 3, {});
  return picture;
}

}  // namespace hero
