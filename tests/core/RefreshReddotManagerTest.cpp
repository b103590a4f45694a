/*
 * Checks when the red dots of RefreshReddotManager light up. Badges are nodes registered under a
 * topic, whose visibility the manager sets; isReddotVisible gives the same answer without a node.
 * The tests change the player's pets, minerals, weapons and pass and ask again after each change.
 */
#include "game/core/items/RefreshReddotManager.h"

#include "engine/store/Store.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Shop.h"

namespace {

using enum E_REFRESH_REDDOT;
constexpr E_PLACE normal = E_PLACE::NORMAL;

class RefreshReddotManagerTest : public GameTest {
 protected:
  // The tests set levels and weapons for this place, so it is made the current one.
  RefreshReddotManagerTest() { user->setCurrentPlace(normal); }

  Node* addBadge(E_REFRESH_REDDOT topic) {
    Node* badge = Node::create();
    scene()->add(badge);
    bus->addUI(topic, badge);
    return badge;
  }

  RefreshReddotManager* bus = RefreshReddotManager::getInstance();
  UserInfo* user = UserInfo::getInstance();
};

TEST_F(RefreshReddotManagerTest, BadgesFollowTheirTopicByThemselves) {
  Node* banner = addBadge(PURCHASE_BANNER);
  Node* box = addBadge(PET_EQUIP_BOX);
  EXPECT_FALSE(banner->isVisible());
  // Nothing announces this change. The manager notices it by itself while the 0.6 seconds run.
  Store::setBoolean("k_pb_b", true);
  run(0.6f);
  EXPECT_TRUE(banner->isVisible());
  EXPECT_FALSE(box->isVisible());
  // A badge added later shows the state of its topic at once, without waiting for the next look.
  EXPECT_TRUE(addBadge(PURCHASE_BANNER)->isVisible());
}

TEST_F(RefreshReddotManagerTest, PetsCallWhenTheyCanGrow) {
  constexpr E_PET mole = 7;
  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) user->setMineMineralCount(mineral, 7000, false);
  // Minerals alone are not enough: the pet has to be owned, which the level 1 set below brings
  // about.
  EXPECT_FALSE(bus->isReddotVisible(PET_REINFORCE_MOLE));
  user->setPetLevel(normal, mole, 1, false);
  EXPECT_TRUE(bus->isReddotVisible(PET_REINFORCE_MOLE));
  EXPECT_TRUE(bus->isReddotVisible(PET_REINFORCE_ALL));
  // The topic for all pets follows the mole, while a pet that is not owned stays silent.
  EXPECT_FALSE(bus->isReddotVisible(PET_REINFORCE_HANDSOME));
  // The second level takes twice as much, and there are five.
  user->setPetReinforceLevel(normal, mole, 1, false);
  EXPECT_FALSE(bus->isReddotVisible(PET_REINFORCE_MOLE));
  for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) user->setMineMineralCount(mineral, 999999, false);
  EXPECT_TRUE(bus->isReddotVisible(PET_REINFORCE_MOLE));
  // At the fifth level there is nothing left to buy, however many minerals there are.
  user->setPetReinforceLevel(normal, mole, 5, false);
  EXPECT_FALSE(bus->isReddotVisible(PET_REINFORCE_ALL));

  EXPECT_FALSE(bus->isReddotVisible(PET_EVOLUTION_ALL));
  user->setPetEvolutionLevel(normal, mole, 2, false);
  EXPECT_TRUE(bus->isReddotVisible(PET_EVOLUTION_MOLE));
  EXPECT_TRUE(bus->isReddotVisible(PET_EVOLUTION_ALL));
  EXPECT_FALSE(bus->isReddotVisible(PET_EVOLUTION_HONG));
  // The dot stands for a reward not yet taken. Evolution level 2 lights it, and marking the reward
  // of level 2 as taken puts it out.
  user->setPetEvolutionReward(mole, 2, false);
  EXPECT_FALSE(bus->isReddotVisible(PET_EVOLUTION_MOLE));
}

TEST_F(RefreshReddotManagerTest, TheNextLegendWeaponWaitsForItsMinerals) {
  // The second number in buy_mine belongs to mineral 2, so weapon 2 costs 30 of it.
  setTable(E_TABLE::WEAPON, R"([{"idx":1}, {"idx":2,"is_legend":1,"buy_mine":"[0,30]"}, {"idx":3}])");
  GameData::getInstance()->loadEquipWeaponData();
  user->setEquipLevel(normal, 5, false);
  EXPECT_FALSE(bus->isReddotVisible(EQUIP_CRAFT));
  user->setMineMineralCount(2, 30, false);
  EXPECT_TRUE(bus->isReddotVisible(EQUIP_CRAFT));
  // The minerals are still there, but equipment level 4 is too low; at 5 the dot was lit.
  user->setEquipLevel(normal, 4, false);
  EXPECT_FALSE(bus->isReddotVisible(EQUIP_CRAFT));
  user->setEquipLevel(normal, 5, false);
  // After weapon 2 comes 3, which is no legend, and after 3 comes nothing, so neither calls.
  for (const E_EQUIP weapon : {2, 3}) {
    user->setEquip(normal, weapon, false);
    user->setEquipHigh(normal, weapon);
    EXPECT_FALSE(bus->isReddotVisible(EQUIP_CRAFT)) << weapon;
  }
  // The highest weapon is still 3 from the loop, so holding weapon 1 again does not bring the dot
  // back.
  user->setEquip(normal, 1, false);
  EXPECT_FALSE(bus->isReddotVisible(EQUIP_CRAFT)) << "The player had better ones.";
}

TEST_F(RefreshReddotManagerTest, ThePassCallsForItsReward) {
  EXPECT_FALSE(bus->isReddotVisible(DUNGEONPASS_REWARD));
  // A pass without a list of rewards stays silent; an entry in _pass_info_list makes it call.
  give::dungeonPass();
  EXPECT_FALSE(bus->isReddotVisible(DUNGEONPASS_REWARD));
  give::dungeonPass(R"({"_pass_info_list":[{"idx":1}]})");
  EXPECT_TRUE(bus->isReddotVisible(DUNGEONPASS_REWARD));
}

}  // namespace
