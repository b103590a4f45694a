#pragma once

#include <optional>

#include "game/growth/artifacts/CellArtifactBase.h"
#include "game/growth/infinite/INFINITE_ARTIFACT_TYPE.h"

class InfiniteArtifactInfo;

namespace ModelCell {

// The row of one infinite artifact of the current grade. It sells its levels for keys or points.
class CellInfiniteArtifact : public CellArtifactBase {
 public:
  CellInfiniteArtifact();
  ~CellInfiniteArtifact() override;

  // Null before the first ascension.
  static CellInfiniteArtifact* create(E_PLACE place, INFINITE_ARTIFACT_TYPE type);
  bool init(E_PLACE place, INFINITE_ARTIFACT_TYPE type);

  INFINITE_ARTIFACT_TYPE getType() const;
  InfiniteArtifactInfo* getInfo() const { return _info; }
  // Called after each purchase of levels; first the one that checks whether the grade is complete.
  void setCheckUpgradeListener(std::function<void()> listener) { _checkUpgrade = std::move(listener); }
  void setCompleteListener(std::function<void()> listener) { _complete = std::move(listener); }

  // Goes on with the artifact of the same type in the grade that was just bought.
  void upgradeInfiniteArtifact();
  // Reads the artifact's level and the balances anew, and draws what has changed.
  void drawUpgrade();

  void update(float seconds) override;

 private:
  // All that the looks of the row depend on, within one grade.
  struct Shown {
    int level = 0;
    bool hasKeys = false;
    bool hasPoints = false;

    bool operator==(const Shown&) const = default;
  };

  void drawUpgradeDefault(const Shown& shown);
  double keyPrice() const;
  void onUpgrade();
  void onUpgradePoint() override;
  void raise(int levels);
  void onCalculator();
  void onLevelChanged();

  RefPtr<InfiniteArtifactInfo> _info;
  std::function<void()> _checkUpgrade;
  std::function<void()> _complete;
  std::optional<Shown> _shown;
  CText* _gradeLabel = nullptr;
};

}  // namespace ModelCell
