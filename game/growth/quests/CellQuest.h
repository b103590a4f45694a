#pragma once

#include <string>

#include "game/growth/Cell.h"
#include "game/player/Kinds.h"

namespace ModelCell {

class CellQuestTop;

// The row of one quest: sells its levels for gold, and shows what it earns. The stage's timer pays that out.
class CellQuest : public Cell {
 public:
  static constexpr int maxLevel = 999;

  CellQuest();
  ~CellQuest() override;
  static CellQuest* create(E_PLACE place, E_QUEST quest) { return make<CellQuest>(place, quest); }
  bool init(E_PLACE place, E_QUEST quest);

  // The header's gold is redrawn after each purchase.
  void setCellQuestTop(CellQuestTop* header);
  // How many levels one touch tries to buy.
  void setLevelAdd(int step);

  // Computes prices and income for the level and the step.
  void setSpend();
  void drawUpgrade();
  void drawChangeState();

  // A quest with a level runs a cycle of one second, by which its row follows the player's bonuses.
  void start();
  // Goes on from the quest's saved time.
  void startResume();
  void onCompleteCallBack();

  void onUpgrade(Ref* sender);
  void update(float seconds) override;

 private:
  void addGauge();
  // The level that a whole step leads to.
  int targetLevel() const;
  // Takes the gold for as much of the step as it reaches, and gives the level that is paid for.
  int payForLevels();
  void celebrate(int oldLevel) const;

  E_QUEST _quest = 0;
  int _step = 1;
  // The prices of the whole step and of one level before any sale, and the levels that they are for.
  struct ListPrices {
    int from = -1;
    int to = -1;
    std::string step;
    std::string single;
  } _listPrices;
  std::string _stepPrice = "0";
  // Gold a second, and what the step would add to it.
  std::string _income = "0";
  std::string _gain = "0";
  // A cycle has ended since the row was last computed.
  bool _isStale = false;

  // Null once the quest has a level.
  Sprite* _lock = nullptr;
  Sprite* _levelUpEffect = nullptr;
  CText* _goldLabel = nullptr;
  RefPtr<CellQuestTop> _header;
};

}  // namespace ModelCell
