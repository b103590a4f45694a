/*
 * Builds a paged ranking with a drop-down list of tiers, filled from the raid's board or the board
 * of the floors. A chosen tier or page goes through request(), and callbackUserRankInfo() then
 * renews the lists and both tier icons and folds the panel. RankingManager holds the tier in view,
 * so turning a page reads it from there. The icons and the panel are made in init(), which has to
 * succeed before a reply may arrive.
 */
#include "game/social/ranking/PopupTierRanking.h"

#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/raid/tiers/PopupRaidRankRewardInfo.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr int tierCount = RankingManager::tierCount, allTiers = RankingManager::allTiers;

// What is no tier stands for all of them.
std::string iconOf(int tier) {
  return text::format("Assets/icon/icon_tier_%02d.png", tier >= 1 && tier <= tierCount ? tier : allTiers);
}

}  // namespace

bool PopupTierRanking::init(E_RANK_LOCAL_TYPE board) {
  Style style{.podiumScore = rankScore::grouped, .rows = {.score = rankScore::grouped}};
  if (board == E_RANK_LOCAL_TYPE::RAID) {
    style.description = "t_ui_rank_desc_3";
    style.podiumScore = rankScore::shortened;
  } else if (board == E_RANK_LOCAL_TYPE::HIGH_FLOOR) {
    style.description = "t_ui_rank_desc_1";
    style.podiumScore = rankScore::floor;
  }
  if (!initPaged(board, style)) return false;
  if (board == E_RANK_LOCAL_TYPE::RAID) addRewardButton([] { showPopup<PopupRaidRankRewardInfo>(); });
  // The lowest tier, 6, stands here until a reply names a tier for the player.
  _ownTier = Sprite::create(iconOf(tierCount));
  _ownTier->setName("MY_TIER");
  addBeforeOwnRank(_ownTier);
  initTierChoice();
  return true;
}

void PopupTierRanking::initTierChoice() {
  const auto unfold = [this](Ref*) { _tierPanel->setVisible(!_tierPanel->isVisible()); };
  auto* dropDown = ui::button("Assets/ui_common/btn_drop_down1_1.png", ui::singleClick(unfold));
  dropDown->setName("TIER_DROP_DOWN");
  ui::put(ui::addMenu(_frame), dropDown, {12, _frame->height() - 80}, {0, 1});
  _shownTier = ui::put(dropDown, Sprite::create(iconOf(1)), {32, dropDown->height() / 2});
  _shownTier->setName("ICON");

  _tierPanel = ui::put(_frame, Sprite::create("Assets/ui_common/btn_drop_down1_2.png"),
                       dropDown->boundingBox().origin(), {0, 1});
  _tierPanel->setName("TIER_PANEL");
  _tierPanel->setVisible(false);
  // Seven equal strips: six tiers and one for all of them. The menu starts half a step above the
  // panel's top, so place 1 lands half a step below the top and place 7 half a step above the
  // bottom.
  const float step = _tierPanel->height() / (tierCount + 1);
  Node* menu = ui::addMenu(_tierPanel, {_tierPanel->width() / 2, _tierPanel->height() + step / 2});
  for (int place = 1; place <= tierCount + 1; ++place) {
    const int tier = place <= tierCount ? place : allTiers;
    auto* item = ui::button(iconOf(tier), [this, tier](Ref*) { request(tier, 1); });
    item->setName(tier == allTiers ? "VIEW_ALL" : "TIER_" + std::to_string(tier));
    item->setTouchRect({_tierPanel->width(), step});
    ui::put(menu, item, {0, -step * place});
  }
}

void PopupTierRanking::show() {
  PagedRankingScreen::show();
  if (board() == E_RANK_LOCAL_TYPE::HIGH_FLOOR) return openFloors();
  requestPage(RankingManager::ownPage);
}

int PopupTierRanking::myTier() const {
  return myRank() ? myRank()->getTier() : 0;
}

void PopupTierRanking::request(int tier, int page) {
  // Only the raid is asked for by tier and page; for another board nothing is sent and no callback
  // follows.
  if (board() == E_RANK_LOCAL_TYPE::RAID)
    RankingManager::getInstance()->requestRaidUserRankInfo(tier, page, whenLoaded());
}

void PopupTierRanking::requestPage(int page) {
  // The player's own page lies in his own tier. Without one, myTier() gives 0, which equals
  // allTiers, so the whole board is asked for.
  request(page == RankingManager::ownPage ? myTier() : RankingManager::getInstance()->getNowTier(), page);
}

void PopupTierRanking::callbackNicnameUpdate() {
  if (board() == E_RANK_LOCAL_TYPE::HIGH_FLOOR) return reloadFloors();
  PagedRankingScreen::callbackNicnameUpdate();
}

void PopupTierRanking::callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) {
  if (!succeeded) return;
  PagedRankingScreen::callbackUserRankInfo(succeeded, list, top);
  // A 0 would make iconOf() choose the picture for all tiers, so the old icon stays instead.
  if (myTier() > 0) _ownTier->setPicture(iconOf(myTier()));
  _shownTier->setPicture(iconOf(RankingManager::getInstance()->getNowTier()));
  _tierPanel->setVisible(false);
}
