// What the screen shows while the kraken's mission is the current one.

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionMap.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/PopupExpedition.h"
#include "game/expedition/PopupKrakenTicket.h"
#include "game/story/StoryManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// Calls the kraken with a ticket and builds the view that replaces the pets and the compass during
// its mission. A used ticket redraws the screen, which makes the kraken's mission the current one;
// actionKraken then clears both panels, lets a banner fly in, and redraws once more. From then on
// uiButton leads to uiKraken whenever the current mission is the kraken's. The start and the
// collecting run through the same stateButton and callbacks as for other missions.
constexpr int krakenStory = 78;

// Pixel art that plays its pictures for ever.
Sprite* film(const char* pictures, int count, float scale) {
  // The first picture is set at once, so the sprite has its size before the film begins.
  // uiButtonKraken relies on that when it measures the picture.
  Sprite* sprite = ui::pixelArt(SafeFormat::fill(pictures, 1), scale);
  sprite->run(action::forever(playPixelArt(pictures, 1, count)));
  return sprite;
}

// A kraken that isn't sent off leaves when the day ends.
CText* timeToStart(float width) {
  CText* label = ui::label("", {.box = {width, 36}, .horizontal = Align::start, .wraps = false});
  ui::countDown(label, ExpeditionManager::getInstance()->getExpeditionResetTime(), [](ui::TimeLeft left) {
    return ui::text("t_ui_raid_event_time_remain", left.allHours(), left.minutes, left.seconds);
  });
  return label;
}

}  // namespace

// --- Calling it ---------------------------------------------------------------------------------

void PopupExpedition::onClickKrakenTicket() {
  PopupKrakenTicket* tickets = PopupKrakenTicket::create();
  tickets->setCallbackUse(
      whileAlive(this, [this](bool succeeded, int code) { callbackUseKrakenTicket(succeeded, code); }));
  // Buying changes what the player has but not the mission, so the screen asks for its information
  // again instead of calling the kraken.
  tickets->setCallbackBuy(whileAlive(this, [this] { requestInfo(); }));
  tickets->show();
}

// uiRedraw comes first, as it takes the new mission. actionKraken has to follow it, because it
// empties the panels which the redraw has filled. A failure closes the whole screen.
void PopupExpedition::callbackUseKrakenTicket(bool succeeded, int) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    return hide();
  }
  uiRedraw();
  offerExtraMission();
  actionKraken();
}

void PopupExpedition::actionKraken() {
  SoundManager::SoundEffectStart("Sound/kraken_call.mp3");
  _buttonLayer->removeAll();
  _missionLayer->removeAll();
  Sprite* swoop = ui::put(_frame, film("Assets/ui/expedition/expedition_kraken_bg_3_%d.png", 4, 2),
                          {0, _frame->height() / 2});
  // removeSelf stands last because the sequence runs on this sprite, and removing it earlier would
  // cost the redraw.
  swoop->run(action::sequence(action::easeOut(action::moveTo(0.5f, ui::middle(_frame)), 20),
                              action::fadeOut(0.4f), action::call([this] { uiRedraw(); }),
                              action::removeSelf()));
}

// --- Its view -----------------------------------------------------------------------------------

void PopupExpedition::uiKraken() {
  // Needs a mission and a finished map. This runs at every rebuild of the buttons, so the story is
  // asked for each time and not just at the first sight of the kraken.
  StoryManager::getInstance()->showStory(krakenStory);
  _map->uiMapKraken(*_mission, [this] { uiRedraw(); });
  uiMapMissionKraken();
  uiButtonKraken();
}

// Uses the layer that otherwise holds the pets and the times, so these are cleared away first. The
// banner moves until the mission has ended and is a still picture after that. It doesn't slide: a
// hidden layer fades in at its final place.
void PopupExpedition::uiMapMissionKraken() {
  constexpr float scale = 2;
  _missionLayer->removeAll();
  Sprite* banner = _mission->hasEnded()
                       ? ui::pixelArt("Assets/ui/expedition/expedition_kraken_bg_2.png", scale)
                       : film("Assets/ui/expedition/expedition_kraken_bg_1_%d.png", 8, scale);
  ui::put(_missionLayer, banner, {_missionLayer->width() / 2, 0}, {0.5f, 0});
  showMissionLayer(false);
}

void PopupExpedition::uiButtonKraken() {
  const Size size = _buttonLayer->contentSize();
  ui::put(_buttonLayer, NineSlice::create("Assets/ui_common/popup_mini_scale2_6.png", {77, 23, 2, 2}, size),
          {}, {0, 0});
  Node* picture = ui::put(_buttonLayer, film("Assets/ui/expedition/expedition_mission_2_%d.png", 8, 1),
                          {size.width - 20, size.height - 24}, {1, 1});

  const char* description =
      _mission->hasEnded() ? "t_ui_expedition_kraken_desc_2" : "t_ui_expedition_kraken_desc_1";
  // The words keep to the left 46 percent of the panel, because the picture hangs in the upper
  // right corner.
  const ui::Look look{.color = ui::gold,
                      .box = {size.width * 0.46f, size.height - 105},
                      .horizontal = Align::start,
                      .vertical = Align::start};
  // Text and countdown share one group, so that the hint can hide them together with a single
  // call.
  Node* words = ui::put(_buttonLayer, ui::group(size), {}, {0, 0});
  ui::put(words, ui::label(ui::text(description), look), {22, size.height - 26}, {0, 1});

  // The button is placed by the picture's box, centred under it with a gap of 20, so it follows
  // when the picture's size changes.
  const Rect frame = picture->boundingBox();
  Node* button = ui::put(ui::addMenu(_buttonLayer), stateButton({212, 68}, 24),
                         {frame.x + frame.width / 2, frame.y - 20}, {0.5f, 1});
  // The time left and the pointing hand urge the player to send the kraken off, and make no sense
  // once it has started.
  if (!_mission->hasStarted()) {
    ui::put(words, timeToStart(size.width / 2), {22, 30}, {0, 0});
    ui::put(button, Sprite::create("Assets/ui/expedition/pointing_hand.png"), {-44, button->height() / 2})
        ->setRotation(90);
  }
  uiKrakenHint(picture, words);
}

// A present beside the picture, which tells what the kraken brings. Its hint takes the place of the words.
void PopupExpedition::uiKrakenHint(const Node* picture, Node* words) {
  const Size size(370, 224);
  Node* hint = ui::put(_buttonLayer, NineSlice::create("Assets/ui/pet/pet_guide_3.png", {}, size),
                       {10, _buttonLayer->height() / 2}, {0, 0.5f});
  hint->setVisible(false);
  const ui::Look look{
      .color = Rgb::black, .box = {size.width - 30, size.height - 24}, .horizontal = Align::start};
  ui::put(hint, ui::label(ui::text("t_ui_expedition_kraken_reward_1"), look), ui::middle(hint));

  // The words take over the hint's old state before the hint flips, so exactly one of the two
  // shows. With the hint hidden, the words are set to hidden and then the hint to visible. In the
  // other order both would end up visible.
  const auto unfold = [hint, words](Ref*) {
    words->setVisible(hint->isVisible());
    hint->setVisible(!hint->isVisible());
  };
  Node* present = ui::button("Assets/ui/expedition/btn_kraken_present.png", ui::singleClick(unfold));
  present->setName("KRAKEN_HINT");
  const Rect frame = picture->boundingBox();
  // Hangs by its upper right corner, 12 to the left of the picture and level with its top.
  ui::put(ui::addMenu(_buttonLayer), present, {frame.x - 12, frame.top()}, {1, 1});
  ui::put(present, Sprite::create("Assets/ui_common/icon_help.png"), {present->width() - 12, 12})
      ->setScale(0.6f);
}
