/*
 * Changes the weapons the player holds in the normal and devil worlds and counts the legendary
 * ones reached. Each setter writes its member first and calls saveEquip last, because saveEquip is
 * given only a place and no value. The setters without Devil in their name ignore the place they
 * are given and save under NORMAL.
 */
#include <algorithm>
#include <string>

#include "game/growth/InfoEquipWeapon.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"

namespace {

// Weapons whose purchase the analytics services are told of.
constexpr E_EQUIP milestones[] = {5, 10, 15, 20, 25, 30};

void logMilestone(E_EQUIP weapon) {
  TovAnalyticsManager::LogEvent("z_weapon_buy_" + std::to_string(weapon), false);
}

}  // namespace

void UserInfo::setEquip(E_PLACE, E_EQUIP weapon, bool save) {
  if (save) {
    // Must run while _equip still holds the old weapon. Going from 4 to 12 passes 5 and 10 and
    // logs both; going down, or setting the same weapon again, logs nothing.
    for (const E_EQUIP milestone : milestones) {
      if (_equip < milestone && weapon >= milestone) logMilestone(milestone);
    }
  }
  _equip = weapon;
  // The highest weapon only ever rises here, so equipping a weaker one later doesn't lower the
  // range that getEquipLegendExistCount walks through.
  if (_equipHigh < weapon) _equipHigh = weapon;
  call(callbackDrawEquip);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

void UserInfo::setEquipLevel(E_PLACE, int level, bool save) {
  constexpr int highest = 5;
  _equipLevel = level;
  // No weapon is passed here, so the current one must equal a milestone: level 1 on weapon 10 logs
  // 10, on weapon 11 nothing. This doesn't depend on save.
  if (level == 1) {
    for (const E_EQUIP milestone : milestones) {
      if (_equip == milestone) logMilestone(milestone);
    }
  }
  // Among the levels, only the highest one triggers a redraw.
  if (level == highest) call(callbackDrawEquip);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

void UserInfo::setEquipVisual(E_PLACE, E_EQUIP weapon, bool save) {
  _equipVisual = weapon;
  call(callbackDrawEquip);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

void UserInfo::setEquipReborn(E_PLACE, E_EQUIP weapon, bool save) {
  _equipReborn = weapon;
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

void UserInfo::setEquipPermanent(E_PLACE, E_EQUIP weapon, bool save) {
  _equipPermanent = weapon;
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::NORMAL);
}

int UserInfo::getEquipLegendExistCount(E_PLACE) const {
  constexpr E_EQUIP firstLegend = 77;
  // More than any table has, so that a damaged save can't keep this loop busy.
  constexpr E_EQUIP lastWeapon = 1000;
  const auto* data = GameData::getInstance();
  int count = 0;
  // With a highest weapon of 80 this looks at 77 to 80; below 77 the loop never starts and the
  // count is 0.
  for (E_EQUIP weapon = firstLegend; weapon <= std::min(_equipHigh, lastWeapon); ++weapon) {
    const auto* row = data->GetEquipWeaponInfo(weapon);
    // The condition adds 0 or 1, and a weapon without a table row adds 0.
    count += row && row->isLegend();
  }
  return count;
}

E_EQUIP_IDX UserInfo::getEquipDevil(E_EQUIP_TYPE slot) const {
  return _equipDevil.get(slot);
}

void UserInfo::setEquipDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, bool save) {
  _equipDevil.set(slot, item);
  call(callbackDrawEquip);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::DEVIL);
}

int UserInfo::getEquipLevelDevil(E_EQUIP_TYPE slot) const {
  return _equipLevelDevil.get(slot);
}

void UserInfo::setEquipLevelDevil(E_EQUIP_TYPE slot, int level, bool save) {
  _equipLevelDevil.set(slot, level);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::DEVIL);
}

int UserInfo::getEquipReinforceLevelDevil(E_EQUIP_TYPE slot) const {
  return _equipReinforceDevil.get(slot);
}

void UserInfo::setEquipReinforceLevelDevil(E_EQUIP_TYPE slot, int level, bool save) {
  _equipReinforceDevil.set(slot, level);
  call(callbackDrawEquip);
  if (save) DataManager::getInstance()->saveEquip(E_PLACE::DEVIL);
}
