/*
 * Checks what passes between a player's own game and a friend's, and what each keeps for itself. A
 * test begins at home, and goOnElsewhere() takes him to the other game, so a second call brings
 * him back; playAgain() alone starts the same game once more. Rewards earned as a guest have to
 * arrive at home once, which the tests show by comparing balances and by starting again to see
 * that nothing more comes.
 */
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "server/Server.h"
#include "tests/support/give/Coins.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

UserInfo& user() {
  return *UserInfo::getInstance();
}

// Plays at home, and as a guest in a friend's game, with the same progress.
class GuestTest : public ScriptedPlayer {
 protected:
  // GoogleTest builds a new fixture for each test, so each one begins with a first start at home.
  GuestTest() { playFromFirstStart(); }

  void goOnElsewhere() {
    changeGames();
    playAgain();
  }
  // Asks the wallet on the server of the game he is in, not the client's own figures. The lambda
  // has to run before with() returns, or the result would be 0.
  int64_t coins() {
    int64_t balance = 0;
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [&](Call& call) { balance = call.wallet().balance(E_ITEMS::COSTUME_COIN); });
    return balance;
  }
  void claimMission(int idx) {
    SpecialMissionManager::getInstance()->requestMissionReward(nullptr, idx);
    step();
  }
  // The short run gives the request time to be answered before the grade is read.
  int ascend() {
    InfiniteArtifactManager::getInstance()->requestInfiniteArtiBuy(nullptr);
    run(0.1f);
    return InfiniteArtifactManager::getInstance()->getCurGrade();
  }
};

TEST_F(GuestTest, TheMissionsThatAGuestHasDonePayAtHomeOnce) {
  fetchMail();
  for (const int idx : {37, 38}) claimMission(idx);
  const int64_t before = coins();
  goOnElsewhere();
  // Fetched before the balance is read, so that coins from the mail don't count as earned by the
  // missions.
  fetchMail();
  const int64_t coinsThere = coins();
  for (const int idx : {41, 42, 49, 69, 71}) claimMission(idx);
  const int64_t earned = coins() - coinsThere;
  EXPECT_GT(earned, 0);
  playAgain();
  EXPECT_FALSE(user().getGiftHave()) << "His friend's game owes him nothing for what he has done at home";

  goOnElsewhere();
  EXPECT_TRUE(user().getGiftHave());
  fetchMail();
  // The mail at home brings just what the missions paid there: with 700 before and 50 earned as a
  // guest, he has 750.
  EXPECT_EQ(coins(), before + earned);
  playAgain();
  EXPECT_FALSE(user().getGiftHave());
}

// He changes games after each grade, so 1 and 3 are reached at home, 2 and 4 at the friend's. The
// grade goes along, but the coins are given anew in each round because each game has its own
// wallet.
TEST_F(GuestTest, AscendingGoesOnInBothGames) {
  for (const int grade : {1, 2, 3, 4}) {
    give::costumeCoins(server(), 5000);
    EXPECT_EQ(ascend(), grade);
    EXPECT_LT(coins(), 5000);
    goOnElsewhere();
  }
}

TEST_F(GuestTest, TheOffersOfFloorsThatAGuestHasPassedComeAtHomeOnce) {
  constexpr int offerOfFloor420 = 3, offerOfFloor5000 = 9;
  const auto isRunning = [](int offer) {
    return TimingPackageManager::getInstance()->getInfoTimingPackage(offer)->getEndTimer() > 0;
  };
  goOnElsewhere();
  // Beyond both floors, 420 and 5000, so both offers are due at home.
  user().setHighFloor(E_PLACE::NORMAL, 5600);
  playAgain();
  EXPECT_FALSE(isRunning(offerOfFloor420)) << "passed at home";

  goOnElsewhere();
  for (const int offer : {offerOfFloor420, offerOfFloor5000}) EXPECT_TRUE(isRunning(offer)) << offer;
  // A day later the offers have run out, and starting again must not bring them back.
  stayAway(24 * 3600);
  playAgain();
  for (const int offer : {offerOfFloor420, offerOfFloor5000}) EXPECT_FALSE(isRunning(offer)) << offer;
}

TEST_F(GuestTest, TheGuildsFirstRunPaysAtHomeThoughItsTutorialWasDoneAtAFriends) {
  constexpr int weaponThatOpensTheGuild = 76;
  const auto cores = [] { return AdventureRelicManager::getInstance()->getInfoCore(1)->getCount(); };
  // Emptied beforehand, so that what the later fetch at home brings comes from the guild's run.
  fetchMail();
  user().setEquipHigh(E_PLACE::NORMAL, weaponThatOpensTheGuild);
  goOnElsewhere();
  fetchMail();
  visitGuild();
  ASSERT_EQ(AdventureManager::getInstance()->getLevel(), 1);

  goOnElsewhere();
  EXPECT_EQ(AdventureManager::getInstance()->getLevel(), 1);
  fetchMail();
  EXPECT_EQ(cores(), 100);
  playAgain();
  EXPECT_FALSE(user().getGiftHave());
}

// The count is set at home and read in both games. A gift taken at the friend's must leave it at
// 121, there and at home.
TEST_F(GuestTest, AFriendsDailyGiftsDoNotLowerTheirCount) {
  constexpr auto gifts = E_HISTORY_DATA::VIP_COUNT;
  DataManager::setHistoryData(gifts, 121);
  goOnElsewhere();
  takeDailyGift();
  EXPECT_EQ(DataManager::getHistoryDataInt(gifts), 121);
  goOnElsewhere();
  EXPECT_EQ(DataManager::getHistoryDataInt(gifts), 121);
}

// The two must differ from each other and from 0, which is what an empty slot gives.
constexpr int best = 100, other = 200, slot = 0;

TEST_F(GuestTest, EachGameKnowsWhichPetEquipmentIsWornThere) {
  user().setPetEquipSlot(best, slot, true);
  goOnElsewhere();
  EXPECT_EQ(user().getPetEquipSlot(slot), 0);
  // Another preset is chosen here than at home, so the way back also shows that the choice of
  // preset stays with its game.
  user().setPetEquipPreset(1, true);
  user().setPetEquipSlot(other, slot, true);
  goOnElsewhere();
  EXPECT_EQ(user().getPetEquipSlot(slot), best);
  goOnElsewhere();
  EXPECT_EQ(user().getPetEquipSlot(slot), other);
}

TEST_F(GuestTest, WhoIsAGuestSinceAnEarlierVersionWearsThereWhatHeWore) {
  // There and back again: he has been a guest already, and the next lines dress him at home.
  goOnElsewhere();
  goOnElsewhere();
  user().setPetEquipPreset(1, true);
  user().setPetEquipSlot(best, slot, true);
  // Removes what is stored for the friend's game, as if nothing had been kept for it yet. What he
  // wears at home then has to serve there.
  for (const char* key : {"k_pes@http://friend", "PRESET@http://friend"}) Store::remove(key);
  goOnElsewhere();
  EXPECT_EQ(user().getPetEquipSlot(slot), best);
  goOnElsewhere();
  // From now on the games are apart: this change at home must not reach the friend's, where the
  // first equipment stays on.
  user().setPetEquipSlot(other, slot, true);
  goOnElsewhere();
  EXPECT_EQ(user().getPetEquipSlot(slot), best);
}

}  // namespace
