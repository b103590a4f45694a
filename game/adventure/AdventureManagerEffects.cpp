// What furniture, crew and abilities add up to. Nothing is kept, so each sum follows a change at once.

#include <algorithm>

#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"

namespace {

// For whom a party's crew and abilities work.
enum class Reach { OWN_PARTY, ALL_PARTIES };

// Works for any record with isPartyOption(), so crew rows and party abilities share one test.
template <class Effect>
bool hasReach(const Effect& effect, Reach reach) {
  // Comparing two bools puts each effect in exactly one reach: a party option matches OWN_PARTY
  // and fails ALL_PARTIES, any other effect does the reverse. Sums over the two reaches can
  // therefore be added without counting an effect twice.
  return effect.isPartyOption() == (reach == Reach::OWN_PARTY);
}

// Null when the record raises something else, or has no row for its level.
const InfoAdventureUpgradeAbility* effectOf(const InfoAdventureLocalUpgradeBase& record,
                                            E_ADVENTURE_PROPERTY_TYPE type) {
  // The type is compared first, so the row for the current level is looked up just for records
  // that raise this property. Callers must test the result for null.
  return record.getType() == type ? record.getInfoUpgradeAbility(record.currentLevel) : nullptr;
}

// Adds up one party's crew. Each member counts with the row of its own current level, and a member
// without a matching row adds nothing, so an empty crew gives 0.
double ofCrew(const InfoAdventureParty& party, E_ADVENTURE_PROPERTY_TYPE type, Reach reach) {
  double sum = 0;
  for (const InfoAdventureMember* member : party.getListMemeber()) {
    const InfoAdventureUpgradeAbility* row = effectOf(*member, type);
    if (row && hasReach(*row, reach)) sum += row->getEffect();
  }
  return sum;
}

// Unlike crew, abilities don't bring a level of their own here: the caller passes the party's
// level and each effect is worked out for it. Passing another party's level would give wrong sums
// without any error.
double ofAbilities(const InfoAdventureParty& party, int level, E_ADVENTURE_PROPERTY_TYPE type, Reach reach) {
  double sum = 0;
  for (const InfoAdventurePartyAbility* ability : party.getListAblity()) {
    if (ability->getType() == type && hasReach(*ability, reach)) sum += ability->getEffect(level);
  }
  return sum;
}

}  // namespace

// Furniture has no reach test, because it belongs to the guild and not to a party. Its effects
// count the same whichever party is asked about.
double AdventureManager::getFurniturePropertyEffect(E_ADVENTURE_PROPERTY_TYPE type) const {
  double sum = 0;
  for (const InfoAdventureFurniture* furniture : _furniture) {
    if (const InfoAdventureUpgradeAbility* row = effectOf(*furniture, type)) sum += row->getEffect();
  }
  return sum;
}

// Just the crew effects that stay within the party. What the same crew shares with the others
// comes from getPartyMemberPublicEffect. An unknown party gives 0.
double AdventureManager::getPartyMemberEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  return party ? ofCrew(*party, type, Reach::OWN_PARTY) : 0;
}

double AdventureManager::getPartyAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  return party ? ofAbilities(*party, getPartyLevel(partyIdx), type, Reach::OWN_PARTY) : 0;
}

// Sums what crews share with all parties. With withOwn false the party partyIdx is left out, which
// callers need when its own share is counted elsewhere. If no party has that idx, nothing is left
// out.
double AdventureManager::getPartyMemberPublicEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx,
                                                    bool withOwn) const {
  double sum = 0;
  for (const InfoAdventureParty* party : _parties) {
    if (withOwn || party->getIdx() != partyIdx) sum += ofCrew(*party, type, Reach::ALL_PARTIES);
  }
  return sum;
}

// The counterpart of getPartyMemberPublicEffect for abilities. Each party's abilities are worked
// out at that party's own level, not at the level of partyIdx.
double AdventureManager::getPartyAbilityPublicEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx,
                                                     bool withOwn) const {
  double sum = 0;
  for (const InfoAdventureParty* party : _parties) {
    if (withOwn || party->getIdx() != partyIdx)
      sum += ofAbilities(*party, getPartyLevel(party->getIdx()), type, Reach::ALL_PARTIES);
  }
  return sum;
}

// Adds the five sources for a single type. Furniture 10, own crew 5, shared crew 3, own abilities
// 2 and shared abilities 1 make 21. withOwn affects the two shared sums alone.
double AdventureManager::getAdventureTotalEffect(E_ADVENTURE_PROPERTY_TYPE type, int partyIdx,
                                                 bool withOwn) const {
  return getFurniturePropertyEffect(type) + getPartyMemberEffect(type, partyIdx) +
         getPartyMemberPublicEffect(type, partyIdx, withOwn) + getPartyAbilityEffect(type, partyIdx) +
         getPartyAbilityPublicEffect(type, partyIdx, withOwn);
}

double AdventureManager::getEffectDecreseTime(int partyIdx, bool withOwn) const {
  using guildProperty::timeOfAll, guildProperty::timeOfParty;
  // Time has two types, so getAdventureTotalEffect, which takes one, doesn't fit. Furniture and
  // shared effects are looked up as timeOfAll, the party's own crew and abilities as timeOfParty.
  const double sum = getFurniturePropertyEffect(timeOfAll) + getPartyMemberEffect(timeOfParty, partyIdx) +
                     getPartyMemberPublicEffect(timeOfAll, partyIdx, withOwn) +
                     getPartyAbilityEffect(timeOfParty, partyIdx) +
                     getPartyAbilityPublicEffect(timeOfAll, partyIdx, withOwn);
  // The limit comes from the settings: a sum of 35 with a limit of 30 gives 30. Without the
  // setting the limit is 0, so no positive reduction remains. The explicit <double> is needed
  // because the two arguments differ in type.
  return std::min<double>(sum, getSettingInt("advt_time_decrese_max", 0));
}

// These abilities multiply: two of 10% give 21%.
double AdventureManager::getPartyAbilityDamage() const {
  double factor = 1;
  for (const InfoAdventureParty* party : _parties) {
    // Reads the abilities from the party's preset, where the sums above go through the party
    // itself. A party without a preset leaves the factor as it is. No reach is tested, so damage
    // abilities of all parties count.
    const InfoAdventurePartyAbilityPreset* preset = party->getAblityPreset();
    if (!preset) continue;
    for (const InfoAdventurePartyAbility* ability : preset->getListAblity()) {
      if (ability->getType() == guildProperty::damage)
        factor *= 1 + ability->getEffect(getPartyLevel(party->getIdx())) * 0.01;
    }
  }
  // Turns the factor back into a percentage on top of the base: 1.21 becomes 21, and an untouched
  // factor of 1 becomes 0.
  return factor * 100 - 100;
}

// The type decides how the number reads: levels are plain, extras carry a plus sign, floors use a
// translated sentence and the rest are percentages. A mapLevel of 3 gives "3", an extraCount of 2
// gives "+2".
std::string AdventureManager::getPropertyEffectText(E_ADVENTURE_PROPERTY_TYPE type, double value) {
  switch (type) {
    case guildProperty::none:
      return "";
    case guildProperty::mapLevel:
    case guildProperty::bedLevel:
      return std::to_string(truncated(value));
    case guildProperty::extraCount:
      return TovUtils::format("+%d", truncated(value));
    case guildProperty::floors:
      return TextManager::getInstance()->textFormat("t_ui_advt_more_floors", truncated(value));
    default:
      // One decimal is kept and %% prints a single percent sign, so 12.5 reads "12.5%". A new type
      // that isn't a percentage needs its own case above.
      return TovUtils::format("%.1f%%", value);
  }
}
