#pragma once

#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/support/StageTest.h"

// A player with the real tables and the stand-in server, who can be given what the cat would bring.
class BookTest : public StageTest {
 protected:
  void givePieces(E_LOOT_PIECE_GRADE grade, int count) { pay(loots::pieceOf(grade), count); }
  void giveCopies(int loot, int count) { pay({E_ITEMS::LOOT, loot}, count); }
  void pay(Wallet::Item item, int count) {
    onServer([&](Call& call) { call.wallet().pay(item, count); });
    askAgain();
  }
  void askAgain() {
    manager().requestLootsInfo(nullptr);
    run(0.05f);
  }

  static LootsManager& manager() { return *LootsManager::getInstance(); }
  static InfoLoot& loot(int idx) { return *manager().getInfoLoot(idx); }
  static InfoLootSyntheticSlot* synthesis() { return manager().getInfoSyntheticSlot(1); }
};
