/*
 * Keeps the player's pet state: levels, evolution, reinforcement, skins, devil grades, buffs and
 * pet equipment. Levels, grades, skins and equipment presets sit in slot lists of UserInfo, while
 * a piece's level and amount belong to the InfoPetEquip that PetManager hands out. Setters change
 * memory first and write to the save when their save flag is set, so a caller can change several
 * values and save with the last one.
 */
#include <algorithm>

#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonRules.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/save/SavedKeys.h"

namespace {

// Null when the game has no such piece.
InfoPetEquip* findPiece(int id) {
  return PetManager::getInstance()->getPetEquip(id);
}

}  // namespace

// The place is ignored. The pet id alone picks the list, since ids from firstDevil on are kept
// apart from the normal pets.
int UserInfo::getPetLevel(E_PLACE, E_PET pet) const {
  return pet >= pet::firstDevil ? _petLevelDevil.get(pet) : _petLevel.get(pet);
}

void UserInfo::setPetLevel(E_PLACE, E_PET pet, int level, bool save) {
  if (pet >= pet::firstDevil)
    _petLevelDevil.set(pet, level);
  else
    _petLevel.set(pet, level);
  if (save) DataManager::getInstance()->savePet();
}

int UserInfo::getPetEvolutionLevel(E_PLACE, E_PET pet) const {
  return _petEvolution.get(pet);
}

void UserInfo::setPetEvolutionLevel(E_PLACE, E_PET pet, int level, bool save) {
  _petEvolution.set(pet, level);
  if (save) DataManager::getInstance()->savePet();
}

int UserInfo::getPetReinforceLevel(E_PLACE, E_PET pet) const {
  return _petReinforce.get(pet);
}

void UserInfo::setPetReinforceLevel(E_PLACE, E_PET pet, int level, bool save) {
  _petReinforce.set(pet, level);
  if (save) DataManager::getInstance()->savePet();
}

int UserInfo::getPetEvolutionReward(E_PET pet) const {
  return _petEvolutionReward.get(pet);
}

void UserInfo::setPetEvolutionReward(E_PET pet, int state, bool save) {
  _petEvolutionReward.set(pet, state);
  if (save) DataManager::getInstance()->savePet();
}

int UserInfo::getPetSkin(E_PLACE, E_PET pet) const {
  return _petSkin.get(pet);
}

void UserInfo::setPetSkin(E_PET pet, int skin, bool save) {
  _petSkin.set(pet, skin);
  if (save) DataManager::getInstance()->savePet();
}

// Skin 0 counts as bought for every pet and therefore needs no entry in the list.
bool UserInfo::isPetSkinBuy(E_PET pet, int skin) const {
  return skin == 0 || std::count(_petSkinsBought.begin(), _petSkinsBought.end(), std::pair(pet, skin)) > 0;
}

// Returns before adding or saving when the skin is already there, which keeps the pairs unique.
// Loading relies on this too.
void UserInfo::setPetSkinBuy(E_PET pet, int skin, bool save) {
  if (isPetSkinBuy(pet, skin)) return;
  _petSkinsBought.emplace_back(pet, skin);
  if (save) saveArea(SavedArea::PET_SKINS_BOUGHT);
}

// A stored 0 reads as grade 1, so callers don't meet a pet without a grade. The stored value stays
// as it is.
int UserInfo::getPetGradeDevil(E_PET pet) const {
  const int grade = _petGradeDevil.get(pet);
  return grade == 0 ? 1 : grade;
}

void UserInfo::setPetGradeDevil(E_PET pet, int grade, bool save) {
  _petGradeDevil.set(pet, grade);
  if (save) DataManager::getInstance()->savePet();
}

bool UserInfo::getPetBafometzHave() const {
  return Saved::integer("k_ru") != 0;
}

void UserInfo::setPetBafometzHave(bool have) {
  Saved::set("k_ru", have);
}

// The costume set matters only once k_ru is set; until then the maximum is 1500 with or without
// it.
int UserInfo::getTicketMax() const {
  if (!getPetBafometzHave()) return 1500;
  const bool hasSet =
      CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, prisonRules::bafometzSet);
  return hasSet ? prisonRules::giftPointsWithSet : prisonRules::giftPoints;
}

// The prison has its own buff, and all other places share one.
E_PRINCESS_BUFF UserInfo::getPetBuffPriencess(E_PLACE place) const {
  return place == E_PLACE::PRISON ? _princessBuffPrison : _princessBuff;
}

void UserInfo::setPetBuffPriencess(E_PLACE place, E_PRINCESS_BUFF buff) {
  (place == E_PLACE::PRISON ? _princessBuffPrison : _princessBuff) = buff;
}

E_GATEKEEPER_BUFF UserInfo::getPetBuffGatekeeper(E_PLACE place) const {
  return place == E_PLACE::PRISON ? _gatekeeperBuffPrison : _gatekeeperBuff;
}

void UserInfo::setPetBuffGatekeeper(E_PLACE place, E_GATEKEEPER_BUFF buff) {
  (place == E_PLACE::PRISON ? _gatekeeperBuffPrison : _gatekeeperBuff) = buff;
}

// A preset above the last one is ignored and the current choice stays, while a negative one
// becomes 0.
void UserInfo::setPetEquipPreset(int preset, bool save) {
  if (preset > _petEquipSlots.last) return;
  _petEquipPreset = std::max(preset, 0);
  if (save) Store::setInteger("PRESET", _petEquipPreset);
}

int UserInfo::getPetEquipSlot(int preset, int slot) const {
  return _petEquipSlots.get(preset).get(slot);
}

// Puts the id into the active preset and takes it out of the same slot of the others. With preset
// 1 active, placing 305 in slot 2 clears slot 2 of preset 0 if that held 305 as well.
void UserInfo::setPetEquipSlot(int id, int slot, bool save) {
  for (int preset = _petEquipSlots.first; preset <= _petEquipSlots.last; ++preset) {
    // This is a copy, so it has to be set back below for the change to last.
    auto slots = _petEquipSlots.get(preset);
    if (preset == _petEquipPreset)
      slots.set(slot, id);
    else if (slots.get(slot) == id)
      slots.set(slot, 0);
    _petEquipSlots.set(preset, slots);
  }
  if (save) DataManager::getInstance()->savePetEquipSlot();
}

int UserInfo::getPetEquipLevel(int id) const {
  const InfoPetEquip* piece = findPiece(id);
  return piece ? piece->getLevel() : 0;
}

void UserInfo::setPetEquipLevel(int id, int level, bool save) {
  InfoPetEquip* piece = findPiece(id);
  if (!piece) return;
  piece->setLevel(level);
  // The save takes the id without its last two digits: piece 305 is saved under 3.
  if (save) DataManager::getInstance()->savePetEquipLevel(id / 100);
}

// An unknown piece gives -1, which tells it from a piece with an amount of 0.
int UserInfo::getPetEquipAmount(int id) const {
  const InfoPetEquip* piece = findPiece(id);
  return piece ? piece->getAmount() : -1;
}

void UserInfo::setPetEquipAmount(int id, int amount, bool save) {
  InfoPetEquip* piece = findPiece(id);
  if (!piece) return;
  piece->setAmount(amount);
  if (save) DataManager::getInstance()->savePetEquipAmount(id / 100);
}
