#pragma once

#include "engine/widgets/Layout.h"

class CText;
class Sprite;

// A black cover that saves power while the game goes on below it. It shows the time, the floor and the hero;
// a long drag takes it away.
class PopupScreenLock : public Layout {
 public:
  static constexpr int lockTag = 1004;

  static void show();
  static void hide();
  static bool isShow();

  bool init() override;
  bool onKeyRelease(KeyCode, Event*) override { return true; }

 protected:
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  enum class Motion { NONE, ATTACK, WALK };

  void uiContents();
  void uiDrawTime();
  void uiDrawFloor();
  void uiDrawAnimation();

  // Holds everything else, and follows the finger.
  Node* _cover = nullptr;
  CText* _time = nullptr;
  CText* _half = nullptr;  // AM or PM
  CText* _floor = nullptr;
  Sprite* _hero = nullptr;
  Motion _motion = Motion::NONE;
};
