#pragma once

#include <functional>
#include <vector>

#include "engine/actions/TimedAction.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

class Animation;

// The actions that nodes run, as in
//   node->run(action::sequence(action::wait(1), action::fadeOut(0.3f), action::removeSelf()));
//
// The first step, also of a duration of 0, comes with the next frame, never inside the call that starts
// it. Inside a sequence the rest of a frame goes into the next step.
namespace action {

// --- Groups ---
TimedAction* sequence(Vector<TimedAction*> steps);
TimedAction* together(Vector<TimedAction*> actions);
template <class... Steps>
TimedAction* sequence(TimedAction* first, Steps*... rest) {
  return sequence(Vector<TimedAction*>{first, rest...});
}
template <class... Others>
TimedAction* together(TimedAction* first, Others*... others) {
  return together(Vector<TimedAction*>{first, others...});
}
// 0 times never runs. At most one round a frame.
TimedAction* repeat(TimedAction* round, int times);
TimedAction* forever(TimedAction* round);

// --- Single moments ---
TimedAction* wait(float seconds);
TimedAction* call(std::function<void()> function);
TimedAction* callWithNode(std::function<void(Node*)> function);
TimedAction* show();
TimedAction* hide();
TimedAction* removeSelf();
TimedAction* placeAt(Vec2 position);

// --- Changes over time; "by" adds to what is there, also to what changes meanwhile ---
TimedAction* moveTo(float seconds, Vec2 position);
TimedAction* moveBy(float seconds, Vec2 distance);
TimedAction* jumpTo(float seconds, Vec2 position, float height, int jumps);
TimedAction* jumpBy(float seconds, Vec2 distance, float height, int jumps);
TimedAction* bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
TimedAction* scaleTo(float seconds, float scale);
TimedAction* scaleTo(float seconds, float x, float y);
TimedAction* rotateBy(float seconds, float degrees);
TimedAction* fadeIn(float seconds);
TimedAction* fadeOut(float seconds);
TimedAction* fadeTo(float seconds, uint8_t opacity);
TimedAction* tintTo(float seconds, Rgb color);
TimedAction* blink(float seconds, int times);
TimedAction* resizeTo(float seconds, Size size);
// Fills or empties a ProgressBar.
TimedAction* progress(float seconds, float fromPercent, float toPercent);
// Plays the frames on a Sprite, a menu item's picture or a Button. The last picture stays.
TimedAction* animate(Animation* animation);

// --- Easing, also around a whole sequence: t^rate and t^(1/rate) ---
TimedAction* easeIn(TimedAction* action, float rate);
TimedAction* easeOut(TimedAction* action, float rate);
TimedAction* easeInOut(TimedAction* action, float rate);
TimedAction* easeSineOut(TimedAction* action);

}  // namespace action
