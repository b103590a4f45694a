#pragma once

#include "game/growth/InfoArtifact.h"
#include "game/growth/calculators/PopupCalculator.h"

// The calculator of an artifact's reinforce levels, which cost cubes. For gems it gives all cubes back.
class PopupCalArtifactReinforce : public PopupCalculator {
 public:
  // Null without an artifact.
  static PopupCalArtifactReinforce* create(ModelInfo::InfoArtifact* info) {
    return make<PopupCalArtifactReinforce>(info);
  }
  bool init(ModelInfo::InfoArtifact* info);

 private:
  void addResetButton();

  int readLevel() const override;
  int maxLevel() const override { return _info->levelReinforceMax; }
  double effect() const override;
  int effectDecimals() const override;
  void drawSubject() override;
  void drawPrices() override;
  void searchMax() override;
  bool buy(Tag payment) override;

  int cubesPerLevel() const;
  int64_t price() const { return int64_t{cubesPerLevel()} * (target() - current()); }
  void onClickReinforceReset();
  void onClickReinforceResetOk();

  RefPtr<ModelInfo::InfoArtifact> _info;
  CText* _badge = nullptr;
  Payment _cubes;
};
