#pragma once

#include "engine/nodes/Node.h"

class Sprite;

// A picture revealed from left to right. Children are not cut.
class ProgressBar : public Node {
 public:
  ProgressBar();
  ~ProgressBar() override;

  static ProgressBar* create(Sprite* picture);
  static ProgressBar* create(const std::string& path);
  bool init() override;
  virtual bool init(Sprite* picture);

  // 0 to 100; what lies outside is clamped and NaN is 0.
  float percent() const { return _percent; }
  void setPercent(float percent);
  Sprite* picture() const { return _picture; }
  void setPicture(Sprite* picture);

  void draw(Canvas& canvas) override;

 private:
  RefPtr<Sprite> _picture;
  float _percent = 0;
};
