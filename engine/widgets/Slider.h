#pragma once

#include "engine/widgets/Widget.h"

class ProgressBar;
class Sprite;

// A ball on a bar, to set a number from 0 to 100. The bar is filled up to the ball.
class Slider : public Widget {
 public:
  Slider();
  ~Slider() override;

  enum class Change { moving, released };

  static Slider* create(const std::string& bar, const std::string& progress, const std::string& ball);
  bool init() override;
  virtual bool init(const std::string& bar, const std::string& progress, const std::string& ball);

  int percent() const { return _percent; }
  // Moves the knob without calling the listener.
  void setPercent(int percent);
  void onChange(std::function<void(Slider*, Change)> callback) { _change = std::move(callback); }

  void draw(Canvas& canvas) override;

 protected:
  // The ball may stand out over the bar.
  bool hits(Vec2 worldPoint) const override;
  bool letsScroll() const override { return false; }
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  Rect ballRect() const;
  void follow(Touch* touch);
  void tell(Change change);

  RefPtr<Sprite> _bar, _ball;
  RefPtr<ProgressBar> _progress;
  std::function<void(Slider*, Change)> _change;
  int _percent = 0;
};
