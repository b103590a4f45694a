#pragma once

#include <string>

#include "game/growth/quests/CellQuestBase.h"

class ProgressBar;

namespace ModelCellDevil {

// The row of one devil quest. With a level it runs in cycles, also while out of sight: its gauge fills, and
// then it pays its gold.
class CellDevilQuest : public ModelCell::CellQuestBase {
 public:
  static CellDevilQuest* create(E_PLACE place, E_QUEST quest) { return make<CellDevilQuest>(place, quest); }
  bool init(E_PLACE place, E_QUEST quest);

  // The gold of one cycle.
  const std::string& getIncome() const { return _income; }
  void setSpend() override;
  void drawUpgrade() override;
  void onUpgrade(Ref* sender) override;

  // Begins a cycle, unless one runs.
  void start();
  // Goes on from the time that the player's state has kept.
  void startResume();

 private:
  double cycleSeconds() const;
  // Runs the rest of a cycle.
  void runCycle(double secondsLeft);
  void showTime(double seconds);
  // Shows the time that is left, and takes a second from it.
  void drawTimer();
  void onCompleteCallBack();

  // The gold of a cycle, and what the offer would add to it.
  std::string _income = "0";
  std::string _gain = "0";
  bool _isRunning = false;

  ProgressBar* _bar = nullptr;
  CText* _timerLabel = nullptr;
  // Shows on the icon when a cycle has paid.
  Sprite* _paidCoin = nullptr;
};

}  // namespace ModelCellDevil
