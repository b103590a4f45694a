/*
 * Moves one button out of its screen into this popup and back again. setButton() swaps the
 * button's handler for its own and lift() leaves a placeholder behind; giveBack() undoes both,
 * whether the popup was hidden by a press or otherwise.
 */
#include "game/ui/hud/PopupButtonForceTutorial.h"

#include "engine/actions/Actions.h"
#include "engine/widgets/Widget.h"
#include "game/ui/Ui.h"

PopupButtonForceTutorial::PopupButtonForceTutorial() = default;
PopupButtonForceTutorial::~PopupButtonForceTutorial() = default;

bool PopupButtonForceTutorial::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  setHideBackKey(false);
  return true;
}

void PopupButtonForceTutorial::show() {
  DelegatePopup::show();
  constexpr int abovePopups = 1010;
  setZ(abovePopups);
}

void PopupButtonForceTutorial::hide() {
  // Has to come first: the button is a child of this popup and would go away with it.
  giveBack();
  DelegatePopup::hide();
}

void PopupButtonForceTutorial::setButton(Widget* button) {
  // A second button is refused, as it would overwrite what is needed to give back the first.
  if (!button || _button) return;
  _restoreHandler = [button, handler = button->clickCallback()] { button->onClick(handler); };
  button->onClick(whileAlive(this, [this](Ref*) { onClick(); }));
  lift(button, this);
}

void PopupButtonForceTutorial::setButton(TovNode::TovMenuItemSprite* button) {
  if (!button || _button) return;
  _restoreHandler = [button, handler = button->callback()] { button->setCallback(handler); };
  button->setCallback(whileAlive(this, [this](Ref*) { onClick(); }));
  // It can only be pressed in a menu.
  lift(button, ui::addMenu(this));
}

void PopupButtonForceTutorial::lift(Node* button, Node* into) {
  _button = button;
  _placeholder = Widget::create();
  _placeholder->setContentSize(button->contentSize());
  _placeholder->setAnchor(button->anchor());
  _placeholder->setPosition(button->position());
  if (Node* home = button->parent()) {
    // Converted while the button still has its parent, so it stays put on the screen: at (10, 20)
    // in a parent at (100, 200) it gets (110, 220) in a popup at the origin.
    button->setPosition(toNode(home->toWorld(button->position())));
    home->replace(button, _placeholder);
  }
  into->add(button);

  const Size size = button->boundingBox().size();
  auto* border = NineSlice::create("Assets/ui/adventure/adventure_box_on.png", {}, size);
  ui::put(this, border, button->position(), button->anchor());
  border->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
}

void PopupButtonForceTutorial::giveBack() {
  // Emptying _button makes a second call harmless, and the local reference keeps the button alive
  // while it changes parents.
  const RefPtr<Node> button = std::exchange(_button, nullptr);
  if (!button) return;
  _restoreHandler();
  button->setPosition(_placeholder->position());
  if (Node* home = _placeholder->parent()) {
    home->replace(_placeholder, button);
  } else {
    button->removeFromParent();
  }
}

void PopupButtonForceTutorial::onClick() {
  // Both are taken out before hide(), which clears _button. The listener runs last, when the
  // button is home with its own handler.
  const RefPtr<Node> button = _button;
  const MenuItem::Callback listener = std::exchange(_listener, nullptr);
  hide();
  if (listener) listener(button);
}
