/*
 * Attaches hints to the tabs of the main stage: red dots, event marks and a flashing frame. Dots
 * follow either a topic of RefreshReddotManager or a condition that is checked repeatedly. The
 * frames are driven by refreshers that read marks in the store, and the one for weapons also sets
 * its mark. Event marks and the shop's new mark are decided once, when the hints are added, so a
 * later change does not show until the tab is built again.
 */
#include "game/stage/tabs/TabHints.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/NewMarks.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/UserInfo.h"
#include "game/shop/CashManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Refresher.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

bool runs(int event) {
  return EventManager::getInstance()->isActivatedEvent(event);
}

// --- Dots ---------------------------------------------------------------------------------------

constexpr Vec2 topLeft{0, 1}, topRight{1, 1};

// Slightly inside the upper left corner, so that the dot stays clear of the tab's edge.
Vec2 dotPlace(const Node* tab) {
  return {3, tab->height() - 3};
}

// For topics that other code reports; the dot is handed to the manager, which looks after it from
// then on.
void addDot(Node* tab, E_REFRESH_REDDOT topic) {
  RefreshReddotManager::getInstance()->addUI(topic, addReddot(tab, dotPlace(tab), topLeft, false));
}

// For conditions that nobody reports, so the dot has to ask for itself.
void addDot(Node* tab, std::function<bool()> isNeeded) {
  addCheckedReddot(tab, dotPlace(tab), topLeft, 2, std::move(isNeeded));
}

// --- The flashing frame -------------------------------------------------------------------------

Sprite* addHighlight(Node* tab) {
  Sprite* frame = Sprite::create("Assets/ui/tutorial/menu_btn_bg_tutorial_new_01.png");
  frame->setName("HIGHLIGHT");
  return ui::put(tab, frame, {tab->width() / 2, tab->height() / 2});
}

// Each call with isOn starts the seven pictures from the beginning; the refresher's repeated calls
// keep the frame flashing.
void flash(Sprite* highlight, bool isOn) {
  highlight->setVisible(isOn);
  if (isOn) highlight->run(ui::play("Assets/ui/tutorial/menu_btn_bg_tutorial_new_%02d.png", 7));
}

// The hero needs many hits for a monster, and the player could afford a better weapon.
bool needsBetterWeapon() {
  constexpr int manyHits = 15;
  UserInfo* user = UserInfo::getInstance();
  // At 14 hits there is no hint; from 15 on the price decides.
  if (user->getHitCount(place) < manyHits) return false;
  return growth::hasGold(weapons::price(user->getEquip(place), user->getEquipLevel(place)));
}

}  // namespace

void tabHints::addToQuests(Node* tab) {
  // Once the mark is gone the tab gets no frame at all.
  if (!Store::boolean(newMark::quest)) return;
  Sprite* highlight = addHighlight(tab);
  addRefresher(highlight, 1, [highlight] {
    constexpr int lastFloorWithoutHint = 10;
    // The mark can also go while the frame exists. The frame then removes itself, and with it the
    // need for further checks.
    if (!Store::boolean(newMark::quest)) return highlight->removeFromParent();
    // Floor 10 is still without the frame, floor 11 shows it.
    flash(highlight, UserInfo::getInstance()->getFloor(place) > lastFloorWithoutHint);
  });
}

void tabHints::addToWeapons(Node* tab) {
  addDot(tab, E_REFRESH_REDDOT::EQUIP_CRAFT);
  addDot(tab, [] { return WeaponSpiritManager::getInstance()->isReddotCondition(); });

  constexpr int lastFloorWithHint = 150;
  // Checked once, against the highest floor: at 150 the player still gets the frame, from 151 on
  // he does not.
  if (UserInfo::getInstance()->getHighFloor(place) > lastFloorWithHint) return;
  Sprite* highlight = addHighlight(tab);
  addRefresher(highlight, 1, [highlight] {
    // The mark is read before it may be set below, so a new hint starts to flash with the next
    // refresh. After that it stays until the mark is cleared elsewhere, even if the gold has been
    // spent meanwhile.
    const bool waits = Store::boolean(newMark::weapon);
    flash(highlight, waits);
    if (!waits && needsBetterWeapon()) Store::setBoolean(newMark::weapon, true);
  });
}

void tabHints::addToPets(Node* tab) {
  // The event mark is independent of the dots, so several hints can show on this tab together.
  if (runs(timedEvent::petEquipBox)) addEventMark(tab);
  addDot(tab, E_REFRESH_REDDOT::PET_REINFORCE_ALL);
  addDot(tab, E_REFRESH_REDDOT::PET_EVOLUTION_ALL);
  addDot(tab, E_REFRESH_REDDOT::PET_EQUIP_BOX);
}

void tabHints::addToShop(Node* tab) {
  if (CashManager::getInstance()->isNewIcon(UserInfo::getInstance()->getCurrentPlace())) {
    // The other corner is the red dot's.
    Sprite* mark = Sprite::create("Assets/ui_common/menu_new.png");
    ui::put(tab, mark, {tab->width(), tab->height()}, topRight);
    mark->setName(newMark);
    mark->setZ(1);
  }
  // The place is asked for inside the condition, so each check uses the one where the player is at
  // that moment.
  addDot(tab, [] { return CashManager::getInstance()->isDailyReceiveAll(); });
}

void tabHints::addToDungeons(Node* tab) {
  // Either event is enough, and both together still give a single mark.
  if (runs(timedEvent::dungeonNews) || runs(timedEvent::prison)) addEventMark(tab);
  addDot(tab, [] { return ModelCell::CellDungeon::hasNews(UserInfo::getInstance()->getCurrentPlace()); });
}
