/*
 * Answers a request to show with a notice alone; the frameless popup comes only from create.
 */
#include "game/shell/PopupAdsTovGames.h"

#include "game/ui/PopupDefault.h"

PopupAdsTovGames* PopupAdsTovGames::create() {
  return make<PopupAdsTovGames>(DelegatePopupType::FRAMELESS);
}

void PopupAdsTovGames::show() {
  PopupDefault::showNotice("t_ui_error_14");
}
