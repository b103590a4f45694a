/*
 * Fills the shared upgrade page with the offer of one more smelting step and adds a panel with the
 * copies that the step uses up. A purchase needs both spirit stones and copies, and onClickBuy
 * checks them in that order before it sends the request. The answer either rebuilds the page for
 * the following step or becomes a notice chosen by its code.
 */
#include "game/spirits/detail/UILayerSpiritSmelting.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritResults.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

using namespace spiritViews;

namespace {

// Codes without a text of their own fall back to the general error, so a new code still gives a
// notice.
const char* failureKey(int code) {
  switch (code) {
    case spirits::unknown:
      return "t_ui_error_spirit_2";
    case spirits::tooFew:
      return "t_ui_error_31";
    case spirits::notAllowed:
      return "t_ui_error_spirit_3";
    default:
      return "t_ui_error_30";
  }
}

}  // namespace

void UILayerSpiritSmelting::uiMain() {
  const int step = spirit().getCurrentSmelting();
  // A missing setting counts as 0, which closes the offer instead of selling steps without a
  // limit.
  const bool isOpen = step < spirits::setting("spirit_smelting_max_lv").value_or(0);
  // The level stays as it is, so the bonuses differ by the smelting step alone. uiEffects reads
  // step + 1 just while the offer is open, so no bonus beyond the last step is asked for.
  const float free = uiOffer({.isOpen = isOpen,
                              .level = InfoWeaponSpirit::current,
                              .smelting = step + 1,
                              .currency = E_ITEMS::SPIRIT_STONE,
                              .price = spirit().getSmeltingCost(),
                              .caption = ui::text("t_ui_smelting_1"),
                              .arrow = "Assets/ui_common/arrow_R05.png",
                              .color = {250, 130, 250}});
  uiCopies(free - 10, isOpen);
}

void UILayerSpiritSmelting::uiCopies(float top, bool isOpen) {
  constexpr float left = 102;
  Node* panel = ui::put(this, NineSlice::create("Assets/ui_common/list_bg_s_2_1.png", {}, {674, 102}),
                        {width() / 2, top}, {0.5f, 1});
  Node* frame = ui::put(panel, NineSlice::create("Assets/ui_common/box_item.png", {}, {82, 82}),
                        {10, panel->height() / 2}, {0, 0.5f});
  ui::fit(ui::put(frame, Sprite::create(spirit().getIconPath()), ui::middle(frame)), 76);
  putLeft(panel, std::to_string(spirit().getIdx()) + ". " + spirit().getText(), {left, 73},
          {.size = 26, .box = {panel->width() - left - 10, 40}});
  putLeft(panel, ui::text("t_ui_have_it_1", spirit().getCurrentCount()), {left, 31},
          {.size = 26, .box = {200, 40}});
  // After the last step the panel still tells the copies held, but no longer a number needed.
  if (!isOpen) return;
  putLeft(panel, ui::text("t_ui_smelting_count_1", copiesNeeded()), {left + 220, 31},
          {.size = 26, .color = gain, .box = {300, 40}});
}

int UILayerSpiritSmelting::copiesNeeded() const {
  // The price goes by the step already reached: going from step 3 to 4 asks for the cost of 3.
  return WeaponSpiritManager::getInstance()->getSmeltingSpiritCost(spirit().getCurrentSmelting());
}

void UILayerSpiritSmelting::onClickBuy() {
  auto* manager = WeaponSpiritManager::getInstance();
  if (manager->getSpiritStonCount() < spirit().getSmeltingCost()) return showShortage();
  // Copies get their own message, since showShortage without a key is used for the stones.
  if (spirit().getCurrentCount() < copiesNeeded()) return showShortage("t_ui_error_spirit_1");
  if (manager->isServerDispatch()) return;
  manager->requestSpiritSmelting(
      PopupLoading::whenEachAnswered(this, &UILayerSpiritSmelting::callbackSmelting), spirit().getIdx());
}

void UILayerSpiritSmelting::callbackSmelting(bool succeeded, int code) {
  if (!succeeded) return void(PopupDefault::showNotice(failureKey(code)));
  showChange();
}
