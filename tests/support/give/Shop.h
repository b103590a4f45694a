#pragma once

#include "game/core/Json.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"

// Gives the player what the shop would, for the tests of other features.
namespace give {

// This season's pass as a reply of the server has it; without one, not bought and without steps.
inline PassInfo* dungeonPass(std::string_view reply = "{}") {
  PassInfo* pass = PassInfo::create(Json::parse(reply));
  PassManager::getInstance()->setDungeonPass(pass);
  return pass;
}

}  // namespace give
