#include "game/stage/HelloWorld.h"

#include "game/player/UserInfo.h"
#include "game/ui/hud/PopupQuit.h"
#include "game/ui/hud/TutorialManager.h"

namespace {
HelloWorld* living = nullptr;
}

HelloWorld* HelloWorld::create() {
  return make<HelloWorld>();
}

HelloWorld::HelloWorld() {
  living = this;
}

HelloWorld::~HelloWorld() {
  if (living == this) living = nullptr;
}

HelloWorld* HelloWorld::getInstance() {
  return living;
}

bool HelloWorld::init() {
  if (!BaseGameScene::init()) return false;
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  checkTutorial();
  return true;
}

void HelloWorld::checkTutorial() {
  const UserInfo* user = UserInfo::getInstance();
  const bool isNew = user->getRevival(E_PLACE::NORMAL) == 1 && user->getQuestLevel(E_PLACE::NORMAL, 1) <= 4;
  if (isNew) {
    TutorialManager::getInstance()->startTutorial();
  } else {
    TutorialManager::getInstance()->loadTutorialProgress();
  }
}

bool HelloWorld::onKeyRelease(KeyCode key, Event* event) {
  if (!BaseGameScene::onKeyRelease(key, event)) return false;
  PopupQuit::create()->show();
  return true;
}

Size HelloWorld::battleSize() const {
  return {width(), 700 + UserInfo::getInstance()->topInset};
}
