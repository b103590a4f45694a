/*
 * Offers three ways to deal with a message's author, each of which opens another popup with data
 * from the kept message. Details and report open on top of this one, while blocking replaces it.
 */
#include "game/social/chat/PopupChatInfo.h"

#include "game/shell/account/PopupUserReport.h"
#include "game/social/chat/PopupChatBlock.h"
#include "game/social/profile/PopupOtherUserInfo.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupChatInfo::init(InfoChat* chat) {
  if (!initFrame()) return false;
  _chat = chat;
  ui::addNameAsTitle(_frame, chat->getUserNick(), 32);
  uiButton();
  return true;
}

void PopupChatInfo::uiButton() {
  // The middle of the room under the heading: (444 - 75) / 2 = 184.5.
  auto* menu = ui::addMenu(_frame, {frameSize.width / 2, (frameSize.height - headingHeight) / 2});
  // The click handler copies the member pointer, since it runs long after this helper is gone.
  const auto add = [&](const char* name, const char* key, void (PopupChatInfo::*onClick)()) {
    auto* button = ui::wideButton(
        "Assets/ui_common/btn_1_1_on.png", {380, 70}, ui::text(key),
        [this, onClick](Ref*) { (this->*onClick)(); }, 26);
    button->setName(name);
    menu->add(button);
  };
  add("CHAT_DETAIL", "t_ui_menu_stat_button_1", &PopupChatInfo::onClickDetail);
  add("CHAT_REPORT", "t_ui_report", &PopupChatInfo::onClickReport);
  add("CHAT_BLOCK", "t_ui_userblock", &PopupChatInfo::onClickBlock);
  menu->alignInColumn(20);
}

void PopupChatInfo::onClickDetail() {
  showPopup<PopupOtherUserInfo>(_chat->getUserIdx(), _chat->getUserPlatform(), _chat->getUserNick());
}

void PopupChatInfo::onClickReport() {
  showPopup<PopupUserReport>(E_REPORT_TYPE::CHAT, _chat->getUserIdx(), _chat->getUserNick(),
                             _chat->getUserPlatform(), _chat->getMessage());
}

void PopupChatInfo::onClickBlock() {
  // The next popup takes its own reference to the message in its init, so the message outlives
  // this one.
  showPopup<PopupChatBlock>(_chat.get());
  hide();
}
