#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Geometry.h"

struct Vertex;

// What pictures are drawn to: a window, a picture in memory, or nothing. Pixels have their origin at
// the top left.
class ScreenDevice {
 public:
  ScreenDevice();
  virtual ~ScreenDevice();
  ScreenDevice(const ScreenDevice&) = delete;
  // The newest one; null where nothing is drawn.
  static ScreenDevice* current();
  // How many there were so far; textures end with their screen.
  static int count();

  virtual Size size() const = 0;
  virtual void setSize(Size pixels) = 0;
  // Feeds Input, View and Application; false when the window was closed.
  virtual bool pollEvents() = 0;
  // False while its window is minimised or on another workspace. Then the game runs on, undrawn and silent.
  virtual bool isSeen() const { return true; }

  virtual void beginFrame() = 0;
  virtual void endFrame() = 0;
  // Four vertices a quad, clockwise from the top left; texture 0 fills with the colours alone.
  virtual void quads(uintptr_t texture, const Vertex* vertices, int count, bool additive) = 0;
  // An empty rectangle ends clipping.
  virtual void clip(Rect pixels) = 0;

  // Rows from the top, four bytes a pixel: red, green, blue, alpha. 0 when it fails.
  virtual uintptr_t makeTexture(int width, int height, const void* pixels) = 0;
  virtual void updateTexture(uintptr_t texture, int x, int y, int width, int height, const void* pixels) = 0;
  virtual void setPixelated(uintptr_t texture, bool on) = 0;
  virtual void destroyTexture(uintptr_t texture) = 0;

  // A texture to draw into, and whether drawing goes there (0: back to the screen).
  virtual uintptr_t makeTarget(int width, int height) = 0;
  virtual void drawInto(uintptr_t target) = 0;
  // Writes the target, or the screen for 0, as a PNG file.
  virtual bool savePicture(uintptr_t target, const std::string& path) = 0;

  // Puts a text on the desktop's clipboard.
  virtual void copyText(const std::string&) {}
  // Shows a notification on the desktop, if that has any.
  virtual void notify(const std::string& /*title*/, const std::string& /*text*/) {}
};
