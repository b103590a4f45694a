#pragma once

#include <functional>
#include <string>

#include "game/shell/ads/ADS_RESULT.h"
#include "game/ui/popups/DelegatePopup.h"

// Shows a film of our own when the ad service has none.
// TODO(shell): the film with its countdown, and the link to the game.
class PopupAdsTovGames : public DelegatePopup {
 public:
  static PopupAdsTovGames* create();
  // Only says that there is no video.
  void show() override;

  // Called with WATCHED at the end of the film.
  void setCallback(std::function<void(ADS_RESULT)> callback) { _callback = std::move(callback); }
  // What the analytics get to know when the popup closes.
  void setLogParams(const std::string& name) { _logParams = name; }
  void setLogValue(const std::string& value) { _logValue = value; }

 private:
  std::function<void(ADS_RESULT)> _callback;
  std::string _logParams;
  std::string _logValue;
};
