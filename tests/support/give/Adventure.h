#pragma once

#include <string>

#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "tests/support/give/Tables.h"

// Gives the player what the adventure guild would, for the tests of other features.
namespace give {

// So many parties without a crew, in place of the guild's own.
inline void parties(int count) {
  std::string rows;
  for (int party = 1; party <= count; ++party)
    rows += TovUtils::format(R"(%s{"party_num":%d})", party > 1 ? "," : "", party);
  table(E_TABLE::ADVT_MEMBER, "[" + rows + "]");
  AdventureManager::getInstance()->setLoadPartyMember();
}

inline void finishedGuildTutorial() {
  AdventureManager::getInstance()->setTutorialStep(AdventureManager::tutorialDone, true);
}

}  // namespace give
