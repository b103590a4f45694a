/*
 * Turns a JSON list into the grades of an ability and answers for one grade by finding its record
 * and letting that work out the effect: with min 10 and max 20, party level 17 makes 2 steps and
 * gives 14.
 */
#include "game/adventure/records/InfoAdventurePartyAbilityOrigin.h"

#include "game/core/Json.h"
#include "game/core/tables/Records.h"

void InfoAdventurePartyAbilityOrigin::setListEffect(const std::string& text) {
  for (const Json entry : Json::parse(text)) {
    InfoAdventurePartyAbilityEffect* range = InfoAdventurePartyAbilityEffect::create();
    range->setGrade(entry["grade"].toInt());
    range->setEffectMin(entry["min"].toDouble());
    range->setEffectMax(entry["max"].toDouble());
    // Nothing is cleared first, so a second call adds its grades to the earlier ones.
    _grades.push(range);
  }
}

InfoAdventurePartyAbilityEffect* InfoAdventurePartyAbilityOrigin::getInfoEffect(int grade) const {
  return records::find(_grades, &InfoAdventurePartyAbilityEffect::getGrade, grade);
}

double InfoAdventurePartyAbilityOrigin::getEffect(int partyLevel, int grade) const {
  const InfoAdventurePartyAbilityEffect* range = getInfoEffect(grade);
  return range ? range->getEffect(partyLevel) : 0;
}
