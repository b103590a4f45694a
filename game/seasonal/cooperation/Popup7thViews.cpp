// What the cooperative event's popup looks like.

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/seasonal/cooperation/CooperationClock.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/seasonal/cooperation/Popup7th.h"
#include "game/ui/AreaStack.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

namespace {

// The top and bottom areas have fixed heights; the mission list between them gets what is left.
constexpr float areaWidth = 725, topHeight = 228, bottomHeight = 565;
constexpr float middle = areaWidth / 2;
// One height for the cells of the mission list and for the personal row, since addBar and
// addClaimButton lay out both.
constexpr float missionHeight = 104;
// A reward of the strip, with the arrow before it.
constexpr float boxSide = 72, rewardPitch = 100, stripHeight = 100;
constexpr int rewardsInView = 7;

// Serves the cooperative missions too. The result can be null: drawCellMissionCoop then leaves out
// the whole button, addClaimButton only the picture on it.
InfoItems* rewardOf(const InfoEvent7thPerson& level) {
  return ItemsManager::getInstance()->getConvert(level.getReward());
}

// The left part of a row: a name and a description over a bar, with the numbers at its end.
Node* addBar(Node* row, const std::string& name, const std::string& description, float textLeft,
             LevelProgress progress) {
  // The texts start at textLeft within the bar: at 80 in a cooperative row, which has a stamp
  // before them, and at 14 in the personal one.
  Sprite* bar = ui::put(row, Sprite::create("Assets/ui/event/list_progressbar_1_1.png"),
                        {5, row->height() / 2}, {0, 0.5f});
  ui::addFill(bar, "Assets/ui/event/list_progressbar_1_2.png", progress.percent());
  // The name stands on the line y and the description hangs from it. The 110 taken off their width
  // stays free for the numbers at the right end.
  const float y = bar->height() / 2, width = bar->width() - textLeft - 110;
  const ui::Look nameLook{.box = {width, 36}, .horizontal = Align::start, .wraps = false};
  const ui::Look lineLook{.size = 20, .box = {width, 30}, .horizontal = Align::start, .wraps = false};
  ui::put(bar, ui::label(name, nameLook), {textLeft, y}, {0, 0});
  ui::put(bar, ui::label(description, lineLook), {textLeft, y}, {0, 1});
  const std::string count = SafeFormat::fill("%d/%d\n%s", progress.done, progress.span,
                                             ui::text("t_ui_prison_jelly_item_option_2", progress.percent()));
  ui::put(bar, ui::label(count, {.size = 20, .color = ui::gold, .horizontal = Align::end}),
          {bar->width() - 10, y}, {1, 0.5f});
  return bar;
}

// Decides how the claim button looks. Whether it can be pressed is set by the caller afterwards.
enum class Claim { NOT_YET, READY, DONE };

// The right part of a row: the button that claims its reward.
MenuItem* addClaimButton(Node* row, const InfoItems* reward, Claim claim, MenuItem::Callback callback) {
  auto* button = ui::wideButton(
      claim == Claim::READY ? "Assets/ui_common/btn_1_1_on.png" : "Assets/ui_common/btn_1_off.png", {150, 88},
      std::move(callback));
  ui::put(ui::addMenu(row), button, {row->width() - 5, row->height() / 2}, {1, 0.5f});
  // A claimed reward shows one word in the middle of the button, so the caption and the reward's
  // picture are skipped.
  if (claim == Claim::DONE) {
    ui::put(button, ui::label(ui::text("t_ui_complete"), {.size = 20}), ui::middle(button));
    return button;
  }
  ui::put(button, ui::label(ui::text("t_ui_raid_event_cooper_msg_7"), {.size = 20, .box = {135, 30}}),
          {75, 23});
  if (!reward) return button;
  // A skin is shown by its icon alone, which is therefore larger; other rewards need room for
  // their count beside the picture.
  const bool isSkin = reward->getType() == "COSTUME" && reward->getTypeDetail() == "SKIN";
  const ui::AmountLook look{.iconSide = 36, .textSize = 20, .maxWidth = 135};
  ui::put(button,
          isSkin ? ui::itemIcon(reward, 44) : ui::amount(reward->getPath(), reward->getCountText(), look),
          {75, 58});
  return button;
}

}  // namespace

// The areas are stacked from the top. addRest gets the height of the personal area plus 25, so
// that the mission list leaves room for the area added after it. The frame needs its size before
// the stack is made on it.
void Popup7th::initUI() {
  _frame->setContentSize({750, 1334});
  addTitle(ui::text("t_ui_coevt_ready_title"));
  addCloseButton();
  ui::AreaStack areas(_frame, areaWidth);
  uiContent(areas.add(topHeight));
  uiMissionCoop(areas.addRest(bottomHeight + 25));
  uiMissionPersonal(areas.add(bottomHeight));
}

void Popup7th::uiContent(Node* area) {
  ui::put(area, Sprite::create("Assets/ui/event/event_title_box_1_1.png"), {middle, topHeight}, {0.5f, 1});
  // Counts in days, hours and minutes, unlike Popup7thInformation, which turns the days into hours
  // and shows seconds.
  CText* clock = cooperationClock([](ui::TimeLeft left) {
    return ui::text("t_ui_token_text_eventtime", left.days, left.hours, left.minutes);
  });
  ui::put(area, clock, {middle, topHeight - 26});
}

void Popup7th::uiMissionCoop(Node* area) {
  // While create runs, _missionList doesn't hold the new view yet, so whatever the view asks then
  // is answered as if for the reward strip.
  _missionList = ui::put(area, CListView::create(this, area->contentSize()), {}, {0, 0});
  _missionList->setName("Mission_Coop");
}

// Most heights count from the bottom: the detail box ends at 164, the strip reaches from 178 to
// 278 and its heading stands at 286. The personal row hangs from the banner's lower edge instead,
// so it moves with the height of that picture.
void Popup7th::uiMissionPersonal(Node* area) {
  constexpr float detailHeight = 164;
  const Sprite* banner = ui::put(area, Sprite::create("Assets/ui/event/event_title_box_1_2.png"),
                                 {middle, bottomHeight}, {0.5f, 1});
  // Only an empty group at first; drawPersonal fills it and can do so again without touching the
  // rest of the area.
  _personalRow =
      ui::put(area, ui::group({areaWidth, missionHeight}), {0, bottomHeight - banner->height()}, {0, 1});

  // Seven rewards take 7 * 100 - 28 = 672, because the first has no arrow and so no gap of 28
  // before it.
  const Size strip(rewardsInView * rewardPitch - (rewardPitch - boxSide), stripHeight);
  _rewardStrip = ui::put(area, CListView::create(this, strip, ScrollDirection::horizontal),
                         {middle, detailHeight + 14}, {0.5f, 0});
  _rewardStrip->setName("Mission_PersonalReward");
  ui::put(area, ui::label(ui::text("t_ui_personal_reward"), {.size = 32, .color = {240, 128, 148}}),
          {20, detailHeight + stripHeight + 22}, {0, 0});

  const bool isClosing = EventManager::getInstance()->isActivatedEvent(timedEvent::cooperationOver);
  NineSlice* box =
      ui::put(area, NineSlice::create("Assets/ui_common/box_02.png", {}, {areaWidth - 10, detailHeight}),
              {middle, 0}, {0.5f, 0});
  const ui::Look look{.size = 20, .box = {box->width() - 30, detailHeight - 10}};
  ui::put(box, ui::label(ui::text(isClosing ? "t_ui_evt_detail_over" : "t_ui_evt_detail"), look),
          ui::middle(box));
}

void Popup7th::drawPersonal() {
  const auto* event = Event7thManager::getInstance();
  const InfoEvent7thPerson* level = event->getPersonalInfoCurrent();
  // Without a current level the row keeps what it showed before.
  if (!level) return;
  // addBar and addClaimButton only add nodes, so the old ones have to go first.
  _personalRow->removeAll();
  addBar(_personalRow, ui::text("t_ui_coevt_person_m", level->getLevel()), ui::text("t_ui_coevt_person_m_d"),
         14, level->progressAt(event->getPersonalCount()));
  // Claimable is tested first and wins over the comparison. Otherwise the level counts as done
  // when its number equals the player's personal level, and as not yet reached in the remaining
  // cases.
  const Claim claim = event->isPersonalClaimable()                     ? Claim::READY
                      : level->getLevel() == event->getPersonalLevel() ? Claim::DONE
                                                                       : Claim::NOT_YET;
  MenuItem* button =
      addClaimButton(_personalRow, rewardOf(*level), claim, [this](Ref*) { onClickRewardPersonal(); });
  button->setName("CLAIM_PERSONAL");
  button->setEnabled(claim == Claim::READY);
}

void Popup7th::drawListPersonalReward() {
  // With fewer than seven rewards the strip shrinks around its centre: three take 300 - 28 = 272.
  // No reward would give -28, which max lifts to 0.
  const int inView = std::min(static_cast<int>(_personalRows.size()), rewardsInView);
  _rewardStrip->setContentSize({std::max(inView * rewardPitch - (rewardPitch - boxSide), 0.f), stripHeight});
  _rewardStrip->reloadData();
  // An empty strip has no item to jump to; last would be -1.
  if (_personalRows.empty()) return;
  const int last = static_cast<int>(_personalRows.size()) - 1;
  // Items count from 0. With levels that run from 1, the personal level is thus the index of the
  // reward after it: at level 3 the strip centres on item 3, which is level 4. At the end of the
  // ladder min stays on the last item.
  _rewardStrip->jumpToItem(std::min(Event7thManager::getInstance()->getPersonalLevel(), last), {0.5f, 0.5f},
                           {0.5f, 0.5f});
}

// --- The two lists ------------------------------------------------------------------------------

int64_t Popup7th::listviewNumberOfCells(CListView* view) {
  // A list asks already while it is made, when both are still empty.
  return static_cast<int64_t>(view == _missionList ? _missions.size() : _personalRows.size());
}

// The first reward has no arrow before it, so its cell is narrower by that gap. The widths add up
// to the size that drawListPersonalReward gives the strip: 72 + 100 + 100 = 272 for three.
Size Popup7th::listviewCellSize(CListView* view, int index) {
  if (view == _missionList) return {areaWidth, missionHeight};
  return {index == 0 ? boxSide : rewardPitch, stripHeight};
}

void Popup7th::listviewCell(CListView* view, Layout* cell, int index) {
  view == _missionList ? drawCellMissionCoop(cell, _missions[index])
                       : drawCellMissionPersonalReward(cell, index);
}

void Popup7th::drawCellMissionCoop(Layout* cell, InfoEvent7th* mission) {
  const auto* event = Event7thManager::getInstance();
  const int type = mission->getType();
  // Bar and stamp follow different counts: the bar takes getCoopCount for the mission's type, the
  // stamp getCoopPersonalCount. With a personal limit of 5, the stamp is lit from a personal count
  // of 5 on.
  Node* bar = addBar(cell, mission->getName(), mission->getDesc(), 80,
                     mission->progressAt(event->getCoopCount(type)));
  const bool hasStamp = event->getCoopPersonalCount(type) >= mission->getPointCountPersonalLimit();
  Sprite* stamp = Sprite::create(hasStamp ? "Assets/ui/daily_event/icon_stamp_on.png"
                                          : "Assets/ui/daily_event/icon_stamp_off.png");
  ui::put(bar, stamp, {8, bar->height() / 2}, {0, 0.5f})->setName(SafeFormat::fill("STAMP_%d", type));

  const InfoItems* reward = rewardOf(*mission);
  if (!reward) return;
  const Claim claim = event->isCoopClaimable(*mission)                   ? Claim::READY
                      : event->getCoopLevel(type) == mission->getLevel() ? Claim::DONE
                                                                         : Claim::NOT_YET;
  // The callback holds its own reference, so the mission stays alive for a press even if _missions
  // is filled anew while the button still exists.
  MenuItem* button = addClaimButton(
      cell, reward, claim, [this, held = RefPtr<InfoEvent7th>(mission)](Ref*) { onClickRewardCoop(*held); });
  button->setName(SafeFormat::fill("CLAIM_%d", type));
  button->setEnabled(event->isCoopReached(*mission));
}

void Popup7th::drawCellMissionPersonalReward(Layout* cell, int index) {
  const InfoEvent7thPerson& level = *_personalRows[index];
  const ui::ItemBoxLook look{.size = {boxSide, boxSide}, .iconSide = 44, .countSize = 20, .countHeight = 13};
  // The box sits at the right edge of its cell. In a cell 100 wide that leaves 28 free at the
  // left, and the arrow goes to the middle of this gap, 14 before the box.
  Node* box = ui::put(cell, ui::itemBox(rewardOf(level), look), {cell->width(), cell->height()}, {1, 1});
  ui::put(box, ui::label(SafeFormat::fill("Lv.%d", level.getLevel()), {.size = 20, .color = {255, 149, 0}}),
          {boxSide / 2, 0}, {0.5f, 1});
  if (index > 0)
    ui::put(box, Sprite::create("Assets/ui_common/arrow_R01.png"), {-14, boxSide / 2})->setScale(0.5f);
  // One number is enough to tick all the levels reached: at personal level 3 the boxes of levels 1
  // to 3 get a tick.
  if (Event7thManager::getInstance()->getPersonalLevel() >= level.getLevel()) {
    ui::put(box, Sprite::create("Assets/icon/icon_check_01.png"), ui::middle(box))
        ->setName(SafeFormat::fill("TICK_%d", level.getLevel()));
  }
}
