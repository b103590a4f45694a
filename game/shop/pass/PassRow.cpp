/*
 * Builds one row of the ladder as a tree of nodes from a read-only record and step, and keeps
 * nothing itself. Both bars come from the same code, driven by a constant table of what differs
 * between the columns. Taps go out through the caller's function with the column's type, so the
 * row never talks to the server. A change in the record shows only when the row is built again.
 */
#include "game/shop/pass/PassRow.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

namespace {

struct Column {
  E_PASS_REWARD_TYPE type;
  passLooks::Side side;
  // Has a place for the number of a State.
  const char* bar;
  // Set as the node name of the take button, so a waiting reward can be found by its column.
  const char* buttonName;
};
constexpr Column freeColumn{E_PASS_REWARD_TYPE::FREE, passLooks::Side::LEFT,
                            "Assets/ui/purchase/pass_bar_1_%d.png", "FREE"};
constexpr Column paidColumn{E_PASS_REWARD_TYPE::PUR, passLooks::Side::RIGHT,
                            "Assets/ui/purchase/pass_bar_2_%d.png", "PUR"};

// The values are part of the picture names: a taken free reward fills pass_bar_1_%d.png with 3.
enum State { WAITING = 1, UNEARNED = 2, TAKEN = 3 };

Node* rewardBox(const InfoItems* item, bool isTaken) {
  Node* box = ui::itemBox(item, {.size = {82, 82}, .iconSide = 52, .iconRise = 9, .countSize = 20});
  // An unknown item gets a text in place of its picture. This case comes first, so such a box is
  // neither dimmed nor ticked even when taken.
  if (!item) {
    const ui::Look look{.size = 20, .box = box->contentSize()};
    ui::put(box, ui::label(ui::text("t_server_dailymission_title_update"), look), ui::middle(box));
  } else if (isTaken) {
    box->setColor(passLooks::dimmed);
    ui::put(box, Sprite::create("Assets/ui/purchase/pass_check.png"), ui::middle(box));
  }
  return box;
}

Node* barOf(const PassInfo& pass, const PassStep& step, const Column& column,
            const std::function<void(E_PASS_REWARD_TYPE)>& take) {
  // Whether the step is earned is asked first, so the taken flag counts only for an earned reward.
  const State state = !pass.isEarned(step, column.type) ? UNEARNED
                      : step.isTaken(column.type)       ? TAKEN
                                                        : WAITING;
  Node* bar = Sprite::create(SafeFormat::fill(column.bar, static_cast<int>(state)));
  ui::put(bar, rewardBox(step.getReward(column.type), state == TAKEN), passLooks::boxPlace(bar, column.side));

  const Vec2 beside = passLooks::textPlace(bar, column.side);
  if (state == TAKEN) {
    const ui::Look look{.size = 35, .color = passLooks::dimmed, .box = {180, 60}};
    ui::put(bar, ui::label(ui::text("t_ui_dungeonpass_accquired"), look), beside);
  } else if (state == WAITING) {
    // The function is copied into the button, because the reference may point to a temporary that
    // is gone before the player taps.
    Node* button = ui::button(
        "Assets/ui/purchase/pass_bar_btn1_1.png", ui::text("t_ui_dungeonpass_bnt_accquire"),
        [take, type = column.type](Ref*) { take(type); }, 35);
    button->setName(column.buttonName);
    ui::put(ui::addMenu(bar), button, beside);
  }
  return bar;
}

// The rope that joins the steps is lit up to the player's level.
void addRung(Node* row, const PassInfo& pass, const PassStep& step) {
  const bool isReached = pass.isReached(step);
  const auto addRope = [row](bool isLit, Vec2 anchor) {
    const char* picture =
        isLit ? "Assets/ui/purchase/pass_step2_2.png" : "Assets/ui/purchase/pass_step2_1.png";
    ui::put(row, Sprite::create(picture), ui::middle(row), anchor);
  };
  // Anchored by its lower end, this half runs up to the step before; the other hangs down to the
  // next. At level 5, step 3 has both halves lit and step 5 only the upper one. Step 1 has nothing
  // above it to light.
  addRope(isReached && step.getIdx() != 1, {0.5f, 0});
  addRope(isReached && step.getIdx() < pass.getLevel(), {0.5f, 1});
  const char* picture =
      isReached ? "Assets/ui/purchase/pass_step1_2.png" : "Assets/ui/purchase/pass_step1_1.png";
  Node* disc = ui::put(row, Sprite::create(picture), ui::middle(row));
  CText* level = ui::outlinedLabel(TovUtils::format("Lv.%d", step.getIdx()), {.size = 20});
  ui::put(disc, level, ui::middle(disc));
}

}  // namespace

Node* passRow(const PassInfo& pass, const PassStep& step, Size size,
              const std::function<void(E_PASS_REWARD_TYPE)>& take) {
  Node* row = ui::group(size);
  row->setName("STEP_" + std::to_string(step.getIdx()));
  ui::put(row, barOf(pass, step, freeColumn, take), {0, size.height / 2}, {0, 0.5f});
  ui::put(row, barOf(pass, step, paidColumn, take), {size.width, size.height / 2}, {1, 0.5f});
  addRung(row, pass, step);
  return row;
}
