/*
 * Stands between the engine and a real screen device, passes calls on to it and can keep the quads
 * of a frame. Two switches work apart from each other: record decides whether quads are kept,
 * draws whether frames, quads and clips reach the device. Textures and targets are passed on in
 * either case, so the handles that the engine holds are real ones. After one recorded frame,
 * replay draws the same quads without the engine.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/device/ScreenDevice.h"
#include "engine/draw/Canvas.h"

// Draws on another screen, and remembers what it was given.
class Recorder : public ScreenDevice {
 public:
  explicit Recorder(std::unique_ptr<ScreenDevice> screen) : _screen(std::move(screen)) {}

  // What the frame drew, without anything around it.
  void replay() {
    // Goes to the device itself, so it draws even when draws is off and adds nothing to the
    // recording.
    _screen->beginFrame();
    for (const Call& call : _calls)
      _screen->quads(call.texture, call.vertices.data(), static_cast<int>(call.vertices.size()),
                     call.additive);
    _screen->endFrame();
  }
  // Starting drops the earlier calls, while stopping keeps them for replay.
  void record(bool on) {
    _records = on;
    if (on) _calls.clear();
  }

  Size size() const override { return _screen->size(); }
  void setSize(Size pixels) override { _screen->setSize(pixels); }
  bool pollEvents() override { return _screen->pollEvents(); }
  void beginFrame() override {
    if (draws) _screen->beginFrame();
  }
  void endFrame() override {
    if (draws) _screen->endFrame();
  }
  void quads(uintptr_t texture, const Vertex* vertices, int count, bool additive) override {
    // The vertices are copied, as the caller's array need not outlast the call. This comes before
    // the check of draws, so a frame that isn't drawn can be recorded too.
    if (_records) _calls.push_back({texture, {vertices, vertices + count}, additive});
    if (draws) _screen->quads(texture, vertices, count, additive);
  }
  // Clips are not recorded, so a replay draws its quads without them.
  void clip(Rect pixels) override {
    if (draws) _screen->clip(pixels);
  }
  uintptr_t makeTexture(int width, int height, const void* pixels) override {
    return _screen->makeTexture(width, height, pixels);
  }
  void updateTexture(uintptr_t texture, int x, int y, int width, int height, const void* pixels) override {
    _screen->updateTexture(texture, x, y, width, height, pixels);
  }
  void setPixelated(uintptr_t texture, bool on) override { _screen->setPixelated(texture, on); }
  void destroyTexture(uintptr_t texture) override { _screen->destroyTexture(texture); }
  uintptr_t makeTarget(int width, int height) override { return _screen->makeTarget(width, height); }
  void drawInto(uintptr_t target) override { _screen->drawInto(target); }
  bool savePicture(uintptr_t target, const std::string& path) override {
    return _screen->savePicture(target, path);
  }

  bool draws = true;

 private:
  // Holds only the handle of the texture, which therefore has to exist still when the call is
  // replayed.
  struct Call {
    uintptr_t texture;
    std::vector<Vertex> vertices;
    bool additive;
  };
  std::unique_ptr<ScreenDevice> _screen;
  std::vector<Call> _calls;
  bool _records = false;
};
