#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class InfoLootSyntheticSlot;
class TimeSkipPanel;

// Buys time off a synthesis for costume coins.
class PopupTamrinLootTimeReduction : public DelegatePopup {
 public:
  static PopupTamrinLootTimeReduction* create(int slot) { return make<PopupTamrinLootTimeReduction>(slot); }
  bool init(int slot);

  // Hears the server's answer to the purchase.
  void setCallbackResult(std::function<void(bool succeeded, int code)> callback) {
    _callbackResult = std::move(callback);
  }
  void update(float seconds) override;

 private:
  void drawOffer();
  void onClickArrow(int by);
  void onClickReduction();
  void callbakcReduction(bool succeeded, int code);

  // Null once the manager no longer has it.
  const InfoLootSyntheticSlot* slot() const;
  long long secondsLeft() const;
  int price() const { return _count * _unitPrice; }

  int _slot = 0;
  int _count = 1;
  int _unitPrice = 0;
  int _minutesOfUnit = 0;
  std::function<void(bool, int)> _callbackResult;
  TimeSkipPanel* _panel = nullptr;
};
