/*
 * Finds the look and the picture folder for a pet's number. The looks come from a constant table,
 * while the folder also depends on the skin asked for, on the folders that exist and on the
 * evolution that the player's data hold for the given world.
 */
#include "game/stage/pets/PetLooks.h"

#include "engine/files/Files.h"
#include "game/core/SafeFormat.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"

namespace {

constexpr const char* smallRing = "Assets/character_hero/normal/ring_pet.png";
constexpr const char* largeRing = "Assets/character_hero/normal/ring_gongju.png";

// One row for each pet. Those that fly or stand have no walk, and the mole never stands still.
constexpr PetLook looks[] = {
    {},
    {"chick", "pet_chick_idle_%d.png", "pet_chick_walk_%d.png", "pet_chick_attack_%d.png", smallRing, 60},
    {"hamster", "pet_hamster_idle_%d.png", "pet_hamster_walk_%d.png", "pet_hamster_jump_%d.png", smallRing,
     100},
    {"dragon", "pet_dragon_idle_%d.png", nullptr, "pet_dragon_attack_1_%d.png", smallRing, 65, 8, 0.05f},
    {"princess", "pet_princess_idle_%d.png", "pet_princess_walk_%d.png", "pet_princess_attack_%d.png",
     largeRing, 90},
    {"puriring", "pet_puriring_idle_%d.png", "pet_puriring_walk_%d.png", "pet_puriring_jump_%d.png",
     smallRing, 65},
    {"hong", "pet_hong_idle_%d.png", nullptr, "pet_hong_attack_%d.png", largeRing, 60},
    {"mole", "pet_mole_walk_%d.png", nullptr, "pet_mole_attack_%d.png"},
    {"handsome", "pet_handsome_idle_%d.png", nullptr, "pet_handsome_attack_%d.png", smallRing, 90},
    {"penguin", "pet_01_idle_%d.png", "pet_01_walk_%d.png", "pet_01_attack_%d.png"},
    {"hedgehog", "pet_02_idle_%d.png", "pet_02_walk_%d.png", "pet_02_attack_%d.png"},
    {"gatekeeper", "pet_03_idle_%d.png", "pet_03_walk_%d.png", "pet_03_attack_%d.png"},
    {"flash", "pet_04_idle_%d.png", "pet_04_walk_%d.png", "pet_04_attack_%d.png"},
};

}  // namespace

// The number is the index of the row, so the rows must stand in the order of the pets' numbers and
// reach up to the last devil pet. Numbers outside that range take row 0, the empty look.
const PetLook& petLook(E_PET kind) {
  return looks[kind >= pet::firstNormal && kind <= pet::lastDevil ? kind : 0];
}

std::string petFolder(E_PLACE place, E_PET kind, int skin) {
  const char* name = petLook(kind).name;
  // These pets have one folder each, so neither skin nor evolution is looked at.
  if (kind >= pet::firstDevil) return SafeFormat::fill("Assets/character_pet/devil/%s/", name);
  const std::string plain = SafeFormat::fill("Assets/character_pet/normal/%s", name);
  // A skin whose folder doesn't exist falls through to the evolution below. Skin 2 of the chick
  // gives "Assets/character_pet/normal/chick_skin_2/" if that is there, and otherwise
  // "chick_evolution/" from evolution level 1 on, or "chick/".
  if (skin >= 1) {
    const std::string ofSkin = plain + "_skin_" + std::to_string(skin);
    if (Files::folderExists(ofSkin)) return ofSkin + "/";
  }
  return plain + (UserInfo::getInstance()->getPetEvolutionLevel(place, kind) >= 1 ? "_evolution/" : "/");
}
