/*
 * Draws a node tree once into an off-screen target and keeps the result as a texture, which can
 * then be saved. Without a screen or target the texture still exists, but with handle 0, and save
 * reports failure.
 */
#include "engine/nodes/Snapshot.h"

#include "engine/app/Engine.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"

Snapshot::Snapshot() = default;
Snapshot::~Snapshot() = default;

Snapshot* Snapshot::create(Node* node, Size size) {
  return make<Snapshot>(node, size);
}

bool Snapshot::init(Node* node, Size size) {
  ScreenDevice* screen = ScreenDevice::current();
  const uintptr_t target = screen ? screen->makeTarget(static_cast<int>(std::ceil(size.width)),
                                                       static_cast<int>(std::ceil(size.height)))
                                  : 0;
  _texture = RefPtr<Texture>::adopt(new Texture(size, target));
  if (!target) return true;

  screen->drawInto(target);
  Canvas canvas(*screen);
  // Pixels count from the top.
  const Transform upright{1, 0, 0, -1, 0, size.height};
  // The inverse takes the node's own place, scale and rotation out again. Then y is turned over:
  // at height 100 the bottom edge goes to 100.
  canvas.setView(upright * node->worldTransform().inverse());
  node->drawTree(canvas);
  // Must come before the target is switched back, so that all drawing lands in the picture.
  canvas.flush();
  screen->drawInto(0);
  return true;
}

Texture* Snapshot::texture() const {
  return _texture;
}

void Snapshot::save(const std::string& fileName, std::function<void(std::string path)> done) {
  std::string path = Files::writableFolder() + fileName;
  ScreenDevice* screen = ScreenDevice::current();
  const bool saved = screen && _texture->handle() && screen->savePicture(_texture->handle(), path);
  // The file is written even when nobody asks for the outcome.
  if (!done) return;
  if (!saved) path.clear();
  Engine::post([done = std::move(done), path = std::move(path)] { done(path); });
}
