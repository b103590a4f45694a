/*
 * Builds a framed popup for one badge, with its icon, description and total buff above a scrolling
 * list of the awards that the player holds. The init method looks the badge up in BadgeManager,
 * keeps its awards in _awards and then makes a table that has the popup itself as its data source.
 * The table gets its row count, row size and row contents through the three overrides, and these
 * read _awards. Nothing refills that list later, so the rows show the awards as they were at
 * opening.
 */
#include "game/missions/badges/PopupBadgeDetail.h"

#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/missions/badges/BadgeLooks.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size frameSize{528, 688};
constexpr Size listSize{496, 438};
// Centres the list across the frame: (528 - 496) / 2 leaves 16 on either side. From 25 the list
// reaches up to 463 and the badge's area to 613, so 75 of the frame's 688 remain for the title.
constexpr Vec2 listCorner{(frameSize.width - listSize.width) / 2, 25};

}  // namespace

PopupBadgeDetail::PopupBadgeDetail() = default;
PopupBadgeDetail::~PopupBadgeDetail() = default;

bool PopupBadgeDetail::init(int badge) {
  const InfoBadge* known = BadgeManager::getInstance()->getBadge(badge);
  // The lookup is tested first, so an unknown number fails before any of the popup is built.
  if (!known || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Must be filled before the table is made below, as the table takes its rows from it.
  _awards = BadgeManager::getInstance()->getListHaveFromBadgeIdx(badge);
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_shop_bonus_msg_5"));
  addCloseButton();
  uiBadgeInfo(*known);
  ui::put(_frame, TableView::create(this, listSize, ScrollDirection::vertical, true), listCorner);
  return true;
}

void PopupBadgeDetail::uiBadgeInfo(const InfoBadge& badge) {
  Node* area =
      ui::put(_frame, ui::group({listSize.width, 150}), listCorner + Vec2(0, listSize.height), {0, 0});
  // The icon ends at 130 and both texts begin at 140. The description stands on this middle line
  // and the sum hangs under it.
  const float middle = area->height() / 2;
  ui::put(area, badgeLooks::icon(badge), {130, middle}, {1, 0.5f});
  const ui::Look deed{
      .color = {255, 255, 0}, .box = {350, 70}, .horizontal = Align::start, .vertical = Align::end};
  ui::put(area, ui::label(badge.getDesc(), deed), {140, middle}, {0, 0});
  const float total = BadgeManager::getInstance()->getBadgeBuffCount(badge.getBuffType(), badge.getIdx());
  const ui::Look sum{.size = 20, .color = {255, 140, 0}, .box = {350, 32}, .horizontal = Align::start};
  ui::put(area, ui::label(ui::text("t_ui_badge_total", badgeLooks::percentOf(total)), sum), {140, middle},
          {0, 1});
}

int PopupBadgeDetail::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_awards.size());
}

Size PopupBadgeDetail::tableCellSizeForIndex(TableView*, int) {
  return {listSize.width, 110};
}

TableViewCell* PopupBadgeDetail::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(tableCellSizeForIndex(table, index));
  // The box is 5 lower than its cell, which leaves a gap between neighbouring rows.
  Node* box = NineSlice::create("Assets/ui_common/base_box_1_7.png", {}, {cell->width(), cell->height() - 5});
  ui::put(cell, box, ui::middle(cell), {0.5f, 0.5f});
  const InfoBadgeHave& award = *_awards[index];
  const std::string text =
      ui::text("t_ui_badge_created", UtilsDate::getTimeString(award.getCreated(), UtilsDate::DATE)) + "\n" +
      ui::text("t_ui_badge_spec", badgeLooks::percentOf(award.getBuffCount()));
  ui::put(box, ui::label(text, {.size = 20, .box = box->contentSize() * 0.95f, .horizontal = Align::start}),
          ui::middle(box));
  return cell;
}
