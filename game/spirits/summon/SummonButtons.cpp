/*
 * Decides how a summon of a given size is paid for, and builds the button that shows it. Tickets
 * come first and dragon balls second, both for what the button names and for the check before a
 * summon. Nothing is spent or requested here: the caller's press function is expected to call
 * checkFunds and then send the request.
 */
#include "game/spirits/summon/SummonButtons.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/hud/PopupCurrencyDetail.h"

namespace {

// The count is part of the setting's name, as in spirit_draw_price_11. The result is empty when
// there is no such setting.
std::optional<int> priceOf(int count) {
  return spirits::setting("spirit_draw_price_" + std::to_string(count));
}

// There are no tickets for 33, so that summon is always offered for dragon balls.
int ticketsFor(int count) {
  const WeaponSpiritManager& manager = *WeaponSpiritManager::getInstance();
  if (count == 1) return manager.getSummonTicket_1();
  return count == 11 ? manager.getSummonTicket_11() : 0;
}

}  // namespace

int summoning::shownPrice(int count) {
  return priceOf(count).value_or(count == 1 ? 10 : 100);
}

spiritViews::Button* summoning::button(int count, Size size, std::function<void()> press) {
  const ui::AmountLook look{.iconSide = 36, .textSize = 26, .maxWidth = size.width - 20};
  const int tickets = ticketsFor(count);
  const E_ITEMS kind = count == 1 ? E_ITEMS::SUMMON_TICKET : E_ITEMS::SUMMON_TICKET_11;
  const InfoItems* ticket = ItemsManager::getInstance()->getItems(kind);
  // The ticket's picture comes from its item record, so without the record the button names the
  // price even if there are tickets.
  Node* price = tickets > 0 && ticket
                    ? ui::amount(ticket->getPath(), ui::text("t_ui_token_btn_buy_single_2", tickets), look)
                    : ui::amount(E_ITEMS::DRAGON_BALL, shownPrice(count), look);
  const std::string caption = ui::text(TovUtils::format("t_ui_raidshop_spiritbox_bt_draw%d", count));
  auto* made =
      spiritViews::priceButton("Assets/ui_common/btn_upgrade_bg.png", size, caption, price, std::move(press));
  made->setName("SUMMON_" + std::to_string(count));
  return made;
}

// A single ticket for this count is enough. The function toShop is handed to the popup about the
// shortage and is dropped when the player can pay.
bool summoning::checkFunds(int count, std::function<void()> toShop) {
  if (ticketsFor(count) > 0 || NewRaidManager::getInstance()->getDragonBall() >= priceOf(count).value_or(0))
    return true;
  auto* shortage = PopupCurrencyDetail::create(E_ITEMS::DRAGON_BALL);
  shortage->setCallbackTransferShop(std::move(toShop));
  shortage->show();
  return false;
}
