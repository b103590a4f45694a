/*
 * Reads what is fixed about a relic from its row, while ownership, level and spare copies stay at
 * false, 0 and 0 until the setters bring the player's state.
 */
#include "game/relics/InfoAdventureRelic.h"

#include "game/adventure/AdventureManager.h"
#include "game/core/Json.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/relics/AdventureRelicManager.h"

InfoAdventureRelic::InfoAdventureRelic() = default;
InfoAdventureRelic::~InfoAdventureRelic() = default;

InfoAdventureRelic* InfoAdventureRelic::create(const Json& row) {
  return make<InfoAdventureRelic>(row);
}

bool InfoAdventureRelic::init(const Json& row) {
  _idx = row["idx"].toInt();
  _area = row["area"].toInt();
  _grade = row["grade"].toInt();
  _type = row["ability_type"].toInt();
  _baseEffect = row["ability_value"].toDouble();
  _effectPerLevel = row["ability_increase"].toDouble();
  _grindReward = ItemsManager::getInstance()->getConvertArray(row["grind_reward"].toText());
  return true;
}

InfoAdventurePropertyType* InfoAdventureRelic::getInfoType() const {
  return AdventureManager::getInstance()->getPropertyType(_type);
}

// The order of the tests matters: at the top level the price of a further one is never asked for.
// If the next level costs 5 copies, 5 are enough and 4 are not.
bool InfoAdventureRelic::isReddotCondition() const {
  const auto* relics = AdventureRelicManager::getInstance();
  return _isOwned && _level < relics->getRelicMaxLv() && relics->getRelicLevelUpPrice(_idx, 1) <= _count;
}
