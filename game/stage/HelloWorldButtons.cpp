/*
 * Turns presses and shortcuts into actions of the stage. A touched button is looked up by its
 * node's name among the StageButton rows, and the row's press function does the work. move() tries
 * three ways in turn: an area with a button presses it, one of the dungeons opens their tab at its
 * row, and the rest are handled in the last switch, which leaves those it doesn't know to
 * areas::openFromAnywhere().
 */
#include <optional>

#include "game/core/SoundManager.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/home/PopupSubFunction.h"
#include "game/stage/Areas.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/StageButtons.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/TabBar.h"
#include "game/stage/top/BuffRow.h"
#include "game/stage/top/MissionButton.h"
#include "game/stage/top/SpecialMissionBox.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The areas that are reached by a press of a button; null for the others.
const char* buttonOf(E_AREA_MOVE area) {
  // The names of buttons need not match their areas: SHOP presses CASH, WEAPON presses EQUIP, and
  // NORMAL and QUEST share one tab.
  switch (area) {
    case E_AREA_MOVE::NORMAL:
    case E_AREA_MOVE::QUEST:
      return "QUEST";
    case E_AREA_MOVE::SHOP:
      return "CASH";
    case E_AREA_MOVE::ARTIFACT:
      return "ARTIFACT";
    case E_AREA_MOVE::WEAPON:
      return "EQUIP";
    case E_AREA_MOVE::PET:
      return "PET";
    case E_AREA_MOVE::DAILY_MISSION:
      return "DAILY_MISSION";
    case E_AREA_MOVE::ADVENTURE:
      return "ADVENTURE";
    default:
      return nullptr;
  }
}

// Those that begin at a row of the dungeons' tab.
std::optional<E_DUNGEON> dungeonOf(E_AREA_MOVE area) {
  switch (area) {
    case E_AREA_MOVE::PRISON:
    case E_AREA_MOVE::HELL_PRISON:
      return E_DUNGEON::PRISON;
    case E_AREA_MOVE::DEVIL:
    case E_AREA_MOVE::DEVIL_QUEST:
    case E_AREA_MOVE::DEVIL_EQUIP:
    case E_AREA_MOVE::DEVIL_ARTIFACT:
    case E_AREA_MOVE::DEVIL_REVIVE:
      return E_DUNGEON::DEVIL;
    case E_AREA_MOVE::EXPEDITION:
      return E_DUNGEON::EXPEDITION;
    default:
      return std::nullopt;
  }
}

}  // namespace

void HelloWorld::onButtonTouched(Ref* sender) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  auto* button = dynamic_cast<Node*>(sender);
  const StageButton* row = button ? StageButton::named(button->name()) : nullptr;
  // The order of the tests spares a row without needsLogin the login check altogether.
  if ((!row || row->needsLogin) && !checkLogin()) return;
  if (row) row->press(*this, button);
}

void HelloWorld::move(E_AREA_MOVE area) {
  if (const char* name = buttonOf(area)) return pressButton(name);
  // Tests whether there is a row at all, so a dungeon with the value 0 would count too.
  if (const auto dungeon = dungeonOf(area)) {
    // The dungeons' tab is brought up first; then the lists are taken to the row.
    pressButton("DUNGEON_INPUT");
    return _lists->showDungeon(*dungeon);
  }
  switch (area) {
    case E_AREA_MOVE::MYHOME:
      // From home he comes back to the stage's first list.
      pressButton("QUEST");
      return showPopup<PopupSubFunction>(PopupSubFunction::MY_HOME);
    case E_AREA_MOVE::TOWN:
      return showPopup<PopupSubFunction>(PopupSubFunction::TOWN);
    case E_AREA_MOVE::REVIVE:
      return onClickoRevive();
    case E_AREA_MOVE::MINE:
      return areas::openMine();
    default:
      // ADVENTURE never gets this far, as it has a button. RAID and the event popups do.
      return areas::openFromAnywhere(area);
  }
}

Node* HelloWorld::getMenuTopWidget(const std::string& name) const {
  return _top->button(name);
}

Node* HelloWorld::getMenu(const std::string& name) const {
  return _tabs->find(name);
}

void HelloWorld::reDrawBuffTimer() {
  _top->buffRow().reDraw();
}

void HelloWorld::reDrawSpecialQuest() {
  _top->specialMissionBox().reDraw();
}

void HelloWorld::CompleteSpecialMission(bool complete) {
  // Runs with either value of `complete`, which decides only the mark on the mission button.
  stepwiseContentsOpen(false, E_STEPWISE_TYPE::SPECIAL_MISSION);
  _top->missionButton().markSpecialMission(complete);
  // Also a goal may have changed: what was missing for it is there now.
  reDrawSpecialQuest();
}
