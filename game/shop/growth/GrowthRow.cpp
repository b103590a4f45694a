/*
 * Draws one goal of a growth package as a row: its number, its name, the free rewards, the pass
 * rewards and the button that takes them. The look follows from the goal's state and from whether
 * the pass is bought. Nothing is kept or updated here, so after a reward is taken or the pass is
 * bought the caller has to build the row anew.
 */
#include "game/shop/growth/GrowthRow.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr float secondsPerFrame = 0.13f;
constexpr float gap = 10;

// The condition fills the text of the goal's track. Another track gets an empty name, and the row
// still draws.
std::string nameOf(const InfoProductGrowth& goal) {
  if (goal.getType() == InfoProductGrowth::floorTrack)
    return ui::text("t_ui_shop_bonus_msg_1", goal.getCondition());
  if (goal.getType() == InfoProductGrowth::prisonTrack)
    return ui::text("t_ui_shop_bonus_msg_6", goal.getCondition());
  return "";
}

const char* backgroundOf(const InfoProductGrowth& goal) {
  // Asked first, as a done goal would otherwise get the picture of one that is merely reached.
  if (goal.isDone()) return "Assets/ui/purchase/shop_box8_8.png";
  return goal.isReached() ? "Assets/ui/purchase/shop_box8_6.png" : "Assets/ui/purchase/shop_box8_7.png";
}

// --- Rewards ------------------------------------------------------------------------------------

Node* slotOf(const InfoItems* item) {
  return ui::itemBox(item, {.picture = "Assets/ui/purchase/shop_item.png",
                            .size = {60, 66},
                            .iconSide = 38,
                            .iconRise = 6,
                            .countSize = 16,
                            .countHeight = 12});
}

// Darkens the slot with black at 200 of 255, then sets the check on top. The order matters: what
// is added before the cover is dimmed, what comes later stays bright.
void markTaken(Node* slot) {
  ColorLayer* cover = ColorLayer::create(Rgba(0, 0, 0, 200));
  cover->setContentSize(slot->contentSize());
  slot->add(cover);
  ui::put(slot, Sprite::create("Assets/ui/purchase/shop_box_check.png"), ui::middle(slot))->setName("TAKEN");
}

Node* freeSlot(const InfoItems* item, bool isTaken) {
  Node* slot = slotOf(item);
  if (isTaken) markTaken(slot);
  // Added after markTaken, so the tag stays bright on a taken slot too.
  Node* tag = ui::put(slot, Sprite::create("Assets/ui/purchase/shop_item_free.png"),
                      {slot->width() / 2, slot->height() - 2});
  tag->setScale(0.8f);
  ui::put(tag, ui::label("FREE", {.size = 20, .wraps = false}), ui::middle(tag));
  return slot;
}

// Two independent marks: the check or the sparkle tells whether the reward is taken, the lock
// whether the pass is missing. A reward that is still to be had sparkles behind its lock as well.
Node* passSlot(const InfoItems* item, bool isTaken, bool isPassBought) {
  Node* slot = slotOf(item);
  if (isTaken) {
    markTaken(slot);
  } else {
    Node* sparkle = ui::put(slot, Sprite::create("Assets/ui/purchase/shop_item_ef_1.png"), ui::middle(slot));
    sparkle->setScale(0.8f);
    sparkle->run(action::forever(ui::play("Assets/ui/purchase/shop_item_ef_%d.png", 4, secondsPerFrame)));
  }
  if (!isPassBought) {
    const Vec2 corner(slot->width() - 4, slot->height() - 6);
    ui::put(slot, Sprite::create("Assets/ui/purchase/shop_item_lock.png"), corner)->setName("LOCK");
  }
  return slot;
}

void addRewards(Node* row, const InfoProductGrowth& goal, bool isPassBought) {
  float x = 240;
  // Sets a node at x by its left edge and moves x past it. With slots 60 wide, a first free reward
  // stands at 240 and the plus at 240 + 60 + 10 = 310. Nothing limits the row, so many rewards
  // would run on towards the button.
  const auto add = [&](Node* node) {
    ui::put(row, node, {x, row->height() / 2 - 2}, {0, 0.5f});
    x += node->width() + gap;
  };
  for (const InfoItems* item : goal.getItemsFree()) add(freeSlot(item, goal.isRewardFree()));
  add(Sprite::create("Assets/ui/purchase/shop_item_plus.png"));
  for (const InfoItems* item : goal.getItemsCash()) add(passSlot(item, goal.isRewardCash(), isPassBought));
}

// --- The button ---------------------------------------------------------------------------------

void addFlash(Node* button) {
  std::vector<std::string> pictures;
  // Up to the fourth picture and back, so the flash swells and fades without a jump.
  for (const int frame : {1, 2, 3, 4, 3, 2, 1})
    pictures.push_back(SafeFormat::fill("Assets/ui_common/ef_btn_%d.png", frame));
  Node* flash = ui::put(button, Sprite::create(pictures.front()), ui::middle(button));
  ui::fit(flash, 1.5f * button->width());
  TimedAction* shine = action::animate(Animation::create(pictures, secondsPerFrame));
  // Seven pictures of 0.13 seconds take 0.91, then it rests hidden for 1 second, about 1.9 a
  // round. The show at the start is needed because the round before ended hidden.
  flash->run(action::forever(action::sequence(action::show(), shine, action::hide(), action::wait(1))));
}

Node* takeButton(const InfoProductGrowth& goal, bool isPassBought, MenuItem::Callback take) {
  // The free reward is taken and the pass is bought, but the goal isn't done: what is left to take
  // is the pass reward. This is the case of a player who buys the pass after collecting the free
  // column.
  const bool isPassRewardLeft = isPassBought && goal.isRewardFree() && !goal.isDone();
  // Grey wins over both colours, for a goal that is done as well as for one not yet reached.
  const char* picture = goal.isDone() || !goal.isReached() ? "Assets/ui_common/btn_1_off.png"
                        : isPassRewardLeft                 ? "Assets/ui_common/btn_1_6_on.png"
                                                           : "Assets/ui_common/btn_1_3_on.png";
  const char* text = isPassRewardLeft ? "t_ui_shop_bonus_msg_8" : "t_ui_shop_bonus_msg_4";
  // The callback is handed over whatever the picture, so take must itself cope with a goal that is
  // done or not reached.
  Node* button = ui::wideButton(picture, {125, 70}, ui::text(text), std::move(take));
  // The goal's number keeps the buttons of several rows apart.
  button->setName("TAKE_" + std::to_string(goal.getIdx()));
  if (isPassRewardLeft) addFlash(button);
  if (goal.isDone())
    ui::put(button, Sprite::create("Assets/ui/purchase/icon_complete_1.png"), ui::middle(button));
  return button;
}

}  // namespace

Node* growthRow(const InfoProductGrowth& goal, bool isPassBought, MenuItem::Callback take) {
  Node* row = Sprite::create(backgroundOf(goal));
  const float y = row->height() / 2;
  // The number's picture depends on reaching the goal alone, so it stays the same once the goal is
  // done.
  const char* number =
      goal.isReached() ? "Assets/ui/purchase/shop_box_no1_%d.png" : "Assets/ui/purchase/shop_box_no2_%d.png";
  ui::put(row, Sprite::create(SafeFormat::fill(number, goal.getIdx())), {38, y});
  // Gold marks a goal with something to take now; before and after that the name is grey.
  const Rgb color = goal.isReached() && !goal.isDone() ? ui::gold : Rgb(146, 146, 146);
  const ui::Look look{.color = color, .box = {150, 70}, .horizontal = Align::start};
  ui::put(row, ui::label(nameOf(goal), look), {80, y}, {0, 0.5f});
  addRewards(row, goal, isPassBought);
  ui::put(ui::addMenu(row), takeButton(goal, isPassBought, std::move(take)), {row->width() - 12, y},
          {1, 0.5f});
  return row;
}
