#pragma once

#include "game/stage/HelloWorld.h"
#include "game/stage/tabs/StageLists.h"

namespace ModelCell {
class CellArtifact;
class CellArtifactTop;
class CellEquip;
class CellEquipInfo;
class CellInfiniteArtifact;
class CellPet;
class CellPetEquipSlot;
class CellQuest;
}  // namespace ModelCell

// The lists of the main stage.
class GrowthLists : public StageLists {
 public:
  GrowthLists();
  ~GrowthLists() override;

  // Empty until createTable, since rows ask the stage for its lists while they are built.
  static GrowthLists* create(HelloWorld* stage, Size size) { return make<GrowthLists>(stage, size); }
  bool init(HelloWorld* stage, Size size);
  using Node::init;

  // --- All lists (GrowthLists.cpp) ----------------------------------------------------------------------
  void createTable();
  // The quests and the weapons open at the row that the player has reached.
  void showTable(HelloWorld::E_GAME_STATE state);

  void resumeQuests();
  void reDrawQuest();
  // Redraws the weapons after several were bought at once.
  void reDrawEquip();
  // Redraws weapons and quests after a change of all prices.
  void reDrawEquipAndQuest();
  // Redraws the locks after a change of the hero's weapon.
  void drawEquipLocks();
  void reDrawPet(E_PET pet);
  void reDrawPets();
  void reDrawPetSlots();

  // What the tutorial and the missions point at; null for a row that is not there.
  Node* questButton(E_QUEST quest) const;
  Node* weaponButton(E_EQUIP weapon) const;
  Node* dictionaryButton() const;
  Node* petButton(E_PET pet) const;
  Node* artifactButton(E_ARTIFACT artifact) const;

  // --- Artifacts, relics and infinite artifacts, which share a header (GrowthListsArtifacts.cpp) --------
  ModelCell::CellArtifactTop& artifactHeader() const { return *_artifactHeader; }
  // The list that belongs to the header's chosen tab.
  HelloWorld::E_GAME_STATE stateOfArtifactHeader() const;
  // Gives the number of rows.
  int createArtifactTable(int tab);
  void reDrawArtifact(E_ARTIFACT artifact);

 private:
  void createQuests();
  void createWeapons();
  void createPets();
  void callbackQuestTab(int tab);
  void scrollToWeapon();

  void createArtifacts();
  void createRelics();
  ModelCell::CellArtifact* createArtifactRow(E_ARTIFACT artifact, int tab);
  Node* createAscensionRow();
  void createInfiniteArtifactTable();
  void callbackCheckInfiniteUpgrade();
  void callbackUpgradeInfiniteArtifact(bool isFirst);
  void callbackArtifactReinforce();

  HelloWorld* _stage = nullptr;

  RowList* _questList = nullptr;
  Vector<ModelCell::CellQuest*> _quests;

  RowList* _weaponList = nullptr;
  ModelCell::CellEquipInfo* _weaponHeader = nullptr;
  Vector<ModelCell::CellEquip*> _weapons;

  ModelCell::CellPetEquipSlot* _petHeader = nullptr;
  Vector<ModelCell::CellPet*> _pets;

  // The rows of these two go from the bottom of their list to its top.
  ModelCell::CellArtifactTop* _artifactHeader = nullptr;
  RowList* _artifactList = nullptr;
  Vector<ModelCell::CellArtifact*> _artifacts;
  RowList* _infiniteList = nullptr;
  Vector<ModelCell::CellInfiniteArtifact*> _infiniteArtifacts;
};
