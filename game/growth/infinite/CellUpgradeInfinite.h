#pragma once

#include "game/growth/Cell.h"

namespace ModelCell {

// The row that offers the next grade of the infinite artifacts. It removes itself once that is bought.
class CellUpgradeInfinite : public Cell {
 public:
  static CellUpgradeInfinite* create();
  bool init() override;

  // Gets true after the first ascension and false after each later one.
  void setCallbackUpgrade(std::function<void(bool isFirst)> callback) { _upgraded = std::move(callback); }
  // Gets the stage's list of the infinite artifacts, after the first ascension.
  void setCallbackMove(std::function<void(int gameState)> callback) { _move = std::move(callback); }
  void setTab(int tab);

  void drawUpgrade();
  void update(float) override { drawUpgrade(); }

 private:
  void onClick();
  void callbackUpgrade(bool succeeded);

  int _tab = 0;
  std::function<void(bool)> _upgraded;
  std::function<void(int)> _move;
};

}  // namespace ModelCell
