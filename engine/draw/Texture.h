#pragma once

#include <cstdint>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

// A picture on the device. Everybody who shows the same file shares it.
class Texture : public Ref {
 public:
  const Size& size() const { return _size; }
  // The smallest rectangle around all that is not transparent, in pixels from the top left corner. Where
  // nothing is drawn, it is the whole picture.
  const Rect& paintedPart() const { return _paintedPart; }
  void setPaintedPart(const Rect& pixels) { _paintedPart = pixels; }
  // Where a part of it lies, from pixels to fractions of the whole.
  Rect fractions(const Rect& pixels) const {
    return {pixels.x / _size.width, pixels.y / _size.height, pixels.width / _size.width,
            pixels.height / _size.height};
  }
  // Nearest neighbour with clamped edges, for pixel art; linear at first. Counts for every user.
  void setPixelated(bool on);
  bool isPixelated() const { return _pixelated; }
  // The device's own handle; 0 where nothing is drawn.
  uintptr_t handle() const { return _handle; }

  Texture(Size size, uintptr_t handle) : _size(size), _paintedPart({}, size), _handle(handle) {}
  ~Texture() override;

 private:
  Size _size;
  Rect _paintedPart;
  uintptr_t _handle;
  bool _pixelated = false;
};
