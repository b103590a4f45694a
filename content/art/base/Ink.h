#pragma once

#include <cstdint>

// The colour of one pixel of the fight's art.
struct Ink {
  // Clear.
  constexpr Ink() = default;
  // As on the web, 0xE03C3C.
  constexpr Ink(uint32_t rgb, uint8_t opacity = 255)
      : r(rgb >> 16), g(rgb >> 8 & 255), b(rgb & 255), a(opacity) {}

  bool isClear() const { return a == 0; }
  // That many steps lighter, or darker below 0. As on the title, light is warm and shade is violet.
  Ink shaded(float steps) const;
  // That share of the way to the other colour.
  Ink mixed(Ink other, float share) const;
  // With its hue turned by a share of the colour circle.
  Ink turned(float share) const;

  uint8_t r = 0, g = 0, b = 0, a = 0;
};
