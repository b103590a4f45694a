#pragma once

#include <string>

#include "game/growth/Cell.h"

namespace ModelCell {

// Base of the rows that sell levels for the gold of their world, as many at a time as their header says.
class CellForSteps : public Cell {
 public:
  static constexpr int maxLevel = 999;

  // How many levels one touch tries to buy.
  void setLevelAdd(int step);

  // Computes the price of the step, and what the row's level does.
  virtual void setSpend() = 0;
  virtual void drawUpgrade() = 0;
  void drawChangeState();

 protected:
  // The gold for the level after this one, before any sale.
  virtual double listPrice(int level) const = 0;
  virtual std::string withSale(std::string price) const { return price; }

  // The level that a whole step leads to.
  int targetLevel() const;
  std::string listPriceOfStep() const;
  bool hasGold(const std::string& price) const;
  // Takes the gold for as much of the step as it reaches, and gives the level that is paid for.
  int payForLevels();

  int _step = 1;
  std::string _stepPrice = "0";

 private:
  void takeGold(const std::string& price) const;
};

}  // namespace ModelCell
