/*
 * Draws a lane's number button with the bet on it and turns presses into status events. A press
 * doesn't touch the selection mark itself: it goes out through EventRaceManager, and the mark
 * follows when the event comes back, so that the buttons of different lanes agree on the chosen
 * horse. The ready event slides the button out and the start event removes it.
 */
#include "game/race/track/UIRaceNumber.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/SingleClick.h"

namespace {

constexpr const char* coinAtRest = "Assets/ui/race_event/icon_race_coin00.png";

}  // namespace

// The listeners are bound to this object, so they have to be gone from the manager before it is.
UIRaceNumber::~UIRaceNumber() {
  EventRaceManager::unSubAllEvents(this);
}

bool UIRaceNumber::init(int idx, bool isSelected) {
  if (!Node::init()) return false;
  _idx = idx;
  setContentSize({128, 128});
  // Creates the selection mark, the coin and the bet, which the next line and the listeners below
  // use without a check.
  initUI();
  _selection->setVisible(isSelected);
  auto* race = EventRaceManager::getInstance();
  race->subRaceReadyEvent(EventRaceManager::listener(this, &UIRaceNumber::onEventRaceRaedy));
  race->subRaceStartEvent(EventRaceManager::listener(this, &UIRaceNumber::onEventClickStart));
  race->subStatusEvent(EventRaceManager::listener(this, &UIRaceNumber::onEventClickStatus));
  race->subInvestmentEvent(EventRaceManager::listener(this, &UIRaceNumber::onEvnetInvestment));
  return true;
}

void UIRaceNumber::initUI() {
  const std::string idx = std::to_string(_idx);
  const auto click = ui::singleClick([this](Ref*) { onClick(); });
  auto* menu = ui::addMenu(this);
  ui::put(menu, ui::button("Assets/ui/race_event/skin_num_box.png", click), ui::middle(this))
      ->setName("HORSE_" + idx);
  // The horse beside it can be pressed too.
  ui::put(menu, TovNode::TovMenuItemSprite::create(ui::group({width() + 30, height()}), nullptr, click),
          {width(), height() / 2}, {0, 0.5f});

  ui::put(this, Sprite::create(SafeFormat::fill("Assets/ui/race_event/race_rail_num%02d.png", _idx)),
          {width() / 2, height() - 10}, {0.5f, 1});
  _selection =
      ui::put(this, Sprite::create("Assets/ui/race_event/skin_num_box_select.png"), ui::middle(this));
  _coin = ui::put(this, ui::pixelArt(coinAtRest, 0.75f), {12, 17}, {0, 0});
  _bet = ui::put(this, raceViews::line("", 30, raceViews::cream, {68, 44}, Align::end), {115, 34}, {1, 0.5f});
  _bet->setName("BET_ON_" + idx);
  drawBet();
}

void UIRaceNumber::drawBet() {
  const InfoEventRaceHorse* horse = EventRaceManager::getInstance()->getInfoHorse(_idx);
  _bet->setString(raceViews::coins(horse ? horse->getInvest() : 0));
}

void UIRaceNumber::onClick() {
  auto* race = EventRaceManager::getInstance();
  if (race->isGameRunning()) return;
  // A press on the horse that is already chosen sends noHorse in place of its number, and so
  // closes the panel.
  race->invokeStatusEvent(_selection->isVisible() ? EventRaceManager::noHorse : _idx);
  raceViews::playClick();
}

void UIRaceNumber::onEventRaceRaedy() {
  // With a width of 128 this is 158 to the left.
  run(action::moveBy(0.2f, {-width() - 30, 0}));
}

void UIRaceNumber::onEventClickStart() {
  // The short wait lets the manager finish calling its listeners before this node, which is one of
  // them, is destroyed.
  run(action::sequence(action::wait(0.01f), action::removeSelf()));
}

void UIRaceNumber::onEventClickStatus(int horse) {
  _selection->setVisible(horse == _idx);
}

void UIRaceNumber::onEvnetInvestment(int horse) {
  drawBet();
  // The bet is read again whichever horse was paid for, but only the coin of that horse's lane
  // spins.
  if (horse != _idx) return;
  std::vector<std::string> spin = numberedPictures("Assets/ui/race_event/icon_race_coin%02d.png", 0, 5);
  // The rest picture is added last, so the spin ends on the picture that the coin began with.
  spin.push_back(coinAtRest);
  _coin->run(action::animate(Animation::create(spin, 0.05f)));
}
