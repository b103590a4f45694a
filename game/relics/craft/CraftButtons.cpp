/*
 * Builds the three buttons that craft one, ten or as many relics as possible, and holds the check,
 * the shortage popup and the refresh that go with a craft. Amounts, prices and pictures are worked
 * out when the buttons are made, so they have to be made again once the number of cores changes.
 */
#include "game/relics/craft/CraftButtons.h"

#include <algorithm>

#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/RelicViews.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"

namespace crafting {

namespace {

constexpr int mostAtOnce = 30;
constexpr Size buttonSize{190, 107};

int priceOf(const InfoAdventureCore& core, int amount) {
  return AdventureRelicManager::getCraftPrice(core.getIdx(), amount);
}

}  // namespace

TovNode::TovMenuItemSprite* addButtons(Node* parent, Vec2 top, float step, const InfoAdventureCore& core,
                                       const std::function<void(int)>& craft) {
  auto* menu = ui::addMenu(parent, top);
  const auto add = [&](const char* name, int amount, float x) {
    const char* picture =
        canPay(core, amount) ? "Assets/ui_common/btn_1_1_on.png" : "Assets/ui_common/btn_1_off.png";
    // The picture is all that differs when the cores don't suffice: a press still calls craft,
    // with an amount that may be too dear or 0. The callback has to check it, for which canPay is
    // there.
    auto* button = ui::wideButton(picture, buttonSize, [craft, amount](Ref*) { craft(amount); });
    button->setName(name);
    const std::string caption = ui::text("t_ui_advt_relic_crafting_bt") + " x" + std::to_string(amount);
    ui::put(button, ui::label(caption, {.size = 26, .box = {170, 44}, .wraps = false}), {95, 77});
    ui::put(button,
            ui::amount(relicViews::corePicture(core.getIdx()), std::to_string(priceOf(core, amount)),
                       {.iconSide = 36, .textSize = 26, .maxWidth = 170}),
            {95, 36});
    return ui::put(menu, button, {x, 0}, {0.5f, 1});
  };
  const int each = priceOf(core, 1);
  add("CRAFT_ONE", 1, -step);
  // At 10 cores each, 75 cores allow 7 crafts and 400 allow 30, the limit. A price of 0 gives 0
  // crafts and avoids dividing by it.
  add("CRAFT_MOST", each > 0 ? std::min(mostAtOnce, core.getCount() / each) : 0, step);
  return add("CRAFT_TEN", tenfold, 0);
}

bool canPay(const InfoAdventureCore& core, int amount) {
  const int price = priceOf(core, amount);
  // A price below 1 is no valid price, so it can't be paid with any number of cores.
  return price >= 1 && core.getCount() >= price;
}

void showShortage(const InfoAdventureCore& core, std::function<void()> toShop) {
  auto* popup = PopupCurrencyDetail::create(E_ITEMS::ADVENTURE_CORE, PopupCurrencyDetail::E_TYPE::SHORTAGE,
                                            core.getIdx());
  popup->setCallbackTransferShop(std::move(toShop));
  popup->show();
}

void announce() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // During the tutorial only the currencies are redrawn; the window of the relics, which listens
  // to ADVENTURE, keeps its tabs and page as they are.
  if (!guild::isInTutorial()) RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
}

}  // namespace crafting
