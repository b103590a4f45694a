#include "game/player/UserInfo.h"

UserInfo* UserInfo::getInstance() {
  static auto* instance = new UserInfo();
  return instance;
}
