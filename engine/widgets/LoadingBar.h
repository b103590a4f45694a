/*
 * A touchable widget around a progress bar, which holds the percentage itself, so that there is no
 * second copy to keep in step.
 */
#pragma once

#include "engine/widgets/Widget.h"

class ProgressBar;

// A bar widget that fills from the left.
class LoadingBar : public Widget {
 public:
  LoadingBar();
  ~LoadingBar() override;

  static LoadingBar* create(const std::string& path, float percent = 0);
  bool init() override;
  virtual bool init(const std::string& path, float percent);

  float percent() const;
  void setPercent(float percent);

  void draw(Canvas& canvas) override;

 private:
  RefPtr<ProgressBar> _bar;
};
