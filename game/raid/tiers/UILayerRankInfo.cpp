/*
 * Draws the rank rewards as a scrolling list, one row to a cell. The table view asks this layer
 * for the count, size and content of cells, and each cell is filled from the row at its index.
 * Whether a row is marked as earned is worked out from the player's ranking whenever its cell is
 * built.
 */
#include "game/raid/tiers/UILayerRankInfo.h"

#include "engine/nodes/Sprite.h"
#include "game/core/CappedSum.h"
#include "game/raid/RaidViews.h"
#include "game/social/ranking/RankingManager.h"
#include "game/ui/Ui.h"

bool UILayerRankInfo::init(Size size, const Rows& rows) {
  if (!ColorLayer::init({0, 0, 0, 0}, size)) return false;
  // The rows must be in place before the table is created, since it takes its count from them.
  _rows = rows;
  add(TableView::create(this, size, ScrollDirection::vertical, true));
  return true;
}

TableViewCell* UILayerRankInfo::tableCellAtIndex(TableView* table, int index) {
  const InfoRaidTierInfo& row = _rows[index];
  TableViewCell* cell = table->takeEmptyCell();
  const float width = table->width(), y = rowHeight / 2;

  // Who hasn't attacked yet has rank 0.
  const RankInfo* own = RankingManager::getInstance()->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::RAID);
  // Rows by percentage don't look at the rank. Without the test for rank 0, a percentage of 0
  // would meet a row for 0 to 10.
  const bool isEarned = own && own->getRank() > 0 && row.isEarnedBy(own->getRank(), own->getPercentage());
  if (isEarned)
    ui::put(cell, Sprite::create("Assets/ui/ranking/ranking_bar1_1.png"), {width / 2, y})->setName("EARNED");

  if (row.getInfoBadge()) uiBadge(cell, *row.getInfoBadge(), isEarned);
  ui::put(cell, raid::rewardRow(row.getListReward(), 266), {300, y}, {0, 0.5f});
  ui::put(cell, ui::label(row.getConditionText(), {.box = {130, rowHeight}}), {width - 90, y});
  return cell;
}

void UILayerRankInfo::uiBadge(Node* cell, const InfoBadge& badge, bool isEarned) {
  constexpr float textX = 100, textWidth = 190;
  ui::put(cell, Sprite::create(badge.getPath()), {58, rowHeight / 2})->setScale(0.66f);
  ui::Look look{.size = 25, .box = {textWidth, 34}, .horizontal = Align::start};
  ui::put(cell, ui::label(badge.getName(), look), {textX, 48}, {0, 0.5f});

  // A buff of 0.05 shows as 5%. One that comes to 0 shows a dash, which stays uncoloured even in
  // an earned row.
  const int percent = truncated(badge.getBuffCount(true) * 100);
  look.size = 20;
  if (isEarned && percent != 0) look.color = {255, 255, 0};
  ui::put(cell, ui::label(percent == 0 ? "-" : ui::text("t_badge_spec", percent) + "%", look), {textX, 20},
          {0, 0.5f});
}
