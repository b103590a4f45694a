#include "game/devil/DevilDom.h"

#include "game/player/UserInfo.h"

DevilDom* DevilDom::create() {
  return make<DevilDom>();
}

bool DevilDom::init() {
  if (!UnbuiltScene::init()) return false;
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::DEVIL);
  return true;
}
