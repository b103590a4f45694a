#pragma once

#include "game/growth/CellForGems.h"
#include "game/player/Kinds.h"

namespace ModelCell {

// The row of one of the nine relics, which the highest floor of the normal world opens.
class CellRelic : public CellForGems {
 public:
  static CellRelic* create(E_PLACE place, E_RELIC relic) { return make<CellRelic>(place, relic); }
  bool init(E_PLACE place, E_RELIC relic);

  // Tells on which floor the relic opens.
  void onDetailView(Ref* sender) override;

 private:
  std::string title() const override;
  int storedLevel() const override;
  void storeLevel(int level) override;
  int maxLevel() const override;
  int price() const override;
  bool isOpen() const override;
  void drawTexts() override;
  std::string effectText() const;

  E_RELIC _relic = 0;
};

}  // namespace ModelCell
