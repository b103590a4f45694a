#pragma once

#include "engine/files/Files.h"
#include "game/core/JsonText.h"
#include "game/core/TovAes256.h"
#include "game/core/tables/TableManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"

// Pet equipment for tests and benchmarks of other features.
namespace give {

// The piece's record. Without a table of equipment, one is made that has five pieces for each pet.
inline InfoPetEquip& knownPetEquipment(int piece) {
  auto* pets = PetManager::getInstance();
  if (pets->GetPetEquipData().empty()) {
    JsonText rows = JsonText::list();
    for (E_PET owner = pet::firstNormal; owner <= pet::lastNormal; ++owner) {
      for (int i = 0; i < 5; ++i) rows.add(JsonText::object({{"idx", owner * 100 + i}, {"pet", owner}}));
    }
    const std::string file = TableManager::getTableFileName(TableManager::getTableName(E_TABLE::PET_EQUIP));
    Files::makeFolder("Download/Data");
    Files::write("Download/Data/" + file, TovAes256::Encrypt(rows.text()));
    pets->setLoadPetEquip();
  }
  return *pets->getPetEquip(piece);
}

// The piece is worn in the slot, 0 to 3, and always has this effect. Its pet joins if the player lacks it.
inline void wornPetEquipment(int piece, double effect, int slot = 0) {
  InfoPetEquip& info = knownPetEquipment(piece);
  info.setEffectType(E_PET_EQUIP_TYPE::LINEAR);
  info.setProperty1(effect);
  info.setIncrease(0);
  info.setProperty2(1000);
  auto* user = UserInfo::getInstance();
  user->setPetEquipSlot(piece, slot, false);
  if (!user->getPet(E_PLACE::NORMAL, info.getType()))
    user->setPetLevel(E_PLACE::NORMAL, info.getType(), 1, false);
}

// The collection has this many levels; 30 triple the damage.
inline void petEquipmentLevels(int total) {
  knownPetEquipment(100).setLevel(total);
}

}  // namespace give
