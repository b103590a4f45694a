/*
 * Asks the player about one product: its items, a notice and two buttons, one to close and one to
 * take it. ask() creates the popup, stores the callback and shows it; init looks the product up
 * and holds a reference to it for as long as the popup lives. Closing only hides the popup, while
 * taking it first passes the product's index to the callback. Whoever asked then grants the
 * product and can report a failure through showFailure.
 */
#include "game/shop/ui/PopupPurchaseBuy.h"

#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// How often a player can have the product.
std::string limitOf(const InfoProduct& product) {
  switch (product.getSaleType()) {
    case InfoProduct::MONTHLY:
      return ui::text("t_ui_shop_limit_month", product.getSaleLimit());
    case InfoProduct::WEEKLY:
      return ui::text("t_ui_shop_limit_week", product.getSaleLimit());
    case InfoProduct::EVERY_DAY:
      return ui::text("t_ui_shop_limit_day", product.getSaleLimit());
    default:
      return ui::text("t_ui_shop_limit", product.getSaleLimit());
  }
}

}  // namespace

// The header only declares InfoProduct, so both are defined here, where the type that _product
// refers to is complete.
PopupPurchaseBuy::PopupPurchaseBuy() = default;
PopupPurchaseBuy::~PopupPurchaseBuy() = default;

bool PopupPurchaseBuy::ask(int idx, Result confirmed) {
  PopupPurchaseBuy* popup = create(idx);
  if (!popup) return false;
  popup->setCallbackResult(std::move(confirmed));
  popup->show();
  return true;
}

void PopupPurchaseBuy::showFailure(int code) {
  PopupDefault::showNotice(code == CashManager::notOffered ? "t_ui_shop_not_offered"
                           : code == CashManager::soldOut  ? "t_ui_shop_sold_out"
                                                           : "t_ui_error_30");
}

bool PopupPurchaseBuy::init(int idx) {
  _product = CashManager::getInstance()->getProduct(idx);
  // The product is checked first, so a missing one makes create give null and ask give false
  // before any frame is built.
  if (!_product || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({500, 450});
  addTitle(_product->getName(), 28);
  uiContents();
  uiButton();
  return true;
}

void PopupPurchaseBuy::uiContents() {
  Node* contents = ui::put(_frame, ui::group({450, 211}), {250, _frame->height() - 100}, {0.5f, 1});
  ui::put(contents, productItemRow(*_product, 1.5f), ui::middle(contents) + Vec2(0, 35));
  ui::put(contents, ui::label(notice(), {.size = 18, .box = {contents->width() * 0.95f, 80}}), {225, 0},
          {0.5f, 0});
}

std::string PopupPurchaseBuy::notice() const {
  const std::string remark = ui::text("t_ui_cash_msg_10");
  // A limit goes before the daily text: a daily product with a limit of 1 shows the limit line,
  // not the daily one.
  if (_product->getSaleLimit() >= 1) return limitOf(*_product) + "\n" + remark;
  if (_product->getShopType() == E_PRODUCT::DAILY) return ui::text("t_ui_shop_daily_info") + "\n" + remark;
  return remark;
}

void PopupPurchaseBuy::uiButton() {
  const Size size(158, 92);
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 69.5f});
  menu->add(ui::wideButton("Assets/ui_common/btn_1_off.png", size, ui::text("t_ui_close"),
                           [this](Ref*) { hide(); }));
  auto* buy = ui::wideButton("Assets/ui_common/btn_1_4_on.png", size, ui::text("t_ui_shop_take"),
                             [this](Ref*) { onClickBuy(); });
  buy->setName("CONFIRM_PURCHASE");
  menu->add(buy);
  menu->alignInRow(10);
}

void PopupPurchaseBuy::onClickBuy() {
  // The callback is foreign code and may drop the last reference to the popup; this one keeps it
  // alive until hide() has run.
  const RefPtr<Ref> keep(this);
  if (_result) _result(_product->getIdx());
  hide();
}
