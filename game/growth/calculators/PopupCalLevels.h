#pragma once

#include "game/growth/calculators/LevelPrices.h"
#include "game/growth/calculators/PopupCalculator.h"

// A calculator for levels that cost keys, or a fixed number of points each.
class PopupCalLevels : public PopupCalculator {
 protected:
  // The devil domain has keys of its own.
  void initUi(bool isDevil, const Subject& subject);

  virtual LevelPrices::Price keyPrice() const = 0;
  // 0 when points buy no levels.
  virtual int pointsPerLevel() const = 0;
  // Whether the player's costume makes some levels of a purchase free.
  virtual bool getsFreeLevels() const = 0;
  // Saves a level that is paid for.
  virtual void storeLevel(int level) = 0;

  bool _isDevil = false;

 private:
  void drawPrices() override;
  void searchMax() override;
  bool buy(Tag payment) override;
  bool payKeys(const std::string& price);
  bool payPoints(int levels);
  void showFreeLevels(int count);

  const std::string& keys() const;
  int64_t pointsFor(int levels) const { return int64_t{pointsPerLevel()} * levels; }
  bool hasPointsFor(int levels) const;

  LevelPrices _prices;
  Payment _keys;
  Payment _points;
};
