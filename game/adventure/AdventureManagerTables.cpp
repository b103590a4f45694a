// The guild's nine tables.

#include <algorithm>
#include <limits>

#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/TableManager.h"

namespace {

// Fills a list anew from a table, and answers whether it could. A broken table leaves the list as it is.
template <class Record, class AddRow>
bool reload(Vector<Record*>& records, E_TABLE table, AddRow addRow) {
  // Only the settings are asked for with this flag set.
  const bool ofAllVersions = table == E_TABLE::ADVT_SETTING;
  const auto rows = TableManager::getInstance()->getRows(table, ofAllVersions);
  // Has to come before the clearing, since the callers go on using the old records if the table
  // can't be read.
  if (!rows) return false;
  records.clear();
  for (const Json& row : *rows) addRow(row);
  return true;
}

// A new record at the end of the list.
template <class Record>
Record* addTo(Vector<Record*>& records) {
  records.push(Record::create());
  return records.back();
}

// The tables' numbers count with single precision.
double single(const Json& number) {
  // A double beyond the range of a float has no defined conversion, so it is first held to the
  // largest float of either sign. The cast then rounds: 16777217 becomes 16777216.
  constexpr double most = std::numeric_limits<float>::max();
  return static_cast<float>(std::clamp(number.toDouble(), -most, most));
}

Vector<InfoItems*> costOf(const Json& level) {
  Vector<InfoItems*> items;
  for (const Json cost : level["cost"]) {
    // An entry that can't be converted is left out, so the list may be shorter than the table's.
    if (InfoItems* item = ItemsManager::getInstance()->getConvert(cost)) items.push(item);
  }
  return items;
}

// Shared by furniture and crew. The callers parse the levels and skip a row without any before
// they come here.
void readLevels(InfoAdventureLocalUpgradeBase& record, const Json& row, const Json& levels) {
  // Must precede the loop, because each ability copies its type from the record.
  record.setType(row["property_type"].toInt());
  Vector<InfoAdventureUpgradeAbility*> abilities;
  for (const Json level : levels) {
    InfoAdventureUpgradeAbility* ability = addTo(abilities);
    ability->setLv(level["lv"].toInt());
    ability->setType(record.getType());
    ability->setEffect(single(level["v"]));
    ability->setCost(costOf(level));
  }
  record.setInfoUpgradeAbility(std::move(abilities));
}

}  // namespace

// The settings come first, since the parties' presets are counted by them. The grades are built in
// setLoadSetting and again here, which does no harm because they start from an empty list each
// time.
void AdventureManager::setLoadAll() {
  setLoadSetting();
  setLoadAdventurePartyAbilityOrigin();
  setLoadAbilityGradeRate();
  setLoadFurniture();
  setLoadPartyMember();
  setLoadPropertyType();
  setLoadMap();
  setLoadFriendAbility();
  setLoadTamrinLevel();
  setLoadMission();
  _tutorialStep = Store::integer(tutorialStepKey, 1);
  _gemsDrawn = Store::integer(gemsDrawnKey);
}

void AdventureManager::setLoadSetting() {
  const bool isLoaded = reload(_settings, E_TABLE::ADVT_SETTING, [this](const Json& row) {
    InfoSetting* setting = addTo(_settings);
    setting->setKey(row["key"].toText());
    setting->setType(row["type"].toText());
    setting->setValue(row["value"].toText());
  });
  // The old settings are still in place then, and what was derived from them still fits.
  if (!isLoaded) return;
  // The number of presets and the grades are settings.
  loadAdventurePartyAbilityData();
  // Reads the new settings through getSetting, so it can't run before they are filled in.
  setLoadAbilityGradeRate();
}

void AdventureManager::setLoadAdventurePartyAbilityOrigin() {
  reload(_abilities, E_TABLE::ADVT_PARTY_ABILITY, [this](const Json& row) {
    InfoAdventurePartyAbilityOrigin* ability = addTo(_abilities);
    ability->setIdx(row["idx"].toInt());
    ability->setType(row["type"].toInt());
    ability->setListEffect(row["grade_effect"].toText());
  });
}

void AdventureManager::setLoadAbilityGradeRate() {
  static constexpr Rgb colors[] = {
      {173, 122, 71}, {51, 133, 255}, {204, 128, 255}, {204, 41, 41}, {41, 204, 139}};
  // Cleared before the setting is looked up: without that setting there are no grades at all,
  // whereas a broken table leaves its old records.
  _grades.clear();
  const InfoSetting* setting = getSetting("party_ability_grade_rate");
  if (!setting) return;
  for (const Json entry : Json::parse(setting->getValueToString())) {
    // The colour follows the entry's place, not its grade number: the third entry gets {204, 128,
    // 255}, and the sixth and later ones are grey. The size must be read before addTo makes the
    // list longer.
    const Rgb color = _grades.size() < std::size(colors) ? colors[_grades.size()] : Rgb::grey;
    InfoAdventurePartyAbilityGradeRate* grade = addTo(_grades);
    grade->setGrade(entry["grade"].toInt());
    grade->setRate(entry["rate"].toInt());
    grade->setColor(color);
  }
}

void AdventureManager::setLoadFurniture() {
  const bool isLoaded = reload(_furniture, E_TABLE::ADVT_OFFICE, [this](const Json& row) {
    const Json levels = Json::parse(row["property"].toText());
    // Leaves before addTo, so a row without readable levels adds no furniture. The saved levels,
    // which go by position, then count only the pieces that were added.
    if (!levels) return;
    InfoAdventureFurniture* furniture = addTo(_furniture);
    furniture->setIdx(row["idx"].toInt());
    readLevels(*furniture, row, levels);
    std::vector<int> conditions;
    // One condition for each level, in the order of the upgrade abilities that readLevels made
    // from the same array.
    for (const Json level : levels) conditions.push_back(level["condition"].toInt());
    furniture->setLevelupCondition(std::move(conditions));
  });
  // The records are new and know nothing of the player's levels until these are read back from the
  // store.
  if (isLoaded) loadFurnitureData();
}

void AdventureManager::setLoadPartyMember() {
  const bool isLoaded = reload(_parties, E_TABLE::ADVT_MEMBER, [this](const Json& row) {
    const int partyIdx = row["party_num"].toInt();
    // The first row that names a party creates it, so the parties stand in the order in which the
    // table first mentions them, and savedNumberOf counts by that order. Rows of parties 1, 1 and
    // 2 make two parties. This happens before the levels are checked, so a party can exist without
    // any crew.
    if (!getInfoParty(partyIdx)) addTo(_parties)->setIdx(partyIdx);
    const Json levels = Json::parse(row["property"].toText());
    if (!levels) return;
    InfoAdventureMember* member = InfoAdventureMember::create();
    member->setParty(partyIdx);
    member->setIdx(row["member_idx"].toInt());
    member->setImageIdx(row["image_idx"].toInt());
    member->setRequireLv(row["require_bed_lv"].toInt());
    readLevels(*member, row, levels);
    // The lookup finds a party here because the line at the start of the row added it if it was
    // missing.
    getInfoParty(partyIdx)->pushBackMember(member);
  });
  // Fills the presets, whose slots point to the members just created, and restores the crew's
  // levels.
  if (isLoaded) loadAdventurePartyAbilityData();
}

void AdventureManager::setLoadPropertyType() {
  reload(_propertyTypes, E_TABLE::ADVT_PROPERTY_TYPE, [this](const Json& row) {
    InfoAdventurePropertyType* type = addTo(_propertyTypes);
    type->setIdx(row["idx"].toInt());
    type->setIsPartyOption(row["is_party_option"].toInt() != 0);
    type->setIsRewardOption(row["is_reward_option"].toInt() != 0);
  });
}

void AdventureManager::setLoadMap() {
  const bool isLoaded = reload(_areas, E_TABLE::ADVT_MAP, [this](const Json& row) {
    const int area = row["category"].toInt();
    // Areas are grouped as the parties are: the first stage of an area adds it, and later stages
    // join it.
    if (!getInfoMap(area)) addTo(_areas)->setIdx(area);
    InfoAdventureStage* stage = InfoAdventureStage::create();
    stage->setArea(area);
    stage->setIdx(row["stage"].toInt());
    stage->setRequireLv(row["require_lv"].toInt());
    stage->setTime(row["time"].toInt());
    stage->setExp(row["exp"].toInt());
    stage->setListReward(ItemsManager::getInstance()->getConvertArray(row["reward"].toText()));
    getInfoMap(area)->pushBackStage(stage);
  });
  // Nobody may stay on a stage of the old map.
  if (isLoaded) resetRunningPartyData();
}

void AdventureManager::setLoadFriendAbility() {
  reload(_friendAbilities, E_TABLE::ADVT_FRIEND, [this](const Json& row) {
    const Json values = Json::parse(row["property_value"].toText());
    // A row without readable values is dropped before a record is added.
    if (!values) return;
    InfoAdventureFriendAbility::Effects effects;
    // Each effect is a pair of property type and value. The value stays a double here, while those
    // of furniture and crew pass through single().
    for (const Json value : values) effects.emplace_back(value["type"].toInt(), value["v"].toDouble());
    InfoAdventureFriendAbility* ability = addTo(_friendAbilities);
    ability->setIdx(row["idx"].toInt());
    ability->setMinLv(row["lv"].toInt());
    ability->setAdventurePoint(row["advt_point"].toInt());
    ability->setListEffect(std::move(effects));
  });
}

void AdventureManager::setLoadTamrinLevel() {
  reload(_levels, E_TABLE::ADVT_EXP, [this](const Json& row) {
    InfoTamrinContentLevel* level = addTo(_levels);
    level->setLevel(row["lv"].toInt());
    // Rounded to single precision like the upgrade effects, so large totals may differ a little
    // from the table's text.
    level->setTotalEXP(single(row["exp"]));
  });
}

void AdventureManager::setLoadMission() {
  reload(_missions, E_TABLE::ADVT_QUEST, [this](const Json& row) {
    ModelInfo::InfoQuest* mission = addTo(_missions);
    mission->idx = row["idx"].toInt();
    // The column "type" goes to listType and "mission_type" to type; the two are easily swapped.
    mission->listType = row["type"].toInt();
    mission->type = row["mission_type"].toInt();
    // The target is rounded to single precision first and made whole afterwards. The detail below
    // is its text, so it has to be set before that.
    mission->targetCount = truncated(single(row["value"]));
    mission->name = row["text_key"].toText();
    mission->detail = std::to_string(mission->targetCount);
    mission->reward = row["reward"].toText();
    // Converted from the text stored one line above; the mission keeps both forms.
    mission->rewardItems = ItemsManager::getInstance()->getConvertArray(mission->reward);
  });
}
