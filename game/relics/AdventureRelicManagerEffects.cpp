/*
 * Works out how much the player's relics and collections raise each property. A relic's effect is
 * the sum over the active relics of a property, times a coefficient that the table below picks by
 * the property's number. Coefficients come from artifact grades, relic levels, craft levels or the
 * guild, and are read at each call, so a change in any of them shows at once. The group calculator
 * adds up such totals for the properties that raise one value.
 */
#include <algorithm>
#include <span>

#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/InfoAdventureRelicCollect.h"

namespace {

using Property = E_ADVENTURE_PROPERTY_TYPE;

// --- What a relic's effect is counted for

template <E_ARTIFACT_TYPE Chain>
int artifactGrades(const AdventureRelicManager&) {
  // The manager goes unused here, but the parameter is needed so that all counters fit the one
  // function pointer type in the table.
  return UserInfo::getInstance()->getArtifactCurrentGrade(Chain);
}

template <E_ARTIFACT_TYPE Chain>
int withInfiniteGrades(const AdventureRelicManager& relics) {
  return artifactGrades<Chain>(relics) + InfiniteArtifactManager::getInstance()->getCurGrade();
}

template <int Area>
int levelsOfArea(const AdventureRelicManager& relics) {
  return relics.getTotalRelicLvFromArea(Area);
}

int levelsOfAll(const AdventureRelicManager& relics) {
  return relics.getTotalRelicLv();
}

// A core that is missing or not yet found counts as level 1, so the relic's effect still applies
// once instead of dropping to 0.
template <int Core>
int craftLevel(const AdventureRelicManager& relics) {
  const InfoAdventureCore* core = relics.getInfoCore(Core);
  return core && core->isActive() ? core->getCurrentLv() : 1;
}

// Takes a getter of AdventureManager as the template argument, so a new count of the guild needs
// only a row in the table.
template <auto Count>
int ofGuild(const AdventureRelicManager&) {
  return (AdventureManager::getInstance()->*Count)();
}

// Both ends of the range belong to it. The ranges mustn't overlap, because the search stops at the
// first that fits.
struct Coefficient {
  Property first, last;
  int (*count)(const AdventureRelicManager&);
};

// All other properties count once.
constexpr Coefficient coefficients[] = {
    {28, 28, withInfiniteGrades<artifact::chain::killGold>},
    {29, 29, withInfiniteGrades<artifact::chain::questGold>},
    {30, 30, withInfiniteGrades<artifact::chain::criticalDamage>},
    {31, 31, withInfiniteGrades<artifact::chain::attack>},
    {32, 32, artifactGrades<artifact::chain::discount>},
    {34, 36, levelsOfArea<1>},
    {37, 39, levelsOfArea<2>},
    {40, 42, levelsOfArea<3>},
    {43, 45, levelsOfArea<4>},
    {46, 49, levelsOfAll},
    {50, 53, ofGuild<&AdventureManager::getLevel>},
    {54, 54, craftLevel<1>},
    {55, 55, craftLevel<2>},
    {56, 56, craftLevel<3>},
    {57, 57, craftLevel<4>},
    {58, 61, ofGuild<&AdventureManager::getFurnitureTotalLv>},
    {62, 65, ofGuild<&AdventureManager::getCurrentRunningParty>},
};

// The order of the groups must match the enum, whose value is the index. The arrays are static
// because the returned span only points at them. A value outside the enum gives an empty span, and
// so an effect of 0.
std::span<const Property> propertiesOf(E_ADVENTURE_PROPERTY_CALCULATE_TYPE group) {
  static constexpr Property damage[] = {17, 31, 32, 36, 39, 42, 45, 46, 50, 54, 55, 56, 57, 58, 62};
  static constexpr Property critical[] = {18, 30, 47, 33, 51, 59, 63};
  static constexpr Property gold[] = {35, 38, 41, 44};
  static constexpr Property spirit[] = {19, 48, 52, 60, 64};
  static constexpr Property synergy[] = {20, 49, 53, 61, 65};
  static constexpr std::span<const Property> groups[] = {damage, critical, gold, spirit, synergy};
  const auto index = static_cast<size_t>(group);
  return index < std::size(groups) ? groups[index] : std::span<const Property>();
}

}  // namespace

// Property 35 lies in 34 to 36 and counts once for each relic level in area 1, so 12 levels there
// give 12. Property 33 is in no range and gives 1. The result can also be 0, for example for 62
// while no party is running, and then the relic has no effect.
double AdventureRelicManager::getRelicTotalEffectCoefficient(Property property) const {
  for (const Coefficient& coefficient : coefficients) {
    if (property >= coefficient.first && property <= coefficient.last) return coefficient.count(*this);
  }
  return 1;
}

// Two active relics of property 50 with 2 and 3 percent make 5, and at guild level 10 the total is
// 50 percent.
double AdventureRelicManager::getRelicTotalEffect(Property property) const {
  double sum = 0;
  for (const InfoAdventureRelic* relic : _relics) {
    if (relic->isActive() && relic->getType() == property) sum += relic->getAbilityEffect();
  }
  // The coefficient is the dear part, so it isn't worked out for nothing.
  return sum == 0 ? 0 : sum * getRelicTotalEffectCoefficient(property);
}

double AdventureRelicManager::getRelicEffectBuffCalculator(E_ADVENTURE_PROPERTY_CALCULATE_TYPE group) const {
  double sum = 0;
  for (const Property property : propertiesOf(group)) sum += getRelicTotalEffect(property);
  return sum;
}

// Collections have no coefficient, and getRelicTotalEffect leaves them out, so a caller who wants
// both must add them.
double AdventureRelicManager::getRelicCollectEffect(Property property) const {
  double sum = 0;
  for (const InfoAdventureRelicCollect* collection : _collections) {
    if (collection->isActive() && collection->getType() == property) sum += collection->getAbilityEffect();
  }
  return sum;
}

// Looks only at ownership, so it can be true while the total effect is 0 because of the
// coefficient.
bool AdventureRelicManager::isActivateRelicEffect(Property property) const {
  return std::any_of(_relics.begin(), _relics.end(), [property](const InfoAdventureRelic* relic) {
    return relic->isActive() && relic->getType() == property;
  });
}

// Inactive relics are skipped, whatever level they hold. The sum depends on levels alone and never
// on effects, so the coefficients can use it without going round in a circle.
int AdventureRelicManager::getTotalRelicLvFromArea(int area) const {
  int levels = 0;
  for (const InfoAdventureRelic* relic : _relics) {
    if (relic->isActive() && relic->getArea() == area) levels = cappedSum(levels, relic->getCurrentLv());
  }
  return levels;
}

int AdventureRelicManager::getTotalRelicLv() const {
  int levels = 0;
  for (const InfoAdventureRelic* relic : _relics) {
    if (relic->isActive()) levels = cappedSum(levels, relic->getCurrentLv());
  }
  return levels;
}
