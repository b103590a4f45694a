/*
 * Turns a catalogue row's keys into what the shop shows, and keeps the player's wish for the
 * costume in the store.
 */
#include "game/costumes/InfoCostume.h"

#include <map>

#include "engine/store/Store.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"

void InfoCostume::setType(const std::string& name) {
  static const std::map<std::string, E_COSTUME> parts = {
      {"head", CostumeManager::HEAD},  {"body", CostumeManager::BODY}, {"cape", CostumeManager::CAPE},
      {"hand", CostumeManager::HAND},  {"foot", CostumeManager::FOOT}, {"jewel", CostumeManager::JEWEL},
      {"set", CostumeManager::SETITEM}};
  // An unknown name leaves the type unchanged.
  if (const auto part = parts.find(name); part != parts.end()) _type = part->second;
}

std::string InfoCostume::getTitle() const {
  return TextManager::getInstance()->text(_titleKey);
}

std::string InfoCostume::getDesc() const {
  return TextManager::getInstance()->text(_descKey);
}

bool InfoCostume::isDips() const {
  return Store::boolean(wishKey());
}

void InfoCostume::setDips(bool wished) {
  Store::setBoolean(wishKey(), wished);
  // Only adding a wish is logged, not removing it.
  if (wished) TovAnalyticsManager::LogEvent("m_costume_cart", false);
}

std::string InfoCostume::wishKey() const {
  // Cape 12 gives "dibs_3_12". The part's value is in the key, so renumbering CostumeManager::Part
  // would lose the stored wishes.
  return TovUtils::format("dibs_%d_%d", _type, _idx);
}
