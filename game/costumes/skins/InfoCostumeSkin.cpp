/*
 * Copies a skin's table row into fields; the name stays a key, which getName looks up in
 * TextManager on each call.
 */
#include "game/costumes/skins/InfoCostumeSkin.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

bool InfoCostumeSkin::init(const Json& row) {
  _idx = row["idx"].toInt();
  _sort = row["sort"].toInt();
  _nameKey = row["name_key"].toText();
  _buffType = row["buff_type"].toText();
  _buffStrength = row["buff_strength"].toDouble();
  return true;
}

std::string InfoCostumeSkin::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}
