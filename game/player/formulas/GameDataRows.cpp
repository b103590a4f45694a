/*
 * Loads artifacts, weapons and devil artifacts into objects and answers lookups on them. Normal
 * artifacts and weapons come from TableManager and are replaced as a whole by their load methods,
 * which have to run before the lookups find anything. Devil artifacts come from a file of their
 * own and are read for one type at a time, when that type is first asked for. Artifacts lie in a
 * list at the place of their idx, weapons in a map. The type, generation and level lookups all
 * build on GetArtifactInfo and give 0 when it finds nothing.
 */
#include <magic_enum.hpp>

#include "engine/files/Files.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/tables/TableManager.h"
#include "game/devil/DevilArtifactInfo.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/player/Artifacts.h"
#include "game/player/formulas/GameData.h"

namespace {

// Far more than there are; a table can't make the list longer.
constexpr E_ARTIFACT highestNumber = 999;

}  // namespace

GameData::GameData() = default;
GameData::~GameData() = default;

// Without rows it returns before the list is cleared, so artifacts loaded earlier stay in use.
void GameData::loadArtifactData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ARTIFACT);
  if (!rows) return;
  _artifacts.clear();
  const TextManager* texts = TextManager::getInstance();
  for (const Json& row : *rows) {
    const E_ARTIFACT idx = row["idx"].toInt();
    // A negative idx must not reach the access below, and a huge one must not reach the resize.
    if (idx < 0 || idx > highestNumber) continue;
    ModelInfo::InfoArtifact* artifact = ModelInfo::InfoArtifact::create();
    artifact->idx = idx;
    artifact->type = row["type"].toInt();
    artifact->generation = row["generation"].toInt();
    // Name and comment are looked up once, at loading, whereas the weapons below keep their keys.
    artifact->name = texts->text(row["name_key"].toText());
    artifact->comment = texts->text(row["comment_key"].toText());
    artifact->iconPath = "Assets/icon_artifact/" + row["icon_path"].toText();
    artifact->levelMax = row["level_max"].toInt();
    artifact->levelReinforceMax = row["level_reinforce_max"].toInt();
    artifact->isReinforce = row["is_reinforce"].toInt() != 0;
    // A number that belongs to no E_ITEMS value becomes the zero value.
    artifact->priceType = magic_enum::enum_cast<E_ITEMS>(row["price_type_idx"].toInt()).value_or(E_ITEMS{});
    artifact->pricePoint = row["price_point"].toInt();
    artifact->prevArtifact = row["prev_artifact"].toInt();
    artifact->condition = row["condition"].toInt();
    artifact->isCalculator = row["is_calculator"].toInt() != 0;
    // Rows may come in any order and leave gaps. The places in a gap stay null, which readers of
    // the list have to expect.
    if (idx >= static_cast<int>(_artifacts.size())) _artifacts.resize(idx + 1);
    // Of two rows with the same idx the later one stays.
    _artifacts[idx] = artifact;
  }
}

void GameData::loadEquipWeaponData() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::WEAPON);
  if (!rows) return;
  _weapons.clear();
  for (const Json& row : *rows) {
    ModelInfo::InfoEquipWeapon* weapon = ModelInfo::InfoEquipWeapon::create();
    weapon->setIdx(row["idx"].toInt());
    weapon->setNameKey(row["name_key"].toText());
    weapon->setCommentKey(row["comment_key"].toText());
    weapon->setBuyMine(row["buy_mine"].toText());
    weapon->setLegend(row["is_legend"].toInt() != 0);
    // A map needs no limit for the idx as the artifact list does, since gaps take no room in it.
    _weapons[weapon->getIdx()] = weapon;
  }
}

// Gives null for a gap in the list as well as for a number outside of it. The list keeps its hold
// on the object and a reload empties the list, so the pointer shouldn't be kept across one.
ModelInfo::InfoArtifact* GameData::GetArtifactInfo(E_ARTIFACT artifact) const {
  return artifact >= 0 && artifact < static_cast<int>(_artifacts.size()) ? _artifacts[artifact].get()
                                                                         : nullptr;
}

ModelInfo::InfoArtifact* GameData::GetArtifactInfo(E_ARTIFACT_TYPE type, int generation) const {
  // Goes through the list by rising idx, so the lowest idx wins if several artifacts match.
  for (ModelInfo::InfoArtifact* artifact : _artifacts) {
    if (artifact && artifact->type == type && artifact->generation == generation) return artifact;
  }
  return nullptr;
}

// An unknown artifact has type 0, and the checks below compare that 0 like the type of a real one.
E_ARTIFACT_TYPE GameData::GetArtifactType(E_ARTIFACT artifact) const {
  const ModelInfo::InfoArtifact* info = GetArtifactInfo(artifact);
  return info ? info->type : 0;
}

int GameData::GetArtifactGeneration(E_ARTIFACT artifact) const {
  const ModelInfo::InfoArtifact* info = GetArtifactInfo(artifact);
  return info ? info->generation : 0;
}

int GameData::GetArtifactMaxLevel(E_ARTIFACT artifact) const {
  const ModelInfo::InfoArtifact* info = GetArtifactInfo(artifact);
  return info ? info->levelMax : 0;
}

// Normal is whatever is neither special nor cross, so a further kind would count as normal until
// it is excluded here.
bool GameData::IsArtifactTypeNormal(E_ARTIFACT artifact) const {
  return !IsArtifactTypeSpecial(artifact) && !IsArtifactTypeCross(artifact);
}

bool GameData::IsArtifactTypeCross(E_ARTIFACT artifact) const {
  return GetArtifactType(artifact) == artifact::chain::totalDamage;
}

bool GameData::IsArtifactTypeSpecial(E_ARTIFACT artifact) const {
  return GetArtifactType(artifact) == artifact::chain::none;
}

ModelInfo::InfoEquipWeapon* GameData::GetEquipWeaponInfo(E_EQUIP weapon) const {
  const auto found = _weapons.find(weapon);
  return found == _weapons.end() ? nullptr : found->second.get();
}

// Does nothing once the list of that type is filled. A type without rows leaves its list empty, so
// the file is read again at the next call.
void GameData::LoadDevilArtifactData(E_D_ARTIFACT_TYPE type) {
  Vector<ModelInfoDevil::DevilArtifactInfo*>& list = getInstance()->_devilArtifacts[type];
  if (!list.empty()) return;
  const TextManager* texts = TextManager::getInstance();
  for (const Json row : Json::parse(Files::read("Data/info_d2_artifact.txt"))) {
    // The file mixes the types, so each load goes through all rows and keeps those of one type.
    if (row["_type"].toInt() != type) continue;
    ModelInfoDevil::DevilArtifactInfo* artifact = ModelInfoDevil::DevilArtifactInfo::create();
    artifact->type = type;
    artifact->idx = row["_idx"].toInt();
    artifact->price = row["_price"].toDouble();
    artifact->effect = row["_effect"].toDouble();
    artifact->title = texts->text(TovUtils::format("t_arti_d2_title_%d", artifact->idx));
    artifact->contents = texts->text(TovUtils::format("t_arti_d2_contents_%d", artifact->idx));
    list.push(artifact);
  }
}

const Vector<ModelInfoDevil::DevilArtifactInfo*>& GameData::GetDevilArtifactDataType(E_D_ARTIFACT_TYPE type) {
  // Has to come first, since the list is empty until then. The caller gets a reference to the list
  // itself, not a copy.
  LoadDevilArtifactData(type);
  return _devilArtifacts[type];
}
