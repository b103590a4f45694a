/*
 * Gives the player's word for a part by looking up its text key.
 */
#include "game/costumes/PartNames.h"

#include "game/costumes/CostumeManager.h"
#include "game/ui/Ui.h"

std::string partName(E_COSTUME part) {
  // Must stay in the order of the part numbers, because the number minus HEAD is the index.
  constexpr const char* keys[] = {"t_ui_costume_helmet", "t_ui_costume_armor", "t_ui_costume_cape",
                                  "t_ui_costume_gloves", "t_ui_costume_shoes", "t_ui_costume_jewel",
                                  "t_ui_costume_set"};
  if (part < CostumeManager::HEAD || part > CostumeManager::SETITEM) return "";
  return ui::text(keys[part - CostumeManager::HEAD]);
}
