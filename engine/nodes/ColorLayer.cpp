/*
 * Fills its rectangle with one colour. The shorter init forms pass on to the longest, which splits
 * the colour into the node's colour and opacity; draw uses what the canvas holds as colour.
 */
#include "engine/nodes/ColorLayer.h"

#include "engine/app/View.h"
#include "engine/draw/Canvas.h"

ColorLayer* ColorLayer::create(Rgba color) {
  return make<ColorLayer>(color);
}

ColorLayer* ColorLayer::create(Rgba color, Size size) {
  return make<ColorLayer>(color, size);
}

bool ColorLayer::init() {
  return init(Rgba(0, 0, 0, 0));
}

bool ColorLayer::init(Rgba color) {
  return init(color, View::windowSize());
}

bool ColorLayer::init(Rgba color, Size size) {
  if (!Layer::init()) return false;
  setColor(color.rgb());
  setOpacity(color.a);
  setContentSize(size);
  return true;
}

void ColorLayer::draw(Canvas& canvas) {
  canvas.fill(Rect({0, 0}, contentSize()), canvas.color());
}
