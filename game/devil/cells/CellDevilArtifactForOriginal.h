#pragma once

#include <string>

#include "game/growth/artifacts/CellArtifactBase.h"
#include "game/player/Kinds.h"

class InfoProduct;
namespace ModelInfo {
class InfoArtifact;
}

namespace ModelCellDevil {

// The row of an artifact of the normal world in the devil domain. Its levels cost devil keys or points there,
// and two packs of levels are free.
class CellDevilArtifactForOriginal : public ModelCell::CellArtifactBase {
 public:
  CellDevilArtifactForOriginal();
  ~CellDevilArtifactForOriginal() override;
  // Null for an artifact that the table lacks.
  static CellDevilArtifactForOriginal* create(E_PLACE place, E_ARTIFACT artifact) {
    return make<CellDevilArtifactForOriginal>(place, artifact);
  }
  bool init(E_PLACE place, E_ARTIFACT artifact);

  // Reads the level anew, and draws the whole row.
  void drawUpgrade();
  void update(float seconds) override;

 private:
  int storedLevel() const;
  double priceOf(int level) const;
  double effectOf(int level) const;
  void drawButtons();

  // The longer the button is held, the more levels each repeat buys.
  void onUpgrade();
  void onUpgradePoint() override;
  void onCalculator();

  // The key under which the store counts the packs that were taken.
  std::string packKey() const;
  // The pack that is next; null when the table lacks it.
  const InfoProduct* offeredPack() const;
  void addPackButton();
  void drawBuyBtnVisible();
  void onTakePack();

  RefPtr<ModelInfo::InfoArtifact> _info;
  // Null while no pack is on offer.
  TovNode::TovMenuItemSprite* _packButton = nullptr;
  CText* _packLabel = nullptr;
};

}  // namespace ModelCellDevil
