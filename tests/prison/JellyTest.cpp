/*
 * Follows the jelly that makes hearts while time passes, from its purchase through collecting,
 * skills and videos to the errors that close its popup. The server reckons the hearts from its
 * clock, so the tests move the time on and then ask again. giveJelly buys it by the real request,
 * which starts that clock, and only then writes the skill levels.
 */
#include "game/prison/side/PopupJelly.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shop/CashManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "server/prison/Jelly.h"
#include "tests/prison/SidePopupTest.h"

namespace {

class JellyTest : public SidePopupTest {
 protected:
  // The player has had it since this moment.
  void giveJelly(int levelTime = 0, int levelDouble = 0, int levelExpand = 0) {
    setBalance(E_ITEMS::COSTUME_COIN, jellyRules::price);
    post("/jelly/buy", {});
    onServer([=](Call& call) {
      call.document("jelly")["levels"] =
          JsonText::object({{"0", levelTime}, {"1", levelDouble}, {"2", levelExpand}});
    });
  }
  // Moves the clock on, fetches the jelly's state and lets one step deliver the reply. The result
  // is the total stored, not what this wait has added.
  int storedAfter(int seconds) {
    letPass(seconds);
    prison()->requestJellyInfo(nullptr);
    step();
    return prison()->getJellyReward();
  }
  void confirm(const std::string& button) {
    tap(button);
    tapText("t_ui_yes");
  }
};

TEST_F(JellyTest, ItIsHiredOnceForAThousandCoins) {
  setBalance(E_ITEMS::COSTUME_COIN, 999);
  open<PopupJelly>();
  tap("BUY");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();
  setBalance(E_ITEMS::COSTUME_COIN, 2005);
  confirm("BUY");
  EXPECT_EQ(money()->getCostumeCoin(), "1005");
  EXPECT_EQ(http.sentTo("/push/info").size(), 1u) << "Nobody would tell when it is full";
  EXPECT_EQ(text("UI_TEXT_COUNT"), "0/20");
  EXPECT_FALSE(find("BUY"));
  // A refused request is recognised by a reply without _coin, here because the jelly is already
  // hired.
  EXPECT_FALSE(post("/jelly/buy", {})["_coin"]);
}

TEST_F(JellyTest, ItWorksByTheClockAndRestsWhileItIsFull) {
  giveJelly();
  EXPECT_EQ(storedAfter(29 * minute), 0);
  // 29 and 32 minutes make 61: two hearts at 30 minutes each, and one minute towards the third.
  // The wait for a full store is therefore 18 times 30 minutes less that one.
  EXPECT_EQ(storedAfter(32 * minute), 2);
  onServer([](Call& call) {
    EXPECT_NEAR(call.endOfWait("jelly").toInt64() - call.now, (18 * 30 - 1) * minute, 1);
  });
  EXPECT_EQ(storedAfter(3 * day + 20 * minute), 20);

  int collected = 0;
  open<PopupJelly>()->setCallbackHeart([&collected] { ++collected; });
  run(2);
  EXPECT_EQ(text("UI_TEXT_TIME"), "30:00");
  confirm("REWARD");
  EXPECT_EQ(collected, 1);
  EXPECT_EQ(balanceOnServer(E_ITEMS::PRISON_HEART), prison()->getHeartMax() + 20);
  EXPECT_EQ(text("UI_TEXT_COUNT"), "0/20");
  EXPECT_FALSE(find<MenuItem>("REWARD")->isEnabled()) << "There is nothing to take.";
  // The time spent full isn't saved up. 4401 minutes have passed since the purchase, 21 more than
  // a multiple of 30; if they counted, a heart would be ready after 9 minutes.
  EXPECT_EQ(storedAfter(29 * minute), 0);
}

TEST_F(JellyTest, TheCountdownFetchesTheNextHeartWithoutFloodingTheServer) {
  giveJelly();
  letPass(30 * minute - 10);
  open<PopupJelly>();
  EXPECT_THAT(text("UI_TEXT_TIME"), testing::AnyOf("00:10", "00:09"));
  // Counted after the popup has opened, so its own first request is left out.
  const size_t sent = http.requests.size();
  run(13);
  EXPECT_EQ(text("UI_TEXT_COUNT"), "1/20");
  EXPECT_THAT(text("UI_TEXT_TIME"), testing::StartsWith("29:5"));
  EXPECT_LE(http.requests.size(), sent + 2);
}

TEST_F(JellyTest, EachSkillCostsItsOwnCurrencyAndEndsAtItsHighestLevel) {
  giveJelly(21);
  setBalance(E_ITEMS::COSTUME_COIN, 400);
  setBalance(E_ITEMS::MATERIAL, 4);
  open<PopupJelly>();
  // The three together cost 180 coins and 3 of the material. The first goes from 21 to its last
  // level and loses its button, the third makes room for one more heart.
  for (const char* skill : {"SKILL_0", "SKILL_1", "SKILL_2"}) confirm(skill);
  EXPECT_EQ(money()->getCostumeCoin(), "220");
  EXPECT_EQ(money()->getMaterial(), "1");
  EXPECT_TRUE(shows("LV.22(MAX)"));
  EXPECT_FALSE(find("SKILL_0"));
  EXPECT_EQ(text("UI_TEXT_COUNT"), "0/21");
  tap("SKILL_1");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  // -1 and 3 are no skills, 0 is at its highest level and 1 can't be paid for.
  for (const int skill : {-1, 0, 1, 3})
    EXPECT_FALSE(post("/jelly/skill", {{"_skillType", skill}})["_coin"]) << skill;
}

TEST_F(JellyTest, TheSkillAndTheGummyMakeTwins) {
  // At level 22 a heart takes 8 minutes, so a visit after 30 times 8 minutes finds 30 hearts
  // before twins. The high third level leaves room for the twins as well.
  giveJelly(22, 20, 50);
  onServer([](Call& call) { jelly::giveGummy(call); });
  int hearts = 0;
  for (int visit = 0; visit < 30; ++visit) {
    hearts += storedAfter(30 * 8 * minute);
    onServer([](Call& call) { call.document("jelly")["stored"] = 0; });
  }
  // 30 visits of 30 hearts make 900; 20% from the skill and 10% from the gummy bring about 1170.
  // The twins are a matter of chance, hence the wide margin.
  EXPECT_NEAR(hearts, 900 * 1.3, 45);

  open<PopupJelly>();
  EXPECT_TRUE(shows("20%(+10%)"));
  ASSERT_TRUE(find("EMBLEM")->find(UIReddot::nodeName));
  tap("EMBLEM");
  closePopup();
  // The mark is looked for in a new popup, so having seen the emblem must outlast the old one.
  open<PopupJelly>();
  EXPECT_FALSE(find("EMBLEM")->find(UIReddot::nodeName));
}

TEST_F(JellyTest, VideosPayHeartsUntilTheDaysAreUsedUp) {
  open<PopupJelly>();
  tap("ADS");
  EXPECT_TRUE(popup<PopupAdsWatch>());
  closePopup();

  // With this time set, no video has to be watched before the reward. Three presses pay 2 hearts
  // each and the fourth sends nothing.
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + day);
  const int before = prison()->getHeart();
  for (int press = 0; press < 4; ++press) {
    tap("ADS");
    run(4);
  }
  EXPECT_EQ(prison()->getHeart(), before + 6);
  EXPECT_EQ(http.sentTo("/freeticket").size(), 3u);
}

TEST_F(JellyTest, ItClosesWithoutNewsOfTheJellyAndWhenTheDayHasEnded) {
  open<PopupJelly>();
  letPass(day);
  tap("ADS");
  EXPECT_TRUE(shows(ui::text("t_ui_prison_error_reset")));
  EXPECT_FALSE(popup<PopupJelly>());

  http.always = nullptr;
  open<PopupJelly>();
  http.fail();
  step();
  EXPECT_FALSE(popup<PopupJelly>());
}

}  // namespace
