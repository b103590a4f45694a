/*
 * Shows the first purchase bonus and lets the player claim it. init draws the page from the state
 * that CashManager already holds; onEnter asks for the current state, and callbackInfo then
 * redraws the middle or closes the popup. While the bonus is unearned, the button reports toShop
 * and closes. Otherwise it starts a chain in which each answer sends the next request: claim,
 * daily info, save, bonus state. Only a failed claim breaks that chain.
 */
#include "game/shop/ui/PopupPurchaseFirst.h"

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* seenKey = "k_red_f";

// Reads the state anew at each call, so a press acts on what CashManager holds then, not on what
// it held when the button was drawn. Every result but this one makes the button claim.
bool isUnearned() {
  return CashManager::getInstance()->getFirstBonusResult() == CashManager::firstBonusUnearned;
}

CText* headline(const Node* parent, const char* key, float size, Rgb color = Rgb::white) {
  const Size box(parent->width() * 0.9f, size * 1.5f);
  return ui::label(ui::text(key),
                   {.size = size, .color = color, .box = box, .horizontal = Align::start, .wraps = false});
}

}  // namespace

void PopupPurchaseFirst::showWithWayToShop() {
  PopupPurchaseFirst* popup = create();
  if (!popup) return;
  // onClickGet calls this before it hides the popup, so the shop is opened while this popup is
  // still there.
  popup->setCallbackResult([](int result) {
    if (result == toShop) showPopup<PopupPurchase>(PopupPurchase::eventTab);
  });
  popup->show();
}

bool PopupPurchaseFirst::wasSeen() {
  return Store::boolean(seenKey);
}

bool PopupPurchaseFirst::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // Is set as soon as the popup is built, so it counts as seen even if callbackInfo closes it at
  // once.
  Store::setBoolean(seenKey, true);
  uiPage();
  // A group of its own, so that uiMiddle can empty and refill it without touching the page behind
  // it.
  _middle = ui::put(this, ui::group({746, 494}), ui::middle(this), {0.5f, 0.5f});
  uiMiddle();
  return true;
}

void PopupPurchaseFirst::onEnter() {
  DelegatePopup::onEnter();
  CashManager::getInstance()->requestFirstBonusInfo(
      PopupLoading::whenAnswered(this, &PopupPurchaseFirst::callbackInfo));
}

// --- Looks --------------------------------------------------------------------------------------

void PopupPurchaseFirst::uiPage() {
  Sprite* page = ui::put(this, Sprite::create("Assets/ui/purchase/shop_bonus1_1.png"), ui::middle(this));
  const float right = page->width(), top = page->height();
  ui::put(page, Sprite::create("Assets/ui/purchase/shop_bs1.png"), {right - 20, top - 50}, {1, 1});

  auto* close = ui::button("Assets/ui_common/btn_x_1.png", [this](Ref*) { hide(); });
  close->setName("CLOSE");
  close->setTouchRect(close->contentSize() * 2);
  ui::put(ui::addMenu(page), close, Vec2(right - 10, top - 10) - ui::middle(close));

  ui::put(page, headline(page, "t_ui_purchase_bonus_msg_1", 80), {20, top - 80}, {0, 1});
  CText* promise = headline(page, "t_ui_purchase_bonus_msg_2", 40, {255, 212, 0});
  promise->label()->setShadow(Rgba(166, 55, 0, 255), {2, -2});
  ui::put(page, promise, {20, top - 185}, {0, 1});
  NineSlice* strip = NineSlice::create("Assets/ui_common/base_text_2_1.png", {}, {700, 52});
  ui::put(page, strip, {0, top - 245}, {0, 1});
  ui::put(strip, headline(strip, "t_ui_purchase_bonus_msg_3", 28), {20, strip->height() / 2}, {0, 0.5f});
}

void PopupPurchaseFirst::uiMiddle() {
  // Runs in init and again once the state has come; without this the second board and button would
  // lie on top of the first.
  _middle->removeAll();
  const Vec2 centre = ui::middle(_middle);
  Sprite* board = ui::put(_middle, Sprite::create("Assets/ui/purchase/shop_bonus1_2.png"), centre);

  constexpr std::pair<const char*, const char*> rewards[] = {
      {"Assets/ui/purchase/shop_bonus_box1_1.png", "t_ui_purchase_bonus_msg_7"},
      {"Assets/ui/purchase/shop_bonus_box1_2.png", "t_ui_purchase_bonus_msg_8"},
      {"Assets/ui/purchase/shop_bonus_box1_3.png", "t_ui_purchase_bonus_msg_9"}};
  // The group is 746 wide, so its centre is at 373 and the left edges of the three boxes come to
  // 61.5, 272.5 and 483.5.
  float left = centre.x - 311.5f;
  for (const auto& [picture, key] : rewards) {
    Sprite* box = ui::put(_middle, Sprite::create(picture), {left, centre.y}, {0, 0.5f});
    ui::put(box, ui::label(ui::text(key), {.box = {box->width() * 0.9f, 80}}), {box->width() / 2, 54});
    left += 211;
  }

  auto* get = ui::wideButton(
      isUnearned() ? "Assets/ui_common/btn_4_1.png" : "Assets/ui_common/btn_4_2.png", {296, 100},
      ui::text(isUnearned() ? "t_ui_purchase_bonus_msg_4" : "t_ui_purchase_bonus_msg_5"),
      [this](Ref*) { onClickGet(); }, 32);
  get->setName("GET_BONUS");
  ui::put(ui::addMenu(board), get, {board->width() / 2, 0});
  ui::put(_middle, ui::label(ui::text("t_ui_purchase_bonus_msg_11"), {.box = {board->width(), 70}}),
          {centre.x, -100});
}

// --- Receiving ----------------------------------------------------------------------------------

void PopupPurchaseFirst::callbackInfo(bool succeeded) {
  // A failed request and a bonus that is no longer offered both close the popup without a notice.
  if (!succeeded || !CashManager::getInstance()->isFirstBonusOffered()) return hide();
  uiMiddle();
}

void PopupPurchaseFirst::onClickGet() {
  if (isUnearned()) {
    // The result goes out before hide(); a popup shown without a callback just closes.
    if (_result) _result(toShop);
    return hide();
  }
  CashManager::getInstance()->requestFirstBonusReceive(
      PopupLoading::whenAnswered(this, &PopupPurchaseFirst::callbackReward));
}

void PopupPurchaseFirst::callbackReward(bool succeeded, const std::string&) {
  // The popup stays open after a failed claim, so the player can press the button again.
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  // From here on the reward has been received, so the later callbacks ignore whether their request
  // succeeded and go on to the end.
  CashManager::getInstance()->requestDailyInfo(
      PopupLoading::whenAnswered(this, &PopupPurchaseFirst::callbackCashPension));
}

void PopupPurchaseFirst::callbackCashPension(bool) {
  DataManager::getInstance()->requestSave(
      PopupLoading::whenAnswered(this, &PopupPurchaseFirst::callbackSave));
}

// The last request gets no callback, so the popup closes without waiting for its answer.
void PopupPurchaseFirst::callbackSave(bool) {
  // Without this the icon and the banner would go on saying that the bonus waits.
  CashManager::getInstance()->requestFirstBonusInfo(nullptr);
  hide();
}
