/*
 * A derived screen calls initPaged first, which creates the arrows and the own bar, and then adds
 * its extras. Each press asks for a page through requestPage, and the answer comes back to
 * callbackUserRankInfo, which fills the list and brings arrows and bar up to date. The current
 * page is not kept here but in RankingManager.
 */
#include "game/social/ranking/PagedRankingScreen.h"

#include "game/shell/account/AccountManager.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PictureButton.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/PopupLoading.h"

bool PagedRankingScreen::initPaged(E_RANK_LOCAL_TYPE board, Style style) {
  // The style is a copy, so these changes don't reach the caller's.
  if (board != E_RANK_LOCAL_TYPE::HIGH_FLOOR) {
    style.backdrop = "Assets/ui/ranking/ranking_user_bg2.png";
    style.hasReportSwitch = false;
  }
  // The arrows stand at the two sides of the list.
  style.rowTouchInset = 150;
  // What follows is placed by the frame and the boxes of the base screen, so it can't come
  // earlier.
  if (!initScreen(board, style)) return false;
  constexpr float arrowInset = 34;
  _previous = addArrow("PREV", "Assets/ui_common/arrow_L02.png", arrowInset, -1);
  _next = addArrow("NEXT", "Assets/ui_common/arrow_R02.png", _frame->width() - arrowInset, 1);
  initOwnBar();
  return true;
}

Node* PagedRankingScreen::addArrow(const char* name, const char* picture, float x, int step) {
  constexpr float middleOfList = 468;
  // The page is read at the press, not when the arrow is made: on page 4 the steps -1 and 1 ask
  // for 3 and 5.
  auto* arrow = ui::button(
      picture, [this, step](Ref*) { requestPage(RankingManager::getInstance()->getNowPage() + step); });
  arrow->setName(name);
  arrow->setTouchRect({arrow->width() + 15, arrow->height() + 40});
  // Hidden until a successful answer has told which pages there are.
  arrow->setVisible(false);
  return ui::put(ui::addMenu(_frame), arrow, {x, middleOfList});
}

void PagedRankingScreen::initOwnBar() {
  const Size size(bottomBox()->width(), 48);
  _ownBar = ui::put(_frame, NineSlice::create("Assets/ui_common/btn_2_4_on.png", {}, size),
                    {_frame->width() / 2, bottomBox()->boundingBox().top() + 5}, {0.5f, 0});
  const float middle = size.height / 2;
  const ui::Look look{.size = 23, .color = CellRank::ownColor};
  _ownRank = ui::put(_ownBar, ui::label("", look), {20, middle}, {0, 0.5f});
  _ownRank->setName("MY_RANK");
  _ownNick = ui::put(_ownBar, ui::playerText(AccountManager::getInstance()->getUserNick(), look),
                     {size.width / 2 - 80, middle});
  _ownNick->setName("MY_NICK");

  auto* button = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {212, 60}, ui::text("t_ui_rank_view_my_rank"),
      [this](Ref*) { requestPage(RankingManager::ownPage); }, 28);
  ui::put(ui::addMenu(_ownBar), button, {size.width, middle}, {1, 0.5f})->setName("VIEW_MY_RANK");
}

// Needs the bar from initPaged. The rank moves to the right of the picture, so a wide one takes
// room from the nickname.
void PagedRankingScreen::addBeforeOwnRank(Node* picture) {
  ui::put(_ownBar, picture, {6, _ownBar->height() / 2}, {0, 0.5f});
  _ownRank->setX(picture->boundingBox().right() + 6);
}

void PagedRankingScreen::addRewardButton(std::function<void()> onClick) {
  auto* button = ui::swellingButton("Assets/ui/ranking/icon_ranking_2.png", [onClick](Ref*) { onClick(); });
  button->setName("RANK_REWARD");
  ui::put(ui::addMenu(backdrop()), button, {backdrop()->width() - 50, backdrop()->height() - 48});
  CText* caption = ui::outlinedLabel(ui::text("t_ui_raidreward_icon"), {.size = 18}, 1);
  ui::put(button, caption, {button->width() / 2, 8}, {0.5f, 1});
}

RankingManager::BoardDone PagedRankingScreen::whenLoaded() {
  return PopupLoading::whenEachAnswered(this, &PagedRankingScreen::callbackUserRankInfo);
}

void PagedRankingScreen::callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) {
  // After a failure the list, the arrows and the bar stay as they were.
  if (!succeeded) return;
  RankingScreen::callbackUserRankInfo(succeeded, list, top);
  const auto* ranking = RankingManager::getInstance();
  // On page 1 of 3 only the right arrow shows, on page 3 only the left, and with a single page
  // neither.
  _previous->setVisible(ranking->getNowPage() > 1);
  _next->setVisible(ranking->getNowPage() < ranking->getMaxPage());
  // Without an own entry the label keeps its text, which is empty at first.
  if (const RankInfo* mine = myRank()) _ownRank->setString(std::to_string(mine->getRank()));
  // Read again because the name can change while the screen is open; callbackNicnameUpdate asks
  // for a page and so leads here.
  _ownNick->setString(AccountManager::getInstance()->getUserNick());
}
