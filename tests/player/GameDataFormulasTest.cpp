/*
 * Checks GameData's formulas for hit points, quests, weapons, artifacts, devil equipment, stones,
 * relics and side modes, and the texts built from them. Many tests walk a table of cases, and what
 * a formula needs beyond its arguments is first written into the singletons it reads, such as
 * UserInfo. GameData keeps some results between calls, so several tests ask in a chosen order, ask
 * twice or ask again after a change. Large numbers come back as decimal strings.
 */
#include "game/core/TextManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr E_PLACE devil = E_PLACE::DEVIL;
constexpr E_PLACE prison = E_PLACE::PRISON;

// Every expected number was worked out apart from the game's code.
class GameDataFormulasTest : public GameTest {
 protected:
  // This fixture does not build on FormulaTest, so the first weapon is not taken out of the book
  // of weapons here. A test whose result depends on that number sets it itself.
  GameData* data = GameData::getInstance();
  UserInfo* user = UserInfo::getInstance();
};

TEST_F(GameDataFormulasTest, MonsterHitPoints) {
  // The order of the rows is part of the check. Floor 1002 is asked while 1001 is still unknown,
  // 1003 right after it, then 1001, and then 1002 once more, which must still give its first
  // answer.
  const std::pair<int, const char*> floors[] = {
      {1, "575"},
      {2, "660"},
      {3, "760"},
      {99, "510571000"},
      {100, "587156500"},
      {101, "645872150"},
      {200, "8091374735465"},
      {201, "8738683927354"},
      {501, "14071669569892769760870"},
      // From floor 1000 on each one is made of the one below, if that is known.
      {1002, "579665570605082003400335008506989"},
      {1003, "608648775706050820034003350085069"},
      {1001, "553317135605082003400335008506989"},
      {1002, "579665570605082003400335008506989"}};
  for (const auto& [floor, hp] : floors) EXPECT_EQ(data->GetMonsterHp(normal, floor), hp) << floor;
  // Floor 0 stands for the floor the user is on: with floor 3 set, the answer is the 760 of floor
  // 3 in the table above.
  user->setFloor(normal, 3, false);
  EXPECT_EQ(data->GetMonsterHp(normal, 0), "760");

  // The devil's method takes no floor and reads the user's own, so the loop sets it before each
  // call. Up to floor 100 the numbers are 100 times 1.05 to the power of the floor, rounded: 105
  // at floor 1 and 13150 at floor 100.
  const std::pair<int, const char*> devilFloors[] = {{1, "105"},     {2, "110"},     {99, "12524"},
                                                     {100, "13150"}, {101, "13807"}, {250, "19834210"}};
  for (const auto& [floor, hp] : devilFloors) {
    user->setFloor(devil, floor, false);
    EXPECT_EQ(data->GetMonsterHpDevil(), hp) << floor;
  }

  // Within a run of 20 kills the hit points grow by a tenth per kill, from 200 at kill 1 to 1223
  // at kill 20. The next run starts lower than the last one ended, with 620 at kill 21 and 1880 at
  // kill 41, so the rows stand on both sides of such borders.
  const std::pair<int, const char*> kills[] = {
      {1, "200"},   {2, "220"},      {20, "1223"},   {21, "620"},     {22, "682"},           {40, "3792"},
      {41, "1880"}, {100, "106906"}, {101, "53480"}, {121, "117656"}, {1000, "134122248170"}};
  for (const auto& [kill, hp] : kills) EXPECT_EQ(data->GetMonsterHpPrison(kill), hp) << kill;
  // Beyond what a double holds.
  EXPECT_EQ(data->GetMonsterHpPrison(26500).size(), 140u);
}

TEST_F(GameDataFormulasTest, AFloorKeepsItsHitPointsThroughRevivals) {
  std::map<int, std::string> first;
  // A life that begins high up, then one that climbs from below into its floors.
  for (const auto& [from, to] : {std::pair{2300, 2700}, {990, 2400}}) {
    // The hit points are asked for on every pass, but emplace leaves an existing entry alone.
    // Floors 2300 to 2400 occur in both lives, and the map keeps their answers from the first.
    for (int floor = from; floor <= to; ++floor) first.emplace(floor, data->GetMonsterHp(normal, floor));
  }
  // Within one climb a floor has 105 percent of the one below. Floor 2300 began a life and had
  // nothing below it to build on, and it must keep that value even after the second life has
  // reached it from 2299.
  EXPECT_EQ(first[2501], percentOf(first[2500], "105"));
  EXPECT_NE(first[2300], percentOf(first[2299], "105")) << "That floor came from the formula.";
  // The floors jump up and down on purpose: neither the direction nor the floor asked before may
  // change an answer.
  for (const int floor : {2700, 999, 2300, 2499, 1000, 2299, 2500, 1777, 1778, 2301})
    EXPECT_EQ(data->GetMonsterHp(normal, floor), first[floor]) << floor;
}

TEST_F(GameDataFormulasTest, Quests) {
  struct Case {
    E_PLACE place;
    E_QUEST quest;
    int level;
    const char* earn;
    double price, seconds;
  };
  // The rows include quests past the end of each list. Normal quest 26 earns nothing, yet its
  // price still grows from 1 by 12 percent a level, while devil quest 16 and the prison give a
  // plain 1. The long earnings of quest 19 are the digits of a double written out in full, so they
  // depend on how that double was computed.
  const Case cases[] = {
      {normal, 1, 0, "12", 10, 1},
      {normal, 1, 3, "24", 10 * 1.12 * 1.12 * 1.12, 1},
      {normal, 19, 1, "55800000000000003036676096", 5.53e24 * 1.12, 10800},
      {normal, 26, 5, "0", std::pow(1.12, 5), 1},
      {devil, 2, 1, "300", 735, 3},
      {devil, 2, 3, "420", 700 * 1.05 * 1.05 * 1.05, 3},
      {devil, 8, 0, "32256000", 2091930986880000, 1},
      {devil, 15, 0, "71416456151040000", 5.15453228734243e35, 1},
      {devil, 16, 0, "0", 1, 1},
      {prison, 1, 9, "0", 1, 1},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(data->GetQuestEarnMoney(c.place, c.quest, c.level), c.earn) << c.quest;
    EXPECT_DOUBLE_EQ(data->GetQuestUpgradeMoney(c.place, c.quest, c.level), c.price) << c.quest;
    EXPECT_EQ(data->GetQuestSpendTime(c.place, c.quest), c.seconds) << c.quest;
  }
  user->setHonorLevel(1002, 2, false);
  EXPECT_EQ(data->GetQuestEarnMoney(normal, 1, 1), "132");
  // At level 0 the honor changes nothing; the quest still shows its plain 12.
  EXPECT_EQ(data->GetQuestEarnMoney(normal, 1, 0), "12");
}

TEST_F(GameDataFormulasTest, WeaponPricesAndAttacks) {
  struct Case {
    E_EQUIP weapon;
    // The leading digits and how many there are, at every weapon after which the steps change.
    const char* price;
    size_t priceDigits;
    const char* attack;
    size_t attackDigits;
  };
  const Case cases[] = {
      {68, "1368", 55, "4635", 34},   {69, "4925", 56, "6953", 35},  {76, "3859", 67, "1188", 44},
      {77, "3859", 69, "2376", 45},   {82, "3859", 79, "7603", 51},  {83, "1929", 83, "1520", 53},
      {89, "3015", 105, "9732", 60},  {90, "1507", 110, "4866", 62}, {92, "3769", 119, "1216", 66},
      {93, "3769", 123, "2433", 67},  {99, "3769", 147, "1557", 75}, {100, "3769", 152, "7785", 76},
      {133, "3769", 317, "9063", 132}};
  // These numbers have up to 317 digits, so only the first four and the length are compared. A
  // wrong step between two weapons shows up in one or the other.
  for (const Case& c : cases) {
    const std::string price = data->GetEquipUpgradeMoney(normal, c.weapon, 0);
    EXPECT_EQ(price.substr(0, 4), c.price) << c.weapon;
    EXPECT_EQ(price.size(), c.priceDigits) << c.weapon;
    const std::string attack = data->GetEquipAttack(normal, c.weapon, 1, 0);
    EXPECT_EQ(attack.substr(0, 4), c.attack) << c.weapon;
    EXPECT_EQ(attack.size(), c.attackDigits) << c.weapon;
  }

  // On normal floors each level adds half of the first price, 300 on 600. In the devil's place it
  // adds a fifth, 100 on 500.
  const char* prices[] = {"600", "900", "1200", "1500", "1800", "2100", "2400"};
  const char* devilPrices[] = {"500", "600", "700", "800", "900", "1000", "1100"};
  for (int level = 0; level <= 6; ++level) {
    EXPECT_EQ(data->GetEquipUpgradeMoney(normal, 2, level), prices[level]);
    EXPECT_EQ(data->GetEquipUpgradeMoney(devil, 2, level), devilPrices[level]);
  }
  EXPECT_EQ(data->GetEquipUpgradeMoney(prison, 40, 1), "150");
  // A weapon that doesn't exist leaves no trace in the price of the first one.
  data->GetEquipUpgradeMoney(normal, 0, 0);
  // This must come right after the call for weapon 0, whose result is thrown away. The expected
  // 350 follows the rule above: 100 and five times 50.
  EXPECT_EQ(data->GetEquipUpgradeMoney(normal, 1, 5), "350");

  EXPECT_EQ(data->GetEquipAttack(normal, 2, 0, 9), "150");
  EXPECT_EQ(data->GetEquipAttack(normal, 2, 2, 0), "180");
  // The last number, 3, raises the 180 of the line before by half to 270. The prison gives the
  // same, the devil's place its own 60.
  EXPECT_EQ(data->GetEquipAttack(normal, 2, 2, 3), "270");
  EXPECT_EQ(data->GetEquipAttack(devil, 2, 2, 3), "60");
  EXPECT_EQ(data->GetEquipAttack(prison, 2, 2, 3), "270");
}

TEST_F(GameDataFormulasTest, ArtifactPrices) {
  struct Case {
    E_PLACE place;
    E_ARTIFACT artifact;
    int level;
    double price;
  };
  // Artifact 1 costs 20 and 10 more for each level, so 50 at level 3. Artifact 107, one past the
  // last that has a price here, costs 0, and so do 45 on normal floors and 39 in the devil's
  // place.
  const Case cases[] = {
      {normal, 1, 0, 20},
      {normal, 1, 3, 50},
      {normal, 10, 1, 400},
      {normal, 10, 9, 2200},
      {normal, 34, 0, 500},
      {normal, 34, 1, 500},
      {normal, 12, 20, 13266488.52572211},
      {normal, 17, 50, 5025061348.1152525},
      {normal, 45, 5, 0},
      {normal, 63, 2, 1.02e58},
      {normal, 67, 1, 1.1e61},
      {normal, 68, 1, 1.01e63},
      {normal, 79, 4, 8e78},
      {normal, 84, 4, 1.2311444133449161e83},
      {normal, 92, 0, 365},
      {normal, 103, 2, 8900},
      {normal, 106, 0, 750},
      {normal, 106, 4, 9400},
      {normal, 107, 1, 0},
      {devil, 35, 2, 1.2e8},
      {devil, 39, 5, 0},
      {devil, 84, 1, 1.1e86},
      {prison, 1, 3, 50},
  };
  for (const Case& c : cases)
    EXPECT_DOUBLE_EQ(data->GetArtifactUpgradeKey(c.place, c.artifact, c.level), c.price) << c.artifact;
}

TEST_F(GameDataFormulasTest, ArtifactDiscounts) {
  // The rows differ in type, generation and price_type_idx, because a discount reaches some
  // artifacts and passes others by. Artifact 13 has type 1 like 1 and 84, but price_type_idx 3.
  setTable(E_TABLE::ARTIFACT, R"([{"idx":1,"type":1,"generation":1,"price_type_idx":2},
                                  {"idx":5,"type":0,"price_type_idx":2},
                                  {"idx":12,"type":5,"generation":1,"price_type_idx":2},
                                  {"idx":13,"type":1,"generation":2,"price_type_idx":3},
                                  {"idx":22,"type":5,"generation":3,"price_type_idx":2},
                                  {"idx":84,"type":1,"generation":15,"price_type_idx":2}])");
  data->loadArtifactData();
  // Prices on normal floors are kept, so they are dropped before each question. Without that, a
  // costume, step or artifact added since the last question would not show.
  const auto expect = [&](E_ARTIFACT artifact, double price) {
    data->initArtifactSaveData(normal);
    EXPECT_DOUBLE_EQ(data->GetArtifactUpgradeKey(normal, artifact, 0), price) << artifact;
  };
  expect(1, 20 * 0.25);
  expect(5, 100);
  expect(12, 5e6);
  expect(13, 1e6);
  expect(22, 1e14 * 0.1);

  CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 15, 1);
  // Kept until somebody says that something has changed.
  EXPECT_DOUBLE_EQ(data->GetArtifactUpgradeKey(normal, 22, 0), 1e13);
  UserInfoConfig::getInstance()->setNewbieStep(2);
  // The price falls in steps: 20 times 0.8 times 0.95 times 0.25 is about 3.8. The long factor is
  // 0.95 held as a float and widened to double; a plain 0.95 would miss by more than the
  // comparison allows.
  expect(1, 20 * 0.8 * 0.949999988079071 * 0.25);
  expect(84, 2.5e82 * 0.8 * 0.949999988079071);
  expect(5, 100);
  expect(12, 5e6);
  // Together these halve the price of 12 and take three tenths off 13 and 22. Artifact 13 still
  // gets neither the 0.8 nor the 0.95 that 1 and 84 get.
  for (const E_ARTIFACT discount : {89, 90, 91}) user->setArtifactLevel(normal, discount, 1, false);
  expect(12, 5e6 * 0.5);
  expect(13, 1e6 * 0.7);
  expect(22, 1e13 * 0.7);
  // None of the discounts reaches the devil's place: 84 costs its full 1e86 at level 0, which fits
  // the 1.1e86 at level 1 in the test above.
  EXPECT_DOUBLE_EQ(data->GetArtifactUpgradeKey(devil, 84, 0), 1e86);
}

TEST_F(GameDataFormulasTest, ArtifactEffects) {
  struct Case {
    E_ARTIFACT artifact;
    int level, reinforce;
    double effect;
  };
  // Rows of the same artifact differ in level or reinforcement, so a kept effect must be matched
  // by both. Artifact 1 at level 26 gives 405 without reinforcement and 516 with 2.
  const Case cases[] = {
      {1, 26, 0, 405},
      {1, 26, 2, 516},
      {4, 51, 0, 515},
      {9, 5, 0, 50},
      {12, 11, 0, 12},
      {12, 161, 0, 1245174},
      {12, 700, 0, 2.8356863910078207e38},
      {13, 150, 0, 6},
      {14, 100, 0, 1.5},
      {15, 260, 0, 12.19999972730875},
      {17, 101, 0, 10.178022425570504},
      {18, 26, 0, 0.27},
      {21, 51, 1, 100.52},
      {22, 10, 5, 1},
      {22, 4001, 0, 16208.2},
      {23, 10, 5, 15},
      {23, 51, 0, 52},
      {23, 5001, 0, 252602},
      {34, 11, 0, 111},
      {34, 99, 0, 249},
      {50, 0, 0, 0},
      {50, 1, 0, 1000},
      {102, 1, 0, 99.9},
      {103, 3, 0, 0.20000000149011612},
      {104, 2, 0, 1500000},
      {105, 2, 0, 308.1537326217896},
      {106, 3, 0, 10.5},
      {107, 3, 0, 0},
      {0, 3, 3, 0},
  };
  // Twice, since the last one of each artifact is kept.
  for (int i = 0; i < 2; ++i) {
    for (const Case& c : cases) {
      const double effect = data->GetArtifactEffect(c.artifact, c.level, c.reinforce);
      // The tolerance is a billionth of the expected effect, so a row that expects 0 has none and
      // must match exactly.
      EXPECT_NEAR(effect, c.effect, c.effect * 1e-9) << c.artifact << " " << c.level;
    }
  }
  user->setHonorLevel(1003, 4, false);
  // The same question gave 50 in the table above. The honor must raise it to 90 even though an
  // effect was kept, and level 0 must stay at 0.
  EXPECT_EQ(data->GetArtifactEffect(9, 5, 0), 90);
  EXPECT_EQ(data->GetArtifactEffect(9, 0, 0), 0);

  // The second number is a percentage and the result is cut to a whole number: 0.125 percent of
  // 12345 is 15.43 and gives 15.
  EXPECT_EQ(data->GetArtifacEffecttCalculation("1000000", 50), "500000");
  EXPECT_EQ(data->GetArtifacEffecttCalculation("10", 1), "0");
  EXPECT_EQ(data->GetArtifacEffecttCalculation("12345", 0.125), "15");
}

TEST_F(GameDataFormulasTest, DevilEquipment) {
  struct Case {
    E_EQUIP_TYPE slot;
    E_EQUIP_IDX item;
    int level;
    E_EQUIP_OPTION option;
    int total, lastStep;
  };
  // The total is all that the item has gathered up to this level, the last step only what this
  // very level added. Item 7 in slot 0 has 8 at level 449 and 13 at level 450, so its last step is
  // 5. At a level that adds nothing the last step is 0, whatever the total.
  const Case cases[] = {
      {0, 7, 49, 0, 0, 0},    {0, 1, 100, 0, 2, 0},   {0, 1, 150, 0, 4, 2},      {0, 7, 449, 0, 8, 0},
      {0, 7, 450, 0, 13, 5},  {0, 9, 500, 1, 200, 0}, {0, 10, 500, 1, 700, 500}, {1, 3, 250, 2, 30, 10},
      {2, 7, 450, 4, 50, 30}, {2, 2, 100, 5, 5, 5},   {3, 2, 250, 6, 50, 0},     {3, 10, 500, 1, 0, 0},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(data->GetEquipOptionTotalRateDevil(c.slot, c.item, c.level, c.option), c.total)
        << c.slot << c.option;
    EXPECT_EQ(data->GetEquipOptionOneRateDevil(c.slot, c.item, c.level, c.option), c.lastStep)
        << c.slot << c.option;
  }
  EXPECT_EQ(data->GetEquipReinforceKeyDevil(1, 0), "10");
  EXPECT_EQ(data->GetEquipReinforceKeyDevil(3, 1), "1100");
  EXPECT_EQ(data->GetEquipReinforceKeyDevil(18, 0), "10");
  EXPECT_EQ(data->GetEquipEvolutionSpendDevil(17).devilKey, 5e18);
  EXPECT_DOUBLE_EQ(data->GetEquipUpgradeMoneyDevil(1, 1), 110);
  EXPECT_EQ(data->GetEquipEvolutionRateDevil(3), 49);
  EXPECT_EQ(data->GetEquipReinforceRateDevil(0), 0);
}

TEST_F(GameDataFormulasTest, StonesBooksAndLegends) {
  struct Case {
    E_ENCHANT_STONE stone;
    int count;
    const char* effect;
  };
  // Stone 3 stops growing: 9999 of them give no more than 4300.
  const Case cases[] = {{1, 1, "115"},
                        {1, 201, "155828525970599"},
                        {1, 402, "7139912579291755902402560"},
                        {2, 200, "2409919865102884929536"},
                        {2, 402, "22626831966808224944759687023282880512"},
                        {3, 1, "101"},
                        {3, 4300, "381862359834846232576"},
                        {3, 9999, "381862359834846232576"},
                        {4, 5, "100"}};
  for (const Case& c : cases) EXPECT_EQ(data->GetEnchantStoneEffect(c.stone, c.count, false), c.effect);
  EXPECT_EQ(data->GetEnchantStoneEffect(3, 0, true), "0");
  EXPECT_EQ(data->GetEnchantStoneEffectNew(4, 1, false), "168");
  EXPECT_EQ(data->GetEnchantStoneEffectNew(4, 6, false), "263");
  // With true as the last argument the basic 100 is left out, so 263 becomes 163. That is also why
  // no stones at all give 0 above.
  EXPECT_EQ(data->GetEnchantStoneEffectNew(4, 6, true), "163");
  EXPECT_EQ(data->GetEnchantStoneEffectNew(4, 4001, false), data->GetEnchantStoneEffectNew(4, 4000, false));

  // The price depends on how many stones the user holds and does not simply rise. The rows stand
  // on both sides of two jumps, from 5 to 6 and from 1139 to 1140.
  for (const auto& [held, price] :
       std::map<int, int>{{0, 10}, {5, 5}, {6, 11}, {1139, 5}, {1140, 200}, {5000, 200}}) {
    user->setEnchantStoneCount(2, 4, held, false);
    EXPECT_EQ(data->GetEnchantStonePrice(4), price) << held;
  }

  // The thirtieth weapon brings a jump from 178 to 453, so both sides of it are checked.
  for (const auto& [weapons, effect] :
       std::map<int, const char*>{{0, "100"}, {29, "178"}, {30, "453"}, {120, "10765"}}) {
    user->setEquipPermanent(normal, weapons, false);
    EXPECT_EQ(data->GetDexEffect(false), effect) << weapons;
  }
  // 1 monster at level 1, 49 at level 2 and 51 at level 3.
  for (int monster = 1; monster <= 101; ++monster)
    user->setMonsterSoulLevel(monster, monster == 1 ? 1 : monster <= 50 ? 2 : 3, false);
  EXPECT_EQ(data->GetDexMonsterEffect(false), "4814");

  // Parts 0 and 7 have no legend effect and give 0, as does level 0 below for a part that has one.
  for (const auto& [part, effect] :
       std::map<int, double>{{0, 0}, {1, 3125}, {2, 3.2}, {4, 100000}, {6, 0.05}, {7, 0}})
    EXPECT_DOUBLE_EQ(data->GetCostumeLegendEffect(part, 5), effect) << part;
  EXPECT_EQ(data->GetCostumeLegendEffect(1, 0), 0);
}

TEST_F(GameDataFormulasTest, RelicsHonorsAndTheRaidJewel) {
  struct Case {
    E_RELIC relic;
    int level, gems;
    double effect;
  };
  // Relic 4 gives nothing at level 0, 1500 at level 1 and 750 more for each further level, so 3000
  // at level 3. Relic 10 does not exist and gives 0 for both price and effect.
  for (const Case& c : {Case{1, 20, 2400, 0.05}, Case{4, 0, 1800, 0}, Case{4, 1, 2000, 1500},
                        Case{4, 3, 2400, 3000}, Case{5, 19, 2000, 4750}, Case{10, 3, 0, 0}}) {
    EXPECT_EQ(data->GetRelicUpgradeGem(c.relic, c.level), c.gems) << c.relic;
    EXPECT_DOUBLE_EQ(data->GetRelicEffect(c.relic, c.level), c.effect) << c.relic;
  }
  // The price starts at 2 and rises by 2 a level until it stays at 10 from level 4 on. The other
  // honor rises by 10 from 100 and stays at 300 from level 20 on.
  for (const auto& [level, price] : std::map<int, int>{{0, 2}, {3, 8}, {4, 10}, {9, 10}})
    EXPECT_EQ(data->GetHonorPrice(1001, level), price);
  for (const auto& [level, price] : std::map<int, int>{{0, 100}, {19, 290}, {20, 300}, {21, 300}})
    EXPECT_EQ(data->GetHonorPrice(1003, level), price);
  // Each level costs a fifth more than the one before, cut to a whole number: 10000 times 1.2 to
  // the sixth is 29859.84 and gives 29859. A level of -1 is priced like level 0.
  for (const auto& [level, price] :
       std::map<int, const char*>{{-1, "10000"}, {1, "12000"}, {2, "14400"}, {6, "29859"}})
    EXPECT_EQ(data->GetTamringiokUpgradeKey(level), price);
  EXPECT_EQ(data->GetTamringiokEffect(400), 305);
}

TEST_F(GameDataFormulasTest, SideModes) {
  EXPECT_EQ(data->GetMineSpendTime(6), 129600);
  EXPECT_EQ(data->GetMineSpendTime(7), 1134000);
  // Mine 0 takes as long as mine 7. Mine 12 below gets the picture of the first ore but an empty
  // name.
  EXPECT_EQ(data->GetMineSpendTime(0), 1134000);
  EXPECT_EQ(data->GetMineMineralPath(12), "Assets/icon/ore_1.png");
  EXPECT_EQ(data->GetMineMineralName(12), "");

  // 99999 comes back where there is no ordinary price: for jelly 0 from level 22, although its
  // effect at that level is still defined, and for jelly 3, which does not exist.
  const std::pair<int, int> prices[] = {{0, 10}, {21, 130}, {22, 99999}};
  for (const auto& [level, price] : prices) EXPECT_EQ(data->GetJellyUpgrade(0, level), price);
  for (const auto& [level, price] : std::map<int, int>{{14, 50}, {15, 60}, {30, 70}, {49, 70}})
    EXPECT_EQ(data->GetJellyUpgrade(2, level), price);
  EXPECT_EQ(data->GetJellyUpgrade(3, 0), 99999);
  EXPECT_EQ(data->GetJellyEffect(0, 22), 480);

  EXPECT_EQ(data->getMonsterSoulLevelRequirTotal(9), 300);
  // isMonsterSoulLevel takes no monster, so it has to find one among the user's that can rise.
  // Only monster 210 is given a level and souls, and from level 1 it needs 150.
  user->setMonsterSoulLevel(210, 1, false);
  for (const auto& [souls, isEnough] : std::map<int, bool>{{149, false}, {150, true}}) {
    user->setMonsterSoul(210, souls, false);
    EXPECT_EQ(data->isMonsterSoulLevel(), isEnough) << souls;
  }
  // From level 3 there is nothing left to rise to, so even 1000 souls are not enough.
  user->setMonsterSoulLevel(210, 3, false);
  user->setMonsterSoul(210, 1000, false);
  EXPECT_FALSE(data->isMonsterSoulLevel());

  EXPECT_EQ(data->GetCostumeIconPath(1, 3), "Assets/icon_costume/head_03.png");
  // Part 7 shares the pictures of the cape, and numbers are padded to two digits.
  EXPECT_EQ(data->GetCostumeIconPath(7, 12), "Assets/icon_costume/cape_12.png");
  EXPECT_EQ(data->GetCostumeIconPath(8, 1), "");
  EXPECT_EQ(data->GetAuraColor(40), Rgb(29, 35, 36));
  EXPECT_EQ(data->GetAuraColor(999), Rgb(27, 171, 149));
}

TEST_F(GameDataFormulasTest, TextsNameTheirNumbers) {
  useGamePackage();
  // Asked before the language table is replaced below, since the text comes from the game's
  // package. The 2 is what level 150 adds; the total at that level would be 4.
  EXPECT_EQ(data->GetEquipOptionExplainDevil(0, 1, 150, 0), "Critical chance +2%");
  EXPECT_EQ(data->GetEquipOptionExplainDevil(0, 1, 150, 7), "");

  CostumeManager* costumes = CostumeManager::getInstance();
  // The texts have to be in place before the costume that names them by key: first the language
  // table and textInit, then the costume table and setLoad.
  setTable(E_TABLE::LANGUAGE_TEXT,
           R"([{"key":"name","text_en":"Armour"}, {"key":"bonus","text_en":"Keys +%.0f%% %s"}])");
  TextManager::getInstance()->textInit();
  setTable(E_TABLE::COSTUME, R"([{"type":"body", "idx":40, "name_key":"name", "comment_key":"bonus"}])");
  costumes->setLoad();
  costumes->setExist(CostumeManager::BODY, 40, 3);
  EXPECT_EQ(data->GetCostumeLegendName(CostumeManager::BODY, 40), "LV.3 Armour");
  // Only the number is filled in, and the %s stays as it stands. The 80 at level 3 agrees with the
  // 180 keys out of 100 that this costume gives in GameDataKeysTest. Costume 39 is not in the
  // table and has no text.
  EXPECT_EQ(data->GetCostumeLegendDesc(CostumeManager::BODY, 40), "Keys +80% %s");
  EXPECT_EQ(data->GetCostumeLegendDesc(CostumeManager::BODY, 39), "");
}

}  // namespace
