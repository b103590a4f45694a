#pragma once

#include <functional>

#include "game/pets/PetBoxes.h"
#include "game/ui/popups/DelegatePopup.h"

// Sells boxes of pet equipment for three currencies, and gives one for free after enough purchases.
class PopupPetEquipBoxShop : public DelegatePopup {
 public:
  // One that doesn't stand alone is a panel that leaves the rest of the screen to its host.
  static PopupPetEquipBoxShop* create(bool standalone) { return make<PopupPetEquipBoxShop>(standalone); }
  virtual bool init(bool standalone);

  // Is called after each purchase.
  void setCallbackRedraw(std::function<void()> callback) { _redraw = std::move(callback); }
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }
  // Where the middle of the panel's upper edge is.
  void setPopupPosition(Vec2 position) { setPosition(position); }
  void hide() override;
  // Builds the offers anew from what the manager knows.
  void uiContents();

 private:
  void uiFreeBox(Node* menu);
  void uiOffers(Node* menu);
  void buyBox(E_PET_EQUIP_BUY kind);
  void callbackBuy(bool succeeded, int result, E_PET_EQUIP_BUY kind);

  // Whether the prices that are shown are those of the event.
  bool _isEvent = false;
  Node* _content = nullptr;
  std::function<void()> _redraw;
  std::function<void()> _onHide;
};
