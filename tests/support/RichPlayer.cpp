/*
 * Builds a player who has got far, by writing straight into the game's singletons and into the
 * server's documents instead of playing for it. A test calls reachTheGuild first, then beRich, and
 * beComplete after that if it needs more. beRich and beComplete do their lasting work once and
 * hand the rest to betweenSpells, which repeats it whenever he is back on the stage. betweenSpells
 * holds one step, so the later call replaces the earlier, and spendAll puts an empty step there.
 * The game's own money and the server's wallet are separate, so both are filled and both are
 * emptied.
 */
#include "tests/support/RichPlayer.h"

#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/CostumeManager.h"
#include "game/expedition/loots/LootGrades.h"
#include "game/growth/weapons/Weapons.h"
#include "game/pets/PetBoxes.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonRules.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/save/DataManager.h"
#include "game/seasonal/cooperation/CooperationRules.h"
#include "game/social/chat/E_CHAT_TYPE.h"
#include "server/prison/Prison.h"
#include "server/seasonal/Cooperation.h"
#include "server/shop/DungeonPass.h"
#include "server/social/People.h"
#include "server/social/Rankings.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Progress.h"

namespace {

// Levels, weapons and artifacts are written for this place; only climbAgain also sets a floor in
// the other one.
constexpr E_PLACE place = E_PLACE::NORMAL;

// Serves as an amount of money, of minerals, of points and as a score alike.
constexpr int plenty = 50'000;

// Or empties it of the same.
void fillWallet(Call& call, bool isFull = true) {
  // Sets the balance rather than adding to it, so filling again after a spell brings each item
  // back to the same count, and the same lists serve for emptying with 0.
  const auto fill = [&](int count, std::initializer_list<Wallet::Item> items) {
    for (const Wallet::Item item : items) call.wallet().setBalance(item, isFull ? count : 0);
  };
  fill(plenty, {E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL, E_ITEMS::HONOR_POINT, E_ITEMS::HELLTRIUM,
                E_ITEMS::FRIENDSHIP});
  fill(5000, {E_ITEMS::DRAGON_BALL, E_ITEMS::SPIRIT_STONE, E_ITEMS::TRADING_COIN, E_ITEMS::BOARD_GAME_CANDY,
              E_ITEMS::FISHING_PEARL, E_ITEMS::EXPEDITION});
  fill(100, {E_ITEMS::PRISON_HEART, E_ITEMS::PRISON_TICKET, E_ITEMS::ADVENTURE_TICKET, E_ITEMS::PET_EQUIP_BOX,
             E_ITEMS::CAT_FOOD, E_ITEMS::KRAKEN_TICKET, E_ITEMS::EVENT_TICKET, E_ITEMS::BINGO_TICKET,
             E_ITEMS::BOARD_GAME_POINT, E_ITEMS::FISHING_BAIT, E_ITEMS::RACE_SKIN_TICKET});
  for (const auto grade : loots::grades) fill(100, {loots::pieceOf(grade)});
  for (const E_ITEMS kind : {E_ITEMS::LOOT, E_ITEMS::WEAPON_SPIRIT}) {
    // Both kinds are numbered, and each number has a balance of its own: 24 of loot and 24 of
    // weapon spirits, 20 pieces each.
    for (int number = 1; number <= 24; ++number) fill(20, {{kind, number}});
  }
  // These points are not an item of the wallet, so they are set apart from the lists above.
  prison::giftPoints(call) = isFull ? 1000 : 0;
  // Both ends belong to the range, so the core of friends is filled too.
  for (int core = cores::firstArea; core <= cores::friends; ++core)
    fill(3000, {{E_ITEMS::ADVENTURE_CORE, core}});
}

}  // namespace

// The table is built at the first call and then shared, so the reference stays good for the whole
// run. In an entry the inner braces hold the buttons in the order of pressing, and the value after
// them is the timed event. Without one it stays 0, as for "prison". Two ways may share an event:
// "fishing" and "lagoon" both start from EVENT_FISHING and part at the second button.
const std::map<std::string, RichPlayer::Way>& RichPlayer::ways() {
  static const std::map<std::string, Way> all = {
      {"prison", {{"DUNGEON_INPUT", "DUNGEON_2"}}},
      {"guild", {{"DUNGEON_INPUT", "DUNGEON_6"}}},
      {"party", {{"DUNGEON_INPUT", "DUNGEON_6", "SLOT_1", "PARTY_PLATE"}}},
      {"relics", {{"DUNGEON_INPUT", "DUNGEON_6", "RELICS"}}},
      {"mail", {{"MENU", "t_ui_menu_present"}}},
      {"friends", {{"MENU", "t_ui_menu_friend"}}},
      {"book", {{"MENU", "t_ui_menu_tamrindex"}}},
      {"chat", {{"CHAT"}}},
      {"ranking", {{"RANKING"}}},
      {"shop", {{"CASH"}}},
      {"spirits", {{"EQUIP", "SPIRIT"}}},
      {"summons", {{"EQUIP", "SPIRIT", "SPIRIT_SHOP", "SUMMON_11"}}},
      {"costumes", {{"COSTUME"}}},
      {"missions", {{"DAILY_MISSION"}}},
      {"devil", {{"DUNGEON_INPUT", "DUNGEON_4"}}},
      {"darkness", {{"PRESTIGE", "REVIVE_0", "YES"}}},
      {"jump", {{"TIME_TRAVEL"}}},
      {"revival", {{"ITEM_REVIVE", "REVIVE_0", "YES"}}},
      {"weapons", {{"EQUIP", "LEVEL_MAX", "MAKE"}}},
      {"ascension", {{"ARTIFACT", "TAB_CHAINS", "BUY_INFINITE", "BUY_INFINITE_ARTIFACT"}}},
      {"artifacts", {{"ARTIFACT"}}},
      {"calculator", {{"ARTIFACT", "CALCULATOR"}}},
      {"infinite", {{"ARTIFACT", "TAB_INFINITE", "CALCULATOR"}}},
      {"reinforcing", {{"ARTIFACT", "TAB_REINFORCE", "REINFORCE", "CALCULATOR"}}},
      {"buffs", {{"EQUIP", "SPIRIT", "SPIRIT_1", "PREV", "SPIRIT_BUFF"}}},
      {"pass", {{"CASH3", "FREE", "PUR"}}},
      {"legends", {{"COSTUME", "EXPAND_TOGGLE"}}},
      {"goals", {{"DAILY_MISSION", "TAB_SPECIAL_MISSIONS", "MISSION_CLAIM"}}},
      {"offers", {{"Recommend_Costume"}}},
      {"tasks", {{"DAILY_MISSION", "TAB_SPECIAL_MISSIONS", "MISSION_GO"}}},
      {"quests", {{"QUEST", "UPGRADE"}}},
      {"gear", {{"PET", "PET_EQUIP"}}},
      {"expedition", {{"DUNGEON_INPUT", "DUNGEON_5"}}},
      {"cat", {{"DUNGEON_INPUT", "DUNGEON_5", "CAT"}}},
      {"raid", {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_ATTACK"}}},
      {"lair", {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP"}}},
      {"tiers", {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_RANKING"}}},
      {"slots", {{"DUNGEON_INPUT", "DUNGEON_5", "DRAW"}}},
      {"flights",
       {{"DUNGEON_INPUT", "DUNGEON_5", "COLLECT", "COMPASS", "OWN_PET", "PICK_PET_1", "PICK_PET_2",
         "PICK_PET_3", "START", "AD"}}},
      {"kraken", {{"DUNGEON_INPUT", "DUNGEON_5", "KRAKEN_TICKET"}}},
      {"loots", {{"MENU", "t_ui_menu_tamrindex", "BOOK_TAB_3"}}},
      {"souls", {{"MENU", "t_ui_menu_tamrindex", "BOOK_TAB_2"}}},
      {"board", {{"EVENT_BOARD", "TO_BOARD", "THROW"}, timedEvent::boardGame}},
      {"fishing", {{"EVENT_FISHING", "CAST_10"}, timedEvent::fishing}},
      {"lagoon", {{"EVENT_FISHING", "TO_BOARD", "THROW"}, timedEvent::fishing}},
      {"race", {{"EVENT_RACE", "RACE_GO"}, timedEvent::horseRace}},
      {"bets",
       {{"EVENT_RACE", "RACE_GO", "HORSE_1", "BET_MAX", "BET_SEND", "RACE_START"}, timedEvent::horseRace}},
      {"podium", {{"EVENT_RACE", "RACE_GO"}, timedEvent::horseRaceOver}},
      {"bingo", {{"EVENT_BINGO"}, timedEvent::bingo}},
      {"lucky", {{"EVENT_DRAW_LIMIT", "DRAW_BONUS", "DRAW_10"}, timedEvent::limitedDraw}},
      {"cooperation", {{"EVENT_7TH", "CLAIM_PERSONAL"}, timedEvent::cooperation}},
      {"market", {{"EVENT_DRAW_TRADING"}, timedEvent::tradingMarket}},
      {"christmas", {{"EVENT_CHRISTMAS"}, timedEvent::christmas}},
      {"newyear", {{"EVENT_NEWYEAR"}, timedEvent::newYear}},
      {"summer", {{"EVENT_SUMMER"}, timedEvent::summer}},
      {"town", {{"t_ui_town"}}},
      {"mine", {{"t_ui_mine"}}},
      {"home", {{"t_ui_myhome_name"}}},
      {"items", {{"t_ui_item"}}},
      {"gift", {{"MENU", "t_ui_menu_attend"}}},
      {"calendar", {{"t_ui_season_attendent"}}},
  };
  return all;
}

// The first start has to come before the rest, since the floor and the weapon are written into the
// player that it leaves behind.
void RichPlayer::reachTheGuild() {
  playFromFirstStart();
  give::veteranOnFloor(130);
  UserInfo::getInstance()->setEquip(place, 76, true);
}

// Works on the player that is signed in now, on his game and on the server. Calling it after
// beComplete would put the smaller help back in place of the larger one.
void RichPlayer::beRich() {
  constexpr int floorOfDevilDomain = 10'000;
  UserInfo* user = UserInfo::getInstance();
  // This is the highest floor he has reached, not the one he stands on; climbAgain sets the
  // latter.
  user->setHighFloor(place, floorOfDevilDomain);
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) user->setPetLevel(place, pet, 1, true);
  // The count is added to what he has, which is why spendAll passes the negative of the present
  // count.
  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) user->setMineMineralCount(mineral, plenty, true);
  user->setArtifactLevel(place, artifact::prisonWeapon, 100, true);
  // The number of souls grows with the monster: 10 for the first, 1000 for the hundredth.
  for (int monster = 1; monster <= 100; ++monster) user->setMonsterSoul(monster, 10 * monster, true);
  UserInfoMoney::getInstance()->setGem(plenty, true);
  UserInfoMoney::getInstance()->setPoint(plenty, true);
  UserInfoMoney::getInstance()->setMonsterSoulPiece(plenty);
  // Exactly the number at the threshold, taken from the rules so that it follows when they change.
  // The count of prison runs below is done likewise.
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, prisonRules::killsToOpenHell);
  user->setPetBafometzHave(true);
  give::finishedGuildTutorial();
  give::guildLevel(server(), 20);
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_COUNT, cooperation::prisonRunsNeeded);
  // The index is read once and kept in the step, so later calls help this same player.
  const auto help = [this, me = AccountManager::getInstance()->getUserIdx()] { helpOnServer(me); };
  // The first help is given here, because betweenSpells would not call it before a spell of play
  // is over.
  help();
  betweenSpells(help);
}

// Takes back money, minerals and wallet, while levels, pets, artifacts and costumes stay. The
// setters that take a number add it, so each gets the negative of what is there: with 300 gems it
// passes -300 and leaves 0. Gold and keys are kept as text of any length and have calls of their
// own for this.
void RichPlayer::spendAll() {
  UserInfo* user = UserInfo::getInstance();
  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral)
    user->setMineMineralCount(mineral, -user->getMineMineralCount(mineral), true);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setGem(-money->getGem(), true);
  money->setPoint(-money->getPoint(), true);
  money->setCube(-money->getCube(), true);
  money->setMonsterSoulPiece(-money->getMonsterSoulPiece());
  money->setGoldZero(true);
  money->setKeyZero();
  server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) { fillWallet(call, false); });
  // Without this the step of beRich or beComplete would fill the wallet again after the next
  // spell.
  betweenSpells([] {});
}

// Meant to follow beRich, whose floors, pets and gems it does not set itself. Its own step
// contains helpOnServer, so nothing is lost when it replaces the step of beRich.
void RichPlayer::beComplete() {
  const GameData* data = GameData::getInstance();
  UserInfo* user = UserInfo::getInstance();
  constexpr E_ARTIFACT lastOfChains = 88;
  for (E_ARTIFACT artifact = 1; artifact <= lastOfChains; ++artifact) {
    // The special ones are left as they are; the others up to 88 get their highest level and one
    // reinforcement.
    if (data->IsArtifactTypeSpecial(artifact)) continue;
    user->setArtifactLevel(place, artifact, data->GetArtifactMaxLevel(artifact), true);
    user->setArtifactReinforce(place, artifact, 1, true);
  }
  auto* costumes = CostumeManager::getInstance();
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::JEWEL; ++part) {
    // Stops before the first legend, so legends are not given.
    for (E_COSTUME_IDX number = 1; number < CostumeManager::legend; ++number)
      costumes->setExist(part, number, 1);
  }
  // Climbing and server help are repeated together, as a revival or a purchase during a spell may
  // have used up either.
  const auto help = [this, me = AccountManager::getInstance()->getUserIdx()] {
    climbAgain();
    helpOnServer(me);
    server().with(me, [](Call& call) {
      dungeonPass::addPoints(call, plenty);
      // The whole record of a spirit is written anew, so a level or a smelting from the last spell
      // gives way to level 10 and 0.
      for (int spirit = 1; spirit <= 24; ++spirit)
        call.document("spirits")["owned"][spirit] = JsonText::object({{"level", 10}, {"smelting", 0}});
      constexpr int firstPieceOfPets = 100;
      call.wallet().setBalance({E_ITEMS::PET_EQUIPMENT, firstPieceOfPets}, petBox::mostCopies);
    });
  };
  help();
  betweenSpells(help);
}

// Puts both places on floor 500 and the hero of the normal place back into full arms, with money
// for more. What it sets as gold and keys is the same at every call, but the cubes are added, so
// they pile up from spell to spell.
void RichPlayer::climbAgain() {
  constexpr int floorOfRevivals = 500, lastPlainWeapon = 76;
  // Gold and keys are passed as decimal text, since 80 digits fit no integer. The parentheses
  // matter: with braces the string would be the two characters "P9".
  const std::string fortune(80, '9');
  UserInfo* user = UserInfo::getInstance();
  for (const E_PLACE each : {E_PLACE::NORMAL, E_PLACE::DEVIL}) user->setFloor(each, floorOfRevivals, true);
  user->setEquip(place, lastPlainWeapon, true);
  user->setEquipLevel(place, weapons::maxLevel, true);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setGold(fortune, true, false);
  money->setKey(fortune, true);
  money->setCube(plenty, true);
}

// Runs on the server alone and may be repeated at will. The wallet comes first, so that the draws
// at the end find their tickets.
void RichPlayer::helpOnServer(int me) {
  server().with(me, [](Call& call) {
    fillWallet(call);
    // Gives him a score on the board of the race, so that he has a place there.
    rankings::post(call, rankings::Board::EVENT_RACE, call.player, plenty);
    // The contributions go to the shared missions, which one player's own play would hardly move.
    for (const int mission : {cooperation::revivals, cooperation::dailyMissions, cooperation::prisonRuns})
      cooperation::contribute(call, mission, plenty);
  });
  const std::string number = std::to_string(me);
  // Asks as the game would, through the server's own path, so the draws follow its rules. The
  // answers are not looked at.
  for (int draws = 0; draws < 10; ++draws)
    server().answer({"GET", "/event/bingo/useTicket/" + number, "useridx=" + number});
}

// The name and the save have to reach the server before the others look at him, hence the short
// run before their requests. The others never play; they exist on the server only.
void RichPlayer::joinTheOthers() {
  AccountManager::getInstance()->requestNickChange("Rich", nullptr);
  DataManager::getInstance()->saveAllData();
  DataManager::getInstance()->requestSave();
  run(0.1f);
  const int me = AccountManager::getInstance()->getUserIdx();
  for (const char* name : {"Ada", "Ben", "Cyd", "Dan"}) {
    // Player 0 stands for somebody without an account yet. The answer carries the index under
    // which the next two requests are sent.
    const int other = post(0, "/v3/user/info", JsonText::object({{"_userid", name}}))["_useridx"].toInt();
    post(other, "/v3/change/name", JsonText::object({{"_name", name}}));
    post(other, "/v1/user/friend/request", JsonText::object({{"_friend", me}}));
  }
  server().with(me, [](Call& call) {
    Document& chat = call.shared("chat");
    for (const int author : people::all(call)) {
      // Raising the counter also yields the number of the message: when the last was 7, the next
      // ones get 8 and 9. This keeps the numbers distinct and the counter in step with the list.
      chat["channels"][static_cast<int>(E_CHAT_TYPE::WORLD)].push(
          JsonText::object({{"idx", (chat["last"] += 1).toInt()}, {"author", author}, {"text", "Hello"}}));
    }
  });
}

// Calls the server directly and at once, in the name of any player, past the connection of the
// running game. The index goes into the query and the fields, as JSON, into the body.
Json RichPlayer::post(int player, const std::string& path, const JsonText& fields) {
  const Request request{"POST", path, "useridx=" + std::to_string(player), "_data=" + fields.text()};
  return Json::parse(server().answer(request).body);
}
