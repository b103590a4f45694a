/*
 * Works out a member's picture from his level, and from the beds whether he has joined.
 */
#include "game/adventure/records/InfoAdventureMember.h"

#include <cmath>

#include "game/adventure/AdventureManager.h"
#include "game/adventure/records/PictureGrade.h"

int InfoAdventureMember::getImageGrade() const {
  return pictureGrade(getCurrentLv(), getMaxLv(), imageGrades);
}

bool InfoAdventureMember::isOpen() const {
  const double beds = AdventureManager::getInstance()->getFurniturePropertyEffect(guildProperty::bedLevel);
  // Fractions don't count: an effect of 2.9 opens level 2, not 3.
  return std::trunc(beds) >= _requiredLevel;
}
