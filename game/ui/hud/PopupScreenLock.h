#pragma once

#include "engine/widgets/Layout.h"

class CText;
class Sprite;

// A black cover that saves power: the game goes on below it and isn't drawn. It shows the time, the floor and
// the hero. A click or the back key takes it away.
class PopupScreenLock : public Layout {
 public:
  static constexpr int lockTag = 1004;
  // Above every popup, or a lesson that waits for one press would keep the click that ends it.
  static constexpr int zOrder = 1020;

  static void show();
  static void hide();
  static bool isShow();

  bool init() override;
  bool onKeyRelease(KeyCode key, Event* event) override;

 protected:
  // The whole window is as black.
  bool hits(Vec2) const override { return true; }

 private:
  enum class Motion { NONE, ATTACK, WALK };

  void uiContents();
  void uiDrawTime();
  void uiDrawFloor();
  void uiDrawAnimation();

  CText* _time = nullptr;
  CText* _half = nullptr;  // AM or PM
  CText* _floor = nullptr;
  Sprite* _hero = nullptr;
  Motion _motion = Motion::NONE;
};
