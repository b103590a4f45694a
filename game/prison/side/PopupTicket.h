#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Tickets, which multiply the rewards of the prison's quests.
// TODO(prison): the popup; until then there is none to show.
class PopupTicket : public DelegatePopup {
 public:
  static PopupTicket* create() { return nullptr; }
  void setCallbackUse(std::function<void()>) {}
  void setCallbackBuy(std::function<void()>) {}
};
