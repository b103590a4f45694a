/*
 * Takes over the tutorial manager's progress each time it is called.
 */
#include "game/ui/TutorialRedraw.h"

#include "game/ui/TutorialManager.h"

void TutorialRedraw::redrawTutorialObject() {
  _tutorialProgress = TutorialManager::getInstance()->getTutorialProgress();
}
