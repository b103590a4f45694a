/*
 * Shows what the paid column brings and runs the purchase as a chain of answers. The record is
 * taken once in init and serves the whole popup, so the totals don't change while it is open. A
 * tap asks CashManager to grant the product, success asks PassManager for a new record, and only
 * when that arrives is the opener's callback run. The popup stays open if the grant fails, and
 * closes after the info answer whatever it says.
 */
#include "game/shop/pass/PopupPurchaseDungeonPass.h"

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/ItemTotal.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/Products.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The picture sets the size of the box, and the title and the row of items are placed from it.
Node* rewardBox(const char* picture, const char* title, const ItemTotal& rewards) {
  Node* box = Sprite::create(picture);
  ui::put(box, ui::label(ui::text(title), {.size = 30, .box = {box->width() - 10, 44}}),
          {box->width() / 2, box->height() - 37.5f});
  const ui::ItemBoxLook look{
      .size = {82, 82}, .iconSide = 64, .iconRise = 0, .countSize = 22, .countHeight = -18};
  ui::put(box, ui::itemRow(rewards.items(), look, 20, box->width() - 30), {box->width() / 2, 88});
  return box;
}

}  // namespace

// Here PassInfo is complete, as the RefPtr in the header needs only a declaration there.
PopupPurchaseDungeonPass::PopupPurchaseDungeonPass() = default;
PopupPurchaseDungeonPass::~PopupPurchaseDungeonPass() = default;

bool PopupPurchaseDungeonPass::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // Set before the frame is filled, since the title and the rewards read it.
  _pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);

  const Vec2 centre = ui::middle(this) - Vec2(0, 13.5f);
  Node* frame = NineSlice::create("Assets/ui_common/popup_mini_scale2_1.png", {77, 23, 2, 2}, {734, 900});
  ui::put(this, Sprite::create("Assets/ui/purchase/fx_popup_bg1_1.png"),
          centre + Vec2(0, frame->height() / 2));
  // Added after the glow, which is centred on the frame's top edge, so the frame covers its lower
  // half.
  ui::put(this, frame, centre);
  uiTitle(frame);
  // Only the rewards and the time need a record. The rest is drawn without one, and
  // onClickPurchase then refuses the sale.
  if (_pass) uiReward(frame);
  uiBuff(frame);
  uiBuyButton(frame);
  return true;
}

void PopupPurchaseDungeonPass::uiTitle(Node* frame) {
  const Vec2 top(frame->width() / 2, frame->height());
  Node* plate = ui::put(frame, Sprite::create("Assets/ui/purchase/base_title_1_1.png"), top);
  const ui::Look look{.size = 40, .color = ui::gold, .box = {400, 60}};
  ui::put(plate, ui::label(ui::text("t_ui_dungeonpass_btn_purchase"), look), ui::middle(plate));
  putCloseButton(frame, {frame->width() - 52, top.y + 175});
  CText* time = passLooks::addTimePlate(frame, top - Vec2(0, 80));
  if (_pass) passLooks::showTimeLeft(time, _pass);
}

void PopupPurchaseDungeonPass::uiReward(Node* frame) {
  // Two sums over the paid column: the whole ladder, and the steps up to the player's level. At
  // level 5 of 30 the first adds up 30 rewards and the second the steps 1 to 5.
  ItemTotal all, reached;
  for (const PassStep* step : _pass->getListStep()) {
    const InfoItems* reward = step->getReward(E_PASS_REWARD_TYPE::PUR);
    all.add(reward);
    if (step->getIdx() <= _pass->getLevel()) reached.add(reward);
  }
  const Vec2 top(frame->width() / 2, frame->height() - 120);
  ui::put(frame, rewardBox("Assets/ui/purchase/pass_payment_box1_1.png", "t_ui_dungeonpass_totalreward", all),
          top, {0.5f, 1})
      ->setName("TOTAL_REWARDS");
  // Placed by its bottom edge, at 900 - 120 - 420 = 360 in the frame. The box of benefits ends at
  // 80 + 234 = 314, so the two don't touch.
  ui::put(frame,
          rewardBox("Assets/ui/purchase/pass_payment_box1_2.png", "t_ui_dungeonpass_currentreward", reached),
          top - Vec2(0, 420), {0.5f, 0})
      ->setName("CURRENT_REWARDS");
}

void PopupPurchaseDungeonPass::uiBuff(Node* frame) {
  Node* box = NineSlice::createWithMargin("Assets/ui_common/box_02.png", 10, {680, 234});
  ui::put(frame, box, {frame->width() / 2, 80}, {0.5f, 0});
  ui::put(box, ui::label(ui::text("t_ui_dungeonpass_v2_13"), {.color = ui::gold}),
          {box->width() / 2, box->height() - 30});
  const ui::Look look{.size = 22, .box = {box->width() - 60, 32}, .horizontal = Align::start};
  // The lines start at 168, 133, 98 and 63. Each is 32 high, so the last ends at 31, inside the
  // box.
  float top = 168;
  for (const char* key :
       {"t_ui_dungeonpass_v2_2", "t_ui_dungeonpass_v2_3", "t_ui_dungeonpass_v2_4", "t_ui_dungeonpass_v2_5"}) {
    ui::put(box, ui::label(ui::text(key), look), {30, top}, {0, 1});
    top -= 35;
  }
}

void PopupPurchaseDungeonPass::uiBuyButton(Node* frame) {
  const InfoProduct* offer = CashManager::getInstance()->getProduct(product::dungeonPass);
  // The price comes from the product, so without one there is no button and nothing can be bought.
  if (!offer) return;
  Node* button = ui::button(
      "Assets/ui/purchase/pass_bar_btn2_1.png", offer->getPrice(), [this](Ref*) { onClickPurchase(); }, 30);
  ui::put(ui::addMenu(frame), button, {frame->width() / 2, 0})->setName("BUY_PASS");
}

void PopupPurchaseDungeonPass::onClickPurchase() {
  // Checked at the tap, before anything is granted; the popup then closes with a notice instead.
  if (!_pass || !_pass->isForSale()) return closeWithNotice("t_ui_cash_msg_9_0");
  CashManager::getInstance()->grantProduct(
      product::dungeonPass, PopupLoading::whenAnswered(this, &PopupPurchaseDungeonPass::callbackGrant));
}

void PopupPurchaseDungeonPass::callbackGrant(bool succeeded, int, int) {
  PopupDefault::showNotice(succeeded ? "t_ui_cash_msg_1" : "t_ui_error_30");
  // The popup stays open with its button, so the player can try again.
  if (!succeeded) return;
  // The grant doesn't change the record held here, so the opener has to wait for this answer
  // before it redraws.
  PassManager::getInstance()->requestDungeonPassInfo(
      PopupLoading::whenAnswered(this, &PopupPurchaseDungeonPass::callbackInfo));
}

void PopupPurchaseDungeonPass::callbackInfo(bool succeeded) {
  // The mine sells more while a pass runs, which only the new record says.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::MINE);
  // The pass is already granted at this point; only its record failed to arrive. The opener isn't
  // called then, as it would draw the old one.
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
  } else if (_callback) {
    _callback();
  }
  hide();
}
