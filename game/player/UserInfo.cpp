#include "game/player/UserInfo.h"

#include "engine/nodes/Node.h"
#include "game/player/OneInstance.h"

UserInfo* UserInfo::getInstance() {
  return OneInstance<UserInfo>::get();
}

void UserInfo::destroyInstance() {
  OneInstance<UserInfo>::destroy();
}

UserInfo::~UserInfo() = default;

bool UserInfo::init() {
  return true;
}
