/*
 * Keeps a guild popup above the ordinary ones for as long as the tutorial runs: show() lifts it,
 * and the refresh at the tutorial's end sets it back to popupTag.
 */
#include "game/adventure/screens/GuildPopup.h"

#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/ui/TovMenuItemSprite.h"

bool GuildPopup::init(DelegatePopupType type) {
  if (!DelegatePopup::init(type)) return false;
  // Outside the tutorial show() lifts nothing, so there is nothing to step back from.
  if (guild::isInTutorial())
    RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE_TUTORIAL_COMPLETE, this);
  return true;
}

bool GuildPopup::initFrame(Size size, const std::string& title, float titleSize) {
  if (!GuildPopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(size);
  addTitle(title, titleSize);
  // The callback goes through the virtual onClickClose(), so a derived popup can change what
  // closing does.
  addCloseButton()->setCallback([this](Ref*) { onClickClose(); });
  return true;
}

void GuildPopup::show() {
  DelegatePopup::show();
  guild::raiseInTutorial(this);
}

void GuildPopup::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::ADVENTURE_TUTORIAL_COMPLETE) stepBack();
}

void GuildPopup::stepBack() {
  setZ(popupTag);
}
