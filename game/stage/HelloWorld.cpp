#include "game/stage/HelloWorld.h"

#include "game/player/UserInfo.h"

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

Size HelloWorld::battleSize() const {
  return {width(), 700 + UserInfo::getInstance()->topInset};
}
