/*
 * Draws a lane as a long strip of tiles and plays a horse's log by sliding that strip to the left
 * under a runner that stays in place. After the start event two things go on side by side: race(),
 * called from outside for each frame until the finish, moves the horse's section and the ground,
 * while the lane's own update() handles the rank mark. Once the section reaches the finish,
 * update() takes over the ground too, lets it roll out from the last speed and then stops itself.
 */
#include "game/race/track/LayerEventRaceLane.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/base/Random.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"
#include "game/race/track/RaceRunner.h"
#include "game/race/track/UIRaceNumber.h"

namespace {

// A tick lasts half a second. Ten sections make 500 points, which has to be the width of a course
// tile if the drawn lines are to agree with the horse's section.
constexpr float pointsPerSection = 50, ticksPerSecond = 2;
// Where the horse stands; its nose is at the end of the first tile.
const Vec2 hooves(208, 8);
// The lower edge of the lines across the track, and of the marks at the right.
constexpr float lineFoot = 9, markFoot = 8;

// The kinds of the tiles: the start, one for every ten sections, and the way out behind the goal.
constexpr int startTile = 1, courseTiles[] = {2, 3, 4, 5, 5, 5, 5, 5, 6, 7}, runOutTile = 8;
constexpr int sectionsPerTile = 10, runOutTiles = 10;

// The picture hangs by its lower right corner, so its right edge lies inset points before the end
// of the tile.
void addAtEnd(Node* tile, const std::string& picture, float inset, float y) {
  ui::put(tile, Sprite::create(picture), {tile->width() - inset, y}, {1, 0});
}

}  // namespace

LayerEventRaceLane::~LayerEventRaceLane() {
  EventRaceManager::unSubAllEvents(this);
}

bool LayerEventRaceLane::init(Size size, int idx) {
  if (!ClipBox::init()) return false;
  setContentSize(size);
  _idx = idx;
  uiLane();
  // An empty lane gets its ground but no events, so the handlers and update() may count on the
  // nodes made below.
  if (!horse()) return true;
  uiHorse();
  uiBubble();
  uiLobby();
  auto* race = EventRaceManager::getInstance();
  race->subRaceReadyEvent(EventRaceManager::listener(this, &LayerEventRaceLane::onEventGameRaedy));
  race->subRaceStartEvent(EventRaceManager::listener(this, &LayerEventRaceLane::onEventGameStart));
  race->subStatusEvent(EventRaceManager::listener(this, &LayerEventRaceLane::onEventClickStatus));
  race->subAdsEvent(EventRaceManager::listener(this, &LayerEventRaceLane::onEventAds));
  return true;
}

InfoEventRaceHorse* LayerEventRaceLane::horse() const {
  return EventRaceManager::getInstance()->getInfoHorse(_idx);
}

// --- Drawing ---------------------------------------------------------------------------------------------

void LayerEventRaceLane::uiLane() {
  constexpr const char* line = "Assets/ui/race_event/race_line.png";
  _ground = ui::put(this, ui::group(contentSize()), {});
  // The right edge of the last tile, where the next one is attached.
  float end = 0;
  const auto addTile = [&](int kind) {
    Sprite* tile = ui::pixelArt(SafeFormat::fill("Assets/ui/race_event/race_bg01_%d.png", kind), 1);
    end = ui::put(_ground, tile, {end, 0}, {0, 0})->boundingBox().right();
    return tile;
  };

  addAtEnd(addTile(startTile), line, 0, lineFoot);
  int distance = 0;
  for (const int kind : courseTiles) {
    Sprite* tile = addTile(kind);
    if (distance == 0) {
      const std::string number = SafeFormat::fill("Assets/ui/race_event/rail_num%02d.png", _idx);
      ui::put(tile, Sprite::create(number), {3, 39}, {0, 0.5f});
      ui::put(tile, Sprite::create("Assets/ui/race_event/race_line_thin.png"), {60, lineFoot}, {0, 0});
    }
    // Counted up before the marks are drawn, because they stand at the far end of the tile: the
    // first one reads 10, and the tenth reaches 100 and gets the goal line.
    distance += sectionsPerTile;
    addAtEnd(tile, distance < raceCourse::finish ? line : "Assets/ui/race_event/race_goalline.png", 0,
             lineFoot);
    addAtEnd(tile, SafeFormat::fill("Assets/ui/race_event/race_%dm.png", distance), 7, 78);
  }
  // Ground for the horse to run on while runOut() slows it down.
  for (int i = 0; i < runOutTiles; ++i) addTile(runOutTile);
}

void LayerEventRaceLane::uiHorse() {
  std::vector<std::string> pulse;
  for (const int frame : {0, 1, 2, 3, 4, 3, 2, 1, 0})
    pulse.push_back(SafeFormat::fill("Assets/ui/race_event/skin_select_target_%02d.png", frame));
  _target = ui::put(this, Sprite::create(pulse[0]), hooves + Vec2(0, 8));
  _target->run(action::forever(action::animate(Animation::create(pulse, 0.1f))));
  _target->setVisible(_idx == 1);

  _aura = ui::put(this, Sprite::create("Assets/character_hero/normal/effect/effect_aura_1.png"),
                  {hooves.x, -20}, {0.5f, 0});
  _aura->setOpacity(120);
  _aura->setColor({255, 252, 0});
  _aura->run(action::forever(ui::play("Assets/character_hero/normal/effect/effect_aura_%d.png", 4)));
  _aura->setVisible(EventRaceManager::getInstance()->isRewardRaised());

  _dust =
      ui::put(this, ui::pixelArt("Assets/ui/race_event/race_smoke1_00.png", 2), hooves - Vec2(20, 0), {1, 0});
  _dust->setVisible(false);
  viewRunningDust(Dust::FRESH);
  _runner = ui::put(this, RaceRunner::create(*horse()), hooves);
}

void LayerEventRaceLane::uiBubble() {
  _bubble =
      ui::put(this, NineSlice::create("Assets/ui/race_event/race_tipbox.png", {29, 13, 13, 50}, {410, 76}),
              {260, height() - 20}, {0, 1});
  // Lets the words fade together with the box.
  _bubble->setCascadesOpacity(true);
  _bubble->setOpacity(0);
  // Opacity and visibility are separate switches: speakSometimes() fades the bubble, while the
  // events hide or show it as a whole. Words appear only when both allow it.
  _bubble->setVisible(false);
  const ui::Look look{.size = 24, .color = Rgb::black, .box = {360, 66}, .horizontal = Align::start};
  _speech = ui::put(_bubble, ui::label("", look), {36, _bubble->height() / 2}, {0, 0.5f});
  // The pause of 3.3 seconds outlasts the 3 seconds that a bubble takes to come and go, so its
  // moves of 20 points there and back don't overlap with the next ones.
  run(action::forever(action::sequence(action::call([this] { speakSometimes(); }), action::wait(3.3f))));
}

// The marks of the race wait beyond the edges.
void LayerEventRaceLane::uiLobby() {
  ui::put(this, UIRaceNumber::create(_idx, _idx == 1), {5, height() / 2}, {0, 0.5f});

  _rankMark = Sprite::create("Assets/ui/race_event/race_rank_1.png");
  ui::put(this, _rankMark, {width(), markFoot}, {0, 0})->setOpacity(0);

  _betBox = ui::put(this, NineSlice::create("Assets/ui/race_event/race_coin_count_box.png", {}, {105, 40}),
                    {0, height() - 5}, {1, 1});
  ui::put(_betBox, ui::pixelArt(raceViews::coinIcon, 0.6f), {4, 20}, {0, 0.5f});
  _bet =
      ui::put(_betBox, raceViews::line("", 30, raceViews::cream, {66, 34}, Align::end), {98, 20}, {1, 0.5f});

  _smallNumber = Sprite::create(SafeFormat::fill("Assets/ui/race_event/mini_race_rail_number%d.png", _idx));
  ui::put(this, _smallNumber, {0, height() - 10}, {1, 1});
}

void LayerEventRaceLane::speakSometimes() {
  constexpr int percent = 10, lines = 18, lineWithName = 12;
  // One try in ten speaks, which makes about one line in 33 seconds for each horse.
  if (Random::between(1, 100) > percent || !horse()) return;
  const int line = Random::between(1, lines);
  const std::string key = SafeFormat::fill("t_ui_event_race_npc_%02d", line);
  _speech->setString(line == lineWithName ? ui::text(key, horse()->getName()) : ui::text(key));
  _bubble->run(action::sequence(action::together(action::fadeIn(0.1f), action::moveBy(0.1f, {20, 0})),
                                action::wait(2.8f),
                                action::together(action::fadeOut(0.1f), action::moveBy(0.1f, {-20, 0}))));
}

void LayerEventRaceLane::viewRunningDust(Dust dust) {
  _dustKind = dust;
  raceViews::loop(_dust,
                  SafeFormat::fill("Assets/ui/race_event/race_smoke%d_", static_cast<int>(dust)) + "%02d.png",
                  0, 3);
}

void LayerEventRaceLane::viewRankMark(int rank) {
  // Rank 0 means not placed yet and has no picture, so the mark stays as it was.
  if (rank != 0) _rankMark->setPicture(SafeFormat::fill("Assets/ui/race_event/race_rank_%d.png", rank));
}

void LayerEventRaceLane::viewFinalRank() {
  constexpr const char* medals[] = {"Assets/ui/race_event/race_1st.png", "Assets/ui/race_event/race_2nd.png",
                                    "Assets/ui/race_event/race_3rd.png"};
  const int rank = horse()->getFinalRank();
  // Only the first three ranks have a medal; the others keep the plain mark, now with the final
  // rank.
  if (rank < 1 || rank > std::ssize(medals)) return viewRankMark(rank);
  _rankMark->run(action::fadeOut(0.1f));
  Sprite* medal = ui::put(this, ui::pixelArt(medals[rank - 1], 3), {width(), markFoot}, {0, 0});
  // The medal is drawn at scale 3, so the way it slides in is measured by its bounding box.
  medal->run(action::moveBy(0.3f, {-medal->boundingBox().width, 0}));
}

// --- The race --------------------------------------------------------------------------------------------

bool LayerEventRaceLane::isRaceComplete() const {
  return !horse() || horse()->isComplateRace();
}

// The log of the last horse ends before the line; it keeps its last speed.
void LayerEventRaceLane::race(float seconds) {
  InfoEventRaceHorse* running = horse();
  // A clock of 2.4 is inside the third tick. Past the end of the log the last tick is used again,
  // and an empty log gives tick 0, for which no entry is expected. The caller must have checked
  // isRaceComplete(), as there has to be a horse here.
  const int tick = std::min(static_cast<int>(_clock) + 1, running->getLastSimulateTick());
  const InfoEventRaceSimulateLog* entry = running->getSimulateSectionLog(tick);
  if (!entry) return;
  // A sprint counts before stamina, so a horse that sprints on its last strength still shows the
  // dust of a boost.
  const Dust dust = entry->isBoost ? Dust::BOOST : entry->stamina > 0 ? Dust::FRESH : Dust::TIRED;
  // Changed only with the kind, so that the loop isn't started anew in each frame.
  if (dust != _dustKind) viewRunningDust(dust);
  // The speed is in sections a tick: 1.5 over a frame of 0.02 seconds gives 1.5 * 0.02 * 2 = 0.06
  // sections, or 3 points of ground.
  running->setCurrentSection(running->getCurrentSection() + entry->speed * seconds * ticksPerSecond);
  // Set from the whole section rather than moved by a step, so the ground can't drift away from
  // the horse's progress.
  _ground->setX(-pointsPerSection * running->getCurrentSection());
  _runOutSpeed = entry->speed * pointsPerSection;
  _clock += ticksPerSecond * seconds;
}

void LayerEventRaceLane::update(float seconds) {
  constexpr float secondsWithoutRank = 2;
  _raceTime += seconds;
  if (_raceTime <= secondsWithoutRank || !horse()) return;
  // The exchange lets the mark slide in once, though this line is reached in every later frame.
  if (!std::exchange(_isRankMarkShown, true))
    _rankMark->run(action::together(action::moveBy(0.2f, {-_rankMark->width(), 0}), action::fadeIn(0.2f)));
  // Until the finish the mark follows the current rank; after it the final rank is shown, once.
  if (!isRaceComplete()) return viewRankMark(horse()->getCurrentRank());
  if (!std::exchange(_isFinishHandled, true)) {
    viewFinalRank();
    viewRunningDust(Dust::TIRED);
  }
  runOut(seconds);
}

void LayerEventRaceLane::runOut(float seconds) {
  // The brake works by frames, not seconds: a run-out speed of 75 is used up after eight frames.
  // The ground starts at 75 * 1.6 = 120 points a second, a little below the 150 of the race.
  constexpr float slowerTicksPerSecond = 1.6f, brakePerFrame = 10;
  _ground->setX(_ground->position().x - _runOutSpeed * seconds * slowerTicksPerSecond);
  _runOutSpeed -= brakePerFrame;
  if (_runOutSpeed > 0) return;
  _dust->setVisible(false);
  stopUpdate();
}

// --- Hubs ------------------------------------------------------------------------------------------------

void LayerEventRaceLane::onEventGameRaedy() {
  _target->setVisible(false);
  // Hidden by visibility, since the talk goes on by its own timer and would fade the bubble in
  // again.
  _bubble->setVisible(false);
  _smallNumber->run(action::moveBy(0.2f, {_smallNumber->width() + 5, 0}));
}

void LayerEventRaceLane::onEventGameStart() {
  _runner->gallop();
  _dust->setVisible(true);
  if (horse() && horse()->getInvest() > 0) {
    _bet->setString(raceViews::coins(horse()->getInvest()));
    // Stops 5 points beside the small number: if that is 30 wide it covers 5 to 35, and the box of
    // 105 then covers 40 to 145. Without a bet the box stays outside.
    _betBox->run(action::moveBy(0.2f, {_betBox->width() + _smallNumber->width() + 10, 0}));
  }
  // Starts the clock of update(), so its two seconds without a rank count from here.
  startUpdate();
}

void LayerEventRaceLane::onEventClickStatus(int horse) {
  _target->setVisible(horse == _idx);
  // The open panel would hide the words, but not the bubble's edge.
  _bubble->setVisible(horse == EventRaceManager::noHorse);
}

void LayerEventRaceLane::onEventAds(E_RACE_ADS) {
  // The kind of the ad doesn't matter here, because the manager is asked for the state that
  // results.
  _aura->setVisible(EventRaceManager::getInstance()->isRewardRaised());
}
