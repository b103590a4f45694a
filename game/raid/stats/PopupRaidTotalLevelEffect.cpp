/*
 * Shows how many ability points the player has gathered and what they give as bonuses. The popup
 * reads the manager once while it is built, first for the totals and then for the effects, and has
 * no redraw of its own.
 */
#include "game/raid/stats/PopupRaidTotalLevelEffect.h"

#include "game/core/CappedSum.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/ui/Ui.h"

bool PopupRaidTotalLevelEffect::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({500, 554});
  addTitle(ui::text("t_ui_stat_reward_info_title_1"), 30);
  addCloseButton();
  ui::put(_frame, ui::label(ui::text("t_ui_stat_reward_info_msg_1"), {.box = {460, 96}}), {250, 422});
  uiTotalLevel();
  uiEffect();
  return true;
}

// The season's number is the unspent points plus the levels of all stats, so spending a point on
// one level doesn't change it. With 3 points left and stats at 10, 5, 2 and 0 it shows 20. The
// total beside it comes straight from the manager.
void PopupRaidTotalLevelEffect::uiTotalLevel() {
  const NewRaidManager* manager = NewRaidManager::getInstance();
  int ofSeason = manager->getAbilityPoint();
  for (const InfoRaidTamrinStat* stat : manager->getInfoTamrinStatList())
    ofSeason = cappedSum(ofSeason, stat->getCurrentLv());

  Node* box =
      ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {324, 90}), {250, 319});
  const ui::Look look{.size = 26, .color = ui::yellow, .box = {box->width() - 10, 40}};
  ui::put(box, ui::label(ui::text("t_ui_stat_reward_lv_now", ofSeason), look), ui::middle(box) + Vec2(0, 19));
  ui::put(box, ui::label(ui::text("t_ui_stat_reward_lv_stack", manager->getTotalAbilityPoint()), look),
          ui::middle(box) - Vec2(0, 19));
}

void PopupRaidTotalLevelEffect::uiEffect() {
  using Type = E_RAID_ACCRUE_EFFECT_TYPE;
  constexpr float width = 436, pitch = 35;
  Node* heading =
      ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {width, 50}), {250, 234});
  ui::put(heading, ui::label(ui::text("t_ui_stat_reward_apply"), {.size = 26, .box = {width - 10, 44}}),
          ui::middle(heading));

  Node* box =
      ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {width, 178}), {250, 120});
  const NewRaidManager* manager = NewRaidManager::getInstance();
  // Rows go downwards from 152 in steps of 35, to 117 and 82, which leaves the foot of the box for
  // the note centred at 36. A fourth row would run into that note.
  float y = box->height() - 26;
  for (const auto& [type, key] : {std::pair(Type::DAMAGE, "t_ui_stat_reward_1"),
                                  {Type::GOLD, "t_ui_stat_reward_2"},
                                  {Type::KEY, "t_ui_stat_reward_3"}}) {
    // Each text takes two numbers, the whole effect first and then this season's, both cut to
    // whole numbers by truncated.
    const std::string text = ui::text(key, truncated(manager->getAccrueEffect(type)),
                                      truncated(manager->getAccrueEffectNowSeason(type)));
    ui::put(box, ui::label(text, {.size = 22, .box = {width - 10, pitch}}), {width / 2, y});
    y -= pitch;
  }
  const ui::Look note{.size = 22, .color = {110, 230, 120}, .box = {width - 20, 58}};
  ui::put(box, ui::label(ui::text("t_ui_stat_reward_info_msg_2"), note), {width / 2, 36});
}
