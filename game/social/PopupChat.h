#pragma once

#include "game/social/E_CHAT_TYPE.h"
#include "game/ui/popups/DelegatePopup.h"

// The chat, opened on a channel.
// TODO(social): the popup; until then there is none to show.
class PopupChat : public DelegatePopup {
 public:
  static PopupChat* create(E_CHAT_TYPE /*channel*/) { return nullptr; }
};
