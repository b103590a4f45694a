#include "game/stage/Areas.h"

#include "game/growth/GrowthRules.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

void areas::openMine() {
  if (growth::hasLateWeapon(E_PLACE::NORMAL)) return showPopup<PopupSubFunction>(PopupSubFunction::MINE);
  PopupDefault::showNotice("t_ui_error_12");
}

void areas::openRaid() {
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) return showPopup<PopupRaidDefault>();
  PopupDefault::tell(ui::text("t_ui_new_raid_title"), ui::text("t_ui_new_raid_condition_1"));
}

bool areas::isDevilDomainOpen() {
  constexpr int firstFloor = 10000;
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= firstFloor;
}
