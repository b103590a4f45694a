/*
 * Works out the legend effects of costumes, the aura colours, the bonuses of enchant stones and
 * the percentages that follow from weapons and monster souls. Fixed tables are indexed by part,
 * set or stone, and a number outside of a table gets a default instead of reading past the end.
 * The legend texts take the current level from CostumeManager and put it through the effect
 * formula. The stone effect is compounded stone by stone, so it is kept in _stoneEffects and
 * calculated again when the count changes. Percentages carry their base of 100 until percentText
 * makes the text.
 */
#include <algorithm>
#include <cmath>
#include <iterator>

#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"

namespace {

// The place of a row in the table below is the number of the part, so rows can't be reordered.
struct Part {
  const char* icon = "";
  // The default of 100 holds for the set, for row 0 and for parts outside of the table.
  int legendMaterial = 100;
  // The legend effect of level 1, and what each further level multiplies it by.
  double legendValue = 0;
  double legendIncrement = 0;
};
constexpr Part parts[] = {
    {},
    {"Assets/icon_costume/head_%02d.png", 20, 5, 5},
    {"Assets/icon_costume/body_%02d.png", 20, 0.2, 2},
    {"Assets/icon_costume/cape_%02d.png", 18, 4, 5},
    {"Assets/icon_costume/hand_%02d.png", 18, 10, 10},
    {"Assets/icon_costume/foot_%02d.png", 18, 0.5, 5},
    // A jewel's increment is added with each level, not multiplied.
    {"Assets/icon_costume/jewel_%02d.png", 30, 0.01, 0.01},
    // A set shows its cape.
    {"Assets/icon_costume/cape_%02d.png"},
};
constexpr E_COSTUME jewel = CostumeManager::JEWEL;

// Negative and too large parts get a default row: an empty icon and a legend value of 0.
Part partOf(E_COSTUME part) {
  return part >= 0 && part < static_cast<int>(std::size(parts)) ? parts[part] : Part();
}

// The aura of each set; the first colour is that of all others.
constexpr Rgb auras[] = {
    {27, 171, 149},  {255, 255, 255}, {207, 206, 181}, {248, 224, 90},  {122, 130, 147}, {83, 3, 255},
    {255, 209, 3},   {0, 161, 24},    {75, 159, 204},  {255, 2, 44},    {37, 4, 51},     {225, 127, 0},
    {255, 100, 0},   {158, 255, 31},  {125, 125, 125}, {0, 128, 19},    {101, 31, 77},   {194, 136, 0},
    {194, 0, 90},    {255, 198, 153}, {204, 33, 33},   {178, 73, 7},    {250, 153, 159}, {0, 0, 100},
    {255, 251, 107}, {0, 215, 200},   {229, 237, 238}, {43, 0, 0},      {242, 255, 0},   {255, 102, 219},
    {0, 0, 0},       {23, 43, 104},   {252, 255, 163}, {51, 50, 62},    {27, 171, 149},  {38, 118, 189},
    {105, 135, 85},  {255, 63, 56},   {20, 36, 64},    {192, 255, 255}, {29, 35, 36},
};

// How much a stone adds to all that came before it: the first 200 stones, the next 200, and all others.
struct Stone {
  // These are shares, not percent: 0.15 multiplies the total by 1.15.
  float first = 0, next = 0, others = 0;
};
// Stone 4 adds nothing here, as its effect comes from GetEnchantStoneEffectNew.
constexpr Stone stones[] = {{}, {0.15f, 0.13f, 0.12f}, {0.25f, 0.2f, 0.17f}, {0.01f, 0.01f, 0.01f}, {}};

// What is on top of 100 percent.
std::string percentText(double percent, bool bonus) {
  // A total of 132.25 is a bonus of 32.25.
  return TovUtils::doubleToString(bonus ? percent - 100 : percent);
}

}  // namespace

int GameData::GetCostumeLegendMaterial(E_COSTUME part) {
  return partOf(part).legendMaterial;
}

int GameData::GetCostumeLegendTermsCount(E_COSTUME part) const {
  return part == jewel ? 40 : 35;
}

double GameData::GetCostumeLegendValue(E_COSTUME part) const {
  return partOf(part).legendValue;
}

double GameData::GetCostumeLegendIncrement(E_COSTUME part) const {
  return partOf(part).legendIncrement;
}

int GameData::GetCostumeLegendMaxLevel() const {
  return CostumeManager::maxLegendLevel;
}

// The base value is reached at level 1, hence the exponent of level - 1: a head at level 3 has 5 *
// 5^2 = 125. The jewel grows in a straight line, to 0.03 at level 3. Level 0 has to end early,
// since the power would still give a head 5 / 5 = 1.
double GameData::GetCostumeLegendEffect(E_COSTUME part, int level) const {
  if (level <= 0) return 0;
  const Part row = partOf(part);
  if (part == jewel) return row.legendIncrement * level;
  return row.legendValue * std::pow(row.legendIncrement, level - 1);
}

double GameData::GetCostumeLegendSetEffect(int legendParts) const {
  // Only the entry of the exact count is returned: four parts give 0.5, not the sum of the entries
  // up to there.
  constexpr double effects[] = {0, 10, 5, 5, 0.5, 0.9};
  return legendParts >= 0 && legendParts <= 5 ? effects[legendParts] : 0;
}

std::string GameData::GetCostumeLegendName(E_COSTUME part, E_COSTUME_IDX costume) const {
  CostumeManager* costumes = CostumeManager::getInstance();
  const InfoCostume* info = costumes->getCostume(part, costume);
  // A costume that isn't found still shows its level, with no title behind it.
  return TovUtils::format("LV.%d %s", costumes->getLegendLevel(part), info ? info->getTitle().c_str() : "");
}

std::string GameData::GetCostumeLegendDesc(E_COSTUME part, E_COSTUME_IDX costume) const {
  CostumeManager* costumes = CostumeManager::getInstance();
  const InfoCostume* info = costumes->getCostume(part, costume);
  // The effect is a factor, while the description gets percent: 5 becomes 500.
  const double percent = GetCostumeLegendEffect(part, costumes->getLegendLevel(part)) * 100;
  return info ? SafeFormat::fill(info->getDesc(), percent) : "";
}

std::string GameData::GetCostumeIconPath(E_COSTUME part, E_COSTUME_IDX costume) const {
  return SafeFormat::fill(partOf(part).icon, costume);
}

Rgb GameData::GetAuraColor(E_COSTUME_IDX set) const {
  return auras[set >= 0 && set < static_cast<int>(std::size(auras)) ? set : 0];
}

std::string GameData::GetEnchantStonePath(E_ENCHANT_STONE stone, bool) const {
  if (stone < 1 || stone > 4) return "";
  // Stone 4 has the picture with the number 5, while its name below keeps the 4.
  return TovUtils::format("Assets/icon/socket_jewelry_%d.png", stone == 4 ? 5 : stone);
}

std::string GameData::GetEnchantStoneName(E_ENCHANT_STONE stone) const {
  if (stone < 1 || stone > 4) return "";
  return TextManager::getInstance()->text(TovUtils::format("t_ui_stone_special_%d", stone));
}

double GameData::GetEnchantStoneValue(E_ENCHANT_STONE stone, int count) const {
  const Stone row = stone >= 1 && stone <= 4 ? stones[stone] : Stone();
  // A limit belongs to the band below it: stone 200 counts as first, 201 as next and 401 as
  // others. This is what the stone at that count adds, not the total.
  return count <= 200 ? row.first : count <= 400 ? row.next : row.others;
}

int GameData::GetEnchantStonePrice(E_ENCHANT_STONE stone) const {
  // The price follows the count asked for with stone::all, while the effects below ask with 0.
  return stone::price(stone, UserInfo::getInstance()->getEnchantStoneCount(stone::all, stone));
}

// A count of 0 stands for the number the user has. Two pieces of stone 1 give 1.15 * 1.15 =
// 1.3225, so about 132.25 percent.
std::string GameData::GetEnchantStoneEffect(E_ENCHANT_STONE stone, int count, bool bonus) {
  if (count == 0) count = UserInfo::getInstance()->getEnchantStoneCount(0, stone);
  LastValue last = _stoneEffects.get(stone);
  // A calculated value is at least 100, so a 0 marks an entry that hasn't been filled. The level
  // alone couldn't tell that when the count is 0.
  if (last.level != count || last.value == 0) {
    double factor = 1;
    // Stones beyond 4300 add nothing. At that count stone 2, the strongest, stands near 10^301,
    // which still fits in a double after the multiplication by 100.
    for (int i = 1; i <= std::min(count, 4300); ++i) factor += factor * GetEnchantStoneValue(stone, i);
    last = {count, factor * 100};
    _stoneEffects.set(stone, last);
  }
  return percentText(last.value, bonus);
}

// Only stone 4 has an effect here. The others, and a count below 1, stay at 100 percent, which is
// a bonus of 0.
std::string GameData::GetEnchantStoneEffectNew(E_ENCHANT_STONE stone, int count, bool bonus) const {
  if (count == 0) count = UserInfo::getInstance()->getEnchantStoneCount(0, stone);
  double percent = 100;
  if (stone == 4 && count >= 1) {
    const int stones = std::min(count, 4000);
    // Each full group of six is worth 1.06 in the exponent, and each stone left over 0.1. Thirteen
    // stones make 0.1 + 1 + 2 * 1.06 = 3.22, and 1.6^3.22 is about 4.54, so 454 percent. The
    // division by 6 has to stay one of whole numbers, or the groups would be lost.
    percent *= std::pow(1.6, stones % 6 / 10.0 + 1 + stones / 6 * 1.06);
  }
  std::string text = percentText(percent, bonus);
  return bonus ? TovUtils::convertNumberToShort(text) : text;
}

std::string GameData::GetDexEffect(bool bonus) const {
  const int weapons = UserInfo::getInstance()->getEquipPermanent(E_PLACE::NORMAL);
  constexpr double factors[] = {1, 2.5, 4.5, 7, 10};
  // The factor steps up at 30, 60, 90 and 120 weapons and stays at 10 from there. Sixty weapons
  // give 1.02^60 * 4.5, about 1476 percent.
  return percentText(std::pow(1.02, weapons) * factors[std::clamp(weapons / 30, 0, 4)] * 100, bonus);
}

std::string GameData::GetDexMonsterEffect(bool bonus) const {
  const UserInfo* user = UserInfo::getInstance();
  const int level1 = user->getMonsterSoulLevel1Count();
  const int level2 = user->getMonsterSoulLevel2Count();
  const int level3 = user->getMonsterSoulLevel3Count();
  // Higher soul levels count towards the lower thresholds too, and the steps add up: 150 monsters
  // at level 3 pass all three and get 2 + 2 + 3 = 7.
  int factor = level1 + level2 + level3 >= 50 ? 2 : 1;
  if (level2 + level3 >= 100) factor += 2;
  if (level3 >= 150) factor += 3;
  return percentText(std::pow(1.01, level1) * std::pow(1.02, level2) * std::pow(1.03, level3) * factor * 100,
                     bonus);
}
