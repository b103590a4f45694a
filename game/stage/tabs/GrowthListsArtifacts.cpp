/*
 * Builds the lists of artifacts, relics and infinite artifacts, and ties their rows to the parts
 * of the stage that an upgrade changes. The three lists share one header, whose tab decides which
 * artifacts are listed and which page belongs to it. Artifact rows are created anew for each tab,
 * while the infinite ones are rebuilt when the table is first opened by ascending. stack turns
 * both vectors upside down for display and can put an offer to ascend on top. That offer is kept
 * out of the vectors, so stacking again without it takes it away.
 */
#include <algorithm>

#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/CellInfiniteArtifact.h"
#include "game/growth/infinite/CellUpgradeInfinite.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/growth/relics/CellRelic.h"
#include "game/player/Artifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"

using namespace ModelCell;

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;
// callbackCheckInfiniteUpgrade looks for the offer by this name to see whether the list already
// has it.
constexpr const char* ascensionName = "INFINITE_ARTI_UPGRADE";

// The last row comes on top, and the offer to ascend above it. Gives the number of all.
template <class Row>
int stack(RowList* list, const Vector<Row*>& rows, Node* ascension = nullptr) {
  // The vectors run from bottom to top, but setRows expects the top row first. Rows A, B, C with
  // an offer X become X, C, B, A.
  std::vector<Node*> fromTop(rows.begin(), rows.end());
  if (ascension) fromTop.push_back(ascension);
  std::reverse(fromTop.begin(), fromTop.end());
  list->setRows(fromTop);
  return static_cast<int>(fromTop.size());
}

}  // namespace

// The header is created first, as the lists take their height from it and the rows point to it. It
// is a child of the stage, not of this node, so addList finds that it has a parent and leaves it
// in its place.
void GrowthLists::createArtifacts() {
  // Its box of cubes reaches up over the player's balances, so it lies above them.
  _artifactHeader =
      ui::put(_stage, CellArtifactTop::create(place), position() + Vec2(width() / 2, height()), {0.5f, 1});
  _artifactHeader->setZ(HelloWorld::HEADER_Z);
  _artifactHeader->setCallbackShowRelic([this](int state) { _stage->setGameStateToInt(state); });
  _artifactHeader->setCallbackTab([this](int tab) {
    createArtifactTable(tab);
    // The row that the tutorial is about may only be there now.
    _stage->redrawTutorialObject();
  });
  _artifactList = addList(HelloWorld::ARTIFACT, "ARTIFACT_LIST", _artifactHeader, Cell::rowHeight);
  createArtifactTable(CellArtifactTop::CHAINS);
  // This list is made even before the first ascension and stays empty until then, so that
  // callbackUpgradeInfiniteArtifact can fill it later.
  _infiniteList = addList(HelloWorld::INFINITE_ARTIFACT, "INFINITE_LIST", _artifactHeader, Cell::rowHeight);
  if (InfiniteArtifactManager::getInstance()->isActive()) createInfiniteArtifactTable();
  createRelics();
}

HelloWorld::E_GAME_STATE GrowthLists::stateOfArtifactHeader() const {
  switch (_artifactHeader->getTabType()) {
    case CellArtifactTop::SPECIAL:
    case CellArtifactTop::CHAINS:
    case CellArtifactTop::REINFORCE:
      return HelloWorld::ARTIFACT;
    case CellArtifactTop::INFINITE:
      return HelloWorld::INFINITE_ARTIFACT;
    // The remaining tab of the header belongs to the relics.
    default:
      return HelloWorld::RELIC;
  }
}

void GrowthLists::createRelics() {
  constexpr E_RELIC ofSpeed = 1, ofShadow = 2, ofQuests = 6;
  std::vector<Node*> rows;
  // This is the order from top to bottom. The rows go straight to setRows, without the reversal in
  // stack.
  for (const E_RELIC relic : {5, 6, 1, 2, 3, 4, 7, 8, 9}) {
    CellRelic* row = CellRelic::create(place, relic);
    // These relics change how the hero moves, so his motion is set up again after an upgrade.
    if (relic == ofSpeed || relic == ofShadow) row->setUpgradeListener([this] { _stage->reSetHeroMotion(); });
    if (relic == ofQuests) row->setUpgradeListener([this] { reDrawQuest(); });
    rows.push_back(row);
  }
  addList(HelloWorld::RELIC, "RELIC_LIST", _artifactHeader, Cell::rowHeight)->setRows(rows);
}

// --- Artifacts ----------------------------------------------------------------------------------

int GrowthLists::createArtifactTable(int tab) {
  // Clearing the vector does not take the old rows out of the list; setRows removes them when the
  // new ones are stacked.
  _artifacts.clear();
  for (const E_ARTIFACT artifact : artifactsOfTab(tab)) {
    if (CellArtifact* row = createArtifactRow(artifact, tab)) _artifacts.push(row);
  }
  InfiniteArtifactManager* infinite = InfiniteArtifactManager::getInstance();
  // The offer appears on the chains tab alone, and just until the first ascension; later offers
  // appear in the infinite list.
  const bool mayAscend =
      tab == CellArtifactTop::CHAINS && !infinite->isActive() && infinite->isOpenCondition();
  // The number includes the offer to ascend, if there is one.
  return stack(_artifactList, _artifacts, mayAscend ? createAscensionRow() : nullptr);
}

CellArtifact* GrowthLists::createArtifactRow(E_ARTIFACT artifact, int tab) {
  constexpr E_ARTIFACT_TYPE questChain = 3;
  CellArtifact* row = CellArtifact::create(place, artifact);
  if (!row) return nullptr;
  row->setTab(tab);
  row->setCellArtifactTop(_artifactHeader);
  row->setReinforceListener([this] { callbackArtifactReinforce(); });
  // A row has one upgrade listener, chosen by what else the artifact affects: the hero's motion,
  // the prices of weapons and quests, or the quests alone. For other artifacts nothing more has to
  // be redrawn here.
  if (artifact == artifact::attackSpeed) {
    row->setUpgradeListener([this] { _stage->reSetHeroMotion(); });
  } else if (artifact == artifact::discount) {
    row->setUpgradeListener([this] { reDrawEquipAndQuest(); });
  } else if (artifact == artifact::secondGold ||
             GameData::getInstance()->GetArtifactType(artifact) == questChain) {
    row->setUpgradeListener([this] { reDrawQuest(); });
  }
  return row;
}

// Redraws the row of one artifact, or each row when given artifact::all. An artifact that the
// present tab does not list has no row to redraw, but the header is refreshed in any case.
void GrowthLists::reDrawArtifact(E_ARTIFACT artifact) {
  for (CellArtifact* row : _artifacts) {
    if (artifact == artifact::all || artifact == row->getArtifact()) row->drawUpgrade();
  }
  _artifactHeader->drawInfo();
}

void GrowthLists::callbackArtifactReinforce() {
  reDrawArtifact(artifact::all);
}

// Searches by artifact, not by index, since the tab decides which rows exist and where. Null means
// that the present tab does not list it.
Node* GrowthLists::artifactButton(E_ARTIFACT artifact) const {
  for (const CellArtifact* row : _artifacts) {
    if (row->getArtifact() == artifact) return row->getUpgradeButton();
  }
  return nullptr;
}

// --- Infinite artifacts -------------------------------------------------------------------------

Node* GrowthLists::createAscensionRow() {
  CellUpgradeInfinite* row = CellUpgradeInfinite::create();
  row->setName(ascensionName);
  row->setCallbackMove([this](int state) { _stage->setGameStateToInt(state); });
  row->setCallbackUpgrade([this](bool isFirst) { callbackUpgradeInfiniteArtifact(isFirst); });
  return row;
}

void GrowthLists::createInfiniteArtifactTable() {
  const InfiniteArtifactManager* infinite = InfiniteArtifactManager::getInstance();
  _infiniteArtifacts.clear();
  for (const InfiniteArtifactInfo* info : infinite->getInfiniteArtiInfoFromGrade(infinite->getCurGrade())) {
    CellInfiniteArtifact* row = CellInfiniteArtifact::create(place, info->getType());
    if (!row) continue;
    row->setCheckUpgradeListener([this] { callbackCheckInfiniteUpgrade(); });
    // What the quests show depends on this type, so its completion redraws them.
    if (info->getType() == INFINITE_ARTIFACT_TYPE::QUEST) row->setCompleteListener([this] { reDrawQuest(); });
    _infiniteArtifacts.push(row);
  }
  stack(_infiniteList, _infiniteArtifacts);
  // The condition for the next ascension may already be met when the table is built, before any
  // row reports an upgrade.
  callbackCheckInfiniteUpgrade();
}

void GrowthLists::callbackCheckInfiniteUpgrade() {
  // The rows report again and again, so the search by name keeps a second offer from being stacked
  // on the first. It also spares the player a jump to the top, as stacking scrolls there.
  if (InfiniteArtifactManager::getInstance()->isUpgradeCondition() && !_infiniteList->find(ascensionName))
    stack(_infiniteList, _infiniteArtifacts, createAscensionRow());
}

void GrowthLists::callbackUpgradeInfiniteArtifact(bool isFirst) {
  // The first ascension starts from the offer in the artifact list. Stacking that list without it
  // removes the offer, and the infinite rows are built for the first time.
  if (isFirst) {
    stack(_artifactList, _artifacts);
    createInfiniteArtifactTable();
    _artifactHeader->reDrawCell();
  } else {
    // Later ascensions keep the same rows and upgrade them in place; stacking them again removes
    // the offer.
    for (CellInfiniteArtifact* row : _infiniteArtifacts) row->upgradeInfiniteArtifact();
    stack(_infiniteList, _infiniteArtifacts);
  }
}
