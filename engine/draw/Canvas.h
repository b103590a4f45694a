#pragma once

#include <array>
#include <cstdint>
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
  explicit Canvas(ScreenDevice& device) : _device(device) { setView({}); }

  // The view turns design points into the target's pixels. What lies outside the target is left out; without
  // a size all is drawn.
  void setView(const Transform& view, Size target = {});

  // Set by the node that draws, for its own picture.
  void setSpace(const Transform& nodeToWorld, Rgba color);
  Rgba color() const { return _color; }

  // A picture's part, given in fractions of the texture with v down, on a rectangle of the node.
  // A null texture fills with the colour alone.
  void quad(const Texture* texture, const Rect& target, const Rect& part, Rgba color, bool additive = false);
  void quad(const Texture* texture, const Rect& target, const Rect& part) {
    quad(texture, target, part, _color);
  }
  // The same for a letter, which stands on whole pixels where nothing turns it, so that it is sharp.
  void letter(const Texture* texture, const Rect& target, const Rect& part, Rgba color);
  void fill(const Rect& target, Rgba color) { quad(nullptr, target, {0, 0, 1, 1}, color); }

  // Rectangles in world points, each cut to the one before.
  void pushClip(const Rect& world) { pushPixelClip(_view.apply(world)); }
  // A rectangle of the node that draws.
  void pushNodeClip(const Rect& target) { pushPixelClip(_toTarget.apply(target)); }
  void popClip();

  void flush();

 private:
  using Corners = std::array<Vec2, 4>;  // clockwise from the top left
  Corners corners(const Rect& target) const;
  void pushPixelClip(const Rect& pixels);
  bool isSeen(const Corners& corners) const;
  void push(const Texture* texture, const Corners& corners, const Rect& part, Rgba color, bool additive);

  ScreenDevice& _device;
  Transform _view;
  Transform _toTarget;
  Rgba _color;
  uintptr_t _texture = 0;
  bool _additive = false;
  std::vector<Vertex> _vertices;  // as many as a frame ever needed at once
  size_t _count = 0;
  Rect _seen;  // what pictures can be seen in, in pixels
  std::vector<Rect> _outerClips;
};
