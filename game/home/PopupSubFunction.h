#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// The frame around one of the home menu's four screens, with its title and the player's gems and gold.
class PopupSubFunction : public DelegatePopup {
 public:
  enum E_TYPE : int { MINE = 1, MY_HOME, ITEM_SHOP, TOWN };

  static PopupSubFunction* create(E_TYPE type);
  // Counts only until the popup is shown.
  void setType(E_TYPE type) { _type = type; }
  void onEnter() override;

 private:
  void initVar();
  void initUI();

  E_TYPE _type{};
  std::string _title;
  RefPtr<Node> _tab;
};
