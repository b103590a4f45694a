/*
 * Builds the shop popup: balances on top, a bar of tabs below them and a scrolling list of product
 * blocks. The tables tabs and groups describe what there is, and _tab says which part of it is
 * shown. A tap on another tab changes _tab, then uiMenu rebuilds the bar and uiContents refills
 * the list. The frame, the balances and the list's view stay as they are meanwhile.
 */
#include "game/shop/ui/PopupPurchase.h"

#include <cmath>
#include <iterator>

#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/shell/start/NewDay.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/shop/ui/ProductViews.h"
#include "game/shop/ui/cards/UILayerPurchaseProduct100.h"
#include "game/shop/ui/cards/UILayerPurchaseProduct4.h"
#include "game/shop/ui/cards/UILayerPurchaseProduct5.h"
#include "game/shop/ui/cards/UILayerPurchaseProduct7.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Refresher.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The bands of the frame, from its top down, and the margin below the list.
constexpr float titleHeight = 75, currencyHeight = 75, tabBarHeight = 109, bottomMargin = 30;

// The icon is a pattern with one number in it, which uiMenu fills in for the look.
struct Tab {
  int id;
  const char* titleKey;
  // 1 is the chosen look, 2 the other.
  const char* icon;
};
// Stands in the order of the bar, from left to right. The count of rows sets the width of each
// button, so another row narrows them all.
constexpr Tab tabs[] = {
    {PopupPurchase::eventTab, "t_ui_shop_event", "Assets/ui/purchase/shop_category_1_%d.png"},
    {PopupPurchase::specialTab, "t_ui_shop_special", "Assets/ui/purchase/shop_category_2_%d.png"},
    {PopupPurchase::monthlyTab, "t_ui_shop_monthly", "Assets/ui/purchase/shop_category_3_%d.png"},
    {PopupPurchase::normalTab, "t_ui_shop_normal", "Assets/ui/purchase/shop_category_4_%d.png"}};

// Gives the create functions of the different block classes one common type, returning the base
// class, so that the table below can hold them as plain pointers.
template <class Block>
UILayerPurchaseProduct* build() {
  return Block::create();
}

// The number is the product group that CashManager is asked for. A group without products gets no
// block.
struct Group {
  int tab;
  int number;
  UILayerPurchaseProduct* (*create)();
};
// Those of a tab stand here from the bottom of its list to the top.
constexpr Group groups[] = {{PopupPurchase::eventTab, 100, build<UILayerPurchaseProduct100>},
                            {PopupPurchase::eventTab, 1, build<UILayerPurchaseProduct1>},
                            {PopupPurchase::specialTab, 4, build<UILayerPurchaseProduct4>},
                            {PopupPurchase::monthlyTab, 5, build<UILayerPurchaseProduct5>},
                            {PopupPurchase::normalTab, 7, build<UILayerPurchaseProduct7>},
                            {PopupPurchase::normalTab, 6, build<UILayerPurchaseProduct6>}};

}  // namespace

bool PopupPurchase::init(int tab) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Set before initUi, whose uiMenu needs it to mark the chosen tab.
  _tab = tab;
  initUi();
  NewDay::tell(this, [this] { callbackRemainingInfo(true); });
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::VISIT_SHOP, 1);
  return true;
}

void PopupPurchase::initUi() {
  constexpr float bannerHeight = 138;
  // The height left free above the frame is where the first bonus banner stands. At a height of
  // 1280 the frame gets 1280 - 138 = 1142.
  _frame->setContentSize({744, height() - bannerHeight});
  standAtBottom();
  addTitle(ui::text("t_ui_shop_gem"));
  addCloseButton();

  // The bands hang by their top edges, one under the other. In a frame 1142 high the balances
  // start at 1067 and the tab bar at 1067 - 75 = 992.
  const float middle = _frame->width() / 2, belowTitle = _frame->height() - titleHeight;
  UICurrency* balances = UICurrency::create(
      {E_ITEMS::KEY, E_ITEMS::POINT, E_ITEMS::GEM, E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL},
      {_frame->width() - 24, currencyHeight});
  balances->setCurrencyEffect(false);
  ui::put(_frame, balances, {middle, belowTitle}, {0.5f, 1});

  _tabBar = ui::put(_frame, ui::group({_frame->width() - 12, tabBarHeight}),
                    {middle, belowTitle - currencyHeight}, {0.5f, 1});
  uiMenu();

  _downloadLine = ui::put(_frame, ui::label(""), {middle, bottomMargin + 50});
  _downloadLine->setName("LABEL_TEXT");
  // The list is added to the frame later, so this line needs a higher z to stay above it.
  _downloadLine->setZ(10);
  if (CashManager::getInstance()->isFirstBonusOffered()) uiFirstBonus();
}

void PopupPurchase::uiFirstBonus() {
  // Static, so that the refresher's lambda can still use it after this function has returned,
  // without capturing it.
  static constexpr const char* unearned = "Assets/ui/purchase/shop_bonus_box2_1.png";
  auto* banner = ui::button(unearned, [](Ref*) {
    SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
    showPopup<PopupPurchaseFirst>();
  });
  banner->setName("FIRST_BONUS");
  // Anchored by its bottom edge to the top of the frame, so it stands in the room left free above.
  ui::put(ui::addMenu(_frame), banner, {_frame->width() / 2, _frame->height()}, {0.5f, 0});
  CText* text = ui::label("", {.size = 48, .color = {252, 255, 196}, .box = {470, 72}, .wraps = false});
  text->enableBold();
  text->setZ(1);
  ui::put(banner, text, {banner->width() - 260, banner->height() / 2});

  // The banner follows the bonus while the shop is open: its picture and text change when the
  // bonus is waiting, and change back when it no longer is. The text is empty until this has run.
  addRefresher(banner, 2, [banner, text] {
    const CashManager* shop = CashManager::getInstance();
    if (!shop->isFirstBonusOffered()) {
      // The offer is over, so there is nothing left to check.
      banner->stopTimers();
      return banner->setVisible(false);
    }
    const bool isWaiting = shop->getFirstBonusResult() == CashManager::firstBonusWaiting;
    ui::setButtonPicture(banner, isWaiting ? "Assets/ui/purchase/shop_bonus_box2_2.png" : unearned);
    text->setString(ui::text(isWaiting ? "t_ui_purchase_bonus_msg_12" : "t_ui_purchase_bonus_msg_1"));
  });
}

// --- Tabs ---------------------------------------------------------------------------------------

void PopupPurchase::uiMenu() {
  // Everything is rebuilt because the choice shows in the background, the icon and the caption's
  // colour alike.
  _tabBar->removeAll();
  auto* menu = ui::addMenu(_tabBar);
  // The frame is 744 wide, so the bar has 732 and each of the four buttons 183. Their centres are
  // at 91.5, 274.5, 457.5 and 640.5.
  const Size size(_tabBar->width() / std::size(tabs), 90);
  float x = size.width / 2;
  for (const Tab& tab : tabs) {
    const bool isChosen = tab.id == _tab;
    auto* button =
        ui::wideButton(isChosen ? "Assets/ui_common/btn_tap_on.png" : "Assets/ui_common/btn_tap_off.png",
                       size, [this, id = tab.id](Ref*) { onClickMenu(id); });
    button->setName("SHOP_TAB_" + std::to_string(tab.id));
    // The buttons fill the bar's upper 90 of 109, which leaves 19 below them, where the line runs.
    ui::put(menu, button, {x, tabBarHeight - size.height / 2});
    x += size.width;

    ui::put(button, Sprite::create(SafeFormat::fill(tab.icon, isChosen ? 1 : 2)),
            {size.width / 2, size.height}, {0.5f, 1});
    const ui::Look look{.color = isChosen ? Rgb::white : ui::dimText, .box = {size.width * 0.9f, 36}};
    ui::put(button, ui::label(ui::text(tab.titleKey), look), {size.width / 2, 4}, {0.5f, 0});
    // Checked when the bar is built, so the dot changes only with the next uiMenu.
    if (tab.id == monthlyTab && CashManager::getInstance()->isDailyReceiveAll())
      addReddot(button, {40, size.height - 30}, {0.5f, 0.5f}, true);
  }
  NineSlice* line = NineSlice::create("Assets/ui/purchase/shop_button_normal_box.png", {2, 2, 2, 2});
  line->setContentSize({_tabBar->width(), line->height()});
  ui::put(_tabBar, line, {_tabBar->width() / 2, 0}, {0.5f, 0});
}

void PopupPurchase::onClickMenu(int tab) {
  // A second tap on the chosen tab would otherwise rebuild the list and lose the place that the
  // player has scrolled to.
  if (tab == _tab) return;
  _tab = tab;
  uiMenu();
  uiContents();
}

// --- The list -----------------------------------------------------------------------------------

void PopupPurchase::uiListView() {
  // What the bands leave, cut to a whole number. A frame 1142 high gives 1142 - 75 - 75 - 109 - 30
  // = 853. The width leaves 6 on either side.
  const Size size(_frame->width() - 12,
                  std::trunc(_frame->height() - titleHeight - currencyHeight - tabBarHeight - bottomMargin));
  // The container's height of 100 is provisional; uiContents sets the real one.
  _listView = ScrollView::create(size, ui::group({size.width, 100}));
  _listView->setName("SHOP_LIST");
  _listView->setDirection(ScrollDirection::vertical);
  _listView->setBounces(false);
  ui::put(_frame, _listView, {6, bottomMargin});
  _moreBelow = ui::put(_frame, moreBelowMarker(), {_frame->width() / 2, bottomMargin}, {0.5f, 0});
  // Comes last, because scrollViewDidScroll needs the marker.
  _listView->setDelegate(this);
}

// Makes the list's view on the first call and afterwards just replaces its blocks. They are
// stacked upwards from y = 50, so the last matching row of groups ends up on top.
void PopupPurchase::uiContents() {
  if (!_listView) uiListView();
  constexpr float gap = 20;
  Node* list = _listView->container();
  list->removeAll();
  float y = 50;
  for (const Group& group : groups) {
    if (group.tab != _tab || CashManager::getInstance()->getProductGroup(group.number).empty()) continue;
    UILayerPurchaseProduct* block = group.create();
    if (!block) continue;
    block->setCallbackProduct([this](int idx) { onClickProduct(idx); });
    ui::put(list, block, {list->width() / 2, y}, {0.5f, 0});
    // Cuts each position to a whole number. Blocks 300.6 and 200 high stand at 50 and at 350 + 20
    // = 370, and y ends at 590.
    y = std::trunc(y + block->height()) + gap;
  }
  // Takes off the gap that follows the topmost block, so 590 becomes a height of 570.
  _listView->setContainerSize({list->width(), y - gap});
  // At its lowest offset the container shows its upper end, so a tab opens at the top of its list.
  _listView->setOffset(_listView->lowestOffset());
  // Called directly, so that the marker fits the new content without waiting for the player to
  // scroll.
  scrollViewDidScroll(_listView);
}

void PopupPurchase::scrollViewDidScroll(ScrollView* view) {
  showMoreBelow(_moreBelow, *view);
}
