/*
 * Shows the guild as a framed popup with the hall in its upper half and the parties in its lower
 * one. Each entry asks the server for the guild's state, and the answer either refreshes both
 * halves or closes the popup. A half is created the first time it is drawn and only refreshed
 * after that. The popup also tells AdventureManager while it is shown and borrows the display of
 * the ads' cooldown until it is hidden.
 */
#include "game/adventure/hall/PopupAdventureGuild.h"

#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/hall/UILayerAdventureGuildTop.h"
#include "game/adventure/parties/PartyHints.h"
#include "game/adventure/parties/UILayerAdventureGuildBottom.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float frameWidth = 750, tallestFrame = 1332, hallHeight = 575;

Node* addHolder(Node* content, float height, float bottom) {
  return ui::put(content, ColorLayer::create(Rgba(0, 0, 0, 255), {content->width(), height}), {0, bottom},
                 {0, 0});
}

}  // namespace

// Takes back the flag that show() sets, however the popup comes to its end.
PopupAdventureGuild::~PopupAdventureGuild() {
  AdventureManager::getInstance()->setIsAdventurePopupShow(false);
}

bool PopupAdventureGuild::init() {
  if (!GuildPopup::init(DelegatePopupType::FRAMED)) return false;
  // Fills the height of the screen, but no more than 1332.
  _frame->setContentSize({frameWidth, std::min(height(), tallestFrame)});
  standAtBottom();
  initUi();
  NewDay::tell(this, guild::announceChange);

  AdsErrorManager* ads = AdsErrorManager::getInstance();
  // Lent only while a cooldown is running; hide() gives the display back.
  if (ads->getAdsCooldown() > 0) ads->lendUiAdsCooldown(_content, ads->getAdsCooldown());
  return true;
}

void PopupAdventureGuild::initUi() {
  const float top = _frame->height() - titleStripHeight;
  _content = hallLooks::addArea(_frame, {frameWidth, top}, top);
  // The hall keeps its 575 at the top and the parties get the remainder: with 1200 below the
  // title, the upper half starts at 625 and the lower one is 625 high.
  _upperHolder = addHolder(_content, hallHeight, top - hallHeight);
  _lowerHolder = addHolder(_content, top - hallHeight, 0);
  addTitle(ui::text("t_ui_advt_info_title_1"));
  addCloseButton();
  // The halves begin to guide the player at once, and only the server's answer settles which step he is at.
  if (!guild::isInTutorial()) drawHalves();
}

template <class Half>
void PopupAdventureGuild::drawHalf(Node* holder, const std::string& name) {
  // The name tells whether this half exists already, so the two halves need different names in
  // drawHalves.
  Half* half = holder->find<Half>(name);
  if (!half) {
    half = Half::create(holder->contentSize());
    half->setName(name);
    // The half may call this after the popup is gone, and then nothing happens.
    half->setCallbackHide(whileAlive(this, [this] { hide(); }));
    holder->add(half);
    // Only for a new half, so later refreshes don't start the tutorial's guidance again.
    half->showButtonForceTutorial();
  }
  half->refreshUI();
}

void PopupAdventureGuild::drawHalves() {
  drawHalf<UILayerAdventureGuildTop>(_upperHolder, "TOP");
  drawHalf<UILayerAdventureGuildBottom>(_lowerHolder, "BOTTOM");
}

void PopupAdventureGuild::onEnter() {
  GuildPopup::onEnter();
  AdventureManager::getInstance()->requestInfo(
      PopupLoading::whenAnswered(this, &PopupAdventureGuild::callbackInfo));
}

void PopupAdventureGuild::callbackInfo(bool, int code) {
  // The code alone decides; the flag before it is ignored. On failure the popup closes, even if
  // its halves were already drawn from the data at hand.
  if (code != guild::code::success) {
    guild::showNotice("t_ui_error_30");
    return hide();
  }
  // In the tutorial this draws the halves for the first time; otherwise it refreshes those that
  // init made.
  drawHalves();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void PopupAdventureGuild::show() {
  GuildPopup::show();
  AdventureManager::getInstance()->setIsAdventurePopupShow(true);
}

void PopupAdventureGuild::hide() {
  // Given back before the base class hides the popup, as the display was lent to this popup's
  // content.
  AdsErrorManager::getInstance()->returnUiAdsCooldown();
  GuildPopup::hide();
}

// It stays below the popups that it has opened, whichever of them steps back first.
void PopupAdventureGuild::stepBack() {
  setZ(popupTag - 1);
}
