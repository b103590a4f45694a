/*
 * Opens the horse race with an animated title, a countdown and a button that leads to
 * PopupEventRace. show() switches the sound over to the race, and onExit() switches it back unless
 * the player has gone on to the track, where the race's music has to continue. _hasStarted carries
 * that decision from the button to onExit().
 */
#include "game/race/PopupEventRaceTitle.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/race/EventRaceManager.h"
#include "game/race/PopupEventRace.h"
#include "game/race/RaceViews.h"
#include "game/story/DialogManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupEventRaceTitle::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initUI();
  return true;
}

void PopupEventRaceTitle::show() {
  DelegatePopup::show();
  raceViews::takeOverSound();
  DialogManager::getInstance()->showDialog("EVENT_RACE_OPENNING");
}

void PopupEventRaceTitle::onExit() {
  DelegatePopup::onExit();
  if (!_hasStarted) raceViews::giveBackSound();
}

void PopupEventRaceTitle::initUI() {
  Node* content = raceViews::addContent(this);
  const float middle = content->width() / 2;
  uiPicture(content);
  raceViews::addBackButton(content, [this] { hide(); });

  auto* start = raceViews::addButton(content, "RACE_GO", "Assets/ui/race_event/race_title_btn.png",
                                     {middle - 175, 110, 350, 120}, [this] { onClickStart(); });
  ui::put(start, raceViews::caption(ui::text("t_ui_event_race_go"), 50, {340, 110}),
          ui::middle(start) + Vec2(0, 5));

  _timer = ui::put(content, raceViews::caption("", 24, {content->width() - 10, 35}), {middle, 15}, {0.5f, 0});
  _timer->setName("RACE_TIMER");
  constexpr float minute = 60;
  // The first update comes at once, as the label starts empty, and then one a minute, which is
  // enough because minutes are the smallest unit shown.
  _timer->run(
      action::forever(action::sequence(action::call([this] { updateTimer(); }), action::wait(minute))));

  ui::put(content, Particles::create("Assets/Particle/particle_pollen.plist"), ui::middle(content))
      ->setScale(1.5f);
}

// The field gallops in, and then the name appears.
void PopupEventRaceTitle::uiPicture(Node* content) {
  const Vec2 middle = ui::middle(content);
  ui::put(content, ui::pixelArt("Assets/ui/race_event/race_title_bg.png", 4), middle);
  Sprite* field = ui::put(content, ui::pixelArt("Assets/ui/race_event/race_title_ani00.png", 3), middle);
  Sprite* logo = ui::put(content, raceViews::logo(4), middle - Vec2(0, 280));
  // Invisible from the start, so that the fade after the gallop has something to bring in.
  logo->setOpacity(0);

  // Pictures 00 to 15 play once. The sequence reaches the logo's fade only when they are through.
  TimedAction* gallop = playPixelArt("Assets/ui/race_event/race_title_ani%02d.png", 0, 15);
  field->run(action::sequence(gallop, action::call([logo] { logo->run(action::fadeIn(0.5f)); })));
}

void PopupEventRaceTitle::updateTimer() {
  // Once the season has ended, the countdown runs to the end of the event that follows it, with a
  // different text.
  const bool isOver = EventRaceManager::isEventEndSeason();
  const InfoActivatedEvent* event = EventManager::getInstance()->getActivatedEvent(
      isOver ? timedEvent::horseRaceOver : timedEvent::horseRace);
  // With no such event running there is no end to count to. The repeating action stops for good
  // and the label keeps its last text.
  if (!event) return _timer->stopActions();
  // With 2 days, 5 hours and 9 minutes left this reads "02(D) : 05(H) : 09(M)".
  const ui::TimeLeft left(event->getEventEnd() - UtilsDate::getTime());
  _timer->setString(
      ui::text(isOver ? "t_ui_event_reward_timer_2" : "t_ui_event_timer_1",
               SafeFormat::fill("%02d(D) : %02d(H) : %02d(M)", left.days, left.hours, left.minutes)));
}

void PopupEventRaceTitle::onClickStart() {
  // Has to be set before hide(), because onExit() reads it and would otherwise take the sound away
  // from the race that has just opened.
  _hasStarted = true;
  showPopup<PopupEventRace>();
  hide();
}
