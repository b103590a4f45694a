/*
 * Shows short messages that fade in and out on the running scene. show puts them in _listToast and
 * lets each wait for those before it; showImmediately doesn't wait and only notes the message in
 * _listToastImmediately. Both lists let a repeat of the last message be dropped, and an entry
 * leaves its list half a second after its toast has appeared. Both methods first call forgetOld,
 * as the timed removals end with their scene.
 */
#include "game/ui/PopupToast.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "game/core/UtilsRect.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"

namespace {

constexpr float secondsBetween = 0.5f;

}  // namespace

void PopupToast::show(const std::string& text, double x, double y) {
  Scene* scene = UtilsScene::getRunningScene();
  if (!scene) return;
  forgetOld();
  if (!_listToast.empty() && _listToast.back().text == text) return;
  const elementToast toast = place(text, x, y);
  const auto before = static_cast<float>(_listToast.size());
  _listToast.push_back(toast);

  TimedAction* leaveQueue =
      action::sequence(action::wait(secondsBetween), action::call([] { removeFirst(_listToast); }));
  if (before == 0) {
    // At once, so that the next message of this frame finds it on screen.
    add(scene, toast);
    scene->run(leaveQueue);
  } else {
    // With two messages before it, this one waits 2 * 0.5 = 1 second. The scene runs the wait, as
    // the toast doesn't exist yet.
    scene->run(action::sequence(action::wait(before * secondsBetween),
                                action::call([scene, toast] { add(scene, toast); }), leaveQueue));
  }
}

void PopupToast::showImmediately(const std::string& text, double x, double y) {
  Scene* scene = UtilsScene::getRunningScene();
  if (!scene) return;
  forgetOld();
  const elementToast toast = place(text, x, y);
  if (!_listToastImmediately.empty() && _listToastImmediately.back() == toast) return;
  _listToastImmediately.push_back(toast);
  add(scene, toast)->run(action::sequence(action::wait(secondsBetween), action::call([] {
                                            removeFirst(_listToastImmediately);
                                          })));
}

PopupToast::elementToast PopupToast::place(const std::string& text, double x, double y) {
  const Size screen = UtilsRect::getVisibleSize();
  // 0 stands for the default place: the middle, and 400 below the top.
  return {text, x == 0 ? screen.width / 2 : x, y == 0 ? screen.height - 400 : y};
}

// What a former scene has left behind.
void PopupToast::forgetOld() {
  // No toast on the scene means that nothing will take the old entries out any more; left in, they
  // would hold up new messages and swallow repeats.
  if (UtilsScene::findChild<PopupToast>()) return;
  _listToast.clear();
  _listToastImmediately.clear();
}

PopupToast* PopupToast::add(Scene* scene, const elementToast& element) {
  PopupToast* toast = create(element.text, element.x, element.y);
  scene->add(toast, toastTag, toastTag);
  return toast;
}

void PopupToast::removeFirst(std::deque<elementToast>& list) {
  if (!list.empty()) list.pop_front();
}

PopupToast* PopupToast::create(const std::string& text, double x, double y) {
  return make<PopupToast>(text, x, y);
}

bool PopupToast::init(const std::string& text, double x, double y) {
  if (!Layer::init()) return false;
  CText* label = ui::label(text, {.size = 28, .wraps = false});
  const float widest = width() - 100;
  if (label->width() > widest) {
    label->setTextAreaSize({widest, label->height()});
    label->setTextOverflow(Overflow::shrink);
  }
  const Size size = label->contentSize() + Size(40, 10);
  // Keeps the whole toast on screen: 300 wide on a screen of 720, it has its middle between 150
  // and 570.
  const float middle = std::max(size.width / 2, std::min(static_cast<float>(x), width() - size.width / 2));

  auto* background = NineSlice::create("Assets/ui_common/base_toast_1_1.png", {7, 7, 2, 2}, size);
  // The text fades along with its background.
  background->setCascadesOpacity(true);
  background->setOpacity(0);
  ui::put(background, label, {size.width / 2, size.height / 2});
  ui::put(this, background, {middle, static_cast<float>(y)});
  background->run(action::sequence(action::fadeIn(0.15f), action::wait(1.5f), action::fadeOut(0.15f)));
  // 0.15 + 1.5 + 0.15: the toast goes when it has faded out.
  run(action::sequence(action::wait(1.8f), action::removeSelf()));
  return true;
}
