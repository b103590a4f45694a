/*
 * Shows the player's tickets, the ratio now in force and the offers for more. init builds the
 * nodes and drawInfo fills them from PrisonManager. A use passes the local checks in onClickUse,
 * goes to the server and comes back to callbackTicketUse, which moves the marker. A purchase goes
 * through CashManager to callbackBuy, which lists the offers again.
 */
#include "game/prison/side/PopupTicket.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/ResetNotice.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/shop/ui/TicketOffers.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

constexpr Size frameSize{556, 974};
constexpr const char* ticketIcon = "Assets/icon/icon_p_ticket.png";

constexpr TicketOffer offers[] = {{301, 1, 0}, {303, 3, 1}, {304, 10, 2}, {305, 30, 13}};

// Columns are 62 apart from 120 on, so index 2 lies at 244. Labels and marker share this function
// and therefore line up. The index is unsigned, so a negative one has to be caught before the
// call.
float columnOf(size_t ratio) {
  return 120 + 62.0f * ratio;
}

}  // namespace

bool PopupTicket::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_pticket"), 28);
  addCloseButton();
  // Creates _count and _marker, which drawInfo needs further down.
  uiTop();
  // Anchored at its lower edge, 25 above the frame's. It has to exist before uiList fills it.
  _list = ui::put(_frame, ui::group({ticketOfferSize.width, 435}), {frameSize.width / 2, 25}, {0.5f, 0});
  uiList();
  drawInfo();
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, this);
  return true;
}

void PopupTicket::onEnter() {
  DelegatePopup::onEnter();
  // Runs or a new week may have opened an offer.
  CashManager::getInstance()->requestPurchaseRemainingAll(whileAlive(this, [this](bool) { uiList(); }));
}

void PopupTicket::uiTop() {
  constexpr float middle = frameSize.width / 2;
  _count = ui::put(_frame, ui::label("", {.size = 33}), {middle, 862});
  const ui::Look explanation{.size = 28, .color = {231, 164, 48}, .box = {ticketOfferSize.width, 90}};
  ui::put(_frame, ui::label(ui::text("t_ui_prison_msg_28"), explanation), {middle, 785})->setLineSpacing(-5);
  uiRatios({middle, 666});

  Node* use = ui::button("Assets/ui_common/btn_purple.png", [this](Ref*) { onClickUse(); });
  ui::put(
      use,
      ui::amount(ticketIcon, ui::text("t_ui_prison_use"), {.iconSide = 44, .textSize = 28, .maxWidth = 180}),
      ui::middle(use));
  ui::put(ui::addMenu(_frame), use, {middle, 485}, {0.5f, 0})->setName("USE");
}

void PopupTicket::uiRatios(Vec2 place) {
  Node* box = ui::put(_frame, Sprite::create("Assets/ui/prison/p_ticket_buff_box.png"), place);
  // The upper line numbers the tickets and the lower one gives the ratio for each.
  const float middle = box->height() / 2, upper = middle + 27, lower = middle - 23;
  ui::put(box, Sprite::create(ticketIcon), {45, upper});
  ui::put(box, Sprite::create("Assets/icon/icon_coin_2.png"), {45, lower});
  const std::vector<double> ratios = PrisonManager::getInstance()->getTicketRatios();
  for (size_t index = 0; index < ratios.size(); ++index) {
    ui::put(box, ui::label(std::to_string(index + 1)), {columnOf(index), upper});
    // Printed without decimals, so 2.0 reads "x2".
    ui::put(box, ui::label(TovUtils::format("x%.0f", ratios[index])), {columnOf(index), lower});
  }
  _marker = ui::put(box, Sprite::create("Assets/ui/prison/p_ticket_buff_select.png"), {columnOf(0), middle});
  _marker->setName("MARKER");
  // Hidden at first, so that the first drawInfo sets the marker straight onto its column instead
  // of sliding it there from column 0.
  _marker->setVisible(false);
}

void PopupTicket::uiList() {
  listTicketOffers(_list, offers, "Assets/ui_common/package_ticket.png",
                   [this](int product) { onClickBuy(product); });
}

void PopupTicket::drawInfo() {
  const PrisonManager* prison = PrisonManager::getInstance();
  _count->setString(ui::text("t_ui_prison_msg_27", prison->getTicketCount()));
  // A negative index means that no ratio is in force, and the marker is hidden.
  const int inForce = prison->getTicketUseIdx();
  if (inForce >= 0) {
    const Vec2 place(columnOf(inForce), _marker->position().y);
    // A slide may still be running from the last use; left alone, it would go on pulling the
    // marker to the old column.
    _marker->stopActions();
    // A visible marker slides to its new column in half a second, say from 120 to 182 when the
    // index goes from 0 to 1. A hidden one is simply set there.
    if (_marker->isVisible()) {
      _marker->run(action::moveTo(0.5f, place));
    } else {
      _marker->setPosition(place);
    }
  }
  // Comes last, because the test above needs to know whether the marker was visible before this
  // call.
  _marker->setVisible(inForce >= 0);
}

// --- Using one ----------------------------------------------------------------------------------

void PopupTicket::onClickUse() {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  PrisonManager* prison = PrisonManager::getInstance();
  // The ticket count and the highest ratio are checked here first, so a use that can't succeed
  // costs no request. The server can still refuse for the same two reasons, and callbackTicketUse
  // then shows the same texts.
  if (prison->getTicketCount() <= 0) return PopupToast::show(ui::text("t_ui_prison_msg_45"));
  if (prison->getTicketUseRatio() >= prison->getTicketUseMax())
    return PopupToast::show(ui::text("t_ui_prison_msg_46"));
  // When this returns true the popup closes and no ticket is sent.
  if (noticePrisonReset()) return hide();
  prison->requestTicketUse(PopupLoading::whenAnswered(this, &PopupTicket::callbackTicketUse));
}

void PopupTicket::callbackTicketUse(bool succeeded, int code) {
  // The meaning of the code depends on succeeded: 2 and 3 are told apart only after a failure, 0
  // only after a success. A failure with any other code gets the general error.
  constexpr int unchanged = 0, noTicket = 2, highestRatio = 3;
  if (!succeeded) {
    PopupDefault::showNotice(code == noTicket       ? "t_ui_prison_msg_45"
                             : code == highestRatio ? "t_ui_prison_msg_46"
                                                    : "t_ui_error_2");
  } else if (code == unchanged) {
    PopupDefault::showNoticeText(
        ui::text("t_ui_prison_msg_44", PrisonManager::getInstance()->getTicketUseRatio()));
  } else {
    // The owner's callback runs before this popup redraws itself.
    if (_callbackUse) _callbackUse();
    drawInfo();
  }
}

// --- Getting more -------------------------------------------------------------------------------

void PopupTicket::onClickBuy(int product) {
  CashManager::getInstance()->grantProduct(product,
                                           PopupLoading::whenAnswered(this, &PopupTicket::callbackBuy));
}

void PopupTicket::callbackBuy(bool succeeded, int code, int) {
  // The failure texts are left to PopupPurchaseBuy, and neither the callback nor the list is
  // touched.
  if (!succeeded) return PopupPurchaseBuy::showFailure(code);
  if (_callbackBuy) _callbackBuy();
  // A purchase can change what remains of an offer, so the list is built again.
  uiList();
}
