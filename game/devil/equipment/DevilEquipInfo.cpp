/*
 * Looks up an item's title by slot and index in the data file and keeps the last match in the
 * shared object, so a repeated request skips the parsing, while another item that is found
 * replaces the title behind getTitle's reference.
 */
#include "game/devil/equipment/DevilEquipInfo.h"

#include "engine/files/Files.h"
#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"

namespace ModelInfoDevil {

const DevilEquipInfo* DevilEquipInfo::getData(E_EQUIP_TYPE slot, E_EQUIP_IDX item) {
  if (slot == _slot && item == _item) return this;
  for (const Json row : Json::parse(Files::read("Data/info_d2_equip.txt"))) {
    if (row["_type"].toInt() != slot || row["_idx"].toInt() != item) continue;
    _slot = slot;
    _item = item;
    _title = TextManager::getInstance()->text(TovUtils::format("t_equip_d2_title_%d_%d", slot, item));
    break;
  }
  return this;
}

}  // namespace ModelInfoDevil
