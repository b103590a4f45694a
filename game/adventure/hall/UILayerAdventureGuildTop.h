#pragma once

#include "engine/widgets/MenuItem.h"
#include "game/adventure/screens/UILayerAdventureParent.h"
#include "game/core/DelegateRefresh.h"

namespace TovNode {
class TovMenuItemSprite;
}

// The upper half of the guild's window: the hall with the guild's level, its missions and balances, and below
// it the ways to the relics, the office and the crew.
class UILayerAdventureGuildTop : public UILayerAdventureParent, public DelegateRefresh {
 public:
  static UILayerAdventureGuildTop* create(Size size) { return make<UILayerAdventureGuildTop>(size); }
  bool init(Size size);

  void refreshUI() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Leaves the player nothing to press but the button that the tutorial's step is about, if it is about one.
  void showButtonForceTutorial();

 private:
  void uiDecorative();
  void uiTopUI();
  void uiExperience(Node* menu, float top);
  void uiHelpAndReset(Node* menu);
  void uiMission(Node* menu);
  void uiCurrency();
  void uiButton();
  void explainRelics() const;

  void onClickGummie();
  void callbackGummie(bool succeeded, int code);

  Node* _room = nullptr;
  Node* _information = nullptr;
  Node* _balances = nullptr;
  Node* _menuBar = nullptr;
  // A button of the menu bar, or null.
  TovNode::TovMenuItemSprite* _tutorialTarget = nullptr;
};
