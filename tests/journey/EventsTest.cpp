#include "engine/base/Clock.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "tests/journey/Balances.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

class EventsTest : public ScriptedPlayer {
 protected:
  // He is new on that day of the calendar's round, but high enough for every event.
  void beginOnDay(int day) {
    constexpr int64_t secondsPerDay = 86400, secondsPerRound = 28 * secondsPerDay;
    setTime(Clock::seconds() + secondsPerRound +
            (day - Clock::seconds() / secondsPerDay % 28) * secondsPerDay);
    playFromFirstStart();
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 1000);
    DataManager::getInstance()->saveAllData();
    // On his first day he wouldn't see them.
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [](Call& call) { call.document("visits")["first_visit"] = 1; });
    takeABreak(1);
  }
  void expectAllBalances() {
    buyEventSkins();
    expectBalancesOf(server());
    expectEventBalancesOf(server());
  }
};

TEST_F(EventsTest, OneDaysWorkPaysInEveryEventAndTheRacesRankComesAfterIt) {
  beginOnDay(11);
  // The first look into the box brings a gift of its coins by mail.
  drawLuckyBox();
  fetchMail();
  takeFreeProducts();
  greetFriends(3);
  visitPrison(1);
  visitRaid();
  claimMissions();
  ASSERT_FALSE(HasFailure());
  const int tradingCoins = EventTradingMarketManager::getInstance()->getTotalCoin();

  playBingo();
  playBoardGame();
  EXPECT_GT(EventBoardGameManager::getInstance()->getTotalCandy(), 0);
  drawLuckyBox();
  EXPECT_EQ(EventDrawLimitManager::getInstance()->getDrawTotal(), 10);
  joinCooperation();
  EXPECT_GT(Event7thManager::getInstance()->getPersonalLevel(), 0);
  visitMarket();
  EXPECT_LT(EventTradingMarketManager::getInstance()->getTotalCoin(), tradingCoins);
  betOnHorses(1);
  expectAllBalances();

  // The second half of the round has begun, and he has missed the race's closing days.
  takeABreak(3 * 24);
  EXPECT_FALSE(find("EVENT_DRAW_LIMIT") || find("EVENT_7TH"));
  fetchMail();
  playBingo();
  goFishing();
  EXPECT_GT(EventFishingManager::getInstance()->getBoardPosition(), 0);
  playBoardGame();
  betOnHorses(0);
  visitMarket();
  expectAllBalances();
  EXPECT_GT(UserInfoMoney::getInstance()->getEventRaceSkinTicket(), 0);
}

}  // namespace
