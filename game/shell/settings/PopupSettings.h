#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

enum class E_FUNCTION_ACTIVE;

// The volumes, the game's switches, and the way to the notifications. Every change is saved at once.
class PopupSettings : public DelegatePopup {
 public:
  static PopupSettings* create() { return make<PopupSettings>(); }
  bool init() override;
  using DelegatePopup::init;

 private:
  // The slider is named like the key of its text.
  void addVolume(const char* text, float y, float volume, void (*setVolume)(float));
  void uiFunctions();
  void uiAlarmButton();

  void onClickAlarmSetting();
  // Saves a switch and lets what is running know of it.
  static void setFunction(E_FUNCTION_ACTIVE function, bool on);
};
