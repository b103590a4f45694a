/*
 * Builds the pond screen of the fishing event and reacts to its buttons. It first draws what the
 * manager already holds; entering the screen then requests fresh info, and a good answer redraws
 * it. Casts, bait purchases and the closing of the board end in the same callbackRedraw, so bait,
 * quests and the pond's animation are brought up to date in one place. The points take another
 * way: they follow the CURRENCY refresh. Failed requests close the popup with their code.
 */
#include "game/events/fishing/PopupFishing.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/EventQuestList.h"
#include "game/events/dice/EventViews.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/events/fishing/PopupBaitCharge.h"
#include "game/events/fishing/PopupFishingBoardGame.h"
#include "game/events/fishing/PopupFishingReward.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The first picture stands still, 2 to 4 wait for a bite, and 5 to 8 pull.
constexpr const char* pondPictures = "Assets/ui/event/event_bg_1_%d.png";
constexpr const char* pointIcon = "Assets/ui/event/icon_event_fishing_point.png";
// How long the pulling pictures run before the request for the catch is sent.
constexpr float secondsOfCast = 1;

EventFishingManager& manager() {
  return *EventFishingManager::getInstance();
}

// Asked anew at each press, because the event can end while the popup is open.
bool isOver() {
  return !EventManager::getInstance()->isActivatedEvent(timedEvent::fishing);
}

}  // namespace

bool PopupFishing::init() {
  // The hub has to stand first, since the steps below put their nodes into its _sceneArea.
  if (!initHub("t_ui_event_fish_logo")) return false;
  uiFishing();
  const Guide guide{.box = "Assets/ui/event/event_box_01.png",
                    .headingKey = "t_ui_event_fish_bait_guide_1",
                    .headingColor = {124, 212, 68},
                    .textKey = "t_ui_event_fish_bait_guide_2"};
  // The button's label is kept because its text holds the remaining purchases, which drawBait
  // writes now and after later changes.
  _purchaseLabel =
      uiGuide(guide, "Assets/ui_common/btn_2_3_on.png", "BUY_BAIT", [this] { onClickBuyBait(); });
  drawBait();
  uiBanner("t_ui_event_dice_btn_text_1", pointIcon, [this] { onClickBanner(); });
  // Has to follow uiFishing, which makes the _pointLabel that refresh writes to.
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, this);
  return true;
}

void PopupFishing::onEnter() {
  DelegatePopup::onEnter();
  // The info is requested from NewDay's callback, not directly on entering; its answer arrives in
  // callbackInfo.
  NewDay::ask(
      this, [this] { manager().requestInfo(PopupLoading::whenAnswered(this, &PopupFishing::callbackInfo)); });
}

void PopupFishing::callbackInfo(bool succeeded, int code) {
  succeeded ? callbackRedraw() : closeWithError(code);
}

// --- The pond -----------------------------------------------------------------------------------

void PopupFishing::uiFishing() {
  // Picture 1 is just the start: drawFishing, at the end of this method, sets the pond going
  // through pictures 2 to 4.
  _pond = ui::put(_sceneArea, ui::pixelArt(SafeFormat::fill(pondPictures, 1), 4), ui::middle(_sceneArea));
  ui::put(_sceneArea, eventViews::timePlate(timedEvent::fishing),
          {_sceneArea->width() - 15, _sceneArea->height() - 8}, {1, 1});
  uiCasts();
  uiFishKinds();
  uiBalances();
  // Comes last because it writes to _baitLabel, which uiCasts makes.
  drawFishing();
}

void PopupFishing::uiCasts() {
  const float middle = _sceneArea->width() / 2;
  auto* menu = ui::addMenu(_sceneArea, {middle, 120});
  for (const auto& [casts, key] :
       {std::pair{1, "t_ui_event_fish_fishing_btn_1"}, {10, "t_ui_event_fish_fishing_btn_3"}}) {
    // The number is copied into the handler, as the loop's pair is gone by the time the button is
    // pressed.
    const auto cast = [this, casts = casts](Ref*) { onClickFishing(casts); };
    menu->add(ui::button("Assets/ui/event/event_btn_01.png", ui::text(key), cast, 30), 0,
              SafeFormat::fill("CAST_%d", casts));
  }
  menu->alignInRow(10);

  const Node* bobber =
      ui::put(_sceneArea, Sprite::create("Assets/ui/event/icon_event_bobber.png"), {middle - 40, 196});
  _baitLabel =
      ui::put(_sceneArea, ui::label("", {.size = 32, .color = {255, 120, 120}, .font = fonts::number}),
              {bobber->boundingBox().right() + 4, bobber->position().y}, {0, 0.5f});
  _baitLabel->setName("BAIT");
}

void PopupFishing::uiFishKinds() {
  for (int kind = 1; kind <= EventFishingManager::fishKinds; ++kind) {
    Node* icon = Sprite::create(SafeFormat::fill("Assets/ui/event/icon_event_1_%d.png", kind));
    // Stacks the icons downwards from 50 below the top, 10 apart. With icons 40 high, kind 1 sits
    // at 50 below the top and kind 3 at 50 + 50 * 2 = 150.
    ui::put(_sceneArea, icon,
            {icon->width(), _sceneArea->height() - 50 - (icon->height() + 10) * (kind - 1)});
    CText* worth = ui::outlinedLabel(ui::text(SafeFormat::fill("t_ui_event_fish_reward_point_%d", kind)),
                                     {.size = 20}, 1);
    // The text is a child of its icon, so its place is counted from the icon's corner, not the
    // scene's.
    ui::put(icon, worth, {icon->width() + 10, icon->height() / 2}, {0, 0.5f});
  }
}

void PopupFishing::uiBalances() {
  constexpr Size barSize{547, 50};
  auto* bar =
      UICurrency::create({E_ITEMS::COSTUME_COIN, E_ITEMS::FISHING_BAIT, E_ITEMS::FISHING_PEARL}, barSize);
  ui::put(_sceneArea, bar, {15, 0}, {0, 0})->setCurrencyEffect(false);

  // The bar stands on the bottom edge, so half its height, 25, is the line on which the point icon
  // and its number are centred.
  const float y = barSize.height / 2;
  const Node* icon =
      ui::put(_sceneArea, Sprite::create(pointIcon), {bar->boundingBox().right(), y}, {0, 0.5f});
  const ui::Look look{.color = {255, 212, 56},
                      .box = {130, 40},
                      .horizontal = Align::start,
                      .wraps = false,
                      .font = fonts::number};
  // The 0 stays until the first CURRENCY refresh; callbackRedraw doesn't touch this label.
  _pointLabel = ui::put(_sceneArea, ui::label("0", look), {icon->boundingBox().right() + 6, y}, {0, 0.5f});
  _pointLabel->label()->setShadow(Rgb::black, {3, -3}, 5);
  _pointLabel->setName("FISHING_POINTS");
}

void PopupFishing::drawFishing() {
  // Both animations of the pond repeat forever. Without this stop, the pulling pictures of a cast
  // would go on beside the waiting ones.
  _pond->stopActions();
  _pond->run(action::forever(playPixelArt(pondPictures, 2, 4, 0.18f)));
  _baitLabel->setString(SafeFormat::fill("X%d", manager().getBaitCount()));
}

void PopupFishing::drawBait() {
  _purchaseLabel->setString(
      ui::text("t_ui_event_fish_buybait_btn", manager().getBaitBuyRemaining(), manager().getBaitBuyMax()));
}

void PopupFishing::callbackRedraw() {
  drawFishing();
  drawBait();
  _quests->setQuests(manager().getListQuest());
}

void PopupFishing::refresh(E_REFRESH topic, const ValueMap&) {
  // The values sent along are ignored; the manager is asked for the points.
  if (topic == E_REFRESH::CURRENCY) _pointLabel->setString(std::to_string(manager().getPointCount()));
}

// --- Presses ------------------------------------------------------------------------------------

void PopupFishing::onClickFishing(int casts) {
  if (isOver()) return closeWithError(diceResult::notRunning);
  // Bait is compared with the whole number of casts: with 7 baits a single cast goes ahead, while
  // ten casts open the bait's detail popup and send nothing.
  if (manager().getBaitCount() < casts) return showPopup<PopupCurrencyDetail>(E_ITEMS::FISHING_BAIT);
  const auto caught = PopupLoadingLock::whenAnswered(this, &PopupFishing::callbackFishing);
  SoundManager::SoundEffectStart("Sound/fishing_cast.mp3");
  _pond->stopActions();
  _pond->run(action::forever(playPixelArt(pondPictures, 5, 8, 0.15f)));
  // The delay runs on the popup and not on _pond, so stopping the pond's actions doesn't cancel
  // the request.
  run(action::sequence(action::wait(secondsOfCast),
                       action::call([casts, caught] { manager().requestFishing(casts, caught); })));
}

void PopupFishing::callbackFishing(bool succeeded, int code, const std::string& list) {
  if (!succeeded) return closeWithError(code);
  // Puts the pond back to waiting and shows the bait that is left before the reward covers the
  // screen. The list goes on unparsed; PopupFishingReward reads it.
  callbackRedraw();
  SoundManager::SoundEffectStart("Sound/fishing_catch.mp3");
  showPopup<PopupFishingReward>(list);
}

void PopupFishing::onClickBuyBait() {
  if (isOver()) return closeWithError(diceResult::notRunning);
  if (manager().getBaitBuyRemaining() < 1) {
    // With no purchases left, the notice depends on whether the event still runs tomorrow, when
    // there may be a next day to buy on.
    const bool isLastDay = !EventManager::getInstance()->runsTomorrow(timedEvent::fishing);
    PopupDefault::showNotice(isLastDay ? "t_ui_event_fish_buybait_pop_4" : "t_ui_event_fish_buybait_pop_3");
    return;
  }
  PopupBaitCharge* sale = PopupBaitCharge::create();
  // The sale runs this after a purchase. The callback uses this popup, hence whileAlive.
  sale->setCallbackResult(whileAlive(this, [this] { callbackRedraw(); }));
  sale->show();
}

void PopupFishing::onClickBanner() {
  if (isOver()) return closeWithError(diceResult::notRunning);
  PopupFishingBoardGame* board = PopupFishingBoardGame::create();
  // The redraw waits for the board to close; single throws don't cause one here.
  board->setCallbackClose(whileAlive(this, [this] { callbackRedraw(); }));
  board->show();
}
