#pragma once

#include "game/core/net/StoredCallback.h"
#include "game/ui/popups/DelegatePopup.h"

// Which notifications the player wants: a switch for each kind, and one above them all.
class PopupSettingsAlarm : public DelegatePopup {
 public:
  static PopupSettingsAlarm* create() { return make<PopupSettingsAlarm>(); }
  bool init() override;
  using DelegatePopup::init;

  // Whether any of the notifications that can be switched here would come.
  static bool isAnyAlarmOn();

  // Runs when the popup closes.
  void setCallbackResult(std::function<void()> callback) { _closed = std::move(callback); }
  void hide() override;

 private:
  void uiMaster();
  void uiList();
  void callbackFunctionAll(bool on);

  Node* _list = nullptr;
  StoredCallback<> _closed;
};
