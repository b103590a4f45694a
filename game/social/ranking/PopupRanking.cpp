/*
 * Opening goes through a few checks, and the ranking itself is loaded only when the popup is
 * shown. A failed request closes it again.
 */
#include "game/social/ranking/PopupRanking.h"

#include "game/player/UserInfoConfig.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupUserNickname.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

void PopupRanking::open() {
  // The order matters: the nickname is looked at only after the login check, and the age of the
  // save only once there is a name. Whichever check fails first, the ranking isn't opened.
  if (!checkLogin()) return;
  if (AccountManager::getInstance()->getUserNick().empty()) {
    showPopup<PopupUserNickname>();
  } else if (UserInfoConfig::getInstance()->isSaveTooOldToRank()) {
    PopupDefault::showNotice("t_ui_error_51");
  } else {
    showPopup<PopupRanking>(E_RANK_LOCAL_TYPE::HIGH_FLOOR);
  }
}

bool PopupRanking::init(E_RANK_LOCAL_TYPE board) {
  return initScreen(board, {.description = "t_ui_rank_desc_1", .rows = {.greysPassed = true}});
}

void PopupRanking::show() {
  RankingScreen::show();
  if (board() == E_RANK_LOCAL_TYPE::HIGH_FLOOR) openFloors();
}

void PopupRanking::callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) {
  // The base method is skipped here, so no empty list is drawn.
  if (!succeeded) return hide();
  RankingScreen::callbackUserRankInfo(succeeded, list, top);
}
