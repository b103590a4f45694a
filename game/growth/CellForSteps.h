#pragma once

#include <string>

#include "game/growth/Cell.h"

namespace ModelCell {

// Base of the rows that sell levels for the gold of their world, as many at a time as their header says.
class CellForSteps : public Cell {
 public:
  static constexpr int maxLevel = 999;

  bool init() override;
  // How many levels one touch tries to buy; with `maxLevel` the button offers what the gold reaches.
  void setLevelAdd(int step);

  // Computes the offer, and what the row's level does.
  virtual void setSpend() = 0;
  virtual void drawUpgrade() = 0;
  void drawChangeState();
  void update(float seconds) override;

 protected:
  // The gold for the level after this one, before any sale.
  virtual double listPrice(int level) const = 0;
  virtual std::string withSale(std::string price) const { return price; }

  void makeOffer();
  // Takes the gold for as much of the step as it reaches, and gives the level that is paid for.
  int payForLevels();

  // The level to which the offer leads, and what that costs.
  int _offeredLevel = 0;
  std::string _offerPrice = "0";

 private:
  void drawCount();
  int levelToOffer() const;
  // The level that a whole step leads to.
  int targetLevel() const;
  // How far the gold reaches on the way there.
  int affordableLevel() const;
  // What all levels up to that one cost together.
  std::string priceUpTo(int level) const;
  double addListPrices(double sum, int from, int to) const;
  std::string priceOf(double listSum) const;
  bool hasGold(const std::string& price) const;

  int _step = 1;
  // How many levels "+Lv.Max" buys.
  CText* _countLabel = nullptr;
};

}  // namespace ModelCell
