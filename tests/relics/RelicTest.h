#pragma once

#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/ui/Ui.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Relics.h"

// A player who is through the guild's tutorial, with the real tables and the stand-in server.
class RelicTest : public StageTest {
 protected:
  using Window = PopupAdventureRelicDefault;

  void SetUp() override {
    StageTest::SetUp();
    give::finishedGuildTutorial();
  }

  void giveCores(int core, int count) { pay({E_ITEMS::ADVENTURE_CORE, core}, count); }
  // The first copy is the relic itself.
  void giveCopies(int relic, int count) { pay({E_ITEMS::ADVENTURE_RELIC, relic}, count); }

  static AdventureRelicManager& relics() { return *AdventureRelicManager::getInstance(); }
  static InfoAdventureRelic& relic(int idx) { return *relics().getInfoRelic(idx); }
  static InfoAdventureCore& core(int idx) { return *relics().getInfoCore(idx); }

 private:
  void pay(Wallet::Item item, int count) {
    onServer([&](Call& call) { call.wallet().pay(item, count); });
    relics().requestInfoCore(nullptr);
    relics().requestInfoRelic(nullptr);
    run(0.05f);
  }
};
