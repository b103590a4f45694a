#pragma once

// A revival of the normal world as the player has chosen it, and all that it does to the player's state.
struct Revival {
  // One of revive::Kind.
  int kind = 0;
  bool withAd = false;
  // A great revival that costs no gems.
  bool isFree = false;

  // What it costs.
  int gems() const;
  // Pays for the floor that was reached, takes the gems, begins the next life and saves.
  void carryOut() const;
};
