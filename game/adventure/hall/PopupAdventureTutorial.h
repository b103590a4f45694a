#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// The guild's manager explains one step of the tutorial. Steps 7 and 8 are later news: a second kind of core,
// and the parties of friends.
class PopupAdventureTutorial : public DelegatePopup {
 public:
  static PopupAdventureTutorial* create(int step) { return make<PopupAdventureTutorial>(step); }
  bool init(int step);

  void show() override;
  // Runs when the player confirms.
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }

 private:
  void uiTop(Node* area);
  void uiMiddle(Node* area);
  void uiBottom(Node* area);
  void onClickClose();
  void addTutorialStep();

  int _step = 1;
  std::function<void()> _onHide;
};
