/*
 * Colours of 8 bits a channel, without and with alpha. Both start as white, and Rgba as opaque,
 * which is the neutral value for tinting.
 */
#pragma once

#include <cstdint>

struct Rgb {
  uint8_t r = 255;
  uint8_t g = 255;
  uint8_t b = 255;

  constexpr Rgb() = default;
  constexpr Rgb(uint8_t r, uint8_t g, uint8_t b) : r(r), g(g), b(b) {}
  constexpr bool operator==(const Rgb&) const = default;

  // Only declared here, because the type is still incomplete inside its own body; the constexpr
  // definitions follow it.
  static const Rgb white, black, red, green, blue, yellow, grey;
};

inline constexpr Rgb Rgb::white{255, 255, 255};
inline constexpr Rgb Rgb::black{0, 0, 0};
inline constexpr Rgb Rgb::red{255, 0, 0};
inline constexpr Rgb Rgb::green{0, 255, 0};
inline constexpr Rgb Rgb::blue{0, 0, 255};
inline constexpr Rgb Rgb::yellow{255, 255, 0};
inline constexpr Rgb Rgb::grey{128, 128, 128};

struct Rgba {
  uint8_t r = 255;
  uint8_t g = 255;
  uint8_t b = 255;
  uint8_t a = 255;

  constexpr Rgba() = default;
  constexpr Rgba(uint8_t r, uint8_t g, uint8_t b, uint8_t a) : r(r), g(g), b(b), a(a) {}
  // Not explicit, so an Rgb can stand wherever an Rgba is expected and is then opaque.
  constexpr Rgba(Rgb color, uint8_t a = 255) : r(color.r), g(color.g), b(color.b), a(a) {}
  constexpr Rgb rgb() const { return {r, g, b}; }
  // Each tints the other; white changes nothing.
  constexpr Rgba operator*(Rgba other) const {
    const auto multiply = [](int left, int right) {
      // Adding 127 rounds to the nearest: 200 and 100 give 20127 / 255 = 78. With 255 the other
      // value comes back exactly.
      return static_cast<uint8_t>((left * right + 127) / 255);
    };
    return {multiply(r, other.r), multiply(g, other.g), multiply(b, other.b), multiply(a, other.a)};
  }
  constexpr bool operator==(const Rgba&) const = default;
};
