#pragma once

#include "game/core/tables/InfoSetting.h"
#include "game/raid/NewRaidManager.h"

struct RaidGifts {
  static void setSetting(const std::string& key, const std::string& value) {
    auto* raid = NewRaidManager::getInstance();
    if (!raid->getRaidSetting(key)) {
      raid->_settings.push(InfoSetting::create());
      raid->_settings.back()->setKey(key);
    }
    raid->getRaidSetting(key)->setValue(value);
  }
  static void setAbilityPoints(int points) { NewRaidManager::getInstance()->_totalAbilityPoints = points; }
};

// Gives the player what the raid would, for the tests of other features.
namespace give {

// A row of the raid's settings, which also rule the spirits.
inline void raidSetting(const std::string& key, const std::string& value) {
  RaidGifts::setSetting(key, value);
}

inline void raidAbilityPoints(int points) {
  RaidGifts::setAbilityPoints(points);
}

// The bonuses are percentages, before a costume doubles the first.
inline void raidBonuses(int damage, int gold, int keys) {
  raidAbilityPoints(3);
  raidSetting("accrue_coefficient_dmg", std::to_string(damage));
  raidSetting("accrue_coefficient_gold", std::to_string(gold));
  raidSetting("accrue_coefficient_key", std::to_string(keys));
}

}  // namespace give
