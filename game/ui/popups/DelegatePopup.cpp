/*
 * The common base of popups: a layer over the running scene that takes touches and keys, with an
 * optional frame for its content. init must come first, then the helpers that fill the frame,
 * which work only with the FRAMED type, and then show. hide hands over to the next popup of the
 * chain before it removes this one. The back key, the close button and the touch listeners all
 * lead to hide by default.
 */
#include "game/ui/popups/DelegatePopup.h"

#include "engine/actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// The distance from the top of a frame to the middle of its title.
constexpr float titleDepth = 37.5f;

}  // namespace

DelegatePopup::DelegatePopup() = default;

DelegatePopup::~DelegatePopup() = default;

bool DelegatePopup::init(DelegatePopupType type) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  _place = UserInfo::getInstance()->getCurrentPlace();

  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  addTouchListener(listener);
  listenToKeys(true);

  if (type == DelegatePopupType::FRAMED) {
    _frame = NineSlice::create("Assets/ui_common/popup_mini_scale.png", {70, 110, 10, 10});
    _frame->setPosition(width() / 2, height() / 2);
    add(_frame);
  }
  return true;
}

void DelegatePopup::show() {
  Scene* scene = UtilsScene::getRunningScene();
  // Without a running scene the popup isn't added anywhere and the call has no effect.
  if (!scene) return;
  scene->add(this, popupTag, popupTag);
  // Another finger may rest on a button that is covered now, and even repeat it.
  Input::cancelBelow(this);
  run(action::fadeTo(0.4f, 165));
  if (!_frame) return;
  constexpr float squeezedPoints = 5;
  // The frame gives way by 5 points of its width, so one 500 wide shrinks to 0.99. Height shrinks
  // first, then width, and they grow back in the same order, in 0.2 seconds altogether.
  const float squeezed = (_frame->width() - squeezedPoints) / _frame->width();
  _frame->run(action::sequence(action::scaleTo(0.05f, 1, squeezed), action::scaleTo(0.05f, squeezed),
                               action::scaleTo(0.05f, squeezed, 1), action::scaleTo(0.05f, 1)));
}

void DelegatePopup::showInescapable() {
  // This stops only the automatic ways out. hide itself still works, so a close button or a touch
  // listener can end the popup.
  _hidesOnBackKey = _hidesWithAll = false;
  show();
}

void DelegatePopup::hide() {
  // The link is cleared first, and the local reference holds the next popup until it is shown.
  // Removal comes last, since it may destroy this popup.
  if (const RefPtr<DelegatePopup> next = std::exchange(_next, nullptr)) next->show();
  removeFromParent();
}

bool DelegatePopup::onKeyRelease(KeyCode key, Event*) {
  if (key == KeyCode::back && _hidesOnBackKey) backkey();
  // Each key counts as handled, even the back key of a popup that doesn't react to it.
  return true;
}

void DelegatePopup::backkey() {
  // Activating the button runs its own action, so the back key does whatever a tap on it would do.
  _closeButton ? _closeButton->activate() : hide();
}

// Appends to the end of the chain: with A before B, adding C to A gives A, B, C. The loop stops on
// reaching next, whether it was found or has just been appended, so a popup can't be linked to
// itself.
void DelegatePopup::setNextPopup(DelegatePopup* next) {
  // A popup that is in the chain already keeps its turn.
  for (DelegatePopup* last = this; last != next; last = last->_next) {
    if (!last->_next) last->_next = next;
  }
}

void DelegatePopup::closeWithNotice(const std::string& key) {
  // On a new day it would ask the server again, and put the same notice on top of this one.
  NewDay::tell(this, [] {});
  PopupDefault::showNotice(key, whileAlive(this, [this](PopupDefault*) { hide(); }));
}

// Moves the anchor to the lower edge, so margin is the distance from there to the bottom of the
// layer.
void DelegatePopup::standAtBottom(float margin) {
  _frame->setAnchor(0.5f, 0);
  _frame->setPosition(width() / 2, margin);
}

void DelegatePopup::addTitle(const std::string& text, float size) {
  // The close button has its place beside it.
  const Size box(_frame->width() - 160, 60);
  ui::put(_frame, ui::label(text, {.size = size, .color = ui::gold, .box = box}),
          {_frame->width() / 2, _frame->height() - titleDepth});
}

TovNode::TovMenuItemSprite* DelegatePopup::addCloseButton() {
  auto* button = putCloseButton(_frame, {});
  // The place depends on the button's width, which is known only once it has been created.
  button->setPosition(_frame->width() - button->width(), _frame->height() - titleDepth);
  return button;
}

TovNode::TovMenuItemSprite* DelegatePopup::putCloseButton(Node* parent, Vec2 position) {
  constexpr const char* picture = "Assets/ui_common/btn_x.png";
  auto* button = ui::button(picture, [this](Ref*) { hide(); });
  button->setSelectedImage(Sprite::create(picture));
  button->setName("CLOSE");
  button->setTouchRect(button->contentSize() * 2);
  // Lets backkey find the button.
  setCloseButton(button);
  return ui::put(ui::addMenu(parent), button, position);
}

void DelegatePopup::hideOnTouchOutside() {
  hideOnTouch(_frame);
}

void DelegatePopup::hideOnAnyTouch() {
  hideOnTouch(nullptr);
}

// Replaces all touch listeners, including the one from init, so the new one has to claim the
// touches as well. It hides when the finger lifts, judged by where it is then; without a spared
// node any place will do.
void DelegatePopup::hideOnTouch(const Node* spared) {
  removeTouchListeners();
  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this, spared](Touch* touch) {
    if (!spared || !spared->covers(touch->location())) hide();
  };
  addTouchListener(listener);
}
