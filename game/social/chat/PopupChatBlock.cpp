/*
 * Asks for confirmation and then puts a message's author on the block list. The manager holds the
 * list and leaves the check for room to its caller, which is onClickReport. After blocking, a
 * refresh of the chat lets the open message list drop the author's messages.
 */
#include "game/social/chat/PopupChatBlock.h"

#include "game/core/RefreshManager.h"
#include "game/core/UtilsString.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/PopupChatBlockList.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* buttonPicture = "Assets/ui_common/btn_1_1_on.png";
constexpr Size buttonSize{212, 100};

}  // namespace

bool PopupChatBlock::init(InfoChat* chat) {
  if (!initFrame()) return false;
  // Has to be set before uiContents, which reads the nickname from it.
  _chat = chat;
  addTitle(ui::text("t_ui_userblock"));
  uiContents();
  uiButton();
  return true;
}

void PopupChatBlock::uiContents() {
  constexpr float nameHeight = 50, middle = frameSize.width / 2;
  // Measured from the frame's lower edge: top is 444 - 75 - 25 = 344 and bottom 100 + 2 * 25 =
  // 150. Less the 50 for the name, the question has a height of 144.
  constexpr float top = frameSize.height - headingHeight - margin, bottom = buttonSize.height + 2 * margin;
  ui::put(_frame,
          ui::label(ui::text("t_ui_userblock_chat"), {.box = {innerWidth, top - bottom - nameHeight}}),
          {middle, top}, {0.5f, 1});
  ui::put(_frame, ui::playerText(_chat->getUserNick(), {.color = {255, 255, 0}}), {middle, bottom},
          {0.5f, 0});
}

void PopupChatBlock::uiButton() {
  auto* list = ui::wideButton(
      buttonPicture, buttonSize, ui::text("t_ui_userblock_blocklist_btn"),
      [](Ref*) { showPopup<PopupChatBlockList>(); }, 26);
  list->setName("BLOCK_LIST");

  auto* block = ui::wideButton(buttonPicture, buttonSize, [this](Ref*) { onClickReport(); });
  block->setName("BLOCK");
  // Caption and count meet at the button's middle, one above it and one below.
  const ui::Look caption{.size = 26, .box = {buttonSize.width * 0.9f, 36}};
  ui::put(block, ui::label(ui::text("t_ui_userblock"), caption), ui::middle(block), {0.5f, 0});
  const auto* chat = ChatManager::getInstance();
  const std::string count =
      UtilsString::format("(%d/%d)", chat->getBlockListCount(), chat->getBlockListMax());
  ui::put(block, ui::label(count, {.size = 20}), ui::middle(block), {0.5f, 1});

  auto* menu = ui::addMenu(_frame, {frameSize.width / 2, margin + buttonSize.height / 2});
  menu->add(list);
  menu->add(block);
  menu->alignInRow(10);
}

void PopupChatBlock::onClickReport() {
  auto* chat = ChatManager::getInstance();
  // At 50 of 50 the popup stays open, so the player can go to the list and unblock somebody.
  if (chat->getBlockListCount() >= chat->getBlockListMax()) {
    PopupDefault::showNotice("t_ui_userblock_full");
    return;
  }
  chat->addBlockList(_chat->getUserId(), _chat->getUserNick());
  // Only after the entry is in the list, as the chat filters its messages anew during this call.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CHATTING);
  hide();
}
