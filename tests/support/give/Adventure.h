#pragma once

#include "game/adventure/AdventureManager.h"
#include "game/core/JsonText.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "server/adventure/Guild.h"
#include "server/base/Call.h"
#include "tests/support/give/Tables.h"

// Gives the player what the adventure guild would, for the tests of other features.
namespace give {

// So many parties of two, in place of the guild's own.
inline void parties(int count) {
  JsonText rows = JsonText::list();
  for (int party = 1; party <= count; ++party) {
    for (const int member : {1, 2})
      rows.add(JsonText::object({{"party_num", party}, {"member_idx", member}, {"property", "[]"}}));
  }
  table(E_TABLE::ADVT_MEMBER, rows.text());
  AdventureManager::getInstance()->setLoadPartyMember();
}

// Furniture 1 opens the stages, and furniture 2 crew and parties.
inline void furnitureLevel(int furniture, int level) {
  auto* guild = AdventureManager::getInstance();
  guild->getInfoFurniture(furniture)->setCurrentLv(level);
  guild->saveFurnitureData();
}

// The game hears of it with the guild's next information.
inline void guildLevel(Server& server, int level) {
  server.with(AccountManager::getInstance()->getUserIdx(),
              [level](Call& call) { guild::levelOf(call, call.player) = level; });
}

inline void finishedGuildTutorial() {
  AdventureManager::getInstance()->setTutorialStep(AdventureManager::tutorialDone, true);
}

}  // namespace give
