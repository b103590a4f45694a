/*
 * Lays out the hell exchange: a list with a row for each slot, and below it a panel for sending
 * helltrium. `init` makes the slots from the table before the list asks for them, and `onEnter`
 * then requests the player's own state from the server. Until that reply arrives the rows show
 * table values, and both faces of the lower panel stay hidden. Rows are rebuilt from the slots
 * whenever the list reloads, so a change to a slot or to the balance shows after the next reload.
 * The clicks are wired here and handled in the actions.
 */
#include "game/prison/side/PopupBeelzebub.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/prison/side/InfoBeelzebub.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/trade/Stepper.h"
#include "game/ui/trade/TradeRows.h"

namespace {

constexpr Size frameSize{730, 700}, listSize{710, 575}, rowSize{710, 130};
constexpr const char* helltriumIcon = "Assets/icon/evilcrystal_2.png";

std::string gainText(const InfoBeelzebub& slot) {
  // The gain of this item is counted in seconds but shown in minutes, with the rest cut off: 1800
  // becomes 30, and 90 becomes 1.
  const bool isSeconds = slot.getTradeItemTo()->getIdx() == static_cast<int>(E_ITEMS::ALL_BUFFS);
  return isSeconds ? ui::text("t_ui_minute", static_cast<int>(slot.getChosenGain() / 60))
                   : std::to_string(slot.getChosenGain());
}

}  // namespace

// Defined here and not in the header, which merely declares `InfoBeelzebub`; the vector of slots
// may need the full type to be built and destroyed.
PopupBeelzebub::PopupBeelzebub() = default;

PopupBeelzebub::~PopupBeelzebub() = default;

bool PopupBeelzebub::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Has to come before the list is made and loaded, because the list takes its number of rows from
  // the slots.
  initVar();
  _frame->setContentSize(frameSize);
  const float middle = frameSize.width / 2;
  Node* heading = ui::put(_frame, Sprite::create("Assets/ui/prison/beelzebub/beelzebub_title.png"),
                          {middle, frameSize.height}, {0.5f, 0});
  // The lobby's own bar lies in the dark behind the popup.
  ui::put(heading, UICurrency::create({E_ITEMS::HELLTRIUM}, {170, 50}),
          {heading->width() - 10, heading->height() / 2}, {1, 0.5f});
  addTitle(ui::text("t_ui_prison_msg_33"), 28);
  addCloseButton();

  _list = ui::put(_frame, CListView::create(this, listSize), {middle, frameSize.height - 85}, {0.5f, 1});
  _list->setBounces(true);
  _list->setScrollBar(true, {7, 7});
  _list->reloadData();
  uiAuthority();
  return true;
}

void PopupBeelzebub::initVar() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PRISON_HELL_TRADING_MARKET);
  // Without the table there are no slots, and the popup opens with an empty list.
  if (!rows) return;
  for (const Json& row : *rows) _slots.push(InfoBeelzebub::create(row));
  // The first slot is open from the start, without word from the server. The others wait for
  // `responseInfo`, or for the slot before them to open.
  if (InfoBeelzebub* first = _slots.front()) first->setOpen(true);
}

void PopupBeelzebub::onEnter() {
  DelegatePopup::onEnter();
  if (UserInfo::getInstance()->getPetBafometzHave())
    StoryManager::getInstance()->showStory(story::hellBlessing);
  // Asked on entering, so the numbers are fetched again if the popup enters the scene once more.
  requestInfo();
}

// --- The slots ----------------------------------------------------------------------------------

int64_t PopupBeelzebub::listviewNumberOfCells(CListView*) {
  return static_cast<int64_t>(_slots.size());
}

Size PopupBeelzebub::listviewCellSize(CListView*, int) {
  return rowSize;
}

void PopupBeelzebub::listviewCell(CListView*, Layout* cell, int index) {
  InfoBeelzebub* slot = _slots[index];
  Node* row = Sprite::create(slot->isOpen() ? tradeRow::picture
                                            : "Assets/ui/prison/beelzebub/box_beelzebub_list2.png");
  ui::put(cell, row, ui::middle(cell))->setName("SLOT_" + std::to_string(slot->getIdx()));
  // A slot with an unknown item keeps its bare picture. Leaving here is needed, since the code
  // below reads the path and number of both items through these pointers.
  if (!slot->getTradeItemFrom() || !slot->getTradeItemTo()) return;
  slot->isOpen() ? uiOpenSlot(row, slot) : uiClosedSlot(row, slot);
  tradeRow::addGain(row, slot->getTradeItemTo(), gainText(*slot));
}

void PopupBeelzebub::uiOpenSlot(Node* row, InfoBeelzebub* slot) {
  tradeRow::addCost(row, slot->getTradeItemFrom()->getPath(), slot->getChosenCost());
  // The handlers keep a plain pointer to the slot, not an index, so the slots must live as long as
  // rows can be clicked. They are filled once, in `initVar`, and not replaced later.
  tradeRow::addArrows(row, [this, slot](bool isUp) { onClickTradeArrow(*slot, isUp); });

  // `canTrade` is asked while the row is drawn, so the button shows the state of that moment. The
  // click handler asks again.
  Node* button =
      tradeRow::addButton(row, "TRADE", canTrade(*slot), [this, slot](Ref*) { onClickTrade(*slot); });
  ui::put(button, ui::label(ui::text("t_ui_prison_msg_35"), {.size = 26}), ui::middle(button) + Vec2(0, 14));
  const std::string trades = TovUtils::format("(%d/%d)", slot->getTradeCount(), slot->getTradeCountLimit());
  ui::put(button, ui::label(trades, {.size = 18}), ui::middle(button) - Vec2(0, 16));
}

void PopupBeelzebub::uiClosedSlot(Node* row, InfoBeelzebub* slot) {
  ui::put(row, ui::label(ui::text("t_ui_prison_msg_34"), {.box = {350, 100}, .horizontal = Align::start}),
          {24, row->height() / 2}, {0, 0.5f});
  // Like the trade button, this one shows whether the slot could be opened when the row was drawn.
  Node* button =
      tradeRow::addButton(row, "OPEN", canOpen(*slot), [this, slot](Ref*) { onClickTradeOpen(*slot); });
  ui::put(button,
          ui::amount(helltriumIcon, TovUtils::format("x%d", slot->getOpenCost()),
                     {.iconSide = 44, .maxWidth = 124}),
          ui::middle(button));
}

// --- The jewel ----------------------------------------------------------------------------------

void PopupBeelzebub::uiAuthority() {
  constexpr Size size{730, 194};
  Node* box = ui::put(_frame, NineSlice::create("Assets/ui_common/popup_mini_scale2_1.png", {}, size),
                      {frameSize.width / 2, 0}, {0.5f, 1});
  _explanation =
      ui::put(box, ui::label(ui::text("t_ui_menu_hellprison_guide"), {.box = {690, 154}}), ui::middle(box));
  _explanation->setName("UI_LAYOUT_EXPLAIN");
  // Both faces start hidden, because which one applies isn't known before the server has answered.
  // `drawAuthority` then shows one of them.
  _explanation->setVisible(false);
  _points = ui::put(box, Sprite::create(tradeRow::picture), {size.width / 2, 10}, {0.5f, 0});
  _points->setName("UI_LAYOUT_POINT");
  _points->setVisible(false);
  uiPoints();
}

void PopupBeelzebub::uiPoints() {
  const ui::Look caption{.size = 28, .color = ui::yellow, .box = {680, 44}};
  ui::put(_points, ui::label(ui::text("t_ui_prison_msg_38"), caption),
          {_points->width() / 2, _points->height() + 28});
  tradeRow::addCostBox(_points, helltriumIcon);

  const Vec2 place(320, 84);
  ui::put(_points, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {82, 50}), place);
  // The amount and the gauge text are placeholders until `drawAuthority` writes the real numbers.
  _amountLabel = ui::put(_points, ui::label(ui::text("t_ui_pet_ui_bafometz_msg_1", 0)), place);
  _amountLabel->setName("AMOUNT");
  addArrows(_points, place, 74, [this](bool isUp) { onClickPointArrow(isUp); });

  Node* track = ui::put(_points, Sprite::create("Assets/ui/prison/beelzebub/beelzebub_progressbar_2.png"),
                        {place.x, 32});
  _gauge = ui::addFill(track, "Assets/ui/prison/beelzebub/beelzebub_progressbar_1.png");
  _gaugeLabel =
      ui::put(track, ui::label("0/0", {.size = 18}), {track->width() - 10, track->height() / 2}, {1, 0.5f});

  Node* send = tradeRow::addButton(_points, "SEND", true, [this](Ref*) { onClickPointSend(); });
  ui::put(send, ui::label(ui::text("t_ui_pet_ui_bafometz_msg_2"), {.size = 26}), ui::middle(send));
}

void PopupBeelzebub::drawAuthority() {
  const bool hasJewel =
      CostumeManager::getInstance()->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel);
  // Owning the jewel is enough even if the points don't say so; a full gauge is enough even if the
  // jewel isn't there yet.
  const bool isDone = hasJewel || _hellPoint == _hellMaxPoint;
  _explanation->setVisible(isDone);
  _points->setVisible(!isDone);
  _amountLabel->setString(ui::text("t_ui_pet_ui_bafometz_msg_1", _pointAmount));
  // Sending 30 of 120 gives 25 percent. A maximum of 0 shows a full bar, which also avoids
  // dividing by zero.
  _gauge->setPercent(_hellMaxPoint > 0 ? 100.0f * _hellPoint / _hellMaxPoint : 100);
  _gaugeLabel->setString(TovUtils::format("%d/%d", _hellPoint, _hellMaxPoint));
}
