#pragma once

#include <string>

#include "game/growth/quests/CellQuestBase.h"

namespace ModelCell {

class CellQuestTop;

// The row of one quest: sells its levels for gold, and shows what it earns. The stage's timer pays that out.
class CellQuest : public CellQuestBase {
 public:
  CellQuest();
  ~CellQuest() override;
  static CellQuest* create(E_PLACE place, E_QUEST quest) { return make<CellQuest>(place, quest); }
  bool init(E_PLACE place, E_QUEST quest);

  // The header's gold is redrawn after each purchase.
  void setCellQuestTop(CellQuestTop* header);

  void setSpend() override;
  void drawUpgrade() override;

  // A quest with a level runs a cycle of one second, by which its row follows the player's bonuses.
  void start();
  // Goes on from the quest's saved time.
  void startResume();
  void onCompleteCallBack();

  void onUpgrade(Ref* sender) override;
  void update(float seconds) override;

 private:
  std::string withSale(std::string price) const override;
  void celebrate(int oldLevel) const;

  // Gold a second, and what the offer would add to it.
  std::string _income = "0";
  std::string _gain = "0";
  // A cycle has ended since the row was last computed.
  bool _isStale = false;

  RefPtr<CellQuestTop> _header;
};

}  // namespace ModelCell
