#pragma once

#include "game/adventure/records/InfoAdventureLocalUpgradeBase.h"

// One of a party's crew.
class InfoAdventureMember : public InfoAdventureLocalUpgradeBase {
 public:
  static constexpr int imageGrades = 4;

  static InfoAdventureMember* create() { return make<InfoAdventureMember>(); }

  int getParty() const { return _party; }
  void setParty(int party) { _party = party; }
  // Which figure he is.
  int getImageIdx() const { return _imageIdx; }
  void setImageIdx(int idx) { _imageIdx = idx; }
  int getImageGrade() const override;
  // He joins when the beds have reached this level.
  int getRequireLv() const { return _requiredLevel; }
  void setRequireLv(int level) { _requiredLevel = level; }
  bool isOpen() const;

 private:
  int _party = 0;
  int _imageIdx = 0;
  int _requiredLevel = 0;
};
