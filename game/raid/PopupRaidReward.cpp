/*
 * Draws a square popup with a title, a message, a row of the given items and a button to close it.
 * The items are only shown: nothing is requested or granted here. The message and the panel are
 * placed from the top edge downwards, so a change to either height at the top moves what lies
 * below.
 */
#include "game/raid/PopupRaidReward.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollView.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {
constexpr float side = 618, titleHeight = 75, messageHeight = side / 3.3f;
}

bool PopupRaidReward::init(const Vector<InfoItems*>& items) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initVar();
  initTopUI();
  initBottomUI(items);
  return true;
}

void PopupRaidReward::initVar() {
  _frame->setContentSize({side, side});
  addTitle(ui::text("t_ui_new_raid_reward_title_1"), 30);
  auto* close = ui::button(
      "Assets/ui_common/btn_ok.png", ui::text("t_ui_close"), [this](Ref*) { hide(); }, 30);
  ui::put(ui::addMenu(_frame), close, {side / 2, 15}, {0.5f, 0})->setName("CLOSE");
}

void PopupRaidReward::initTopUI() {
  ui::put(_frame, ui::label(ui::text("t_ui_new_raid_reward_1"), {.box = {side - 40, messageHeight}}),
          {side / 2, side - titleHeight - messageHeight / 2});
}

void PopupRaidReward::initBottomUI(const Vector<InfoItems*>& items) {
  constexpr float boxSide = 100, gap = 10;
  Node* panel = NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {600, 250});
  // Its top edge is at 618 - 75 - 187 = 356 and its bottom at about 106, which leaves the space
  // beneath for the button.
  ui::put(_frame, panel, {side / 2, side - titleHeight - messageHeight}, {0.5f, 1});
  Sprite* header = Sprite::create("Assets/ui_common/base_text_1_3.png");
  ui::put(panel, header, {panel->width() / 2, panel->height()}, {0.5f, 1});
  ui::put(header,
          ui::label(ui::text("t_ui_team_raid_reward_item"), {.size = 30, .box = header->contentSize()}),
          ui::middle(header));

  const ui::ItemBoxLook look{.size = {boxSide, boxSide}, .iconSide = 66, .iconRise = 10};
  // The width allowed grows with the number of items, 440 for four, so that a long row is scrolled
  // and not shrunk.
  Node* row = ui::itemRow(items, look, gap, (boxSide + gap) * items.size());
  // A row of 320 gets a view just as wide, centred at (600 - 320) / 2 = 140. A row wider than 570
  // is cut to that width and scrolls.
  const Size view(std::min(row->width(), panel->width() - 30), panel->height() - header->height());
  auto* scroll = ui::put(panel, ScrollView::create(view), {(panel->width() - view.width) / 2, 0});
  scroll->setDirection(ScrollDirection::horizontal);
  scroll->setContainerSize({row->width(), view.height});
  ui::put(scroll, row, {0, view.height / 2}, {0, 0.5f});
}
