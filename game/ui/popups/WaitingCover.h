#pragma once

#include <memory>
#include <type_traits>

#include "engine/input/Input.h"
#include "engine/widgets/Layout.h"
#include "game/shell/UtilsScene.h"

class CText;

// Covers the screen while the game waits, and takes all touches and keys. It counts those who need it.
class WaitingCover : public Layout {
 public:
  // One reason for a cover to stay. It ends with `end` or with this object, and means nothing to a cover that
  // was shown after its own has gone.
  class Wait {
   public:
    explicit Wait(WaitingCover* cover);
    Wait(const Wait&) = delete;
    ~Wait() { end(); }
    void end();

   private:
    std::function<void()> _release;
  };

  bool init() override;
  bool onKeyRelease(KeyCode, Event*) override { return true; }

 protected:
  // Darkens the screen and shows a turning picture; gives back the text below it.
  CText* addSpinner(const std::string& message);

  void hold() { ++_nCountVisible; }
  // The cover goes with the last one who needed it.
  void letGo();

 private:
  int _nCountVisible = 0;
};

// The one cover of a kind T on the running scene.
template <class T>
class CountedCover : public WaitingCover {
 public:
  // Shows the cover and gives the callback for a request. The cover goes when that is called, replaced or
  // dropped, and the answer reaches the screen only if it is still open. `step` is a member function of the
  // screen or any other function. What a click has asked for, the rest of its double click doesn't ask again.
  template <class Screen, class Step>
  static auto whenAnswered(Screen* screen, Step step) {
    Input::takeDoubleClick();
    return whenEachAnswered(screen, step);
  }
  // The same for levels, pages and the like, through which a quick hand goes: each click counts.
  template <class Screen, class Step>
  static auto whenEachAnswered(Screen* screen, Step step) {
    auto answer = whileAlive(screen, [=](auto&&... arguments) mutable {
      if constexpr (std::is_member_function_pointer_v<Step>) {
        (screen->*step)(arguments...);
      } else {
        step(arguments...);
      }
    });
    return [wait = std::make_shared<Wait>(shown()), answer](auto&&... arguments) mutable {
      wait->end();
      answer(arguments...);
    };
  }

  // For waits that no callback ends: every show wants its own hide.
  static void show() {
    if (T* cover = shown()) cover->hold();
  }
  // With force the cover goes whoever else needs it.
  static void hide(bool force = false) {
    if (T* cover = UtilsScene::findChild<T>()) force ? cover->removeFromParent() : cover->letGo();
  }
  static bool isShow() { return UtilsScene::findChild<T>(); }

 private:
  // Puts the cover up where there is none; null without a scene.
  static T* shown() {
    Scene* scene = UtilsScene::getRunningScene();
    if (scene && !isShow()) scene->add(make<T>(), T::zOrder, T::tag);
    return UtilsScene::findChild<T>();
  }
};
