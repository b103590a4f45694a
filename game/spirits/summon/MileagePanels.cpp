/*
 * Builds two panels from the manager's current mileage numbers: the summoning level with its bar,
 * and the next reward with its bar and claim button. Both bars go through the same Progress value,
 * which holds the points, the goal and whether the end is reached, so one function draws them
 * alike. The panels are a snapshot of those numbers, so the caller must build them anew when the
 * numbers change.
 */
#include "game/spirits/summon/MileagePanels.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/raid/records/InfoRaidMileageLv.h"
#include "game/raid/records/InfoRaidMileageReward.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"

using namespace spiritViews;

namespace {

const WeaponSpiritManager& manager() {
  return *WeaponSpiritManager::getInstance();
}

struct Progress {
  int points;
  int needed;
  // Whether nothing is left to collect for.
  bool isAtEnd;

  // The end counts as full whatever the points are, because needed can be 0 there.
  bool isFull() const { return isAtEnd || points >= needed; }
};

// The goal is the step between two levels and not a total: if the level reached has the value 100
// and the next one 250, needed is 150. A reached level without a record counts as 0, and without a
// next level needed is 0.
Progress levelProgress() {
  const int level = manager().getCurrentMileageLv();
  const InfoRaidMileageLv* reached = manager().getInfoMileageLv(level);
  const InfoRaidMileageLv* next = manager().getInfoMileageLv(level + 1);
  return {manager().getCurrentMileageLvPoint(),
          next ? next->getValue() - (reached ? reached->getValue() : 0) : 0,
          level >= static_cast<int>(manager().getListMileageLv().size())};
}

const InfoRaidMileageReward* nextReward() {
  return manager().getInfoMileageReward(manager().getCurrentMileageRewardIdx());
}

// The index may equal the size of its list and still not be the end, while a level equal to the
// size of its own list is the end.
Progress rewardProgress() {
  return {manager().getCurrentMileageRewardPoint(), nextReward() ? nextReward()->getValue() : 0,
          manager().getCurrentMileageRewardIdx() > static_cast<int>(manager().getListMileageReward().size())};
}

Node* bar(float width, const char* filling, Progress progress) {
  Node* track = NineSlice::create("Assets/ui/raid/raid_shop/raid_shop_progressbar_02_1.png", {}, {width, 28});
  ProgressBar* fill = ui::addFill(track, filling);
  fill->setScaleX((width - 4) / fill->width());
  // A full bar is set to 100 directly, so 0 points of 0 needed are not passed on to percentDone.
  fill->setPercent(progress.isFull() ? 100 : ui::percentDone(progress.points, progress.needed));
  putLeft(track, progress.isAtEnd ? "MAX" : TovUtils::format("%d/%d", progress.points, progress.needed),
          {12, track->height() / 2}, {.size = 20});
  return track;
}

Node* rewardBox() {
  const Vector<InfoItems*> items = nextReward() ? nextReward()->getListReward() : Vector<InfoItems*>();
  Node* frame = ui::itemBox(items.front(), {.size = {82, 82}, .iconSide = 52});
  if (items.empty()) ui::put(frame, ui::label("DONE", {.size = 20}), ui::middle(frame));
  return frame;
}

// There are three states: a reward to claim, one still being collected for, and no reward left.
const char* claimPicture() {
  if (mileage::isRewardReady()) return "Assets/ui/mission/btn_acheive_1.png";
  return nextReward() ? "Assets/ui/spirit/btn_mileage_off.png" : "Assets/ui/mission/btn_acheive_2.png";
}

}  // namespace

bool mileage::isRewardReady() {
  // isFull also holds at the end, and with 0 points when there is no reward, so both cases are
  // ruled out before it counts.
  return nextReward() && !rewardProgress().isAtEnd && rewardProgress().isFull();
}

Node* mileage::levelPanel(float width) {
  Node* panel = NineSlice::create("Assets/ui_common/list_bg_1.png", {}, {width, 170});
  putLeft(panel, ui::text("t_ui_spirit_draw_lv_1") + " " + std::to_string(manager().getCurrentMileageLv()),
          {20, 142}, {.color = ui::gold});
  const ui::Look look{.box = {width - 40, 70}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(panel, ui::label(ui::text("t_ui_raidshop_spiritbox_drawrate_pop_msg"), look), {20, 124}, {0, 1});
  ui::put(panel, bar(width - 30, "Assets/ui/raid/raid_shop/raid_shop_progressbar_01_2.png", levelProgress()),
          {width / 2, 32});
  return panel;
}

Node* mileage::rewardPanel(float width, std::function<void()> claim) {
  constexpr float left = 115, textWidth = 430;
  Node* panel = NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {width, 136});
  const float middle = panel->height() / 2;
  ui::put(panel, rewardBox(), {60, middle});
  const ui::Look look{.box = {textWidth, 70}, .horizontal = Align::start};
  ui::put(panel, ui::label(ui::text("t_ui_raidshop_spiritbox_draw_mileage_msg"), look), {left, 88},
          {0, 0.5f});
  ui::put(panel, bar(textWidth, "Assets/ui/raid/raid_shop/raid_shop_progressbar_02_2.png", rewardProgress()),
          {left, 36}, {0, 0.5f});
  Button* button = ui::button(claimPicture(), [claim = std::move(claim)](Ref*) { claim(); });
  button->setEnabled(mileage::isRewardReady());
  addButton(panel, "MILEAGE_REWARD", button, {width - 15, middle}, {1, 0.5f});
  return panel;
}
