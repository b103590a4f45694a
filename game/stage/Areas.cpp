/*
 * Guards the ways into places that a player may not have earned yet, and opens their popups. A
 * check function answers true, or tells the player what is missing and answers false, so its
 * caller needs no message of its own. openMine() and openRaid() build on these checks, and
 * openFromAnywhere() sends a shortcut's area to the popup that belongs to it. onMainStage() brings
 * the main stage to the screen if need be, then hands it to the given step.
 */
#include "game/stage/Areas.h"

#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/events/board/PopupBoardGameMain.h"
#include "game/events/fishing/PopupFishing.h"
#include "game/expedition/draw/PopupExpeditionDraw.h"
#include "game/growth/GrowthRules.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/prison/LeavePrison.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/shell/UtilsScene.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

template <class Popup, int... events>
void openEvent() {
  // One active event of the list is enough: the board game opens during boardGame as well as
  // during boardGameOver.
  if ((EventManager::getInstance()->isActivatedEvent(events) || ...)) return showPopup<Popup>();
  PopupDefault::showNotice("t_ui_event_returns");
}

}  // namespace

bool areas::checkMine() {
  if (growth::hasLateWeapon(E_PLACE::NORMAL)) return true;
  PopupDefault::showNotice("t_ui_error_12");
  return false;
}

bool areas::checkRaid() {
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) return true;
  PopupDefault::tell(ui::text("t_ui_new_raid_title"), ui::text("t_ui_new_raid_condition_1"));
  return false;
}

bool areas::checkDevilDomain() {
  if (isDevilDomainOpen()) return true;
  PopupDefault::tell(ui::text("t_ui_dungeon_devil"), ui::text("t_ui_error_28"));
  return false;
}

void areas::openMine() {
  if (checkMine()) showPopup<PopupSubFunction>(PopupSubFunction::MINE);
}

void areas::openRaid() {
  // Its window stays open during an attack, when a shortcut closes all others.
  if (!UtilsScene::findChild<PopupRaidDefault>() && checkRaid()) showPopup<PopupRaidDefault>();
}

void areas::openGuild() {
  if (!growth::hasLateWeapon(E_PLACE::NORMAL)) {
    PopupDefault::tell(ui::text("t_ui_advt_info_title_1"), ui::text("t_ui_error_12"));
  } else if (!UtilsScene::findChild<PopupAdventureGuild>()) {
    // A shortcut may be taken from within the guild, whose window stays open then.
    showPopup<PopupAdventureGuild>();
  }
}

void areas::onMainStage(std::function<void(HelloWorld&)> step) {
  if (HelloWorld* stage = HelloWorld::running()) return step(*stage);
  // The step is moved into the closure, because it may run after this function has returned.
  leavePrisonFor([step = std::move(step)] {
    UtilsScene::sceneReplace(UtilsScene::STAGE);
    // Looked up again, since the stage has only come with the new scene. If it isn't the running
    // layer, the step is dropped.
    if (HelloWorld* stage = HelloWorld::running()) step(*stage);
  });
}

void areas::openFromAnywhere(E_AREA_MOVE area) {
  if (area == E_AREA_MOVE::COSTUME) showPopup<PopupCostumeDefault>();
  if (area == E_AREA_MOVE::FRIEND) showPopup<PopupFriend>();
  if (area == E_AREA_MOVE::DRAW) showPopup<PopupExpeditionDraw>();
  if (area == E_AREA_MOVE::BOARD_GAME)
    openEvent<PopupBoardGameMain, timedEvent::boardGame, timedEvent::boardGameOver>();
  if (area == E_AREA_MOVE::FISHING) openEvent<PopupFishing, timedEvent::fishing>();
  if (area == E_AREA_MOVE::RAID) openRaid();
  if (area == E_AREA_MOVE::ADVENTURE) openGuild();
}

bool areas::isDevilDomainOpen() {
  // getHighFloor() counts here, not the floor he is on: 9999 is still shut, 10000 is open.
  constexpr int firstFloor = 10000;
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= firstFloor;
}
