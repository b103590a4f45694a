#pragma once

#include "game/adventure/hall/PopupAdventureUpgrade.h"
#include "game/adventure/records/InfoAdventureFurniture.h"

// Levels up one piece of the office's furniture, as far as the guild's level allows.
class PopupAdventureFurnitureUpgrade : public PopupAdventureUpgrade {
 public:
  static PopupAdventureFurnitureUpgrade* create(int furnitureIdx) {
    return make<PopupAdventureFurnitureUpgrade>(furnitureIdx);
  }
  bool init(int furnitureIdx);

  // In the tutorial's step for the office, leaves the player nothing to press but the level-up.
  void showButtonForceTutorial();

 private:
  const InfoAdventureFurniture* record() const override;
  upgradeLooks::Subject subject() const override { return upgradeLooks::subjectOf(*record()); }
  bool isUpgradeCondition() const override { return upgradeLooks::canUpgrade(*record()); }
  void requestUpgrade(const Done& done) override;
  PopupAdventureUpgradeComplete* createResult() const override;
  std::string bonusText() const override;
  void uiRequirement(Node* area) override;
  bool holdsGuildBack() const override;
  int guildLevelNeeded() const;

  int _furnitureIdx = 0;
};
