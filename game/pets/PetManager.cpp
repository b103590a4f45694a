#include "game/pets/PetManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/InfoPetSkin.h"
#include "game/player/UserInfo.h"

PetManager::PetManager() = default;
PetManager::~PetManager() = default;

bool PetManager::init() {
  for (E_PET pet = 1; pet <= 8; ++pet) {
    for (int number = 0; number < 5; ++number) equipment[pet * 100 + number] = InfoPetEquip::create();
  }
  return true;
}

std::string PetManager::getPetName(E_PLACE place, E_PET pet, bool evolved) const {
  static const std::string names[] = {"chick", "hamster",  "dragon",  "princess", "puriring",   "hong",
                                      "mole",  "handsome", "penguin", "hedgehog", "gatekeeper", "flash"};
  if (pet < 1 || pet > 12) return "";
  std::string key = (pet <= 8 ? "t_pet_d1_title_" : "t_pet_d2_title_") + names[pet - 1];
  evolved = evolved || UserInfo::getInstance()->getPetEvolutionLevel(place, pet) > 0;
  if (pet <= 5 && evolved) key += "_e";
  return TextManager::getInstance()->text(key);
}

std::string PetManager::getPetImagePath(E_PLACE place, E_PET pet) const {
  const bool isEvolved =
      place != E_PLACE::DEVIL && UserInfo::getInstance()->getPetEvolutionLevel(place, pet) > 0;
  return TovUtils::format("Assets/icon_pet/peticon_%02d_%d.png", pet, isEvolved ? 2 : 1);
}

InfoPetSkin* PetManager::getPetSkin(E_PET pet, int skin) const {
  const auto found = skins.find({pet, skin});
  return found == skins.end() ? nullptr : found->second.get();
}

std::string PetManager::getPetEquipLevelKey(E_PET pet) const {
  return pet >= 1 && pet <= 8 ? std::string("k_pel_") + "chdpuoma"[pet - 1] : "";
}

std::string PetManager::getPetEquipAmountKey(E_PET pet) const {
  return pet >= 1 && pet <= 8 ? std::string("k_pea_") + "chdpuoma"[pet - 1] : "";
}

int PetManager::getPetMaxLevel(E_PLACE place, E_PET pet, int grade) const {
  static constexpr int levels[] = {40, 16, 14, 15, 16, 20, 20, 20};
  static constexpr int devilLevels[] = {20, 40, 60, 100, 150};
  constexpr E_PET gatekeeper = 11;
  if (place != E_PLACE::DEVIL) return pet >= 1 && pet <= 8 ? levels[pet - 1] : 0;
  if (pet == gatekeeper) return 20;
  return grade >= 1 && grade <= 5 ? devilLevels[grade - 1] : 0;
}

double PetManager::getPetEffect(E_PLACE, E_PET pet, int level) const {
  switch (pet) {
    case 1:
    case 7:
      return level;
    case 9:
      return 50.0 * level;
    default:
      return 0;  // TODO(pets): the pets that no formula asks for.
  }
}

double PetManager::getPetEvolutionEffect1(E_PLACE, E_PET pet, int evolution) const {
  const int step = std::min(evolution, 10);
  if (step < 1) return 0;
  // Steps 5 and 10 raise the chance of a strike instead.
  static constexpr double chickStrikes[] = {0, 0, 2, 4, 8, 8, 16, 32, 64, 128, 128};
  switch (pet) {
    case 1:
      return chickStrikes[step];
    case 7:
      return 0.05 * step;
    case 8:
      return std::exp2(step);
    default:
      return 0;  // TODO(pets): the pets that no formula asks for.
  }
}

double PetManager::getPetEvolutionEffect2(E_PLACE, E_PET pet, int evolution) const {
  if (pet != 1) return 0;  // TODO(pets): the puriring.
  constexpr int piece = 102;
  const int tens = (evolution >= 1) + (evolution >= 5) + (evolution >= 10);
  return tens * 10 + getPetEquipEffect(piece, 0, false, 0, false);
}

double PetManager::getPetCoolTime(E_PLACE place, E_PET pet) const {
  if (pet != 1) return 0;  // TODO(pets): the others.
  constexpr E_ARTIFACT mirrorOfHaste = 7;
  constexpr int piece = 101;
  const int level = UserInfo::getInstance()->getArtifactLevel(place, mirrorOfHaste);
  if (level < 1) return 2.5;
  const CostumeManager* costumes = CostumeManager::getInstance();
  double seconds = 2.5 - 0.2 * level;
  if (costumes->isExist(CostumeManager::SETITEM, 9))
    seconds = std::max(seconds - 0.0125 * UserInfo::getInstance()->getRelicLevel(place, 1), 0.25);
  if (costumes->isEquip(CostumeManager::FOOT, 38)) seconds /= 2;
  return seconds * getPetEquipEffect(piece, 1, false, 0, false);
}

double PetManager::getPetReinforceEffect(E_PLACE, E_PET pet, int level) const {
  if (level < 1) return 0;
  switch (pet) {
    case 1:
    case 4:
      return std::exp2(level);
    case 5:
      return std::pow(1.3, level);
    case 7:
      return level <= 5 ? level / 10.0 : 0;
    default:
      return 0;  // TODO(pets): the pets that no formula asks for.
  }
}

std::vector<int> PetManager::getPetReinforceUpgradePrice(E_PLACE, E_PET pet, int level) const {
  // The minerals that a pet takes 7000, 2000, 300 and 20 of.
  static constexpr E_MINERAL minerals[][4] = {{1, 4, 6, 7},  {2, 5, 6, 7},  {3, 4, 6, 8},  {1, 5, 6, 9},
                                              {2, 4, 6, 10}, {3, 5, 6, 11}, {3, 5, 6, 11}, {3, 5, 6, 11}};
  static constexpr int counts[] = {7000, 2000, 300, 20};
  std::vector<int> price(12);
  if (pet < 1 || pet > 8) return price;
  const int factor = level >= 1 && level <= 4 ? 1 << level : 1;
  for (int i = 0; i < 4; ++i) price[minerals[pet - 1][i]] = counts[i] * factor;
  return price;
}

double PetManager::getPetEquipEffect(int piece, int defaultValue, bool, int, bool) const {
  const auto worn = equipEffects.find(piece);
  return worn == equipEffects.end() ? defaultValue : worn->second;
}
