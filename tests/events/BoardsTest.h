#pragma once

#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/ItemsManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// The tests' clock begins on the 21st of the calendar's 28 days: the board game has 4 days left, the
// fishing 8.
class BoardsTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beRegular();
    passDays(0);
  }

  // The game then learns which events run.
  void passDays(int days) {
    StageTest::passDays(days);
    EventManager::getInstance()->requestInfo(nullptr);
    run(0.1f);
  }

  void give(E_ITEMS item, int count) {
    std::string balances;
    onServer([&](Call& call) {
      call.wallet().pay(item, count);
      balances = call.wallet().itemsText();
    });
    ItemsManager::getInstance()->setItemsCurrency(balances);
  }

  // A callback that notes the code with which a request has ended.
  auto noteCode() {
    return [this](bool, int code, auto&&...) { _code = code; };
  }
  int codeOfReply() {
    run(0.05f);
    return std::exchange(_code, noCode);
  }

  void waitForResult() {
    runUntil([] { return !PopupLoading::isShow() && !PopupLoadingLock::isShow(); });
    run(0.15f);
  }
  bool tokenIsOn(int tile) const {
    return find("TOKEN")->position() == find("TILE_" + std::to_string(tile))->position();
  }

 private:
  static constexpr int noCode = -100;
  int _code = noCode;
};
