#pragma once

#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// A player for whom the raid is open, with the real tables and the stand-in server. It is a Wednesday.
class RaidTest : public StageTest {
 protected:
  static constexpr int64_t day = 24 * 60 * 60;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran(1000);
  }

  static NewRaidManager& raid() { return *NewRaidManager::getInstance(); }
  void askInfo(bool isFromStartUp = false) {
    raid().requestInfo(nullptr, isFromStartUp);
    run(0.05f);
  }
  void openWindow() {
    showPopup<PopupRaidDefault>();
    run(0.5f);
  }
};
