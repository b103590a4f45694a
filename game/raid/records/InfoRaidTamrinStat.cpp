/*
 * Works out what a stat gives by looking up the row for its current level, and builds its caption
 * from the text key and that level.
 */
#include "game/raid/records/InfoRaidTamrinStat.h"

#include "game/core/TextManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidStatIncrease.h"

double InfoRaidTamrinStat::getEffect() const {
  const InfoRaidStatIncrease* row = NewRaidManager::getInstance()->getRaidStatIncrease(getCurrentLv());
  if (!row) return 0;
  switch (_idx) {
    case DAMAGE:
      return row->getDmg();
    case CRITICAL_DAMAGE:
      // The row holds a fraction, so 0.25 becomes 25.
      return row->getCriDmg() * 100;
    case CRITICAL_RATE:
      return row->getCriRate() * 100;
    case DOUBLE_RATE:
      return row->getDoubleRate() * 100;
    default:
      return 0;
  }
}

std::string InfoRaidTamrinStat::getText() const {
  return TextManager::getInstance()->textFormat(_textKey, getCurrentLv());
}
