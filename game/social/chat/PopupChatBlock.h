#pragma once

#include "game/social/chat/InfoChat.h"
#include "game/social/chat/PopupChatDialog.h"

// Asks whether to block the author of a message.
class PopupChatBlock : public PopupChatDialog {
 public:
  static PopupChatBlock* create(InfoChat* chat) { return make<PopupChatBlock>(chat); }
  bool init(InfoChat* chat);

 private:
  void uiContents();
  void uiButton();
  // Blocks the author, if the list has room.
  void onClickReport();

  RefPtr<InfoChat> _chat;
};
