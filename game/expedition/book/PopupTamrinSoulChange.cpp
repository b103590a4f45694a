/*
 * Offers two trades of soul pieces for souls, one to a row. Each arrow click or trade changes the
 * entry in _trades and then rebuilds both rows, so that cost, amount and button agree with it. The
 * click handlers hold references into _trades, which works because a std::array member keeps its
 * elements in place as long as the popup lives.
 */
#include "game/expedition/book/PopupTamrinSoulChange.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/trade/TradeRows.h"

namespace {

bool canPay(const InfoTradeItems& trade) {
  return UserInfoMoney::getInstance()->getMonsterSoulPiece() >= trade.getCost();
}

}  // namespace

bool PopupTamrinSoulChange::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({750, 419});
  standAtBottom();
  addTitle(ui::text("t_ui_tamrindex_msg_2"), 28);
  addCloseButton();
  UICurrency* pieces = UICurrency::create({E_ITEMS::MONSTER_SOUL_PIECE}, {300, 40});
  pieces->setCurrencyEffect(false);
  ui::put(_frame, pieces, {35, _frame->height() - 88}, {0, 1});
  _contents = ui::put(_frame, ui::group({700, 254}), {25, 25});
  uiContents();
  return true;
}

void PopupTamrinSoulChange::uiContents() {
  _contents->removeAll();
  for (size_t index = 0; index < _trades.size(); ++index) uiRow(index);
}

void PopupTamrinSoulChange::uiRow(size_t index) {
  InfoTradeItems& trade = _trades[index];
  const auto* items = ItemsManager::getInstance();
  // Rows hang from the top of the 254 high area, 128 apart: the first at 254 and the second at
  // 126.
  Node* row = ui::put(_contents, Sprite::create(tradeRow::picture),
                      {_contents->width() / 2, _contents->height() - 128.0f * index}, {0.5f, 1});
  row->setName("ROW_" + std::to_string(index));
  const InfoItems* piece = items->getItems(E_ITEMS::MONSTER_SOUL_PIECE);
  tradeRow::addCost(row, piece ? piece->getPath() : "", trade.getCost());
  // Only the first trade can be repeated by arrows; the second keeps its fixed amount.
  if (index == 0) tradeRow::addArrows(row, [this, &trade](bool isUp) { onClickArrow(trade, isUp); });
  tradeRow::addGain(row, items->getItems(E_ITEMS::MONSTER_SOUL), std::to_string(trade.getAmount()));
  Node* button = tradeRow::addButton(row, "TRADE", canPay(trade),
                                     ui::singleClick([this, &trade](Ref*) { onClickTrade(trade); }));
  ui::put(button, ui::label(ui::text("t_ui_prison_msg_35")), ui::middle(button));
}

void PopupTamrinSoulChange::onClickArrow(InfoTradeItems& trade, bool isUp) {
  trade.changeRepeats(isUp);
  uiContents();
}

void PopupTamrinSoulChange::onClickTrade(InfoTradeItems& trade) {
  auto* items = ItemsManager::getInstance();
  InfoItems* souls = items->getItems(E_ITEMS::MONSTER_SOUL);
  // The balance is checked again here, because the button only reflects what it was when the row
  // was drawn.
  if (!souls || !canPay(trade)) return;
  // In a list, each soul that names no monster is drawn on its own.
  souls->setCount(trade.getAmount());
  items->setReward(Vector<InfoItems*>{souls}, true);
  // Passes a change and not a new balance: a cost of 10 goes in as -10.
  UserInfoMoney::getInstance()->setMonsterSoulPiece(-trade.getCost());
  // Comes after the amount and the cost have been read, so that both belong to the same number of
  // repeats.
  trade.resetRepeats();
  TovAnalyticsManager::LogEvent("m_pedia_mon_ex", false);
  uiContents();
  if (_callbackResult) _callbackResult();
}
