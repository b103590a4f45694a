/*
 * Offers the spirit's next level on a page of the popup and buys it through the manager. The offer
 * is described in uiMain, onClickBuy checks the coins and sends the request, and callbackLevelup
 * shows the change after the manager has applied the answer.
 */
#include "game/spirits/detail/UILayerSpiritLevelup.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

void UILayerSpiritLevelup::uiMain() {
  // Without the setting the limit is 0, so the offer is closed instead of having no end.
  uiOffer({.isOpen = spirit().getCurrentLv() < spirits::setting("spirit_max_lv").value_or(0),
           .level = spirit().getCurrentLv() + 1,
           .smelting = InfoWeaponSpirit::current,
           .currency = E_ITEMS::COSTUME_COIN,
           .price = spirit().getLvUpCost(),
           .caption = ui::text("t_ui_level_up_1"),
           .arrow = "Assets/ui_common/arrow_R04.png",
           .color = spiritViews::gain});
}

void UILayerSpiritLevelup::onClickBuy() {
  // Coins that exactly match the price are enough.
  if (spirit().getLvUpCost() > TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()))
    return spiritViews::showShortage();
  auto* manager = WeaponSpiritManager::getInstance();
  // Further taps are dropped while a request is waiting for its answer.
  if (manager->isServerDispatch()) return;
  manager->requestSpiritLevelup(PopupLoading::whenEachAnswered(this, &UILayerSpiritLevelup::callbackLevelup),
                                spirit().getIdx());
}

void UILayerSpiritLevelup::callbackLevelup(bool succeeded, int) {
  if (!succeeded) return void(PopupDefault::showNotice("t_ui_error_30"));
  showChange();
}
