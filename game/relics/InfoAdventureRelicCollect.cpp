/*
 * Reads a collection from its row and judges by the levels of the player's relics whether it is
 * complete. The conditions hold only numbers, so each check looks the relics up anew and nothing
 * here has to be updated when one of them gains a level.
 */
#include "game/relics/InfoAdventureRelicCollect.h"

#include <algorithm>

#include "game/adventure/AdventureManager.h"
#include "game/core/Json.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureRelic.h"

InfoAdventureRelicCollect::InfoAdventureRelicCollect() = default;
InfoAdventureRelicCollect::~InfoAdventureRelicCollect() = default;

InfoAdventureRelicCollect* InfoAdventureRelicCollect::create(const Json& row) {
  return make<InfoAdventureRelicCollect>(row);
}

bool InfoAdventureRelicCollect::init(const Json& row) {
  _idx = row["idx"].toInt();
  // The cell is a text that itself holds JSON, so it is parsed a second time.
  for (const Json condition : Json::parse(row["condition"].toText()))
    _conditions.push_back({condition["idx"].toInt(), condition["lv"].toInt()});
  // A collection has one bonus: the last that its row lists.
  for (const Json property : Json::parse(row["property"].toText())) {
    _type = property["type"].toInt();
    _effect = property["value"].toDouble();
  }
  _reward = ItemsManager::getInstance()->getConvertArray(row["reward"].toText());
  return true;
}

InfoAdventureRelicCollect::Condition InfoAdventureRelicCollect::getCondition(int relic) const {
  for (const Condition& condition : _conditions) {
    if (condition.relic == relic) return condition;
  }
  return {};
}

InfoAdventurePropertyType* InfoAdventureRelicCollect::getInfoType() const {
  return AdventureManager::getInstance()->getPropertyType(_type);
}

// Goes by level alone. If relic 3 must have level 5 and relic 7 level 2, levels 6 and 1 are not
// enough. An unknown relic fails the collection, and one without conditions counts as complete.
bool InfoAdventureRelicCollect::isReward() const {
  return std::all_of(_conditions.begin(), _conditions.end(), [](const Condition& condition) {
    const InfoAdventureRelic* relic = AdventureRelicManager::getInstance()->getInfoRelic(condition.relic);
    return relic && relic->getCurrentLv() >= condition.level;
  });
}
