#pragma once

#include "game/costumes/CostumeSkinManager.h"

// Gives the player what premium skins would, for the tests of other features.
namespace give {

// The bonus is a fraction: 0.5 means half as much damage again.
inline void ownedSkinsBonus(double fraction) {
  CostumeSkinManager::getInstance()->effectOwned = fraction;
}

inline void knownSkin(int number, const std::string& nameKey) {
  InfoCostumeSkin* skin = InfoCostumeSkin::create();
  skin->setIdx(number);
  skin->setNameKey(nameKey);
  CostumeSkinManager::getInstance()->skins[number] = skin;
}

}  // namespace give
