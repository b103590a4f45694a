#include "engine/app/Scenes.h"

#include "engine/app/View.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/nodes/Scene.h"

namespace {

// The stack as it was asked for; its top is shown from the end of the frame on.
Vector<Scene*> stack;
// Taken off the stack, but kept until the switch.
Vector<Scene*> dropped;
RefPtr<Scene> current;
RefPtr<Node> top;
bool backAtRoot = false;  // it was asked for since the last frame

// The fade of the last request, and the one that runs.
float nextFade = 0;
RefPtr<Scene> fadingOut;
float fadeLength = 0;
float fadePassed = 0;

void dropTop() {
  dropped.push(stack.back());
  stack.erase(stack.size() - 1);
}

}  // namespace

Scene* Scenes::running() {
  return current;
}

Scene* Scenes::next() {
  return stack.back();
}

void Scenes::replace(Scene* scene, float fade) {
  if (!scene || stack.contains(scene)) return;
  if (!stack.empty()) dropTop();
  push(scene, fade);
}

void Scenes::push(Scene* scene, float fade) {
  if (!scene || stack.contains(scene)) return;
  stack.push(scene);
  nextFade = fade;
  // Another finger may rest on a button of the old scene.
  Input::cancelAll();
}

void Scenes::pop() {
  if (stack.size() < 2) return;
  dropTop();
  nextFade = 0;
  Input::cancelAll();
}

void Scenes::popToRoot() {
  while (stack.size() > 1) pop();
  backAtRoot = true;
}

void Scenes::setOverlay(Node* node) {
  if (node == top) return;
  const RefPtr<Node> old = std::exchange(top, node);
  if (old) leave(old);
  if (node) {
    node->onEnter();
    node->onEnterTransitionDidFinish();
  }
}

Node* Scenes::overlay() {
  return top;
}

bool Scenes::isFading() {
  return fadingOut;
}

void Scenes::leave(Node* node) {
  if (node->_running) node->onExit();
  node->endActionsAndTimers();
}

void Scenes::endFade() {
  const RefPtr<Scene> old = std::exchange(fadingOut, nullptr);
  if (old && old->_running) old->onExit();
}

void Scenes::advance(float seconds) {
  Scene* next = stack.back();
  const bool showAgain = std::exchange(backAtRoot, false);
  if (next != current) {
    endFade();
    const RefPtr<Scene> old = std::exchange(current, next);
    if (old && next && nextFade > 0) {
      fadingOut = old;
      fadeLength = nextFade;
      fadePassed = 0;
    } else if (old) {
      old->onExit();
    }
    if (next) next->onEnter();
    if (next && !fadingOut) next->onEnterTransitionDidFinish();
  } else if (fadingOut) {
    fadePassed += seconds;
    if (fadePassed < fadeLength) return;
    endFade();
    current->onEnterTransitionDidFinish();
  } else if (showAgain && next) {
    // What it had opened never came to the screen.
    next->onEnterTransitionDidFinish();
  }
  // The one that fades out lives on meanwhile.
  for (Scene* scene : std::exchange(dropped, {})) {
    if (scene == fadingOut) {
      dropped.push(scene);
    } else if (!stack.contains(scene)) {
      leave(scene);
    }
  }
}

void Scenes::draw(Canvas& canvas) {
  const float progress = fadingOut ? std::min(fadePassed / fadeLength, 1.0f) : 1;
  Scene* scene = progress < 0.5f ? fadingOut : current;
  if (scene) scene->drawTree(canvas);
  if (fadingOut) {
    // The fade goes through black, and is darkest half way.
    const float darkness = 1 - std::abs(2 * progress - 1);
    canvas.setSpace(Transform(), Rgba());
    canvas.fill({{0, 0}, View::windowSize()}, Rgba(Rgb::black, static_cast<uint8_t>(255 * darkness)));
  }
  if (top) top->drawTree(canvas);
}

void Scenes::end() {
  setOverlay(nullptr);
  while (!stack.empty()) dropTop();
  advance(0);
}
