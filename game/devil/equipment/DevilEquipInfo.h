#pragma once

#include <string>

#include "game/core/TovSingleton.h"
#include "game/player/Kinds.h"

namespace ModelInfoDevil {

// The row of the devil equipment's list that was last asked for.
class DevilEquipInfo : public TovSingleton<DevilEquipInfo> {
 public:
  // Becomes the row of that item; an item that the list lacks changes nothing.
  const DevilEquipInfo* getData(E_EQUIP_TYPE slot, E_EQUIP_IDX item);
  const std::string& getTitle() const { return _title; }

 private:
  E_EQUIP_TYPE _slot = -1;
  E_EQUIP_IDX _item = 1;
  std::string _title;
};

}  // namespace ModelInfoDevil
