#pragma once

#include <functional>

#include "game/core/DelegateRefresh.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// Prison tickets, each of which multiplies the day's quest rewards further: here the player uses them and
// gets more. An offer's button is named "PRODUCT_" and the number of its product.
class PopupTicket : public DelegatePopup, public DelegateRefresh {
 public:
  static PopupTicket* create() { return make<PopupTicket>(); }
  bool init() override;
  void onEnter() override;
  void refresh(E_REFRESH, const ValueMap&) override { drawInfo(); }

  // They run once a ticket was used, and once new ones have arrived.
  void setCallbackUse(std::function<void()> callback) { _callbackUse = std::move(callback); }
  void setCallbackBuy(std::function<void()> callback) { _callbackBuy = std::move(callback); }

 private:
  void uiTop();
  void uiRatios(Vec2 place);
  void uiList();
  // The count of tickets, and the marker on the multiplier in force.
  void drawInfo();

  void onClickUse();
  void callbackTicketUse(bool succeeded, int code);
  void onClickBuy(int product);
  void callbackBuy(bool succeeded, int code, int product);

  std::function<void()> _callbackUse;
  std::function<void()> _callbackBuy;

  CText* _count = nullptr;
  Node* _marker = nullptr;
  Node* _list = nullptr;
};
