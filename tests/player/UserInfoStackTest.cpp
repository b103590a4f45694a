/*
 * Checks the counters that build up in battle and give bonuses: where they end, what reaches the
 * store, and how costumes change what is read. The value a getter returns can differ from the
 * stored one, so several tests look at both. Hits and attacks drive some counters, and the
 * princess form depends on a pet in UserInfo.
 */
#include "game/player/UserInfoStack.h"

#include <functional>

#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

class UserInfoStackTest : public GameTest {
 protected:
  void own(E_COSTUME part, E_COSTUME_IDX number) const {
    CostumeManager::getInstance()->setExist(part, number, 1);
  }

  UserInfoStack& stack = *UserInfoStack::getInstance();
};

TEST_F(UserInfoStackTest, Tops) {
  struct Case {
    const char* key;
    int (UserInfoStack::*get)();
    void (UserInfoStack::*set)(int, bool);
    int top;
    int over;      // what a push over the top leaves
    bool byJewel;  // whether the jewel fills it
  };
  using Stack = UserInfoStack;
  // A count past its top starts over at 1, apart from the two that stay at the top: 16 of 15
  // becomes 1, but 81 of 80 stays 80.
  const Case cases[] = {
      {"k_az", &Stack::getRevivalAttackBuff, &Stack::setRevivalAttackBuff, 15, 1, true},
      {"k_ay", &Stack::getRevivalQuestBuff, &Stack::setRevivalQuestBuff, 30, 1, true},
      {"k_au", &Stack::getRevivalKeyBuff1, &Stack::setRevivalKeyBuff1, 10, 1, true},
      {"k_ai", &Stack::getRevivalKeyBuff2, &Stack::setRevivalKeyBuff2, 80, 80, false},
      {"k_ax", &Stack::getEnchantRevivalAttackBuff, &Stack::setEnchantRevivalAttackBuff, 10, 1, true},
      {"k_aq", &Stack::getDragonBuff, &Stack::setDragonBuff, 30, 1, true},
      {"k_aw", &Stack::getHellBuff, &Stack::setHellBuff, 30, 1, true},
      {"k_av", &Stack::getHitBuff, &Stack::setHitBuff, 40, 1, true},
      {"k_at", &Stack::getQuest25Buff, &Stack::setQuest25Buff, 300, 300, true}};
  for (const Case& each : cases) {
    SCOPED_TRACE(each.key);
    std::invoke(each.set, stack, each.top, true);
    EXPECT_EQ(std::invoke(each.get, stack), each.top);
    // This call does not save, so the store must still hold the top from the call before.
    std::invoke(each.set, stack, each.top + 1, false);
    EXPECT_EQ(std::invoke(each.get, stack), each.over);
    EXPECT_EQ(Saved::integer(each.key), each.top);
    std::invoke(each.set, stack, 2, true);
    EXPECT_EQ(Saved::integer(each.key), 2);
  }
  // The jewel makes the marked getters return their top, although the setters were last given 2.
  own(CostumeManager::JEWEL, 11);
  for (const Case& each : cases)
    EXPECT_EQ(std::invoke(each.get, stack), each.byJewel ? each.top : 2) << each.key;
}

TEST_F(UserInfoStackTest, HitsRaiseTheHitCounter) {
  const auto hit = [this](int times) {
    for (int i = 0; i < times; ++i) stack.addHeroHitCount();
  };
  hit(50);
  EXPECT_EQ(stack.getHitBuff(), 0);
  // The raise comes on the hit after a full 50: hit 51 gives 1 and hit 101 gives 2.
  hit(1);
  EXPECT_EQ(stack.getHitBuff(), 1);
  hit(49);
  EXPECT_EQ(stack.getHitBuff(), 1);
  hit(1);
  EXPECT_EQ(stack.getHitBuff(), 2);
  own(CostumeManager::JEWEL, 11);
  // With the jewel the raise starts from the 40 that is read. 41 is past the top, so 1 is stored,
  // while reading still gives 40.
  hit(50);
  EXPECT_EQ(stack.getHitBuff(), 40);
  EXPECT_EQ(Saved::integer("k_av"), 1);
}

TEST_F(UserInfoStackTest, AttacksBringBonuses) {
  // Artifact 8 is the one entry in the table, so the test knows where a level gained from attacks
  // must show.
  setTable(E_TABLE::ARTIFACT, R"([{"idx":8,"type":4,"generation":1,"level_max":50}])");
  GameData::getInstance()->loadArtifactData();
  auto* user = UserInfo::getInstance();
  stack.setTotalAttackCount(30000);
  EXPECT_EQ(stack.getTotalAttackChickBuffTime(), 0);
  EXPECT_EQ(user->getArtifactLevel(E_PLACE::NORMAL, 8), 0);

  own(CostumeManager::HEAD, 38);
  own(CostumeManager::HAND, 36);
  // The count has to meet the mark exactly: 2401 gives nothing, 2400 gives 30.
  stack.setTotalAttackCount(2401);
  EXPECT_EQ(stack.getTotalAttackChickBuffTime(), 0);
  stack.setTotalAttackCount(2400);
  EXPECT_EQ(stack.getTotalAttackChickBuffTime(), 30);
  EXPECT_EQ(user->getArtifactLevel(E_PLACE::NORMAL, 8), 0);
  stack.setTotalAttackCount(30000);
  EXPECT_EQ(user->getArtifactLevel(E_PLACE::NORMAL, 8), 1);
  // The count starts over after 120000, a multiple of both 2400 and 30000, so the marks keep their
  // spacing across the restart.
  stack.setTotalAttackCount(120001);
  EXPECT_EQ(stack.getTotalAttackCount(), 1);
}

TEST_F(UserInfoStackTest, OnlyAnEvolvedPrincessChangesHerForm) {
  auto* user = UserInfo::getInstance();
  EXPECT_FALSE(stack.getPrincessEvolutionActive(E_PLACE::NORMAL));
  user->setPetEvolutionLevel(E_PLACE::NORMAL, 4, 1, false);
  EXPECT_TRUE(stack.getPrincessEvolutionActive(E_PLACE::NORMAL));
  stack.setPrincessEvolutionActive(E_PLACE::NORMAL, false);
  // The fixture's reference dies here, so the new object is fetched again and has to load the
  // saved choice.
  UserInfoStack::destroyInstance();
  UserInfoStack::getInstance()->loadLocalData();
  EXPECT_FALSE(UserInfoStack::getInstance()->getPrincessEvolutionActive(E_PLACE::NORMAL));
}

TEST_F(UserInfoStackTest, TheSetEffectIsNeverSaved) {
  const size_t keys = Store::keys().size();
  // The count stops at 100, and even a call that asks for saving adds no key.
  stack.setSetItemEffectIdx25Count(150, true);
  EXPECT_EQ(stack.getSetItemEffectIdx25Count(), 100);
  EXPECT_EQ(Store::keys().size(), keys);
}

}  // namespace
