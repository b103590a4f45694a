/*
 * Checks the player's state in the normal world, the devil world and the prison: what a new game
 * starts with, what a revival resets or keeps, and which values the places share. Other tests
 * cover the conditions costumes put on floors and meters, the redraw hooks of the battle scene and
 * the logging of weapon milestones. UserInfo is reached through one shared instance, and
 * destroying it is how the tests imitate a restart.
 */
#include "game/player/UserInfo.h"

#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;
constexpr E_PLACE prison = E_PLACE::PRISON;

class UserInfoTest : public GameTest {
 protected:
  void own(E_COSTUME part, E_COSTUME_IDX number) const {
    CostumeManager::getInstance()->setExist(part, number, 1);
  }
  void ownSet(E_COSTUME_IDX number) const {
    for (int part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part) own(part, number);
  }

  UserInfo& user = *UserInfo::getInstance();
};

TEST_F(UserInfoTest, NewGame) {
  for (const E_PLACE place : {normal, devil}) {
    EXPECT_EQ(user.getFloor(place), 1);
    EXPECT_EQ(user.getHighFloor(place), 1);
    EXPECT_EQ(user.getFloorCount(place), 1);
    EXPECT_EQ(user.getRevival(place), 1);
  }
  EXPECT_EQ(user.getTotalFloor(), 1);
  EXPECT_EQ(user.getEquip(normal), 1);
  EXPECT_EQ(user.getEquipLevel(normal), 1);
  EXPECT_EQ(user.getEquipDevil(3), 1);
  for (E_QUEST quest = 1; quest <= 25; ++quest) {
    EXPECT_FALSE(user.getQuest(normal, quest));
    // The devil world begins with quest 1 owned, the normal world with none.
    EXPECT_EQ(user.getQuest(devil, quest), quest == 1);
  }
  EXPECT_EQ(user.getQuestTime(normal, 25), GameData::getInstance()->GetQuestSpendTime(normal, 25));
  // A new player already has artifact 34, which matters wherever artifact levels are summed.
  EXPECT_EQ(user.getArtifactLevel(normal, 34), 1);
  EXPECT_EQ(user.getArtifactLevel(normal, 33), 0);
  EXPECT_TRUE(user.isArtifactHaveDevil(0));
  EXPECT_FALSE(user.isArtifactHaveDevil(1));
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilGold(), "100");
  EXPECT_EQ(user.getCurrentPlace(), E_PLACE::NONE);
}

TEST_F(UserInfoTest, NewPlayerStateAfterDestroying) {
  user.setArtifactLevel(normal, 1, 70, false);
  UserInfoMoney::getInstance()->setGold("900", false, false);
  // Destroying twice in a row must do no harm. The money goes with the player: the unsaved 900 are
  // lost and a new object starts with 100. The member user refers to the old object from here on.
  UserInfo::destroyInstance();
  UserInfo::destroyInstance();
  EXPECT_EQ(UserInfo::getInstance()->getArtifactLevel(normal, 1), 0);
  EXPECT_EQ(UserInfoMoney::getInstance()->getGold(), "100");
}

TEST_F(UserInfoTest, Revival) {
  struct Case {
    int startFloor;
    E_EQUIP permanent;
    bool special;
    E_EQUIP weapon;
    int weaponLevel;
    int questLevel;
  };
  // A start floor above 1000 gives weapon 58 and quest level 1; 1000 itself gives neither. A
  // better permanent weapon wins, so 60 beats 58, and weapons 40, 58 and 60 come at level 5. The
  // special revival keeps weapon 7, its level 3 and quest level 9.
  for (const Case& each :
       {Case{0, 1, false, 1, 1, 0}, Case{0, 40, false, 40, 5, 0}, Case{1000, 1, false, 1, 1, 0},
        Case{1001, 1, false, 58, 5, 1}, Case{1001, 60, false, 60, 5, 1}, Case{0, 40, true, 7, 3, 9}}) {
    SCOPED_TRACE(testing::Message() << each.startFloor << ", " << each.permanent << ", " << each.special);
    // Costumes are not taken back between cases, so a case added after the special one would run
    // with set 30 owned.
    if (each.special) ownSet(30);
    UserInfoStack::getInstance()->setReviveSpecial(each.special, false);
    user.setEquipPermanent(normal, each.permanent, false);
    user.setEquip(normal, 7, false);
    user.setEquipLevel(normal, 3, false);
    user.setQuestLevel(normal, 5, 9, false);
    user.setQuestTime(normal, 5, 0.5, false);
    user.setFloorCount(normal, 4, false, false);
    // Removing the key makes the last check see a number that this revival saved, not one left by
    // an earlier case.
    Store::remove("k_gh");

    user.resetNormal(each.startFloor);

    EXPECT_EQ(user.getEquip(normal), each.weapon);
    EXPECT_EQ(user.getEquipReborn(normal), each.weapon);
    EXPECT_EQ(user.getEquipLevel(normal), each.weaponLevel);
    EXPECT_EQ(user.getQuestLevel(normal, 5), each.questLevel);
    // The quest time is full again even after the special revival, which keeps the quest's level.
    EXPECT_EQ(user.getQuestTime(normal, 5), GameData::getInstance()->GetQuestSpendTime(normal, 5));
    EXPECT_EQ(user.getFloorCount(normal), 1);
    EXPECT_EQ(Saved::integer("k_gh"), each.weapon);
  }
}

TEST_F(UserInfoTest, DevilRevivalKeepsItemsAndReinforcement) {
  user.setEquipDevil(2, 6, false);
  user.setEquipReinforceLevelDevil(2, 4, false);
  user.setEquipLevelDevil(2, 90, false);
  user.setQuestLevel(devil, 1, 30, false);
  user.setQuestLevel(devil, 2, 30, false);
  // The item level falls to 0 while the item and its reinforcement stay. Quest 1 goes back to
  // level 1 and not to 0, as the devil world begins with it.
  user.resetDevil();
  EXPECT_EQ(user.getEquipDevil(2), 6);
  EXPECT_EQ(user.getEquipReinforceLevelDevil(2), 4);
  EXPECT_EQ(user.getEquipLevelDevil(2), 0);
  EXPECT_EQ(user.getQuestLevel(devil, 1), 1);
  EXPECT_EQ(user.getQuestLevel(devil, 2), 0);
}

TEST_F(UserInfoTest, ThePrisonSharesSomeValuesAndLacksOthers) {
  // The prison and the normal world share one floor count; the devil world has its own.
  user.setFloorCount(prison, 3, false, false);
  EXPECT_EQ(user.getFloorCount(normal), 3);
  EXPECT_EQ(user.getFloorCount(devil), 1);

  // The prison has no floor, best floor, revival or quest level. Writing them must change nothing,
  // above all not the values of the normal world.
  user.setFloor(prison, 50, true);
  user.setHighFloor(prison, 50);
  user.setRevival(prison, 50);
  user.setQuestLevel(prison, 1, 50, false);
  EXPECT_EQ(user.getFloor(prison), 1);
  EXPECT_EQ(user.getFloor(normal), 1);
  EXPECT_EQ(user.getHighFloor(normal), 1);
  EXPECT_EQ(user.getRevival(normal), 1);
  EXPECT_EQ(user.getQuestLevel(normal, 1), 0);

  // Hit counts are kept apart for the places and do not fall below 0, so -6 in the devil world
  // gives 0.
  user.setHitCount(prison, 5);
  user.setHitCount(devil, -6);
  user.setHongHitCount(prison, 7);
  user.setOneKill(prison, true);
  user.setPetBuffPriencess(prison, 2);
  EXPECT_EQ(user.getHitCount(prison), 5);
  EXPECT_EQ(user.getHitCount(devil), 0);
  EXPECT_EQ(user.getHitCount(normal), 0);
  EXPECT_EQ(user.getHongHitCount(devil), 0);
  EXPECT_FALSE(user.getOneKill(normal));
  EXPECT_EQ(user.getPetBuffPriencess(normal), 0);
}

TEST_F(UserInfoTest, FloorsAreInTheStoreAtOnce) {
  // Floors are saved even with the flag false, so they outlive the object. A revival count of 0 is
  // read back as 1.
  user.setFloor(normal, 120, false);
  user.setFloor(devil, 7, false);
  user.setRevival(devil, 0);
  UserInfo::destroyInstance();
  EXPECT_EQ(UserInfo::getInstance()->getFloor(normal), 120);
  EXPECT_EQ(UserInfo::getInstance()->getFloor(devil), 7);
  EXPECT_EQ(UserInfo::getInstance()->getRevival(devil), 1);
  // Nobody sees the number in the store.
  EXPECT_EQ(Store::text("k_de").find("120"), std::string::npos);
}

TEST_F(UserInfoTest, FloorAndMeterChecksOfCostumes) {
  user.setFloor(normal, 1000, true);
  // With false the floor must be at most the number, with true at least, and both include it. At
  // floor 1000, 999 fails the first and 1001 the second.
  EXPECT_TRUE(user.isFloorCheck(1000, false));
  EXPECT_TRUE(user.isFloorCheck(1000, true));
  EXPECT_FALSE(user.isFloorCheck(999, false));
  EXPECT_FALSE(user.isFloorCheck(1001, true));
  // Jewel 13 lifts both floor limits, as cape 39 does for the meters below.
  own(CostumeManager::JEWEL, 13);
  EXPECT_TRUE(user.isFloorCheck(999, false));
  EXPECT_TRUE(user.isFloorCheck(1001, true));

  PrisonManager::getInstance()->setDungeonKill(500);
  // The meter is held against an upper limit that includes the number: 500 passes for 500 but not
  // for 499.
  EXPECT_TRUE(user.isMeterCheck(500));
  EXPECT_FALSE(user.isMeterCheck(499));
  own(CostumeManager::CAPE, 39);
  EXPECT_TRUE(user.isMeterCheck(0));
}

TEST_F(UserInfoTest, BattleSceneRedraws) {
  int floors = 0;
  int weapons = 0;
  user.callbackDrawFloor = [&] { ++floors; };
  // A hook that replaces itself must survive its own call.
  user.callbackDrawEquip = [&, keep = std::string(100, 'x')] {
    // Assigning here replaces the function that is running, so its captures are gone unless the
    // caller runs a copy. A string of 100 characters usually lives on the heap, where a read after
    // its release is more likely to be noticed; its size then adds 100 to the count.
    user.callbackDrawEquip = [&] { ++weapons; };
    weapons += static_cast<int>(keep.size());
  };
  user.setBattleUI(Node::create());
  // The third argument asks for the redraw, so one of these two calls draws.
  user.setFloorCount(normal, 2, true, false);
  user.setFloorCount(normal, 3, false, false);
  EXPECT_EQ(floors, 1);
  user.setEquip(normal, 2, false);
  EXPECT_EQ(weapons, 100);
  // Weapon level 4 brings no redraw, but level 5 below does. That call and the three after it add
  // one each, from 100 to 104.
  user.setEquipLevel(normal, 4, false);
  user.setEquipLevelDevil(0, 4, false);
  EXPECT_EQ(weapons, 100);
  user.setEquipLevel(normal, 5, false);
  user.setEquipVisual(normal, 2, false);
  user.setEquipDevil(0, 2, false);
  user.setEquipReinforceLevelDevil(0, 2, false);
  EXPECT_EQ(weapons, 104);

  // With no battle scene the hooks stay set but are not called.
  user.setBattleUI(nullptr);
  user.setFloorCount(normal, 4, true, false);
  user.setEquip(normal, 3, false);
  EXPECT_EQ(floors, 1);
  EXPECT_EQ(weapons, 104);
}

TEST_F(UserInfoTest, WeaponMilestonesAreLogged) {
  // Returns the names logged since the last call and clears the list, so the next check sees new
  // events alone.
  const auto logged = [this] {
    std::vector<std::string> names;
    for (const auto& call : java.calls) {
      if (call.method == "LogEvent") names.push_back(call.arguments.at(0).toText());
    }
    java.calls.clear();
    return names;
  };
  using Names = std::vector<std::string>;
  user.setEquip(normal, 3, false);
  user.setEquip(normal, 12, false);
  EXPECT_EQ(logged(), Names());
  // Going back to 3 makes the step to 12 pass both 5 and 10. The same step without the flag logged
  // nothing.
  user.setEquip(normal, 3, false);
  user.setEquip(normal, 12, true);
  EXPECT_EQ(logged(), (Names{"z_weapon_buy_5", "z_weapon_buy_10"}));
  EXPECT_EQ(user.getEquipHigh(normal), 12);
  user.setEquipLevel(normal, 1, false);
  // Coming down from 12 to 10 logs nothing, but setting level 1 while weapon 10 is equipped does.
  user.setEquip(normal, 10, true);
  EXPECT_EQ(logged(), Names());
  user.setEquipLevel(normal, 1, false);
  EXPECT_EQ(logged(), Names{"z_weapon_buy_10"});
}

TEST_F(UserInfoTest, LegendWeaponsThatWereReached) {
  setTable(E_TABLE::WEAPON, R"([{"idx":76,"is_legend":1},{"idx":77,"is_legend":1},{"idx":78},
                               {"idx":80,"is_legend":1},{"idx":81,"is_legend":1}])");
  GameData::getInstance()->loadEquipWeaponData();
  // The count takes in legends up to and including the best weapon, but not 76: 79 counts 77
  // alone, and 2000000000 counts 77, 80 and 81.
  for (const auto& [high, count] : {std::pair{76, 0}, {77, 1}, {79, 1}, {80, 2}, {2000000000, 3}}) {
    user.setEquipHigh(normal, high);
    EXPECT_EQ(user.getEquipLegendExistCount(normal), count) << high;
  }
}

TEST_F(UserInfoTest, QuestsOfTheDevilWorldGetFasterWithTheHeadgear) {
  EXPECT_EQ(user.getQuestTimeRate(devil), 100);
  user.setEquipDevil(1, 17, false);
  user.setEquipLevelDevil(1, 1000, false);
  const int option = GameData::getInstance()->GetEquipOptionTotalRateDevil(1, 17, 1000, 2);
  // With an option of 0 the next check would pass even if the headgear had no effect.
  ASSERT_GT(option, 0);
  EXPECT_EQ(user.getQuestTimeRate(devil), 100 - option);
  EXPECT_EQ(user.getQuestTimeRate(normal), 100);
}

}  // namespace
