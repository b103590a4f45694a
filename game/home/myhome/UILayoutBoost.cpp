/*
 * Draws the strip for the boost that the rooms share: a bar with markers while some room still
 * takes videos, or a line of text once all are full. The frame is drawn once in init, while the
 * changing parts hang in a group that refresh empties and fills again. The strip keeps no count of
 * its own but asks Room, so its owner has to call refresh after a video or an upgrade.
 */
#include "game/home/myhome/UILayoutBoost.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/home/myhome/Room.h"
#include "game/ui/Gauge.h"
#include "game/ui/Ui.h"

namespace {
constexpr Rect boxMiddle{5, 30, 10, 10};
}

bool UILayoutBoost::init(Size size) {
  if (!Layout::init()) return false;
  setContentSize(size);
  setAnchor(0.5f, 0.5f);
  ui::put(this, NineSlice::create("Assets/ui_common/box_item.png", boxMiddle, size), ui::middle(this));
  // Must exist before refresh is called. It lies apart from the frame so that emptying it leaves
  // the frame standing.
  _content = ui::put(this, ui::group(size), {});
  refresh();
  return true;
}

void UILayoutBoost::refresh() {
  _content->removeAll();
  // One room that isn't full is enough for the bar. A room that is merely resting after a video
  // counts as well, since isFull doesn't look at the rest time.
  for (int number = 1; number <= Room::count; ++number) {
    if (!Room(number).isFull()) return drawProgress(Room::boostSteps());
  }
  drawLock();
}

void UILayoutBoost::drawLock() {
  const ui::Look look{.size = 20, .box = {width() - 30, height() - 5}, .horizontal = Align::start};
  ui::put(_content, ui::label(ui::text("t_ui_myhome_info"), look), ui::middle(this));
}

void UILayoutBoost::drawProgress(int steps) {
  const float middle = height() / 2;
  Sprite* film =
      ui::put(_content, Sprite::create("Assets/ui/myhome/homeboost_1.png"), {0, middle}, {0, 0.5f});
  Sprite* plate = ui::put(_content, Sprite::create("Assets/ui/myhome/homeboost_text_box.png"),
                          {width() - 66, middle}, {1, 0.5f});
  ui::put(plate, ui::label("+3min", {.color = {128, 255, 0}, .font = fonts::number}), ui::middle(plate));
  ui::put(_content, Sprite::create("Assets/ui/myhome/btn_ad_item3.png"), {width(), middle}, {1, 0.5f});

  Sprite* track =
      ui::put(_content, Sprite::create("Assets/ui/myhome/homeboost_Progress bar_1.png"), ui::middle(this));
  // Five markers have four gaps between them, so the first stands at the left end of the track and
  // the last at the right.
  constexpr float gaps = Room::videosPerBoost - 1;
  // The fill ends at the last lit marker: with 3 steps it covers (3 - 1) / 4, or 50 percent, and
  // the third marker stands at 2 / 4 of the width. Steps go no higher than 4, as the fifth video
  // sets them back to 0.
  ui::addFill(track, "Assets/ui/myhome/homeboost_Progress bar_2.png",
              static_cast<float>(steps - 1) / gaps * 100);
  for (int i = 0; i < Room::videosPerBoost; ++i) {
    Sprite* marker = Sprite::create(i < steps ? "Assets/ui/myhome/homeboost_Progress bar_on.png"
                                              : "Assets/ui/myhome/homeboost_Progress bar_off.png");
    ui::put(track, marker, {track->width() * static_cast<float>(i) / gaps, track->height() / 2});
  }
  // Before the first step the strip stays still; the glow and the running film come with steps
  // already gathered.
  if (steps == 0) return;

  Node* glow =
      ui::put(_content, NineSlice::create("Assets/ui_common/box_item_1_1.png", boxMiddle, contentSize()),
              ui::middle(this));
  // Starts invisible so that the first fade-in doesn't begin with a flash.
  glow->setOpacity(0);
  glow->run(
      action::forever(action::sequence(action::fadeIn(0.5f), action::fadeOut(0.5f), action::wait(0.6f))));
  film->run(
      action::forever(action::sequence(ui::play("Assets/ui/myhome/homeboost_%d.png", 6), action::wait(1))));
}
