/*
 * Shows the raid market and lets the player buy goods or pay for a new offer. refreshUI copies the
 * active goods from the manager into _goods, and the table builds its rows from that copy, four
 * goods to a row. A tap is checked here first, then confirmed in a popup, and then sent through
 * the manager. The answers come back to callbackInfo and callbackBuyItem, which redraw on success
 * and show a notice otherwise.
 */
#include "game/raid/shop/UILayerRaidTrading.h"

#include "engine/base/Random.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Layout.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/EnoughOf.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidResults.h"
#include "game/raid/RaidViews.h"
#include "game/ui/Countdown.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/trade/MarketBox.h"

namespace {

constexpr int columns = 4;
constexpr float seasonHeight = 240, infoHeight = 150, rowHeight = 228;

NewRaidManager& manager() {
  return *NewRaidManager::getInstance();
}

// A good is gone when its purchases reach the limit, or when the player already has enough of the
// item. A limit of 0 therefore counts as sold out from the start.
bool isSoldOut(const InfoRaidTradingMarketReward& good) {
  return good.getBuyCount() >= good.getMaxBuyCount() || hasEnoughOf(good.getItem());
}

// The server alone judges prices in other items.
bool isTooDear(E_ITEMS currency, int price) {
  // Dragon balls are held by the raid's manager and costume coins by the player's money record.
  // Holding exactly the price is enough: 100 coins pay for a price of 100.
  if (currency == E_ITEMS::DRAGON_BALL) return manager().getDragonBall() < price;
  return currency == E_ITEMS::COSTUME_COIN &&
         TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) < price;
}

void askToBuy(const std::string& question, const std::function<void()>& buy) {
  PopupDefault::offer(question, "t_ui_close", "t_ui_buy", buy);
}

ParticleStyle sparks() {
  ParticleStyle style = Particles::snow();
  style.total = Random::between(40, 90);
  style.life = {1.5f, 1};
  // Spreads the particles over one mean lifetime: a total of 60 with a life of 1.5 gives a rate of
  // 40.
  style.rate = style.total / style.life.value;
  style.gravity = {0, 10};
  style.speed = {130, 30};
  style.angle.value = 85;
  style.startSize = {static_cast<float>(Random::between(5, 15)), 5};
  style.picture = "Assets/ui/team_raid/flame_s_2.png";
  return style;
}

}  // namespace

bool UILayerRaidTrading::init(Size size) {
  if (!ColorLayer::init({0, 0, 0, 0}, size)) return false;
  // The table and the refresh bar are made here, and refreshUI uses both, so it has to run after
  // this.
  uiShelves();
  uiSeason();
  uiInfo();
  refreshUI();
  return true;
}

void UILayerRaidTrading::refreshUI() {
  // The goods are replaced before the reload, because the table's row count and cells are read
  // from _goods.
  _goods = manager().getListActivateTradingMarketReward();
  _table->reloadInPlace();
  uiRefreshBar();
}

// --- Around the goods ---------------------------------------------------------------------------

void UILayerRaidTrading::uiSeason() {
  const float bottom = height() - 5 - seasonHeight;
  ui::put(this, ui::pixelArt("Assets/ui/raid/raid_shop/exchange_bg1_1.png", 4), {width() / 2, bottom},
          {0.5f, 0});
  Layout* air = ui::put(this, Layout::create(), {10, bottom});
  air->setContentSize({width() - 20, seasonHeight});
  // Clipping keeps the sparks inside the season's picture as they rise from its lower edge.
  air->setClips(true);
  ui::put(air, Particles::create(sparks()), {air->width() / 2, 0});
  ui::fit(ui::put(this, Sprite::create("Assets/ui/prison/clock.png"), {40, bottom + 30}), 36);
  CText* end = ui::label("", {.box = {width() - 90, 36}, .horizontal = Align::start});
  ui::put(this, end, {66, bottom + 30}, {0, 0.5f});
  addRefresher(end, 60, [end] { end->setString(raid::seasonTimeLeft()); });
}

void UILayerRaidTrading::uiShelves() {
  const float bottom = infoHeight + 10;
  const Node* stall = ui::put(this, ui::pixelArt("Assets/ui/event/event_tajir_bg2_1.png", 4),
                              {width() / 2, bottom}, {0.5f, 0});
  // Hangs by its upper left corner, 20 below the top of the stall's picture.
  _refreshBar = ui::put(this, NineSlice::create("Assets/ui_common/base_text_2_5.png", {}, {330, 52}),
                        {20, stall->boundingBox().top() - 20}, {0, 1});
  _table = ui::put(this, TableView::create(this, {width(), 510}, ScrollDirection::vertical, true),
                   {0, bottom + 12});
}

void UILayerRaidTrading::uiRefreshBar() {
  // The bar is emptied and built anew, since the count, the button's colour and whether it can be
  // pressed all depend on the refreshes used.
  _refreshBar->removeAll();
  const int used = manager().getMarketRefreshCount(), limit = manager().getSettingInt("market_reset_limit");
  const float y = _refreshBar->height() / 2;
  auto* button = ui::button("Assets/ui_common/btn_refresh2.png", [this](Ref*) { onClickRefresh(); });
  button->setName("RAID_MARKET_REFRESH");
  button->setTouchRect({90, 70});
  // This is where the limit is kept on the client: onClickRefresh checks the price but not the
  // count. With a limit of 5, the button works at 4 used and is off at 5.
  button->setEnabled(used < limit);
  button->setCascadesColor(true);
  if (used >= limit) button->setColor(raid::spent);
  ui::put(ui::addMenu(_refreshBar), button, {40, y});
  const ui::Look look{.box = {_refreshBar->width() - 80, 40}, .horizontal = Align::start};
  ui::put(_refreshBar, ui::label(ui::text("t_ui_raidshop_exchange_reset_bt", used, limit), look), {72, y},
          {0, 0.5f});
}

void UILayerRaidTrading::uiInfo() {
  const Size size(width() - 10, infoHeight - 6);
  Node* box = ui::put(this, NineSlice::create("Assets/ui_common/box_item.png", {}, size), {5, 10}, {0, 0});
  const ui::Look look{.box = {size.width - 40, size.height - 10}, .horizontal = Align::start};
  ui::put(box, ui::label(ui::text("t_ui_raidshop_exchange_info"), look), ui::middle(box));
}

// --- The goods ----------------------------------------------------------------------------------

int UILayerRaidTrading::numberOfCellsInTableView(TableView*) {
  // Rounds up so that a part-filled row is counted: 9 goods give (9 + 3) / 4 = 3 rows, and no
  // goods give 0.
  return (static_cast<int>(_goods.size()) + columns - 1) / columns;
}

Size UILayerRaidTrading::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* UILayerRaidTrading::tableCellAtIndex(TableView* table, int index) {
  constexpr float pitch = 169;
  TableViewCell* cell = table->takeEmptyCell();
  // Centres the four columns. In a table 720 wide the first stands at (720 - 507) / 2 = 106.5 and
  // the last at 613.5. The menu sits at the cell's top edge, and the boxes hang down from it.
  auto* menu = ui::addMenu(cell, {(table->width() - pitch * (columns - 1)) / 2, rowHeight});
  // The second condition ends the last row early: with 9 goods, row 2 holds index 8 alone.
  for (int column = 0; column < columns && index * columns + column < std::ssize(_goods); ++column) {
    const Good& good = *_goods[index * columns + column];
    // A good without an item or a price leaves its place empty, as the other boxes are placed by
    // their column. It also makes it sound for goodBox to dereference the item.
    if (!good.getItem() || !good.getPrice()) continue;
    Node* box = goodBox(good);
    ui::put(menu, box, {pitch * column, -box->height() / 2});
  }
  return cell;
}

Node* UILayerRaidTrading::goodBox(const Good& good) {
  const bool isGone = isSoldOut(good);
  auto* box = ui::marketBox(
      isGone ? "Assets/ui/event/tajir_shop_box_1_3.png" : "Assets/ui/event/tajir_shop_box_1_2.png",
      {*good.getItem(), good.getPrice(), good.getBuyCount(), good.getMaxBuyCount(), isGone},
      [this, idx = good.getIdx()](Ref*) { onClickBuyItem(idx); });
  box->setName("RAID_GOOD_" + std::to_string(good.getIdx()));
  if (good.getType() == Good::E_TYPE::TIMED) uiSaleEnd(box, good);
  return box;
}

void UILayerRaidTrading::uiSaleEnd(Node* box, const Good& good) {
  ui::put(box, Sprite::create("Assets/ui/purchase/shop_event_1.png"), {box->width(), box->height()}, {1, 1});
  CText* clock = ui::put(box, ui::label("", {.size = 20}), {box->width() / 2, -42});
  // When the time is up the whole tab is redrawn from the manager's list, with no request to the
  // server.
  ui::countDown(clock, good.getEndTime(), ui::asClock, [this] { refreshUI(); });
}

// --- Buying -------------------------------------------------------------------------------------

void UILayerRaidTrading::onClickBuyItem(int idx) {
  const Good* good = manager().getRaidTradingMarketReward(idx);
  // The record is looked up anew, so the checks made when the box was drawn are repeated.
  if (!good || !good->getItem() || !good->getPrice()) return;
  const InfoItems& price = *good->getPrice();
  if (isSoldOut(*good)) {
    // Both causes of being sold out lead here, and owning the item takes precedence over the
    // purchase limit in the choice of notice.
    PopupDefault::showNotice(hasEnoughOf(good->getItem()) ? "t_ui_error_owned" : "t_ui_error_53");
  } else if (isTooDear(E_ITEMS(price.getIdx()), TovUtils::toInt(price.getCount()))) {
    PopupDefault::showNotice("t_ui_error_31");
  } else {
    // The popup may outlast this tab, so the purchase is tied to the layer's life by whileAlive.
    askToBuy(ui::text("t_ui_team_raid_buy_1", good->getItem()->getText()), whileAlive(this, [this, idx] {
               manager().requestTradingMarketBuy(
                   PopupLoading::whenAnswered(this, &UILayerRaidTrading::callbackBuyItem), idx);
             }));
  }
}

void UILayerRaidTrading::onClickRefresh() {
  // A cost of 100 is the default if the setting is missing.
  const int cost = manager().getSettingInt("market_reset_cost", 100);
  if (isTooDear(E_ITEMS::COSTUME_COIN, cost)) {
    PopupDefault::showNotice("t_ui_error_31");
    return;
  }
  // Passing true asks for a new offer, whereas requestInfo passes false to read the present one.
  askToBuy(ui::text("t_ui_raidshop_exchange_reset_cost_msg", cost),
           whileAlive(this, [this] { requestOffer(true); }));
}

void UILayerRaidTrading::requestOffer(bool isNew) {
  manager().requestTradingMarketInfo(PopupLoading::whenAnswered(this, &UILayerRaidTrading::callbackInfo),
                                     isNew);
}

void UILayerRaidTrading::callbackInfo(bool succeeded, int code) {
  if (succeeded) return refreshUI();
  PopupDefault::showNotice(raid::errorKey(code));
}

void UILayerRaidTrading::callbackBuyItem(bool succeeded, int code) {
  if (!succeeded) {
    PopupDefault::showNotice(code == raid::notEnough    ? "t_ui_error_31"
                             : code == raid::notAllowed ? "t_ui_cash_msg_9_0"
                                                        : "t_ui_error_30");
    return;
  }
  // The goods may have changed what the player holds, so the views of the currencies are told
  // before this tab redraws.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // The raid's window below shows whether the player holds the ticket.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::RAID_ATTACK);
  refreshUI();
}
