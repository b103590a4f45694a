#pragma once

#include <map>

// When the player has first used each feature.
class Milestones {
 public:
  // Notes and prints what he has reached since the last look.
  void look(int day, int minutesPlayed);
  // Names those that he hasn't reached.
  void printMissing() const;

 private:
  // By their place in the table, the day.
  std::map<size_t, int> _reached;
};
