/*
 * Builds and fills the pages under the stage's tabs. init creates all pages once and keeps the
 * rows of the quests and the equipment, so that a purchase in one list can redraw another.
 * showTable picks a page by the game state, except for the artifacts, which have a page for each
 * tab of their header and get their rows when shown. A bought artifact reports to reDrawArtifact,
 * which first refreshes what depends on its type and then shows its page again.
 */
#include "game/devil/DevilLists.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/devil/DevilArtifactInfo.h"
#include "game/devil/cells/CellDevilArtifact.h"
#include "game/devil/cells/CellDevilArtifactForOriginal.h"
#include "game/devil/cells/CellDevilArtifactTop.h"
#include "game/devil/cells/CellDevilEquip.h"
#include "game/devil/cells/CellDevilPet.h"
#include "game/devil/cells/CellDevilQuest.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/devil/equipment/PopupEquipDetail.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/quests/CellQuestTop.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/popups/ShowPopup.h"

using namespace ModelCellDevil;
using ModelCell::Cell;
using ModelCell::CellQuestTop;
using ModelCell::E_CHANGE_STATE;

namespace {

constexpr E_PLACE place = E_PLACE::DEVIL;
constexpr E_QUEST questCount = 15;
// The artifacts of the walk are listed with those of the attack speed.
constexpr E_D_ARTIFACT_TYPE walkingArtifacts = 4;

// The artifacts have a page for each tab of their header, after the pages of the game states.
int pageOfArtifacts(int tab) {
  // Both kinds of page share one range of numbers, so the values of E_GAME_STATE have to stay
  // below this. Tab 2 becomes page 102.
  constexpr int firstPage = 100;
  return firstPage + tab;
}

// A header whose tabs choose how many levels the rows buy at a time.
template <class Row>
Node* stepHeader(const char* name, const Vector<Row*>& rows) {
  CellQuestTop* header = CellQuestTop::create(UtilsScene::DEVIL);
  header->setName(name);
  // The callback keeps a copy of the list as it is now, so the rows have to be added before the
  // header is made.
  header->setCallbackTab([rows](int tab) {
    for (Row* row : rows) row->setLevelAdd(CellQuestTop::stepOfTab(tab));
  });
  return header;
}

// What is still for sale comes first.
bool sortArtifactList(const CellDevilArtifact* one, const CellDevilArtifact* other) {
  // false sorts before true, so an artifact for sale with index 7 stands before an owned one with
  // index 3. Within each group the lower index leads.
  return std::pair(one->isOwned(), one->getIdx()) < std::pair(other->isOwned(), other->getIdx());
}

}  // namespace

DevilLists::DevilLists() = default;
DevilLists::~DevilLists() = default;

bool DevilLists::init(DevilDom* stage, Size size) {
  if (!Node::init()) return false;
  _stage = stage;
  setContentSize(size);
  createQuests();
  createEquipment();
  createArtifacts();
  createPets();
  addDungeons(DevilDom::DUNGEON_INPUT, place);
  return true;
}

void DevilLists::showTable(DevilDom::E_GAME_STATE state) {
  // The artifact pages are not numbered by state, so the header's present tab chooses one.
  if (state == DevilDom::ARTIFACT) return showArtifactTable(_artifactHeader->getTab());
  showPage(state);
  if (state == DevilDom::QUEST) scrollToQuest(_questList, place);
}

// --- Quests, equipment and pets -----------------------------------------------------------------

void DevilLists::createQuests() {
  for (E_QUEST quest = 1; quest <= questCount; ++quest) _quests.push(CellDevilQuest::create(place, quest));
  _questList = addList(DevilDom::QUEST, "QUEST_LIST", stepHeader("QUEST_HEADER", _quests), Cell::rowHeight);
  _questList->setRows({_quests.begin(), _quests.end()});
}

void DevilLists::resumeQuests() {
  for (CellDevilQuest* row : _quests) row->startResume();
}

void DevilLists::reDrawQuest() {
  for (CellDevilQuest* row : _quests) row->setState(E_CHANGE_STATE::REDRAW);
}

std::string DevilLists::questIncome() const {
  // Incomes are added as strings of digits, since they can outgrow the built-in number types.
  // Without rows the sum stays 0.
  std::string sum = "0";
  for (const CellDevilQuest* row : _quests) sum = TovUtils::bigAddNum(std::move(sum), row->getIncome());
  return sum;
}

void DevilLists::createEquipment() {
  for (E_EQUIP_TYPE slot = devilEquipment::weapon; slot <= devilEquipment::cape; ++slot) {
    CellDevilEquip* row = CellDevilEquip::create(place, slot);
    row->setCallbackDetail([](CellDevilEquip* touched) { showPopup<PopupEquipDetail>(touched); });
    // Of all the slots, only a change of the head redraws the quests.
    if (slot == devilEquipment::head) row->setCallbackChange([this] { reDrawQuest(); });
    _equipment.push(row);
  }
  addList(DevilDom::EQUIP, "EQUIP_LIST", stepHeader("EQUIP_HEADER", _equipment), Cell::rowHeight)
      ->setRows({_equipment.begin(), _equipment.end()});
}

void DevilLists::reDrawEquip() {
  // The slot serves as an index. Since createEquipment adds the rows from the weapon on, this
  // relies on the weapon's number being 0.
  _equipment.at(devilEquipment::weapon)->setState(E_CHANGE_STATE::REDRAW);
}

void DevilLists::createPets() {
  std::vector<Node*> rows;
  for (E_PET kind = pet::firstDevil; kind <= pet::lastDevil; ++kind)
    rows.push_back(CellDevilPet::create(place, kind));
  // These rows are handed over and not kept in a member, as nothing here redraws them later.
  addList(DevilDom::PET, "PET_LIST", nullptr, Cell::rowHeight)->setRows(rows);
}

// --- Artifacts ----------------------------------------------------------------------------------

void DevilLists::createArtifacts() {
  // One header serves all the artifact pages. Only their lists are made here, and the rows follow
  // in showArtifactTable.
  _artifactHeader = CellDevilArtifactTop::create([this](int tab) { showArtifactTable(tab); });
  for (const int tab : CellDevilArtifactTop::tabs)
    _artifacts[tab].list = addList(pageOfArtifacts(tab), "ARTIFACT_LIST", _artifactHeader, Cell::rowHeight);
}

void DevilLists::showArtifactTable(int tab) {
  showPage(pageOfArtifacts(tab));
  // at throws for a number that is not one of the header's tabs, so an artifact type has to be
  // turned into a tab before it gets here.
  ArtifactPage& page = _artifacts.at(tab);
  // Built anew at each showing, because an artifact completed since then can bring the next one of
  // its chain into the list.
  if (tab == CellDevilArtifactTop::TREASURE) return page.list->setRows(createArtifactTable());
  if (page.rows.empty()) {
    addArtifactRows(page, tab);
    if (tab == CellDevilArtifactTop::SPEED) addArtifactRows(page, walkingArtifacts);
  }
  // Only this copy of the pointers is sorted. page.rows keeps the rows themselves from one showing
  // to the next.
  std::vector<CellDevilArtifact*> sorted(page.rows.begin(), page.rows.end());
  std::ranges::sort(sorted, sortArtifactList);
  for (CellDevilArtifact* row : sorted) row->drawArtifact();
  page.list->setRows({sorted.begin(), sorted.end()});
}

void DevilLists::addArtifactRows(ArtifactPage& page, E_D_ARTIFACT_TYPE type) {
  for (ModelInfoDevil::DevilArtifactInfo* info : GameData::getInstance()->GetDevilArtifactDataType(type)) {
    page.rows.push(CellDevilArtifact::create(place, info));
    page.rows.back()->setCallbackBought([this](E_D_ARTIFACT_TYPE bought) { reDrawArtifact(bought); });
  }
}

std::vector<Node*> DevilLists::createArtifactTable() {
  // The first of the four chains' artifacts in each generation, the latest first. Each waits for the one
  // before it in its chain.
  constexpr E_ARTIFACT generations[] = {79, 74, 69, 64, 59, 54, 46, 40, 35, 28};
  constexpr int chains = 4;
  std::vector<Node*> rows;
  // Each step looks at one generation and lists the one after it: with next at 1 and chain at 2,
  // artifact 76 has to be complete before 81 appears. The earliest generation, from 28 on, is only
  // a condition and is not listed.
  for (size_t next = 1; next < std::size(generations); ++next) {
    for (int chain = 0; chain < chains; ++chain) {
      if (!artifact::isComplete(generations[next] + chain)) continue;
      // The result is null when the row can't be set up, for instance without info for the
      // artifact, and such a row is left out.
      if (Node* row = CellDevilArtifactForOriginal::create(place, generations[next - 1] + chain))
        rows.push_back(row);
    }
  }
  return rows;
}

void DevilLists::reDrawArtifact(E_D_ARTIFACT_TYPE type) {
  if (type == CellDevilArtifactTop::DAMAGE) reDrawEquip();
  if (type == CellDevilArtifactTop::GOLD) reDrawQuest();
  if (type == CellDevilArtifactTop::SPEED) _stage->drawEquip();
  // Showing the page again sorts it, which moves the bought row behind those still for sale. The
  // walking artifacts have no tab and would fail in showArtifactTable.
  showArtifactTable(type == walkingArtifacts ? CellDevilArtifactTop::SPEED : type);
}
