#pragma once

#include <functional>
#include <string>

#include "game/growth/Cell.h"
#include "game/player/Kinds.h"

namespace ModelInfoDevil {
class DevilArtifactInfo;
}

namespace ModelCellDevil {

// The row of one devil artifact, which is bought once with devil keys and then owned for good.
class CellDevilArtifact : public ModelCell::Cell {
 public:
  CellDevilArtifact();
  ~CellDevilArtifact() override;
  static CellDevilArtifact* create(E_PLACE place, ModelInfoDevil::DevilArtifactInfo* info) {
    return make<CellDevilArtifact>(place, info);
  }
  bool init(E_PLACE place, ModelInfoDevil::DevilArtifactInfo* info);

  int getIdx() const;
  bool isOwned() const;
  // The callback gets the artifact's type.
  void setCallbackBought(std::function<void(E_D_ARTIFACT_TYPE)> callback) {
    _callbackBought = std::move(callback);
  }

  void drawArtifact();
  // Every floor drops keys, so the button follows them.
  void update(float) override { drawArtifact(); }
  void onBuyArtifact(Ref* sender);

 private:
  std::string effectText() const;

  RefPtr<ModelInfoDevil::DevilArtifactInfo> _info;
  std::string _price;
  std::function<void(E_D_ARTIFACT_TYPE)> _callbackBought;
};

}  // namespace ModelCellDevil
