/*
 * Shows how much time without ads is left and lets the player get more. uiContent builds the nodes
 * once, and drawContent fills them in from UserInfo and CashManager: at first, after the refresh
 * in onEnter, and after a successful grant. offeredProduct decides which product the button stands
 * for, so the button's colour and the grant follow the same choice.
 */
#include "game/shop/ui/PopupAdsSkip.h"

#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/shop/CashManager.h"
#include "game/shop/Products.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/shop/ui/ProductViews.h"
#include "game/ui/Countdown.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

CText* outlined(const std::string& text, float size, Size box) {
  CText* label = ui::label(text, {.size = size, .box = box});
  label->label()->setOutline(Rgba(0, 22, 56, 255), 2);
  return label;
}

// With 2 days and 5 hours the text is msg_2, msg_3 with 2, a space and msg_4 with 5. When the
// hours are 0, msg_5 takes their place, with or without days before it.
std::string describe(ui::TimeLeft left) {
  if (left.total <= 0) return ui::text("t_ui_adskip_msg_1");
  std::string text = ui::text("t_ui_adskip_msg_2");
  if (left.days > 0) text += ui::text("t_ui_adskip_msg_3", left.days) + " ";
  return text + (left.hours > 0 ? ui::text("t_ui_adskip_msg_4", left.hours) : ui::text("t_ui_adskip_msg_5"));
}

// What the button gives.
int offeredProduct() {
  // Asked anew at each use, so once the time runs the next press grants the longer product.
  return UserInfo::getInstance()->getAdsFree() ? product::adFreeLonger : product::adFree;
}

}  // namespace

bool PopupAdsSkip::isWaiting() {
  return CashManager::getInstance()->getPurchaseRemaining(offeredProduct()) > 0;
}

bool PopupAdsSkip::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({620, 431});
  addTitle(ui::text("t_ui_adskip"));
  addCloseButton();
  uiContent();
  // Draws what is already known, without waiting for the answer that onEnter asks for.
  drawContent();
  return true;
}

// The popup may be closed before the answer arrives, hence whileAlive. It redraws whether or not
// the request succeeded.
void PopupAdsSkip::onEnter() {
  DelegatePopup::onEnter();
  // Runs or a new week may have opened the offer.
  CashManager::getInstance()->requestPurchaseRemainingAll(whileAlive(this, [this](bool) { drawContent(); }));
}

void PopupAdsSkip::uiContent() {
  Sprite* board = ui::put(_frame, Sprite::create("Assets/ui/ads/adskip_1.png"), {_frame->width() / 2, 178});
  const float top = board->height(), column = board->width() - 183;
  ui::put(board, Sprite::create("Assets/ui/ads/adsfree_img.png"), {0, top}, {0, 1});
  ui::put(board, outlined(ui::text("t_ui_adskip_title"), 26, {230, 40}), {column, top - 22.5f});
  _timeLeft = ui::put(board, outlined("", 21, {180, 80}), {board->width() - 110, top - 100});
  _timeLeft->setLineSpacing(-4);
  _timeLeft->setName("TIME_LEFT");

  auto* buy = ui::button("Assets/ui/ads/adskip_btn.png", [this](Ref*) { onClickPurchase(); });
  buy->setName("BUY_AD_FREE");
  _buyButton = buy;
  ui::put(ui::addMenu(board), buy, {column, top - 190});
  _buttonNote = outlined(ui::text("t_ui_adskip_msg_7"), 21, {300, 32});
  ui::put(buy, _buttonNote, {buy->width() / 2, buy->height()}, {0.5f, 0});
  showPriceOnceKnown(ui::put(buy, outlined("", 21, buy->contentSize()), ui::middle(buy)), product::adFree, 1);

  // Status and note share one point, the first anchored by its bottom and the second by its top,
  // so they stand one above the other.
  _status = ui::put(board, outlined("", 30, {270, 45}), {column, top - 270}, {0.5f, 0});
  _statusNote =
      ui::put(board, outlined(ui::text("t_ui_adskip_msg_8"), 18, {270, 28}), {column, top - 270}, {0.5f, 1});
}

// Can be called at any time after uiContent, which sets the nodes used here.
void PopupAdsSkip::drawContent() {
  const bool isRunning = UserInfo::getInstance()->getAdsFree();
  _timeLeft->setString(describe(ui::TimeLeft(CashManager::getInstance()->getAdsfreeTime())));
  _status->setString(ui::text(isRunning ? "t_ui_ad_activated" : "t_ui_ad_deactivated"));
  // Changes the colour alone; the button still takes presses.
  _buyButton->setColor(isWaiting() ? Rgb::white : Rgb::grey);
  _buttonNote->setVisible(isRunning);
  _statusNote->setVisible(isRunning);
}

void PopupAdsSkip::onClickPurchase() {
  CashManager::getInstance()->grantProduct(offeredProduct(),
                                           PopupLoading::whenAnswered(this, &PopupAdsSkip::callbackPurchase));
}

void PopupAdsSkip::callbackPurchase(bool succeeded, int code, int) {
  // A failure leaves the display as it was and shows the code's message instead.
  if (!succeeded) return PopupPurchaseBuy::showFailure(code);
  drawContent();
}
