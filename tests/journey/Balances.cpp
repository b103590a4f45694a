/*
 * Gathers the amounts that the game's managers hold into a map from wallet item to count, and
 * compares them with the wallet of the same account on the server. Both public functions only fill
 * such a map and leave the comparison to expectShown. An item that isn't entered isn't compared,
 * so a new currency goes unnoticed until it is added here.
 */
#include "tests/journey/Balances.h"

#include <gtest/gtest.h>

#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/race/EventRaceManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "server/Server.h"
#include "server/base/Call.h"

namespace {

using Counts = std::map<Wallet::Item, int64_t>;

// Reads the wallet inside a server call for the account that is logged in. EXPECT instead of
// ASSERT lets one run report all the currencies that differ. An item is told by its number and its
// kind, so the message names both.
void expectShown(Server& server, const Counts& shown) {
  server.with(AccountManager::getInstance()->getUserIdx(), [&](Call& call) {
    for (const auto& [item, count] : shown)
      EXPECT_EQ(count, call.wallet().balance(item)) << "of item " << item.idx << ", kind " << item.params;
  });
}

}  // namespace

void expectBalancesOf(Server& server) {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  // Amounts from UserInfoMoney go through toInt to be comparable with the server's int64_t
  // balances; the other managers' counts are taken as they are.
  Counts shown = {{E_ITEMS::COSTUME_COIN, TovUtils::toInt(money->getCostumeCoin())},
                  {E_ITEMS::MATERIAL, TovUtils::toInt(money->getMaterial())},
                  {E_ITEMS::HONOR_POINT, TovUtils::toInt(money->getHonorPoint())},
                  {E_ITEMS::DRAGON_BALL, NewRaidManager::getInstance()->getDragonBall()},
                  {E_ITEMS::HELLTRIUM, TovUtils::toInt(money->getHelltrium())},
                  {E_ITEMS::FRIENDSHIP, TovUtils::toInt(money->getFriendship())},
                  {E_ITEMS::SUMMON_TICKET, WeaponSpiritManager::getInstance()->getSummonTicket_1()},
                  {E_ITEMS::SUMMON_TICKET_11, WeaponSpiritManager::getInstance()->getSummonTicket_11()},
                  {E_ITEMS::PET_EQUIP_BOX, PetManager::getInstance()->getEquipBoxCount()},
                  {E_ITEMS::PRISON_HEART, PrisonManager::getInstance()->getHeart()},
                  {E_ITEMS::SPIRIT_STONE, WeaponSpiritManager::getInstance()->getSpiritStonCount()},
                  {E_ITEMS::PRISON_TICKET, PrisonManager::getInstance()->getTicketCount()},
                  {E_ITEMS::ADVENTURE_TICKET, AdventureManager::getInstance()->getTicket()}};
  // The cores share one item number and differ in the kind, which is the core's own index. Cores
  // with a count of 0 are entered too, so the server must not hold any of those either.
  for (const InfoAdventureCore* core : AdventureRelicManager::getInstance()->getListInfoCore())
    shown[{E_ITEMS::ADVENTURE_CORE, core->getIdx()}] = core->getCount();
  // The draw board pays these earlier, but only the expedition, which needs the mole, asks for them.
  if (UserInfo::getInstance()->getPet(E_PLACE::NORMAL, pet::mole)) {
    shown[E_ITEMS::EXPEDITION] = TovUtils::toInt(money->getExpedition());
    shown[E_ITEMS::CAT_FOOD] = ExpeditionManager::getInstance()->getCatFood();
    shown[E_ITEMS::KRAKEN_TICKET] = ExpeditionManager::getInstance()->getKrakenTicketCount();
  }
  // Loot pieces have an item for each grade, and pieceOf finds the one that belongs to the count.
  for (const auto grade : loots::grades)
    shown[loots::pieceOf(grade)] = LootsManager::getInstance()->getLootPieceToGrade(grade);
  expectShown(server, shown);
}

void expectEventBalancesOf(Server& server) {
  const EventBoardGameManager* board = EventBoardGameManager::getInstance();
  const EventFishingManager* fishing = EventFishingManager::getInstance();
  // Ties a currency to the event that must be running for it to be compared. The counts are read
  // for all rows when the table is built, whether the event runs or not. Race coins are rounded to
  // the nearest whole number, since cutting off the fraction would make 2 of 2.999.
  const struct {
    int event;
    E_ITEMS item;
    int64_t count;
  } currencies[] = {
      {timedEvent::bingo, E_ITEMS::BINGO_TICKET, EventBingoManager::getInstance()->getBingoTicketCount()},
      {timedEvent::boardGame, E_ITEMS::BOARD_GAME_POINT, board->getTotalPoint()},
      {timedEvent::fishing, E_ITEMS::FISHING_BAIT, fishing->getBaitCount()},
      {timedEvent::horseRace, E_ITEMS::RACE_COIN, std::llround(EventRaceManager::getInstance()->getCoin())},
      {timedEvent::limitedDraw, E_ITEMS::EVENT_TICKET, EventDrawLimitManager::getInstance()->getCoin()},
      {timedEvent::tradingMarket, E_ITEMS::TRADING_COIN,
       EventTradingMarketManager::getInstance()->getTotalCoin()}};
  // These three are compared whether or not their event is running.
  Counts shown = {{E_ITEMS::BOARD_GAME_CANDY, board->getTotalCandy()},
                  {E_ITEMS::FISHING_PEARL, fishing->getPearlCount()},
                  {E_ITEMS::RACE_SKIN_TICKET, UserInfoMoney::getInstance()->getEventRaceSkinTicket()}};
  for (const auto& [event, item, count] : currencies) {
    // Without a running event the manager's figure is left out, so a difference there is no
    // failure.
    if (EventManager::getInstance()->isActivatedEvent(event)) shown[item] = count;
  }
  expectShown(server, shown);
}
