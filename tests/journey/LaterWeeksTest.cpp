/*
 * Tries out what opens late in the game: guild, expedition, raid, pet equipment, late missions,
 * the devil domain and the prison's rewards. A test writes the needed progress straight into the
 * client's managers or the server's wallet, and scripted visits then play from there. Progress set
 * in the client is mostly saved before a break, after which he goes on with it. Several tests end
 * by comparing the client's balances with the server's.
 */
#include "game/adventure/AdventureManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/journey/Balances.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

// The new player is handed what takes weeks to earn, and does the rest himself.
using LaterWeeksTest = ScriptedPlayer;

TEST_F(LaterWeeksTest, HeFoundsAGuildWhoseFirstAdventurePaysForRelics) {
  playFromFirstStart();
  // Weapon 76 is the one that opens the guild.
  UserInfo::getInstance()->setEquipHigh(E_PLACE::NORMAL, 76);
  DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
  visitGuild();
  // Both are read after the first visit, so that the second is measured by itself.
  const int relicLevels = AdventureRelicManager::getInstance()->getTotalRelicLv();
  const int exp = AdventureManager::getInstance()->getExp();
  EXPECT_GT(relicLevels, 0);

  takeABreak(8);
  EXPECT_TRUE(AdventureManager::getInstance()->isAdventureComplete());
  visitGuild();
  EXPECT_GT(AdventureManager::getInstance()->getExp(), exp);
  // The second visit collects the finished adventure and sends the party out again, so one is
  // running and not yet complete.
  EXPECT_FALSE(AdventureManager::getInstance()->isAdventureComplete());
  EXPECT_EQ(AdventureManager::getInstance()->getCurrentRunningParty(), 1);
  expectBalancesOf(server());
}

TEST_F(LaterWeeksTest, HisPetsFeedTheCatWhoseFindsBecomeALoot) {
  playFromFirstStart();
  UserInfo::getInstance()->setEquipHigh(E_PLACE::NORMAL, 76);
  UserInfo::getInstance()->setPetLevel(E_PLACE::NORMAL, pet::chick, 1, true);
  DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
  greetFriends(3);
  drawFromBoard();
  // Drawing has used up what the greetings brought. The amount is a string, so it is compared as
  // text.
  EXPECT_EQ(UserInfoMoney::getInstance()->getFriendship(), "0");
  visitExpedition();
  EXPECT_EQ(ExpeditionManager::getInstance()->getUseKrakenTicketCount(), 1);
  // Looks in every twelve hours until a loot has an effect, for three days at most: the check
  // fails when visits is 6. The balances are compared on each visit, so a difference shows up
  // where it arises.
  for (int visits = 0; LootsManager::getInstance()->getLootDmgEffect() == 0 && !HasFailure(); ++visits) {
    ASSERT_LT(visits, 6);
    takeABreak(12);
    visitExpedition();
    visitBook();
    expectBalancesOf(server());
  }
  EXPECT_EQ(ExpeditionManager::getInstance()->getCatInfo()->getCatName(), "Mog");
}

TEST_F(LaterWeeksTest, HeRaidsThroughASeasonAndKeepsItsBonuses) {
  playFromFirstStart();
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 1000);
  DataManager::getInstance()->saveAllData();
  // Asks for the manager at each use instead of holding a pointer across the breaks.
  const auto raid = [] { return NewRaidManager::getInstance(); };
  const int season = raid()->getSeason();
  int days = 0;
  // One visit a day until the season's number changes, which has to happen within a week. If it
  // changes during the fifth break, days is 5.
  for (; raid()->getSeason() == season && !HasFailure(); ++days) {
    ASSERT_LT(days, 7);
    visitRaid();
    expectBalancesOf(server());
    takeABreak(24);
  }
  EXPECT_FALSE(raid()->getListIntroReward().empty());
  EXPECT_EQ(raid()->getLevel(), 1);
  // Each day has to have added at least 10: after five days the bonus is 50 or more, and it
  // outlasts the season although the level is back at 1.
  EXPECT_GE(raid()->getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE::DAMAGE), 10 * days);
  visitRaid();
  expectBalancesOf(server());
}

TEST_F(LaterWeeksTest, HisPetsTakeMineralsAndBringGems) {
  constexpr E_PLACE normal = E_PLACE::NORMAL;
  playFromFirstStart();
  UserInfo::getInstance()->setHighFloor(normal, 1000);
  SpecialMissionManager::getInstance()->setSpecialMissionClear(120);
  DataManager::getInstance()->saveAllData();
  takeABreak(1);
  UserInfo& user = *UserInfo::getInstance();
  user.setPetLevel(normal, pet::chick, 1, true);
  user.setPetEvolutionLevel(normal, pet::chick, PetManager::maxEvolution, true);
  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) user.setMineMineralCount(mineral, 10000, true);
  // The boxes are paid into the server's wallet, and the break after it lets him come back to a
  // game that knows of them.
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().pay(E_ITEMS::PET_EQUIP_BOX, 120); });
  takeABreak(1);
  // Read after the break, so that only the two visits count towards the gain.
  const int gems = UserInfoMoney::getInstance()->getGem();
  visitPets();
  visitPetEquipment();
  // Each evolution level brings 100 gems, so a highest level of 5 would make 500.
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), gems + 100 * PetManager::maxEvolution);
  EXPECT_EQ(UserInfo::getInstance()->getPetReinforceLevel(normal, pet::chick), 1);
}

TEST_F(LaterWeeksTest, AMissionForAnArtifactThatIsNotThereLeadsHimToTheOneBeforeIt) {
  constexpr int roaringShellMission = 126;
  playFromFirstStart();
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 1000);
  UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact::attack, 99990, true);
  // A one with sixty zeros, far beyond any built-in integer, which is why keys are handed over as
  // a string.
  UserInfoMoney::getInstance()->setKey("1" + std::string(60, '0'), true);
  // With 125 missions cleared, 126 is the one he has to do next.
  SpecialMissionManager::getInstance()->setSpecialMissionClear(roaringShellMission - 1, true);
  DataManager::getInstance()->saveAllData();
  takeABreak(1);
  playFor(5);
  // He may get further than this mission in five minutes, so more is fine too.
  EXPECT_GE(SpecialMissionManager::getInstance()->getSpecialMissionClear(), roaringShellMission);
}

TEST_F(LaterWeeksTest, HisLastMissionLeadsIntoTheDevilDomainWhereHeLeadsOtherLives) {
  constexpr int lastMission = 166;
  playFromFirstStart();
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 10000);
  // All but the last mission count as cleared, so a minute of play is enough to finish it and
  // enter the domain.
  SpecialMissionManager::getInstance()->setSpecialMissionClear(lastMission - 1, true);
  DataManager::getInstance()->saveAllData();
  takeABreak(1);
  playFor(1);
  EXPECT_GT(UserInfo::getInstance()->getHighFloor(E_PLACE::DEVIL), 1);
  visitDevilDomain(40);
  const UserInfo& user = *UserInfo::getInstance();
  // More than 1 means that he has revived there at least once, as the count numbers his lives.
  EXPECT_GT(user.getRevival(E_PLACE::DEVIL), 1);
  EXPECT_GT(user.getEquipReinforceLevelDevil(devilEquipment::weapon), 0);
  // The visit has to end with him back in the normal place.
  EXPECT_EQ(user.getCurrentPlace(), E_PLACE::NORMAL);
  expectBalancesOf(server());
}

TEST_F(LaterWeeksTest, HeBuysTheJellyAndEarnsTheJewelOfHell) {
  playFromFirstStart();
  UserInfo::getInstance()->setPetBafometzHave(true);
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) {
    // Set rather than paid in, so he has exactly these amounts, whatever the first start has given
    // him.
    call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 1300);
    call.wallet().setBalance(E_ITEMS::HELLTRIUM, 3600);
  });
  visitPrison(2);
  EXPECT_EQ(PrisonManager::getInstance()->getHeart(), 0);
  EXPECT_TRUE(PrisonManager::getInstance()->isJelly());
  EXPECT_TRUE(CostumeManager::getInstance()->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel));
  expectBalancesOf(server());
}

}  // namespace
