/*
 * Visits the daily, stamp and monthly calendars day after day and checks what each visit pays and
 * resets. Two fixtures play against the test server: they move its clock, open a popup, let the
 * reply arrive and compare balances. The last fixture answers requests by hand to send replies
 * that are late, broken or out of range. The game's managers are singletons, so the values that a
 * test sets or earns carry over from one visit to the next.
 */
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/events/attendance/PopupAttend2020.h"
#include "game/events/attendance/PopupAttendMini.h"
#include "game/events/attendance/PopupEventDaily.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/base/Calendar.h"
#include "server/base/Call.h"
#include "tests/support/StageTest.h"

namespace {

UserInfo& user() {
  return *UserInfo::getInstance();
}

int gems() {
  return UserInfoMoney::getInstance()->getGem();
}

class AttendanceTest : public StageTest {
 protected:
  // Opens the popup, gives the exchange with the server two steps, then hides whatever is open,
  // including popups that the reply brought up. The next visit thus starts without leftovers.
  template <class Popup>
  void visit() {
    showPopup<Popup>();
    step();
    step();
    while (popup<DelegatePopup>()) popup<DelegatePopup>()->hide();
  }

  // Read through balance() and not from UserInfoMoney; the first walk checks that both agree.
  int64_t coins() { return balance(E_ITEMS::COSTUME_COIN); }

  // The loading cover stands until the reply is in; the short run afterwards lets the result take
  // effect on the screen.
  void watchVideo() {
    runUntil([this] { return !scene()->find(PopupLoading::tag); });
    run(0.3f);
  }
};

TEST_F(AttendanceTest, TheWalkFromTheReminderToTheStampCard) {
  beVeteran();
  SpecialMissionManager::getInstance()->setSpecialMissionClear(SpecialMissionManager::ATTENDED);
  // Seven days are attended one after another, so the walk itself takes place on the eighth.
  for (int i = 0; i < 7; ++i, passDays(1)) visit<PopupAttend>();
  // This flag brings up the reminder on entering the stage. Attending clears it again.
  user().setAttendHave(true);
  enterStage();
  ASSERT_TRUE(popup<PopupAttendMini>());
  picture("reminder");

  const int before = gems();
  tap(findText(ui::text("t_ui_yes")));
  run(1.6f);
  picture("toast");
  run(2.5f);
  // Neither the mine nor the other news concern him yet.
  EXPECT_TRUE(shows(ui::text("t_ui_attend_msg_13")));
  EXPECT_FALSE(shows(ui::text("t_ui_attend_msg_8")));
  picture("news");
  run(2);
  picture("calendar");
  EXPECT_FALSE(popup<PopupAttendMini>());
  EXPECT_FALSE(user().getAttendHave());
  EXPECT_EQ(gems(), before + 60);

  tap("STAMPS");
  run(3.2f);
  picture("stamps");
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), std::to_string(coins()));
  tap("CLOSE");

  tap("AD");
  watchVideo();
  EXPECT_EQ(gems(), before + 160);
  EXPECT_FALSE(popup<PopupAttend>());
  run(3);

  // The second opening on the same day must pay nothing and offer no video, as that was used
  // above.
  stage().pressButton("ATTEND");
  run(0.5f);
  tap(findText(ui::text("t_ui_menu_attend"))->parent());
  run(0.5f);
  picture("again");
  EXPECT_TRUE(shows(ui::text("t_ui_attend_msg_3")));
  EXPECT_FALSE(find("AD"));
  EXPECT_EQ(gems(), before + 160);
}

TEST_F(AttendanceTest, TheReminderGoesAfterSevenSeconds) {
  showPopup<PopupAttendMini>();
  run(6.5f);
  // Half a second of the seven is left, which the label rounds down to 0.
  EXPECT_TRUE(shows(ui::text("t_ui_no") + "(0)"));
  run(1);
  EXPECT_FALSE(popup<PopupAttendMini>());
}

TEST_F(AttendanceTest, EveryDayIsAnotherAndVipLevelsGrowToTheLast) {
  for (int total = 1; total <= 245; ++total, passDays(1)) {
    // Set anew before each visit, so that finding 0 afterwards proves that the visit began a new
    // day.
    user().setItemFeverCount(2, false);
    visit<PopupAttend>();
    ASSERT_EQ(user().getItemFeverCount(), 0) << total;
    // A level takes 20 days: day 20 is still level 0, day 21 is level 1 and day 201 is level 10.
    // Day 245 would give 12 but is held at 10.
    ASSERT_EQ(user().getAttendVip(), std::min((total - 1) / 20, 10)) << total;
  }
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::VIP_COUNT), 245);
}

TEST_F(AttendanceTest, TheVipSkinIsTakenOnceFromTheTenthLevel) {
  // The visit below makes it day 200, which is level 9: (200 - 1) / 20. The day after reaches
  // level 10 and unlocks the bonus.
  onServer([](Call& call) { call.document("attendance")["daily"]["total"] = 199; });
  const auto canTake = [this] { return find<MenuItem>("VIP_BONUS")->isEnabled(); };
  showPopup<PopupAttend>();
  run(5);
  EXPECT_FALSE(canTake());
  while (popup<DelegatePopup>()) closePopup();

  passDays(1);
  showPopup<PopupAttend>();
  run(5);
  tap("VIP_BONUS");
  run(0.5f);
  EXPECT_TRUE(shows(ui::text("t_ui_vip10_reward")));
  closePopup();
  EXPECT_TRUE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(5));
  EXPECT_FALSE(canTake());
}

TEST_F(AttendanceTest, TheDayBeginsOnceAlsoWithTheJewelThatFillsTheCalendar) {
  CostumeManager::getInstance()->setExist(CostumeManager::JEWEL, 11, 1);
  // Both rooms have the same watch count but only the first is at level 10, and only its count is
  // expected to be reset by the new day.
  user().setMyhomeLevel(1, 10, false);
  user().setMyhomeLevel(2, 9, false);
  for (const int room : {1, 2}) user().setMyhomeWatchcount(room, 3, false);
  user().setMineBuyMineral(7, 2, false);
  user().setCubeDay(0);
  visit<PopupAttend>();
  EXPECT_EQ(user().getMyhomeWatchcount(1), 0);
  EXPECT_EQ(user().getMyhomeWatchcount(2), 3);
  EXPECT_EQ(user().getMineBuyMineral(7), 0);
  EXPECT_EQ(user().getCubeDay(), 3);

  // Set back by hand, so that a second beginning of the day would show as 3 again.
  user().setCubeDay(0);
  EXPECT_EQ(user().getAttendDay(), 20);
  DataManager::getInstance()->saveAllData();
  visit<PopupAttend>();
  // A clock that went back three days is no new day either.
  passDays(-3);
  visit<PopupAttend>();
  EXPECT_EQ(user().getCubeDay(), 0);
}

TEST_F(AttendanceTest, ACostumeThatWasBoughtBeforeIsPaidInCoins) {
  // Marks one of the two costumes as owned before the first visit.
  onServer([](Call& call) { call.document("costumes")["paid"][int{CostumeManager::BODY}][32] = true; });
  std::vector<int64_t> paidOnLastDays;
  for (int total = 1; total <= 40; ++total, passDays(1)) {
    const int64_t before = coins();
    visit<PopupAttend>();
    // Days 20 and 40 end a calendar of 20 days. The first ending pays no coins, the second pays
    // 140 in place of the costume already owned.
    if (total % 20 == 0) paidOnLastDays.push_back(coins() - before);
  }
  EXPECT_TRUE(CostumeManager::getInstance()->isExist(CostumeManager::HEAD, 32));
  EXPECT_EQ(paidOnLastDays, (std::vector<int64_t>{0, 140}));
}

TEST_F(AttendanceTest, AMonthHasOneStampCardAndOneMoreForEachJewel) {
  constexpr int64_t firstOfDecember = 1701432000, card = 200;
  setTime(firstOfDecember);
  for (int i = 0; i < 31; ++i, passDays(1)) {
    // Checked before the visit of the thirteenth day: twelve days have filled the first card. The
    // jewel then opens a second one, and the remaining 19 days may pay no more than that.
    if (i == 12) EXPECT_EQ(coins(), card);
    if (i == 12) CostumeManager::getInstance()->setExist(CostumeManager::JEWEL, 15, 1);
    visit<PopupEventDaily>();
    visit<PopupEventDaily>();
  }
  EXPECT_EQ(coins(), 2 * card);
  // The loop has moved the clock into the next month, so this visit starts a new card with its
  // first 10 coins.
  visit<PopupEventDaily>();
  EXPECT_EQ(coins(), 2 * card + 10);
}

class MonthlyAttendanceTest : public AttendanceTest {
 protected:
  // Presses a day and then a button of the offer.
  void claim(int dayOfMonth, const std::string& choice) {
    // A video starts a waiting time that could hold back the next claim of the same test.
    AdsErrorManager::getInstance()->setAdsCooldown(0, false);
    tap("DAY_" + std::to_string(dayOfMonth));
    tap(choice);
    // Also serves the choice without a video, since it merely waits for the loading cover to go.
    watchVideo();
  }
};

TEST_F(MonthlyAttendanceTest, TheWalkDoublesTodayAndMakesUpForMissedDays) {
  startEvent(timedEvent::monthlyAttendance);
  beVeteran();
  enterStage();
  run(1.5f);
  tap(findText(ui::text("t_ui_season_attendent"))->parent());
  run(0.5f);
  picture("month");
  // Today is the 15th, so tomorrow's gift must open no offer on top of the calendar.
  tap("DAY_16");
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupAttend2020>());

  claim(15, "AD");
  EXPECT_EQ(coins(), 2 * 20);
  const int before = gems();
  // A missed day is made up for by a video but not doubled, unlike today's gift above.
  claim(4, "AD");
  EXPECT_EQ(gems(), before + 100);
  run(3);
  picture("claimed");
  EXPECT_TRUE(shows("2 / 20"));
  claim(13, "AD");
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoupon(), 1);

  // Midnight passes while the calendar is open.
  passDays(1);
  // The open calendar still shows the day before. The claim must end in a message and leave the
  // gems alone.
  claim(5, "AD");
  EXPECT_TRUE(shows(ui::text("t_ui_attend_msg_5")));
  EXPECT_EQ(gems(), before + 100);
}

TEST_F(MonthlyAttendanceTest, TheBonusComesOnceWithTheTwentiethGift) {
  constexpr int64_t firstOfJanuary = 1704110400;
  setTime(firstOfJanuary);
  std::vector<int64_t> paid;
  for (int today = 1; today <= 21; ++today, passDays(1)) {
    const int64_t before = coins();
    showPopup<PopupAttend2020>();
    run(0.2f);
    claim(today, "NO_AD");
    popup<PopupAttend2020>()->hide();
    paid.push_back(coins() - before);
  }
  // The entries from index 18 are those of days 19, 20 and 21, so the extra 60 coins come with the
  // twentieth gift and not again with the next.
  EXPECT_EQ(std::vector(paid.begin() + 18, paid.end()), (std::vector<int64_t>{0, 60, 0}));
}

TEST_F(MonthlyAttendanceTest, AVideoThatEndsAfterMidnightDoublesTheDayOnWhichItBegan) {
  constexpr int64_t firstOfJanuary = 1704110400;
  const Calendar first(firstOfJanuary);
  // The first case crosses into another day, the second into another month, where the calendar of
  // the claimed day is no longer the current one.
  for (const auto& [midnight, day] : {std::pair(first.nextDay(), 1), std::pair(first.nextMonth(), 31)}) {
    setTime(midnight - 10);
    showPopup<PopupAttend2020>();
    run(0.2f);
    tap("DAY_" + std::to_string(day));
    tap("AD");
    setTime(midnight + 20);
    watchVideo();
    while (popup<DelegatePopup>()) closePopup();
    // Without this the video of the second round could be refused because of the first.
    AdsErrorManager::getInstance()->setAdsCooldown(0, false);
  }
  // One of the two gifts is 40 gems and the other 5 coins; each must arrive twice.
  EXPECT_EQ(gems(), 2 * 40);
  EXPECT_EQ(coins(), 2 * 5);
}

TEST_F(MonthlyAttendanceTest, OnlyALeapYearHasTheGiftOfItsDay) {
  // 365 days after the 29th is the 28th of the next February, and the day subtracted below makes
  // it the 27th. The second calendar is therefore still one of February, with 28 days.
  constexpr int64_t leapDay = 1709208000, yearLater = leapDay + 365 * 86400LL;
  for (const auto& [moment, hasGift] : {std::pair{leapDay, true}, {yearLater - 86400, false}}) {
    setTime(moment);
    const int before = gems();
    showPopup<PopupAttend2020>();
    run(0.2f);
    ASSERT_TRUE(find("DAY_28"));
    EXPECT_EQ(find("DAY_29") != nullptr, hasGift);
    if (hasGift) claim(29, "NO_AD");
    EXPECT_EQ(gems() > before, hasGift);
    popup<PopupAttend2020>()->hide();
  }
}

// --- Replies by hand ----------------------------------------------------------------------------

class AttendanceReplyTest : public GameTest {
 protected:
  void SetUp() override {
    useGamePackage();
    logIn();
  }

  // The pointer keeps the popup alive until the reply is handled, even if it was hidden first.
  // Whatever the body says, the loading cover must be gone afterwards.
  template <class Popup>
  void answer(const std::string& body, bool closesBefore = false) {
    RefPtr<Popup> popup = Popup::create();
    popup->show();
    if (closesBefore) popup->hide();
    http.answer(body);
    step();
    EXPECT_FALSE(scene()->find(PopupLoading::tag));
  }
};

TEST_F(AttendanceReplyTest, ACheckInCountsThoughThePopupHasGone) {
  user().setCubeDay(0);
  const int before = gems();
  // The reward is JSON inside a JSON string, hence the escaped quotes. The popup is hidden before
  // the reply, yet gems and daily resets must be applied.
  answer<PopupAttend>(R"({"_result":1,"_day":2,"_reward":"[{\"idx\":3,\"count\":7}]"})", true);
  EXPECT_EQ(gems(), before + 7);
  EXPECT_EQ(user().getCubeDay(), 3);
}

TEST_F(AttendanceReplyTest, OnlyAnotherDayResets) {
  user().setAttendDay(2, true);
  user().setCubeDay(0);
  // No day at all, an unreadable reply and the day that is already known: none of these may count
  // as a new day.
  for (const char* body : {"{}", "broken", R"({"_day":2})"}) {
    answer<PopupAttend>(body);
    EXPECT_EQ(user().getCubeDay(), 0) << body;
  }
}

TEST_F(AttendanceReplyTest, CoinsInPlaceOfACostumeAreExplained) {
  const auto explains = [this](int dayOfCalendar) {
    answer<PopupAttend>(R"({"_result":1,"_reward":"[{\"idx\":4,\"count\":7}]","_day":)" +
                        std::to_string(dayOfCalendar) + "}");
    return shows(ui::text("t_ui_notice"));
  };
  EXPECT_FALSE(explains(21));
  EXPECT_FALSE(explains(19));
  // Day 20 has to be tried last. Nothing closes its notice, so it would still be found when the
  // other days are checked.
  EXPECT_TRUE(explains(20));
}

TEST_F(AttendanceReplyTest, AMonthThatNoYearHasIsAnError) {
  answer<PopupAttend2020>(R"({"_result":1,"_monthly":13,"_today":3,"_rewardlist":[]})");
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
}

TEST_F(AttendanceReplyTest, WhatLiesBeyondTheRowsIsLeftOut) {
  answer<PopupEventDaily>(R"({"_suc":1,"_day":9})");
  EXPECT_TRUE(shows("100"));
  std::string claimed = "true";
  // Entry 0 is claimed, 1 to 39 are not, and 40 to 49 are claimed again but lie beyond the
  // calendar. Counting them would show 11 instead of 1.
  for (int i = 1; i < 50; ++i) claimed += i < 40 ? ",false" : ",true";
  answer<PopupAttend2020>(R"({"_result":1,"_monthly":2,"_today":3,"_rewardlist":[)" + claimed + "]}");
  EXPECT_TRUE(shows("1 / 20"));
}

}  // namespace
