/*
 * Works out the gold that quests earn, and from it the gold for kills, shop products and ads. Each
 * world has a rate for all its quests, a percentage held as text that starts at "100" and grows
 * step by step. A quest's gold is its table value times that rate, perSecond spreads it over the
 * quest's cycle, and the per-second sums are cached in _income and _incomeDevil. getEarnGoldFinal
 * builds every other reward on the normal world's sum.
 */
#include <cmath>
#include <utility>

#include "engine/base/Random.h"
#include "game/core/TovUtils.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/ArtifactSteps.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/DevilArtifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using enum CostumeManager::Part;

// Quests are numbered from 1, so quest n sits at index n - 1 in the lists built below. The last
// normal quest is also left out of one costume bonus in questGold.
constexpr E_QUEST lastQuest = 25;
constexpr E_QUEST lastQuestDevil = 15;

// --- What multiplies all quests --------------------------------------------------------------------------

constexpr Bonus artifact4[] = {
    {BODY, 24, [](const HeroStats& hero) { return hero.isArtifactFull(artifact::totalDamage); }, more(1.2)}};
constexpr Bonus artifact15[] = {{HAND, 20, times(2)}};
constexpr Bonus artifact20[] = {{FOOT, 24, more(0.7)}};
constexpr Bonus artifact25[] = {more(relicShare<8>)};
// Each step names an artifact by its number. Only the first four bring bonuses of their own; the
// others count without any.
constexpr ArtifactStep questArtifacts[] = {{4, artifact4},
                                           {15, artifact15},
                                           {20, artifact20},
                                           {25, artifact25},
                                           {30},
                                           {37},
                                           {42},
                                           {48},
                                           {56},
                                           {61},
                                           {66},
                                           {71},
                                           {76},
                                           {81},
                                           {86}};

int mansionLevel(const HeroStats& hero) {
  return hero.town.getTownLevel(TownManager::MANSION);
}

constexpr Bonus rates[] = {
    {CAPE, 7, times(3)},
    {HEAD, 12, more(1.5)},
    {HAND, 16, more(0.2f, keyDigits)},
    {FOOT, 17, more(0.5f, gemDigits)},
    {HEAD, 25, [](const HeroStats& hero) { return hero.stack.getReviveSpecial() >= 1; }, more(3)},
    {HAND, 30, more(0.02f, mansionLevel)},
    {BODY, 32, more(0.3f, [](const HeroStats& hero) { return hero.user.getAttendVip(); })},
    {CAPE, 34, floorUpTo<5000>, more(3)},
    {JEWEL, 6, more(0.1f, costumeCount<CostumeManager::BODY>)},
    {HAND, 40, more(legendEffect<CostumeManager::HAND>)},
    {[](const HeroStats& hero) { return hero.costumes.getLegendCount() >= 1; },
     more([](const HeroStats& hero) { return hero.data.GetCostumeLegendSetEffect(1); })},
    {SETITEM, 22, more(5)},
    more(relicShare<6>),
};

std::string questGoldRateNormal() {
  const HeroStats hero(E_PLACE::NORMAL);
  std::string rate = "100";
  addArtifacts(rate, questArtifacts, hero);
  rate = InfiniteArtifactManager::getInstance()->getInfiniteArtiCalculation(std::move(rate),
                                                                            INFINITE_ARTIFACT_TYPE::QUEST);
  // The relics' effect is a gain in percent, so 100 is added: an effect of 20 turns a rate of 500
  // into 600, and 0 leaves it alone.
  rate = percentOf(std::move(rate), AdventureRelicManager::getInstance()->getRelicTotalEffect(29) + 100);
  if (hero.buffTime(buff::gold) >= 1)
    rate = TovUtils::bigMulNum(std::move(rate), std::to_string(buff::goldFactor(hero)));
  scale(rate, withBonuses(1, rates, hero));
  rate = percentOf(std::move(rate), hero.data.GetEnchantStoneEffect(2, 0, false));
  // Comes last, so the town's percentage also applies to everything gained above.
  if (const double town = hero.townEffect(TownManager::MANSION); town > 0) addPercent(rate, town);
  return rate;
}

std::string questGoldRateDevil() {
  constexpr E_EQUIP_TYPE slot = 1;
  constexpr E_EQUIP_OPTION questGold = 3;
  UserInfo& user = *UserInfo::getInstance();
  // The buff triples the starting rate, and the later percentages then build on 300 instead of
  // 100.
  std::string rate = user.getBuffTime(buff::devilGold) >= 1 ? "300" : "100";
  if (const double effect = user.getEquipTotalEffectPercentDevil(slot); effect > 0) addPercent(rate, effect);
  const int option = GameData::getInstance()->GetEquipOptionTotalRateDevil(
      slot, user.getEquipDevil(slot), user.getEquipLevelDevil(slot), questGold);
  if (option >= 1) addPercent(rate, option);
  // The artifacts give a factor where 1 means no gain. A factor of 1.5 leaves 0.5, which is added
  // as 50 percent.
  if (const double gain = withDevilArtifacts(1, 2) - 1; gain > 0) addPercent(rate, gain * 100);
  return rate;
}

// --- One quest -------------------------------------------------------------------------------------------

constexpr Bonus quests[] = {
    {HAND, 15, more(0.1f, [](const HeroStats& hero) { return hero.stack.getRevivalQuestBuff(); })},
    {FOOT, 13, floorUpTo<1000>, more(0.5)},
    {BODY, 18, more(0.15, costumeCount<CostumeManager::BODY>)},
    {CAPE, 37, times(3)},
};

// The rate is that of all quests.
std::string questGold(const HeroStats& hero, E_QUEST quest, int level, const std::string& rate) {
  if (level <= 0) return "0";
  double percent = hero.has(BODY, 3) ? 150 : 100;
  // Multiplies with the bonus above: with both costumes a quest starts at 450 percent, but the
  // last quest stays at 150.
  if (quest != lastQuest && hero.has(CAPE, 13)) percent *= 3;
  std::string gold =
      percentOf(hero.data.GetQuestEarnMoney(hero.place, quest, level), withBonuses(percent, quests, hero));
  gold = TovUtils::bigMulNum(std::move(gold), rate);
  // The rate is a percentage, so two digits must go after multiplying: 1234 gold at a rate of 250
  // gives 308500, then 3085. A product of one or two digits is returned uncut, as nothing would be
  // left of it.
  return gold.size() >= 3 ? TovUtils::dropDigits(std::move(gold), 2) : gold;
}

std::string questGoldDevil(E_QUEST quest, int level, const std::string& rate) {
  if (level <= 0) return "0";
  return percentOf(GameData::getInstance()->GetQuestEarnMoney(E_PLACE::DEVIL, quest, level), rate);
}

// What a cycle of so many seconds gives in one.
std::string perSecond(const std::string& gold, double seconds) {
  // A cycle of a second or less pays its whole gold as the gold per second; it is never scaled up.
  if (seconds <= 1) return gold;
  const size_t digits = TovUtils::toString(seconds).size();
  // Divides big-number text by a double: multiply by a power of ten over the seconds, then drop as
  // many digits. If 20 seconds is two characters long, the share is 100 / 20 = 5 and the factor
  // 50, so 1000 gold becomes 50000, and dropping three digits leaves 50. The power here and the
  // digits dropped below must stay in step.
  const double share = std::pow(10, digits) / seconds;
  return TovUtils::dropDigits(TovUtils::bigMulNum(gold, TovUtils::doubleToString(share * 10)), digits + 1);
}

double cycleSeconds(E_PLACE place, E_QUEST quest, double timeRate) {
  const double seconds = GameData::getInstance()->GetQuestSpendTime(place, quest);
  // The rate is a percentage that can only shorten a cycle: 80 makes 40 seconds out of 50, while
  // 100 or more leaves the full time.
  return timeRate < 100 ? seconds * timeRate * 0.01 : seconds;
}

}  // namespace

std::string UserInfo::getQuestGoldRate(E_PLACE place) const {
  if (place == E_PLACE::NORMAL) return questGoldRateNormal();
  // Other places get "100", the rate that changes nothing.
  return place == E_PLACE::DEVIL ? questGoldRateDevil() : "100";
}

std::string UserInfo::getQuestEarnGold(E_PLACE place, E_QUEST quest, int level) const {
  if (place == E_PLACE::NORMAL) return questGold(HeroStats(place), quest, level, getQuestGoldRate(place));
  return place == E_PLACE::DEVIL ? questGoldDevil(quest, level, getQuestGoldRate(place)) : "0";
}

std::string UserInfo::getQuestSecondEarnGoldNomal(E_PLACE place, E_QUEST quest, int level) const {
  // Only the devil world has its cycles shortened; elsewhere 100 keeps the table's time.
  const double timeRate = place == E_PLACE::DEVIL ? getQuestTimeRate(place) : 100;
  return perSecond(getQuestEarnGold(place, quest, level), cycleSeconds(place, quest, timeRate));
}

// Every call works out the gold of all quests anew; the cache spares only the summing. The cached
// sum is compared by quest gold alone, so force is what makes a change in the costume, mileage,
// artifact or relic factors at the end count at once.
std::string UserInfo::getSecondEarnGoldNormal(bool force) {
  const HeroStats hero(E_PLACE::NORMAL);
  const std::string rate = getQuestGoldRate(E_PLACE::NORMAL);
  std::vector<std::string> golds;
  for (E_QUEST quest = 1; quest <= lastQuest; ++quest) {
    golds.push_back(questGold(hero, quest, getQuestLevel(E_PLACE::NORMAL, quest), rate));
  }
  if (!force) {
    // The check for an empty sum makes the first call work the sum out.
    if (golds == _income.quests && !_income.sum.empty()) return _income.sum;
    _income.quests = golds;
  }

  // Starting from 10 keeps the income above 0 before any quest has a level. The factors below
  // multiply this 10 too.
  std::string sum = "10";
  for (E_QUEST quest = 1; quest <= lastQuest; ++quest) {
    if (getQuestLevel(E_PLACE::NORMAL, quest) == 0) continue;
    sum = TovUtils::bigAddNum(std::move(sum),
                              perSecond(golds[quest - 1], cycleSeconds(E_PLACE::NORMAL, quest, 100)));
  }
  if (hero.has(FOOT, 3)) sum = percentOf(std::move(sum), "125");
  if (hero.has(FOOT, 31)) {
    const int mileage = WeaponSpiritManager::getInstance()->getCurrentMileageLv();
    // Each mileage level adds a half to a factor of 7: level 4 gives 7 + 2 = 9 times the sum.
    scale(sum, 7 + 0.5f * static_cast<float>(mileage));
  }
  // The effect is a fraction, turned into a percentage: 0.5 becomes 150.
  const float artifact = static_cast<float>(hero.artifactEffect(artifact::secondGold) + 1) * 100;
  sum = percentOf(std::move(sum), artifact);
  const double relics = AdventureRelicManager::getInstance()->getRelicEffectBuffCalculator(
      E_ADVENTURE_PROPERTY_CALCULATE_TYPE::GOLD_PER_SECOND);
  return _income.sum = percentOf(std::move(sum), relics + 100);
}

std::string UserInfo::getSecondEarnGoldDevil() {
  const double timeRate = getQuestTimeRate(E_PLACE::DEVIL);
  const std::string rate = getQuestGoldRate(E_PLACE::DEVIL);
  IncomeCache now;
  // The time rate is part of the cache's key, as it changes the cycles but not the gold per quest.
  // It is compared as a whole number, so 87.6 counts as 87, while the sum uses the exact rate.
  now.timeRate = static_cast<int>(timeRate);
  for (E_QUEST quest = 1; quest <= lastQuestDevil; ++quest) {
    now.quests.push_back(questGoldDevil(quest, getQuestLevel(E_PLACE::DEVIL, quest), rate));
  }
  // A cache not yet filled has no quest entries and can't equal the full list, so no check for an
  // empty sum is needed.
  if (now.timeRate == _incomeDevil.timeRate && now.quests == _incomeDevil.quests) return _incomeDevil.sum;

  now.sum = "10";
  for (E_QUEST quest = 1; quest <= lastQuestDevil; ++quest) {
    if (getQuestLevel(E_PLACE::DEVIL, quest) == 0) continue;
    now.sum = TovUtils::bigAddNum(
        std::move(now.sum), perSecond(now.quests[quest - 1], cycleSeconds(E_PLACE::DEVIL, quest, timeRate)));
  }
  // The new cache is moved in only once its sum is complete, so key and sum are replaced together.
  _incomeDevil = std::move(now);
  return _incomeDevil.sum;
}

std::string UserInfo::getEarnGoldFinal(E_PLACE place, E_EARNGOLD kind, bool noRoll) {
  using enum E_EARNGOLD;
  if (kind == SECOND && place == E_PLACE::DEVIL) return getSecondEarnGoldDevil();
  // The devil world has a value only for SECOND, which was answered above; all else outside the
  // normal world is worth "0".
  if (place != E_PLACE::NORMAL) return "0";
  std::string gold = getSecondEarnGoldNormal(false);
  if (kind == SECOND) return gold;

  if (kind == KILL) {
    // Lower limits around the kill's gold: income that fails the comparison with 10 counts as 10,
    // and the result further down gets the same treatment with 30.
    if (!TovUtils::compareStr(gold, "10")) gold = "10";
    gold = percentOf(std::move(gold), getMonsterBonusRate(E_PLACE::NORMAL, true));
    // Dropping the last digit makes a kill worth a tenth of the boosted income per second: 2500
    // becomes 250. A single digit is kept, since cutting it would leave empty text.
    if (gold.size() >= 2) gold = TovUtils::dropDigits(std::move(gold), 1);
    if (!TovUtils::compareStr(gold, "30")) gold = "30";
    // noRoll keeps chance out of bundles: a lucky triple there would multiply the gold of all
    // their kills at once.
    const bool canTriple = !noRoll && CostumeManager::getInstance()->isEquip(HAND, 3);
    return canTriple && Random::between(1, 5) == 1 ? TovUtils::bigMulNum(std::move(gold), "3") : gold;
  }

  // The products of the shop and an ad pay for so many seconds and so many kills.
  const auto [seconds, kills] = kind == BAG     ? std::pair("16000", "100")
                                : kind == CHEST ? std::pair("160000", "1000")
                                                : std::pair("4000", "50");
  // Calls itself for the gold of one kill. With 100 gold a second and 40 a kill, an ad pays 100 *
  // 4000 + 40 * 50 = 402000, and a BAG 1600000 + 4000 = 1604000.
  const std::string ofKills = TovUtils::bigMulNum(getEarnGoldFinal(place, KILL, true), kills);
  gold = TovUtils::bigAddNum(TovUtils::bigMulNum(std::move(gold), seconds), ofKills);
  // From a highest floor of 3000 on, shop products pay eight times as much, so that BAG gives
  // 12832000; ads stay as they are.
  const bool isHigh = getHighFloor(E_PLACE::NORMAL) >= 3000;
  return isHigh && kind != AD ? TovUtils::bigMulNum(std::move(gold), "8") : gold;
}
