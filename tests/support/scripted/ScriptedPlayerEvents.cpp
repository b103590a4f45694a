/*
 * Takes part in the timed events by touch, from the board game to the holidays, and buys a skin
 * with what some of them pay. The event visits begin with openEvent, which says no when the icon
 * isn't on the stage, and end with backToStage. Many compare the manager's numbers from before and
 * after a touch. A touch without effect so becomes a test failure, which ends the loops through
 * HasFailure instead of repeating forever.
 */
#include "game/core/TovUtils.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/race/EventRaceManager.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/seasonal/cooperation/Popup7thInformation.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/ui/Ui.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

bool runs(int event) {
  return EventManager::getInstance()->isActivatedEvent(event);
}

// The horses' numbers, the one with the best open stats first. Speed counts twice.
std::vector<int> favourites() {
  // A multimap keeps horses with equal grades side by side, where a map would drop all but one. A
  // horse with speed 5 and two other basic stats of 3 and 4 gets 5 + 5 + 3 + 4 = 17.
  std::multimap<int, int, std::greater<>> byGrades;
  for (const InfoEventRaceHorse* horse : EventRaceManager::getInstance()->getListHorse()) {
    int grades = horse->getInfoStat(raceStat::speed)->getGrade();
    for (const InfoEventRaceStat* stat : horse->getListBasicStat()) grades += stat->getGrade();
    byGrades.emplace(grades, horse->getIdx());
  }
  std::vector<int> horses;
  for (const auto& [grades, horse] : byGrades) horses.push_back(horse);
  return horses;
}

// What he has of the events' currencies that buy skins; 0 of all others.
int prizesHeld(E_ITEMS item) {
  // The 0 lets buyEventSkins pass over an offer priced in any other currency, as it can't cover a
  // price of 1 or more.
  if (item == E_ITEMS::BOARD_GAME_CANDY) return EventBoardGameManager::getInstance()->getTotalCandy();
  if (item == E_ITEMS::FISHING_PEARL) return EventFishingManager::getInstance()->getPearlCount();
  return item == E_ITEMS::RACE_SKIN_TICKET ? UserInfoMoney::getInstance()->getEventRaceSkinTicket() : 0;
}

// For the market's own coins, and no skin: that would take all that a round pays.
bool isWorthBuying(const InfoEventTradingItem& offer) {
  // The last condition matters for offers of type "All", which could otherwise let a premium skin
  // through.
  return !offer.isSoldOut() && offer.getPrice()->getIdx() == static_cast<int>(E_ITEMS::TRADING_COIN) &&
         (offer.getItem()->getIdx() == static_cast<int>(E_ITEMS::GEM) ||
          offer.getItem()->getIdx() == static_cast<int>(E_ITEMS::COSTUME_COIN) || offer.getType() == "All") &&
         offer.getItem()->getIdx() != static_cast<int>(E_ITEMS::PREMIUM_SKIN);
}

}  // namespace

bool ScriptedPlayer::openEvent(const std::string& icon) {
  if (HasFailure() || !find(icon) || !find(icon)->isShown()) return false;
  touchAndWait(icon);
  return !HasFailure();
}

void ScriptedPlayer::watchVideo(const std::string& button) {
  constexpr int mostSeconds = 60;
  for (int seconds = 0; TovRewardAdsManager::isWaiting(); ++seconds) {
    // An ASSERT returns from this method alone, so the caller goes on until it asks HasFailure
    // itself.
    ASSERT_LT(seconds, mostSeconds) << "The pause between two videos doesn't end";
    pass(1);
  }
  touchAndWait(button);
  waitForScreen();
}

// --- The two boards -----------------------------------------------------------------------------

void ScriptedPlayer::playBoardGame() {
  if (!openEvent("EVENT_BOARD")) return;
  const EventBoardGameManager& game = *EventBoardGameManager::getInstance();
  while (runs(timedEvent::boardGame) && game.getAdsNow() < game.getAdsMax() && !HasFailure()) {
    const int watched = game.getAdsNow();
    watchVideo("BOARD_VIDEO");
    EXPECT_GT(game.getAdsNow(), watched) << "The video pays no die";
  }
  // The quests may pay more dice.
  while (runs(timedEvent::boardGame) && game.getTotalPoint() > 0 && !HasFailure())
    throwDice([&] { return game.getTotalPoint() > 0; });
  backToStage();
}

void ScriptedPlayer::goFishing() {
  if (!openEvent("EVENT_FISHING")) return;
  const EventFishingManager& game = *EventFishingManager::getInstance();
  const DelegatePopup* pond = topPopup();
  // He buys all the bait left for sale or none: 5 at 200 coins each need 1000 spare coins.
  if (const int bait = game.getBaitBuyRemaining();
      bait > 0 && bait * game.getBaitBuyPrice() <= spareCoins()) {
    // One less than one is all.
    touchInTurn({"BUY_BAIT", "STEP_-1", "CHARGE"});
    answer("t_ui_confirm");
    EXPECT_EQ(game.getBaitBuyRemaining(), 0) << "He gets no bait";
  }
  while (game.getBaitCount() > 0 && !HasFailure()) {
    const int points = game.getPointCount();
    // With 23 baits he casts 10, 10, 1, 1 and 1.
    touchAndWait(game.getBaitCount() >= 10 ? "CAST_10" : "CAST_1");
    EXPECT_GT(game.getPointCount(), points) << "He catches nothing";
    backTo(pond);
  }
  // The board is opened even when the points don't pay for a single throw; the loop in throwDice
  // then does nothing and the board is closed again.
  throwDice([&] { return game.getPointCount() >= game.getBoardDicePrice(); });
  backToStage();
}

// The two events pay in different ways, so the caller hands in the question whether another throw
// is paid for. It is asked anew before each throw, and the limit of 100 throws fails the test if
// the answer never turns to no.
void ScriptedPlayer::throwDice(const std::function<bool()>& canPay) {
  constexpr int mostThrows = 100, mostSeconds = 10;
  const DelegatePopup* event = topPopup();
  touchAndWait("TO_BOARD");
  for (int throws = 0; canPay() && !HasFailure(); ++throws) {
    ASSERT_LT(throws, mostThrows) << "The dice never run out";
    touchAndWait("THROW");
    // A box takes its time to open.
    for (int seconds = 0; buttonsCalled("CONFIRM").empty() && seconds < mostSeconds; ++seconds) pass(1);
    touchAndWait("CONFIRM");
  }
  touchAndWait("CLOSE");
  backTo(event);
}

// --- The horse race -----------------------------------------------------------------------------

void ScriptedPlayer::betOnHorses(int mostRaces) {
  if (!openEvent("EVENT_RACE")) return;
  const EventRaceManager& race = *EventRaceManager::getInstance();
  touchAndWait("RACE_GO");
  if (find("RACE_SEASON_OK")) touchAndWait("RACE_SEASON_OK");
  // The rules open by themselves the first time.
  if (find("PREV")) touchAndWait("CLOSE");
  // The number is settled before the first race: 3 tickets and a limit of 5 make 3 races.
  for (int races = std::min(mostRaces, race.getTicket()); races > 0 && !HasFailure(); --races) runRace();
  touchAndWait("RACE_BACK");
  backToStage();
}

// The same on each of the two favourites, since the horse with the largest bet gets nervous.
void ScriptedPlayer::placeBets() {
  constexpr int smallestStep = 100, largestStep = 100000, mostPresses = 9;
  // With 26000 coins the share is 5200, the step falls from 100000 to 1000, and 5 presses bet 5000
  // on each horse.
  const double share = EventRaceManager::getInstance()->getCoin() / 5;
  int step = largestStep;
  while (step > smallestStep && step > share) step /= 10;
  // At least one press is made, even if the share is below the smallest step of 100. At the
  // largest step, 9 presses cap the bet at 900000.
  const int presses = static_cast<int>(std::clamp<double>(share / step, 1, mostPresses));
  const std::vector<int> horses = favourites();
  // The first horse's sheet is open already, and a second touch would close it.
  touch("HORSE_CLOSE");
  // at() throws when fewer than two horses are listed, where [] would read past the end.
  for (const int horse : {horses.at(0), horses.at(1)}) {
    touch(numbered("HORSE_", horse));
    for (int pressed = 0; pressed < presses; ++pressed) touch(numbered("BET_", step));
    touchAndWait("BET_SEND");
  }
}

void ScriptedPlayer::runRace() {
  constexpr int mostSeconds = 60;
  const int tickets = EventRaceManager::getInstance()->getTicket();
  const DelegatePopup* track = topPopup();
  watchVideo("RACE_DOUBLE");
  placeBets();
  touchAndWait("RACE_START");
  for (int seconds = 0; !find("RACE_RESULT_OK") && !HasFailure(); ++seconds) {
    ASSERT_LT(seconds, mostSeconds) << "The race doesn't end";
    pass(1);
  }
  touchAndWait("RACE_RESULT_OK");
  backTo(track);
  EXPECT_EQ(EventRaceManager::getInstance()->getTicket(), tickets - 1);
}

// --- What the daily missions pay for ------------------------------------------------------------

void ScriptedPlayer::drawLuckyBox() {
  if (!openEvent("EVENT_DRAW_LIMIT")) return;
  const EventDrawLimitManager& draw = *EventDrawLimitManager::getInstance();
  const DelegatePopup* box = topPopup();
  // Ten at once bring an eleventh prize.
  for (int coins; (coins = draw.getCoin()) >= 10 && !HasFailure(); backTo(box)) {
    touchAndWait("DRAW_10");
    answer("t_ui_confirm");
    // The loop reads the coins anew before each draw, so this compares with the current draw
    // alone. Fewer than ten coins stay unspent.
    EXPECT_LT(draw.getCoin(), coins) << "He can't draw";
  }
  // The comma reads the level first and lets only the second part decide, so a level of 0 doesn't
  // end the loop.
  for (int level; level = draw.getDrawBonusIdx(), draw.isBonusClaimable() && !HasFailure();) {
    touchAndWait("DRAW_BONUS");
    EXPECT_GT(draw.getDrawBonusIdx(), level) << "He gets no bonus";
  }
  backToStage();
}

void ScriptedPlayer::joinCooperation() {
  if (!openEvent("EVENT_7TH")) return;
  if (dynamic_cast<Popup7thInformation*>(topPopup())) return backToStage();
  const Event7thManager& event = *Event7thManager::getInstance();
  claimAll("CLAIM_PERSONAL");
  // The return type is spelled out, as the pointer and nullptr would give the lambda two different
  // ones. It gives the first claimable level, so getting the same one after a claim means that the
  // claim did nothing.
  const auto claimable = [&]() -> const InfoEvent7th* {
    for (const InfoEvent7th* level : event.getListCoopInfo()) {
      if (event.isCoopClaimable(*level)) return level;
    }
    return nullptr;
  };
  for (const InfoEvent7th* level; (level = claimable()) && !HasFailure();) {
    touchAndWait(numbered("CLAIM_", level->getType()));
    EXPECT_NE(claimable(), level) << "He gets no shared reward";
  }
  backToStage();
}

// He saves for the offers in the order in which they stand.
void ScriptedPlayer::visitMarket() {
  if (!openEvent("EVENT_DRAW_TRADING")) return;
  const EventTradingMarketManager& market = *EventTradingMarketManager::getInstance();
  for (const InfoEventTradingItem* offer : market.getListInfoEventTradingItem()) {
    while (isWorthBuying(*offer) && !HasFailure()) {
      const int coins = market.getTotalCoin();
      // Too few coins for a wanted offer end the whole visit: with 30 coins and an offer at 50 he
      // leaves, though a later one might cost 20. So the savings aren't spent on what stands
      // further down.
      if (coins < TovUtils::toInt(offer->getPrice()->getCount())) return backToStage();
      touchAndWait(scrollToRow(numbered("OFFER_", offer->getIdx())));
      answer("t_ui_buy");
      EXPECT_LT(market.getTotalCoin(), coins) << "He can't buy offer " << offer->getIdx();
    }
  }
  backToStage();
}

void ScriptedPlayer::lookAtHolidays() {
  for (const char* icon : {"EVENT_CHRISTMAS", "EVENT_NEWYEAR", "EVENT_SUMMER"}) {
    if (openEvent(icon)) backToStage();
  }
}

// --- Skins --------------------------------------------------------------------------------------

void ScriptedPlayer::buyEventSkins() {
  touchAndWait("COSTUME");
  touchAndWait(findText(ui::text("t_ui_costume_skin")));
  touchAndWait("SKIN_SHOP");
  const CostumeSkinManager& skins = *CostumeSkinManager::getInstance();
  // He buys at most one skin in a visit, the first in the shop's order that he lacks and can pay
  // for.
  for (const InfoCostumeSkinShop* offer : skins.getListCostumeSkinShop()) {
    const InfoItems* price = offer->getBuyItem();
    const int skin = offer->getSkinIdx();
    if (!price || skins.isCostumeSkinBuy(skin) ||
        prizesHeld(static_cast<E_ITEMS>(price->getIdx())) < TovUtils::toInt(price->getCount()))
      continue;
    touchAndWait(scrollToRow(numbered("OFFER_", offer->getIdx())));
    touchAndWait("BUY_ITEM");
    EXPECT_TRUE(skins.isCostumeSkinBuy(skin)) << "He can't buy skin " << skin;
    break;
  }
  backToStage();
}
