#pragma once

#include "engine/nodes/Layer.h"

// A layer filled with one colour; the whole visible screen when no size is given. With (0, 0, 0, 0) a
// plain container.
class ColorLayer : public Layer {
 public:
  static ColorLayer* create(Rgba color = {0, 0, 0, 0});
  static ColorLayer* create(Rgba color, Size size);
  bool init() override;
  virtual bool init(Rgba color);
  virtual bool init(Rgba color, Size size);
  void draw(Canvas& canvas) override;
};
