/*
 * Resolves a slot's property and grade through the manager's tables at each call, so the slot
 * itself stores only the two numbers and its member. A missing entry falls through the chain as
 * null and ends as grey, 0 or false.
 */
#include "game/adventure/records/InfoAdventurePartyAbility.h"

#include "game/adventure/AdventureManager.h"

Rgb InfoAdventurePartyAbility::getColor() const {
  const auto* rate = AdventureManager::getInstance()->getInfoPartyAbilityGradeRate(_grade);
  return rate ? rate->getColor() : Rgb::grey;
}

InfoAdventurePartyAbilityOrigin* InfoAdventurePartyAbility::getInfoOrigin() const {
  return AdventureManager::getInstance()->getPartyAbility(_type);
}

InfoAdventurePartyAbilityEffect* InfoAdventurePartyAbility::getInfoEffect() const {
  // Two lookups: the property finds the origin, then the grade finds the effect within it. Either
  // can fail.
  const InfoAdventurePartyAbilityOrigin* origin = getInfoOrigin();
  return origin ? origin->getInfoEffect(_grade) : nullptr;
}

// The party's level is passed in because the slot doesn't know its party.
double InfoAdventurePartyAbility::getEffect(int partyLevel) const {
  const InfoAdventurePartyAbilityEffect* range = getInfoEffect();
  return range ? range->getEffect(partyLevel) : 0;
}

bool InfoAdventurePartyAbility::isPartyOption() const {
  // This depends on the property alone; the grade plays no part.
  const InfoAdventurePropertyType* type = AdventureManager::getInstance()->getPropertyType(_type);
  return type && type->isPartyOption();
}

bool InfoAdventurePartyAbility::isRewardOption() const {
  const InfoAdventurePropertyType* type = AdventureManager::getInstance()->getPropertyType(_type);
  return type && type->isRewardOption();
}
