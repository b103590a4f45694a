#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Calls the kraken with a ticket, and offers more tickets.
class PopupKrakenTicket : public DelegatePopup {
 public:
  static PopupKrakenTicket* create() { return make<PopupKrakenTicket>(); }
  bool init() override;
  void onEnter() override;

  // Hears how the use of a ticket went, and of new tickets. The popup closes after either.
  void setCallbackUse(std::function<void(bool, int)> callback) { _callbackUse = std::move(callback); }
  void setCallbackBuy(std::function<void()> callback) { _callbackBuy = std::move(callback); }

 private:
  void uiTop();
  void uiList();
  void onClickUse();
  void callbackTicketUse(bool succeeded, int code);
  void onClickBuy(int product);

  std::function<void(bool, int)> _callbackUse;
  std::function<void()> _callbackBuy;
  Node* _list = nullptr;
};
