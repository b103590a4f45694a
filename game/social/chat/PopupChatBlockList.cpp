/*
 * Lists the blocked players and unblocks them one by one. The rows come from a copy of the
 * manager's list, which drawTable renews after each change. Unblocking also refreshes the chat,
 * where the player's messages may show again.
 */
#include "game/social/chat/PopupChatBlockList.h"

#include "game/core/RefreshManager.h"
#include "game/social/chat/ChatManager.h"
#include "game/ui/PlayerViews.h"

namespace {

constexpr float rowHeight = 75;

}  // namespace

bool PopupChatBlockList::init() {
  if (!initFrame()) return false;
  addTitle(ui::text("t_ui_userblock_blocklist"));
  // The list gets what heading and margins leave: 444 - 75 - 2 * 25 = 319.
  const Size view(innerWidth, frameSize.height - headingHeight - 2 * margin);
  _table = ui::put(_frame, TableView::create(this, view, ScrollDirection::vertical, true), {margin, margin});
  _noData = ui::put(_frame, ui::label(ui::text("t_ui_msg_nodata")),
                    {frameSize.width / 2, margin + view.height / 2});
  drawTable();
  return true;
}

void PopupChatBlockList::drawTable() {
  // The copy is renewed before the reload, because the table takes both the number of rows and
  // their texts from it.
  _entries = ChatManager::getInstance()->getBlockList();
  _table->reloadInPlace();
  _noData->setVisible(_entries.empty());
}

Size PopupChatBlockList::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* PopupChatBlockList::tableCellAtIndex(TableView* table, int index) {
  const std::string& entry = _entries[index];
  TableViewCell* cell = table->takeEmptyCell();
  const ui::Look name{.box = {270, 40}, .horizontal = Align::start};
  ui::put(cell, ui::playerText(ChatManager::nicknameOf(entry), name), {20, rowHeight / 2}, {0, 0.5f});

  // The button keeps the id and not the index, which would point to another player once an entry
  // before it is gone.
  auto* unblock =
      ui::wideButton("Assets/ui_common/btn_baphomet.png", {150, 64}, ui::text("t_ui_userblock_unblock"),
                     [this, userId = ChatManager::userIdOf(entry)](Ref*) { onClickUnBlock(userId); });
  unblock->setName("UNBLOCK_" + std::to_string(index));
  ui::put(ui::addMenu(cell), unblock, {table->width() - unblock->width() / 2, rowHeight / 2});
  return cell;
}

void PopupChatBlockList::onClickUnBlock(const std::string& userId) {
  ChatManager::getInstance()->delBlockList(userId);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CHATTING);
  drawTable();
}
