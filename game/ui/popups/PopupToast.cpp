/*
 * Shows short messages that fade in, stay and remove themselves. show passes them through a queue,
 * while showImmediately adds them to the running scene directly; both drop quick repeats, each by
 * its own memory of the last message.
 */
#include "game/ui/popups/PopupToast.h"

#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/nodes/NineSlice.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ToastQueue.h"

namespace {

ToastQueue<PopupToast> queue(0.5f, 0.5f);
std::string lastText;

// The last one that was shown at once, and when that was.
struct {
  std::string text;
  Vec2 place;
  int64_t time = 0;
} lastAtOnce;

}  // namespace

void PopupToast::show(const std::string& text, double x, double y) {
  // Only the latest text is compared: A, A gives one toast while the queue is busy, but A, B, A
  // gives three.
  if (queue.isBusy() && text == lastText) return;
  lastText = text;
  // Captures copies, because the toast may be made after the caller's string is gone.
  queue.show([=] { return create(text, x, y); });
}

void PopupToast::showImmediately(const std::string& text, double x, double y) {
  Scene* scene = UtilsScene::getRunningScene();
  if (!scene) return;
  constexpr int64_t pause = 500;
  const Vec2 place(static_cast<float>(x), static_cast<float>(y));
  const int64_t now = Clock::milliseconds();
  const bool repeats = text == lastAtOnce.text && place == lastAtOnce.place && now - lastAtOnce.time < pause;
  // A dropped repeat doesn't renew the time. Calls at 0, 200, 400 and 600 ms show the first and
  // the last.
  if (repeats && UtilsScene::findChild<PopupToast>()) return;
  lastAtOnce = {text, place, now};
  scene->add(create(text, x, y), zOrder, toastTag);
}

PopupToast* PopupToast::create(const std::string& text, double x, double y) {
  return make<PopupToast>(text, x, y);
}

bool PopupToast::init(const std::string& text, double x, double y) {
  if (!Layer::init()) return false;
  CText* label = ui::label(text, {.size = 28, .wraps = false});
  const float widest = width() - 100;
  if (label->width() > widest) {
    // On one line a very long message would be too small to read.
    const bool isVeryLong = label->width() > 1.4f * widest;
    label->enableWrap(isVeryLong);
    label->setTextAreaSize({widest, label->height() * (isVeryLong ? 2 : 1)});
    label->setTextOverflow(Overflow::shrink);
  }
  const Size size = label->contentSize() + Size(40, 10);
  // Zero stands for the usual place, in either direction.
  if (x == 0) x = width() / 2;
  if (y == 0) y = height() - 400;
  // Keeps both ends on the layer: a toast 300 wide on 720 has its middle between 150 and 570.
  const float middle = std::max(size.width / 2, std::min(static_cast<float>(x), width() - size.width / 2));

  auto* background = NineSlice::create("Assets/ui_common/base_toast_1_1.png", {7, 7, 2, 2}, size);
  background->setCascadesOpacity(true);
  background->setOpacity(0);
  ui::put(background, label, {size.width / 2, size.height / 2});
  ui::put(this, background, {middle, static_cast<float>(y)});
  background->run(action::sequence(action::fadeIn(0.15f), action::wait(1.5f), action::fadeOut(0.15f)));
  // The fades and the wait add up to 0.15 + 1.5 + 0.15 = 1.8 seconds; change both together, or the
  // toast is cut off or lingers unseen.
  run(action::sequence(action::wait(1.8f), action::removeSelf()));
  return true;
}
