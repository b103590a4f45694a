#include "game/social/ranking/PopupRanking.h"

bool PopupRanking::init(E_RANK_LOCAL_TYPE board) {
  return initScreen(board, {.description = "t_ui_rank_desc_1", .rows = {.greysPassed = true}});
}

void PopupRanking::show() {
  RankingScreen::show();
  if (board() == E_RANK_LOCAL_TYPE::HIGH_FLOOR) openFloors();
}

void PopupRanking::callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) {
  if (!succeeded) return hide();
  RankingScreen::callbackUserRankInfo(succeeded, list, top);
}
