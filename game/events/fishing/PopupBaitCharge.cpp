/*
 * Lets the player choose how much bait to buy with coins, and buys it. The arrows change _count
 * within the range that mostToBuy allows, and drawCount shows the count as tens and ones with its
 * total price. The charge button asks for confirmation and then sends the request through
 * EventFishingManager. A success runs _callbackResult and hides the popup, while a failure closes
 * it with a notice.
 */
#include "game/events/fishing/PopupBaitCharge.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/EventViews.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr Size frameSize{455, 470};
constexpr float middleX = frameSize.width / 2;

const char* errorOf(int code) {
  switch (code) {
    case diceResult::soldOut:
      return "t_ui_cash_msg_9_0";
    case diceResult::notRunning:
      return "t_ui_error_6";
    case diceResult::tooPoor:
      return "t_ui_error_17";
    default:
      return "t_ui_error_2";
  }
}

}  // namespace

bool PopupBaitCharge::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Taken once, on opening, so the allowance and the price stay the same while the popup is up.
  // uiContents needs them, as it draws the total price.
  _remaining = EventFishingManager::getInstance()->getBaitBuyRemaining();
  _price = EventFishingManager::getInstance()->getBaitBuyPrice();
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_event_fish_buybait_pop_title"), eventViews::titleSize);
  addCloseButton();
  uiContents();
  auto* buy = ui::button("Assets/ui_common/popup_btn_no.png", ui::text("t_ui_event_fish_buybait_pop_btn"),
                         [this](Ref*) { onClickCharge(); });
  ui::put(ui::addMenu(_frame), buy, {middleX, 25}, {0.5f, 0})->setName("CHARGE");
  return true;
}

void PopupBaitCharge::uiContents() {
  constexpr float y = frameSize.height - 185;
  _tensLabel = uiDigit({middleX - 90, y}, 10);
  _onesLabel = uiDigit({middleX, y}, 1);

  Node* box = ui::put(_frame, Sprite::create("Assets/ui/raid/energyblast_charge_2.png"), {middleX + 50, y},
                      {0, 0.5f});
  ui::put(box, Sprite::create("Assets/icon/icon_coin_2.png"), {box->width() / 2, box->height() - 26});
  _priceLabel = ui::put(box, ui::label("", {.color = {255, 223, 28}}), {box->width() / 2, 22});
  _priceLabel->setName("BAIT_PRICE");
  ui::put(_frame, ui::label(ui::text("t_ui_event_fish_buybait_pop_1"), {.size = 20, .box = {400, 60}}),
          {middleX, 122}, {0.5f, 0});
  // Writes to the digits and the price, so it comes after all three labels exist.
  drawCount();
}

CText* PopupBaitCharge::uiDigit(Vec2 place, int step) {
  Node* box = ui::put(_frame, Sprite::create("Assets/ui/raid/energyblast_charge_1.png"), place);
  Node* menu = ui::addMenu(box, ui::middle(box));
  // One pass makes the upper arrow and the other its mirror image below. For the tens the changes
  // are 10 and -10, for the ones 1 and -1.
  for (const int way : {1, -1}) {
    auto* arrow = ui::button(way > 0 ? "Assets/ui_common/btn_up_s.png" : "Assets/ui_common/btn_down_s.png",
                             [this, change = way * step](Ref*) { onClickArrow(change); });
    arrow->setName(SafeFormat::fill("STEP_%d", way * step));
    // Any wider, it would take its neighbour's touches.
    arrow->setTouchRect({box->width() + 10, 2 * arrow->height()});
    ui::put(menu, arrow, {0, way * ((box->height() + arrow->height()) / 2 + 10)});
  }
  return ui::put(box, ui::label("", {.size = 32}), ui::middle(box));
}

void PopupBaitCharge::drawCount() {
  // A count of 23 shows as 2 and 3. From 100 on the tens label takes two digits: 120 shows as 12
  // and 0.
  _onesLabel->setString(std::to_string(_count % 10));
  _tensLabel->setString(std::to_string(_count / 10));
  // Multiplied in 64 bits, so that a large count and price cannot overflow an int.
  _priceLabel->setString(std::to_string(int64_t{_count} * _price));
}

int PopupBaitCharge::mostToBuy() const {
  const int coins = TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin());
  // With 18 left to buy, 500 coins and a price of 40, the coins decide: 500 / 40 = 12. A price of
  // 0 would divide by zero, so then the allowance alone counts. An allowance below 0 becomes 0.
  return std::max(_price > 0 ? std::min(_remaining, coins / _price) : _remaining, 0);
}

// The count stops at an end of its range, and goes round with the next press.
void PopupBaitCharge::onClickArrow(int step) {
  // The lowest count is 1, or 0 if nothing can be bought.
  const int top = mostToBuy(), bottom = std::min(top, 1);
  if (_count + step < bottom) {
    // With a range of 1 to 12, a step of -10 from 5 stops at 1, and the next one goes round to 12.
    _count = _count <= bottom ? top : bottom;
  } else if (_count + step > top) {
    // The same upwards: 5 + 10 passes 12 and stops there, and one more press goes round to 1.
    _count = _count >= top ? bottom : top;
  } else {
    _count += step;
  }
  drawCount();
}

void PopupBaitCharge::onClickCharge() {
  // With nothing to buy, the press opens the details of the coin instead of a question.
  if (_count < 1) return showPopup<PopupCurrencyDetail>(E_ITEMS::COSTUME_COIN);
  const InfoItems* bait = ItemsManager::getInstance()->getItems(E_ITEMS::FISHING_BAIT);
  // The item may be null, and the question then has an empty name.
  const std::string question = ui::text("t_ui_msg_buy_common", bait ? bait->getText() : "", _count);
  PopupDefault::offer(question, "t_ui_cancel", "t_ui_confirm", whileAlive(this, [this] {
                        EventFishingManager::getInstance()->requestBuyBait(
                            _count, PopupLoading::whenAnswered(this, &PopupBaitCharge::callbackBuyBait));
                      }));
}

void PopupBaitCharge::callbackBuyBait(bool succeeded, int code) {
  if (!succeeded) return closeWithNotice(errorOf(code));
  // Runs before hide, while this popup is still up.
  if (_callbackResult) _callbackResult();
  hide();
}
