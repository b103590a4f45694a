#pragma once

#include "game/social/chat/InfoChat.h"
#include "game/social/chat/PopupChatDialog.h"

// What the player can do about the author of a message: look at him, report him or block him.
class PopupChatInfo : public PopupChatDialog {
 public:
  static PopupChatInfo* create(InfoChat* chat) { return make<PopupChatInfo>(chat); }
  bool init(InfoChat* chat);

 private:
  void uiButton();
  void onClickDetail();
  void onClickReport();
  void onClickBlock();

  RefPtr<InfoChat> _chat;
};
