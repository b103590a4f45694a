#pragma once

#include <functional>
#include <string>

#include "game/growth/Cell.h"

namespace ModelCell {

// Base of the rows of pets and relics: the first level is free once the player has come far enough, and each
// further one costs gems, after a question.
class CellForGems : public Cell {
 public:
  // Called after each level that was paid for in this row.
  void setUpgradeListener(std::function<void()> listener) { _upgradeListener = std::move(listener); }

  void drawUpgrade();
  void update(float) override { drawButton(); }

  // The upgrade button: takes what is free, or asks.
  void onAskPopup(Ref* sender);
  // The yes to that question.
  void onUpgrade(Ref* sender);
  // The icon was pressed.
  virtual void onDetailView(Ref* sender) = 0;

 protected:
  bool init() override;
  // Draws the row, and from now on looks every so many seconds for levels that were bought elsewhere.
  void startFollowing(float interval);
  // A line of the row has at most 99 bytes, and no character is cut in two.
  static std::string shortened(std::string line);

  virtual std::string title() const = 0;
  virtual int storedLevel() const = 0;
  virtual void storeLevel(int level) = 0;
  virtual int maxLevel() const = 0;
  // Gems for the level after the row's.
  virtual int price() const = 0;
  // Whether the first level can be taken.
  virtual bool isOpen() const = 0;
  // Draws all but the button.
  virtual void drawTexts() = 0;
  virtual void drawButton();
  // These tell of the free level and of a paid one, once it is stored.
  virtual void onTaken() {}
  virtual void onBought() {}

 private:
  void followLevel();
  bool hasGems() const;

  std::function<void()> _upgradeListener;
};

}  // namespace ModelCell
