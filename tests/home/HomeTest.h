#pragma once

#include "game/costumes/CostumeManager.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/StageTest.h"

// A screen of the home menu on an empty scene, where no fight changes what the player has.
class HomeTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    setGems(0);
  }

  void open(PopupSubFunction::E_TYPE type) {
    if (auto* before = popup<PopupSubFunction>()) before->hide();
    showPopup<PopupSubFunction>(type);
    run(0.5f);
  }
  // Presses a button of the message box on top.
  void answer(const char* key) {
    run(0.3f);
    ASSERT_TRUE(popup<PopupDefault>());
    tap(findText(ui::text(key)));
  }
  void buy(const std::string& button) {
    tap(button);
    answer("t_ui_yes");
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  static void setGems(int gems) { money().setGem(gems - money().getGem(), true); }
  static void giveCostume(E_COSTUME part, E_COSTUME_IDX number) {
    CostumeManager::getInstance()->setExist(part, number, 1);
  }
};
