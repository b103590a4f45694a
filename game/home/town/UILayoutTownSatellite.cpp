// The launch pad, where the moles build a satellite in a hundred levels, and those that fly already.

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/home/town/InfoTownReward.h"
#include "game/home/town/TownManager.h"
#include "game/home/town/TownPictures.h"
#include "game/home/town/UILayoutTown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/actions/Shake.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/PopupToast.h"

using town::addPicture;

namespace {

constexpr Vec2 padPlace{1140, 160};
constexpr int mostSatellites = 10, satelliteKinds = 5;
constexpr const char* figureName = "FIGURE";

// One mole at the pad. The look goes into the path of his pictures, and the place is the middle of
// his picture.
struct Worker {
  // He comes when the satellite is this far.
  int fromPercent = 0;
  int look = 0;
  Vec2 place;
  bool isMirrored = false;
};
// The entries needn't be sorted, as each one is compared with the percentage by itself: at 60
// percent those with 1, 20, 40 and 60 are at work.
constexpr Worker builders[] = {
    {1, 1, {1044, 306}},  {20, 2, {1192, 210}},       {80, 3, {1148, 400}},
    {40, 4, {1260, 240}}, {60, 4, {1040, 484}, true}, {70, 5, {1220, 434}},
};
// These come together with the launch button, without a look at their percentage.
constexpr Worker onlookers[] = {{100, 6, {1180, 208}}, {100, 7, {994, 178}}};

void addWorker(Node* pad, const Worker& worker) {
  // Filled in two steps: the look goes in first, and the frame's number is appended still open.
  // Look 3 gives a pattern ending in "town_mole_3_%d.png". In a single pattern the first fill
  // would have to deal with both numbers.
  const town::Frames frames{SafeFormat::fill("Assets/ui/tower/town_mole_%d_", worker.look) + "%d.png"};
  Sprite* mole = town::addLoop(pad, frames, worker.place, town::centred);
  mole->setName("WORKER");
  mole->setFlippedX(worker.isMirrored);
}

// The saved count, kept to what the levels allow.
int launchedSatellites() {
  return std::clamp(TownManager::getInstance()->getSatelliteStep(), 0, mostSatellites);
}

// Satellites count from 1.
std::string picturesOf(int satellite) {
  // The pictures repeat after five satellites: number 5 uses kind 5, number 6 uses kind 1 again,
  // and number 10 uses kind 5. Subtracting 1 before the remainder and adding it afterwards keeps
  // the kinds counting from 1.
  return SafeFormat::fill("Assets/ui/tower/space_satellite%d_", (satellite - 1) % satelliteKinds + 1);
}

town::Frames flightOf(int satellite) {
  return {picturesOf(satellite) + "%02d.png", 0, 7};
}

void startDrifting(Node* satellite) {
  // Drawn separately for the way up and the way down, so that neighbouring satellites don't bob in
  // step.
  const auto seconds = [] { return static_cast<float>(0.5 + Random::real()); };
  // Called a second time for a satellite that has just arrived; without the stop two bobbings
  // would add up.
  satellite->stopActions();
  satellite->run(town::bobbing(10, seconds(), seconds()));
}

}  // namespace

InfoTownReward* UILayoutTown::nextLaunchReward() {
  // With two satellites launched this looks up the reward for level 300. The step must therefore
  // be raised only after a claim, or the lookup would skip a reward.
  return TownManager::getInstance()->getObjectTownReward(InfoTownReward::SATELLITE,
                                                         (launchedSatellites() + 1) * levelsPerSatellite);
}

// --- The pad ------------------------------------------------------------------------------------

void UILayoutTown::drawSatelliteLaunch() {
  _launchPad->removeAll();
  addPicture(_launchPad, "Assets/ui/tower/satellite_launch_pedestal.png", padPlace);
  const TownManager* manager = TownManager::getInstance();
  const int level = manager->getTownLevel(TownManager::SATELLITE);
  if (level >= manager->getTownLevelMax(TownManager::SATELLITE)) {
    addPicture(_launchPad, "Assets/ui/tower/satellite_launch_pedestal_continue.png", {1170, 210});
    return;
  }
  // One satellite takes a hundred levels, so the levels since the last launch are also its
  // percentage. With two launched, level 237 gives 237 - 200 = 37. Levels beyond the hundred are
  // cut off, so the pad waits at 100 until the launch.
  const int levelsBefore = launchedSatellites() * levelsPerSatellite;
  const int percent = std::min(level - levelsBefore, levelsPerSatellite);
  // Right after a launch no level of the next satellite is paid yet, and the pedestal stands
  // empty, without rocket or gauge.
  if (percent < 1) return;

  // The picture changes every ten percent: 37 shows number 03, and the finished rocket at 100
  // shows number 10.
  addPicture(_launchPad, SafeFormat::fill("Assets/ui/tower/satellite_%02d.png", percent / 10), padPlace)
      ->setName("ROCKET");
  if (percent == levelsPerSatellite) {
    drawLaunchButton();
  } else {
    for (const Worker& worker : builders) {
      if (percent >= worker.fromPercent) addWorker(_launchPad, worker);
    }
  }
  drawLaunchGauge(levelsBefore, percent);
}

void UILayoutTown::drawLaunchButton() {
  auto* button = TovNode::TovMenuItemSprite::create(
      ui::pixelArt("Assets/ui/tower/satellite_push.png", 1),
      ui::pixelArt("Assets/ui/tower/satellite_push_down.png", 1), [this](Ref*) { onClickSatelliteReward(); });
  button->setName("LAUNCH");
  button->setScale(2);
  Node* menu = ui::addMenu(_launchPad, {1100, 180});
  // Lifts the button to the same front order as the rocket, which was added before it.
  menu->setZ(town::frontZ);
  menu->add(button);

  for (const Worker& worker : onlookers) addWorker(_launchPad, worker);
  addPicture(_launchPad, "Assets/ui/tower/push_finger.png", {1070, 200})->run(town::bobbing(15, 0.5f, 0.5f));
}

void UILayoutTown::drawLaunchGauge(int levelsBefore, int percent) {
  Sprite* gauge =
      addPicture(_launchPad, "Assets/ui/tower/satellite_launch_ui_gauge_bg.png", {1140, 80}, town::centred);
  ui::put(gauge, ui::pixelArt("Assets/ui/tower/satellite_launch_ui_level.png", 1), {0, gauge->height()}, {});
  ProgressBar* bar = ProgressBar::create(ui::pixelArt("Assets/ui/tower/satellite_launch_ui_gauge.png", 1));
  bar->setName("LAUNCH_GAUGE");
  bar->setPercent(static_cast<float>(percent));
  ui::put(gauge, bar, ui::middle(gauge), town::centred);

  // The box is in the pad's coordinates, because the gauge is a child of the pad. Labels and
  // reward are put on the pad beside the gauge and not into it, so they don't take on its scale.
  const Rect box = gauge->boundingBox();
  const auto addLevel = [&](int level, float x) {
    CText* label = ui::outlinedLabel(SafeFormat::fill("Lv %d", level), {.size = 20});
    ui::put(_launchPad, label, {x, box.y + 5}, {0.5f, 1})->setZ(town::frontZ);
  };
  // The ends of the gauge name the range of this satellite: with 200 levels before it they read Lv
  // 201 and Lv 300.
  addLevel(levelsBefore + 1, box.x);
  addLevel(levelsBefore + levelsPerSatellite, box.right());
  drawSatelliteReward({box.right(), box.top()});
}

bool UILayoutTown::drawSatelliteReward(Vec2 place) {
  const InfoTownReward* reward = nextLaunchReward();
  const InfoItems* item = reward ? reward->getItems() : nullptr;
  // Without a reward or an item the gauge simply has no box at its end; the caller doesn't use the
  // answer.
  if (!item) return false;
  Node* box = ui::put(_launchPad, ui::group({68, 82}), place);
  box->setZ(town::frontZ);
  ui::put(box, ui::pixelArt("Assets/ui/tower/satellite_launch_ui_reward_box.png", 2), {34, 0},
          town::standing);
  town::addReward(box, *item, {33, 50}, {33, 25});
  return true;
}

// --- Space --------------------------------------------------------------------------------------

void UILayoutTown::drawSatellite() {
  constexpr float firstRow = 200, rowHeight = 325, margin = 50;
  _satellites->removeAll();
  // Cleared together with the layer, as the pointer would otherwise still refer to a satellite
  // that was just removed. It stays null when none has been launched.
  _lastSatellite = nullptr;
  float top = 0;
  for (int number = 1; number <= launchedSatellites(); ++number) {
    // Each satellite gets a row of its own: the first reaches from 200 to 525 with its middle at
    // 362.5, the second from 525 to 850.
    top = firstRow + rowHeight * static_cast<float>(number);
    Layout* satellite = Layout::create();
    Sprite* figure = town::addLoop(satellite, flightOf(number), {}, {}, 1.5f);
    figure->setName(figureName);
    // The figure starts at the layout's corner and gives the layout its size, so the area that
    // takes touches matches the picture.
    satellite->setContentSize(figure->boundingBox().size());
    const bool isLeft = number % 2 == 1;
    // Odd numbers keep the margin from the left edge and even ones from the right. The anchor lies
    // on the same side, so the width of the picture doesn't change the margin.
    ui::put(_satellites, satellite, {isLeft ? margin : viewWidth - margin, top - rowHeight / 2},
            {isLeft ? 0.0f : 1.0f, 0.5f});
    // arriveInSpace reads the number back from here to find the right pictures.
    satellite->setTag(number);
    satellite->setTouchEnabled(true);
    satellite->onClick([satellite, number](Ref*) {
      const Vec2 place = satellite->toWorld(ui::middle(satellite));
      PopupToast::showImmediately(ui::text("t_ui_tamrin_town_rokcet_info", number * levelsPerSatellite),
                                  place.x, place.y);
    });
    startDrifting(satellite);
    _lastSatellite = satellite;
  }
  // Without satellites the top is 0, so space adds nothing to the height and scrolling ends above
  // the buildings.
  _satellites->setContentSize({viewWidth, top});
  _satellites->setY(_buildings->height());
}

// --- The launch ---------------------------------------------------------------------------------

void UILayoutTown::onClickSatelliteReward() {
  TownManager* manager = TownManager::getInstance();
  const InfoTownReward* reward = nextLaunchReward();
  // The same level that finishes the rocket is checked again before the reward is requested.
  if (!reward || manager->getTownLevel(TownManager::SATELLITE) < reward->getCondition()) return;
  manager->requestReward(reward->getType(), reward->getCondition(),
                         PopupLoading::whenAnswered(this, &UILayoutTown::callbackRewardSatellite));
}

void UILayoutTown::callbackRewardSatellite(bool succeeded, int result) {
  // A satellite whose reward was paid before counts as launched too, or the pad would stay taken for ever.
  if (succeeded || result == TownManager::claimedBefore) {
    TownManager* manager = TownManager::getInstance();
    // Raised before drawProgress, so that the redraw already empties the pad and puts the new
    // satellite into space, where arriveInSpace picks it up as the last one.
    manager->setSatelliteStep(launchedSatellites() + 1);
    manager->saveData();
  }
  if (!succeeded) return showClaimFailure(result);
  drawProgress();
  // Must follow the redraw, which clears the pad and would take the rising rocket with it.
  launch();
}

void UILayoutTown::launch() {
  constexpr float countdown = 1.5f;
  const town::Frames liftOff{"Assets/ui/tower/satellite_launch_%02d.png", 0, 11};
  const auto roar = [] { SoundManager::SoundEffectStart("Sound/rocket-start.mp3"); };
  // The lock goes with the rocket, also when the town is closed before it has arrived.
  const auto arrive = PopupLoadingLock::whenAnswered(this, &UILayoutTown::arriveInSpace);
  // The rocket carries the whole course of the launch as its own actions. It is hidden and not
  // removed after lift-off, because the half second of waiting and the call to arrive still have
  // to run on it.
  addPicture(_launchPad, liftOff.picture(0), {padPlace.x, 70})
      ->run(action::sequence(action::wait(countdown), action::call(roar), liftOff.play(), action::hide(),
                             action::wait(0.5f), action::call(arrive), action::removeSelf()));
  // The shaking lasts as long as the countdown and ends when the rocket starts to roar.
  _scroll->inner()->run(Shake::create(countdown, 4));
}

void UILayoutTown::arriveInSpace() {
  constexpr float climb = 1;
  _scroll->scrollTo(topOfTown(), climb);
  if (!_lastSatellite) return;
  const int number = _lastSatellite->tag();
  auto* figure = _lastSatellite->find<Sprite>(figureName);
  // The figure has been looping since drawSatellite, and its next frame would replace the blank
  // picture.
  figure->stopActions();
  figure->setPicture("Assets/ui/tower/space_satellite_in_blank.png");
  const town::Frames unfolding{picturesOf(number) + "in%02d.png", 0, 4};
  const auto fly = [figure, number] { figure->run(action::forever(flightOf(number).play())); };
  // The figure stays blank while the view climbs, so the unfolding begins when the scroll has had
  // its second. The flight has no end and can't be a step of a sequence, so a call starts it as an
  // action of its own.
  figure->run(action::sequence(action::wait(climb), unfolding.play(), action::call(fly)));
  startDrifting(_lastSatellite);
}
