/*
 * Draws progress as a bar with a text over it. showCount and showTime only build the text and
 * leave the bar to show, which sets both.
 */
#include "game/missions/MissionGauge.h"

#include <algorithm>

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/ui/Gauge.h"
#include "game/ui/Ui.h"

MissionGauge* MissionGauge::addTo(Node* box) {
  return ui::put(box, make<MissionGauge>(), {box->width() * 0.2f, 12}, {0, 0});
}

bool MissionGauge::init() {
  if (!Node::init()) return false;
  constexpr float scale = 1.8f;
  Sprite* background = Sprite::create("Assets/ui/prison/quest_gauge_bg.png");
  background->setScale(scale);
  // The size comes before the centring below, which goes by it.
  setContentSize(background->contentSize() * scale);
  ui::put(this, background, ui::middle(this));
  _bar = ui::addFill(background, "Assets/ui/prison/quest_gauge_c.png");
  _text = ui::put(this, ui::label("", {.size = 20}), ui::middle(this));
  return true;
}

void MissionGauge::showCount(int count, int target) {
  show(count, target, TovUtils::format("%d / %d", std::min(count, target), target));
}

void MissionGauge::showTime(int seconds, int target) {
  constexpr int hour = 3600;
  // The target alone decides on the hours, so both halves look alike: 75 of 3600 gives "00 : 01 :
  // 15 / 01 : 00 : 00".
  const auto clock = [target](int time) {
    const std::string hours = target < hour ? "" : TovUtils::format("%02d : ", time / hour);
    return hours + TovUtils::format("%02d : %02d", time % hour / 60, time % 60);
  };
  show(seconds, target, clock(std::min(seconds, target)) + " / " + clock(target));
}

void MissionGauge::show(int count, int target, const std::string& text) {
  // A target of 0 or less counts as done, which also avoids a division by zero.
  _bar->setPercent(target > 0 ? static_cast<float>(100.0 * count / target) : 100);
  _text->setString(text);
}
