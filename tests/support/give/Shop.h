#pragma once

#include "game/shop/PassInfo.h"
#include "game/shop/PassManager.h"

// Gives the player what the shop would, for the tests of other features.
namespace give {

// This season's pass, not bought yet.
inline PassInfo* dungeonPass() {
  PassInfo* pass = PassInfo::create();
  PassManager::getInstance()->dungeonPass = pass;
  return pass;
}

}  // namespace give
