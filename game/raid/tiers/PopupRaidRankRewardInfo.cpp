/*
 * Builds the popup that lists what each rank and tier earns in the current raid season. Its init
 * sets up the frame, title and info text, then sorts the season's rows into two lists. Each list
 * gets a heading and a scrolling UILayerRankInfo, which copies the rows, so the local lists may go
 * when init ends.
 */
#include "game/raid/tiers/PopupRaidRankRewardInfo.h"

#include "engine/nodes/Sprite.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/tiers/UILayerRankInfo.h"
#include "game/ui/Ui.h"

bool PopupRaidRankRewardInfo::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({734, 1210});
  addTitle(ui::text("t_ui_team_raid_reward_title"), 30);
  addCloseButton();
  ui::put(_frame,
          ui::label(ui::text("t_ui_raidreward_info"), {.size = 25, .box = {_frame->width() - 40, 180}}),
          {_frame->width() / 2, _frame->height() - 95}, {0.5f, 1});

  using Type = E_RAID_TIER_RANK_TYPE;
  UILayerRankInfo::Rows ranks, tiers;
  // Whatever isn't for a rank or a range of ranks goes to the lower list. Both lists keep the
  // order of the table.
  for (const InfoRaidTierInfo& row : InfoRaidTierInfo::ofSeason(NewRaidManager::getInstance()->getSeason()))
    (row.getType() == Type::RANK || row.getType() == Type::RANKS ? ranks : tiers).push_back(row);
  uiSection("Assets/ui/ranking/ranking_base_text_1_1.png", "t_ui_team_raid_reward_top", ranks, 915, 510);
  uiSection("Assets/ui/ranking/ranking_base_text_1_2.png", "t_ui_team_raid_reward_group", tiers, 495, 15);
  return true;
}

void PopupRaidRankRewardInfo::uiSection(const char* picture, const char* titleKey,
                                        const std::vector<InfoRaidTierInfo>& rows, float top, float bottom) {
  Node* heading = ui::put(_frame, Sprite::create(picture), {_frame->width() / 2, top}, {0.5f, 1});
  const Size box(heading->width() / 3, heading->height());
  ui::put(heading, ui::label(ui::text(titleKey), {.color = {255, 255, 0}, .box = box}),
          {heading->width() / 4, box.height / 2});
  ui::put(heading,
          ui::label(ui::text("t_ui_team_raid_reward_condition"), {.color = {81, 189, 140}, .box = box}),
          {heading->width() - 78, box.height / 2});
  // The list gets the height that its heading leaves, less a gap of 4. Under a heading 45 high,
  // the upper list has 915 - 45 - 4 - 510 = 356.
  ui::put(_frame, UILayerRankInfo::create({_frame->width(), top - box.height - 4 - bottom}, rows),
          {0, bottom});
}
