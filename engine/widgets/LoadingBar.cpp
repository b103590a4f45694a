/*
 * Shows a percentage by handing it to a progress bar that it owns and draws itself, stretched over
 * the widget's current size.
 */
#include "engine/widgets/LoadingBar.h"

#include "engine/nodes/ProgressBar.h"

LoadingBar::LoadingBar() = default;

LoadingBar::~LoadingBar() = default;

LoadingBar* LoadingBar::create(const std::string& path, float percent) {
  return make<LoadingBar>(path, percent);
}

bool LoadingBar::init() {
  return init("", 0);
}

bool LoadingBar::init(const std::string& path, float percent) {
  if (!Widget::init()) return false;
  _bar = ProgressBar::create(path);
  // The bar must exist by now: percent(), setPercent() and draw() all use it without asking.
  setPercent(percent);
  setContentSize(_bar->contentSize());
  return true;
}

float LoadingBar::percent() const {
  return _bar->percent();
}

void LoadingBar::setPercent(float percent) {
  _bar->setPercent(percent);
}

void LoadingBar::draw(Canvas& canvas) {
  drawPart(canvas, _bar, Rect({}, contentSize()));
}
