/*
 * Gives a pet's texts, floors, highest levels and prices from tables written into the code, with
 * the pet's number as the key. A query finds the pet's row, then computes a number or builds a key
 * for TextManager, while UserInfo tells whether the pet has evolved. The texts on reinforcement
 * first take the effect from getPetReinforceEffect and turn it into the figure shown. At the
 * start, init makes the empty equipment records before setLoadAll reads the tables.
 */
#include "game/pets/PetManager.h"

#include <algorithm>
#include <array>
#include <limits>

#include "game/core/CappedSum.h"
#include "game/core/TextManager.h"
#include "game/core/TovUtils.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/InfoPetEquipAmount.h"
#include "game/pets/InfoPetSkin.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/pets/Hamster.h"

namespace {

// The last four pets of the table have just a name here; in the devil place, levels and prices
// come from Grade instead.
struct Facts {
  // How the keys of its texts end.
  const char* name = "";
  int acquireFloor = 0;
  int firstEvolutionFloor = 0;
  int maxLevel = 0;
  // Gems: each level costs 100 more than the one before, up to the highest price.
  int firstPrice = 0;
  int highestPrice = 0;
  // The minerals that reinforce it, from the commonest to the rarest.
  std::array<E_MINERAL, 4> minerals{};
};

const Facts& factsOf(E_PET number) {
  constexpr int noLimit = std::numeric_limits<int>::max();
  static constexpr Facts pets[] = {
      {},
      {"chick", 100, 1201, 40, 200, noLimit, {1, 4, 6, 7}},
      {"hamster", 300, 1401, 16, 600, 1500, {2, 5, 6, 7}},
      {"dragon", 600, 1701, 14, 1000, 2000, {3, 4, 6, 8}},
      {"princess", 900, 2001, 15, 1500, 2500, {1, 5, 6, 9}},
      {"puriring", 1100, 2201, 16, 2000, 3000, {2, 4, 6, 10}},
      {"hong", 4500, 5601, 20, 1500, 2500, {3, 5, 6, 11}},
      {"mole", 0, 6601, 20, 1500, 2500, {3, 5, 6, 11}},
      {"handsome", 6500, 7601, 20, 1500, 2500, {3, 5, 6, 11}},
      {"penguin"},
      {"hedgehog"},
      {"gatekeeper"},
      {"flash"},
  };
  // The number is the index, so the rows must stay in the order of the pet numbers. A number out
  // of range gets the empty row 0, so callers read zeros and never a null.
  return pets[number >= pet::firstNormal && number <= pet::lastDevil ? number : 0];
}

// What a devil pet has by its grade.
struct Grade {
  int maxLevel = 0;
  int price = 0;
};

Grade gradeOf(int grade) {
  constexpr Grade grades[] = {{20, 300}, {40, 500}, {60, 700}, {100, 1000}, {150, 2000}};
  // A grade outside 1 to 5 gives level 0 and price 0 instead of reading past the table.
  return grade >= 1 && grade <= 5 ? grades[grade - 1] : Grade();
}

bool isNormal(E_PET number) {
  return number >= pet::firstNormal && number <= pet::lastNormal;
}

// The pet's text on a topic, such as "title"; "" for a number that names no pet.
std::string textOf(E_PET number, const char* topic, const std::string& ending = "") {
  if (number < pet::firstNormal || number > pet::lastDevil) return "";
  const int world = isNormal(number) ? 1 : 2;
  // The topic "title" of the chick gives t_pet_d1_title_chick; a devil pet's key has d2.
  const std::string key = TovUtils::format("t_pet_d%d_%s_%s", world, topic, factsOf(number).name);
  return TextManager::getInstance()->text(key + ending);
}

// Which of the pet's texts tells of the step of its evolution; 0 for none.
int evolutionText(E_PET number, int step) {
  const bool isStep = step >= 1 && step <= PetManager::maxEvolution;
  switch (number) {
    case pet::chick:
      if (!isStep) return 0;
      // Steps 5 and 10 share text 3, step 1 has its own, and the others take text 2.
      return step == 1 ? 1 : step % 5 == 0 ? 3 : 2;
    case pet::hamster:
      return step == 1 || step == 2 ? step : 3;
    case pet::dragon:
    case pet::puriring:
      return step == 1 ? 1 : 2;
    case pet::princess:
      return isStep ? step : 0;
    default:
      return isNormal(number) ? 1 : 0;
  }
}

std::string reinforceText(E_PET number, double effect) {
  if (!isNormal(number)) return "";
  // The mole's effect is a share, so 0.05 is shown as 5. For the handsome the text shows what a
  // factor takes away, so 0.9 becomes 10.
  if (number == pet::mole) effect *= 100;
  if (number == pet::handsome) effect = (1 - effect) * 100;
  return SafeFormat::fill(textOf(number, "option_rein"), effect);
}

}  // namespace

PetManager::PetManager() = default;
PetManager::~PetManager() = default;

bool PetManager::init() {
  constexpr int piecesOfPet = 5;
  for (E_PET owner = pet::firstNormal; owner <= pet::lastNormal; ++owner) {
    // Pet 2, for example, gets the records 200 to 204.
    for (int i = 0; i < piecesOfPet; ++i) _pieces[owner * 100 + i] = InfoPetEquip::create();
  }
  setLoadAll();
  return true;
}

void PetManager::setLoadAll() {
  setLoad();
  setLoadPetSkin();
  setLoadPetEquip();
  setLoadPetEquipAmount();
}

std::string PetManager::getPetName(E_PLACE place, E_PET pet, bool evolved) const {
  evolved = evolved || UserInfo::getInstance()->getPetEvolutionLevel(place, pet) > 0;
  // Pets numbered after puriring keep their title when they evolve.
  const bool hasNewName = evolved && pet <= pet::puriring;
  return textOf(pet, "title", hasNewName ? "_e" : "");
}

std::string PetManager::getPetExplain(E_PLACE, E_PET pet) const {
  const std::string text = textOf(pet, "contents");
  return pet == pet::hamster ? SafeFormat::fill(text, Hamster::getAbilityMagnification()) : text;
}

std::string PetManager::getPetUpgradeExplain(E_PLACE, E_PET pet) const {
  return textOf(pet, "option");
}

std::string PetManager::getPetEvolutionExplain(E_PLACE, E_PET pet, int step) const {
  const int text = evolutionText(pet, step);
  return text == 0 ? "" : textOf(pet, "option_evol", "_" + std::to_string(text));
}

std::string PetManager::getPetReinforceExplain(E_PLACE place, E_PET pet, int level) const {
  double gain = getPetReinforceEffect(place, pet, level);
  if (level >= 2) {
    const double before = getPetReinforceEffect(place, pet, level - 1);
    const bool addsUp = pet == pet::dragon || pet == pet::hong || pet == pet::mole;
    // Effects that add up differ by subtraction, factors by division. If the handsome's factor
    // went from 0.9 to 0.72, the gain would be 0.8, shown as 20. Level 1 has nothing before it and
    // shows its whole effect.
    gain = addsUp ? gain - before : gain / before;
  }
  return reinforceText(pet, gain);
}

std::string PetManager::getPetReinforceTotal(E_PLACE place, E_PET pet, int level) const {
  return reinforceText(pet, getPetReinforceEffect(place, pet, level));
}

std::string PetManager::getPetImagePath(E_PLACE place, E_PET pet) const {
  // In the devil place evolution isn't looked up, and the icon is always the one ending in 1.
  const bool isEvolved =
      place != E_PLACE::DEVIL && UserInfo::getInstance()->getPetEvolutionLevel(place, pet) > 0;
  return TovUtils::format("Assets/icon_pet/peticon_%02d_%d.png", pet, isEvolved ? 2 : 1);
}

int PetManager::getPetAcquireFloor(E_PLACE, E_PET pet) const {
  return factsOf(pet).acquireFloor;
}

int PetManager::getPetEvolutionFloor(E_PLACE, E_PET pet, int index) const {
  constexpr int floorsBetweenSteps = 2000;
  // Without this check, a pet that has no evolution would get floors counted up from 0.
  if (!isNormal(pet) || index < 0 || index >= maxEvolution) return 0;
  // The chick's floors run from 1201 for index 0 to 19201 for index 9.
  return factsOf(pet).firstEvolutionFloor + floorsBetweenSteps * index;
}

int PetManager::getPetMaxLevel(E_PLACE place, E_PET pet, int grade) const {
  if (place != E_PLACE::DEVIL) return factsOf(pet).maxLevel;
  // The gatekeeper stays at the limit of grade 1, level 20, whatever its grade.
  return gradeOf(pet == pet::gatekeeper ? 1 : grade).maxLevel;
}

int PetManager::getPetUpgradePrice(E_PLACE place, E_PET pet, int level, int grade) const {
  if (place == E_PLACE::DEVIL) return gradeOf(grade).price;
  const Facts& facts = factsOf(pet);
  // The hamster's price is 600 at level 0, 900 at level 3, and stays at 1500 from level 9 on. An
  // unknown pet has 0 as its highest price, which makes the result 0.
  return std::min(cappedSum(facts.firstPrice, 100LL * std::max(level, 0)), facts.highestPrice);
}

std::vector<int> PetManager::getPetReinforceUpgradePrice(E_PLACE, E_PET pet, int level) const {
  constexpr std::array counts = {7000, 2000, 300, 20};
  std::vector<int> price(12);
  if (!isNormal(pet)) return price;
  // Levels 1 to 4 multiply the amounts by 2, 4, 8 and 16; other levels pay them once.
  const int factor = level >= 1 && level <= 4 ? 1 << level : 1;
  // The mineral's number is the index, which is why there are 12 places for numbers up to 11. The
  // chick at level 2 pays 28000 of mineral 1, 8000 of 4, 1200 of 6 and 80 of 7.
  for (size_t i = 0; i < counts.size(); ++i) price[factsOf(pet).minerals[i]] = counts[i] * factor;
  return price;
}
