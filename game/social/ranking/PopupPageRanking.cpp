/*
 * Sets up the paged screen for one board and asks for the page with the player's own rank when it
 * is shown. The race gets its own description, podium scores and reward button, and it is the one
 * board for which requestPage sends anything.
 */
#include "game/social/ranking/PopupPageRanking.h"

#include "game/race/PopupEventRaceRankRewardInfo.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupPageRanking::init(E_RANK_LOCAL_TYPE board) {
  const bool isRace = board == E_RANK_LOCAL_TYPE::EVENT_RACE;
  const Style style{.description = isRace ? "t_ui_rank_desc_4" : nullptr,
                    .podiumScore = isRace ? rankScore::shortened : rankScore::grouped,
                    .rows = {.score = rankScore::shortened}};
  if (!initPaged(board, style)) return false;
  // Puts the frame's position half its height below the popup's upper edge.
  _frame->setY(height() - _frame->height() / 2);
  if (isRace) addRewardButton([] { showPopup<PopupEventRaceRankRewardInfo>(); });
  return true;
}

void PopupPageRanking::show() {
  PagedRankingScreen::show();
  requestPage(RankingManager::ownPage);
}

void PopupPageRanking::requestPage(int page) {
  if (board() == E_RANK_LOCAL_TYPE::EVENT_RACE)
    RankingManager::getInstance()->requestEventRaceRankInfo(page, whenLoaded());
}
