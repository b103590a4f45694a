/*
 * Shows the mine as a list of seven rows and sells its minerals. Each row is drawn from
 * MineralManager, and refreshers keep its gauge, clock, owned count and button colour up to date.
 * Prices and pack sizes are written only when a row is drawn, so purchases and a change of the
 * special mineral end in drawList. Gem purchases go through MineralManager::onBuy, packs for money
 * through sellMinerals.
 */
#include "game/home/mine/UILayoutMine.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LoadingBar.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/home/mine/MineralManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/ui/ProductSale.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/MineralPrices.h"

using home::OfferRow;

namespace {

// The special slot comes first; each other row has the number of its mineral.
constexpr int specialRow = 0, rowCount = MineralManager::firstSpecial;
constexpr ui::Look counterLook{.size = 28, .font = fonts::pixel};

MineralManager& mine() {
  return *MineralManager::getInstance();
}

// The cycle that runs: how far it is, what it yields and how long it still takes.
Node* gaugeOf(E_MINERAL mineral) {
  Sprite* gauge = Sprite::create("Assets/battle/gauge_bg.png");
  LoadingBar* bar = ui::put(gauge, LoadingBar::create("Assets/battle/gauge_gauge.png"), {}, {});
  addRefresher(bar, 0, [bar, mineral] {
    const double whole = mine().getTimeMax(mineral);
    // With 50 of 200 seconds left the bar stands at 75 percent. A mine without speed has a whole
    // of 0 and shows an empty bar.
    bar->setPercent(whole > 0 ? static_cast<float>(std::trunc(100 - mine().getTime(mineral) / whole * 100))
                              : 0);
  });

  const float middle = gauge->height() / 2;
  Sprite* icon = Sprite::create(GameData::getInstance()->GetMineMineralPath(mineral));
  ui::fit(ui::put(gauge, icon, {2.5f, middle}, {0, 0.5f}), 36);
  // The yield of the table, without the extra minerals that pet equipment may add at the end of a
  // cycle.
  ui::put(gauge, ui::label(std::to_string(mine().getAddCount(mineral)), counterLook), {55, middle},
          {0, 0.5f});
  CText* clock = ui::put(gauge, ui::label("", counterLook), {gauge->width() - 5, middle}, {1, 0.5f});
  addRefresher(clock, 1, [clock, mineral] {
    clock->setString(TovUtils::convertNumberToTime(std::max(0.0, mine().getTime(mineral)), true));
  });
  return gauge;
}

// It belongs to the scene, since the row is drawn anew at once.
void showGain(int count, const Node* ownedLabel) {
  // Taken in world coordinates while the label is still in its row: 50 to the right of its end, at
  // its upper edge.
  const Vec2 place = ownedLabel->toWorld({ownedLabel->width() + 50, ownedLabel->height()});
  CText* gain =
      ui::put(UtilsScene::getRunningScene(), ui::label("+" + std::to_string(count), counterLook), place, {});
  gain->setZ(PopupToast::zOrder);
  // The text removes itself after fading for half a second, so nobody has to keep it.
  gain->run(action::sequence(action::fadeOut(0.5f), action::removeSelf()));
}

}  // namespace

bool UILayoutMine::init() {
  constexpr float stripHeight = 100;
  // Room for all rows without scrolling: 100 + 7 * 135 = 1045. The list gets the 945 below the
  // strip.
  if (!initTab(stripHeight + rowCount * OfferRow::height)) return false;
  uiMineInfo(addStrip(Layout::create({innerWidth, stripHeight})));
  uiList(stripHeight, OfferRow::height);
  return true;
}

void UILayoutMine::onEnter() {
  ListTab::onEnter();
  TovAnalyticsManager::LogEvent("z_mine_enter", false);
  // The week's packs may have been renewed since the game has started.
  CashManager::getInstance()->requestPurchaseRemainingAll(whileAlive(this, [this](bool) { drawList(); }));
  StoryManager* stories = StoryManager::getInstance();
  // Everything below belongs to visits before the mine's story is open.
  if (stories->isStoryOpen(story::mine)) return;
  stories->showStory(story::mine);
  UserInfo* user = UserInfo::getInstance();
  // A mole the player already has must keep its level, which the next line would set to 1, and
  // must not count as a new pet.
  if (user->getPet(E_PLACE::NORMAL, pet::mole)) return;
  user->setPetLevel(E_PLACE::NORMAL, pet::mole, 1, true);
  AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PETS, 1, true);
  PopupToastPet::show(pet::mole);
}

int64_t UILayoutMine::listviewNumberOfCells(CListView*) {
  return rowCount;
}

void UILayoutMine::listviewCell(CListView*, Layout* cell, int index) {
  // Row 0 asks for the chosen special mineral, from 7 to 11; rows 1 to 6 are their own minerals.
  const E_MINERAL mineral = index == specialRow ? mine().getSpecialMineral() : index;
  const GameData* data = GameData::getInstance();
  // Made before the row, because the buy callback needs it to place the gain beside it; it is put
  // into the row further down.
  CText* owned = ui::label("", {.size = 22});
  const auto change = [this, index] {
    // The icons of normal minerals can be clicked too, but do nothing.
    if (index == specialRow) onClickMineSpecialChange();
  };
  const OfferRow row(cell, index, data->GetMineMineralName(mineral), change,
                     [this, mineral, owned](const Node* button) { onClickMineBuy(mineral, button, owned); });

  ui::put(row.iconButton, ui::pixelArt(data->GetMineMineralPath(mineral), 1.5f), ui::middle(row.iconButton));
  if (index == specialRow) {
    ui::put(row.iconButton, ui::label(ui::text("t_ui_mine_change"), {.size = 22, .color = ui::yellow}),
            {row.iconButton->width() / 2, 5}, {0.5f, 0});
  }

  const Node* gauge =
      ui::put(row.background, gaugeOf(mineral), {OfferRow::textLeft, OfferRow::textMargin}, {});
  // Stands above the gauge, so the gauge has to be placed first.
  ui::put(row.background, owned, {OfferRow::textLeft, gauge->boundingBox().top() + 8}, {});
  addRefresher(owned, 1,
               [owned, mineral] { owned->setString(ui::text("t_ui_mine_msg_1", mine().getCount(mineral))); });

  uiPack(row, mineral);
  home::addGemPrice(row.buyButton, mine().getBuyPrice(mineral), 0.25f);
  home::addGain(row.buyButton, std::to_string(mine().getAddCountBuy(mineral)));
  // The same two conditions that onBuy checks. They are asked again and again, so the button also
  // turns grey when gems are spent elsewhere.
  row.greyUnless([mineral] {
    return mine().getBuyCount(mineral) < mine().getBuyCountMax() &&
           UserInfoMoney::getInstance()->getGem() >= mine().getBuyPrice(mineral);
  });
}

void UILayoutMine::uiPack(const OfferRow& row, E_MINERAL mineral) {
  const CashManager* shop = CashManager::getInstance();
  const InfoProduct* pack = shop->getProduct(MineralManager::getBuyPurchaseType(mineral));
  // Without a product the row simply has no pack button.
  if (!pack) return;
  // Being sold out changes only the picture; a click still goes to sellMinerals.
  const char* picture =
      shop->isSoldOut(*pack) ? "Assets/ui_common/quest_btn_off.png" : "Assets/ui_common/quest_btn_on.png";
  Button* button = home::button("PACK_" + std::to_string(mineral), picture,
                                [this, mineral] { onClickMineBuyPurchase(mineral); });
  const Rect gems = row.buyButton->boundingBox();
  // The pack's upper right corner lies 8 to the left of the gem button and 4 below its top, so the
  // gem button must be in place already.
  ui::put(row.background, button, {gems.origin().x - 8, gems.top() - 4}, {1, 1});
  const float middle = button->height() / 2;
  ui::put(button, ui::moreMinerals(), {32, middle});
  ui::put(button, ui::label(pack->getPrice(), {.box = {button->width() - 60, 36}}),
          {button->width() / 2 + 18, middle});
}

void UILayoutMine::onClickMineBuyPurchase(E_MINERAL mineral) {
  sellMinerals(this, mineral, [this] { drawList(); });
}

void UILayoutMine::onClickMineSpecialChange() {
  const E_MINERAL chosen = mine().getSpecialMineral();
  // Goes through the special minerals in a circle: 7, 8 and so on to 11, then 7 again.
  mine().setSpecialMineral(chosen < MineralManager::lastSpecial ? chosen + 1 : MineralManager::firstSpecial);
  drawList();
}

void UILayoutMine::onClickMineBuy(E_MINERAL mineral, const Node* button, const Node* ownedLabel) {
  const int count = mine().getAddCountBuy(mineral);
  switch (mine().onBuy(mineral)) {
    case BUY_DONE:
      // Must come before drawList, since it measures a label of the row that is about to be
      // replaced.
      showGain(count, ownedLabel);
      return drawList();
    case BUY_TOO_POOR:
      return showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
    case BUY_REFUSED:
      // The day's limit is reached. The pass would raise it by two, so the toast appears only for
      // a player who hasn't bought the pass; with it, the click has no visible effect.
      const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
      if (pass && !pass->isBuyPass()) home::toastOver(button, 0.5f, ui::text("t_ui_dungeonpass_v2_6"));
  }
}
