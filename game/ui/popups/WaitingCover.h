#pragma once

#include "engine/widgets/Layout.h"
#include "game/shell/UtilsScene.h"

class CText;

// Covers the screen while the game waits, and takes all touches.
class WaitingCover : public Layout {
 public:
  bool init() override;

 protected:
  // Darkens the screen and shows a turning picture; gives back the text below it.
  CText* addSpinner(const std::string& message);
};

// The cover of one kind T, with a count of those who need it: every show wants its own hide.
template <class T>
class CountedCover : public WaitingCover {
 public:
  static void show() {
    Scene* scene = UtilsScene::getRunningScene();
    if (!scene) return;
    if (isShow()) {
      ++_nCountVisible;
    } else {
      _nCountVisible = 1;
      scene->add(make<T>(), T::zOrder, T::tag);
    }
  }

  // With force the cover goes whoever else needs it.
  static void hide(bool force = false) {
    if (!force && --_nCountVisible > 0) return;
    _nCountVisible = 0;
    if (T* cover = UtilsScene::findChild<T>()) cover->removeFromParent();
  }

  static bool isShow() { return UtilsScene::findChild<T>(); }

 private:
  inline static int _nCountVisible = 0;
};
