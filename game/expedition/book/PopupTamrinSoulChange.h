#pragma once

#include <array>
#include <functional>

#include "game/expedition/book/InfoTradeItems.h"
#include "game/ui/popups/DelegatePopup.h"

// Turns soul pieces into the souls of random monsters, without the server.
class PopupTamrinSoulChange : public DelegatePopup {
 public:
  static PopupTamrinSoulChange* create() { return make<PopupTamrinSoulChange>(); }
  bool init() override;

  // Called after each trade.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void uiContents();
  void uiRow(size_t index);
  void onClickArrow(InfoTradeItems& trade, bool isUp);
  void onClickTrade(InfoTradeItems& trade);

  std::array<InfoTradeItems, 2> _trades{{{10, 1}, {100, 10}}};
  Node* _contents = nullptr;
  std::function<void()> _callbackResult;
};
