#include "game/shell/ads/PopupAdsTovGames.h"

#include "game/ui/popups/PopupDefault.h"

PopupAdsTovGames* PopupAdsTovGames::create() {
  return make<PopupAdsTovGames>(DelegatePopupType::FRAMELESS);
}

void PopupAdsTovGames::show() {
  PopupDefault::showNotice("t_ui_error_14");
}
