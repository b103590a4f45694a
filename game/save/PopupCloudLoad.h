#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Asks whether to go on with the progress that the server has sent, or with that of this device.
class PopupCloudLoad : public DelegatePopup {
 public:
  static PopupCloudLoad* create() { return make<PopupCloudLoad>(); }
  bool init() override;

  // Called when the player keeps this device's progress. The other one restarts the game.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  struct Side;

  void uiMessage();
  void uiSide(const Side& side);
  void onClickLoad();
  void onClickNow();

  std::function<void()> _callbackResult;
};
