#include "game/stage/Areas.h"

#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/UtilsRect.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/events/board/PopupBoardGameMain.h"
#include "game/events/fishing/PopupFishing.h"
#include "game/expedition/draw/PopupExpeditionDraw.h"
#include "game/growth/GrowthRules.h"
#include "game/home/PopupSubFunction.h"
#include "game/player/UserInfo.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/shell/UtilsScene.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

template <class Popup, int... events>
void openEvent() {
  if ((EventManager::getInstance()->isActivatedEvent(events) || ...)) return showPopup<Popup>();
  PopupDefault::showNotice("t_ui_event_returns");
}

}  // namespace

void areas::openMine() {
  if (growth::hasLateWeapon(E_PLACE::NORMAL)) return showPopup<PopupSubFunction>(PopupSubFunction::MINE);
  PopupDefault::showNotice("t_ui_error_12");
}

void areas::openRaid() {
  // Its window stays open during an attack, when a shortcut closes all others.
  if (UtilsScene::findChild<PopupRaidDefault>()) return;
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) return showPopup<PopupRaidDefault>();
  PopupDefault::tell(ui::text("t_ui_new_raid_title"), ui::text("t_ui_new_raid_condition_1"));
}

void areas::openGuild() {
  if (!growth::hasLateWeapon(E_PLACE::NORMAL)) {
    PopupDefault::tell(ui::text("t_ui_advt_info_title_1"), ui::text("t_ui_error_12"));
  } else if (guild::isInTutorial()) {
    const Size screen = UtilsRect::getVisibleSize();
    PopupToast::showImmediately(ui::text("t_ui_advt_error_7"), screen.width / 2, screen.height / 2);
  } else if (!UtilsScene::findChild<PopupAdventureGuild>()) {
    // A shortcut may be taken from within the guild, whose window stays open then.
    showPopup<PopupAdventureGuild>();
  }
}

void areas::openFromAnywhere(E_AREA_MOVE area) {
  if (area == E_AREA_MOVE::COSTUME) showPopup<PopupCostumeDefault>();
  if (area == E_AREA_MOVE::FRIEND) showPopup<PopupFriend>();
  if (area == E_AREA_MOVE::DRAW) showPopup<PopupExpeditionDraw>();
  if (area == E_AREA_MOVE::BOARD_GAME)
    openEvent<PopupBoardGameMain, timedEvent::boardGame, timedEvent::boardGameOver>();
  if (area == E_AREA_MOVE::FISHING) openEvent<PopupFishing, timedEvent::fishing>();
  if (area == E_AREA_MOVE::RAID) openRaid();
  if (area == E_AREA_MOVE::RAID_SHOP) PopupRaidShopDefault::showProducts();
  if (area == E_AREA_MOVE::ADVENTURE) openGuild();
  if (area == E_AREA_MOVE::RELIC_SHOP && !guild::isInTutorial()) PopupAdventureRelicDefault::showShop();
}

bool areas::isDevilDomainOpen() {
  constexpr int firstFloor = 10000;
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= firstFloor;
}
