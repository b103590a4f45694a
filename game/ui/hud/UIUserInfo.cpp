/*
 * Shows portrait, nickname and rank in a box of fixed size that opens a popup when touched.
 * uiContainer() builds the nodes once, and drawContainer() renews the face and the rank in them.
 * Costume topics from RefreshManager and answers from RankingManager both end in drawContainer(),
 * while the nickname is polled by an action on its own label.
 */
#include "game/ui/hud/UIUserInfo.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Layout.h"
#include "game/core/RefreshManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/stats/PopupStat.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/ranking/PopupRanking.h"
#include "game/social/ranking/RankingManager.h"
#include "game/ui/CText.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/popups/ShowPopup.h"

bool UIUserInfo::init(E_PLACE place) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), Size(240, 62))) return false;
  setAnchor(0.5f, 0.5f);
  _place = place;
  // The lambda uses this and is handed to a manager that can outlive the box, hence the tie to its
  // lifetime.
  RankingManager::getInstance()->setCallbackReDraw(
      whileAlive(this, [this](bool succeeded) { callbackRank(succeeded); }));
  _container = Layout::create(contentSize());
  add(_container);
  uiContainer();
  // Registered after uiContainer(), because refresh() draws into _portrait and _rank, which are
  // null until then.
  RefreshManager::getInstance()->addUI(E_REFRESH::COSTUME, this);
  RefreshManager::getInstance()->addUI(E_REFRESH::COSTUME_BUY, this);
  return true;
}

void UIUserInfo::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::COSTUME || topic == E_REFRESH::COSTUME_BUY) drawContainer();
}

// Success and failure are treated alike: the box is drawn from whatever rank the manager holds.
void UIUserInfo::callbackRank(bool) {
  drawContainer();
}

// --- Looks --------------------------------------------------------------------------------------

void UIUserInfo::uiContainer() {
  // Added first, so it lies behind the other parts; a touch on it opens the stats.
  Button* background = Button::create("Assets/ui/main/main_hero_bg.png");
  background->setSliced();
  background->setContentSize(contentSize());
  background->onClick([this](Ref* sender) { onClickStat(sender); });
  ui::put(_container, background, {}, {0, 0});

  _portrait = ui::put(_container, ImageView::create("Assets/ui/main/main_hero_edge.png"), {5, height() / 2},
                      {0, 0.5f});

  const float left = 66;
  const std::string nickname = AccountManager::getInstance()->getUserNick();
  CText* name = ui::playerText(nickname, {.size = 20, .color = {213, 192, 125}, .horizontal = Align::start});
  // Leaves 240 - 66 - 10 = 164 by 31 for the nickname; a longer one is shrunk to fit instead of
  // being cut off.
  name->setTextAreaSize({width() - left - 10, height() / 2});
  name->setTextOverflow(Overflow::shrink);
  ui::put(_container, name, {left, height() / 2}, {0, 0});
  const auto update = [name] { name->setString(AccountManager::getInstance()->getUserNick()); };
  // Nothing here reports a new nickname, so the label reads it again every second. The action runs
  // on the label it captures and so ends with it.
  name->run(action::forever(action::sequence(action::wait(1), action::call(update))));

  const float rankMiddle = height() * 0.3f;
  Sprite* crown = Sprite::create("Assets/ui/ranking/icon_ranking.png");
  crown->setScale(0.6f);
  ui::put(_container, crown, {left, rankMiddle}, {0, 0.5f});
  const float rankLeft = 90;
  // The plain title stands here until drawContainer() finds a rank.
  _rank = ui::outlinedLabel(ui::text("t_ui_rank_title"),
                            {.color = {92, 230, 255},
                             .box = {width() - rankLeft - 5, 32},
                             .horizontal = Align::start,
                             .wraps = false},
                            1);
  ui::put(_container, _rank, {rankLeft, rankMiddle}, {0, 0.5f});

  // An invisible touch area over the rank. It is added after the background button, so touches on
  // it open the ranking and not the stats.
  Layout* rankArea = Layout::create({170, 35});
  rankArea->setName("RANKING");
  rankArea->setTouchEnabled(true);
  rankArea->onClick([](Ref*) { PopupRanking::open(); });
  ui::put(_container, rankArea, {left, 0});
  drawContainer();
}

void UIUserInfo::drawContainer() {
  // The old face has to go first, or the faces would pile up with every redraw.
  _portrait->removeAll();
  const int skin = CostumeSkinManager::getInstance()->getCostumeSkinEquip();
  const int head = CostumeManager::getInstance()->getEquip(CostumeManager::HEAD);
  ui::put(_portrait, ui::heroFace(skin, head, _portrait->width()).sprite, ui::middle(_portrait));

  const RankInfo* rank =
      RankingManager::getInstance()->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::HIGH_FLOOR);
  // Without a rank the label keeps its former text.
  if (rank) _rank->setString(ui::text("t_ui_rank_now", rank->getRank()));
}

// --- Touches ------------------------------------------------------------------------------------

void UIUserInfo::onClickStat(Ref*) {
  showPopup<PopupStat>(E_PLACE::NORMAL);
}
