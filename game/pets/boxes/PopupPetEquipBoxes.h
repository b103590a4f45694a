#pragma once

#include <functional>
#include <string>

#include "game/pets/PetBoxes.h"
#include "game/ui/popups/DelegatePopup.h"

class MenuItem;

// Base of the two popups from which boxes of pet equipment are opened. Both show the boxes that the player
// has, the mileage and three buttons, and make the same checks before an opening.
class PopupPetEquipBoxes : public DelegatePopup {
 public:
  // Is called when the popup closes, and when pieces have come out of a box.
  void setCallbackRedraw(std::function<void()> callback) { _redraw = std::move(callback); }
  void hide() override;

  virtual void onUseBox(int count, E_PET_BOX_TYPE type) = 0;
  // Goes on with an opening after the warning that some pieces are full.
  virtual void callbackUseBox(int count, E_PET_BOX_TYPE type) = 0;

 protected:
  // The content fills the frame up to that far below its top.
  bool initBoxes(float frameHeight, const char* titleKey, float contentDepth);
  // Builds the content anew from what the manager knows.
  virtual void uiContents() = 0;
  virtual void onBoxShop() = 0;
  // The server has counted the boxes and the purchases anew.
  virtual void showNewCounts() { uiContents(); }

  // Before it is filled anew, for the event or for the time after it.
  void clearContent();
  // Adds the counts, the mileage and the help from that height down, and the three buttons at the bottom.
  void uiControls(float top);
  void enableUseButtons(bool isEnabled);
  static void showRules(const std::string& text);

  // Whether the player has that many boxes. One who hasn't is offered some. Those of an event that has just
  // ended are normal ones now, and are shown as such.
  bool checkBoxes(int count, E_PET_BOX_TYPE type);
  // Whether the pieces have room for more copies, or the player doesn't mind. Else he is told, or asked.
  bool checkRoom(int count, E_PET_BOX_TYPE type);

  // Whether the event of the boxes ran when the content was drawn.
  bool _isEvent = false;
  Node* _content = nullptr;
  std::function<void()> _redraw;

 private:
  void uiCounts(float top);
  void uiMileage(float top);
  void uiHelp(Node* menu, float top);
  MenuItem* uiUseButton(Node* menu, int count, E_PET_BOX_TYPE type, float x);
  void askCounts();

  MenuItem* _singleButton = nullptr;
  MenuItem* _tripleButton = nullptr;
  MenuItem* _specialButton = nullptr;
};
