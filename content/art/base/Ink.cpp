#include "base/Ink.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr Ink moonlight = 0xFFF4D0;
constexpr Ink night = 0x1A1032;

uint8_t toByte(float value) {
  return static_cast<uint8_t>(std::clamp(value + 0.5f, 0.0f, 255.0f));
}

}  // namespace

Ink Ink::mixed(Ink other, float share) const {
  Ink ink = *this;
  ink.r = toByte(r + (other.r - r) * share);
  ink.g = toByte(g + (other.g - g) * share);
  ink.b = toByte(b + (other.b - b) * share);
  return ink;
}

Ink Ink::shaded(float steps) const {
  // Mixing alone would turn every colour grey, so the colour is dimmed or brightened as well.
  Ink ink = *this;
  ink.r = toByte(r * std::pow(1.16f, steps));
  ink.g = toByte(g * std::pow(1.17f, steps));
  ink.b = toByte(b * std::pow(1.07f, steps));
  return ink.mixed(steps > 0 ? moonlight : night, 1 - std::pow(0.84f, std::abs(steps)));
}

Ink Ink::turned(float share) const {
  // The colour cube turns about its grey diagonal.
  const float angle = share * 2 * std::numbers::pi_v<float>;
  const float grey = (1 - std::cos(angle)) / 3, side = std::sin(angle) / std::sqrt(3.0f);
  const float own = std::cos(angle) + grey;
  Ink ink = *this;
  ink.r = toByte(r * own + g * (grey - side) + b * (grey + side));
  ink.g = toByte(r * (grey + side) + g * own + b * (grey - side));
  ink.b = toByte(r * (grey - side) + g * (grey + side) + b * own);
  return ink;
}
