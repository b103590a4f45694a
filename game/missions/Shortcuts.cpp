#include "game/missions/Shortcuts.h"

#include "game/costumes/PopupCostumeDefault.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/dungeons/Leaving.h"
#include "game/home/PopupSubFunction.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/PopupPrison.h"
#include "game/raid/NewRaidManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/Areas.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

using ModelCell::CellArtifactTop;

namespace {

void showArtifacts(HelloWorld& stage, CellArtifactTop::Tab tab) {
  stage.pressButton("ARTIFACT");
  CellArtifactTop& header = stage.lists().artifactHeader();
  header.onClickTab(header.getTabButton(tab));
}

void goOnStage(HelloWorld& stage, E_SHORTCUTS target) {
  switch (target) {
    case E_SHORTCUTS::QUEST:
      return stage.pressButton("QUEST");
    case E_SHORTCUTS::WEAPON:
      return stage.pressButton("EQUIP");
    case E_SHORTCUTS::PET:
      return stage.pressButton("PET");
    case E_SHORTCUTS::MAIL:
      return stage.pressButton("GIFT");
    case E_SHORTCUTS::ATTEND:
      return stage.pressButton("ATTEND");
    case E_SHORTCUTS::ARTIFACT_CHAINS:
      showArtifacts(stage, CellArtifactTop::CHAINS);
      return stage.lists().scrollToFirstArtifact();
    case E_SHORTCUTS::ARTIFACT_SPECIAL:
      return showArtifacts(stage, CellArtifactTop::SPECIAL);
    case E_SHORTCUTS::RELIC:
      return showArtifacts(stage, CellArtifactTop::RELICS);
    case E_SHORTCUTS::REVIVE:
      return stage.onClickoRevive();
    case E_SHORTCUTS::PRISON:
      stage.pressButton("DUNGEON_INPUT");
      return showPopup<PopupPrison>();
    default:
      return;
  }
}

void goToScene(UtilsScene::eType scene) {
  growth::saveBeforeLeaving();
  leavePrisonFor([scene] { UtilsScene::sceneReplace(scene); });
}

}  // namespace

void shortcuts::goTo(E_SHORTCUTS target) {
  switch (target) {
    case E_SHORTCUTS::ITEM_SHOP:
      return showPopup<PopupSubFunction>(PopupSubFunction::ITEM_SHOP);
    case E_SHORTCUTS::TOWN:
      return showPopup<PopupSubFunction>(PopupSubFunction::TOWN);
    case E_SHORTCUTS::MY_HOME:
      return showPopup<PopupSubFunction>(PopupSubFunction::MY_HOME);
    case E_SHORTCUTS::MINE:
      return areas::openMine();
    case E_SHORTCUTS::RAID:
      return areas::openRaid();
    case E_SHORTCUTS::MENU:
      return showPopup<MenuPopup>();
    case E_SHORTCUTS::COSTUME:
      if (checkLogin()) showPopup<PopupCostumeDefault>();
      return;
    case E_SHORTCUTS::FRIEND:
      if (checkLogin()) showPopup<PopupFriend>();
      return;
    case E_SHORTCUTS::PET_EQUIP:
      if (checkLogin()) goToScene(UtilsScene::PET_EQUIP);
      return;
    case E_SHORTCUTS::DEVIL:
      return goToScene(UtilsScene::DEVIL);
    default:
      if (auto* stage = HelloWorld::running()) goOnStage(*stage, target);
  }
}

bool shortcuts::keepsListOpen(E_SHORTCUTS target) {
  switch (target) {
    case E_SHORTCUTS::COSTUME:
    case E_SHORTCUTS::FRIEND:
      return AccountManager::getInstance()->getUserIdx() == 0;
    case E_SHORTCUTS::RAID:
      return !NewRaidManager::getInstance()->isRaidEnterCondition();
    default:
      return target == E_SHORTCUTS::PET_EQUIP;
  }
}
