#pragma once

#include "engine/nodes/Scene.h"

class Layer;

// Switches from one screen to the next. A scene's tag is its kind; it holds the screen itself as one layer.
class UtilsScene {
 public:
  enum eType : int {
    ROOT,
    SPLASH,
    INTRO,
    MAIN,  // the main stage or the devil domain, wherever the player is
    STAGE,
    DEVIL,
    PET_EQUIP,
    OFFLINE,  // the reward for an absence in the middle of a game
  };
  static constexpr int layerTag = 10;

  static UtilsScene* getInstance();

  // The root and the splash; the scene below stays alive.
  static void scenePush(eType type);
  static void scenePop();
  // Restarts the game: the root shows the splash again.
  static void scenePopRoot();
  // Every other change of scene replaces the running one.
  static void sceneReplace(eType type);

  // Where popups and toasts go; null before the first scene.
  static Scene* getRunningScene();
  // The screen below all popups, or null.
  static Layer* getRunningLayer();
  // The running scene's child of a type, or null. Overlays of different kinds share tags.
  template <class T>
  static T* findChild() {
    const Scene* scene = getRunningScene();
    if (!scene) return nullptr;
    for (Node* child : scene->children()) {
      if (auto* found = dynamic_cast<T*>(child)) return found;
    }
    return nullptr;
  }

 private:
  static void fill(Scene* scene, eType type);
};
