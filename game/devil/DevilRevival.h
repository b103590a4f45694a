#pragma once

// A revival of the devil world as the player has chosen it, and all that it does to the player's state.
struct DevilRevival {
  // One of revive::Kind.
  int kind = 0;
  bool withAd = false;

  // Pays keys for the floor that was reached, takes the gems, begins the next life and saves.
  void carryOut() const;
};
