/*
 * Tells where the player stands in the guild's tutorial and holds him to its next step. The step
 * comes from AdventureManager, and the tutorial runs while it is below tutorialDone. Popups are
 * lifted to one above popupTag, and stepBack() sends the refresh that brings them down again,
 * while forcePress() lays a cover over the screen that leaves one button free.
 */
#include "game/adventure/screens/GuildTutorial.h"

#include "game/adventure/AdventureManager.h"
#include "game/core/RefreshManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/hud/PopupButtonForceTutorial.h"
#include "game/ui/popups/DelegatePopup.h"

namespace guild {

namespace {

template <class AnyButton>
void coverAllBut(AnyButton* button, MenuItem::Callback listener) {
  // This comes before the earlier cover is hidden, so a call without a button leaves that cover in
  // place.
  if (!button) return;
  // The earlier one would hold a button of a screen that has been redrawn since.
  if (auto* earlier = UtilsScene::findChild<PopupButtonForceTutorial>()) earlier->hide();
  auto* cover = PopupButtonForceTutorial::create();
  cover->setButton(button);
  cover->setCallbackListener(std::move(listener));
  cover->show();
}

}  // namespace

int tutorialStep() {
  return AdventureManager::getInstance()->getTutorialStep();
}

bool isInTutorial() {
  return tutorialStep() < AdventureManager::tutorialDone;
}

bool mustSendParty() {
  const InfoAdventureStage* stage = AdventureManager::getInstance()->getInfoStage(1, 0);
  // A stage that is missing, running or already paid doesn't hold the player, who would otherwise
  // be kept on the map for a party that he can't send.
  return tutorialStep() == step::sendParty && stage && !stage->isRunning() && !stage->isComplete();
}

bool hasSpentFirstCores() {
  const InfoAdventureCore* core = AdventureRelicManager::getInstance()->getInfoCore(cores::firstArea);
  // A count of 0 is not enough by itself: without an active core record the answer is false.
  return core && core->isActive() && core->getCount() <= 0;
}

void raiseInTutorial(Node* popup) {
  if (isInTutorial()) popup->setZ(DelegatePopup::popupTag + 1);
}

void stepBack() {
  // They do that at the end of the tutorial, too.
  if (isInTutorial()) RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE_TUTORIAL_COMPLETE);
}

void forcePress(TovNode::TovMenuItemSprite* button, MenuItem::Callback listener) {
  coverAllBut(button, std::move(listener));
}

void forcePress(Widget* button, MenuItem::Callback listener) {
  coverAllBut(button, std::move(listener));
}

}  // namespace guild
