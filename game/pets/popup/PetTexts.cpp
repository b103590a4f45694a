#include "game/pets/popup/PetTexts.h"

#include "game/player/Pets.h"
#include "game/stage/pets/PetLooks.h"
#include "game/ui/Ui.h"

namespace {

// The numbers 1 to 3 have keys of their own, for languages that count "1st, 2nd, 3rd".
std::string numbered(const std::string& key, int number) {
  return ui::text(number >= 1 && number <= 3 ? key + "_" + std::to_string(number) : key, number);
}

}  // namespace

std::string petText::detail(E_PET pet, Detail which) {
  const char* stem = pet == pet::handsome ? "mole_handsome" : petLook(pet).name;
  return ui::text(SafeFormat::fill("t_pet_d1_detail_%s_%d", stem, static_cast<int>(which)));
}

std::string petText::evolution(int step) {
  return numbered("t_ui_pet_msg_5", step);
}

std::string petText::reinforcement(int level) {
  return numbered("t_ui_pet_msg_7", level);
}
