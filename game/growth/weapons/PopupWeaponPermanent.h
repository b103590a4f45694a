#pragma once

#include <functional>
#include <string>

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

namespace ModelInfo {
class InfoEquipWeapon;
}

// Makes a weapon permanent for gold and gems. The collection's damage counts the permanent weapons.
class PopupWeaponPermanent : public DelegatePopup {
 public:
  PopupWeaponPermanent();
  ~PopupWeaponPermanent() override;
  // Null for a weapon that the table lacks.
  static PopupWeaponPermanent* create(E_EQUIP weapon) { return make<PopupWeaponPermanent>(weapon); }
  bool init(E_EQUIP weapon);

  static constexpr int gemPrice = 200;
  static std::string goldPrice(E_EQUIP weapon);

  // Called once the weapon is permanent.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }
  void onClickPermanent(Ref* sender);

 private:
  void initUi();
  void uiContents(Node* area);
  void uiButton(Node* area);

  RefPtr<ModelInfo::InfoEquipWeapon> _weapon;
  std::function<void()> _callbackResult;
};
