/*
 * Reads a badge from its table row, looks up its texts when asked, and computes its bonus with or
 * without the relics' share.
 */
#include "game/missions/badges/InfoBadge.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/relics/AdventureRelicManager.h"

bool InfoBadge::init(const Json& row) {
  _idx = row["idx"].toInt();
  _group = row["group"].toText();
  _idxSub = row["idx_sub"].toInt();
  _nameKey = row["name_key"].toText();
  _descKey = row["comment_key"].toText();
  _path = row["path"].toText();
  _buffType = static_cast<E_BADGE_BUFF>(row["buff_type"].toInt());
  _buffCount = static_cast<float>(row["buff_count"].toDouble());
  return true;
}

std::string InfoBadge::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}

std::string InfoBadge::getDesc() const {
  return TextManager::getInstance()->text(_descKey);
}

float InfoBadge::getBuffCount(bool raw) const {
  if (raw) return _buffCount;
  constexpr E_ADVENTURE_PROPERTY_TYPE ofBadges = 27;
  // The relic effect is a percentage of the badge's own bonus: 0.02 with an effect of 10 gives
  // 0.02 + 10 * 0.02 * 0.01 = 0.022.
  const double percent = AdventureRelicManager::getInstance()->getRelicTotalEffect(ofBadges);
  return _buffCount + static_cast<float>(percent * _buffCount * 0.01);
}

std::string InfoBadge::getBuffText() const {
  if (_buffType != E_BADGE_BUFF::ATTACK) return "";
  // The fraction becomes a percentage for the text, so 0.02 is passed as 2.0.
  return TextManager::getInstance()->textFormat("t_ui_badge_plain", _buffCount * 100.0);
}
