#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Asks the player to buy the next grade of the infinite artifacts.
class PopupUpgradeInfiniteArtifact : public DelegatePopup {
 public:
  static PopupUpgradeInfiniteArtifact* create();
  bool init() override;

  // Hears whether the server sold the grade, just before the popup closes.
  void setCallbackMoveInfinite(std::function<void(bool)> callback) { _moveInfinite = std::move(callback); }

 private:
  void initUI();
  void initUIContents();
  void onClickBuy();
  void callbackBuy(bool succeeded);

  std::function<void(bool)> _moveInfinite;
};
