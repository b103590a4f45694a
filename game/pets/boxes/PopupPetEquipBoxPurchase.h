#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class InfoProduct;

// Offers the two products that hold special boxes of pet equipment.
class PopupPetEquipBoxPurchase : public DelegatePopup {
 public:
  static PopupPetEquipBoxPurchase* create() { return make<PopupPetEquipBoxPurchase>(); }
  bool init() override;
  void show() override;

  // Is called when the player has got one of them.
  void setCallback(std::function<void()> callback) { _onGranted = std::move(callback); }

 private:
  void uiCards();
  Node* createCard(const InfoProduct& product, const std::string& picture);
  void callbackGrant(bool succeeded, int code, int product);

  std::function<void()> _onGranted;
};
