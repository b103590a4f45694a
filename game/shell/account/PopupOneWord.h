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

  // --- For a word that is a name, of which only the first is free
  void addNameButtons(bool isFree, int price, std::function<void()> onChange);
  // Puts the name into the field, if it may be sent. Else the player learns of its bad word, or the popup
  // makes way for that of the coins which he lacks.
  bool acceptName(const std::string& name, int coinsNeeded);
  // Says why the server has refused it.
  static void showNameRefusal(int result);

  EditBox* _field = nullptr;

 private:
  Menu* _buttons = nullptr;
};
