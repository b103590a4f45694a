/*
 * Sells boxes of pet equipment and hands out the free one. uiContents draws the progress and the
 * offers from what PetManager knows, and keeps in _isEvent which prices it drew. Each press leads
 * to buyBox, which compares that flag with the present, checks the balance and the limit, asks
 * about the price if there is one, and sends the request. callbackBuy either shows why it failed,
 * or redraws the offers and then tells the host through _redraw.
 */
#include "game/pets/boxes/PopupPetEquipBoxShop.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

struct Offer {
  E_PET_EQUIP_BUY kind;
  const char* card;
  const char* nameKey;
  E_ITEMS currency;
  // The getter of the balance in this currency, so that canPay needs no case for each of them. It
  // returns text, which has to be turned into a number before it's compared.
  const std::string& (UserInfoMoney::*balance)() const;
};

// From left to right.
constexpr Offer offers[] = {
    {E_PET_EQUIP_BUY::COSTUME_COIN, "Assets/ui/pet/pet_equipment_shop_1_1.png", "t_pet_equip_randombox_buy_3",
     E_ITEMS::COSTUME_COIN, &UserInfoMoney::getCostumeCoin},
    {E_PET_EQUIP_BUY::HONOR, "Assets/ui/pet/pet_equipment_shop_1_2.png", "t_pet_equip_randombox_buy_1",
     E_ITEMS::HONOR_POINT, &UserInfoMoney::getHonorPoint},
    {E_PET_EQUIP_BUY::MATERIAL, "Assets/ui/pet/pet_equipment_shop_1_3.png", "t_pet_equip_randombox_buy_2",
     E_ITEMS::MATERIAL, &UserInfoMoney::getMaterial},
};

// Null for the free box.
const Offer* offerOf(E_PET_EQUIP_BUY kind) {
  // Searches by the kind alone. The end of the array means that nothing matched, and must not be
  // read as an offer.
  const Offer* offer = std::ranges::find(offers, kind, &Offer::kind);
  return offer == std::end(offers) ? nullptr : offer;
}

bool canPay(const Offer& offer, int price) {
  return TovUtils::toInt((UserInfoMoney::getInstance()->*offer.balance)()) >= price;
}

// The free box is gone as soon as one has been taken. Of the paid ones only that for costume coins
// has a limit, and reaching it is enough: 5 bought of 5 is sold out.
bool isSoldOut(E_PET_EQUIP_BUY kind) {
  const PetManager* pets = PetManager::getInstance();
  if (kind == E_PET_EQUIP_BUY::FREE) return pets->getEquipBoxOpenFree() > 0;
  return kind == E_PET_EQUIP_BUY::COSTUME_COIN &&
         pets->getEquipBoxOpenDevil() >= pets->getEquipBoxOpenDevilMax();
}

const char* errorKeyOf(int result) {
  switch (result) {
    case -1:
      return "t_ui_error_2";
    case petBox::tooPoor:
      return "t_ui_error_31";
    case petBox::limitReached:
      return "t_ui_error_full";
    case petBox::notOnSale:
      return "t_ui_error_37";
    default:
      return "t_ui_error_30";
  }
}

}  // namespace

bool PopupPetEquipBoxShop::init(bool standalone) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({750, 434});
  if (!standalone) {
    // As a panel the popup shrinks to its frame and is anchored at the middle of its upper edge,
    // which is what setPopupPosition relies on. The size must be set before ui::middle(this) is
    // worked out from it.
    setContentSize(_frame->contentSize());
    setAnchor(0.5f, 1);
    _frame->setPosition(ui::middle(this));
  }
  addTitle(ui::text("t_pet_equip_randombox_purchase"), 30);
  addCloseButton();
  _content = ui::put(_frame, ui::group({_frame->width() - 10, _frame->height() - 75}), {5, 5});
  uiContents();
  NewDay::tell(this, [this] { uiContents(); });
  return true;
}

void PopupPetEquipBoxShop::hide() {
  DelegatePopup::hide();
  // Emptied before it is called, so that the host hears of the closing once, even if it hides the
  // shop again from there.
  if (const auto onHide = std::exchange(_onHide, nullptr)) onHide();
}

// --- Building -----------------------------------------------------------------------------------

void PopupPetEquipBoxShop::uiContents() {
  // Set before the offers are built, since uiOffers takes the prices by it.
  _isEvent = PetManager::isEquipBoxEvent();
  _content->removeAll();
  Node* menu = ui::addMenu(_content);
  uiFreeBox(menu);
  uiOffers(menu);
}

void PopupPetEquipBoxShop::uiFreeBox(Node* menu) {
  const PetManager* pets = PetManager::getInstance();
  // Never below 0, because std::clamp below needs an upper bound that isn't under its lower one.
  const int needed = std::max(pets->getPetEquipFreeBoxCount(), 0);
  // The first count is widened, so the whole sum is made in 64 bits and can't overflow an int.
  const int64_t purchases = int64_t{pets->getEquipBoxOpenHonor()} + pets->getEquipBoxOpenTamrin() +
                            pets->getEquipBoxOpenDevil() + pets->getEquipBoxOpenCash();
  // More purchases than needed don't show: 12 with 10 needed read as 10 of 10.
  const int bought = static_cast<int>(std::clamp<int64_t>(purchases, 0, needed));
  const float top = _content->height();
  ui::put(_content, Sprite::create("Assets/icon/icon_pet_equipment.png"), {72, top - 35});
  ui::put(_content, ui::label(ui::text("t_pet_equip_box_free_count_1", bought, needed), {.size = 20}),
          {102, top - 35}, {0, 0.5f});
  Sprite* track =
      ui::put(_content, Sprite::create("Assets/ui/pet/box_buy_progressbar_1.png"), {50, top - 58}, {0, 1});
  ui::addFill(track, "Assets/ui/pet/box_buy_progressbar_2.png", ui::percentDone(bought, needed));

  const bool isTaken = isSoldOut(E_PET_EQUIP_BUY::FREE);
  // With 10 needed, 7 purchases leave the button off and 10 turn it on, until the box is taken. If
  // none are needed, 0 >= 0 makes it available at once.
  const bool isEarned = !isTaken && bought >= needed;
  auto* button = ui::wideButton(
      isEarned ? "Assets/ui_common/btn_2_4_on.png" : "Assets/ui_common/btn_2_1_off.png", {146, 46},
      ui::text(isTaken ? "t_ui_raid_event_cooper_msg_6" : "t_ui_raid_event_cooper_msg_7"),
      [this](Ref*) { buyBox(E_PET_EQUIP_BUY::FREE); });
  ui::put(menu, button, {track->boundingBox().right() + 10, track->boundingBox().y}, {0, 0})
      ->setName("FREE_BOX");
  button->setEnabled(isEarned);
}

void PopupPetEquipBoxShop::uiOffers(Node* menu) {
  const PetManager* pets = PetManager::getInstance();
  float x = 50;
  for (const Offer& offer : offers) {
    auto* card = ui::button(offer.card, [this, kind = offer.kind](Ref*) { buyBox(kind); });
    ui::put(menu, card, {x, 14}, {0, 0})->setName("BOX_BUY_" + std::to_string(static_cast<int>(offer.kind)));
    // Each card starts 20 after the end of the last, whatever the width of its picture.
    x += card->width() + 20;
    const Vec2 top(card->width() / 2, card->height() - 10);
    const ui::Look look{.color = ui::gold, .box = {card->width() - 10, 0}, .wraps = false};
    ui::put(card, ui::label(ui::text(offer.nameKey), look), top, {0.5f, 1});
    // Only this offer has a limit, so only its card shows a count, such as (3/5).
    if (offer.kind == E_PET_EQUIP_BUY::COSTUME_COIN) {
      const std::string count =
          SafeFormat::fill("(%d/%d)", pets->getEquipBoxOpenDevil(), pets->getEquipBoxOpenDevilMax());
      ui::put(card, ui::label(count, {.size = 20, .color = ui::dimText}), top - Vec2(0, 32), {0.5f, 1});
    }
    // buyBox asks for the cost with the same flag, so the price in the question is the one on the
    // card.
    const int price = pets->getCost(offer.kind, _isEvent);
    ui::put(card, ui::amount(offer.currency, price, {.iconSide = 40}), {top.x, 34});
  }
}

// --- Buying -------------------------------------------------------------------------------------

void PopupPetEquipBoxShop::buyBox(E_PET_EQUIP_BUY kind) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The prices have changed since they were shown.
  if (_isEvent != PetManager::isEquipBoxEvent()) return uiContents();
  // Null for the free box, which therefore skips both the check of the balance and the question.
  const Offer* offer = offerOf(kind);
  const int price = PetManager::getInstance()->getCost(kind, _isEvent);
  // Comes before the limit: a player who lacks the currency is shown its details, even if the
  // offer is sold out as well.
  if (offer && !canPay(*offer, price)) return showPopup<PopupCurrencyDetail>(offer->currency);
  if (isSoldOut(kind)) {
    PopupDefault::showNotice("t_ui_error_35");
    return;
  }
  // Runs at once for the free box, but for the others only after the player has agreed, so it
  // looks at the event again.
  const auto buy = [this, kind] {
    // The event has begun or ended over the question, and the server takes the price of now.
    if (_isEvent != PetManager::isEquipBoxEvent()) return uiContents();
    PetManager::getInstance()->requestEquipBoxBuy(
        kind, PopupLoading::whenAnswered(this, &PopupPetEquipBoxShop::callbackBuy));
  };
  if (!offer) return buy();
  PopupDefault::ask(ui::text("t_pet_equip_randombox_purchase"),
                    ui::askPrice("t_ui_costume_msg_30", offer->currency, price), whileAlive(this, buy));
}

void PopupPetEquipBoxShop::callbackBuy(bool succeeded, int result, E_PET_EQUIP_BUY kind) {
  if (!succeeded) {
    PopupDefault::showNotice(errorKeyOf(result));
    return;
  }
  // The free box gets a notice of its own, as no question came before it.
  if (kind == E_PET_EQUIP_BUY::FREE) PopupDefault::showNotice("t_pet_equip_notice_freebox");
  // Brings the counts, the limit and the progress up to date here before the host redraws its own.
  uiContents();
  if (_redraw) _redraw();
}
