/*
 * Plays a dialog step by step: a talk box with the speaker's name and lines, and up to two actors
 * above it. Taps, the end of the text and the end of the actors' motions all meet in
 * onEventNextStep, which decides from the state of the text and the step what comes next. Each
 * step runs through start motions, lines and end motions, and its progress flags live in the
 * shared InfoDialogScene. startStep rebuilds name, text and actors from _step, which must be set
 * before it.
 */
#include "game/story/PopupDialog.h"

#include "engine/actions/Actions.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/story/DialogManager.h"
#include "game/story/PopupStory.h"
#include "game/story/UIDialogueText.h"
#include "game/ui/Ui.h"

namespace {

// The actors are added and found under these names, and onEndMotionComplete tells them apart by
// the first.
constexpr const char* speakerName = "SPEAKER";
constexpr const char* listenerName = "LISTNER";

// The actors stand on the upper edge of the talk box.
constexpr float talkBoxTop = 385;
constexpr float actorScale = 4;
// So much of a portrait lies beyond the side of the screen, and behind the talk box.
constexpr float actorOverhang = 20 * actorScale;
constexpr float actorY = -10 * actorScale;

}  // namespace

bool PopupDialog::init(const std::string& sceneName) {
  _steps = DialogManager::getInstance()->getListDialogScene(sceneName);
  // Steps count from 1, so a dialog without a step 1 doesn't open.
  _step = findStep(1);
  if (!_step || !DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;

  // Only the listener below may react, so that a tap anywhere on the popup moves the dialog on.
  removeTouchListeners();
  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this](Touch*) { onEventNextStep(); };
  addTouchListener(listener);

  add(ColorLayer::create(Rgba(0, 0, 0, 100)));
  // The box begins at the upper edge of the talk box and cuts off what lies outside: the lowest 40
  // units of a portrait and an actor who has slid out.
  _actors = ui::put(this, ClipBox::create({width(), height() - talkBoxTop}), {0, talkBoxTop}, {0, 0});
  uiTalkBox();
  uiNextSign();
  uiSkip();
  // Comes last, since it fills the name, the text and the actor box made above.
  startStep();
  return true;
}

void PopupDialog::show() {
  DelegatePopup::show();
  setZ(PopupStory::zOrder);
}

// --- The screen ---------------------------------------------------------------------------------

void PopupDialog::uiTalkBox() {
  _talkBox =
      ui::put(this, NineSlice::create("Assets/ui_common/ui_talk_box.png", {13, 13, 19, 19}, {750, 284}),
              {width() / 2, talkBoxTop}, {0.5f, 1});

  _text = ui::put(_talkBox, UIDialogueText::create({730, 224}, {0, 1}), {20, _talkBox->height() - 35});
  _text->setTextAlignment(Align::start, Align::start);
  _text->setTextAnchorPoint({0, 1});
  _text->setTextPosition({0, _text->height()});
  // The end of the text takes the same way as a tap.
  _text->setCallbackEndEvent([this] { onEventNextStep(); });

  _namePlate = ui::put(_talkBox, Sprite::create("Assets/ui_common/ui_talk_name_box.png"),
                       {_talkBox->width() / 2, _talkBox->height()});
  const Size plate = _namePlate->contentSize();
  _name = ui::put(_namePlate,
                  ui::label("", {.size = 25, .color = ui::gold, .box = {plate.width - 50, plate.height - 5}}),
                  {plate.width / 2, plate.height / 2});
  _name->setName("NAME");
}

void PopupDialog::uiNextSign() {
  CText* sign = ui::put(
      _talkBox, ui::label("NEXT", {.box = {100, 36}, .horizontal = Align::end, .vertical = Align::end}),
      {_talkBox->width() - 50, 15}, {1, 0});
  ui::put(sign, Sprite::create("Assets/ui_common/ui_talk_arrow.png"), {sign->width() + 4, sign->height() / 2},
          {0, 0.5f});
  sign->setVisible(false);
  const auto refresh = [this, sign] {
    // Asked ten times a second, because the text and the step change without telling the sign. It
    // hides while end motions run, although the last line is still complete then.
    sign->setVisible(_isFinished || (_text->isLineEnd() && !_step->isEndMotionStart()));
  };
  sign->run(action::forever(action::sequence(action::wait(0.1f), action::call(refresh))));
}

void PopupDialog::uiSkip() {
  auto* skip = Button::create("Assets/ui_common/btn_basic_box.png");
  skip->setSliced({11, 10, 20, 20});
  skip->setContentSize({140, 56});
  skip->setTitleFont(fonts::normal, 20);
  skip->setTitle("SKIP");
  skip->setPressZoom(0.02f);
  skip->onClick([this](Ref*) { hide(); });
  ui::put(this, skip, {width() - 5, height() - 10}, {1, 1});
}

// --- From step to step --------------------------------------------------------------------------

void PopupDialog::onEventNextStep() {
  if (_isFinished) return hide();
  // One call does one thing: it closes a finished dialog, moves the text on, leaves the step or
  // starts the end motions.
  if (!_text->isEnd()) return _text->onEventNextLine();
  // A step whose actors have no end motion never reports completion, so having started must be
  // enough to go on. It also lets a tap cut running motions short.
  if (_step->isEndMotionComplete() || _step->isEndMotionStart()) return nextScene();
  setActorMotion(Phase::END);
}

void PopupDialog::nextScene() {
  // After the last step the popup stays open with its last text, and the next call hides it.
  _isFinished = isLastStep();
  if (_isFinished) return;
  _step = findStep(_step->getSceneIdx() + 1);
  startStep();
}

// Searches by number and not by place, so the rows of a dialog may stand in any order.
InfoDialogScene* PopupDialog::findStep(int sceneIdx) const {
  for (InfoDialogScene* step : _steps) {
    if (step->getSceneIdx() == sceneIdx) return step;
  }
  return nullptr;
}

void PopupDialog::startStep() {
  setCurrentName();
  setCurrentText();
  setCurrentActor();
}

void PopupDialog::setCurrentName() {
  constexpr float margin = 30;
  const std::string& side = _step->getSpeaker().position;
  // The plate hangs by its outer edge, 30 from the side: on a box 750 wide that is x = 30 or x =
  // 720. With any other side it stays where the step before left it.
  if (side == "LEFT" || side == "RIGHT") {
    _namePlate->setAnchor(side == "LEFT" ? 0 : 1, 0.5f);
    _namePlate->setX(side == "LEFT" ? margin : _talkBox->width() - margin);
  }
  _name->setString(_step->getSpeakerName());
}

void PopupDialog::setCurrentText() {
  _text->setListText(_step->getListText());
  _text->startDialogue();
}

void PopupDialog::setCurrentActor() {
  // The actors are made anew for each step, even if the same ones go on talking.
  _actors->removeAll();
  // The speaker stands in front of the listener, who is darkened.
  addActor(_step->getSpeaker(), speakerName, 2);
  if (Sprite* listener = addActor(_step->getListener(), listenerName, 1)) listener->setColor({100, 100, 100});
  setActorMotion(Phase::START);
}

Sprite* PopupDialog::addActor(const InfoDialogScene::Role& role, const char* name, int z) {
  const InfoDialogActor* info = DialogManager::getInstance()->getInfoActor(role.actorId);
  Sprite* actor = info ? ui::pixelArt(info->getImagePath(), actorScale) : nullptr;
  // Without a row or a picture no actor is added, and setActorMotion then finds nobody to move
  // under that name.
  if (!actor || !actor->hasPicture()) return nullptr;
  if (role.position == "LEFT") {
    actor->setAnchor(0, 0);
    actor->setPosition(-actorOverhang, actorY);
  } else if (role.position == "RIGHT") {
    actor->setAnchor(1, 0);
    actor->setPosition(_actors->width() + actorOverhang, actorY);
    // Portraits look to the right, so on the right side they are mirrored to face the other actor.
    actor->setFlippedX(true);
  }
  _actors->add(actor, z, name);
  return actor;
}

// --- How the actors move ------------------------------------------------------------------------

void PopupDialog::setActorMotion(Phase phase) {
  const auto move = [&](const char* name, const InfoDialogScene::Role& role) {
    if (Node* actor = _actors->find(name))
      actionActorMotion(actor, phase == Phase::START ? role.startMotion : role.endMotion, phase);
  };
  move(speakerName, _step->getSpeaker());
  move(listenerName, _step->getListener());
  // Set even if nobody moves, since onEventNextStep relies on it to leave the step.
  if (phase == Phase::END) _step->setIsEndMotionStart(true);
}

void PopupDialog::actionActorMotion(Node* actor, const std::string& motion, Phase phase) {
  TimedAction* moving = createMotion(actor, motion);
  if (!moving) return;
  // Only end motions report back; start motions run beside the text, and nothing waits for them.
  if (phase == Phase::END)
    moving = action::sequence(moving, action::call([this, actor] { onEndMotionComplete(actor); }));
  actor->run(moving);
}

TimedAction* PopupDialog::createMotion(Node* actor, const std::string& motion) const {
  constexpr float seconds = 0.3f, shakeSeconds = 0.5f;
  const float actorWidth = actor->width() * actor->scale();
  // The names tell which way the actor moves, so SLIDE_RIGHT_IN comes from the left. One full
  // width beyond the edge hides an actor anchored on either side: 50 pixels at scale 4 give 200,
  // and a left anchor at x = -200 puts the right edge at 0.
  const Vec2 here = actor->position(), left(-actorWidth, actorY),
             right(_actors->width() + actorWidth, actorY);

  // A fade in has to begin from an invisible actor, who was added fully visible.
  if (motion == "FADE_IN") actor->setOpacity(0);
  if (motion == "FADE_IN" || motion == "FADE_OUT") return DialogManager::getAction(motion, seconds);
  if (motion == "SHAKE") return DialogManager::getAction(motion, shakeSeconds);
  if (motion == "SLIDE_RIGHT_IN") return DialogManager::getAction("SLIDE_IN", seconds, left, here);
  if (motion == "SLIDE_LEFT_IN") return DialogManager::getAction("SLIDE_IN", seconds, right, here);
  if (motion == "SLIDE_RIGHT_OUT") return DialogManager::getAction("SLIDE_OUT", seconds, here, right);
  if (motion == "SLIDE_LEFT_OUT") return DialogManager::getAction("SLIDE_OUT", seconds, here, left);
  return nullptr;
}

void PopupDialog::onEndMotionComplete(const Node* actor) {
  if (actor->name() == speakerName) {
    _step->setIsSpeakerEndMotionComplete(true);
  } else {
    _step->setIsListenerEndMotionComplete(true);
  }
  // With a listener in the step both have to report. If just one of them has an end motion, the
  // step waits for a tap.
  if (!_step->isEndMotionComplete()) return;
  // The last step has nothing to follow, so the call below closes the popup; after any other step
  // it goes on to the next.
  if (isLastStep()) _isFinished = true;
  onEventNextStep();
}
