#pragma once

#include <cstdint>

#include "engine/base/Geometry.h"

// What the window asks for before it is made.
struct SurfaceRequest {
  int red = 8, green = 8, blue = 8, alpha = 8;
  int depth = 24;
  int stencil = 8;
  int samples = 0;
};

// The game derives from it and creates one object; creating another replaces the first.
class Application {
 public:
  Application();
  virtual ~Application();
  // Null before the game created one.
  static Application* current();

  virtual void requestSurface(SurfaceRequest&) {}
  // False ends the program.
  virtual bool onLaunch() = 0;
  // The program is about to end.
  virtual void onBackground() {}
  // The clock has jumped by so many seconds between two frames, as it does when the computer sleeps or the
  // program was stopped. Negative when it was set back.
  virtual void onClockJump(int64_t /*seconds*/) {}
  virtual void onSizeChanged(Size /*pixels*/) {}
};
