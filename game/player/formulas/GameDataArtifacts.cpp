/*
 * Works out what an artifact's next level costs and what its levels are worth. Both start from a
 * table whose rows cover ranges of artifact numbers and hold plain figures or a function of the
 * level. Outside the devil world a price then passes through the discounts. The last price and
 * effect of each artifact are kept; prices also depend on costumes, the newbie step and discount
 * artifacts, so initArtifactSaveData has to follow a change of those, while effects are kept under
 * the level they were worked out for.
 */
#include <algorithm>
#include <cmath>
#include <iterator>

#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/Artifacts.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Ramp.h"

namespace {

// The row of an artifact; null when the table has none. Rows stand in the order of the artifacts.
template <class Row, size_t Count>
const Row* find(const Row (&rows)[Count], E_ARTIFACT artifact) {
  // Stops at the first row that ends at or after the number, which is right only while rows ascend
  // without overlapping. The number may still lie in a gap before that row: in the prices 45 lands
  // on the row 46 to 49 and gives null.
  const Row* row =
      std::find_if(std::begin(rows), std::end(rows), [&](const Row& row) { return artifact <= row.last; });
  return row != std::end(rows) && artifact >= row->first ? row : nullptr;
}

// --- Prices ----------------------------------------------------------------------------------------------

struct DevilPrice {
  // The price is linear in the level: artifact 35 at level 5 costs 1e8 + 5 * 1e7 = 1.5e8.
  E_ARTIFACT first, last;
  double base, perLevel;
};
constexpr DevilPrice devilPrices[] = {
    {35, 38, 1e8, 1e7},   {40, 43, 1e18, 1e17}, {46, 49, 1e27, 1e26}, {54, 57, 1e37, 1e36},
    {59, 62, 1e46, 1e45}, {64, 67, 1e55, 1e54}, {69, 72, 1e64, 1e63}, {74, 77, 1e73, 1e72},
    {79, 82, 1e82, 1e81}, {84, 87, 1e86, 1e85},
};

// From a base of 150, level 8 costs 2150 and every level from 9 on 2200.
double upTo2200(double base, int level) {
  return std::min(base + 250.0 * level, 2200.0);
}

double fivePercentEach(double base, int level) {
  // No price is larger than infinity.
  for (int i = 0; i < level && std::isfinite(base); ++i) base *= 1.05;
  return base;
}

double slowPower(double base, int level) {
  return base * std::pow(1.0001, level);
}

// Level 1 costs 500, the same as level 0, which takes the base of the row.
double pickaxe(double, int level) {
  return 400 + 100.0 * level;
}

double power15(double base, int level) {
  return base * std::pow(level, 1.5);
}

double power115(double base, int level) {
  return base * std::pow(level, 1.15);
}

// Counts the level being bought, plus four more for every full five of them, and rounds up to
// whole hundreds. So the price jumps at each fifth: level 3 costs 3700, level 4 already 9400.
double inHundreds(double, int level) {
  const double next = level + 1.0;
  return 100 * std::ceil(7.5 * std::pow(next + 4 * std::trunc(next * 0.2), 1.15));
}

struct Price {
  E_ARTIFACT first, last;
  double base, perLevel = 0;
  // Gives the price from level 1 on, where it isn't base and levels.
  double (*grow)(double base, int level) = nullptr;
};
// Keep the rows ascending, since find relies on it. A number without a row, such as 45, costs 0.
constexpr Price prices[] = {
    {1, 1, 20, 10},
    {2, 2, 50, 25},
    {3, 4, 40, 20},
    {5, 5, 100, 50},
    {6, 6, 40, 20},
    {7, 7, 200, 100},
    {8, 8, 40, 20},
    {9, 9, 200, 200},
    {10, 11, 150, 0, upTo2200},
    {12, 12, 5e6, 0, fivePercentEach},
    {13, 13, 1e6, 1e4},
    {14, 16, 2e6, 2e4},
    {17, 17, 5e9, 0, slowPower},
    {18, 21, 1e9, 1e8},
    {22, 22, 1e13, 1e12},
    {23, 26, 1e19, 1e18},
    {27, 27, 1e33, 1e32},
    {28, 31, 1e25, 1e24},
    {32, 32, 100, 100},
    {33, 33, 1e39, 1e38},
    {34, 34, 500, 0, pickaxe},
    {35, 38, 1e37, 1e36},
    {39, 39, 1e43, 1e42},
    {40, 43, 1e41, 1e40},
    {44, 44, 1e45, 1e44},
    {46, 49, 1e46, 1e45},
    {50, 50, 500, 350},
    {51, 51, 600, 200},
    {52, 52, 150, 50},
    {53, 53, 1e48, 1e47},
    {54, 57, 1e51, 1e50},
    {58, 58, 1e53, 1e52},
    {59, 62, 1e56, 1e55},
    {63, 63, 1e58, 1e56},
    {64, 67, 1e61, 1e60},
    {68, 68, 1e63, 1e61},
    {69, 72, 1e66, 1e65},
    {73, 73, 1e68, 1e66},
    {74, 77, 1e71, 1e70},
    {78, 78, 1e73, 1e71},
    {79, 82, 1e78, 0, power15},
    {83, 83, 1e80, 0, power15},
    {84, 87, 2.5e82, 0, power115},
    {88, 88, 1.25e84, 0, power115},
    {89, 89, 50},
    {90, 90, 155},
    {91, 91, 260},
    {92, 92, 365},
    {93, 93, 450},
    {94, 94, 470},
    {95, 95, 490},
    {96, 96, 510},
    {97, 97, 530},
    {98, 98, 550},
    {99, 99, 570},
    {100, 100, 590},
    {101, 101, 610},
    {102, 102, 1500},
    {103, 103, 4500, 2200},
    {104, 104, 5000, 1000},
    {105, 105, 5000},
    {106, 106, 750, 0, inHundreds},
};

template <class Row>
double priceOf(const Row* row, int level) {
  return row ? row->base + row->perLevel * level : 0;
}

double fullPrice(E_PLACE place, E_ARTIFACT artifact, int level) {
  if (place == E_PLACE::DEVIL) return priceOf(find(devilPrices, artifact), level);
  const Price* row = find(prices, artifact);
  // Level 0 takes the bare base, because the power formulas would make it free: 0 to the power of
  // 1.5 is 0.
  return row && row->grow && level >= 1 ? row->grow(row->base, level) : priceOf(row, level);
}

// What is left of the price for each generation from 1 on: always, when levels are bought with keys, and
// with the discount artifact of the generation.
struct Discount {
  double forKeys, withArtifact;
};
constexpr Discount discounts[] = {
    {0.25, 0.5}, {0.5, 0.7}, {0.5, 0.7}, {0.1, 0.2}, {1, 0.7}, {1, 0.7}, {1, 0.7},
    {1, 0.7},    {1, 0.25},  {1, 0.7},   {1, 0.7},   {1, 0.7}, {1, 0.7}, {1, 0.001},
};

// The reductions multiply. A price of 100 in generation 1, paid in keys, with the head costume,
// newbie step 1 and the discount artifact, becomes 100 * 0.8 * 0.9 * 0.25 * 0.5 = 9.
double discounted(double price, E_PLACE place, const ModelInfo::InfoArtifact& artifact) {
  const bool isForKeys = artifact.priceType == E_ITEMS::KEY && artifact.type != artifact::chain::totalDamage;
  if (isForKeys && artifact.type != artifact::chain::none) {
    if (CostumeManager::getInstance()->isEquip(CostumeManager::HEAD, 15)) price *= 0.8;
    const int newbieStep = UserInfoConfig::getInstance()->getNewbieStep();
    if (newbieStep == 1) price *= 0.9f;
    if (newbieStep == 2) price *= 0.95f;
  }
  const int generation = artifact.generation;
  const bool hasDiscount = generation >= 1 && generation <= static_cast<int>(std::size(discounts));
  // Generations outside the table get factors of 1, so their price stays as it is here.
  const Discount discount = hasDiscount ? discounts[generation - 1] : Discount{1, 1};
  if (isForKeys) price *= discount.forKeys;
  // The discount artifacts are numbered in a row, one for each generation: generation 3 looks at
  // firstDiscount + 2. This one also counts for artifacts that aren't paid for with keys.
  if (hasDiscount &&
      UserInfo::getInstance()->getArtifactLevel(place, artifact::firstDiscount + generation - 1) > 0)
    price *= discount.withArtifact;
  return price;
}

// --- Effects ---------------------------------------------------------------------------------------------

double reinforceEffect(int reinforce) {
  // Without this a reinforcement of 0 would already give 100, as much as the first one does.
  if (reinforce < 1) return 0;
  return std::trunc((std::pow(reinforce, 1.3) - reinforce + 2) * 25) + 50;
}

// Every level adds a step that grows every `wider` levels, and grows by more from each hundred to the next.
// Whole hundreds are summed at once.
double hundreds(int wider, double unit, int level) {
  // `wider` has to divide 100, or the sum over whole hundreds would no longer match the
  // level-by-level one.
  const int steps = 100 / wider;
  double effect = 0;
  double step = 0;
  for (int i = 0; i < level / 100; ++i) {
    // What the step gains within this hundred. The line below sums the hundred as an arithmetic
    // series, including the step carried in from earlier ones: with `wider` 25 and unit 0.01 the
    // first hundred gives 0.04 * 5 * 12.5 = 2.5, the same as 25 * (0.01 + 0.02 + 0.03 + 0.04).
    const double growth = (steps + steps * i) * unit;
    effect += growth * (steps + 1 + steps * i) * (wider * 0.5);
    step += growth;
  }
  // The rest goes level by level from the carried step: level 101 adds 0.04 + 0.02 to those 2.5
  // and gives 2.56.
  for (int i = level / 100 * 100; i < level; ++i) {
    if (i % wider == 0) step += (i / 100 + 1) * unit;
    effect += step;
  }
  return effect;
}

// Each level adds 15, and 15 more after every 25 levels. The full blocks are summed by their
// average: level 30 gives 25 * 15 + 5 * 30 = 525.
double artifact1(int level) {
  const double tier = level / 25 + 1;
  const int rest = level % 25;
  return (level - rest) * (tier * 0.5 * 15) + rest * 15 * tier;
}

// Starts at 10 a level and gains 5 every 50 levels: level 60 gives 50 * 10 + 10 * 15 = 650.
double artifact4(int level) {
  const double tier = level / 50;
  const int rest = level % 50;
  return (level - rest) * ((tier - 1) * 0.5 * 5 + 10) + rest * (5 * tier + 10);
}

double artifact12(int level) {
  double effect = 0;
  // A level's share doubles every ten levels, so level 20 gives 10 * 1 + 10 * 2 = 30. From level
  // 151 on the second term doubles it once more each time, which makes it fourfold. The loop ends
  // once the sum is infinite, as more levels can't change it.
  for (int i = 1; i <= level && std::isfinite(effect); ++i)
    effect += std::ldexp(1, (i - 1) / 10 + (i > 150 ? (i - 141) / 10 : 0));
  return effect;
}

// 0.01 a level, and 0.01 more after every 50: level 60 gives 0.5 + 0.2 = 0.7.
double artifact14(int level) {
  const double tier = level / 50 + 1;
  const int rest = level % 50;
  return (level - rest) * tier * 0.5 * 0.01 + rest * tier * 0.01;
}

double artifact17(int level) {
  double effect = 0;
  double step = 0.1;
  for (int i = 1; i <= level; ++i) {
    // The step grows by 1.5 % at levels 51, 101 and so on, each time on top of the last growth:
    // level 60 gives 5 + 10 * 0.1015 = 6.015.
    if (i > 50 && i % 50 == 1) step *= 1.015f;
    effect += step;
  }
  return effect;
}

double artifact34(int level) {
  double effect = 100;
  // Levels 0 and 1 both give 100, level 11 gives 100 + 9 * 1 + 2 = 111, and from level 50 on it
  // stays at 249.
  for (int i = 1; i < std::min(level, 50); ++i) effect += i / 10 + 1;
  return effect;
}

struct Effect {
  E_ARTIFACT first, last;
  double (*at)(int level);
};
// Rows must ascend here too. Level 0 doesn't mean 0 in every row: artifact 2 starts at 5 and
// artifact 3 at 50.
constexpr Effect effects[] = {
    {1, 1, artifact1},
    {2, 2, [](int level) { return level + 5.0; }},
    {3, 3, [](int level) { return 25.0 * level + 50; }},
    {4, 4, artifact4},
    {5, 5, [](int level) { return 0.1 * level; }},
    {6, 6, [](int level) { return 2.0 * level; }},
    {7, 7, [](int level) { return 0.5 - 0.04 * level; }},
    {8, 9, [](int level) { return 10.0 * level; }},
    {10, 11, [](int level) { return 5.0 * level; }},
    {12, 12, artifact12},
    {13, 13, [](int level) { return hundreds(25, 0.01, level); }},
    {14, 14, artifact14},
    {15, 15, [](int level) { return hundreds(50, 0.01f, level); }},
    {16, 16, artifact14},
    {17, 17, artifact17},
    {18, 18, [](int level) { return ramp<25, 5000>(0.01, level); }},
    {19, 21, [](int level) { return ramp<50, 5000>(0.01, level); }},
    {22, 22, [](int level) { return ramp<50, 4000>(0.1, level); }},
    {23, 31, ramp},
    {32, 32, [](int level) { return 1.0 * level; }},
    {33, 33, ramp},
    {34, 34, artifact34},
    {35, 44, ramp},
    {45, 45, [](int level) { return 1.0 * level; }},
    {46, 49, ramp},
    {50, 50, [](int level) { return level == 0 ? 0 : 1100 - 100.0 * level; }},
    {51, 51, [](int level) { return 10.0 * level; }},
    {52, 52, [](int level) { return 1.0 * level; }},
    {53, 88, ramp},
    {89, 89, [](int level) { return 50.0 * level; }},
    {90, 91, [](int level) { return 30.0 * level; }},
    {92, 92, [](int level) { return 80.0 * level; }},
    {93, 96, [](int level) { return 30.0 * level; }},
    {97, 97, [](int level) { return 75.0 * level; }},
    {98, 101, [](int level) { return 30.0 * level; }},
    {102, 102, [](int level) { return 99.9 * level; }},
    {103, 103, [](int level) { return level < 1 ? 0 : 0.1 + 0.05f * (level - 1.0); }},
    {104, 104, [](int level) { return level < 1 ? 0 : std::pow(1.5, level - 1) * 1000000; }},
    {105, 105, [](int level) { return level < 1 ? 0 : (std::pow(1.002f, 10.0 * level) * level + 1) * 100; }},
    {106, 106, [](int level) -> double { return 3.5f * static_cast<float>(level); }},
};

}  // namespace

double GameData::GetArtifactUpgradeKey(E_PLACE place, E_ARTIFACT artifact, int level) {
  auto& kept = _artifactKeys[place];
  // Only the last level asked for is kept. An empty slot reads as level 0 with value 0, so the
  // test for a value above 0 keeps it from passing as a free level 0.
  if (const LastValue last = kept.get(artifact); last.level == level && last.value > 0) return last.value;
  double price = fullPrice(place, artifact, level);
  const ModelInfo::InfoArtifact* info = GetArtifactInfo(artifact);
  if (info && place != E_PLACE::DEVIL) price = discounted(price, place, *info);
  kept.set(artifact, {level, price});
  return price;
}

double GameData::GetArtifactEffect(E_ARTIFACT artifact, int level, int reinforce) {
  // Above 22 a reinforcement counts as a further level: level 100 with 5 reinforcements is worth
  // level 105. It has to be added before the lookup, so that the kept effect belongs to the raised
  // level.
  if (artifact > 22) level = cappedSum(level, reinforce);
  if (artifact == artifact::keys && level > 0)
    level = cappedSum(level, UserInfo::getInstance()->getHonorLevel(honor::keys));
  // More than any table allows: a damaged save must not keep the formulas busy.
  level = std::min(level, 1'000'000);
  LastValue last = _artifactEffects.get(artifact);
  if (last.level != level || last.value <= 0) {
    const Effect* row = find(effects, artifact);
    last = {level, row ? row->at(level) : 0};
    _artifactEffects.set(artifact, last);
  }
  // Artifacts 1 to 21 get their reinforcement as a separate sum. It is added after the effect was
  // kept, because the slot knows only the level and would otherwise return an old reinforcement.
  const bool hasOwnTerm = artifact >= 1 && artifact < 22;
  return hasOwnTerm ? last.value + reinforceEffect(reinforce) : last.value;
}

double GameData::GetArtifactReinforceEffect(E_ARTIFACT, int reinforce) const {
  return reinforceEffect(reinforce);
}

int GameData::GetArtifactReinforceExpandPrice(E_ARTIFACT artifact) const {
  constexpr int prices[] = {500, 700, 1000, 2000, 4000, 10000};
  // Generations up to 4 pay 500, generation 6 pays 1000, and from 9 on it is 10000.
  return prices[std::clamp(GetArtifactGeneration(artifact) - 4, 0, 5)];
}

std::string GameData::GetArtifacEffecttCalculation(const std::string& amount, double effect) const {
  // Scaling by 10000 carries four decimals of the percentage through the digit arithmetic;
  // dropping six digits undoes that and the percent. 12.5 % of 2000 is 2000 * 125000 without its
  // last six digits, 250.
  return TovUtils::dropDigits(TovUtils::bigMulNum(amount, TovUtils::doubleToString(effect * 10000)), 6);
}

void GameData::initArtifactSaveData(E_PLACE) {
  // Forgets the prices of all worlds, whichever place is passed.
  _artifactKeys.clear();
}

double GameData::GetMinePickaxEffectData(int level) const {
  // Shares the formula of artifact 34, so both always agree.
  return artifact34(level);
}
