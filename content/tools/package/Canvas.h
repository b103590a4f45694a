#pragma once

#include <string>
#include <vector>

struct SDL_Surface;

// Red, green, blue and opacity from 0 to 1; the first three are already multiplied by the last.
struct Colour {
  float r = 0, g = 0, b = 0, a = 0;

  Colour operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
  Colour operator+(const Colour& other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
  // Lighter above 1, darker below; as opaque as before.
  Colour lit(float factor) const;
};

Colour mix(const Colour& from, const Colour& to, float share);

// How one canvas is laid onto another.
struct Placement {
  float x = 0, y = 0;           // centre on the target
  float width = 0, height = 0;  // size there
  float turn = 0;               // clockwise, in full circles
  float opacity = 1;
  bool mirrored = false;
};

// A picture in memory.
class Canvas {
 public:
  Canvas(int width, int height) : _width(width), _height(height), _pixels(size_t(width) * height) {}

  // Takes the surface over.
  static Canvas from(SDL_Surface* surface);
  // Throws std::runtime_error when the file is no picture.
  static Canvas load(const std::string& path);

  int width() const { return _width; }
  int height() const { return _height; }
  Colour& at(int x, int y) { return _pixels[size_t(y) * _width + x]; }
  const Colour& at(int x, int y) const { return _pixels[size_t(y) * _width + x]; }

  void place(const Canvas& picture, const Placement& placement);
  // Lays the picture on with its top left corner there, enlarged or shrunk without a blur.
  void stamp(const Canvas& picture, int left, int top, float scale = 1, bool mirrored = false);
  // A copy without the empty margins.
  Canvas trimmed() const;
  // Turns the hues by a share of the colour circle.
  void turnHue(float share);
  // Colours the picture, keeping its light and shade.
  void tint(const Colour& colour);
  // Hard edges, few shades and a dark outline, as drawn by hand on a grid of blocks that many pixels wide.
  void makePixelArt(int block);
  // Writes a JPEG when the path ends so, else a PNG.
  bool save(const std::string& path) const;

 private:
  Colour sample(float x, float y) const;

  int _width, _height;
  std::vector<Colour> _pixels;
};
