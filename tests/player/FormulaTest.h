#pragma once

#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "tests/support/GameTest.h"

// A player who owns nothing that gives a bonus.
class FormulaTest : public GameTest {
 protected:
  using enum CostumeManager::Part;
  static constexpr E_PLACE normal = E_PLACE::NORMAL;
  static constexpr E_PLACE devil = E_PLACE::DEVIL;
  static constexpr E_PLACE prison = E_PLACE::PRISON;

  // The first weapon stands in the book of weapons and would give two percent.
  FormulaTest() { user.setEquipPermanent(normal, 0, false); }

  void own(E_COSTUME part, E_COSTUME_IDX number) { costumes.setExist(part, number, 1); }
  void disown(E_COSTUME part, E_COSTUME_IDX number) { costumes.setExist(part, number, 0); }
  // With its aura. The pieces count as well.
  void ownSet(E_COSTUME_IDX number) {
    for (const E_COSTUME part : {HEAD, BODY, CAPE, HAND, FOOT, SETITEM}) own(part, number);
  }

  // A little of everything, so that every row of every formula counts.
  void ownEverything();

  UserInfo& user = *UserInfo::getInstance();
  CostumeManager& costumes = *CostumeManager::getInstance();
};
