#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The mailbox.
// TODO(social): the popup; until then there is none to show.
class MailPopup : public DelegatePopup {
 public:
  static MailPopup* create() { return nullptr; }
};
