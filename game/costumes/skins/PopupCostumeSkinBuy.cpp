/*
 * Looks up one offer and its skin on entry, shows them and carries out the purchase. The offer
 * decides which buttons appear, and each leads to its own request: the one for items goes to
 * CostumeSkinManager, the one for the product to CashManager. Both end in a callback that reports
 * the result and closes the popup on success only, so a failed purchase can be tried again. The
 * skin is found through the offer, so a known skin implies a known offer.
 */
#include "game/costumes/skins/PopupCostumeSkinBuy.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Layout.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/UtilsWidget.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr Size frameSize{536, 762};
constexpr float titleHeight = 75, buttonsHeight = 118;
constexpr const char* buttonPicture = "Assets/ui_common/ui_pet_tempered_btn.png";
constexpr const char* clickSound = "Sound/upgrade2.mp3";

}  // namespace

void PopupCostumeSkinBuy::onEnter() {
  DelegatePopup::onEnter();
  const CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  _offer = skins->getInfoSkinShop(_offerIdx);
  // Both are held by counted references, so they stay valid for the button handlers as long as the
  // popup has them.
  _skin = _offer ? skins->getInfoSkin(_offer->getSkinIdx()) : nullptr;
  initUI();
}

void PopupCostumeSkinBuy::initUI() {
  _frame->removeAll();
  _frame->setContentSize(frameSize);
  addCloseButton();
  // The close button is added before this check, so an empty popup can still be left. Everything
  // below may use _offer and _skin without a check.
  if (!_skin) return;
  addTitle(_skin->getName(), 28);
  uiInfo();
  uiButtons();
}

void PopupCostumeSkinBuy::uiInfo() {
  // The middle part gets what title and buttons leave: 762 - 75 - 118 = 569.
  Node* info = ui::put(_frame, ui::group({frameSize.width, frameSize.height - titleHeight - buttonsHeight}),
                       {0, buttonsHeight});
  const float centre = info->width() / 2, top = info->height();

  // The light is larger than the showcase that it shines in.
  Sprite* backdrop = Sprite::create("Assets/ui/costume/paid_skin_01.png");
  // The showcase takes its size from the backdrop and cuts off what the turning light has beyond
  // it.
  Layout* showcase = ui::put(info, Layout::create(backdrop->contentSize()), {centre, top}, {0.5f, 1});
  showcase->setClips(true);
  ui::put(showcase, backdrop, ui::middle(showcase));
  ui::put(showcase, Sprite::create("Assets/ui_common/effect_central1_1.png"), ui::middle(showcase))
      ->run(action::forever(action::rotateBy(2, 40)));
  Model::AnotherHero* hero = skinViews::addHero(info, {centre - 30, top - 350}, 1.75f);
  hero->setSkin(_skin->getIdx());
  hero->actionMove();

  if (_offer->getLabel() != 0)
    ui::put(info, skinViews::cornerLabel(_offer->getLabel(), 3), {info->width() - 8, top}, {1, 1});
  // The balance of the paying item is shown only if items are accepted and the item is known.
  if (const InfoItems* price = _offer->getBuyItem(); price && _offer->isSoldForItems())
    skinViews::addBalance(info, E_ITEMS(price->getIdx()), {14, top - 30});

  Sprite* plate =
      ui::put(info, Sprite::create("Assets/ui/costume/paid_skin_02.png"), {centre, top - 400}, {0.5f, 0});
  ui::put(plate, ui::label(_skin->getName(), {.box = {plate->width() - 10, plate->height()}}),
          ui::middle(plate))
      ->label()
      ->setShadow(Rgb::black, {2, -2});
  // The text may grow from the bottom up to 12 below the name plate, which stands at top - 400.
  ui::put(info, ui::label(_offer->getComment(), {.box = {info->width() - 50, top - 412}}), {centre, 0},
          {0.5f, 0});
}

void PopupCostumeSkinBuy::uiButtons() {
  auto* menu = ui::addMenu(_frame, {frameSize.width / 2, buttonsHeight / 2 + 6});
  if (_offer->isSoldAsProduct()) {
    const InfoProduct* product = CashManager::getInstance()->getProduct(_offer->getBuyCashIdx());
    // A product that the shop doesn't know leaves the button without a price.
    const std::string price = product ? product->getPrice() : "";
    menu->add(ui::button(
                  buttonPicture, price, [this](Ref*) { onClickBuyProduct(); }, 28),
              0, "BUY_PRODUCT");
  }
  if (_offer->isSoldForItems()) {
    auto* button = ui::button(buttonPicture, [this](Ref*) { onClickBuyItem(); });
    // With an unknown item the button stays bare, and onClickBuyItem ignores the tap.
    if (const InfoItems* price = _offer->getBuyItem()) {
      ui::put(
          button,
          UtilsWidget::createIconText(price->getPath(), price->getCountText(), button->width() - 10, 28, 0),
          ui::middle(button), {0.5f, 0.5f});
    }
    menu->add(button, 0, "BUY_ITEM");
  }
  // Comes after the buttons, since there may be one, two or none to arrange.
  menu->alignInRow(10);
}

// --- Paying with items --------------------------------------------------------------------------

void PopupCostumeSkinBuy::onClickBuyItem() {
  SoundManager::SoundEffectStart(clickSound);
  if (!_offer->getBuyItem()) return;
  // The request names the offer, not the skin.
  CostumeSkinManager::getInstance()->requestSkinBuy(
      _offer->getIdx(), PopupLoading::whenAnswered(this, &PopupCostumeSkinBuy::callbackBuyItem));
}

void PopupCostumeSkinBuy::callbackBuyItem(bool succeeded, int result, int) {
  if (succeeded) {
    PopupDefault::showNotice("t_ui_costume_skin_msg_4");
    return hide();
  }
  // The popup stays open here; the notice tells a skin owned before and a refusal apart from other
  // failures.
  PopupDefault::showNotice(result == CostumeSkinManager::ownedBefore ? "t_ui_event_halloween_msg_3"
                           : result == CostumeSkinManager::refused   ? "t_ui_error_31"
                                                                     : "t_ui_error_30");
}

// --- Taking the product -------------------------------------------------------------------------

void PopupCostumeSkinBuy::onClickBuyProduct() {
  SoundManager::SoundEffectStart(clickSound);
  CashManager::getInstance()->grantProduct(
      _offer->getBuyCashIdx(), PopupLoading::whenAnswered(this, &PopupCostumeSkinBuy::callbackBuyProduct));
}

void PopupCostumeSkinBuy::callbackBuyProduct(bool succeeded, int, int) {
  PopupDefault::showNotice(succeeded ? "t_ui_costume_skin_msg_4" : "t_ui_error_30");
  if (!succeeded) return;
  // The answer comes when this popup is gone, so it is tied to the manager.
  CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  // The product was granted through the shop, so the owned skins are asked for again before the
  // screens redraw. The refresh is sent whether or not that request succeeds.
  skins->requestSkinIsBuy(PopupLoading::whenAnswered(
      skins, [](bool) { RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME); }));
  hide();
}
