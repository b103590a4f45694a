#pragma once

#include <functional>
#include <string>

#include "game/ui/popups/DelegatePopup.h"

class EditBox;

// Base of the popups that ask the player to type one short word: a message, the field, and two buttons.
class PopupOneWord : public DelegatePopup {
 protected:
  // The title and the message as the player reads them.
  bool initWithField(Size size, const std::string& title, const std::string& message);
  // Adds a button that closes the popup, and one that goes on; gives back that one.
  Node* addButtons(const std::string& closeKey, const std::string& goOnText, std::function<void()> goOn);

  // --- For a word that is a name, of which only the first is free
  void addNameButtons(bool isFree, int price, std::function<void()> onChange);
  // Puts the name into the field, if it may be sent. Else the player learns of its bad word, or the popup
  // makes way for that of the coins which he lacks.
  bool acceptName(const std::string& name, int coinsNeeded);
  // Says why the server has refused it.
  static void showNameRefusal(int result);

  EditBox* _field = nullptr;
};
