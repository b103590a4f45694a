#pragma once

#include <functional>

#include "game/pets/PetBoxes.h"
#include "game/ui/popups/DelegatePopup.h"

// Warns before an opening that some pieces have no room for more copies. The player can silence it for a
// week.
class PopupPetEquipUseMaxWarning : public DelegatePopup {
 public:
  using Use = std::function<void(int count, E_PET_BOX_TYPE type)>;

  static PopupPetEquipUseMaxWarning* create(int count, E_PET_BOX_TYPE type) {
    return make<PopupPetEquipUseMaxWarning>(count, type);
  }
  virtual bool init(int count, E_PET_BOX_TYPE type);

  static bool isSilenced();
  // Is called when the player wants the boxes opened all the same.
  void setCallback(Use callback) { _use = std::move(callback); }

 private:
  void uiCheckBox(Node* menu);
  // Both buttons end here; the back key silences nothing.
  void onHide();

  bool _isTicked = false;
  Use _use;
};
