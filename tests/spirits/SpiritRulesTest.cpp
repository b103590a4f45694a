#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "tests/spirits/SpiritTest.h"
#include "tests/support/give/Relics.h"

namespace {

using Effect = E_SPIRIT_EFFECT;

class SpiritRulesTest : public SpiritTest {
 protected:
  // Small tables in place of the game's.
  void SetUp() override {
    SpiritTest::SetUp();
    setTable(E_TABLE::NEW_RAID_WEAPON_SPIRIT, R"([
        {"idx":1, "grade":1, "dmg_value":100, "gold_value":20, "smelting_cost_base":100},
        {"idx":2, "grade":2, "dmg_value":50}, {"idx":3, "grade":2}, {"idx":4, "grade":3, "dmg_value":80},
        {"idx":5, "grade":1, "dmg_value":100}, {"idx":6, "grade":6, "dmg_value":2351.25},
        {"idx":7, "grade":6, "version":"99.0.0"}])");
    setTable(E_TABLE::NEW_RAID_WEAPON_SPIRIT_SYNERGY, "[]");
    setTable(E_TABLE::NEW_RAID_WEAPON_SPIRIT_BUFF,
             R"([{"idx":6, "type":1, "increases":3, "cool_time":60, "duration_time":10}])");
    setTable(E_TABLE::NEW_RAID_MILEAGE_LV,
             R"([{"lv":1,"value":10}, {"lv":2,"value":30}, {"lv":3,"value":60}])");
    setTable(E_TABLE::NEW_RAID_MILEAGE_REWARD,
             R"([{"idx":1,"value":10}, {"idx":2,"value":20}, {"idx":3,"value":30}])");
    spirits().setLoadAll();
  }
  static InfoWeaponSpirit& own(int idx, int level = 0, int smelting = 0) {
    spirit(idx).setHas(true);
    spirit(idx).setCurrentLv(level);
    spirit(idx).setCurrentSmelting(smelting);
    return spirit(idx);
  }
  static std::string raised(const std::string& value, Effect type = Effect::DAMAGE) {
    return spirits().getSpiritCalculation(value, type, false);
  }
  // How many seconds the buff stays as it is.
  static int secondsInState() {
    const int state = spirits().getBuffState();
    int seconds = 0;
    for (; seconds < 1000 && spirits().getBuffState() == state; ++seconds) spirits().scheduleSpiritBuff();
    return seconds;
  }
};

TEST_F(SpiritRulesTest, LevelsSmeltingWearingAndRelicsRaiseABonus) {
  InfoWeaponSpirit& fifth = own(5, 3, 2);
  EXPECT_NEAR(fifth.getEffectDmg(-1, -1), 703.5935, 0.001);
  EXPECT_NEAR(fifth.getEffectDmg(-1, 0), 126.5456, 0.001);
  EXPECT_EQ(fifth.getEffectDmg(0, 0), 100);
  EXPECT_EQ(fifth.getEffectGold(-1, -1), 0);

  setSetting("sprit_equip_increase", "1.5");
  spirits().setWearSpirit(own(1));
  give::relicEffect(19, 10);
  EXPECT_DOUBLE_EQ(spirit(1).getEffectDmg(-1, -1), 165);
  EXPECT_DOUBLE_EQ(spirit(1).getEffectGold(-1, -1), 30);

  EXPECT_EQ(spirit(1).getSmeltingCost(), 100);
  EXPECT_EQ(own(1, 0, 10).getSmeltingCost(), 199);
}

TEST_F(SpiritRulesTest, EachMissingContractWeakensTheGradesAboveIt) {
  const struct {
    int spirit, contracts;
    double effect;
  } cases[] = {{1, 0, 100}, {4, 0, 8}, {4, 1, 20}, {4, 2, 80}, {6, 0, 1}, {6, 4, 247.5}, {6, 5, 2351.25}};
  for (const auto& expected : cases) {
    spirits().setContractLv(expected.contracts);
    EXPECT_DOUBLE_EQ(spirit(expected.spirit).getEffectDmg(0, 0), expected.effect) << expected.spirit;
  }
}

TEST_F(SpiritRulesTest, OwnedSpiritsMultiplyAndOneAtItsMaximumTenfold) {
  EXPECT_EQ(raised("1000"), "1000");
  spirits().setContractLv(1);
  own(1);
  own(2);
  EXPECT_EQ(raised("1000"), "2500");
  EXPECT_EQ(raised("7"), "17");
  EXPECT_EQ(raised("3", Effect::GOLD), "3");
  EXPECT_EQ(raised("1000", Effect::GOLD), "1200");

  // It counts although it isn't owned, which keeps the sum as it is.
  own(3, 30, 10).setHas(false);
  EXPECT_EQ(raised("1000"), "16000");
  EXPECT_EQ(spirits().getSpiritCalculation("1000", Effect::DAMAGE, true), "2500");
}

TEST_F(SpiritRulesTest, SynergyComesFromTheLevelsAndStepsOfAGrade) {
  setTable(E_TABLE::NEW_RAID_WEAPON_SPIRIT_SYNERGY,
           R"([{"grade":2, "increases_lv":0.5, "increases_smelting":2}])");
  spirits().setLoadWeaponSpiritSynergy();
  own(1, 9, 9);
  own(2, 10, 1);
  own(3, 20);
  EXPECT_NEAR(spirits().getSpiritSynergy(2), 17.3, 1e-9);
  give::relicEffect(20, 100);
  EXPECT_NEAR(spirits().getTotalDamageEffect() / spirits().getEffectSum(Effect::DAMAGE), 1.346, 1e-9);
}

TEST_F(SpiritRulesTest, WithoutSettingsNoneIsAtItsMaximumOrRanksUp) {
  setTable(E_TABLE::NEW_RAID_SETTING, "[]");
  raid().setLoadTamrinSetting();
  own(1).setCurrentCount(50);
  spirits().setWearSpirit(spirit(1));
  EXPECT_EQ(raised("1000"), "2000");
  EXPECT_EQ(spirits().getRankUpCount(spirit(1)), 0);
  EXPECT_FALSE(spirits().isContractPossible(1));
}

TEST_F(SpiritRulesTest, TheBuffComesRoundForAWornSpiritThatIsStrongEnough) {
  spirits().setWearSpirit(own(6, 30, 0));
  EXPECT_EQ(spirits().getBuffState(), WeaponSpiritManager::NO_BUFF);
  spirits().setWearSpirit(own(6, 30, 1));
  const double plain = std::stod(UserInfo::getInstance()->getAttackDamageNormal(0, false));
  const std::string away = UserInfo::getInstance()->getAttackDamageNormal(0, true);
  EXPECT_EQ(secondsInState(), 60);
  EXPECT_NEAR(std::stod(UserInfo::getInstance()->getAttackDamageNormal(0, false)) / plain, 3, 0.01);
  EXPECT_EQ(UserInfo::getInstance()->getAttackDamageNormal(0, true), away) << "It lasts only for seconds.";
  // Each reply names the worn spirit again.
  spirits().setWearSpirit(spirit(6));
  for (const int seconds : {10, 50, 10, 50}) EXPECT_EQ(secondsInState(), seconds);

  spirits().setWearSpirit(own(4, 30, 1));
  EXPECT_EQ(spirits().getBuffState(), WeaponSpiritManager::NO_BUFF);
  spirits().setWearSpirit(spirit(6));
  EXPECT_EQ(secondsInState(), 60);
}

TEST_F(SpiritRulesTest, MileageGivesLevelsAndCountsTowardsTheNextReward) {
  const struct {
    int total, reward, level, levelPoints, rewardPoints;
  } cases[] = {{5, 1, 0, 5, 5}, {35, 1, 2, 5, 35}, {45, 2, 2, 15, 35}, {45, 3, 2, 15, 15}, {60, 4, 3, 0, 0}};
  for (const auto& expected : cases) {
    spirits().setTotalMileage(expected.total);
    spirits().setCurrentMileageRewardIdx(expected.reward);
    EXPECT_EQ(spirits().getCurrentMileageLv(), expected.level);
    EXPECT_EQ(spirits().getCurrentMileageLvPoint(), expected.levelPoints);
    EXPECT_EQ(spirits().getCurrentMileageRewardPoint(), expected.rewardPoints);
  }
}

TEST_F(SpiritRulesTest, OnlyOwnedSpiritsAreRememberedAsSeen) {
  Saved::set("k_sfs", "1,x,");
  spirits().setLoadSpirit();
  own(4);
  for (const int index : {-1, 2, 3, 99}) spirits().setFirstSummon(index);
  // The spirit of a later version keeps its place.
  EXPECT_EQ(Saved::text("k_sfs"), "1,0,0,1,0,0,0,");
}

TEST_F(SpiritRulesTest, TheRedDotTellsOfNewSpiritsRankUpsAndContracts) {
  own(1);
  EXPECT_FALSE(spirits().isReddotCondition());
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 2000);
  EXPECT_TRUE(spirits().isReddotCondition());
  spirits().setFirstSummon(0);
  spirit(6).setCurrentCount(50);
  spirit(1).setCurrentCount(3);
  EXPECT_FALSE(spirits().isReddotCondition());
  spirit(1).setCurrentCount(4);
  EXPECT_TRUE(spirits().isReddotCondition());
  spirit(1).setCurrentCount(0);

  const struct {
    int made, stones;
    bool isPossible;
  } contracts[] = {{0, 99, false}, {0, 100, true}, {1, 199, false}, {1, 200, true}, {2, 9999, false}};
  for (const auto& expected : contracts) {
    spirits().setContractLv(expected.made);
    spirits().setSpiritStonCount(expected.stones);
    EXPECT_EQ(spirits().isReddotCondition(), expected.isPossible) << expected.stones;
  }
}

TEST_F(SpiritRulesTest, AFailedReplyChangesNothing) {
  playServer();
  std::vector<int> codes;
  const auto ask = [&] {
    spirits().requestInfo([&](bool succeeded, int code) { codes.push_back(succeeded ? 1 : -code); });
  };
  ask();
  EXPECT_TRUE(spirits().isServerDispatch());
  reply(
      R"({"_spirit_stone":9, "_mileage_reward":3, "_weapon_list":[{"idx":99}, {"idx":2,"level":4,"wear":1}]})");
  ask();
  reply("{}", 500);
  ask();
  reply(R"({"_result":2})");
  spirits().requestMileageReward(nullptr);
  EXPECT_EQ(http.last().fields()["_index"].toInt(), 4);
  reply(R"({"_result":3})");

  EXPECT_EQ(codes, (std::vector{1, 0, -2}));
  EXPECT_FALSE(spirits().isServerDispatch());
  EXPECT_EQ(spirits().getSpiritStonCount(), 9);
  EXPECT_EQ(spirits().getInfoWearSpirit(), &spirit(2));
  EXPECT_EQ(spirit(2).getCurrentLv(), 4);
}

}  // namespace
