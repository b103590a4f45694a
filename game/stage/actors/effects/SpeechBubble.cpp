/*
 * A bubble that changes its text on a timer and shows itself only while it fits on the screen.
 * What the caller wants is kept in _isOn, apart from the visibility, which is worked out again on
 * every update. A line given through say stops the timer until startChatter is called.
 */
#include "game/stage/actors/effects/SpeechBubble.h"

#include "engine/app/View.h"
#include "game/core/TextManager.h"
#include "game/ui/Ui.h"

namespace {

constexpr const char* chatterTimer = "chatter";
constexpr const char* plainPicture = "Assets/ui/textbox.png";
constexpr const char* tipPicture = "Assets/ui/textbox_tip.png";

}  // namespace

bool SpeechBubble::init() {
  if (!Sprite::init()) return false;
  setPicture(plainPicture);
  setCascadesOpacity(true);
  constexpr float margin = 15;
  // The text box is 15 smaller than the picture each way, and never negative should the picture be
  // smaller than that.
  const Size box(std::max(0.0f, width() - margin), std::max(0.0f, height() - margin));
  _label = ui::label(TextManager::getInstance()->talk(),
                     {.size = 24, .color = {22, 60, 63}, .box = box, .horizontal = Align::start});
  _label->setTag(10);
  ui::put(this, _label, {width() / 2, height()}, {0.5f, 1});
  startChatter();
  startUpdate();
  return true;
}

void SpeechBubble::setOn(bool isOn) {
  _isOn = isOn;
  setVisible(_isOn && fitsOnScreen());
}

void SpeechBubble::update(float) {
  // Looks like a no-op but tests the place again, since the bubble moves with its parent.
  setOn(_isOn);
}

bool SpeechBubble::fitsOnScreen() const {
  // With a design width of 720 and 100 kept free, the right corner may reach 620.
  return toWorld({0, 0}).x >= 0 && toWorld({width(), 0}).x <= View::designSize().width - _rightSide;
}

void SpeechBubble::say(const std::string& text) {
  // Otherwise the next turn of the chatter would replace the line within five seconds.
  stopTimer(chatterTimer);
  show(text, false);
}

void SpeechBubble::startChatter() {
  startTimer(
      chatterTimer, [this](float) { scheduleTalk(); }, 5);
}

void SpeechBubble::scheduleTalk() {
  // Runs 1, 2, 3, 0, so the first tip is due at the fourth tick, after 20 seconds of chatter.
  _turn = (_turn + 1) % 4;
  const TextManager* texts = TextManager::getInstance();
  const std::string tip = _turn == 0 ? texts->talkTip() : "";
  // With no tip to tell, the turn falls back to plain talk and the plain picture.
  show(tip.empty() ? texts->talk() : tip, !tip.empty());
}

void SpeechBubble::show(const std::string& text, bool isTip) {
  const char* wanted = isTip ? tipPicture : plainPicture;
  if (picture() != wanted) setPicture(wanted);
  _label->setString(text);
}
