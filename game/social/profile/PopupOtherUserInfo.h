#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Another player's profile.
// TODO(social): the popup; until then there is none to show.
class PopupOtherUserInfo : public DelegatePopup {
 public:
  static PopupOtherUserInfo* create(int /*userIdx*/, const std::string& /*platform*/,
                                    const std::string& /*nickname*/) {
    return nullptr;
  }
};
