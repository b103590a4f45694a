#pragma once

#include <functional>
#include <string>

#include "game/shell/ads/ADS_RESULT.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoMoreGame;
class VideoPlayer;

// Advertises another game of ours when the ad service has no video. Who stays to the end of its countdown has
// watched an ad.
class PopupAdsTovGames : public DelegatePopup {
 public:
  PopupAdsTovGames();
  ~PopupAdsTovGames() override;

  static PopupAdsTovGames* create() { return make<PopupAdsTovGames>(); }
  // Shows the popup in the place of the video for that slot.
  static void showFor(const std::string& slot, std::function<void(ADS_RESULT)> callback);
  bool init() override;
  void hide() override;

  // Called with WATCHED when the player closes the popup after the countdown.
  void setCallback(std::function<void(ADS_RESULT)> callback) { _callback = std::move(callback); }
  // What the analytics get to know when the popup closes.
  void setLogParams(const std::string& name) { _logParams = name; }
  void setLogValue(const std::string& value) { _logValue = value; }

  // Null when the list has no such game.
  InfoMoreGame* getMoreGameFromIdx(int idx) const;

 private:
  void uiPoster();
  void uiCloseButton();
  void uiVideo();
  void tick(float seconds);
  void endVideo();
  void onClickClose();
  void onClickLink();

  float _elapsed = 0;
  float _duration = 30;
  Vector<InfoMoreGame*> _games;
  std::function<void(ADS_RESULT)> _callback;
  std::string _logParams;
  std::string _logValue;

  VideoPlayer* _video = nullptr;
  CText* _countdownLabel = nullptr;
  Node* _readyMark = nullptr;
};
