#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

class ScreenDevice;
class Texture;

// One corner of a quad: where it stands on the target in pixels, and which point of the texture.
struct Vertex {
  Vec2 position;
  Rgba color;
  Vec2 texture;
};

// Collects the quads of a frame and hands them to the device, few calls for many quads: quads that
// follow each other with the same texture go together.
class Canvas {
 public:
  explicit Canvas(ScreenDevice& device) : _device(device) {}

  // From design points to the target's pixels.
  void setView(const Transform& view) { _view = view; }

  // Set by the node that draws, for its own picture.
  void setSpace(const Transform& nodeToWorld, Rgba color);
  Rgba color() const { return _color; }

  // A picture's part, given in fractions of the texture with v down, on a rectangle of the node.
  // A null texture fills with the colour alone.
  void quad(const Texture* texture, const Rect& target, const Rect& part, Rgba color, bool additive = false);
  void quad(const Texture* texture, const Rect& target, const Rect& part) {
    quad(texture, target, part, _color);
  }
  void fill(const Rect& target, Rgba color) { quad(nullptr, target, {0, 0, 1, 1}, color); }

  // Rectangles in world points, each cut to the one before.
  void pushClip(const Rect& world);
  void popClip();
  // Whether anything of the rectangle could be seen; what can't is better left out.
  bool isVisible(const Rect& target) const;

  void flush();

 private:
  ScreenDevice& _device;
  Transform _view;
  Transform _toTarget;
  Rgba _color;
  const Texture* _texture = nullptr;
  bool _additive = false;
  std::vector<Vertex> _vertices;
  std::vector<Rect> _clips;
};
