#pragma once

#include <algorithm>
#include <cmath>

// Points and sizes are in design points: origin at the bottom left, y up.
struct Vec2 {
  float x = 0;
  float y = 0;

  constexpr Vec2() = default;
  constexpr Vec2(float x, float y) : x(x), y(y) {}

  constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
  constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
  constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
  constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
  constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
  constexpr bool operator==(const Vec2&) const = default;
  float length() const { return std::hypot(x, y); }
};

struct Size {
  float width = 0;
  float height = 0;

  constexpr Size() = default;
  constexpr Size(float width, float height) : width(width), height(height) {}

  constexpr Size operator+(Size other) const { return {width + other.width, height + other.height}; }
  constexpr Size operator*(float factor) const { return {width * factor, height * factor}; }
  constexpr bool operator==(const Size&) const = default;
};

struct Rect {
  float x = 0;
  float y = 0;
  float width = 0;
  float height = 0;

  constexpr Rect() = default;
  constexpr Rect(float x, float y, float width, float height) : x(x), y(y), width(width), height(height) {}
  constexpr Rect(Vec2 origin, Size size) : Rect(origin.x, origin.y, size.width, size.height) {}

  constexpr Vec2 origin() const { return {x, y}; }
  constexpr Size size() const { return {width, height}; }
  constexpr float right() const { return x + width; }
  constexpr float top() const { return y + height; }
  constexpr bool isEmpty() const { return width <= 0 || height <= 0; }
  // The edges belong to the rectangle.
  constexpr bool contains(Vec2 point) const {
    return point.x >= x && point.x <= right() && point.y >= y && point.y <= top();
  }
  // The whole of the other one.
  constexpr bool contains(Rect other) const {
    return other.x >= x && other.right() <= right() && other.y >= y && other.top() <= top();
  }
  constexpr Rect intersection(Rect other) const {
    const float left = std::max(x, other.x);
    const float low = std::max(y, other.y);
    return {left, low, std::max(0.0f, std::min(right(), other.right()) - left),
            std::max(0.0f, std::min(top(), other.top()) - low)};
  }
  constexpr bool operator==(const Rect&) const = default;
};

// Maps points of one space to another: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Transform {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  constexpr Vec2 apply(Vec2 point) const {
    return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty};
  }
  // The transform that applies `inner` first, then this one.
  constexpr Transform operator*(const Transform& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
  }
  // The way back; everything maps to (0, 0) where a scale of 0 leaves no way.
  Transform inverse() const;
  // The upright rectangle around the mapped one.
  Rect apply(Rect rect) const;
};
