/*
 * Tests the popups for saving to and loading from the server, the choice between two saves, and a
 * toast that closes by itself. The tests press buttons by name and check the texts, the requests
 * sent and the floor held by UserInfo. A save loaded through the popup takes effect only once the
 * player has confirmed it, so the floor is checked before and after that.
 */
#include "engine/store/Store.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/save/PopupCloudLoad.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class CloudPopupsTest : public GameTest {
 protected:
  CloudPopupsTest() {
    useGamePackage();
    // Whatever begins with the root leaves this scene.
    Scenes::push(Scene::create());
    step();
  }
  void logIn() {
    AccountManager::getInstance()->loginResult(true, "kim");
    step();
  }
  void click(const std::string& name) {
    run(0.2f);
    press(name);
    step();
  }
  // Looks through all the recorded requests, so a check that nothing was asked has to come before
  // the first such request.
  bool wasAsked(const std::string& path) const {
    return std::any_of(http.requests.begin(), http.requests.end(),
                       [&](const auto& request) { return request.url.find(path) != std::string::npos; });
  }
};

TEST_F(CloudPopupsTest, SavingAndLoading) {
  useServer();
  RefPtr<DelegatePopup> popup = PopupCloudSaveLoad::create(true);
  popup->show();
  click("t_ui_yes");
  EXPECT_TRUE(shows("You are not logged in."));
  EXPECT_FALSE(wasAsked("/save"));
  closePopup();

  logIn();
  // Floor 44 goes into the save, and the player is put back to 1 afterwards; loading is then
  // visible as a change from 1 to 44.
  UserInfo::getInstance()->setFloor(E_PLACE::NORMAL, 44, true);
  click("t_ui_yes");
  EXPECT_TRUE(shows("Your progress is saved."));
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_FALSE(popup->parent());
  closePopup();

  UserInfo::getInstance()->setFloor(E_PLACE::NORMAL, 1, true);
  popup = PopupCloudSaveLoad::create(true);
  popup->show();
  step();
  EXPECT_TRUE(shows("It replaces your save of 2023-11-15 12:00."));
  picture("save");
  click("t_ui_no");
  popup = PopupCloudSaveLoad::create(false);
  popup->show();
  step();
  EXPECT_TRUE(shows("It was saved on 2023-11-15 12:00."));
  picture("load");
  click("t_ui_yes");
  EXPECT_TRUE(shows("Your progress has arrived.\nThe game starts again with it."));
  picture("arrived");
  // Going back from the notice leaves the progress untouched. The load is asked for once more, and
  // the floor changes only after OK.
  pressBack();
  EXPECT_EQ(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), 1);
  const Scene* before = scene();
  click("t_ui_yes");
  run(0.2f);
  pressText("OK");
  step();
  EXPECT_EQ(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), 44);
  EXPECT_TRUE(wasAsked("/load/complete/kim"));
  EXPECT_NE(scene(), before);
}

TEST_F(CloudPopupsTest, AFailureKeepsThePopup) {
  logIn();
  // Saving and loading fail alike: a lost request takes the loading sign away and brings a notice,
  // but the popup stays until the player says no.
  for (const bool saves : {true, false}) {
    const RefPtr<DelegatePopup> popup = PopupCloudSaveLoad::create(saves);
    popup->show();
    click("t_ui_yes");
    EXPECT_TRUE(PopupLoading::isShow());
    http.fail(http.requests.size() - 1);
    step();
    EXPECT_FALSE(PopupLoading::isShow());
    EXPECT_TRUE(shows("The server can't be reached.\nPlease try again."));
    closePopup();
    click("t_ui_no");
    EXPECT_FALSE(popup->parent());
  }
}

TEST_F(CloudPopupsTest, TheChoiceBetweenTwoSaves) {
  DataManager::getInstance()->requestLoad(nullptr);
  http.answer(
      R"({"_success":true,"_savetime":1700000000,
          "_savedata":"{\"d_high_stage\":\"350\",\"d_total_stage\":\"1200\",\"k_de\":\"340\"}"})");
  step();
  // The local figures of 20 and 30 differ from the server's 350 and 1200, so each text can come
  // from one save only. The back key doesn't close the popup: a choice has to be made. The first
  // button keeps the local state and calls back; the second takes the server's floor, 340.
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 20);
  UserInfo::getInstance()->setTotalFloor(30);

  int kept = 0;
  RefPtr<PopupCloudLoad> popup = PopupCloudLoad::create();
  popup->setCallbackResult([&] { ++kept; });
  popup->show();
  picture("choice");
  for (const char* text : {"350", "1200", "2023-11-14 22:13", "20", "30"}) EXPECT_TRUE(shows(text)) << text;
  pressBack();
  EXPECT_TRUE(popup->parent());
  click("t_ui_checkdata_btn_1");
  EXPECT_EQ(kept, 1);
  EXPECT_FALSE(popup->parent());
  EXPECT_EQ(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), 1);

  PopupCloudLoad::create()->show();
  click("t_ui_checkdata_btn_2");
  EXPECT_EQ(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), 340);
  EXPECT_TRUE(wasAsked("/load/complete/"));
}

TEST_F(CloudPopupsTest, TheToastGoesByItselfOrWhenTouched) {
  const auto show = [] {
    RefPtr<DelegatePopup> toast = PopupToastAutoSave::create();
    toast->setPosition(375, 1000);
    toast->show();
    return toast;
  };
  // The toast lasts about three seconds: it is there after 2.9 and gone at 3.1. A touch outside
  // it, at height 900, changes nothing, while one at 1050 closes it at once.
  RefPtr<DelegatePopup> toast = show();
  run(2.9f);
  press(Vec2(375, 900));
  EXPECT_TRUE(toast->parent());
  run(0.2f);
  EXPECT_FALSE(toast->parent());
  toast = show();
  press(Vec2(200, 1050));
  EXPECT_FALSE(toast->parent());

  toast = show();
  const RefPtr<DelegatePopup> next = show();
  EXPECT_FALSE(toast->parent()) << "One at a time";
  EXPECT_TRUE(next->parent());
}

}  // namespace
