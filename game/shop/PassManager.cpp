/*
 * Answers from the pass that the public field holds at the time of the call, so a bought pass
 * lapses by the clock alone.
 */
#include "game/shop/PassManager.h"

#include "game/core/UtilsDate.h"
#include "game/shop/PassInfo.h"

PassManager::PassManager() = default;
PassManager::~PassManager() = default;

PassInfo* PassManager::getPassInfo(E_PASS_TYPE type) const {
  return type == E_PASS_TYPE::DUNGEON ? dungeonPass.get() : nullptr;
}

bool PassManager::isBuyPass(E_PASS_TYPE type) const {
  const PassInfo* pass = getPassInfo(type);
  // The second of the reset itself is already over.
  return pass && pass->isBuyPass() && pass->getResetTime() > UtilsDate::getTime();
}
