#pragma once

#include <array>

#include "game/player/E_PLACE.h"
#include "game/player/stats/StatPage.h"

namespace ModelInfo {
class InfoArtifact;
}

// How far the player has come with everything that lasts: artifacts, buildings, stones, pets and relics.
class StatTreasure : public StatPage {
 public:
  static StatTreasure* create(E_PLACE place) { return make<StatTreasure>(place); }
  virtual bool init(E_PLACE place);
  using StatPage::init;

 private:
  void initHighestTreasure();
  void initInfinite();
  void initBest();
  void initTreasure();
  void initBottom();

  E_PLACE _place = E_PLACE::NORMAL;
  // The best artifact of each chain; null without a row in the table.
  std::array<ModelInfo::InfoArtifact*, 5> _best{};
};
