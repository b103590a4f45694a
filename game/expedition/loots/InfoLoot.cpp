/*
 * Fills a loot from its catalogue row and looks up its texts by key on each call; level and copies
 * aren't in the row and start at 0.
 */
#include "game/expedition/loots/InfoLoot.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

bool InfoLoot::init(const Json& row) {
  _idx = row["idx"].toInt();
  _grade = row["grade"].toInt();
  _effectDefault = row["effect_default"].toDouble();
  _effectIncreasing = row["effect_increasing"].toDouble();
  _nameKey = row["name"].toText();
  _descKey = row["desc"].toText();
  return true;
}

std::string InfoLoot::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}

std::string InfoLoot::getDesc() const {
  return TextManager::getInstance()->text(_descKey);
}
