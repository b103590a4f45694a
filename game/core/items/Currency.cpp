/*
 * Builds a table of function pointers, so that a balance can be read, granted or overwritten
 * without a branch for each item: Currency::of finds the row, and the caller runs one of its
 * functions. The templates make these functions at compile time from a manager's getter and
 * setter; those written out by hand need `params`, a fixed argument or more than one call. The
 * balances themselves stay in the managers. An add is handed a gain and a set a total, which is
 * why a row may hold two different functions for the same balance.
 */
#include "game/core/items/Currency.h"

#include <type_traits>

#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/E_REFRESH.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using Count = const std::string&;
using Money = UserInfoMoney;
using Spirits = WeaponSpiritManager;
using BoardGame = EventBoardGameManager;

// --- Columns made of a manager's getter and setter ----------------------------------------------

template <class Manager, class Member>
Manager& owner(Member Manager::*) {
  // The argument serves for its type alone: the class in the member pointer tells whose instance
  // to fetch, so a row needn't name the manager a second time. For a member inherited from a base
  // class, that class would be the base.
  return *Manager::getInstance();
}

// Fits getters that return a number as well as those that return digits. The branch has to be `if
// constexpr`, since a number has no empty() and the unused half must not be compiled for it. The
// unnamed int is there to match Currency::Read.
template <auto getter>
std::string readBy(int) {
  const auto count = (owner(getter).*getter)();
  if constexpr (std::is_arithmetic_v<decltype(count)>) {
    return std::to_string(count);
  } else {
    // The server hasn't named this balance yet.
    return count.empty() ? "0" : count;
  }
}

// Most managers only keep their balance, while a bar may show it.
void redrawBars() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

// Hands the digits on as text, so a balance too long for an int is not cut down here. Unlike
// setBy, it asks for no redraw.
template <auto setter>
void setDigitsBy(Count count, int) {
  (owner(setter).*setter)(count);
}

// Overwrites the balance when the setter does, so the same total can arrive twice without counting
// twice. The count passes through an int on its way.
template <auto setter>
void setBy(Count count, int) {
  (owner(setter).*setter)(TovUtils::toInt(count));
  redrawBars();
}

// Needs a setter that overwrites, because the sum is already made here: 5 owned and a reward of 3
// write 8. A setter that adds would turn that into 13, and belongs with earnBy.
template <auto getter, auto setter>
void addBy(Count count, int) {
  (owner(setter).*setter)(cappedSum((owner(getter).*getter)(), TovUtils::toInt(count)));
  redrawBars();
}

// The setters of the purse add to what is there, and save.
template <auto adder>
void earnBy(Count count, int) {
  (owner(adder).*adder)(TovUtils::toInt(count), true);
}

// The parameter's type is spelled out instead of `auto`, so that even an overloaded setter
// resolves to the one that takes digits and a flag. The count stays text all the way.
template <void (Money::*adder)(Count, bool)>
void earnKeysBy(Count count, int) {
  (owner(adder).*adder)(count, true);
}

// Like earnKeysBy it passes the digits on unparsed, but to setters that take two flags.
template <auto adder>
void earnGoldBy(Count count, int) {
  (owner(adder).*adder)(count, true, true);
}

// --- Columns with rules of their own ------------------------------------------------------------

void addStoneStorage(Count count, int) {
  auto* user = UserInfo::getInstance();
  // This setter is given the new total, not the gain, so the sum is made first.
  user->setEnchantStoneStorage(cappedSum(user->getEnchantStoneStorage(), TovUtils::toInt(count)), true);
}

void addKeyBoosters(Count count, int) {
  // The count goes in as it is; no sum with the time that is left is made here.
  UserInfo::getInstance()->setBuffTime(buff::keyBooster, TovUtils::toInt(count), true);
}

// `params` is the monster's number here, which lets a single row serve the souls of different
// monsters.
void addSouls(Count count, int monster) {
  UserInfo::getInstance()->addMonsterSoul(monster, TovUtils::toInt(count), true);
}

void addTradingCoins(Count count, int kind) {
  using Market = EventTradingMarketManager;
  // Coins of another kind share the item number but change neither sum.
  if (kind != 1) return;
  // A reward raises today's sum and the total alike. The set column of this row takes over the
  // total alone, so a balance from the server leaves today's sum as it was.
  addBy<&Market::getTodayCoin, &Market::setTodayCoin>(count, kind);
  addBy<&Market::getTotalCoin, &Market::setTotalCoin>(count, kind);
}

// The event tickets are the coins of the limited draw.
void setDrawCoins(Count count, int kind) {
  // Two managers hold this count, and both have to be written or they would disagree. The purse
  // takes the digits, the draw an int.
  setDigitsBy<&Money::setEventTicket>(count, kind);
  setBy<&EventDrawLimitManager::setCoin>(count, kind);
}

std::string readCores(int kind) {
  const InfoAdventureCore* core = AdventureRelicManager::getInstance()->getInfoCore(kind);
  // A core that the manager doesn't know reads as 0, so the caller needs no check.
  return std::to_string(core ? core->getCount() : 0);
}

template <E_LOOT_PIECE_GRADE grade>
void setLootPieces(Count count, int) {
  // The grade is fixed by the table row and not taken from `params`, since the pieces of each
  // grade have an item number of their own.
  LootsManager::getInstance()->setLootPieces(grade, TovUtils::toInt(count));
}

void setCores(Count count, int kind) {
  InfoAdventureCore* core = AdventureRelicManager::getInstance()->getInfoCore(kind);
  // `kind` picks the core, and one that the manager doesn't know is skipped without a redraw.
  if (!core) return;
  // Overwrites the count, which is why the table can use this function for both add and set.
  core->setCount(TovUtils::toInt(count));
  // One that he has used up stays known.
  if (core->getCount() > 0) core->setIsActice(true);
  redrawBars();
}

// --- The table: item, read, add, set ------------------------------------------------------------

constexpr Currency currencies[] = {
    // The device keeps these.
    {E_ITEMS::GOLD, readBy<&Money::getGold>, earnGoldBy<&Money::setGold>},
    {E_ITEMS::KEY, readBy<&Money::getKey>, earnKeysBy<&Money::setKey>},
    {E_ITEMS::GEM, readBy<&Money::getGem>, earnBy<&Money::setGem>},
    {E_ITEMS::POINT, readBy<&Money::getPoint>, earnBy<&Money::setPoint>},
    {E_ITEMS::CUBE, readBy<&Money::getCube>, earnBy<&Money::setCube>},
    {E_ITEMS::DEVIL_KEY, readBy<&Money::getDevilKey>, earnKeysBy<&Money::setDevilKey>},
    {E_ITEMS::DEVIL_GOLD, readBy<&Money::getDevilGold>, earnGoldBy<&Money::setDevilGold>},
    {E_ITEMS::COSTUME_COUPON, readBy<&Money::getCostumeCoupon>,
     addBy<&Money::getCostumeCoupon, &Money::setCostumeCoupon>},
    {E_ITEMS::STONE_STORAGE, nullptr, addStoneStorage},
    {E_ITEMS::KEY_BUFF, nullptr, addKeyBoosters},
    {E_ITEMS::MONSTER_SOUL, nullptr, addSouls},
    {E_ITEMS::MONSTER_SOUL_PIECE, readBy<&Money::getMonsterSoulPiece>, setBy<&Money::setMonsterSoulPiece>},

    // The server keeps these, and names their balances in "_items".
    {E_ITEMS::COSTUME_COIN, readBy<&Money::getCostumeCoin>, nullptr, setDigitsBy<&Money::setCostumeCoin>},
    {E_ITEMS::MATERIAL, readBy<&Money::getMaterial>, nullptr, setDigitsBy<&Money::setMaterial>},
    {E_ITEMS::HONOR_POINT, readBy<&Money::getHonorPoint>, nullptr, setDigitsBy<&Money::setHonorPoint>},
    {E_ITEMS::EXPEDITION, readBy<&Money::getExpedition>, nullptr, setDigitsBy<&Money::setExpedition>},
    {E_ITEMS::FRIENDSHIP, readBy<&Money::getFriendship>, nullptr, setDigitsBy<&Money::setFriendship>},
    {E_ITEMS::HELLTRIUM, readBy<&Money::getHelltrium>, nullptr, setDigitsBy<&Money::setHelltrium>},
    {E_ITEMS::EVENT_TICKET, nullptr, nullptr, setDrawCoins},
    {E_ITEMS::RACE_SKIN_TICKET, readBy<&Money::getEventRaceSkinTicket>, nullptr,
     setBy<&Money::setEventRaceSkinTicket>},
    {E_ITEMS::PRISON_HEART, readBy<&PrisonManager::getHeart>, nullptr, setBy<&PrisonManager::setHeart>},
    {E_ITEMS::PRISON_TICKET, nullptr, nullptr, setBy<&PrisonManager::setTicketCount>},
    {E_ITEMS::PET_EQUIP_BOX, nullptr, nullptr, setBy<&PetManager::setEquipBoxCount>},
    {E_ITEMS::PET_EQUIP_SPECIAL_BOX, nullptr, nullptr, setBy<&PetManager::setEquipBoxSpecialCount>},
    {E_ITEMS::SPIRIT_STONE, readBy<&Spirits::getSpiritStonCount>, nullptr,
     setBy<&Spirits::setSpiritStonCount>},
    {E_ITEMS::BOARD_GAME_CANDY, readBy<&BoardGame::getTotalCandy>, nullptr, setBy<&BoardGame::setTotalCandy>},
    {E_ITEMS::BOARD_GAME_POINT, readBy<&BoardGame::getTotalPoint>, nullptr, setBy<&BoardGame::setTotalPoint>},
    {E_ITEMS::FISHING_PEARL, readBy<&EventFishingManager::getPearlCount>, nullptr,
     setBy<&EventFishingManager::setPearlCount>},
    {E_ITEMS::FISHING_BAIT, readBy<&EventFishingManager::getBaitCount>, nullptr,
     setBy<&EventFishingManager::setBaitCount>},
    {E_ITEMS::CAT_FOOD, readBy<&ExpeditionManager::getCatFood>, nullptr,
     setBy<&ExpeditionManager::setCatFood>},
    {E_ITEMS::KRAKEN_TICKET, nullptr, nullptr, setBy<&ExpeditionManager::setKrakenTicketCount>},
    {loots::pieceOf(LOOT_COMMON), nullptr, nullptr, setLootPieces<LOOT_COMMON>},
    {loots::pieceOf(LOOT_RARE), nullptr, nullptr, setLootPieces<LOOT_RARE>},
    {loots::pieceOf(LOOT_SPECIAL), nullptr, nullptr, setLootPieces<LOOT_SPECIAL>},
    {loots::pieceOf(LOOT_LEGEND), nullptr, nullptr, setLootPieces<LOOT_LEGEND>},

    // The device grants these, and the next balance overwrites them.
    {E_ITEMS::DRAGON_BALL, readBy<&NewRaidManager::getDragonBall>,
     addBy<&NewRaidManager::getDragonBall, &NewRaidManager::setDragonBall>,
     setBy<&NewRaidManager::setDragonBall>},
    {E_ITEMS::SUMMON_TICKET, readBy<&Spirits::getSummonTicket_1>,
     addBy<&Spirits::getSummonTicket_1, &Spirits::setSummonTicket_1>, setBy<&Spirits::setSummonTicket_1>},
    {E_ITEMS::SUMMON_TICKET_11, readBy<&Spirits::getSummonTicket_11>,
     addBy<&Spirits::getSummonTicket_11, &Spirits::setSummonTicket_11>, setBy<&Spirits::setSummonTicket_11>},
    {E_ITEMS::TRADING_COIN, readBy<&EventTradingMarketManager::getTotalCoin>, addTradingCoins,
     setBy<&EventTradingMarketManager::setTotalCoin>},
    {E_ITEMS::ADVENTURE_TICKET, readBy<&AdventureManager::getTicket>,
     addBy<&AdventureManager::getTicket, &AdventureManager::setTicket>, setBy<&AdventureManager::setTicket>},

    // A reward of these sets the count. It names the gain, for the player to see, and "_items" has the
    // balance.
    {E_ITEMS::BINGO_TICKET, nullptr, setBy<&EventBingoManager::setBingoTicketCount>,
     setBy<&EventBingoManager::setBingoTicketCount>},
    {E_ITEMS::ADVENTURE_CORE, readCores, setCores, setCores},
};

}  // namespace

const Currency* Currency::of(E_ITEMS item) {
  // The first match wins, so a second row for the same item would never be reached. The pointer
  // leads into a constant table and stays valid as long as the program runs. Its functions have to
  // be checked one by one before a call: GOLD has no set, and EVENT_TICKET has neither read nor
  // add.
  for (const Currency& currency : currencies) {
    if (currency.item == item) return &currency;
  }
  return nullptr;
}
