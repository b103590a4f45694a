#pragma once

class Canvas;
class Node;
class Scene;

// The stack of scenes. A switch happens after the callback that asked for it has returned, and only
// then is the old scene released.
class Scenes {
 public:
  // Null before the first scene and while the engine stops.
  static Scene* running();
  // The one that runs from the end of this frame on; the same while no switch was asked for.
  static Scene* next();

  // A fade of 0 seconds switches at once; during a longer one both scenes live, without touches and keys.
  static void replace(Scene* scene, float fade = 0);
  // The scene below stays alive.
  static void push(Scene* scene, float fade = 0);
  static void pop();
  // The root is told that it is fully shown, also when it was on screen all the time.
  static void popToRoot();

  // One node drawn above every scene; null takes it away.
  static void setOverlay(Node* node);
  static Node* overlay();

  // The layer's own. Once a frame: the switch that was asked for, or the fade that runs.
  static void advance(float seconds);
  static void draw(Canvas& canvas);
  static bool isFading();
  // Ends all scenes.
  static void end();

 private:
  static void endFade();
  // Takes a node off the stage for good.
  static void leave(Node* node);
};
