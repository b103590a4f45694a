/*
 * Uses the shops, videos, the mine and the menu while the devil domain is the running scene, and
 * checks that they take effect there. Where a change is measured, the amount is read first, then
 * the test acts through buttons, lets seconds pass and compares. Gold comes as text and is read
 * with std::stoi, so the amounts must fit an int.
 */
#include "game/costumes/CostumeManager.h"
#include "game/devil/CostumeCoins.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/home/mine/MineralManager.h"
#include "game/player/Buffs.h"
#include "game/player/stats/PopupStat.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/settings/PopupSettings.h"
#include "game/story/PopupStoryListDefault.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/devil/DevilTest.h"

namespace {

// What the rest of the game offers, used from within the devil domain.
class DevilServicesTest : public DevilTest {
 protected:
  void open(const std::string& button) {
    tap(button);
    // A loading popup gets 0.6 seconds to appear. Asked at once, the wait below could end before
    // the loading has begun.
    run(0.6f);
    runUntil([] { return !PopupLoading::isShow(); });
  }
  static int buffSeconds() {
    // The sum spares a test from knowing which kinds a purchase fills. Each running kind loses its
    // own seconds, so the tolerance of a check has to grow with their number.
    int seconds = 0;
    for (E_BUFF_TYPE kind = buff::devilAttack; kind <= buff::devilAttackSpeed; ++kind)
      seconds += user().getBuffTime(kind);
    return seconds;
  }
  template <class Popup>
  void visitFromMenu(int entry, const std::string& name) {
    // The menu must be open. Visits follow one another without a tap on MENU between them, so
    // going back has to close the screen and leave the menu.
    openFromMenu(entry);
    run(0.6f);
    EXPECT_TRUE(popup<Popup>()) << name;
    picture(name);
    pressBack();
    run(0.5f);
  }
};

TEST_F(DevilServicesTest, BuffsFromTheShopReachTheQuests) {
  enterDomain();
  const std::string plain = user().getQuestEarnGold(devil, 1, 1);
  open("CASH");
  tap("PRODUCT_123");
  open("CONFIRM_PURCHASE");
  picture("taken");
  EXPECT_NEAR(buffSeconds(), 4 * 7200, 8);
  run(1);
  const int before = std::stoi(money().getDevilGold());
  run(2);
  // Two seconds bring two payments of three times the plain amount, give or take one payment. Were
  // plain 50, a rise of 300 would be expected and 150 to 450 accepted.
  EXPECT_NEAR(std::stoi(money().getDevilGold()) - before, 2 * 3 * std::stoi(plain), 3 * std::stoi(plain));
  BaseGameScene::hidePopupAll();
  EXPECT_TRUE(shows(user().getQuestEarnGold(devil, 1, 1)));
}

TEST_F(DevilServicesTest, ACostumeIsBoughtAndWorn) {
  give::costumeCoins(server(), 60);
  enterDomain();
  open("COSTUME");
  tap(in("COSTUME_2", "ACTION"));
  tapText("t_ui_yes");
  tapText("t_ui_confirm");
  EXPECT_EQ(CostumeManager::getInstance()->getEquip(CostumeManager::HEAD), 2);
  open("CLOSE");
  // 60 coins less a price of 30.
  EXPECT_EQ(costumeCoins::balance(), 30);
  runUntil([] { return user().getFloorCount(devil) == 3; });
}

TEST_F(DevilServicesTest, TheItemShopsVideosPayGemsGoldAndABuff) {
  enterDomain();
  const std::string plain = user().getQuestEarnGold(devil, 1, 1);
  open("SHOP");
  const int gems = money().getGem();
  for (const E_SHOP_ADS slot : {5, 6, 7}) {
    // The pause after one video must not hold up the next.
    AdsErrorManager::getInstance()->setAdsCooldown(0, false);
    open("AD_SLOT_" + std::to_string(slot));
    picture("offer" + std::to_string(slot));
    tap("AD");
    runUntil([slot] { return user().getAdsTime(slot) > 0; });
    run(4);
  }
  picture("resting");
  EXPECT_EQ(money().getGem(), gems + 200);
  EXPECT_GT(std::stoi(money().getDevilGold()), 120 * std::stoi(plain));
  EXPECT_NEAR(buffSeconds(), 1800, 6);
  // Slot 5 has waited at least 4 + 4.6 + 4.6 = 13.2 seconds by now: its own run(4), then the
  // opening and the run(4) of the two slots after it.
  EXPECT_LT(user().getAdsTime(5), 3600 - 10) << "the waits run out here too";
}

TEST_F(DevilServicesTest, TheMineDigsOn) {
  user().setEquipHigh(E_PLACE::NORMAL, MineralManager::openingWeapon);
  enterDomain();
  const int before = user().getMineMineralCount(1);
  // Two seconds are left to dig, and three pass.
  user().setMineTime(1, 2, false);
  run(3);
  EXPECT_GT(user().getMineMineralCount(1), before);
}

TEST_F(DevilServicesTest, TheMenuPaysTheDailyGiftAndOpensItsScreens) {
  enterDomain();
  open("MENU");
  const int gems = money().getGem();
  user().setAttendHave(true);
  openFromMenu(MenuPopup::ATTENDANCE);
  run(5);
  picture("attendance");
  ASSERT_TRUE(popup<PopupAttend>());
  EXPECT_FALSE(user().getAttendHave());
  EXPECT_GT(money().getGem(), gems);
  popup<PopupAttend>()->hide();
  run(0.5f);

  visitFromMenu<PopupStat>(MenuPopup::STATS, "stats");
  visitFromMenu<PopupCloudSaveLoad>(MenuPopup::SAVE, "save");
  visitFromMenu<PopupStoryListDefault>(MenuPopup::STORY, "stories");
  visitFromMenu<PopupSettings>(MenuPopup::SETTING, "settings");
  // Comes last, as the lock stays on the screen.
  openFromMenu(MenuPopup::POWER_SAVE);
  run(2);
  EXPECT_TRUE(PopupScreenLock::isShow());
}

}  // namespace
