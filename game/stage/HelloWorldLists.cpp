/*
 * Passes the stage's calls about its lists on to the growth lists and keeps the tab bar in step
 * with them. setGameState stores the chosen list, and showTable reads it back for both the tab and
 * the table, so the state has to be set before anything is shown.
 */
#include "engine/actions/Actions.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/RowList.h"
#include "game/stage/tabs/TabBar.h"

namespace {

const char* tabOf(HelloWorld::E_GAME_STATE state) {
  switch (state) {
    case HelloWorld::QUEST:
      return "QUEST";
    case HelloWorld::EQUIP:
      return "EQUIP";
    case HelloWorld::PET:
      return "PET";
    case HelloWorld::DUNGEON_INPUT:
      return "DUNGEON_INPUT";
    // These three states share one tab, so selecting it does not tell which of their lists is
    // shown.
    case HelloWorld::RELIC:
    case HelloWorld::ARTIFACT:
    case HelloWorld::INFINITE_ARTIFACT:
      return "ARTIFACT";
  }
  return "";
}

}  // namespace

void HelloWorld::setGameState(E_GAME_STATE state) {
  _gameState = state;
  showTable();
}

void HelloWorld::showTable() {
  _tabs->selectTab(tabOf(_gameState));
  _lists->showTable(_gameState);
  // The first artifacts that the finger points at are the lowest of their list.
  if (_gameState == ARTIFACT) RowList::show(tutorialTarget());
}

int HelloWorld::createArtifactTable(int tab) {
  return _lists->createArtifactTable(tab);
}

void HelloWorld::reDrawQuest() {
  _lists->reDrawQuest();
}

void HelloWorld::reDrawEquip() {
  _lists->reDrawEquip();
}

void HelloWorld::reDrawEquipAndQuest() {
  _lists->reDrawEquipAndQuest();
}

void HelloWorld::reDrawArtifact(E_ARTIFACT artifact) {
  _lists->reDrawArtifact(artifact);
}

void HelloWorld::drawQuestTime() {
  run(action::call([this] { _lists->resumeQuests(); }));
}
