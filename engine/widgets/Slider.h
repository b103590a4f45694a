#pragma once

#include "engine/widgets/Widget.h"

class NineSlice;
class Sprite;

class Slider : public Widget {
 public:
  Slider();
  ~Slider() override;

  enum class Change { moving, released };

  static Slider* create(const std::string& bar, const std::string& progress, const std::string& ball);
  bool init() override;
  virtual bool init(const std::string& bar, const std::string& progress, const std::string& ball);

  // 0 to 100.
  int percent() const { return _percent; }
  void setPercent(int percent);
  void onChange(std::function<void(Slider*, Change)> callback) { _change = std::move(callback); }
  void setContentSize(const Size& size) override;

 protected:
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  void follow(Touch* touch);
  void layOut();

  RefPtr<NineSlice> _bar;
  RefPtr<Sprite> _progress, _ball;
  std::function<void(Slider*, Change)> _change;
  int _percent = 0;
};
