#pragma once

#include "game/core/calendar/EventManager.h"
#include "game/pets/PetManager.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/UserInfo.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "tests/growth/PartOf.h"
#include "tests/support/StageTest.h"

// For tests of the pet-equipment scene and its popups. They begin on a day without the event of the boxes.
class PetEquipScreens : public StageTest {
 protected:
  static constexpr int64_t day = 24 * 3600;
  // Noon of 23 November 2023, the first of an event's three days.
  static constexpr int64_t eventDay = 19684 * day + day / 2;

  void SetUp() override {
    StageTest::SetUp();
    beVeteran(800);
  }

  void enterScene() {
    UtilsScene::sceneReplace(UtilsScene::PET_EQUIP);
    run(0.3f);
  }
  // Game and server both go by that day from now on.
  void goToDay(int64_t time) {
    setTime(time);
    EventManager::getInstance()->requestInfo([](bool) {});
    run(0.1f);
  }
  // Sets what the server holds for the player; the game learns of it with its next request.
  void own(Wallet::Item item, int count) {
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [&](Call& call) { call.wallet().setBalance(item, count); });
  }
  void ownCopies(int piece, int count) { own({E_ITEMS::PET_EQUIPMENT, piece}, count); }

  Node* partOfRow(int piece, const std::string& name) const {
    return partOf(find("PIECE_" + std::to_string(piece)), name);
  }
  // The message must be on the screen; it is closed.
  void expectNotice(const std::string& key, const std::string& button = "t_ui_confirm") {
    EXPECT_TRUE(shows(ui::text(key))) << key;
    tapText(button);
  }
  void answer(const std::string& body, int status = 200) {
    http.answer(body, status);
    run(0.15f);
  }

  static bool isInScene() { return dynamic_cast<PetEquipScene*>(UtilsScene::getRunningLayer()); }
  static UserInfo& user() { return *UserInfo::getInstance(); }
  static PetManager& pets() { return *PetManager::getInstance(); }
};
