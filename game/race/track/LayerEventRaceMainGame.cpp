/*
 * Directs the race from countdown to reward. The ready event brings on the caster and the signs,
 * the pistol makes the manager send the start event, and this layer hears that event itself and
 * begins to update. Each frame then ranks the horses and moves the lanes that are still running.
 * When none is left, the banner crosses the screen and the reward popup opens.
 */
#include "game/race/track/LayerEventRaceMainGame.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/race/EventRaceManager.h"
#include "game/race/PopupEventRaceReward.h"
#include "game/race/track/LayerEventRaceLane.h"
#include "game/race/track/UIRaceStatus.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

using namespace action;

namespace {

void setPixelArt(Sprite* sprite, const std::string& picture) {
  // Takes only the texture from a sprite made for the purpose, so the one on screen keeps its
  // place, scale and running actions.
  sprite->setTexture(ui::pixelArt(picture, 1)->texture());
}

// The sign swells with one word of the countdown, and shrinks again.
TimedAction* callOut(Sprite* sign, int word, float seconds) {
  // Runs when the word's turn comes. Set while the sequences are being built, the picture would be
  // that of the last word from the outset.
  const auto write = [=] {
    setPixelArt(sign, SafeFormat::fill("Assets/ui/race_event/race_start%d.png", word));
  };
  return sequence(call(write), show(), scaleTo(0.1f, 2), wait(seconds), scaleTo(0.1f, 1));
}

void firePistol(Sprite* caster) {
  setPixelArt(caster, "Assets/ui/dialog/imo_caster_start.png");
  SoundManager::SoundEffectStart("Sound/pistol_shot_sound.mp3", E_SOUND_TYPE::RACE);
  // The lanes start 0.6 seconds after the shot, when the caster has faded out.
  caster->run(sequence(wait(0.5f), fadeOut(0.1f),
                       call([] { EventRaceManager::getInstance()->invokeRaceStartEvent(); })));
}

}  // namespace

LayerEventRaceMainGame::~LayerEventRaceMainGame() {
  EventRaceManager::unSubAllEvents(this);
}

bool LayerEventRaceMainGame::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  auto* race = EventRaceManager::getInstance();
  race->subRaceReadyEvent(EventRaceManager::listener(this, &LayerEventRaceMainGame::onEventClickReady));
  race->subRaceStartEvent(EventRaceManager::listener(this, &LayerEventRaceMainGame::onEventClickStart));
  race->subStatusEvent(EventRaceManager::listener(this, &LayerEventRaceMainGame::onEventClickStatus));
  uiLane();
  // Clips to the size of the layer, so the caster and the banner are unseen while they are beyond
  // its edges.
  _signs = ui::put(this, ClipBox::create(size), {});
  uiStatus();
  return true;
}

void LayerEventRaceMainGame::uiLane() {
  const Size size(750, 142);
  for (int idx = 1; idx <= raceCourse::lanes; ++idx) {
    // The position is that of the lower edge, so lane 1 is at the top and ends 142 points below
    // the upper edge.
    _lanes.push_back(ui::put(this, LayerEventRaceLane::create(size, idx),
                             {width() / 2, height() - idx * size.height}, {0.5f, 0}));
  }
}

// The panel that was open goes by itself.
void LayerEventRaceMainGame::uiStatus() {
  // An index without a horse just leaves the panel closed.
  if (EventRaceManager::getInstance()->getInfoHorse(_statusIdx))
    ui::put(this, UIRaceStatus::create(_statusIdx), {width(), height() / 2}, {1, 0.5f});
}

void LayerEventRaceMainGame::onEventClickStatus(int horse) {
  // A repeated event for the same horse doesn't open a second panel.
  if (std::exchange(_statusIdx, horse) != horse) uiStatus();
}

void LayerEventRaceMainGame::onEventClickReady() {
  Sprite* caster = ui::pixelArt("Assets/ui/dialog/imo_caster_normal.png", 3);
  ui::put(_signs, caster, {width() + caster->boundingBox().width, 0}, {1, 0});
  caster->setFlippedX(true);
  caster->setOpacity(0);
  caster->run(together(moveTo(0.2f, {width(), 0}), fadeIn(0.3f)));

  Sprite* sign = ui::put(_signs, Sprite::create(), {width() - 243, 281}, {0.78f, 0});
  sign->setVisible(false);
  // Word 1 runs from 0.6 to 1.3 seconds and word 2 to 2.5, when the pistol fires. Word 3 fades
  // from 3.1 seconds on, as the start event goes out.
  sign->run(sequence(wait(0.6f), callOut(sign, 1, 0.5f), callOut(sign, 2, 1),
                     call([=] { firePistol(caster); }),
                     together(callOut(sign, 3, 0.5f), sequence(wait(0.6f), fadeOut(0.1f)))));
}

void LayerEventRaceMainGame::onEventClickStart() {
  SoundManager::SoundEffectStart("Sound/event/race_bugle.mp3", E_SOUND_TYPE::RACE);
  startUpdate();
}

void LayerEventRaceMainGame::update(float seconds) {
  // Ranked before the lanes move, so the order is that of the sections reached in the last frame.
  EventRaceManager::getInstance()->setCurrentRank();
  bool isOver = true;
  for (LayerEventRaceLane* lane : _lanes) {
    // Skips empty lanes as well, for which race() must not be called. The race is over in the
    // first frame that finds no lane to move.
    if (lane->isRaceComplete()) continue;
    lane->race(seconds);
    isOver = false;
  }
  if (!isOver) return;
  // Stopped first, so that the finish is played only once; the lanes roll out by their own
  // updates.
  stopUpdate();
  onActionFinish();
}

void LayerEventRaceMainGame::onActionFinish() {
  SoundManager::SoundEffectStart("Sound/event/race_finish.mp3", E_SOUND_TYPE::RACE);
  Sprite* banner = ui::pixelArt("Assets/ui/race_event/race_finish.png", 2);
  // Half the layer plus half the banner puts the banner just beyond the edge: with widths of 750
  // and 300 it starts 525 from the middle, its left edge at 750.
  const Vec2 middle = ui::middle(this), outside((width() + banner->boundingBox().width) / 2, 0);
  ui::put(_signs, banner, middle + outside)
      ->run(sequence(moveTo(0.3f, middle), wait(0.3f), scaleTo(0.2f, 2.5f), scaleTo(0.2f, 2), wait(0.3f),
                     moveTo(0.3f, middle - outside), call([] { showPopup<PopupEventRaceReward>(); })));
}
