#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Asks the player to rate the game in the store.
class PopupReviewMarket : public DelegatePopup {
 public:
  // The store has 1 under this key once the player has agreed. Nobody is asked again then.
  static constexpr const char* agreedKey = "k_review";

  // False also while the settings name no page for it.
  static bool isWanted();
  static PopupReviewMarket* create() { return make<PopupReviewMarket>(); }
  bool init() override;

 private:
  void uiContent();
  void onClickReviewOk();
};
