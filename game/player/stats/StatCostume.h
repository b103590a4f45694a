#pragma once

#include "game/player/stats/StatPage.h"

class InfoCostume;

// A board with every costume and jewel, which shows what the player owns.
class StatCostume : public StatPage {
 public:
  static StatCostume* create() { return make<StatCostume>(); }
  bool init() override;

 private:
  void initCostume();
  // Adds a costume at its place in the list of its part.
  void addPiece(const InfoCostume* costume, int place);
};
