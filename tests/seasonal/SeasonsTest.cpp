/*
 * Covers the events that follow the calendar year, New Year, summer and Christmas, along with some
 * popups for skins and pets. The tests move the clock to fixed noons, then press an icon on the
 * stage or ask the server past the game. Other popups are shown without the stage and get prepared
 * replies, which brings out a tie, an empty answer and a late one.
 */
#include "game/costumes/skins/PopupCostumeSkin.h"
#include "game/events/fishing/PopupFishing.h"
#include "game/seasonal/PopupEventSkinShop.h"
#include "game/seasonal/holidays/PopupChrismasRecord.h"
#include "game/seasonal/holidays/PopupChristmasPetPrice.h"
#include "game/seasonal/holidays/PopupEventNewYear2020.h"
#include "game/seasonal/holidays/PopupSummer.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/seasonal/EventTest.h"

namespace {

constexpr int64_t day = 86400;
// Noons in 2024. The fishing runs on the first of July, and rests two weeks later.
constexpr int64_t january1 = 1704110400, july1 = 1719835200, december20 = 1734696000;

class SeasonsTest : public EventTest {
 protected:
  void enterAt(int64_t moment) {
    goTo(moment);
    enterOnFloor(200);
  }
};

TEST_F(SeasonsTest, AtMostOneSeasonIsOnAndEachComesEveryYear) {
  beRegular();
  const std::string fields =
      SafeFormat::fill(R"("_userid":"%s")", AccountManager::getInstance()->getUserID());
  std::map<int, int> days;
  // 731 days are 2024 with its leap day and the whole of 2025, so each season must come up for two
  // years. Comparing the whole map also catches a season that never came.
  for (int64_t moment = january1; moment < january1 + 731 * day; moment += day) {
    setTime(moment);
    int on = 0;
    for (const Json event : ask("/v1/event/info", fields)["_event"]) {
      const int idx = event["_idx"].toInt();
      if (idx != timedEvent::newYear && idx != timedEvent::summer && idx != timedEvent::christmas) continue;
      ++on;
      ++days[idx];
    }
    ASSERT_LE(on, 1);
  }
  EXPECT_EQ(days, (std::map<int, int>{{timedEvent::newYear, 2 * 14},
                                      {timedEvent::christmas, 2 * 15},
                                      {timedEvent::summer, 2 * 31}}));
}

TEST_F(SeasonsTest, TheCardOfTheNewYearPaysOnceAYear) {
  enterAt(january1);
  const int before = gems();
  open("EVENT_NEWYEAR");
  // Opening the letter is what pays. The second opening shows no card and leaves the gems as they
  // are.
  EXPECT_EQ(gems(), before + 500);
  EXPECT_TRUE(find("CARD")->isVisible());
  run(3);
  picture("card");
  tap(Vec2(375, 600));
  EXPECT_FALSE(popup<PopupEventNewYear2020>());
  open("EVENT_NEWYEAR");
  picture("letter");
  EXPECT_FALSE(find("CARD")->isVisible());
  EXPECT_EQ(gems(), before + 500);

  const std::string path = SafeFormat::fill("/event/card/reward/%d", player());
  setTime(july1);
  EXPECT_FALSE(ask(path)["_reward"].toBool());
  // 2024 has 366 days, so this is the next first of January.
  setTime(january1 + 366 * day);
  const Json next = ask(path);
  EXPECT_TRUE(next["_reward"].toBool());
  // By its number the gems come again if this reply gets lost.
  EXPECT_TRUE(next["_receipt"]);
}

TEST_F(SeasonsTest, TheCardsGemsCountAlsoWhenTheLetterWasClosed) {
  // With no standing answer the request stays open, so the popup is already closed when the reply
  // comes. The gems must be added all the same, and the loading sign must go.
  http.always = nullptr;
  showPopup<PopupEventNewYear2020>();
  closePopup();
  step();
  http.answer(R"({"_reward":true,"_count":100})");
  step();
  EXPECT_EQ(gems(), 100);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(SeasonsTest, AnEmptyReplyClosesTheLetterAndTheSummer) {
  answerAllWith("{}");
  showPopup<PopupEventNewYear2020>();
  showPopup<PopupSummer>();
  step();
  EXPECT_FALSE(popup<DelegatePopup>());
}

TEST_F(SeasonsTest, TheSummerCountsPearlsAndLeadsToTheFishing) {
  setBalance(E_ITEMS::FISHING_PEARL, 37);
  enterAt(july1 + 14 * day);
  open("EVENT_SUMMER");
  picture("summer");
  EXPECT_EQ(text("PEARLS"), "37");
  open("SHORTCUT");
  EXPECT_TRUE(shows(ui::text("t_ui_event_summer_no_fishing")));
  choose("t_ui_confirm");

  // Four weeks after the first of July the fishing is on again. Its popup opens while the summer's
  // stays.
  goTo(july1 + 28 * day);
  open("SHORTCUT");
  EXPECT_TRUE(popup<PopupFishing>());
  EXPECT_TRUE(popup<PopupSummer>());
}

TEST_F(SeasonsTest, TheChristmasContestKeepsItsDays) {
  enterAt(december20);
  open("EVENT_CHRISTMAS");
  picture("scoreboard");
  open("CLOSE");
  EXPECT_FALSE(popup<PopupChrismasRecord>());

  const Json early = ask("/event/team_raid/record")["_raid_info"];
  // Eleven days after a list of 4 there are 10 entries and not 15, so the list stops growing. An
  // entry that was shown before keeps its value.
  setTime(december20 + 11 * day);
  const Json late = ask("/event/team_raid/record")["_raid_info"];
  EXPECT_EQ(early.size(), 4u);
  EXPECT_EQ(late.size(), 10u);
  EXPECT_GT(early[3]["red"].toInt(), 0);
  EXPECT_EQ(early[3]["red"].toInt(), late[3]["red"].toInt());
}

TEST_F(SeasonsTest, ATieGoesToRed) {
  // One day for blue, a tie and one day for red: counting the tie, red leads by two to one, and
  // 250 must stand to the left of 200.
  answerAllWith(R"({"_raid_info":[{"red":2,"blue":9},{"red":4,"blue":4},{"red":5,"blue":3}]})");
  showPopup<PopupChrismasRecord>();
  step();
  // The test has to stop here if a text is missing, because the next line uses both nodes.
  ASSERT_TRUE(shows("250") && shows("200"));
  EXPECT_LT(findText("250")->toWorld({}).x, findText("200")->toWorld({}).x);
}

TEST_F(SeasonsTest, ThePetsPriceOnlyReportsTheWish) {
  int wishes = 0;
  for (const std::string pet : {"chick", "hamster", "puriring", "mole", "dragon", "handsome", "hong"}) {
    auto* offer = PopupChristmasPetPrice::create(pet);
    offer->setCallbackResult([&wishes] { ++wishes; });
    offer->show();
    run(0.3f);
    picture(pet);
    // Either button closes the offer, but only the purchase of the mole calls back, so seven
    // offers make one wish.
    open(pet == "mole" ? "BUY" : "CLOSE");
    EXPECT_FALSE(popup<PopupChristmasPetPrice>());
  }
  EXPECT_EQ(wishes, 1);
}

TEST_F(SeasonsTest, TheShowcaseHasTheKnownSkinsAndLeadsToTheirShop) {
  enterAt(july1);
  // Skin 999 is the unknown one and must be left out. The manager has to load the table again, or
  // it would keep the earlier list.
  setTable(E_TABLE::EVENT_DATE, R"([{"event_idx":26,"other":"{\"info_skin\":[17,999,21]}"}])");
  EventManager::getInstance()->setLoadOriginData();
  showPopup<PopupEventSkinShop>();
  run(0.3f);
  picture("showcase");
  // If the row starts at m and is centred on a stage 750 wide, it ends at 750 - m, so the two
  // edges add up to 750. The right edge is taken at 201 in the last skin's own coordinates.
  EXPECT_FLOAT_EQ(find("SKIN_17")->toWorld({}).x + find("SKIN_21")->toWorld({201, 0}).x, 750);
  open("SKIN_SHOP");
  EXPECT_FALSE(popup<PopupEventSkinShop>());
  EXPECT_TRUE(popup<PopupCostumeSkin>());
}

}  // namespace
