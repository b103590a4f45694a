/*
 * Turns the horizontal position of a touch into a whole percentage and draws the bar, its filling
 * and the ball from it. The base widget handles each touch phase first; then follow() sets the
 * value on began and moved, and tells the listener only when it has changed. Ended and cancelled
 * leave the value alone and report a release.
 */
#include "engine/widgets/Slider.h"

#include "engine/input/Touch.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"

Slider::Slider() = default;

Slider::~Slider() = default;

Slider* Slider::create(const std::string& bar, const std::string& progress, const std::string& ball) {
  return make<Slider>(bar, progress, ball);
}

bool Slider::init() {
  return init("", "", "");
}

bool Slider::init(const std::string& bar, const std::string& progress, const std::string& ball) {
  if (!Widget::init()) return false;
  _bar = Sprite::create(bar);
  _progress = ProgressBar::create(progress);
  _ball = Sprite::create(ball);
  setContentSize(_bar->contentSize());
  setTouchEnabled(true);
  return true;
}

void Slider::setPercent(int percent) {
  _percent = std::clamp(percent, 0, 100);
  _progress->setPercent(static_cast<float>(_percent));
}

Rect Slider::ballRect() const {
  const Size ball = _ball->contentSize();
  // The centre runs over the full width, so half the ball stands out at either end. At 25 percent
  // of a width of 200, a ball 40 wide reaches from 30 to 70.
  const float centre = width() * static_cast<float>(_percent) / 100;
  return {centre - ball.width / 2, (height() - ball.height) / 2, ball.width, ball.height};
}

bool Slider::hits(Vec2 worldPoint) const {
  return Widget::hits(worldPoint) || ballRect().contains(toNode(worldPoint));
}

bool Slider::touchBegan(Touch* touch) {
  if (!Widget::touchBegan(touch)) return false;
  follow(touch);
  return true;
}

void Slider::touchMoved(Touch* touch) {
  Widget::touchMoved(touch);
  follow(touch);
}

void Slider::touchEnded(Touch* touch) {
  Widget::touchEnded(touch);
  tell(Change::released);
}

// The finger was taken away: what it has set stays.
void Slider::touchCancelled(Touch* touch) {
  Widget::touchCancelled(touch);
  tell(Change::released);
}

void Slider::follow(Touch* touch) {
  const int before = _percent;
  // On a width of 200, x = 50 gives 25, and x = 230 gives 115, which setPercent() cuts to 100.
  // Without a width there is nothing to divide by, and the value stays.
  if (width() > 0) setPercent(static_cast<int>(std::lround(toNode(touch->location()).x / width() * 100)));
  if (_percent != before) tell(Change::moving);
}

void Slider::tell(Change change) {
  const RefPtr<Node> keep(this);
  if (const auto callback = _change) callback(this, change);
}

void Slider::draw(Canvas& canvas) {
  drawPart(canvas, _bar, Rect({}, contentSize()));
  drawPart(canvas, _progress);
  drawPart(canvas, _ball, ballRect());
}
