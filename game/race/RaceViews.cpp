/*
 * Gives the race's screens their shared look and sound: one-line texts, named buttons, pictures of
 * riders and logo, the content column, the help and the switch of sound. The larger helpers build
 * on the smaller ones, as addBackButton() does on addButton() and addCaption() on caption(). The
 * functions keep no state of the race. The sound functions change SoundManager for the whole game,
 * so a screen that calls takeOverSound() must see to it that giveBackSound() follows.
 */
#include "game/race/RaceViews.h"

#include <map>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/race/records/InfoEventRaceHorse.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/popups/PopupHelp.h"

std::string raceViews::coins(double count) {
  return TovUtils::shortNumber(count);
}

CText* raceViews::line(const std::string& text, float size, Rgb color, Size box, Align horizontal) {
  return ui::label(text,
                   {.size = size, .color = color, .box = box, .horizontal = horizontal, .wraps = false});
}

CText* raceViews::caption(const std::string& text, float size, Size box, Align horizontal) {
  return ui::outlinedLabel(text, {.size = size, .box = box, .horizontal = horizontal, .wraps = false});
}

TovNode::TovMenuItemSprite* raceViews::addButton(Node* parent, const std::string& name,
                                                 const std::string& picture, Rect place,
                                                 std::function<void()> onClick) {
  auto* button = ui::wideButton(picture, place.size(), [onClick](Ref*) { onClick(); });
  button->setName(name);
  // The place is given by its lower left corner but the button is put by its centre, so half its
  // size is added: {140, 28, 220, 80} puts the centre at (250, 68).
  return ui::put(ui::addMenu(parent), button, place.origin() + ui::middle(button));
}

TovNode::TovMenuItemSprite* raceViews::addBackButton(Node* screen, std::function<void()> onClick) {
  return addButton(screen, "RACE_BACK", "Assets/ui/race_event/race_btn_back.png",
                   {5, screen->height() - 77, 72, 72}, std::move(onClick));
}

void raceViews::addCaption(Node* button, const std::string& text, float size) {
  // Leaves 8 free at either side and 5 above and below, so a button of 220 by 80 gives the text
  // 204 by 70.
  ui::put(button, caption(text, size, {button->width() - 16, button->height() - 10}), ui::middle(button));
}

void raceViews::loop(Sprite* sprite, const std::string& pictures, int first, int last,
                     float secondsPerPicture) {
  // An endless action never finishes by itself. Without the stop, an earlier loop would go on and
  // both would keep changing the picture.
  sprite->stopActions();
  sprite->run(action::forever(playPixelArt(pictures, first, last, secondsPerPicture)));
}

Node* raceViews::portrait(const InfoEventRaceHorse& horse) {
  Sprite* frame = Sprite::create("Assets/ui/main/main_hero_edge.png");
  Sprite* face = ui::pixelArt(SafeFormat::fill("Assets/icon_hero/skin_%d.png", horse.getSkinIdx()), 1);
  ui::fit(ui::put(frame, face, ui::middle(frame)), frame->width());
  return frame;
}

Sprite* raceViews::logo(float scale) {
  static const std::map<std::string, const char*> translated = {
      {"ko", "Assets/ui/race_event/race_title.png"},
      {"jp", "Assets/ui/race_event/race_title_jn.png"},
      {"zh_tw", "Assets/ui/race_event/race_title_ta.png"}};
  // A language without a picture of its own gets the English one.
  const auto found = translated.find(TextManager::getInstance()->getLang());
  return ui::pixelArt(found != translated.end() ? found->second : "Assets/ui/race_event/race_title_en.png",
                      scale);
}

Node* raceViews::addContent(Node* popup) {
  constexpr float widest = 750;
  // A popup 1000 wide gets a centred column of 750, and one 640 wide is filled completely.
  return ui::put(popup, ui::group({std::min(widest, popup->width()), popup->height()}), ui::middle(popup),
                 {0.5f, 0.5f});
}

void raceViews::showHelp() {
  // The titles and messages are looked up by page number, so a change here needs texts to match.
  constexpr int pages = 4;
  PopupHelp::create(pages, "t_ui_event_race_info_title_%d", "t_ui_event_race_info_msg_%d")->show();
}

void raceViews::takeOverSound() {
  // The state changes first, so the music starts when its own sound type is already the current
  // one.
  SoundManager::ChangeSoundState(E_SOUND_TYPE::RACE);
  SoundManager::SoundBgmStart("Sound/event/event_race_bgm_1.mp3", true, E_SOUND_TYPE::RACE);
}

void raceViews::giveBackSound() {
  // Just switches the state and starts no music itself.
  SoundManager::ChangeSoundState(E_SOUND_TYPE::GAME);
}

void raceViews::playClick() {
  // Played under the race's sound type, so it is heard while takeOverSound() is in force.
  SoundManager::SoundEffectStart("Sound/create_box.mp3", E_SOUND_TYPE::RACE);
}
