#pragma once

#include <string>

#include "game/shell/BaseScene.h"

class DelegatePopup;

// Base of the screens on which the game is played: the closing of all popups, and the screen lock that saves
// power when nobody touches the game.
class BaseGameScene : public BaseScene {
 public:
  ~BaseGameScene() override;
  bool init() override;
  void onEnterTransitionDidFinish() override;

  // Whether a window that nobody has asked for may open over the bare screen.
  virtual bool isQuiet() const { return false; }

  // Null on the bare screen.
  static DelegatePopup* topPopup();
  // Whether a spinner keeps the player waiting.
  static bool isLoading();
  // One of both.
  static bool isPopupShow();
  // Closes the popups that allow it, the topmost first.
  static void hidePopupAll();

  // Whether the scene changes or the player waits for an answer.
  static bool isBusy();
  // Whether another scene may take this one's place, since nothing is under way, such as a run in the
  // prison, and no window is open.
  static bool isFree();
  // How long nobody has touched the game, turned the wheel or typed.
  double untouchedSeconds() const { return _untouchedSeconds; }

 protected:
  // For every second of the screen: the waits for ads and loots run on.
  void countDownWaits();

 private:
  // Notices every touch and sparkles there, but keeps none.
  static constexpr int touchLayerTag = 1007;

  void scheduleTouch(float seconds);
  void noteTyping();

  double _idleSeconds = 0;
  // Runs on also while the screen can't lock.
  double _untouchedSeconds = 0;
  std::string _typedText;
};
