/*
 * Builds the main stage's lists of quests, weapons, pets and dungeons, and redraws their rows when
 * something they show has changed. createTable has to run before the other methods, which use the
 * lists and headers that it makes. Each kind keeps its rows in a vector ordered by number, so a
 * row is found by subtracting the first number of its kind. showTable then switches between the
 * pages through StageLists. The artifact lists belong to the same class and are built from here
 * too.
 */
#include "game/stage/tabs/GrowthLists.h"

#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/CellInfiniteArtifact.h"
#include "game/growth/pets/CellPet.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/growth/quests/CellQuest.h"
#include "game/growth/quests/CellQuestTop.h"
#include "game/growth/weapons/CellEquip.h"
#include "game/growth/weapons/CellEquipInfo.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/Ui.h"

using namespace ModelCell;

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;
constexpr E_QUEST questCount = 25;

// Lets the button getters pass on a missing row as null.
Node* buttonOf(const Cell* row) {
  return row ? row->getUpgradeButton() : nullptr;
}

}  // namespace

GrowthLists::GrowthLists() = default;
GrowthLists::~GrowthLists() = default;

bool GrowthLists::init(HelloWorld* stage, Size size) {
  if (!Node::init()) return false;
  _stage = stage;
  setContentSize(size);
  return true;
}

void GrowthLists::createTable() {
  createQuests();
  createWeapons();
  createArtifacts();
  createPets();
  addDungeons(HelloWorld::DUNGEON_INPUT, place);
}

void GrowthLists::showTable(HelloWorld::E_GAME_STATE state) {
  const Node* header = showPage(state);
  // Weapon rows run their schedule just while their page is shown; a change to any other page
  // stops it.
  for (CellEquip* row : _weapons) state == HelloWorld::EQUIP ? row->startSchedule() : row->stopSchedule();
  if (state == HelloWorld::QUEST) scrollToQuest(_questList, place);
  if (state == HelloWorld::EQUIP) scrollToWeapon();
  // Artifacts, infinite artifacts and relics share this header, so comparing the header covers all
  // three pages, and its figures are fresh whenever one of them opens.
  if (header == _artifactHeader) _artifactHeader->drawInfo();
}

// --- Quests -------------------------------------------------------------------------------------

void GrowthLists::createQuests() {
  // The header comes before the rows, because each row is handed a pointer to it.
  CellQuestTop* header = CellQuestTop::create(UtilsScene::STAGE);
  header->setCallbackTab([this](int tab) { callbackQuestTab(tab); });
  for (E_QUEST quest = 1; quest <= questCount; ++quest) {
    _quests.push(CellQuest::create(place, quest));
    _quests.back()->setCellQuestTop(header);
  }
  _questList = addList(HelloWorld::QUEST, "QUEST_LIST", header, Cell::rowHeight);
  _questList->setRows({_quests.begin(), _quests.end()});
}

// Passes the step of the chosen tab on to all rows, so that they agree on how many levels one
// purchase adds.
void GrowthLists::callbackQuestTab(int tab) {
  for (CellQuest* row : _quests) row->setLevelAdd(CellQuestTop::stepOfTab(tab));
}

void GrowthLists::resumeQuests() {
  for (CellQuest* row : _quests) row->startResume();
}

void GrowthLists::reDrawQuest() {
  for (CellQuest* row : _quests) row->setState(E_CHANGE_STATE::REDRAW);
}

// Quests count from 1 and rows from 0, so quest 1 is found at index 0.
Node* GrowthLists::questButton(E_QUEST quest) const {
  return buttonOf(_quests.at(quest - 1));
}

// --- Weapons ------------------------------------------------------------------------------------

void GrowthLists::createWeapons() {
  _weaponHeader = CellEquipInfo::create(place);
  // A change of the level setting in the header affects what the rows offer, so they are redrawn;
  // this also scrolls back to the hero's weapon.
  _weaponHeader->setCallbackLevel([this] { reDrawEquip(); });
  for (E_EQUIP weapon = 1; weapon <= GameData::getInstance()->GetEquipMaxCount(); ++weapon)
    _weapons.push(CellEquip::create(place, weapon));
  _weaponList = addList(HelloWorld::EQUIP, "WEAPON_LIST", _weaponHeader, Cell::rowHeight);
  _weaponList->setRows({_weapons.begin(), _weapons.end()});
}

// Puts the weapon that the hero holds on top: weapon 5 is row 4.
void GrowthLists::scrollToWeapon() {
  _weaponList->scrollToRow(UserInfo::getInstance()->getEquip(place) - 1);
}

// Redraws the rows up to the one after the hero's weapon, then scrolls to that weapon. With weapon
// 4 in hand, next is 5: rows 1 to 5 are redrawn, and the loop ends at the sixth.
void GrowthLists::reDrawEquip() {
  const E_EQUIP next = UserInfo::getInstance()->getEquip(place) + 1;
  for (E_EQUIP weapon = 1; CellEquip * row : _weapons) {
    // The counter runs along with the rows and has to be raised after the comparison, or the row
    // of the next weapon would be left out.
    if (weapon++ > next) break;
    row->drawDisable();
    row->setInitLevel();
    row->setSpend(true);
    row->drawUpgrade();
    row->drawNextPermanent();
  }
  scrollToWeapon();
}

// Unlike reDrawEquip this goes through all weapons and leaves the scroll position alone, since a
// change of prices concerns rows beyond the next weapon too.
void GrowthLists::reDrawEquipAndQuest() {
  for (CellEquip* row : _weapons) {
    row->setSpend(false);
    row->drawUpgrade();
  }
  reDrawQuest();
}

void GrowthLists::drawEquipLocks() {
  for (CellEquip* row : _weapons) row->drawDisable();
}

Node* GrowthLists::weaponButton(E_EQUIP weapon) const {
  return buttonOf(_weapons.at(weapon - 1));
}

Node* GrowthLists::dictionaryButton() const {
  return _weaponHeader->getDictionary();
}

// --- Pets ---------------------------------------------------------------------------------------

void GrowthLists::createPets() {
  _petHeader = CellPetEquipSlot::create(place, false);
  // The rows follow the pet numbers without a gap; the lookups below rely on this when they
  // subtract firstNormal.
  for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind)
    _pets.push(CellPet::create(place, kind));
  addList(HelloWorld::PET, "PET_LIST", _petHeader, Cell::rowHeight)->setRows({_pets.begin(), _pets.end()});
}

// A kind without a row is passed over.
void GrowthLists::reDrawPet(E_PET kind) {
  if (CellPet* row = _pets.at(kind - pet::firstNormal)) row->drawUpgrade();
}

void GrowthLists::reDrawPets() {
  for (CellPet* row : _pets) row->drawUpgrade();
}

void GrowthLists::reDrawPetSlots() {
  _petHeader->redrawSlot();
}

Node* GrowthLists::petButton(E_PET kind) const {
  return buttonOf(_pets.at(kind - pet::firstNormal));
}
