/*
 * Plays the part of a player by looking through the node tree of the running scene. One function
 * finds a button by its name and taps it; the other tells whether a fight is visibly under way.
 * Neither keeps any state, so they can be called again and again.
 */
#include "game/shell/platform/Unattended.h"

#include "engine/input/Input.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/StageScene.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/DelegatePopup.h"

namespace {

// Of several the one in front.
const Node* buttonThatLeadsOn(const Node* node) {
  // A hidden node rules out everything below it too.
  if (!node->isVisible()) return nullptr;
  for (const char* name : {"STORY_NEXT", "ACCEPT", "CONFIRM", "CLOSE"}) {
    if (node->name() == name) return node;
  }
  const Node* front = nullptr;
  // A later child overwrites an earlier find: with two popups open, the button of the second is
  // pressed.
  for (const Node* child : node->children()) {
    if (const Node* button = buttonThatLeadsOn(child)) front = button;
  }
  return front;
}

}  // namespace

void unattended::pressOn() {
  const Scene* scene = UtilsScene::getRunningScene();
  const Node* button = scene ? buttonThatLeadsOn(scene) : nullptr;
  if (!button) return;
  // Input takes a point of the screen, so the button's own middle is converted first.
  const Vec2 point = button->toWorld(ui::middle(button));
  Input::press(point);
  Input::release(point);
}

bool unattended::showsFight() {
  auto* stage = dynamic_cast<StageScene*>(UtilsScene::getRunningLayer());
  if (!stage || stage->find(SaveWarning::nodeName) || stage->find("FEVER")) return false;
  if (UtilsScene::findChild<DelegatePopup>() || UtilsScene::findChild<PopupToastPet>()) return false;
  const Model::Monster* monster = stage->getUnitMonster();
  // Health below the maximum is the sign of a hit; a dead monster doesn't count.
  return monster && !monster->isDie() && monster->getMonsterHp() != monster->getMonsterHpMax();
}
