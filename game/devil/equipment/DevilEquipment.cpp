/*
 * Answers questions about the item worn in a slot and carries out its evolution. Nothing is cached
 * here: item, level and reinforcement are read from UserInfo when needed, while prices and option
 * texts come from GameData. Results that depend on the item therefore have to be asked for again
 * after an evolution.
 */
#include "game/devil/equipment/DevilEquipment.h"

#include "game/core/TovUtils.h"
#include "game/devil/equipment/DevilEquipInfo.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"

namespace devilEquipment {
namespace {

struct Slot {
  // Its name in the keys of texts and the paths of pictures.
  const char* name;
  // The options that grow with the odd steps and with the even ones.
  E_EQUIP_OPTION odd, even;
};
// Indexed by the slot constants 0 to 3, so the order is fixed. The first letter of each name also
// picks the option pictures.
constexpr Slot slots[] = {{"weapon", 0, 1}, {"head", 2, 3}, {"body", 4, 5}, {"cape", 0, 6}};

E_EQUIP_IDX itemOf(E_EQUIP_TYPE slot) {
  return UserInfo::getInstance()->getEquipDevil(slot);
}

}  // namespace

std::string icon(E_EQUIP_TYPE slot) {
  return SafeFormat::fill("Assets/icon_equip/icon_%s_%02d.png", slots[slot].name, itemOf(slot));
}

std::string title(E_EQUIP_TYPE slot) {
  return ModelInfoDevil::DevilEquipInfo::getInstance()->getData(slot, itemOf(slot))->getTitle();
}

std::string description(E_EQUIP_TYPE slot) {
  return ui::text(SafeFormat::fill("t_equip_d2_contents_%s", slots[slot].name));
}

// For the body, 12.5 becomes 12.50%, while from 1000 on it is shortened like the other
// percentages.
std::string effectText(E_EQUIP_TYPE slot) {
  UserInfo* user = UserInfo::getInstance();
  if (slot == weapon) return TovUtils::convertNumberToShort(user->getAttackDamageDevil());
  const double percent = user->getEquipTotalEffectPercentDevil(slot);
  // The body grows by hundredths.
  if (slot == body && percent < 1000) return TovUtils::format("%.2f%%", percent);
  return TovUtils::shortNumber(percent) + "%";
}

// The step must lie between 1 and optionSteps, as it indexes the table of items. Step 5 needs
// level 250 and item 3, is odd and has rank 3; step 6 needs level 300 and item 5, is even and also
// has rank 3.
OptionStep optionStep(E_EQUIP_TYPE slot, int step) {
  constexpr int levelsPerStep = 50;
  constexpr E_EQUIP_IDX itemsNeeded[optionSteps] = {1, 1, 1, 3, 3, 5, 5, 7, 7, 10};
  const bool isOdd = step % 2 == 1;
  const int level = levelsPerStep * step;
  const E_EQUIP_IDX item = itemsNeeded[step - 1];
  const Slot& row = slots[slot];
  return {.level = level,
          .item = item,
          .text = GameData::getInstance()->GetEquipOptionExplainDevil(slot, item, level,
                                                                      isOdd ? row.odd : row.even),
          .icon = TovUtils::format("Assets/ui_devil/weapon/%c_icon_%d.png", row.name[0], isOdd ? 1 : 2),
          .rank = (step + 1) / 2,
          .isReached = UserInfo::getInstance()->getEquipLevelDevil(slot) >= level && itemOf(slot) >= item};
}

std::string reinforceKeys(E_EQUIP_TYPE slot) {
  const int reinforce = UserInfo::getInstance()->getEquipReinforceLevelDevil(slot);
  return GameData::getInstance()->GetEquipReinforceKeyDevil(itemOf(slot), reinforce);
}

std::string evolutionKeys(E_EQUIP_TYPE slot) {
  return TovUtils::doubleToString(
      GameData::getInstance()->GetEquipEvolutionSpendDevil(itemOf(slot)).devilKey);
}

int evolutionCoins(E_EQUIP_TYPE slot) {
  return GameData::getInstance()->GetEquipEvolutionSpendDevil(itemOf(slot)).costumeCoin;
}

void evolve(E_EQUIP_TYPE slot) {
  // The price depends on the worn item, so the keys are taken before the item changes. Whether the
  // evolution is allowed and affordable is for the caller to check.
  UserInfoMoney::getInstance()->setDevilKey("-" + evolutionKeys(slot), true);
  UserInfo* user = UserInfo::getInstance();
  user->setEquipReinforceLevelDevil(slot, 0, true);
  user->setEquipLevelDevil(slot, 0, true);
  user->setEquipDevil(slot, itemOf(slot) + 1, true);
}

}  // namespace devilEquipment
