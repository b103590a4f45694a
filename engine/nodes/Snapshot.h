#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Node.h"

class Texture;

// An off-screen picture of a node or scene.
class Snapshot : public Ref {
 public:
  Snapshot();
  ~Snapshot() override;

  // Draws the node and all below it now, its bottom left corner at that of the picture.
  static Snapshot* create(Node* node, Size size);
  bool init(Node* node, Size size);

  // What was drawn, as a texture that Sprite::create takes.
  Texture* texture() const;
  // Writes a PNG file in the writable folder; `done` is called on a later frame with its full path, or
  // with "" when it could not be written.
  void save(const std::string& fileName, std::function<void(std::string path)> done);

 private:
  RefPtr<Texture> _texture;
};
