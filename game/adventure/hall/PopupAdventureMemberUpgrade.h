/*
 * Fits the shared level-up popup to a crew member: it keeps two indices and answers the base's
 * questions from the record they lead to.
 */
#pragma once

#include "game/adventure/hall/PopupAdventureUpgrade.h"
#include "game/adventure/records/InfoAdventureMember.h"

// Levels up one member of a party's crew.
class PopupAdventureMemberUpgrade : public PopupAdventureUpgrade {
 public:
  static PopupAdventureMemberUpgrade* create(int partyIdx, int memberIdx) {
    return make<PopupAdventureMemberUpgrade>(partyIdx, memberIdx);
  }
  bool init(int partyIdx, int memberIdx);

 private:
  const InfoAdventureMember* record() const override;
  // Dereferences the record unchecked, which relies on the base asking only after record() has
  // returned one.
  upgradeLooks::Subject subject() const override { return upgradeLooks::subjectOf(*record()); }
  bool isUpgradeCondition() const override { return upgradeLooks::canUpgrade(*record()); }
  void requestUpgrade(const Done& done) override;
  PopupAdventureUpgradeComplete* createResult() const override;

  int _partyIdx = 0;
  int _memberIdx = 0;
};
