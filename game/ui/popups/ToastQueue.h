#pragma once

#include <functional>

#include "engine/actions/Actions.h"
#include "game/shell/UtilsScene.h"

// Lets toasts of one kind come one after the other. The Toast names its tag and z-order.
template <class Toast>
class ToastQueue {
 public:
  // Seconds from one toast to the next, and for how long a shown one holds up those that follow.
  constexpr ToastQueue(float between, float counted) : _between(between), _counted(counted) {}

  // Whether the newest toast waits or has just come.
  bool isBusy() const { return _count > 0 && UtilsScene::findChild<Toast>(); }

  // The toast is created when its turn comes.
  void show(std::function<Toast*()> create) {
    Scene* scene = UtilsScene::getRunningScene();
    if (!scene) return;
    // Toasts that waited on a former scene never came, so they don't count.
    if (!isBusy()) _count = 0;
    const float wait = static_cast<float>(_count++) * _between;
    const auto add = [scene, create = std::move(create)] {
      scene->add(create(), Toast::zOrder, Toast::toastTag);
    };
    auto* leave = action::sequence(action::wait(_counted), action::call([this] { _count -= _count > 0; }));
    if (wait > 0) {
      scene->run(action::sequence(action::wait(wait), action::call(add), leave));
    } else {
      // The toast is added at once, so that the next one of this frame finds it on screen.
      add();
      scene->run(leave);
    }
  }

 private:
  float _between, _counted;
  int _count = 0;
};
