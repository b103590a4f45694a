#include "game/stage/HelloWorld.h"

#include "game/player/UserInfo.h"
#include "game/ui/PopupQuit.h"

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
  return true;
}

bool HelloWorld::onKeyRelease(KeyCode key, Event* event) {
  if (!BaseGameScene::onKeyRelease(key, event)) return false;
  PopupQuit::create()->show();
  return true;
}

Size HelloWorld::battleSize() const {
  return {width(), 700 + UserInfo::getInstance()->topInset};
}
