#pragma once

#include <map>
#include <string>

#include "game/devil/DevilDom.h"
#include "game/stage/tabs/StageLists.h"

namespace ModelCellDevil {
class CellDevilArtifact;
class CellDevilArtifactTop;
class CellDevilEquip;
class CellDevilQuest;
}  // namespace ModelCellDevil

// The lists of the devil domain.
class DevilLists : public StageLists {
 public:
  DevilLists();
  ~DevilLists() override;

  static DevilLists* create(DevilDom* stage, Size size) { return make<DevilLists>(stage, size); }
  bool init(DevilDom* stage, Size size);
  using Node::init;

  // The quests open at the row that the player has reached, the artifacts at their header's tab.
  void showTable(DevilDom::E_GAME_STATE state);

  void resumeQuests();
  void reDrawQuest();
  // The gold of one cycle of all quests together.
  std::string questIncome() const;
  // Redraws the weapon, whose row shows the hero's damage.
  void reDrawEquip();

 private:
  struct ArtifactPage {
    RowList* list = nullptr;
    // Empty until the page is first shown: there are hundreds of rows, and each life has a new stage.
    Vector<ModelCellDevil::CellDevilArtifact*> rows;
  };

  void createQuests();
  void createEquipment();
  void createPets();

  void createArtifacts();
  // The tab is one of CellDevilArtifactTop::Tab.
  void showArtifactTable(int tab);
  void addArtifactRows(ArtifactPage& page, E_D_ARTIFACT_TYPE type);
  // The artifacts of the normal world that can be raised here.
  static std::vector<Node*> createArtifactTable();
  // One of that type was bought.
  void reDrawArtifact(E_D_ARTIFACT_TYPE type);

  DevilDom* _stage = nullptr;
  RowList* _questList = nullptr;
  Vector<ModelCellDevil::CellDevilQuest*> _quests;
  Vector<ModelCellDevil::CellDevilEquip*> _equipment;
  ModelCellDevil::CellDevilArtifactTop* _artifactHeader = nullptr;
  // The pages by their tabs.
  std::map<int, ArtifactPage> _artifacts;
};
