// What the shop asks the server: when it opens, and when the player takes something.

#include <optional>

#include "game/core/tables/TableManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/shop/ui/ProductSale.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

// --- Tables, balances, daily products and limits, one after the other ---------------------------

void PopupPurchase::onEnter() {
  DelegatePopup::onEnter();
  // First of four requests, each sent by the callback of the one before. Both callbacks here are
  // tied to the popup, which may close while the tables are still loading.
  TableManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &PopupPurchase::callbackTable),
                                           whileAlive(this, [this](int total, int done, int percent) {
                                             callbackTableProgress(total, done, percent);
                                           }));
}

void PopupPurchase::callbackTableProgress(int total, int done, int percent) {
  // The line appears only when progress is reported, and callbackTable hides it again once the
  // tables are there.
  _downloadLine->setVisible(true);
  _downloadLine->setString(ui::text("t_ui_shop_download", done, total, percent));
}

void PopupPurchase::callbackTable(bool succeeded) {
  if (!succeeded) return closeWithNotice("t_ui_error_2");
  _downloadLine->setVisible(false);
  CashManager::getInstance()->setLoad();
  refreshState();
}

// The way back in after a product is taken: it repeats the three requests for the player's state
// but not the one for the tables.
void PopupPurchase::refreshState() {
  CashManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &PopupPurchase::callbackInfo));
}

void PopupPurchase::callbackInfo(bool succeeded) {
  // An empty user ID picks a different message for the same failure.
  if (!succeeded)
    return closeWithNotice(AccountManager::getInstance()->getUserID().empty() ? "t_ui_error_1"
                                                                              : "t_ui_error_2");
  CashManager::getInstance()->requestDailyInfo(
      PopupLoading::whenAnswered(this, &PopupPurchase::callbackDailyInfo));
}

void PopupPurchase::callbackDailyInfo(bool succeeded) {
  if (!succeeded) return hide();
  CashManager::getInstance()->requestPurchaseRemainingAll(
      PopupLoading::whenAnswered(this, &PopupPurchase::callbackRemainingInfo));
}

void PopupPurchase::callbackRemainingInfo(bool succeeded) {
  if (!succeeded) return hide();
  // Must be read before uiContents, which builds the list anew and shows its top. On the first
  // pass there is no list yet, so nothing is restored and the shop opens at the top.
  const std::optional<Vec2> scrolledTo = _listView ? std::optional(_listView->offset()) : std::nullopt;
  if (_refreshed) _refreshed();
  uiMenu();
  uiContents();
  if (scrolledTo) _listView->setOffset(*scrolledTo);
}

// --- A card is pressed --------------------------------------------------------------------------

void PopupPurchase::onClickProduct(int idx) {
  sellProduct(this, idx, [this] { refreshState(); });
}
