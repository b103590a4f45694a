/*
 * Draws the attendance popup: the VIP level on top, the grid of days, a line about the gift
 * received, and the bonus area with a skin for VIPs and a video button. initUi stacks the areas
 * and keeps their nodes, so it comes before any of the draw methods. These show _vip, _days, _day
 * and _rewards as they are at the time of the call. drawList also sets the stamp on the current
 * day, and a new stamp ends its animation with a toast of the rewards.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/attendance/InfoAttend.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/events/attendance/PopupEventDaily.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr Rgb skyBlue{92, 203, 255};
// This is both the background of a day and, tinted black, the shade over a past one, so the two
// match in shape.
constexpr const char* dayBox = "Assets/ui/attendance/daily_box.png";

// The areas of the frame, from its top.
constexpr float titleHeight = 100, topHeight = 175, listHeight = 518, detailHeight = 140, bonusHeight = 260;
constexpr float margin = 25;

// An item that isn't listed here, whatever its index, gets a white count.
Rgb countColorOf(const InfoItems& item) {
  switch (E_ITEMS{item.getIdx()}) {
    case E_ITEMS::COSTUME_COIN:
      return {255, 223, 28};
    case E_ITEMS::GEM:
      return {241, 71, 71};
    case E_ITEMS::MATERIAL:
      return skyBlue;
    default:
      return Rgb::white;
  }
}

Sprite* createDay(const InfoAttend& day) {
  Sprite* box = Sprite::create(dayBox);
  ui::put(box, ui::label(std::to_string(day.getDay()), {.size = 20, .color = skyBlue}),
          {18, box->height() - 17});
  // A day without a reward keeps its box and number, so the grid has no hole.
  if (const InfoItems* reward = day.getReward()) {
    ui::put(box, ui::itemIcon(reward, 62), ui::middle(box) + Vec2(0, 10));
    ui::put(box, ui::label(reward->getCount(), {.color = countColorOf(*reward)}),
            {box->width() / 2, box->height() / 6});
  }
  return box;
}

}  // namespace

void PopupAttend::initUi() {
  // The areas are stacked from the bottom: the bonus at 25, the detail at 285, the list at 425,
  // the top at 943 and the title from 1118 up to the full 1218. A change to one height moves all
  // that lies above it.
  _frame->setContentSize({658, titleHeight + topHeight + listHeight + detailHeight + bonusHeight + margin});
  addTitle(ui::text("t_ui_menu_attend"), 28);
  addCloseButton();

  const float width = _frame->width() - 2 * margin;
  _bonus = ui::put(_frame, ui::group({width, bonusHeight}), {margin, margin});
  Node* detail =
      ui::put(_frame, NineSlice::create("Assets/ui_common/base_text_1_1.png", {}, {width, detailHeight}),
              {margin, margin + bonusHeight}, {0, 0});
  _detailLabel = ui::put(detail, ui::label("", {.box = {width - 60, detailHeight - 20}}), ui::middle(detail));
  _list = ui::put(_frame, ui::group({width, listHeight}), {margin, margin + bonusHeight + detailHeight});
  // uiTop takes its width and position from _list, so the list must exist by now.
  uiTop();
  uiBonus();
}

void PopupAttend::uiTop() {
  Node* top =
      ui::put(_frame, ui::group({_list->width(), topHeight}), _list->position() + Vec2(0, listHeight));
  _vipLabel = ui::put(top, ui::label("", {.size = 30, .color = skyBlue}), {top->width() / 2, topHeight - 32});
  _vipLabel->enableBold();
  ui::put(top, ui::label(ui::text("t_ui_attend_msg_1"), {.size = 25, .box = {top->width() * 0.9f, 80}}),
          {top->width() / 2, 52});
  // drawTop writes into _vipLabel, so it can't run before the label is made.
  drawTop();

  auto* stamps =
      ui::button("Assets/ui/daily_event/btn_stamps.png", [](Ref*) { showPopup<PopupEventDaily>(); });
  stamps->setName("STAMPS");
  addIconName(stamps, ui::text("t_ui_event_daily_button"), 15);
  ui::put(ui::addMenu(top), stamps, {top->width() - 45, topHeight - 25});
}

void PopupAttend::drawTop() {
  _vipLabel->setString(SafeFormat::fill("VIP LV.%d", _vip));
}

void PopupAttend::drawList() {
  constexpr int columns = 5;
  _list->removeAll();
  for (int i = 0; i < static_cast<int>(_days.size()); ++i) {
    // The inner width of 608 makes five columns of 121.6. Rounding down puts the boxes on whole
    // units, at 0, 121, 243, 364 and 486.
    const Vec2 corner(std::floor(static_cast<float>(i % columns) * 121.6f),
                      listHeight - static_cast<float>(i / columns) * 121);
    Sprite* box = ui::put(_list, createDay(*_days[i]), corner, {0, 1});
    // The corner is the upper left one of the box, so its middle lies half a width to the right
    // and half a height down. The stamp is added to the list and not to the box, so that its depth
    // lifts it over the neighbours as well.
    if (_days[i]->getDay() == _day) drawStamp(corner + Vec2(box->width() / 2, -box->height() / 2));
    // Only past days are shaded: with _day 8, boxes 1 to 7 turn dark while today and the days
    // after it stay bright.
    if (_days[i]->getDay() >= _day) continue;
    Sprite* shade = ui::put(box, Sprite::create(dayBox), ui::middle(box));
    shade->setColor(Rgb::black);
    shade->setOpacity(150);
  }
}

void PopupAttend::drawStamp(Vec2 position) {
  constexpr const char* pictures = "Assets/ui/attendance/ef_stamp_%d.png";
  constexpr int frames = 6;
  // A stamp that isn't new shows the last picture at once, as if the animation had already run.
  Sprite* stamp = Sprite::create(SafeFormat::fill(pictures, _isNewStamp ? 1 : frames));
  stamp->setPosition(position);
  _list->add(stamp, 10, "STAMP");
  if (!_isNewStamp) return;
  // The rewards are read when the animation ends, not when it starts, so _rewards must still hold
  // them then.
  stamp->run(action::sequence(ui::play(pictures, frames, 0.15f), action::call([this] {
                                if (!_rewards.empty()) PopupToastItems::showAttend(_rewards);
                              })));
}

// Only the first reward is named here, while the toast gets the whole list. Without rewards there
// is a fixed text, with a second line as long as the video bonus is open.
void PopupAttend::drawDetail() {
  if (_rewards.empty()) {
    return _detailLabel->setString(ui::text("t_ui_attend_msg_3") +
                                   (isAdBonusOpen() ? "\n" + ui::text("t_ui_attend_msg_7") : ""));
  }
  const InfoItems* received = _rewards[0];
  const int count = TovUtils::toInt(received->getCount());
  _detailLabel->setString(ui::text("t_ui_attend_msg_2", received->getText(), count));

  // The server pays coins for a costume that the player has already.
  if (_day < 1 || _day > static_cast<int>(_days.size())) return;
  // Day 1 is at index 0, so day 7 reads _days[6]. This needs the rows in order of their days,
  // without gaps; the check above keeps the index inside the list.
  const InfoItems* promised = _days[_day - 1]->getReward();
  if (promised && promised->getType() == "COSTUME" && received->getType() != "COSTUME")
    PopupDefault::showNoticeText(ui::text("t_ui_attend_msg_6", promised->getText(), count));
}

// Clears the area and builds both bonuses again, so it can be called whenever the VIP level, the
// skin or the video bonus has changed.
void PopupAttend::uiBonus() {
  _bonus->removeAll();
  uiVipBonus();
  const bool isOpen = isAdBonusOpen();
  auto* button = ui::button(
      isOpen ? "Assets/ui/attendance/daily_bonus_ad1_on.png" : "Assets/ui/attendance/daily_bonus_ad1_off.png",
      [this](Ref* sender) { onClickBonus(sender); });
  // The same button either plays the video or closes the popup. Both states go to onClickBonus,
  // and the name shows which one was built.
  button->setName(isOpen ? "AD" : "CLOSE");
  ui::put(ui::addMenu(_bonus), button, {_bonus->width() / 2, 30}, {0.5f, 0});
  if (isOpen) {
    constexpr int pictureTag = 1;
    // The animation runs on the picture inside the button, so this relies on ui::button giving
    // that child the tag 1.
    button->find(pictureTag)
        ->run(action::forever(ui::play("Assets/ui/attendance/daily_bonus_ad1_%d.png", 12, 0.08f)));
  } else {
    ui::put(button, ui::outlinedLabel(ui::text("t_ui_confirm"), {.size = 32}), ui::middle(button));
  }
}

void PopupAttend::uiVipBonus() {
  // Ownership is asked anew on each call, so a redraw after the purchase shows the tick and the
  // other caption.
  const bool isOwned = CostumeSkinManager::getInstance()->isCostumeSkinBuy(vipSkin);
  Node* row =
      ui::put(_bonus, NineSlice::create("Assets/ui/tower/tower_bottom_btn.png", {11, 11, 22, 22}, {596, 92}),
              {_bonus->width() / 2, bonusHeight - 10}, {0.5f, 1});
  const float middle = row->height() / 2;

  Sprite* edge = ui::put(row, Sprite::create("Assets/ui/main/main_hero_edge.png"), {46, middle});
  Sprite* skin = ui::put(edge, ui::pixelArt("Assets/icon_hero/skin_5.png", 1), ui::middle(edge));
  ui::fit(skin, edge->width());
  if (isOwned) {
    skin->setColor({100, 100, 100});
    ui::put(edge, Sprite::create("Assets/ui/return_event/return_reward_check.png"), ui::middle(edge));
  }
  ui::put(row,
          ui::label(ui::text("t_costume_skin_contents_5"), {.box = {290, 80}, .horizontal = Align::start}),
          {88, middle}, {0, 0.5f});

  // The caption depends on ownership alone, the picture and the enabled state on the level too. A
  // player below vipOfSkin therefore sees the same caption as one who can take the skin, but on a
  // disabled button.
  const bool canTake = _vip >= vipOfSkin && !isOwned;
  auto* button = ui::button(canTake ? "Assets/ui_common/tower_btn.png" : "Assets/ui_common/tower_btn_max.png",
                            ui::text(isOwned ? "t_ui_complete" : "t_ui_prison_jelly_reward_bt"),
                            [this](Ref*) { onClickVip10Bonus(); });
  button->setName("VIP_BONUS");
  button->setEnabled(canTake);
  ui::put(ui::addMenu(row), button, {row->width() - 11, middle}, {1, 0.5f});
}
