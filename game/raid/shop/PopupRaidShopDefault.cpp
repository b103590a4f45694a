/*
 * Builds the raid shop's window and switches between its tabs. A choice of tab goes through
 * callbackSetTab, which stores it, redraws the tab bar and then shows the matching page. Pages
 * stay in a map with a callback that runs when they are shown, so a return to a tab brings its
 * content up to date without building the layer again.
 */
#include "game/raid/shop/PopupRaidShopDefault.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/tables/InfoSetting.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/shop/UILayerRaidPurchase.h"
#include "game/raid/shop/UILayerRaidTrading.h"
#include "game/shell/start/NewDay.h"
#include "game/spirits/summon/UILayerSpiritSummon.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupsAbove.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
constexpr float titleHeight = 75, topHeight = 150, tabHeight = 90;
// In the order of E_TYPE, which starts at 1, so a tab's key is at its number less one.
constexpr const char* captionKeys[] = {"t_ui_raidshop_spiritbox_bt", "t_ui_raidshop_purchase_bt",
                                       "t_ui_raidshop_exchange_bt"};
}  // namespace

bool PopupRaidShopDefault::init(E_TYPE tab) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({730, 1268});
  standAtBottom();
  addTitle(ui::text("t_ui_raid_bt_shop"), 28);
  addCloseButton();

  // With a frame of 730 by 1268 the pages get 720 by 1043, and the tab bar starts right above them
  // at 1043.
  const float inner = _frame->width() - 10, contentHeight = _frame->height() - titleHeight - topHeight;
  _content = ui::put(_frame, ui::group({inner, contentHeight}), {5, 0});
  _tabBar = ui::put(_frame, ui::group({inner, tabHeight}), {5, contentHeight});
  ui::put(
      _frame,
      UICurrency::create({E_ITEMS::COSTUME_COIN, E_ITEMS::DRAGON_BALL, E_ITEMS::SPIRIT_STONE}, {inner, 50}),
      {_frame->width() / 2, contentHeight + topHeight - 5}, {0.5f, 1});
  // Needs _content and _tabBar, so it comes after both are placed.
  callbackSetTab(tab);
  // On a new day the page in view runs the same callback as when its tab is chosen.
  NewDay::tell(this, [this] { _pages[_tab].onShown(); });
  return true;
}

void PopupRaidShopDefault::showTab(E_TYPE tab) {
  auto* open = returnToPopup<PopupRaidShopDefault>();
  open ? open->callbackSetTab(tab) : showPopup<PopupRaidShopDefault>(tab);
}

void PopupRaidShopDefault::callbackSetTab(E_TYPE tab) {
  _tab = tab;
  uiTabs();
  uiLoadLayer();
}

void PopupRaidShopDefault::uiTabs() {
  _tabBar->removeAll();
  // A missing setting counts as off and leaves two tabs. The trading tab has to stay last in
  // E_TYPE, as the loop below drops it by stopping early.
  const InfoSetting* hasMarket = NewRaidManager::getInstance()->getRaidSetting("trading_market_switch");
  const int count = hasMarket && hasMarket->getValueToBool() ? 3 : 2;
  // The bar's width is shared out with 10 off per tab for the gaps: 720 gives three tabs of 230 or
  // two of 350.
  const Size size(_tabBar->width() / count - 10, tabHeight);
  auto* menu = ui::addMenu(_tabBar, ui::middle(_tabBar));
  for (int number = 1; number <= count; ++number) {
    const auto tab = static_cast<E_TYPE>(number);
    const std::string icon = TovUtils::format("Assets/ui/raid/raid_shop/raid_shop_category_%d_%d.png", number,
                                              tab == _tab ? 1 : 2);
    auto* button = ui::iconTab(icon, ui::text(captionKeys[number - 1]), size, tab == _tab,
                               [this, tab](Ref*) { callbackSetTab(tab); });
    button->setName("RAID_SHOP_TAB_" + std::to_string(number));
    menu->add(button);
  }
  menu->alignInRow(10);
}

void PopupRaidShopDefault::uiLoadLayer() {
  if (!_pages.contains(_tab)) {
    const Page page = createPage(_tab);
    // Nothing is stored for a tab without a layer, so the loop below can use the layers in the map
    // without a null check.
    if (!page.layer) return;
    _content->add(page.layer);
    _pages[_tab] = page;
  }
  for (const auto& [tab, page] : _pages) page.layer->setVisible(tab == _tab);
  _pages[_tab].onShown();
}

// Pairs a new layer with its callback. The summons and the products redraw themselves, while the
// market asks the server for its offer when it is shown.
PopupRaidShopDefault::Page PopupRaidShopDefault::createPage(E_TYPE tab) {
  const Size size = _content->contentSize();
  switch (tab) {
    case E_TYPE::SUMMON: {
      auto* summons = UILayerSpiritSummon::create(size);
      summons->setCallbackTransferShop(whileAlive(this, [this](E_TYPE to) { callbackSetTab(to); }));
      return {summons, [summons] { summons->refreshUI(); }};
    }
    case E_TYPE::PURCHASE: {
      auto* products = UILayerRaidPurchase::create(size);
      return {products, [products] { products->refreshUI(); }};
    }
    case E_TYPE::TRADING: {
      auto* market = UILayerRaidTrading::create(size);
      return {market, [market] { market->requestInfo(); }};
    }
  }
  return {};
}
