/*
 * Looks up a weapon's texts by their keys at each call, and reads its mineral costs from a JSON
 * list.
 */
#include "game/growth/InfoEquipWeapon.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

namespace ModelInfo {

std::string InfoEquipWeapon::getName() const {
  return TextManager::getInstance()->text(_nameKey);
}

std::string InfoEquipWeapon::getComment() const {
  return TextManager::getInstance()->text(_commentKey);
}

int InfoEquipWeapon::getBuyMineCount(E_MINERAL mineral) const {
  // Minerals count from 1 and the list from 0: with three counts, mineral 3 reads index 2 and
  // mineral 4 costs 0.
  const bool has = mineral >= 1 && mineral <= static_cast<int>(_buyMine.size());
  return has ? _buyMine[mineral - 1] : 0;
}

void InfoEquipWeapon::setBuyMine(const std::string& counts) {
  const Json list = Json::parse(counts);
  if (!list.isList()) return;
  _buyMine.clear();
  for (const Json count : list) _buyMine.push_back(count.toInt());
}

}  // namespace ModelInfo
