/*
 * Draws a scrolling list of players that a derived tab supplies, and keeps no copy of it: the
 * table and the empty-list text ask players() anew when they are drawn. uiList has to run before
 * drawTable, as it makes the table and the text node that drawTable looks up by name. A row gets
 * its background, portrait and last login here, and then drawRow lets the derived tab add its own
 * parts. Row buttons go through addRowButton, which binds each to its player.
 */
#include "game/social/friends/LayerFriendTab.h"

#include "engine/nodes/NineSlice.h"
#include "game/core/TovUtils.h"
#include "game/social/HeroLooks.h"
#include "game/social/profile/PopupOtherUserInfo.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// A negative number of days gives an empty line, and 0 has a text of its own. The last text takes
// over at longestAbsence itself: if that were 30, 29 days would still get the text before it.
std::string lastLoginOf(const InfoFriend& player) {
  const int days = player.getLoginDay();
  if (days < 0) return "";
  if (days == 0) return ui::text("t_ui_friend_info_5");
  return ui::text(days < InfoFriend::longestAbsence ? "t_ui_friend_info_6" : "t_ui_friend_info_7", days);
}

}  // namespace

void LayerFriendTab::uiList(float bottom, float top) {
  constexpr float margin = 5;
  _table = TableView::create(this, {width() - 2 * margin, top - bottom}, ScrollDirection::vertical, true);
  ui::put(this, _table, {margin, bottom})->setName("PLAYERS");
  CText* zero = ui::label("", {.size = 25, .box = {width() - 60, 0}});
  ui::put(this, zero, {width() / 2, (bottom + top) / 2})->setName("ZERO");
}

// To be called after a change to the players or to what a row shows of them. The text is set on
// each call but is seen just while the list is empty.
void LayerFriendTab::drawTable() {
  _table->reloadInPlace();
  auto* zero = find<CText>("ZERO");
  zero->setString(ui::text(emptyText()));
  zero->setVisible(players().empty());
}

void LayerFriendTab::showLoadFailure() {
  PopupDefault::showNotice("t_ui_error_2", whileAlive(this, [this](PopupDefault*) {
                             // The copy keeps the function alive while it runs, even if closing
                             // the popup destroys this tab and its _hide. A tab that was given no
                             // callback stays open.
                             if (const auto hide = _hide) hide();
                           }));
}

// --- Rows ---------------------------------------------------------------------------------------

int LayerFriendTab::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(players().size());
}

Size LayerFriendTab::tableCellSizeForIndex(TableView* table, int) {
  return {table->viewSize().width, rowHeight};
}

TableViewCell* LayerFriendTab::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(tableCellSizeForIndex(table, index));
  InfoFriend* player = players().at(index);
  // An entry without a player still gets a cell of full size, but with nothing in it.
  if (!player) return cell;
  const std::string picture =
      TovUtils::format("Assets/ui_common/list_bg_%d.png", isHighlighted(*player) ? 2 : 1);
  ui::put(cell, NineSlice::create(picture, {}, cell->contentSize()), ui::middle(cell));
  // Row refers to the player without owning him and ends with this call, so a button's callback
  // must not capture it.
  const Row row{*player, index, cell, ui::addMenu(cell)};
  addPortrait(row);
  addRemark(row, lastLoginOf(*player), 22);
  drawRow(row);
  return cell;
}

// The box is 106 wide with its middle at 12 + 53 = 65, so it reaches from 12 to 118 and leaves 16
// before textLeft.
void LayerFriendTab::addPortrait(const Row& row) {
  constexpr float side = 106;
  auto* box =
      addRowButton(row, "PROFILE", NineSlice::create("Assets/ui_common/box_quest.png", {}, {side, side}),
                   {12 + side / 2, rowHeight / 2}, [this](InfoFriend& player) {
                     auto* profile = PopupOtherUserInfo::create(player.getUseridx(), player.getPlatform(),
                                                                player.getNickname());
                     profile->setCallbackAsked(whileAlive(this, [this] { drawTable(); }));
                     profile->show();
                   });
  HeroLooks::of(row.player.getCostume()).addHero(box, {side / 2 - 14, 14}, 0.55f);
}

void LayerFriendTab::addNickname(const Row& row, float left, float width) {
  const std::string& nickname = row.player.getNickname();
  const ui::Look look{
      .size = 30, .color = ui::gold, .box = {width, 44}, .horizontal = Align::start, .wraps = false};
  ui::put(row.cell, ui::playerText(nickname.empty() ? ui::text("t_ui_friend_msg_12") : nickname, look),
          {left, 88}, {0, 0.5f});
}

// y is the middle of the line, as the anchor is 0.5. The last login at 22 takes 8 to 36 with its
// box of 28, and a nickname at 88 takes 66 to 110 with its 44. That leaves 30 between them for one
// more remark.
void LayerFriendTab::addRemark(const Row& row, const std::string& text, float y) {
  const Rgb color = isHighlighted(row.player) ? Rgb::white : ui::dimText;
  const ui::Look look{
      .size = 18, .color = color, .box = {250, 28}, .horizontal = Align::start, .wraps = false};
  ui::put(row.cell, ui::label(text, look), {textLeft, y}, {0, 0.5f});
}

TovNode::TovMenuItemSprite* LayerFriendTab::addRowButton(const Row& row, const char* name, Node* picture,
                                                         Vec2 position, RowAction action) {
  // It holds the player, as the list may change before it is drawn anew.
  auto* button = TovNode::TovMenuItemSprite::create(
      picture, nullptr, [player = RefPtr<InfoFriend>(&row.player), action](Ref*) { action(*player); });
  button->setName(TovUtils::format("%s_%d", name, row.index));
  return ui::put(row.menu, button, position);
}
