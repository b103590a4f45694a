#pragma once

#include <functional>
#include <string>

#include "game/ui/popups/DelegatePopup.h"

class EditBox;
class Menu;

// Base of the popups that ask the player to type one short word: a message, the field, and a row of buttons.
class PopupOneWord : public DelegatePopup {
 protected:
  // The title and the message as the player reads them.
  bool initWithField(Size size, const std::string& title, const std::string& message);
  // Adds a button to the right of those that are there.
  Node* addButton(const std::string& text, std::function<void()> onClick);

  EditBox* _field = nullptr;

 private:
  Menu* _buttons = nullptr;
};
