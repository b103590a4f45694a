#pragma once

#include "game/growth/InfoArtifact.h"
#include "game/growth/calculators/PopupCalLevels.h"

// The calculator of an artifact's levels, in the world that the player is in.
class PopupCalArtifact : public PopupCalLevels {
 public:
  // Null without an artifact.
  static PopupCalArtifact* create(ModelInfo::InfoArtifact* info) { return make<PopupCalArtifact>(info); }
  bool init(ModelInfo::InfoArtifact* info);

  // The keys of each level of an artifact.
  static LevelPrices::Price keyPriceOf(E_PLACE place, E_ARTIFACT artifact);

 private:
  int readLevel() const override;
  int maxLevel() const override { return _info->levelMax; }
  double effect() const override;
  int effectDecimals() const override;
  std::string countedEffect() const override;
  LevelPrices::Price keyPrice() const override;
  int pointsPerLevel() const override { return _info->pricePoint; }
  bool getsFreeLevels() const override;
  void storeLevel(int level) override;

  RefPtr<ModelInfo::InfoArtifact> _info;
};
