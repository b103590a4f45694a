/*
 * Lays out one package's popup and follows it until it closes. `init` builds the frame, the items
 * and the buttons once; if the popup ticks, `scheduleUpdate` then renews the description every
 * second and reacts to the package's end. A purchase runs through a chain of answers: the product
 * is granted, the manager asks for the list of packages again, and only then are the listeners
 * told and the popup closed.
 */
#include "game/shop/timing/PopupTimingPackage.h"

#include "engine/files/Files.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/buffs/PopupBuffNewbie.h"
#include "game/shop/timing/ObserverTimingPackage.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr Size frameSize{500, 564};
constexpr float titleHeight = 75, descriptionHeight = 110, itemsHeight = 275, buttonsHeight = 100;
constexpr const char* tickTimer = "tick";
constexpr float secondsUntilClosed = 5;
// The first package also shows the help that new players get anyway, as an item without a number.
constexpr int welcomePackage = 1, newbieBuff = -1;

InfoItems* newbieItem() {
  InfoItems* item = InfoItems::create(newbieBuff);
  item->setPath("Assets/icon/icon_newbie_1_1.png");
  item->setTextKey("t_ui_newbie_buff");
  return item;
}

// Where an item stands in a row of that many.
float placeInRow(size_t index, size_t count) {
  if (count == 1) return frameSize.width / 2;
  // Three items stand at quarters of the width (125, 250, 375 of 500), two at thirds (about 167
  // and 333).
  return static_cast<float>(index + 1) * frameSize.width / (count % 2 == 1 ? 4 : 3);
}

}  // namespace

bool PopupTimingPackage::init(InfoTimingPackage* package, bool ticks) {
  if (!package || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _package = package;
  initVar();
  setContentText();
  uiReward();
  uiButton();
  if (ticks)
    startTimer(
        tickTimer, [this](float) { scheduleUpdate(); }, 1);
  return true;
}

void PopupTimingPackage::initVar() {
  _frame->setContentSize(frameSize);
  addTitle(_package->getName());
  // Goes through `onHide` rather than `hide`, so that the callback set by `setCallbackHide` runs.
  addCloseButton()->setCallback([this](Ref*) { onHide(); });

  // With the present sizes this is 564 - 75 - 110 = 379. The items reach from there down to 104,
  // and the buttons' area starts at 379 - 275 + 16 = 120, so the two overlap by 16.
  const float itemsTop = frameSize.height - titleHeight - descriptionHeight;
  _description =
      ui::put(_frame, ui::label("", {.size = 22, .box = {frameSize.width - 40, descriptionHeight - 10}}),
              {frameSize.width / 2, itemsTop + descriptionHeight / 2});
  _itemArea = ui::put(_frame, ui::group({frameSize.width, itemsHeight}), {0, itemsTop}, {0, 1});
  _buttonArea =
      ui::put(_frame, ui::group({frameSize.width, buttonsHeight}), {0, itemsTop - itemsHeight + 16}, {0, 1});

  // Package 1 looks for `timing_package_01.png`. A package without such a picture simply shows
  // none; otherwise it stands on the frame's upper edge.
  const std::string art = SafeFormat::fill("Assets/ui/purchase/timing_package_%02d.png", _package->getIdx());
  if (Files::exists(art))
    ui::put(_frame, ui::pixelArt(art, 4), {frameSize.width / 2, frameSize.height}, {0.5f, 0});
}

void PopupTimingPackage::setContentText() {
  if (_package->isPurchase()) return _description->setString(ui::text("t_ui_timing_desc_4"));
  const std::string& key = _package->getDescKey();
  // The two kinds fill their texts differently: an offer's takes the hours, minutes and seconds
  // left, a gift's the progress and the goal. If the end condition has no current value, the label
  // keeps the text it had.
  if (_package->isOffer()) {
    const ui::TimeLeft left(_package->getEndTimer());
    _description->setString(ui::text(key, left.allHours(), left.minutes, left.seconds));
  } else if (const std::optional<int> value = currentValueOf(_package->getEndConditionType())) {
    _description->setString(ui::text(key, *value, _package->getCompleteValue()));
  }
}

// --- The items ----------------------------------------------------------------------------------

void PopupTimingPackage::uiReward() {
  ui::put(_itemArea, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {422, 240}),
          ui::middle(_itemArea) + Vec2(0, 20));
  Node* menu = ui::addMenu(_itemArea);
  // This is a copy, so that the extra item below doesn't get into the package's own list.
  Vector<InfoItems*> items = _package->getListItems();
  if (_package->getIdx() == welcomePackage) items.insert(0, newbieItem());

  // The upper row is filled first: two items give 2 and 0, five give 3 and 2.
  const size_t upper = std::min<size_t>(items.size(), 3), lower = items.size() - upper;
  // A single row stands near the middle, at 275 * 0.45 = about 124. With a second row the feet are
  // at 176 and 60.5.
  const float upperFoot = itemsHeight * (lower == 0 ? 0.45f : 0.64f), lowerFoot = itemsHeight * 0.22f;
  for (size_t i = 0; i < upper; ++i) uiItem(menu, *items[i], {placeInRow(i, upper), upperFoot});
  for (size_t i = 0; i < lower; ++i) uiItem(menu, *items[upper + i], {placeInRow(i, lower), lowerFoot});
}

// `foot` is the middle of the icon's lower edge. The name stands on the icon's top, and the count
// hangs from 8 above the foot, so it overlaps the picture.
void PopupTimingPackage::uiItem(Node* menu, const InfoItems& item, Vec2 foot) {
  constexpr float side = 66;
  auto* icon = TovNode::TovMenuItemSprite::create(ui::itemIcon(&item, side), nullptr, nullptr);
  ui::put(menu, icon, foot + Vec2(0, side / 2));
  if (item.getIdx() == newbieBuff) {
    icon->setName("NEWBIE");
    icon->setCallback([](Ref*) { showPopup<PopupBuffNewbie>(); });
  }
  ui::put(_itemArea, ui::label(item.getText(), {.size = 17, .box = {122, 26}, .wraps = false}),
          foot + Vec2(0, side - 2), {0.5f, 0});
  const std::string& count = item.getCount();
  // An empty count, such as that of an item without a number, must not reach the comparison.
  const bool isLong = !count.empty() && TovUtils::compareStr(count, "10001");
  ui::put(_itemArea,
          ui::label(isLong ? TovUtils::convertNumberToShort(count) : count, {.font = fonts::number}),
          foot + Vec2(0, 8), {0.5f, 1});
}

// --- The buttons --------------------------------------------------------------------------------

void PopupTimingPackage::uiButton() {
  // `scheduleUpdate` calls this again when a gift's goal is met, so the former buttons have to go
  // first.
  _buttonArea->removeAll();
  const Vec2 middle = ui::middle(_buttonArea);
  if (TimingPackageManager::isEndTiming(_package)) {
    constexpr Size size{422, 80};
    Node* plate =
        ui::put(_buttonArea, NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, size), middle);
    ui::put(plate, ui::label(ui::text("t_ui_timing_reward_1"), {.box = size * 0.95f}), ui::middle(plate));
    return;
  }

  auto* menu = ui::addMenu(_buttonArea, middle);
  // An offer can only be bought. A server gift can be bought or waited for, and its waiting button
  // merely closes the popup. A device gift has no purchase, so its button just explains itself
  // with a toast.
  if (_package->isOffer()) {
    menu->add(buyButton("t_ui_artifact_title_discount_1"));
  } else if (_package->isServerGift()) {
    menu->add(ui::wideButton("Assets/ui_common/btn_1_9_on.png", {212, 89}, ui::text("t_ui_timing_reward_2"),
                             [this](Ref*) { onHide(); }),
              0, "WAIT");
    menu->add(buyButton("t_ui_purchase_return_msg_13"));
  } else if (_package->isDeviceGift()) {
    menu->add(ui::button("Assets/ui_common/btn_off.png", ui::text("t_ui_purchase_bonus_msg_5"),
                         [this, middle](Ref*) {
                           // The toast takes a place in the world, not in the button area, so the
                           // middle is converted at the time of the click.
                           const Vec2 place = _buttonArea->toWorld(middle);
                           PopupToast::showImmediately(ui::text("t_ui_timing_reward_2"), place.x, place.y);
                         }));
  }
  menu->alignInRow(8);
}

TovNode::TovMenuItemSprite* PopupTimingPackage::buyButton(const std::string& captionKey) {
  auto* button = ui::button("Assets/ui_common/btn_on.png", [this](Ref*) { onClickBuy(); });
  button->setName("BUY");
  const InfoProduct* product = CashManager::getInstance()->getProduct(_package->getCashIdx());
  const ui::Look line{.box = {button->width() - 10, 36}};
  // The button is divided into thirds: at a height of 90 the price is centred at 30 and the
  // caption at 62.
  const Vec2 third(button->width() / 2, button->height() / 3);
  ui::put(button, ui::label(ui::text(captionKey), line), {third.x, 2 * third.y + 2});
  ui::put(button, ui::label(product ? product->getPrice() : "$40", line), third)->setTextColor(ui::gold);
  return button;
}

// --- Buying -------------------------------------------------------------------------------------

void PopupTimingPackage::onClickBuy() {
  // A server gift also comes without paying once its goal is met, so its buyer is asked first; an
  // offer is bought at once. The question may outlast this popup, hence `whileAlive`.
  if (_package->isOffer()) return buy();
  PopupDefault::offer(_package->getName(), ui::text("t_ui_timing_desc_5"), "t_ui_close",
                      "t_ui_artifact_title_discount_1", whileAlive(this, [this] { buy(); }));
}

void PopupTimingPackage::buy() {
  // The package has to learn of the purchase also when the popup has closed meanwhile, so this holds on to
  // it.
  CashManager::getInstance()->grantProduct(
      _package->getCashIdx(),
      PopupLoading::whenAnswered(
          this, [self = RefPtr(this)](bool succeeded, int, int) { self->callbackGrant(succeeded); }));
}

void PopupTimingPackage::callbackGrant(bool succeeded) {
  PopupDefault::showNotice(succeeded ? "t_ui_cash_msg_1" : "t_ui_error_30");
  // After a failure the popup stays open with its buttons, so that the player can try again.
  if (!succeeded) return;
  TimingPackageManager::getInstance()->requestTimingPackageInfo(PopupLoading::whenAnswered(
      this, [self = RefPtr(this)](bool isListed) { self->callbackPurchase(isListed); }));
}

// `succeeded` speaks of the list, not of the purchase, which has gone through by now. That is why
// the popup closes in both cases, while the event is sent only when the list has come.
void PopupTimingPackage::callbackPurchase(bool succeeded) {
  if (succeeded) {
    timingEvent::send(timingEvent::purchase);
  } else {
    PopupDefault::showNotice("t_ui_error_30");
  }
  onHide();
}

// --- Time ---------------------------------------------------------------------------------------

void PopupTimingPackage::scheduleUpdate() {
  if (_package->isOffer() && _package->getEndTimer() <= 0) return onHide();
  // The goal is met: the plate replaces the buttons, and the tick stops so that this branch runs
  // only once. The description is still renewed below, which leaves the final progress on view for
  // the last five seconds.
  if (_package->isGift() && TimingPackageManager::isEndTiming(_package)) {
    uiButton();
    stopTimer(tickTimer);
    startTimer(
        "close", [this](float) { onHide(); }, secondsUntilClosed, 1);
  }
  setContentText();
}

void PopupTimingPackage::onHide() {
  // The callback is taken out before it is called, so it runs at most once. `onHide` can come
  // again, for example when a purchase is answered after the player has closed the popup.
  if (const auto callback = std::exchange(_onHide, nullptr)) callback();
  hide();
}
