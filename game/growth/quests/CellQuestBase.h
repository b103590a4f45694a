#pragma once

#include <string>

#include "game/growth/CellForSteps.h"
#include "game/player/Kinds.h"

namespace ModelCell {

// What the quest rows of both worlds share: an icon that is covered until the first level, and a gauge on
// which the quest's gold stands.
class CellQuestBase : public CellForSteps {
 public:
  virtual void onUpgrade(Ref* sender) = 0;

 protected:
  // Builds the row and draws it. The coin is the picture of the world's gold.
  bool initQuest(E_PLACE place, E_QUEST quest, const std::string& icon, const char* coin);
  double listPrice(int level) const override;
  void uncoverIcon();
  // Saves a level that was bought, and shows it with a flash.
  void reachLevel(int level);

  E_QUEST _quest = 0;
  Sprite* _gauge = nullptr;
  CText* _goldLabel = nullptr;

 private:
  void addGauge(const char* coin);

  // Null once the quest has a level.
  Sprite* _lock = nullptr;
  Sprite* _levelUpEffect = nullptr;
};

}  // namespace ModelCell
