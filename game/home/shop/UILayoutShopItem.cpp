/*
 * Fills the shop tab with a list of goods and leads a purchase from the tap to its result. The
 * place is read once, in init, and decides the range of goods and whether the ad strip is shown.
 * Each cell passes its good to the handlers: a tap on buy asks for confirmation, and the confirmed
 * purchase goes through ShopItemManager, whose result either redraws the list or opens the gem
 * popup.
 */
#include "game/home/shop/UILayoutShopItem.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/home/shop/ShopItemManager.h"
#include "game/home/shop/UILayoutShopAds.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shop/Goods.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

using home::OfferRow;

bool UILayoutShopItem::init() {
  constexpr float stripHeight = 135, stripGap = 25;
  const bool isDevil = UserInfo::getInstance()->getCurrentPlace() == E_PLACE::DEVIL;
  const E_SHOP first = isDevil ? E_SHOP::DEVIL_SPEED_BUFF : E_SHOP::STACK_BUFF;
  const E_SHOP last = isDevil ? E_SHOP::DEVIL_GOLD : E_SHOP::GOLD_BIG;
  // Walks the enum's numbers, so every value between first and last becomes a row, in that order.
  // A good added in between shows up here by itself.
  for (int good = static_cast<int>(first); good <= static_cast<int>(last); ++good)
    _goods.push_back(static_cast<E_SHOP>(good));
  // In the devil domain the list starts 160 down, below the strip and its gap. The same offset
  // goes into the tab's total height, or the last rows would not fit.
  const float listTop = isDevil ? stripHeight + stripGap : 0;
  if (!initTab(listTop + OfferRow::height * static_cast<float>(_goods.size()))) return false;

  if (isDevil) {
    ui::put(addStrip(home::panel({innerWidth, stripHeight})), UILayoutShopAds::create(E_PLACE::DEVIL),
            {10, stripHeight / 2}, {0, 0.5f});
  }
  uiList(listTop, OfferRow::height);
  return true;
}

void UILayoutShopItem::listviewCell(CListView*, Layout* cell, int index) {
  const E_SHOP good = _goods[index];
  const ShopItemManager* shop = ShopItemManager::getInstance();
  // The handlers capture the good by value, so they depend neither on the index nor on this call's
  // variables.
  const OfferRow row(
      cell, static_cast<int>(good), shop->getName(good), [this, good] { onClickItemIcon(good); },
      [this, good](const Node*) { onClickItemBuyAsk(good); });

  Sprite* icon =
      ui::put(row.iconButton, ui::pixelArt(shop->getPathIcon(good), 1), ui::middle(row.iconButton));
  ui::fit(icon, row.iconButton->width());
  if (good == E_SHOP::STACK_BUFF) {
    const bool isShown = UserInfo::getInstance()->getBuffVisible(buff::stack);
    Sprite* mark = Sprite::create(isShown ? "Assets/ui/fever/fever_on.png" : "Assets/ui/fever/fever_off.png");
    ui::put(row.iconButton, mark, {row.iconButton->width() - 5, 5}, {1, 0});
  }

  const ui::Look look{.size = 22, .box = {cell->width() - 279, 64}, .horizontal = Align::start};
  CText* description =
      ui::put(row.background, ui::label("", look), {OfferRow::textLeft, OfferRow::textMargin}, {0, 0});
  // The text is read again on each refresh, so a description that changes with time stays current
  // without rebuilding the cell.
  addRefresher(description, 1, [description, good] {
    description->setString(ShopItemManager::getInstance()->getDesc(good));
  });
  if (goods::isBoostedByPass(good)) {
    for (CText* label : {row.name, description}) label->setTextColor(goods::boostedColor);
  }

  // Only the stacked buff trades its price for a word. A refused fever keeps its price and is
  // merely greyed below.
  if (good == E_SHOP::STACK_BUFF && shop->isRefused(good)) {
    ui::put(row.buyButton, ui::label("MAX", {.size = 26}), ui::middle(row.buyButton));
  } else {
    home::addGemPrice(row.buyButton, shop->getBuyPrice(good), 0.5f);
  }
  // Looks up gems, price and refusal whenever it is asked, rather than keeping the values from
  // when the cell was built.
  row.greyUnless([good] {
    const ShopItemManager* seller = ShopItemManager::getInstance();
    return UserInfoMoney::getInstance()->getGem() >= seller->getBuyPrice(good) && !seller->isRefused(good);
  });
}

void UILayoutShopItem::onClickItemIcon(E_SHOP good) {
  if (good != E_SHOP::STACK_BUFF) return;
  UserInfo* user = UserInfo::getInstance();
  user->setBuffVisible(buff::stack, !user->getBuffVisible(buff::stack));
  // Redraws so that the cell picks the other on or off mark; the refresh after it tells the views
  // that listen for costume changes.
  drawList();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
}

void UILayoutShopItem::onClickItemBuyAsk(E_SHOP good) {
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
  const ShopItemManager* shop = ShopItemManager::getInstance();
  // A lack of gems is not checked here; the player learns of it after confirming, through
  // BUY_TOO_POOR.
  if (shop->isRefused(good)) return;
  PopupDefault::ask(shop->getName(good), ui::askPrice("t_ui_msg_buy", E_ITEMS::GEM, shop->getBuyPrice(good)),
                    whileAlive(this, [this, good] { onClickItemBuy(good); }));
}

void UILayoutShopItem::onClickItemBuy(E_SHOP good) {
  ShopItemManager* shop = ShopItemManager::getInstance();
  // Gold has its own purchase method, and onBuy doesn't sell it. A refusal changes nothing on the
  // screen.
  const E_BUY_RESULT result = ShopItemManager::isGold(good) ? shop->onBuyGold(good) : shop->onBuy(good);
  if (result == BUY_DONE) drawList();
  if (result == BUY_TOO_POOR) showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
}
