#pragma once

#include "game/core/TovSingleton.h"

// The pets' expeditions and the cat that helps them.
// TODO(expedition): missions, the cat and the server requests, which bring its food.
class ExpeditionManager : public TovSingleton<ExpeditionManager> {
 public:
  int getCatFood() const { return 0; }

  // Whether an expedition, or the cat, has come back and waits for the player.
  bool isMissionFinish() const { return _isMissionFinish; }
  void setMissionFinish(bool isBack) { _isMissionFinish = isBack; }
  bool isCatFinish() const { return _isCatFinish; }
  void setCatFinish(bool isBack) { _isCatFinish = isBack; }

 private:
  bool _isMissionFinish = false;
  bool _isCatFinish = false;
};
