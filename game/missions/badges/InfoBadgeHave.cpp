/*
 * Keeps what is particular to one award and asks the catalogue for its bonus at each call, so
 * reloaded tables and changed relics count at once.
 */
#include "game/missions/badges/InfoBadgeHave.h"

#include "game/core/Json.h"
#include "game/missions/badges/BadgeManager.h"

bool InfoBadgeHave::init(const Json& entry) {
  _season = entry["seasonidx"].toInt();
  _created = entry["created"].toTime();
  return init(entry["idx"].toInt(), entry["badgeidx"].toInt());
}

bool InfoBadgeHave::init(int idx, int badge) {
  _idx = idx;
  _badge = badge;
  return true;
}

E_BADGE_BUFF InfoBadgeHave::getBuffType() const {
  const InfoBadge* badge = BadgeManager::getInstance()->getBadge(_badge);
  // Null means that the catalogue lacks the badge; NONE keeps it out of the attack sum.
  return badge ? badge->getBuffType() : E_BADGE_BUFF::NONE;
}

float InfoBadgeHave::getBuffCount() const {
  const InfoBadge* badge = BadgeManager::getInstance()->getBadge(_badge);
  return badge ? badge->getBuffCount(false) : 0;
}
