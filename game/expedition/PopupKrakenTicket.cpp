/*
 * Builds a framed popup in which the player spends a kraken ticket or buys more of them. init()
 * lays out the upper part once and then fills the list of offers; onEnter() asks CashManager for
 * the remaining purchases and runs uiList() again when the answer comes. A refresher on the use
 * button keeps checking whether a ticket can be used. A use and a purchase each report to the
 * owner through a callback of their own, and then hide the popup.
 */
#include "game/expedition/PopupKrakenTicket.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/UtilsDate.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/ProductSale.h"
#include "game/shop/ui/TicketOffers.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr Size frameSize{556, 850};
constexpr int firstProduct = 1000000;
constexpr TicketOffer offers[] = {
    {firstProduct, 1, 0}, {firstProduct + 1, 3, 1}, {firstProduct + 2, 10, 2}, {firstProduct + 3, 30, 13}};

// Never below 0: if 4 uses were counted against a maximum of 3, this gives 0 and not -1.
int usesLeft() {
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  return std::max(manager->getMaxKrakenTicketCount() - manager->getUseKrakenTicketCount(), 0);
}

// All of these must hold: a ticket in hand, a use left, a current mission that isn't the kraken
// already, and enough time before the reset. Having no mission at all is fine, and so is having
// exactly lastCallOfKraken left.
bool wouldKrakenCome() {
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  const InfoExpeditionMission* mission = manager->getMissionMy();
  return manager->getKrakenTicketCount() > 0 && usesLeft() > 0 && !(mission && mission->isKraken()) &&
         manager->getExpeditionResetTime() - UtilsDate::getTime() >= expedition::lastCallOfKraken;
}

}  // namespace

bool PopupKrakenTicket::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_expedition_kraken_ticket_name"), 28);
  uiTop();
  // It stands on its lower edge, 25 above that of the frame, and so reaches up to 455, below the
  // buttons at 524.
  _list = ui::put(_frame, ui::group({ticketOfferSize.width, 430}), {frameSize.width / 2, 25}, {0.5f, 0});
  uiList();
  return true;
}

void PopupKrakenTicket::onEnter() {
  DelegatePopup::onEnter();
  // Expeditions or a new week may have opened an offer.
  CashManager::getInstance()->requestPurchaseRemainingAll(whileAlive(this, [this](bool) { uiList(); }));
}

void PopupKrakenTicket::uiTop() {
  const ExpeditionManager* manager = ExpeditionManager::getInstance();
  constexpr float middle = frameSize.width / 2;
  const std::string count =
      ui::text("t_ui_expedition_kraken_ticket_has_count", manager->getKrakenTicketCount());
  ui::put(_frame, ui::label(count, {.size = 33}), {middle, 735});
  const ui::Look explanation{.size = 22, .color = {231, 164, 48}, .box = {ticketOfferSize.width, 130}};
  ui::put(_frame, ui::label(ui::text("t_ui_expedition_kraken_ticket_desc_1"), explanation), {middle, 642})
      ->setLineSpacing(-5);

  auto* menu = ui::addMenu(_frame, {middle, 524});
  Node* close = ui::button(
      "Assets/ui_common/revive_btn_no.png", ui::text("t_ui_no"), [this](Ref*) { hide(); }, 26);
  close->setName("CLOSE");
  menu->add(close);
  auto* use = ui::swellingButton(
      "Assets/ui_common/btn_ticket_use_2.png", [this](Ref*) { onClickUse(); },
      "Assets/ui_common/btn_ticket_use_2_off.png");
  use->setName("USE");
  ui::put(use, Sprite::create("Assets/ui/expedition/icon_shrimp_crackers.png"), {44, use->height() / 2});
  // Empty until the refresher writes the count. The refresher keeps pointers to this label and to
  // the button; it hangs on the button, and the label is the button's child.
  CText* uses = ui::put(use, ui::label("", {.size = 22, .box = {150, 70}}), {154, use->height() / 2});
  // The last hour of the day may begin meanwhile, and then the next day.
  addRefresher(use, 1, [use, uses, manager] {
    use->setEnabled(wouldKrakenCome());
    uses->setString(ui::text("t_ui_use_count_1", usesLeft(), manager->getMaxKrakenTicketCount()));
  });
  menu->add(use);
  menu->alignInRow(10);
}

void PopupKrakenTicket::uiList() {
  const auto rows = listTicketOffers(_list, offers, "Assets/ui_common/package_ticket_2.png",
                                     [this](int product) { onClickBuy(product); });
  // A row's name says when it can be had again.
  const CashManager* shop = CashManager::getInstance();
  // The tag of a row is its product number, which leads back to the product. What is sold out
  // stays in the list but can't be pressed.
  for (MenuItem* row : rows) row->setEnabled(!shop->isSoldOut(*shop->getProduct(row->tag())));
}

void PopupKrakenTicket::onClickUse() {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  ExpeditionManager::getInstance()->requestExpeditionKrakenTicket(
      PopupLoading::whenAnswered(this, &PopupKrakenTicket::callbackTicketUse));
}

// A failure is passed on with its code and closes the popup just as a success does, so telling the
// player about it is up to the owner.
void PopupKrakenTicket::callbackTicketUse(bool succeeded, int code) {
  if (_callbackUse) _callbackUse(succeeded, code);
  hide();
}

void PopupKrakenTicket::onClickBuy(int product) {
  sellProduct(this, product, [this] {
    // Either callback may be unset, and calling an empty std::function would throw.
    if (_callbackBuy) _callbackBuy();
    hide();
  });
}
