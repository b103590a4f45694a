/*
 * Runs the buying in the trading market popup. Each time the popup enters, it asks the market
 * manager for the offers, and a tapped offer is checked here before the player is asked to
 * confirm. The purchase is sent only after that confirmation. Both requests answer to
 * callbackInfo, which either redraws the screen from the manager's data or names the error and
 * closes the popup.
 */
#include "game/seasonal/market/PopupEventTradingMarket.h"

#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/EnoughOf.h"
#include "game/player/UserInfoMoney.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using Market = EventTradingMarketManager;

// Other currencies are left to the server.
bool canPay(const InfoItems& price) {
  switch (static_cast<E_ITEMS>(price.getIdx())) {
    case E_ITEMS::TRADING_COIN:
      return Market::getInstance()->getTotalCoin() >= TovUtils::toInt(price.getCount());
    case E_ITEMS::COSTUME_COIN:
      return TovUtils::compareStr(UserInfoMoney::getInstance()->getCostumeCoin(), price.getCount());
    default:
      return true;
  }
}

const char* errorKey(int code) {
  switch (code) {
    case Market::soldOut:
      return "t_ui_cash_msg_9_0";
    case Market::tooExpensive:
      return "t_ui_error_31";
    case Market::eventOver:
      return "t_ui_draw_msg_1";
    default:
      return "t_ui_error_30";
  }
}

}  // namespace

bool PopupEventTradingMarket::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUI();
  NewDay::tell(this, [this] { uiRefresh(); });
  return true;
}

void PopupEventTradingMarket::onEnter() {
  DelegatePopup::onEnter();
  Market::getInstance()->requestInfo(
      PopupLoading::whenAnswered(this, &PopupEventTradingMarket::callbackInfo));
}

void PopupEventTradingMarket::callbackInfo(bool success, int code) {
  // A refused purchase closes the popup as well, since it shares this callback with the request
  // for the list.
  if (!success) {
    PopupDefault::showNotice(errorKey(code));
    return hide();
  }
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  uiRefresh();
}

void PopupEventTradingMarket::onClickBuyItem(int idx) {
  const InfoEventTradingItem* offer = Market::getInstance()->getInfoEventTradingItem(idx);
  // The button carries only a number, so the offer is looked up afresh; one that is gone or sold
  // out ends the tap without a notice.
  if (!offer || offer->isSoldOut()) return;
  if (hasEnoughOf(offer->getItem())) {
    PopupDefault::showNotice("t_ui_error_owned");
    return;
  }
  if (!offer->getItem() || !offer->getPrice()) return;
  if (!canPay(*offer->getPrice())) {
    PopupDefault::showNotice("t_ui_error_31");
    return;
  }
  const std::string question = ui::text("t_ui_team_raid_buy_1", offer->getItem()->getText());
  // The answer keeps the number, not the offer pointer, so it doesn't depend on that object while
  // the question stands open.
  PopupDefault::offer(question, "t_ui_close", "t_ui_buy", whileAlive(this, [this, idx] {
                        Market::getInstance()->requestBuyItem(
                            PopupLoading::whenAnswered(this, &PopupEventTradingMarket::callbackInfo), idx);
                      }));
}
