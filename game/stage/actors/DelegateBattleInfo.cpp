#include "game/stage/actors/DelegateBattleInfo.h"

#include "engine/nodes/Node.h"
#include "game/player/UserInfo.h"

DelegateBattleInfo* DelegateBattleInfo::running() {
  return dynamic_cast<DelegateBattleInfo*>(UserInfo::getInstance()->getBattleUI());
}

Model::Hero* DelegateBattleInfo::runningHero() {
  DelegateBattleInfo* battle = running();
  return battle ? battle->getUnitHero() : nullptr;
}
