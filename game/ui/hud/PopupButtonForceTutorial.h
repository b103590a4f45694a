#pragma once

#include "engine/widgets/MenuItem.h"
#include "game/ui/popups/DelegatePopup.h"

class Widget;

// Lets the player press one button of a screen and nothing else. The button is lifted above everything and
// goes back to its place when it was pressed.
class PopupButtonForceTutorial : public DelegatePopup {
 public:
  PopupButtonForceTutorial();
  ~PopupButtonForceTutorial() override;

  static PopupButtonForceTutorial* create() { return make<PopupButtonForceTutorial>(); }
  bool init() override;

  void setButton(Widget* button);
  void setButton(TovNode::TovMenuItemSprite* button);
  // What the press does; usually what the button does anyway.
  void setCallbackListener(MenuItem::Callback listener) { _listener = std::move(listener); }

  void show() override;
  void hide() override;

 private:
  void lift(Node* button, Node* into);
  void giveBack();
  void onClick();

  RefPtr<Node> _button;
  // Keeps the button's place in its screen.
  RefPtr<Widget> _placeholder;
  // Gives the button its own handler back.
  std::function<void()> _restoreHandler;
  MenuItem::Callback _listener;
};
