/*
 * Builds the texts about the boxes by filling text templates with numbers from the parameters. The
 * contents of a box are parsed from JSON anew at each use, so nothing is cached and a changed
 * parameter shows in the next text. The odds are joined into one list, which the guide and the
 * event's rules share.
 */
#include "game/pets/boxes/BoxTexts.h"

#include "game/core/Json.h"
#include "game/core/tables/ParameterManager.h"
#include "game/pets/PetManager.h"
#include "game/ui/Ui.h"

namespace {

using enum E_PET_BOX_TYPE;

Json contentsOf(E_PET_BOX_TYPE type) {
  return Json::parse(ParameterManager::getInstance()->getParameterString(petBox::contentsKey(type)));
}

// The separator goes in front of later entries only, so the list has no comma at either end.
void addToList(std::string& list, const std::string& entry) {
  list += (list.empty() ? "" : ", ") + entry;
}

std::string oddsOf(E_PET_BOX_TYPE type) {
  std::string list;
  // The odds are already percentages: 50, 30 and 2.5 become "50%, 30%, 2.5%".
  for (const Json percent : contentsOf(type)["odds"])
    addToList(list, SafeFormat::fill("%g%%", percent.toDouble()));
  return list;
}

std::string lineOf(const char* textKey, E_PET_BOX_TYPE type) {
  const Json contents = contentsOf(type);
  return ui::text(textKey, contents["draws"].toInt(), contents["copies"].toInt(), oddsOf(type));
}

}  // namespace

std::string boxText::guide() {
  std::string factors;
  for (const double factor : petBox::gradeFactors) addToList(factors, SafeFormat::fill("x%g", factor));
  return ui::text("t_pet_equip_box_guide", factors, lineOf("t_pet_equip_box_guide_normal", NORMAL),
                  lineOf("t_pet_equip_box_guide_event", EVENT),
                  lineOf("t_pet_equip_box_guide_special", SPECIAL),
                  PetManager::getInstance()->getEquipBoxMileageMax() / petBox::mileageOfBox);
}

std::string boxText::eventRules() {
  return ui::text("t_pet_equip_event_rule_detail", petBox::coinLimit(true), petBox::coinLimit(false),
                  oddsOf(EVENT));
}

std::string boxText::specialContents() {
  return ui::text("t_pet_equip_box_special_deco", contentsOf(SPECIAL)["draws"].toInt());
}
