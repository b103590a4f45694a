/*
 * Shows a popup with a card for each special box product that the shop knows. The cards are made
 * only once the request for the remaining purchases has been answered, so that they can tell what
 * is sold out. A tap on a card asks for the product, and the answer either shows a notice or tells
 * the opener and closes the popup.
 */
#include "game/pets/boxes/PopupPetEquipBoxPurchase.h"

#include "game/pets/PetBoxes.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool PopupPetEquipBoxPurchase::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The height follows a low screen down but stops at 450.
  _frame->setContentSize({520, std::min(450.f, height())});
  addTitle(ui::text("t_pet_equip_box_name_3"), 30);
  addCloseButton();
  const ui::Look look{.size = 22, .box = {_frame->width() - 40, 70}};
  ui::put(_frame, ui::label(ui::text("t_pet_equip_box_purchase_content_1"), look),
          {_frame->width() / 2, _frame->height() - 85}, {0.5f, 1});
  return true;
}

void PopupPetEquipBoxPurchase::show() {
  DelegatePopup::show();
  // A new week or month may have begun since the game last asked.
  CashManager::getInstance()->requestPurchaseRemainingAll(
      PopupLoading::whenAnswered(this, [this](bool) { uiCards(); }));
}

// The answer's success flag is ignored by show(), so the cards appear after a failed request too,
// with what the shop last knew.
void PopupPetEquipBoxPurchase::uiCards() {
  Node* menu = ui::addMenu(_frame, {_frame->width() / 2, 155});
  int card = 0;
  for (const int idx : petBox::specialProducts) {
    // The number goes up before the product is looked up, so a product that isn't found leaves its
    // place empty and the other card keeps its picture and side.
    const std::string picture = SafeFormat::fill("Assets/ui/pet/pet_equipment_shop_2_%d.png", ++card);
    if (const InfoProduct* product = CashManager::getInstance()->getProduct(idx))
      ui::put(menu, createCard(*product, picture), {card == 1 ? -112.f : 112.f, 0});
  }
}

Node* PopupPetEquipBoxPurchase::createCard(const InfoProduct& product, const std::string& picture) {
  // The index is copied into the handler because the tap comes long after the reference to the
  // product was passed in.
  auto* card = ui::button(picture, [this, idx = product.getIdx()](Ref*) {
    CashManager::getInstance()->grantProduct(
        idx, PopupLoading::whenAnswered(this, &PopupPetEquipBoxPurchase::callbackGrant));
  });
  card->setName("PURCHASE_" + std::to_string(product.getIdx()));
  const Size line(card->width() - 16, 0);
  ui::put(card, ui::label(product.getName(), {.color = ui::gold, .box = line, .wraps = false}),
          {card->width() / 2, card->height() - 30});
  const bool isSoldOut = CashManager::getInstance()->isSoldOut(product);
  ui::put(card,
          ui::label(isSoldOut ? ui::text("t_ui_raid_event_cooper_msg_6") : product.getPrice(),
                    {.box = line, .wraps = false}),
          {card->width() / 2, 34});
  return card;
}

// A failure leaves the popup open for another try. The opener's callback is optional and runs only
// after a success, before the popup hides.
void PopupPetEquipBoxPurchase::callbackGrant(bool succeeded, int code, int) {
  if (!succeeded) {
    PopupDefault::showNotice(code == CashManager::soldOut ? "t_ui_error_53" : "t_ui_error_30");
    return;
  }
  if (_onGranted) _onGranted();
  hide();
}
