/*
 * Turns a shortcut target into the window, tab row or scene where its goal is worked on.
 * shortcuts::goTo is the way in: checkOpen decides first, and only an open target has the windows
 * closed. Some targets are then opened directly, two replace the running scene, and the rest go
 * through areas::onMainStage to goOnMainStage, which works on the stage it is handed. A target
 * that neither switch names therefore ends on the main stage with nothing opened.
 */
#include "game/missions/Shortcuts.h"

#include "game/core/UtilsRect.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/dungeons/Leaving.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/home/PopupSubFunction.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/PopupPrison.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/Areas.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

using ModelCell::CellArtifactTop;

namespace {

// --- Whether the target is open; a player who comes too early is told what he lacks

bool checkMission(int mission) {
  // The same mission number serves the lookup and the text, so the toast names the mission that
  // really holds the player back.
  if (TutorialManager::getInstance()->getOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, mission))
    return true;
  const Size screen = UtilsRect::getVisibleSize();
  PopupToast::showImmediately(ui::text("t_ui_locked_menu_floor", mission, TutorialManager::floorWithoutLocks),
                              screen.width / 2, screen.height - 200);
  return false;
}

// Targets without a case count as open, so a new target that has a condition needs a case here as
// well as in the switches that lead to it.
bool checkOpen(E_SHORTCUTS target) {
  switch (target) {
    case E_SHORTCUTS::ARTIFACT_CHAINS:
    case E_SHORTCUTS::ARTIFACT_SPECIAL:
    case E_SHORTCUTS::RELIC:
    case E_SHORTCUTS::TOWN:
      return checkMission(34);
    case E_SHORTCUTS::PET:
      return checkMission(35);
    case E_SHORTCUTS::COSTUME:
      // The login comes first: when it fails, the mission is not looked at and its toast does not
      // appear on top.
      return checkLogin() && checkMission(38);
    case E_SHORTCUTS::FRIEND:
    case E_SHORTCUTS::SHOP:
      return checkLogin();
    case E_SHORTCUTS::PET_EQUIP:
      return ModelCell::CellPetEquipSlot::checkScene();
    case E_SHORTCUTS::MINE:
      return areas::checkMine();
    case E_SHORTCUTS::RAID:
      return areas::checkRaid();
    case E_SHORTCUTS::DEVIL:
      return areas::checkDevilDomain();
    default:
      return true;
  }
}

// --- The ways

void showArtifact(HelloWorld& stage, CellArtifactTop::Tab tab, E_ARTIFACT artifact) {
  // The artifact list is brought up before its header is used, and the header's tab is chosen
  // before the row is shown. nextArtifactFor may turn the wanted artifact into another one, whose
  // button is then the row shown.
  stage.pressButton("ARTIFACT");
  CellArtifactTop& header = stage.lists().artifactHeader();
  header.onClickTab(header.getTabButton(tab));
  RowList::show(stage.lists().artifactButton(nextArtifactFor(artifact)));
}

// Only quests, pets and the three artifact targets use the row; for artifacts it is passed on as
// the artifact's number.
void goOnMainStage(HelloWorld& stage, E_SHORTCUTS target, int row) {
  switch (target) {
    case E_SHORTCUTS::QUEST:
      stage.pressButton("QUEST");
      return RowList::show(stage.lists().questButton(row));
    case E_SHORTCUTS::WEAPON:
      return stage.pressButton("EQUIP");
    case E_SHORTCUTS::PET:
      stage.pressButton("PET");
      return RowList::show(stage.lists().petButton(row));
    case E_SHORTCUTS::ARTIFACT_CHAINS:
      return showArtifact(stage, CellArtifactTop::CHAINS, row);
    case E_SHORTCUTS::ARTIFACT_SPECIAL:
      return showArtifact(stage, CellArtifactTop::SPECIAL, row);
    case E_SHORTCUTS::RELIC:
      return showArtifact(stage, CellArtifactTop::RELICS, row);
    case E_SHORTCUTS::MAIL:
      return stage.pressButton("GIFT");
    case E_SHORTCUTS::ATTEND:
      return stage.pressButton("ATTEND");
    case E_SHORTCUTS::REVIVE:
      return stage.onClickoRevive();
    case E_SHORTCUTS::ITEM_SHOP:
      return showPopup<PopupSubFunction>(PopupSubFunction::ITEM_SHOP);
    case E_SHORTCUTS::TOWN:
      return showPopup<PopupSubFunction>(PopupSubFunction::TOWN);
    case E_SHORTCUTS::MY_HOME:
      return showPopup<PopupSubFunction>(PopupSubFunction::MY_HOME);
    default:
      return;
  }
}

void goToScene(UtilsScene::eType scene) {
  // When the scene is already running, nothing is saved or replaced; the player just sees it
  // without the windows that goTo has closed.
  if (UtilsScene::getRunningScene()->tag() == scene) return;
  // Saving comes before leavePrisonFor, which receives the change of scene as a callback. The
  // lambda holds the scene by value, so it does not depend on this call still running.
  growth::saveBeforeLeaving();
  leavePrisonFor([scene] { UtilsScene::sceneReplace(scene); });
}

}  // namespace

void shortcuts::goTo(E_SHORTCUTS target, int row) {
  // The check has to stay ahead of hidePopupAll, or a refused player would lose the windows he was
  // using.
  if (target == E_SHORTCUTS::NONE || !checkOpen(target)) return;
  BaseGameScene::hidePopupAll();
  switch (target) {
    case E_SHORTCUTS::MINE:
      return areas::openMine();
    case E_SHORTCUTS::RAID:
      return areas::openRaid();
    case E_SHORTCUTS::MENU:
      return showPopup<MenuPopup>();
    case E_SHORTCUTS::COSTUME:
      return showPopup<PopupCostumeDefault>();
    case E_SHORTCUTS::FRIEND:
      return showPopup<PopupFriend>();
    case E_SHORTCUTS::SHOP:
      // Without a current stage there is no button to press, and the shortcut ends with the
      // windows closed.
      if (StageScene* stage = StageScene::current()) stage->pressButton("CASH");
      return;
    case E_SHORTCUTS::PRISON:
      // The button is pressed only when a stage exists, but the prison's window is shown in either
      // case.
      if (StageScene* stage = StageScene::current()) stage->pressButton("DUNGEON_INPUT");
      return showPopup<PopupPrison>();
    case E_SHORTCUTS::PET_EQUIP:
      return goToScene(UtilsScene::PET_EQUIP);
    case E_SHORTCUTS::DEVIL:
      return goToScene(UtilsScene::DEVIL);
    default:
      // Target and row are captured by value, so the callback stays valid even if it runs after
      // goTo has returned.
      return areas::onMainStage([=](HelloWorld& stage) { goOnMainStage(stage, target, row); });
  }
}
