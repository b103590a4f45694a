/*
 * Copies the manager's current progress into the screen as the last drawn.
 */
#include "game/ui/hud/TutorialRedraw.h"

#include "game/ui/hud/TutorialManager.h"

void TutorialRedraw::redrawTutorialObject() {
  _tutorialProgress = TutorialManager::getInstance()->getTutorialProgress();
}
