#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Creates a popup and puts it on the screen: showPopup<PopupStat>(E_PLACE::NORMAL).
template <class Popup, class... Arguments>
void showPopup(const Arguments&... arguments) {
  if (DelegatePopup* popup = Popup::create(arguments...)) popup->show();
}
