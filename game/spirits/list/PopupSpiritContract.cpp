/*
 * Lists the contracts in a table, with an explanation and the balance of spirit stones above it.
 * Contracts are made strictly in order: rows up to getContractLv glow, and the others carry a
 * price button, of which just the next one can be enabled. A tap checks the stones and sends the
 * request, and a good answer reloads the table, which moves the glow and the enabled button on by
 * one.
 */
#include "game/spirits/list/PopupSpiritContract.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

using namespace spiritViews;

namespace {

constexpr float rowHeight = 170;
constexpr const char* boxPicture = "Assets/ui_common/box_item.png";

void addTerms(Node* row, int contract, float left) {
  // The 170 kept free on the right hold the price button: 150 for its width, 15 to the edge and 5
  // between it and the text.
  const float width = row->width() - left - 170;
  putLeft(row, ui::text("t_ui_sprit_contract_title_", contract), {left, row->height() - 28},
          {.size = 25, .color = ui::gold, .box = {width, 36}});
  // Filled in two steps. The number of the contract first completes the key, such as
  // t_ui_sprit_contract_contents_3, and then the floor and the divisor go into the text found
  // under it, in that order.
  const std::string terms =
      ui::text(TovUtils::format("t_ui_sprit_contract_contents_%d", contract),
               spirits::contractFloor(contract).value_or(0), InfoWeaponSpirit::contractDivisor(contract));
  const ui::Look look{.size = 23, .box = {width, 104}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(row, ui::label(terms, look), {left, row->height() - 48}, {0, 1});
}

}  // namespace

bool PopupSpiritContract::init() {
  if (!initFrame({742, 1200}, "t_ui_sprit_contract_title")) return false;
  uiTop();
  Node* main = addLastArea();
  const Size size(main->width(), main->height() - 10);
  _table = ui::put(main, TableView::create(this, size, ScrollDirection::vertical, true), {});
  return true;
}

void PopupSpiritContract::uiTop() {
  // The 215 are used up exactly: the balance reaches from 210 down to 160 and the message from 155
  // down to 5.
  Node* top = addArea(215);
  const float middle = top->width() / 2;
  Node* message = ui::put(top, NineSlice::create(boxPicture, {}, {top->width() - 40, 150}),
                          {middle, top->height() - 60}, {0.5f, 1});
  ui::put(message,
          ui::label(ui::text("t_ui_sprit_contract_msg"), {.size = 25, .box = {message->width() - 30, 140}}),
          ui::middle(message));
  ui::put(top, UICurrency::create({E_ITEMS::SPIRIT_STONE}, {160, 50}), {middle, top->height() - 5},
          {0.5f, 1});
}

int PopupSpiritContract::numberOfCellsInTableView(TableView*) {
  // Without the setting the table shows five contracts.
  return spirits::setting("sprit_contract_max_lv").value_or(5);
}

Size PopupSpiritContract::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), rowHeight};
}

TableViewCell* PopupSpiritContract::tableCellAtIndex(TableView* table, int index) {
  // Contracts count from 1 and rows from 0.
  const int contract = index + 1;
  TableViewCell* cell = table->takeEmptyCell();
  // Ten lower than the cell, which leaves a gap between neighbouring rows.
  Node* row = ui::put(cell, NineSlice::create(boxPicture, {}, {table->width() - 30, rowHeight - 10}),
                      {table->width() / 2, rowHeight / 2});
  Node* seal = ui::put(
      row, ui::pixelArt(TovUtils::format("Assets/ui/spirit/spirit_contract_1_%d.png", contract), 1.8f),
      {15, row->height() / 2}, {0, 0.5f});
  // The bounding box takes in the place and the scale of the seal, so the text begins 15 beyond
  // its visible edge.
  addTerms(row, contract, seal->boundingBox().right() + 15);
  if (contract <= WeaponSpiritManager::getInstance()->getContractLv()) {
    addContractGlow(seal);
  } else {
    uiButton(row, contract);
  }
  return cell;
}

void PopupSpiritContract::uiButton(Node* row, int contract) {
  const WeaponSpiritManager& manager = *WeaponSpiritManager::getInstance();
  Node* price = ui::amount(E_ITEMS::SPIRIT_STONE, spirits::contractCost(contract).value_or(0),
                           {.textSize = 26, .maxWidth = 130});
  Button* button =
      priceButton("Assets/ui_common/btn_1_1_on.png", {150, 116}, ui::text("t_ui_sprit_contract_title"), price,
                  [this, contract] { onClickContract(contract); });
  // Both conditions are needed: with 2 contracts made, the fourth stays disabled even if
  // isContractPossible agreed to it, and the third waits until it does.
  button->setEnabled(contract == manager.getContractLv() + 1 && manager.isContractPossible(contract));
  addButton(row, "CONTRACT_" + std::to_string(contract), button, {row->width() - 15, row->height() / 2},
            {1, 0.5f});
}

void PopupSpiritContract::onClickContract(int contract) {
  auto* manager = WeaponSpiritManager::getInstance();
  // The price is compared with the balance at the time of the tap, which may have changed since
  // the row was drawn.
  if (manager->getSpiritStonCount() < spirits::contractCost(contract).value_or(0)) return showShortage();
  if (manager->isServerDispatch()) return;
  // The request names no contract. This relies on uiButton, which enables no other button than
  // that of the next contract.
  manager->requestContract(PopupLoading::whenAnswered(this, &PopupSpiritContract::callbackContract));
}

void PopupSpiritContract::callbackContract(bool succeeded, int) {
  if (!succeeded) return void(PopupDefault::showNotice("t_ui_error_30"));
  announce();
  // Builds the rows again, so that the contract just made loses its button and the following one
  // is judged anew.
  _table->reloadInPlace();
}
