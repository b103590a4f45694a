#pragma once

#include <set>

// When the player has first used each feature.
class Milestones {
 public:
  // Notes and prints what he has reached since the last look.
  void look(int day, int minutesPlayed);
  // Names those that he hasn't reached.
  void printMissing() const;

 private:
  // Their places in the table.
  std::set<size_t> _reached;
};
