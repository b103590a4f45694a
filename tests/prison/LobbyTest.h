#pragma once

#include "game/core/UtilsDate.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

// A veteran before the prison's gate.
class LobbyTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
  }

  static PrisonManager& prison() { return *PrisonManager::getInstance(); }
  void beStrongInPrison(int level) {
    UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact::prisonWeapon, level, true);
  }

  // Closes what has opened by itself over the lobby.
  void backToLobby() {
    run(0.3f);
    while (popup<DelegatePopup>() != popup<PopupPrison>()) {
      popup<DelegatePopup>()->hide();
      run(0.15f);
    }
  }
  void openLobby() {
    showPopup<PopupPrison>();
    backToLobby();
  }
  void order(int runs, const std::string& button = "START_RUNS") {
    tap("ENTER_PRISON");
    for (int more = 1; more < runs; ++more) tap("MORE_RUNS");
    tap(button);
  }
  // In long frames, which make the test quick.
  void fightFor(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.1f) step(0.1f);
  }
  // Ends when the server has answered the run's result and told the new state.
  void finishRun() {
    const int runs = prison().getDungeonCount();
    for (int seconds = 0; prison().getDungeonCount() == runs; ++seconds) {
      ASSERT_LT(seconds, 35) << "The run isn't counted";
      fightFor(1);
    }
  }
};
