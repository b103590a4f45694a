/*
 * Plays the game by random touches, texts and absences, and fails the test when something shown is
 * missing, when no way leads on, or when a popup opens over its own kind. sitDown comes first, as
 * it seeds the dice and makes the network that pass needs. The loops call doSomething, which draws
 * one deed. Time runs through pass, which moves the network, the videos and the game forward and
 * looks at the screen after each frame. The same dice serve all draws, so adding or moving one
 * changes what a seed plays.
 */
#include "tests/support/RandomPlayer.h"

#include "engine/app/Jobs.h"
#include "engine/app/View.h"
#include "engine/base/Clock.h"
#include "engine/base/Missing.h"
#include "engine/platform/Java.h"
#include "engine/store/Store.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/MenuItem.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/WaitingCover.h"
#include "server/Server.h"
#include "tests/support/Eyes.h"

using eyes::classOf;
using eyes::isCover;
using eyes::middleOf;
using eyes::topScreen;

namespace {

// Just longer than the pause that the game's buttons want between two presses.
constexpr float moment = 0.125f;
constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

// Each strains something else: format signs, the end of a JSON text, the separators of a URL,
// tags, characters of several bytes, a number beyond 64 bits, and sheer length.
const std::string oddTexts[] = {"Kim",
                                "a",
                                " ",
                                "7",
                                "-1",
                                "%s%n%d",
                                "\"}],\\",
                                "../?a=b&c#",
                                "<b>{#}",
                                "한글😀é",
                                "99999999999999999999",
                                std::string(300, 'W')};

// True for a spinner, and for the scenes up to the intro while nothing covers them. A popup over
// the intro doesn't count, since its buttons can be pressed.
bool isWaiting() {
  const Node* top = topScreen();
  return dynamic_cast<const WaitingCover*>(top) ||
         (!isCover(top) && Scenes::running()->tag() <= UtilsScene::INTRO);
}

}  // namespace

void RandomPlayer::sitDown(uint32_t seed) {
  // Before the network is made, which draws from the same dice.
  _dice.seed(seed);
  _network.emplace(http, _dice, [this](const std::string& step) { tell("  " + step); });
  // A thing that the game doesn't know is rightly shown as an empty box.
  Missing::watch([this](const std::string& kind, const std::string& name) {
    if (kind != "picture" || !_network->hasMadeUp(name))
      ADD_FAILURE() << "There is no " << kind << " " << name;
  });
  // A video may also break off, or there is none.
  Java::provide("com.tov.iab.TovActivity", "showRewardedAd", "()V", [this](const Java::Arguments&) {
    constexpr ADS_RESULT results[] = {ADS_RESULT::WATCHED, ADS_RESULT::FAILED, ADS_RESULT::NONE_AVAILABLE};
    // Only plans the video; pass reports its end. Eight in ten are watched. Braces are evaluated
    // from left to right, so the length is drawn before the result in every run.
    _video = {static_cast<float>(_dice.between(0, 8)), results[_dice.pick({8, 1, 1})]};
    return Value();
  });
}

void RandomPlayer::playAtRandom(uint32_t seed, int presses) {
  sitDown(seed);
  // In some games nothing is mangled, so that every missing picture counts.
  const bool mangles = _dice.chance(0.7);
  // Only presses count towards the goal, so waits, drags and restarts come on top.
  while (_presses < presses && !HasFailure()) {
    // The network has good and bad spells.
    const auto share = [this] { return std::array{0.0, 0.03, 0.1, 0.3}[_dice.between(0, 3)]; };
    // Each share is drawn anew from 0, 0.03, 0.1 and 0.3. The worst spell has 0.6 late, 0.15 lost
    // and 0.3 mangled.
    _network->setTrouble({.late = 2 * share(), .lost = share() / 2, .mangled = mangles ? share() : 0});
    for (int deeds = _dice.between(10, 90); deeds > 0 && _presses < presses && !HasFailure(); --deeds)
      doSomething();
    findWayBack();
    _betweenSpells();
  }
}

// Needs sitDown before it, unlike playAtRandom, which calls it itself. The limit turns a dead end
// into a failure instead of an endless test.
void RandomPlayer::playOnUntil(const std::function<bool()>& isReached, const std::string& what) {
  constexpr int mostDeeds = 3000;
  for (int deeds = 0; !isReached() && !HasFailure(); ++deeds) {
    ASSERT_LT(deeds, mostDeeds) << "He finds no way to " << what;
    doSomething();
  }
}

void RandomPlayer::doSomething() {
  // Presses that only meet a spinner or the title would be wasted.
  while (isWaiting() && _dice.chance(0.9)) pass(2 * moment);
  if (isInFight() && !isCover(topScreen()) && !_ways.empty() && _dice.chance(0.7)) return goFavouredWay();
  if (EditBox::focused() && _dice.chance(0.7)) return typeSomething();
  // The weights add up to 96, so about 73 of 100 deeds press a button, and one in 240 ends the
  // game and starts it again.
  constexpr struct {
    double weight;
    void (RandomPlayer::*deed)();
  } habits[] = {
      {70, &RandomPlayer::pressButton},       {2, &RandomPlayer::holdButton},
      {3, &RandomPlayer::pressTwoButtons},    {5, &RandomPlayer::pressAnywhere},
      {4, &RandomPlayer::dragAnywhere},       {4, &RandomPlayer::rollWheel},
      {3, &RandomPlayer::useBackKey},         {4, &RandomPlayer::waitAWhile},
      {0.6, &RandomPlayer::letComputerSleep}, {0.2, &RandomPlayer::quitAndReturn},
      {0.2, &RandomPlayer::beKilled},
  };
  std::vector<double> weights;
  for (const auto& habit : habits) weights.push_back(habit.weight);
  (this->*habits[_dice.pick(weights)].deed)();
  pass(moment);
  // Drawing may fail too, but takes long: it happens only when pictures are asked for.
  if (_dice.chance(0.05)) picture("any");
}

// The back key and the close button are tried first, but a question or a tutorial wants other buttons.
void RandomPlayer::findWayBack() {
  tell("looks for the stage");
  // Without trouble, a lost or mangled answer can't keep him from the stage.
  _network->setTrouble({});
  constexpr int mostTries = 400;
  // The tries take turns in threes: the back key at 0, the close button at 1, any button at 2.
  // Without a close button the second turn presses any button too. Waiting uses up tries as well.
  for (int tries = 0; !HasFailure(); ++tries) {
    const Node* top = topScreen();
    if (isInFight() && !isCover(top)) return;
    ASSERT_LT(tries, mostTries) << "He finds no way out of " << classOf(top);
    const Node* close = find(classOf(top) == "PopupEventRace" ? "RACE_BACK" : "CLOSE");
    if (isWaiting()) {
      tell("waits for " + classOf(top));
    } else if (PopupScreenLock::isShow()) {
      dragAnywhere();
    } else if (tries % 3 == 0) {
      useBackKey();
    } else if (tries % 3 == 1 && close) {
      touch(middleOf(close));
    } else {
      pressButton();
    }
    pass(2 * moment);
  }
}

// --- What he does -------------------------------------------------------------------------------

void RandomPlayer::pressButton() {
  touch(chooseButton());
}

void RandomPlayer::holdButton() {
  // Kept for the release, as the button may have moved or gone by then.
  const Vec2 place = chooseButton();
  tell("holds it");
  Input::press(place);
  pass(static_cast<float>(_dice.between(1, 3)));
  lift(place);
  // Counted here, because the press doesn't go through touch.
  ++_presses;
}

// With two fingers, of which the first may rest on its button for a while.
void RandomPlayer::pressTwoButtons() {
  // Both are chosen before the first press, which may change the screen.
  const Vec2 first = chooseButton(), second = chooseButton();
  tell("presses both");
  Input::press(first, 1);
  pass(moment);
  touch(second);
  if (_dice.chance(0.3)) pass(1);
  lift(first, 1);
}

void RandomPlayer::pressAnywhere() {
  tell("presses anywhere");
  touch(anyPlace());
}

void RandomPlayer::dragAnywhere() {
  tell("drags");
  const Vec2 from = anyPlace(), to = anyPlace();
  Input::press(from);
  // Two moves, so the game sees the finger on its way: from 100 to 300 it passes 200.
  for (const float part : {0.5f, 1.0f}) {
    pass(moment);
    Input::move(from + (to - from) * part);
  }
  lift(to);
}

void RandomPlayer::rollWheel() {
  tell("rolls the wheel");
  const Vec2 place = anyPlace();
  // Also to the end of the longest list.
  Input::roll(place, static_cast<float>(_dice.between(-1000, _dice.chance(0.7) ? 1000 : 8000)));
}

void RandomPlayer::useBackKey() {
  tell("back key");
  pressBack();
}

void RandomPlayer::typeSomething() {
  const std::string& text = oddTexts[_dice.between(0, std::size(oddTexts) - 1)];
  tell("types " + text);
  type(text);
  // Asked for only now, as typing may have taken the focus away.
  if (EditBox* box = EditBox::focused()) _dice.chance(0.8) ? box->done() : box->backspace();
  pass(moment);
}

void RandomPlayer::goFavouredWay() {
  const Way& way = _ways[_dice.between(0, static_cast<int>(_ways.size()) - 1)];
  // Remembered even if he stays, since anyAbsence aims at the end of this event later.
  _event = way.event;
  // The dice come first, because comingRound may have to search a whole year.
  if (_event != 0 && _dice.chance(0.2) && comingRound(_event).start > Clock::seconds())
    return comeBackFor(_event);
  go(way);
}

void RandomPlayer::go(const Way& way) {
  for (const std::string& name : way.buttons) {
    while (isWaiting() && _dice.chance(0.9)) pass(2 * moment);
    const Node* button = find(name);
    // A missing step is skipped and the way goes on, since a later button may be in reach already.
    if (!button || !button->isShown()) continue;
    tell("goes to " + name);
    // Rolls by the row's distance from the middle of its list: a row 300 below it needs a roll of
    // 300.
    if (const Node* list = eyes::listAround(button); list && !eyes::isInView(button)) {
      Input::roll(middleOf(list), eyes::depthOf(button));
      pass(moment);
      // The list may have built its rows anew.
      button = find(name);
      if (!button) continue;
    }
    touch(middleOf(button));
    pass(moment);
  }
  pass(moment);
}

void RandomPlayer::comeBackFor(int event) {
  tell("comes back for event " + std::to_string(event));
  // A round that already runs began in the past; then he comes back at once.
  startAgain(std::max<int64_t>(comingRound(event).start - Clock::seconds(), 0));
}

void RandomPlayer::waitAWhile() {
  const int seconds = _dice.chance(0.2) ? 35 : _dice.between(1, 5);
  tell("waits " + std::to_string(seconds) + " s");
  pass(static_cast<float>(seconds));
}

// The game learns of it only from its clock.
void RandomPlayer::letComputerSleep() {
  const int64_t seconds = anyAbsence();
  tell("the computer sleeps for " + std::to_string(seconds) + " s");
  // Only the clock jumps. No frames pass and nothing is launched again, unlike in quitAndReturn.
  setTime(Clock::seconds() + seconds);
}

void RandomPlayer::quitAndReturn() {
  tell("quits");
  startAgain(anyAbsence());
}

void RandomPlayer::beKilled() {
  tell("is killed");
  Store::endWriting();
  startAgain(anyAbsence());
}

// --- Hands and eyes -----------------------------------------------------------------------------

Vec2 RandomPlayer::chooseButton() {
  const std::vector<const Node*> buttons = eyes::buttonsWithinReach();
  // There may be nothing to press, and the dice need at least one weight.
  if (buttons.empty()) return anyPlace();
  const std::string screen = classOf(topScreen()) + " ";
  std::vector<double> weights;
  for (const Node* button : buttons) {
    const double eagerness = button->name() == "CLOSE" ? 0.5 : 1;
    // What was pressed often becomes less likely: the weight is 1 at first, 1/2 after three
    // presses and 1/4 after fifteen. Close buttons get half of that, so that he stays on a screen
    // for longer.
    weights.push_back(eagerness / std::sqrt(1.0 + _timesPressed[screen + nameOf(button)]));
  }
  const Node* button = buttons[_dice.pick(weights)];
  ++_timesPressed[screen + nameOf(button)];
  tell(screen + nameOf(button));
  return middleOf(button);
}

// A button without a name goes by its place in a grid of 50: the middle at (330, 610) gives
// "7/12". A small shift mostly keeps the name, and with it the count of presses.
std::string RandomPlayer::nameOf(const Node* button) {
  const Vec2 place = middleOf(button);
  const std::string where =
      std::to_string(std::lround(place.x / 50)) + "/" + std::to_string(std::lround(place.y / 50));
  return button->name().empty() ? where : button->name();
}

Vec2 RandomPlayer::anyPlace() {
  const Size window = View::windowSize();
  return {static_cast<float>(_dice.between(0, static_cast<int>(window.width))),
          static_cast<float>(_dice.between(0, static_cast<int>(window.height)))};
}

// Also one that ends just before midnight or the end of his event, and a clock that is set back.
int64_t RandomPlayer::anyAbsence() {
  // Lands in the last 20 seconds of the round, so that it ends while he plays.
  if (_event != 0 && _dice.chance(0.3))
    return comingRound(_event).end - Clock::seconds() - _dice.between(0, 20);
  // At 23:00 on this clock, 3600 seconds are left, and the entry below that uses them takes him to
  // 20 seconds before midnight.
  const int64_t untilMidnight = day - Clock::seconds() % day;
  const int64_t absences[] = {2,   minute,  10 * minute, 19 * minute,        3 * hour,
                              day, 8 * day, 40 * day,    untilMidnight - 20, -hour};
  return absences[_dice.between(0, std::size(absences) - 1)];
}

// Moves the clock ahead day by day and asks the server each time whether the event runs. Today
// comes first, so a running round is found at once. If none comes within 366 days, the round stays
// empty.
events::Round RandomPlayer::comingRound(int event) {
  const int64_t now = Clock::seconds();
  events::Round round;
  for (int days = 0; !round && days <= 366; ++days) {
    setTime(now + days * day);
    server().with(0, [&](Call& call) { round = events::running(call, event); });
  }
  // No frame has passed since the clock was moved, so the game doesn't notice the search.
  setTime(now);
  return round;
}

void RandomPlayer::touch(Vec2 place) {
  press(place);
  ++_presses;
}

// Or the window loses its focus under the finger.
void RandomPlayer::lift(Vec2 place, int finger) {
  if (_dice.chance(0.05)) Input::cancelAll();
  Input::release(place, finger);
}

void RandomPlayer::startAgain(int64_t secondsLater) {
  stayAway(secondsLater);
  // Open requests and a running video belong to the game that has ended; they must be gone before
  // the launch.
  _network->cut();
  _video.reset();
  launch();
  ++_restarts;
}

// Long frames make the test quick.
void RandomPlayer::pass(float seconds) {
  // pass(3) takes six frames of 0.5 s, pass(1) four of 0.25 s, and a single moment one frame of
  // 0.125 s.
  const float frame = seconds > 1 ? 0.5f : std::min(seconds, 2 * moment);
  for (float passed = 0; passed < seconds; passed += frame) {
    // The game has asked to end, so he starts it again and the rest of the time passes there.
    if (Engine::isEnding()) quitAndReturn();
    // The network, the video and the background jobs go before the step, so that this frame can
    // already show their results.
    _network->advance(frame);
    // The plan is emptied before the game hears the result, since its answer may be to show the
    // next video.
    if (_video && (_video->secondsLeft -= frame) <= 0)
      TovGoogleRewardAds::CBReceiveAdsReward(std::exchange(_video, std::nullopt)->result);
    Jobs::wait();
    step(frame);
    lookAtScreen();
  }
}

void RandomPlayer::lookAtScreen() {
  if (const Node* layer = UtilsScene::getRunningLayer()) _screens.insert(classOf(layer));
  const Node* top = topScreen();
  _screens.insert(classOf(top));
  // These may pile up, since each tells of something else.
  static const std::set<std::string> news = {"PopupDefault", "PopupTimingPackage", "PopupStory"};
  // Looks at the topmost popup only, and compares exact classes, so different popups may lie over
  // each other.
  if (!dynamic_cast<const DelegatePopup*>(top) || news.contains(classOf(top)) || HasFailure()) return;
  for (const Node* below : Scenes::running()->children()) {
    if (below != top && isCover(below) && typeid(*below) == typeid(*top))
      ADD_FAILURE() << classOf(top) << " has opened over itself";
  }
}

void RandomPlayer::tell(const std::string& step) const {
  // Written to the error stream only when STEPS is set, each step after the number of presses so
  // far.
  if (std::getenv("STEPS")) std::fprintf(stderr, "%5d %s\n", _presses, step.c_str());
}
