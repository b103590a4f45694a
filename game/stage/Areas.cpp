#include "game/stage/Areas.h"

#include "game/costumes/PopupCostumeDefault.h"
#include "game/expedition/PopupExpeditionDraw.h"
#include "game/growth/GrowthRules.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/E_AREA_MOVE.h"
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

void areas::openFromAnywhere(E_AREA_MOVE area) {
  if (area == E_AREA_MOVE::COSTUME) showPopup<PopupCostumeDefault>();
  if (area == E_AREA_MOVE::FRIEND) showPopup<PopupFriend>();
  if (area == E_AREA_MOVE::DRAW) showPopup<PopupExpeditionDraw>();
  if (area == E_AREA_MOVE::RAID) openRaid();
}

bool areas::isDevilDomainOpen() {
  constexpr int firstFloor = 10000;
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= firstFloor;
}
