#include "game/adventure/screens/GuildTutorial.h"

#include "game/adventure/AdventureManager.h"
#include "game/ui/hud/PopupButtonForceTutorial.h"

namespace guild {

int tutorialStep() {
  return AdventureManager::getInstance()->getTutorialStep();
}

bool isInTutorial() {
  return tutorialStep() < AdventureManager::tutorialDone;
}

void raiseInTutorial(Node* popup) {
  if (isInTutorial()) popup->setZ(DelegatePopup::popupTag + 1);
}

void forcePress(TovNode::TovMenuItemSprite* button, MenuItem::Callback listener) {
  if (!button) return;
  auto* cover = PopupButtonForceTutorial::create();
  cover->setButton(button);
  cover->setCallbackListener(std::move(listener));
  cover->show();
}

}  // namespace guild
