/*
 * Draws each costume of a wear part as a row that shows its present state, and turns presses into
 * wearing, renting or buying. Rows aren't updated piece by piece: after a change drawList makes
 * them anew, and the checks for worn, rented and owned choose the buttons again. Ordinary
 * costumes, owned legends and legends still to be made take three different paths through
 * createRow. Callbacks handed to popups are wrapped, because the tab may be gone by the time the
 * player answers.
 */
#include "game/costumes/tabs/UILayerCostumeDefault.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/PopupCostumeRent.h"
#include "game/costumes/Purse.h"
#include "game/costumes/tabs/CostumeRow.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Countdown.h"
#include "game/ui/Gauge.h"
#include "game/ui/Refresher.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using enum CostumeManager::Part;
using Stack = UserInfoStack;

// A bonus that builds up. Those that begin anew at their top have a setter, by which the player may reset
// them.
struct Counter {
  // Part and number together are the key that counterOf looks for, so a pair should stand in the
  // table once; the first match wins.
  E_COSTUME part;
  E_COSTUME_IDX number;
  // A plain function pointer, so an entry can be a lambda without captures or an instance of
  // stacked.
  int (*count)();
  void (Stack::*set)(int, bool) = nullptr;
};

// Makes an ordinary function out of a getter of the stack, one for each getter at compile time, so
// that it fits into Counter::count.
template <auto get>
int stacked() {
  return (Stack::getInstance()->*get)();
}

// The table holds functions and not values: the singletons are asked when a row is drawn, and the
// count is the one of that moment.
constexpr Counter counters[] = {
    {HEAD, 11, stacked<&Stack::getRevivalAttackBuff>, &Stack::setRevivalAttackBuff},
    {HEAD, 17, stacked<&Stack::getRevivalKeyBuff1>, &Stack::setRevivalKeyBuff1},
    {HEAD, 32, [] { return UserInfo::getInstance()->getAttendDay(); }},
    {BODY, 8, stacked<&Stack::getQuest25Buff>},
    {CAPE, 14, stacked<&Stack::getHitBuff>, &Stack::setHitBuff},
    {CAPE, 15, stacked<&Stack::getEnchantRevivalAttackBuff>, &Stack::setEnchantRevivalAttackBuff},
    {HAND, 15, stacked<&Stack::getRevivalQuestBuff>, &Stack::setRevivalQuestBuff},
    {HAND, 35, stacked<&Stack::getRevivalKeyBuff2>},
    {FOOT, 12, stacked<&Stack::getDragonBuff>, &Stack::setDragonBuff},
    {FOOT, 14, stacked<&Stack::getHellBuff>, &Stack::setHellBuff},
};

// Null for a costume without one.
const Counter* counterOf(const InfoCostume* costume) {
  for (const Counter& counter : counters) {
    if (counter.part == costume->getType() && counter.number == costume->getIdx()) return &counter;
  }
  return nullptr;
}

// With this jewel the counters are always full.
bool areCountersFixed() {
  return CostumeManager::getInstance()->isEquip(JEWEL, 11);
}

// True for a rented costume too, so being worn doesn't tell whether it is owned.
bool isWorn(const InfoCostume* costume) {
  return CostumeManager::getInstance()->getEquip(costume->getType()) == costume->getIdx();
}

bool isRented(const InfoCostume* costume) {
  return CostumeManager::getInstance()->isRent(costume->getType(), costume->getIdx());
}

// How many costumes of the part the legend asks for, and a bar of how many the player has.
void addLegendTerms(CostumeRow* row, E_COSTUME part) {
  constexpr const char* keys[] = {"t_ui_costume_msg_23", "t_ui_costume_msg_24", "t_ui_costume_msg_25",
                                  "t_ui_costume_msg_26", "t_ui_costume_msg_27"};
  const int terms = GameData::getInstance()->GetCostumeLegendTermsCount(part);
  // The part's distance from HEAD picks the text, so the keys must keep the order of the parts,
  // and the part must be one of the five from HEAD on.
  row->addText(ui::text(keys[part - HEAD], terms), 72, 30, 20);

  const int owned = CostumeManager::getInstance()->getExistTypeCount(part);
  // Rounds down and stops at 100: 7 of 9 gives 77, and 12 of 9 gives 100, though the label still
  // says 12 / 9. The number of terms is the divisor and must not be 0.
  const int percent = std::min(100, owned * 100 / terms);
  Sprite* gauge = ui::put(row, Sprite::create("Assets/ui/costume/legend_gauge_bg.png"),
                          {CostumeRow::textLeft, 10}, {0, 0});
  ui::addFill(gauge, "Assets/ui/costume/legend_gauge.png", static_cast<float>(percent));
  const float middle = gauge->height() / 2;
  ui::put(gauge, ui::label(SafeFormat::fill("%d / %d", owned, terms), {.size = 18}), {10, middle}, {0, 0.5f})
      ->enableBold();
  ui::put(gauge, ui::label(SafeFormat::fill("%d %%", percent), {.size = 18}), {gauge->width() - 10, middle},
          {1, 0.5f})
      ->enableBold();
}

}  // namespace

CostumeRow* UILayerCostumeDefault::createRow(InfoCostume* costume, Size size) {
  CostumeRow* row = CostumeRow::create(size, isWorn(costume));
  addReviewBox(row, costume);
  // The action button comes first and so takes the right edge; the rent or info button lands to
  // its left. Both must be in place before the heading measures its room.
  addActionButton(row, costume);

  const E_COSTUME part = costume->getType();
  if (costume->getIdx() != CostumeManager::legend) {
    // A costume with price 0 is offered as free by the buy button, so there is nothing to rent.
    if (!isOwned(costume) && costume->getPrice() > 0) addRentButton(row, costume);
    // The heading is made first, as an argument, and the name label it gives back tells the
    // counter where to stand.
    addStackCounter(row, costume, addHeading(row, costume, costume->getTitle()));
    addDescription(row, costume->getDesc());
  } else if (isOwned(costume)) {
    const GameData* data = GameData::getInstance();
    addLegendButton(row, costume, "INFO", "t_ui_costume_info");
    addHeading(row, costume, data->GetCostumeLegendName(part, CostumeManager::legend));
    addDescription(row, data->GetCostumeLegendDesc(part, CostumeManager::legend));
  } else {
    addHeading(row, costume, costume->getTitle());
    addLegendTerms(row, part);
  }
  return row;
}

void UILayerCostumeDefault::addActionButton(CostumeRow* row, InfoCostume* costume) {
  // A costume worn on rent fails this test on purpose of the second condition: while it isn't
  // owned it goes on to the buy button, so it can be bought during the rent, and the rent button
  // tells that it is worn.
  if (isWorn(costume) && !isRented(costume)) {
    row->addStateButton("ACTION", ui::text("t_ui_costume_equip_now"));
  } else if (isOwned(costume)) {
    row->addButton("ACTION", ui::text("t_ui_costume_equip"), [this, costume](Ref*) { wear(costume); });
  } else if (costume->getIdx() == CostumeManager::legend) {
    addLegendButton(row, costume, "ACTION", "t_ui_costume_making");
  } else {
    addBuyButton(row, costume, E_ITEMS::COSTUME_COIN, [this, costume] { askToBuy(costume); });
  }
}

void UILayerCostumeDefault::addRentButton(CostumeRow* row, const InfoCostume* costume) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  const auto press = [this, costume](Ref*) { onClickRent(costume); };
  if (isRented(costume)) {
    // While the rented costume is worn the button is grey and dead. Otherwise a press puts it on
    // at no further cost, because onClickRent looks for a running rent before it opens the popup.
    auto* button = row->addButton("RENT", press, !isWorn(costume));
    button->setEnabled(!isWorn(costume));
    CostumeRow::addCaption(button,
                           ui::text(isWorn(costume) ? "t_ui_costume_equip_now" : "t_ui_costume_equip"), 0.7f);
    CText* time = CostumeRow::addCaption(button, "", 0.3f);
    addRefresher(time, 1, [this, time, costumes, costume] {
      // When the rent runs out the whole list is drawn again, which brings back the offer to rent.
      // Leaving at once matters, since the label may go away with its old row.
      if (!isRented(costume)) return drawList();
      // The time is asked for by part alone, without the costume's number.
      time->setString(ui::asClock(ui::TimeLeft(costumes->getRentTime(costume->getType()))));
    });
    return;
  }
  // Too few coins make the button grey but don't stop the press, as the popup also lets the player
  // pay with a coupon.
  Node* button = row->addButton("RENT", press, purse::holds(E_ITEMS::COSTUME_COIN, costume->getPriceRent()));
  const bool hasRented = costumes->getRentCount(costume->getType(), costume->getIdx()) > 0;
  CostumeRow::addPrice(button, "Assets/icon/icon_coin_2.png", costume->getPriceRent(), 0.7f);
  CostumeRow::addCaption(button, ui::text(hasRented ? "t_ui_costume_rental_2" : "t_ui_costume_rental_1"),
                         0.3f);
}

void UILayerCostumeDefault::addStackCounter(CostumeRow* row, const InfoCostume* costume, const Node* name) {
  const Counter* counter = counterOf(costume);
  if (!counter) return;
  const float y = name->position().y;
  // The bounding box takes in the scale that addHeading may have given a long name, so the count
  // follows the name as it is drawn.
  CText* count = ui::put(row, ui::label(SafeFormat::fill("x%d", counter->count()), {.size = 20}),
                         {name->boundingBox().right() + 4, y}, {0, 0.5f});
  // Without a setter, or while the jewel is worn, the number stands alone and can't be reset.
  if (!counter->set || areCountersFixed()) return;

  // The question may be answered after this tab has gone, hence the wrapper. The counter points
  // into the static table, so keeping it is no problem.
  const auto reset = whileAlive(this, [this, counter] {
    (Stack::getInstance()->*counter->set)(0, true);
    drawList();
  });
  auto* button = ui::button("Assets/ui/costume/icon_reset.png", [costume, reset](Ref*) {
    PopupDefault::ask(costume->getTitle(), ui::text("t_ui_costume_msg_28"), reset);
  });
  button->setName("RESET");
  button->setTouchRect(button->contentSize() * 2);
  // The button is placed by its middle, so half its width is added to leave a gap of 2 after the
  // count.
  ui::put(row->menu(), button, {count->boundingBox().right() + 2 + button->width() / 2, y});
}

void UILayerCostumeDefault::wear(const InfoCostume* costume) {
  CostumeManager::getInstance()->wear(costume->getType(), costume->getIdx());
  drawList();
}

void UILayerCostumeDefault::onClickRent(const InfoCostume* costume) {
  // The state is asked again at the press, because the rent may have ended since the row was
  // drawn; then the popup opens instead.
  if (isRented(costume) && !isWorn(costume)) return wear(costume);
  auto* popup = PopupCostumeRent::create(costume->getType(), costume->getIdx());
  popup->setCallbackYes(whileAlive(
      this, [this, costume](E_COSTUME, E_COSTUME_IDX, bool usesCoupon) { rent(costume, usesCoupon); }));
  popup->show();
}

// Both ways of paying end in callbackRent, a coupon at once and coins when the answer comes, so
// the notice and the redraw are the same for both.
void UILayerCostumeDefault::rent(const InfoCostume* costume, bool usesCoupon) {
  CostumeManager* costumes = CostumeManager::getInstance();
  if (usesCoupon) {
    // Coupons lie on the device, so the server isn't asked.
    UserInfoMoney* money = UserInfoMoney::getInstance();
    // Checked before anything is taken, so the number of coupons can't fall below 0. With none
    // left the method ends without a notice.
    if (money->getCostumeCoupon() < 1) return;
    money->setCostumeCoupon(money->getCostumeCoupon() - 1);
    costumes->rentForADay(costume->getType(), costume->getIdx());
    callbackRent(true);
  } else if (purse::holdsOrExplain(E_ITEMS::COSTUME_COIN, costume->getPriceRent())) {
    costumes->requestRent(costume->getType(), costume->getIdx(), costume->getPriceRent(),
                          PopupLoading::whenAnswered(this, &UILayerCostumeDefault::callbackRent));
  }
}

void UILayerCostumeDefault::callbackRent(bool succeeded) {
  PopupDefault::showNotice(succeeded ? "t_ui_costume_msg_36" : "t_ui_error_2");
  if (succeeded) drawList();
}
