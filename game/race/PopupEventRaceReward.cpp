/*
 * Shows how a race ended: the first three on a podium, the others running past behind it, and
 * below them a row per horse with what the bet on it pays. Everything is worked out from the
 * horses' final ranks, the sums invested and the game_reward rules in the settings. init() has to
 * sort the horses, load the rules and size the frame before initUI(), which relies on all three.
 * Amounts are computed for display and nothing is credited here. Closing the popup tells
 * EventRaceManager whether the player is bankrupt.
 */
#include "game/race/PopupEventRaceReward.h"

#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"
#include "game/race/track/RaceRunner.h"
#include "game/ui/ItemViews.h"

namespace {

constexpr int onPodium = 3;

// Somewhere across the track, left of the picture. Who runs lower is in front.
void placeAtStart(Node* runner, float x) {
  // The height also decides the depth: a runner at y = 40 gets -40 and covers one at y = 90, which
  // gets -90.
  const int y = Random::between(30, 100);
  runner->setPosition(x, y);
  runner->setZ(-y);
}

// The losers have to train: they drag tyres round the course.
void addTraining(Node* lane, const InfoEventRaceHorse& horse) {
  constexpr float start = -100;
  RaceRunner* runner = RaceRunner::create(horse);
  runner->setScale(0.75f);
  Sprite* tyre = ui::pixelArt("Assets/ui/race_event/tire_ani_1.png", 2);
  raceViews::loop(ui::put(runner, tyre, {-26, 0}, {1, 0}), "Assets/ui/race_event/tire_ani_%d.png", 1, 4);
  lane->add(runner);
  // The field starts staggered: rank 4 at -100, rank 5 at -110, rank 6 at -120. Later rounds all
  // begin at -100.
  placeAtStart(runner, start - 10 * (horse.getFinalRank() - onPodium - 1));

  // Called once per move, 0.1 seconds after it begins. In a lane 708 wide a move covers 758, so a
  // runner from -100 is at 658 after the first and at 1416 after the second. The check early in
  // the third then finds it past the edge and sets it back, at a new height.
  const auto comeRound = [runner, lane] {
    if (runner->position().x >= lane->width()) placeAtStart(runner, start);
  };
  // Drawn once per runner, which keeps its pace for good while the field spreads out.
  const float seconds = 3.5f + 3 * static_cast<float>(Random::real());
  runner->run(
      action::forever(action::together(action::moveBy(seconds, {lane->width() + 50, 0}),
                                       action::sequence(action::wait(0.1f), action::call(comeRound)))));
}

Node* rankMark(int rank) {
  if (rank <= onPodium)
    return Sprite::create(SafeFormat::fill("Assets/ui/race_event/race_medal_%d.png", rank));
  return raceViews::line(ui::text("t_ui_event_race_place", rank), 28, {190, 180, 150}, {64, 40});
}

}  // namespace

bool PopupEventRaceReward::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _horses = EventRaceManager::getInstance()->getListHorse();
  // Horses of equal rank keep the order in which the manager lists them.
  std::stable_sort(_horses.begin(), _horses.end(),
                   [](const auto* a, const auto* b) { return a->getFinalRank() < b->getFinalRank(); });
  setLoadInfoGameRewardRule();
  _frame->setContentSize({730, 1010});
  initUI();
  return true;
}

void PopupEventRaceReward::setLoadInfoGameRewardRule() {
  const Json settings = EventRaceManager::getSettings();
  for (const Json rule : settings["game_reward"]) {
    const Json reward = rule["reward"];
    _rules.push_back(
        {rule["rank"].toInt(), reward["idx"].toInt(), static_cast<float>(reward["mag"].toDouble())});
  }
}

// The first rule for the horse's final rank counts. Without one, mag is 0, so whatever was
// invested comes to 0.
PopupEventRaceReward::InfoGameRewardRule PopupEventRaceReward::ruleOf(const InfoEventRaceHorse& horse) const {
  for (const InfoGameRewardRule& rule : _rules) {
    if (rule.rank == horse.getFinalRank()) return rule;
  }
  return {};
}

// Bankrupt means no coins left and none won. Winnings in another item do not count: with no coins
// left, 50 on a horse whose rule pays race coins at 2 gives 100 and the player goes on, but the
// same bet paid in another item leaves him bankrupt. The winner's extra factor is left out here,
// as the test is only whether anything was won.
bool PopupEventRaceReward::isBankrupt() const {
  double won = 0;
  for (const InfoEventRaceHorse* horse : _horses) {
    const InfoGameRewardRule rule = ruleOf(*horse);
    if (rule.idx == static_cast<int>(E_ITEMS::RACE_COIN)) won += horse->getInvest() * rule.mag;
  }
  return EventRaceManager::getInstance()->getCoin() <= 0 && won <= 0;
}

void PopupEventRaceReward::initUI() {
  constexpr float rowHeight = 90;
  const float middle = _frame->width() / 2;
  addTitle(ui::text("t_ui_result_1"), 30);
  // The clip box hides the runners while they are beyond either side, where they start and finish.
  Node* top = ui::put(_frame, ClipBox::create({708, 254}), {middle, _frame->height() - 75}, {0.5f, 1});
  uiTopLane(ui::put(top, ui::group(top->contentSize()), {}));
  uiTopPlatform(ui::put(top, ui::group(top->contentSize()), {}));

  // Starts one row too high, because the loop lowers y before it uses it. In a frame 1010 high the
  // picture ends at 681, so y starts at 716 and the rows are centred at 626, 536 and so on. Rows
  // are 80 high, which leaves gaps of 10.
  float y = top->boundingBox().y - 10 + rowHeight / 2;
  for (size_t place = 0; place < std::min<size_t>(_horses.size(), raceCourse::lanes); ++place)
    uiRow(*_horses[place], {middle, y -= rowHeight});

  auto* confirm = raceViews::addButton(_frame, "RACE_RESULT_OK", "Assets/ui/race_event/race_btn_big_blue.png",
                                       {middle - 102, 26, 204, 84}, [this] { onClickClose(); });
  raceViews::addCaption(confirm, ui::text("t_ui_confirm"), 24);
  setCloseButton(confirm);
}

void PopupEventRaceReward::uiTopLane(Node* area) {
  ui::put(area, ui::pixelArt("Assets/ui/race_event/race_result_bg0.png", 2), ui::middle(area));
  // The runners' depths are negative, so next to the background they would be sorted behind it. In
  // a group of their own the depths matter just among themselves.
  Node* lane = ui::put(area, ui::group(area->contentSize()), {});
  for (const InfoEventRaceHorse* horse : _horses) {
    if (horse->getFinalRank() > onPodium) addTraining(lane, *horse);
  }
}

void PopupEventRaceReward::uiTopPlatform(Node* area) {
  const float middle = area->width() / 2;
  ui::put(area, ui::pixelArt("Assets/ui/race_event/race_result_bg1.png", 2), {middle, 0}, {0.5f, 0});
  // In order of rank, so rank 2 takes steps[1], left of the middle, and rank 3 the one on the
  // right. The range check below keeps a rank of 0 from reading before the array.
  const Vec2 steps[onPodium] = {{middle, 100}, {middle - 184, 76}, {middle + 184, 60}};
  for (const InfoEventRaceHorse* horse : _horses) {
    const int rank = horse->getFinalRank();
    if (rank >= 1 && rank <= onPodium) ui::put(area, RaceRunner::create(*horse), steps[rank - 1]);
  }
  ui::put(area, Particles::create("Assets/Particle/particle_pollen.plist"), ui::middle(area))->setScale(0.8f);
}

void PopupEventRaceReward::uiRow(const InfoEventRaceHorse& horse, Vec2 middle) {
  Node* row = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {708, 80}), middle);
  // Sets a part by its left edge, centred in height, and returns its right edge, so that the next
  // part can follow whatever the width of the picture.
  const auto addAt = [row](float x, Node* part) {
    return ui::put(row, part, {x, row->height() / 2}, {0, 0.5f})->boundingBox().right();
  };
  addAt(10, rankMark(horse.getFinalRank()));
  float x = addAt(90, raceViews::portrait(horse));
  x = addAt(x + 15,
            Sprite::create(SafeFormat::fill("Assets/ui/race_event/race_rail_number%d.png", horse.getIdx())));
  addAt(x + 20, raceViews::line(horse.getName(), 26, raceViews::cream, {230, 60}, Align::start));
  uiPayout(horse, row);
}

void PopupEventRaceReward::uiPayout(const InfoEventRaceHorse& horse, Node* row) {
  const auto* race = EventRaceManager::getInstance();
  const InfoGameRewardRule rule = ruleOf(horse);
  // The winner's payout alone is multiplied by getGameRewardMag(). With 5 invested and a mag of
  // 1.5, another horse pays 7.5, shown as 8. The winner at a factor of 2 pays 15, since rounding
  // comes last.
  const bool isWinner = horse.getFinalRank() == 1;
  // The server pays half a coin as a whole one.
  const double amount = std::round(horse.getInvest() * rule.mag * (isWinner ? race->getGameRewardMag() : 1));

  Node* box = ui::put(row, NineSlice::create("Assets/ui_common/base_box_1_4.png", {}, {175, 50}),
                      {row->width() - 15, row->height() / 2}, {1, 0.5f});
  ui::put(box, ui::itemIcon(ItemsManager::getInstance()->getItems(rule.idx), 44), {26, 25});
  CText* label = raceViews::line(raceViews::coins(amount), 26, raceViews::cream, {115, 44}, Align::end);
  ui::put(box, label, {165, 25}, {1, 0.5f})->setName("PAYOUT_" + std::to_string(horse.getFinalRank()));
  if (isWinner && race->isRewardRaised())
    ui::put(box, ui::pixelArt("Assets/ui/race_event/ad_x2_mini.png", 0.5f), {-16, 35})->setName("DOUBLED");
}

void PopupEventRaceReward::onClickClose() {
  // The verdict is worked out from this popup's own lists, so it is passed on before hide().
  EventRaceManager::getInstance()->invokeRaceGameOverEvent(isBankrupt());
  hide();
}
