/*
 * Checks how many keys a revival and the prison give. GetPrestigeKey and GetDungeonEarnKey take a
 * floor or a number of kills, and find everything else, such as costumes, buffs, gold and the
 * user's own floor, in the singletons. The tests therefore prepare those first and then ask. They
 * go from bare floors through single costumes to many bonuses at once.
 */
#include "game/costumes/CostumeManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Raid.h"
#include "tests/support/give/Relics.h"
#include "tests/support/give/Spirits.h"

namespace {

using enum CostumeManager::Part;
constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;

class GameDataKeysTest : public GameTest {
 protected:
  // Static, so that the lambdas in the table of cases can call it without capturing anything. It
  // fetches the manager on each call, because that test destroys the manager between cases and a
  // stored pointer would dangle.
  static void own(E_COSTUME part, std::initializer_list<E_COSTUME_IDX> costumes) {
    for (const E_COSTUME_IDX costume : costumes) CostumeManager::getInstance()->setExist(part, costume, 1);
  }
  static void ownSet(E_COSTUME_IDX set) {
    for (E_COSTUME part = HEAD; part <= SETITEM; ++part) {
      if (part != JEWEL) own(part, {set});
    }
  }

  GameData* data = GameData::getInstance();
  UserInfo* user = UserInfo::getInstance();
};

TEST_F(GameDataKeysTest, FloorsAreWorthKeys) {
  // At the end a lower floor after a higher one.
  const std::pair<int, const char*> normalFloors[] = {{1, "100"},     {100, "100"},  {101, "102"},
                                                      {301, "5353"},  {302, "5407"}, {402, "14553"},
                                                      {602, "39420"}, {302, "5407"}};
  for (const auto& [floor, keys] : normalFloors)
    EXPECT_EQ(data->GetPrestigeKey(normal, floor), keys) << floor;
  // The keys stop growing at floor 150000, so one floor more changes nothing.
  EXPECT_EQ(data->GetPrestigeKey(normal, 150000), data->GetPrestigeKey(normal, 150001));

  // Below floor 100 the devil's place gives no keys at all.
  const std::pair<int, const char*> devilFloors[] = {{99, "0"},    {100, "100"},  {151, "275"},
                                                     {152, "277"}, {302, "1227"}, {2000, "5847277"}};
  for (const auto& [floor, keys] : devilFloors) EXPECT_EQ(data->GetPrestigeKey(devil, floor), keys) << floor;
  user->setEquipLevelDevil(2, 500, false);
  // The item in slot 2 raises the 100 keys of floor 100 by 5, 20 or 70 percent. Item 10 gives far
  // more than item 9 at the same level 500.
  for (const auto& [item, keys] : std::map<int, const char*>{{1, "105"}, {9, "120"}, {10, "170"}}) {
    user->setEquipDevil(2, item, false);
    EXPECT_EQ(data->GetPrestigeKey(devil, 100), keys) << item;
  }
  EXPECT_EQ(data->GetPrestigeKey(E_PLACE::PRISON, 500), "0");
}

// What each costume makes of 100 keys.
TEST_F(GameDataKeysTest, CostumesRaiseTheKeysOfARevival) {
  // The floor here is where the user stands, not the floor that is paid for, which is always 100.
  // Some costumes depend on it: number 5 for the head gives half as much again at floor 1000 and
  // nothing at 1001, where number 4 begins to give a fifth.
  struct Case {
    int floor;
    std::function<void()> prepare;
    const char* keys;
  };
  const Case cases[] = {
      {1000, [] { own(HEAD, {5}); }, "150"},
      {1001, [] { own(HEAD, {5}); }, "100"},
      {1000, [] { own(HEAD, {4}); }, "100"},
      {1001, [] { own(HEAD, {4}); }, "120"},
      {2001, [] { own(CAPE, {19}); }, "125"},
      {2000, [] { own(HEAD, {21}); }, "150"},
      {3001, [] { own(CAPE, {21}); }, "130"},
      {1, [] { own(HEAD, {17}); }, "115"},
      {1, [] { own(HAND, {35}); }, "120"},
      {1, [] { own(HAND, {22}); }, "110"},
      {5000, [] { own(BODY, {34}); }, "130"},
      {1,
       [] {
         own(JEWEL, {7});
         own(CAPE, {2, 3, 4, 5, 6, 7, 8, 9, 10, 11});
       },
       "105"},
      {1,
       [] {
         own(BODY, {6, 15, 17});
         own(HEAD, {13});
       },
       "100"},
      {1,
       [] {
         own(BODY, {6, 15, 17});
         own(HEAD, {13, 39});
       },
       "262"},
      {1, [] { CostumeManager::getInstance()->setExist(BODY, 40, 3); }, "180"},
      {1, [] { ownSet(16); }, "110"},
      {1,
       [] {
         for (const E_COSTUME part : {HEAD, CAPE, HAND, FOOT}) own(part, {40});
       },
       "150"},
      // In that order: half as much again, then a fifth of it.
      {1001,
       [] {
         own(JEWEL, {13});
         own(HEAD, {4, 5});
       },
       "180"},
  };
  // The buffs and the purse are the same for every case. Alone they leave the 100 keys as they
  // are, as the second case shows, so they can count only together with a costume.
  UserInfoStack::getInstance()->setRevivalKeyBuff1(3, false);
  UserInfoStack::getInstance()->setRevivalKeyBuff2(40, false);
  UserInfoMoney::getInstance()->setGold("10000000000000000000", false, false);
  UserInfoMoney::getInstance()->setKey("1000000000", false);
  for (const Case& c : cases) {
    // Costumes of the case before must not carry over. The user and the stack are left alone, so
    // the values set above last through the whole loop.
    CostumeManager::destroyInstance();
    c.prepare();
    user->setFloor(normal, c.floor, false);
    // The message is the position of the case in the table, counted from 0.
    EXPECT_EQ(data->GetPrestigeKey(normal, 100), c.keys) << &c - cases;
  }
}

TEST_F(GameDataKeysTest, EverythingTogetherRaisesTheKeysOfARevival) {
  // Floor 500 is low enough for number 5 for the head to count.
  user->setFloor(normal, 500, false);
  user->setArtifactLevel(normal, 11, 10, false);
  user->setArtifactLevel(normal, 9, 5, false);
  user->setArtifactLevel(normal, 10, 4, false);
  user->setArtifactReinforce(normal, 10, 2, false);
  own(HEAD, {5, 17});
  own(CAPE, {29});
  UserInfoStack::getInstance()->setRevivalKeyBuff1(3, false);
  user->setPetReinforceLevel(normal, 5, 5, false);
  user->setEnchantStoneCount(1, 3, 30, false);
  user->setEnchantStoneCount(2, 3, 40, false);
  TownManager::getInstance()->setTownLevel(TownManager::VILLA, 20);
  user->setRelicLevel(normal, 9, 3, false);
  give::spiritBonuses(0, 0, 15);
  give::relicEffect(34, 10);
  give::relicEffect(43, 20);
  give::raidBonuses(0, 0, 7);
  user->setBuffTime(3, 1, false);
  EXPECT_EQ(data->GetPrestigeKey(normal, 500), "2878298");
  own(BODY, {23});
  // The keys grow by 16 to 13, as if 130 percent became 160, and not by a round factor of their
  // own.
  EXPECT_EQ(data->GetPrestigeKey(normal, 500), "3542521");
}

TEST_F(GameDataKeysTest, TheFiddleOfRebirthRaisesOnlyTheKeysOfARevival) {
  user->setArtifactLevel(normal, artifact::keyStones, 1, false);
  EXPECT_EQ(data->GetPrestigeKey(normal, 100), "302");
  user->setArtifactLevel(normal, artifact::keyStones, 100, false);
  EXPECT_EQ(data->GetPrestigeKey(normal, 100), "73941");
  // The same 54 that 20 kills give without the artifact, in the test below.
  EXPECT_EQ(data->GetDungeonEarnKey(20), "54");
}

TEST_F(GameDataKeysTest, KillsInThePrisonGiveKeys) {
  // The keys change after 20 kills, not at each one: 0 and 20 give 54, and 21 gives 97. The last
  // row lies just under the largest signed 64-bit number, about 9.22e18.
  const std::pair<int, const char*> kills[] = {{0, "54"},
                                               {20, "54"},
                                               {21, "97"},
                                               {300, "17793"},
                                               {301, "18325"},
                                               {321, "18859"},
                                               {26500, "9200000000000000000"}};
  for (const auto& [kill, keys] : kills) EXPECT_EQ(data->GetDungeonEarnKey(kill), keys) << kill;

  // The costumes look at the kills held by PrisonManager, not at the argument, which is 1 both
  // times. One kill more, 1001 instead of 1000, lowers the keys from 100 to 84.
  PrisonManager::getInstance()->setDungeonKill(1001);
  own(BODY, {6});
  own(HEAD, {13});
  own(FOOT, {34});
  EXPECT_EQ(data->GetDungeonEarnKey(1), "84");
  PrisonManager::getInstance()->setDungeonKill(1000);
  EXPECT_EQ(data->GetDungeonEarnKey(1), "100");
}

}  // namespace
