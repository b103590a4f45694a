#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// The hit points of one world's floors. From floor 1000 on, a floor whose neighbour below was asked for
// before it has 5 % more than that one; every other floor has what the formula says. The two ways round
// differently, so the chain remembers which way each floor went. Of the long numbers themselves it keeps only
// a few.
class FloorChain {
 public:
  using Formula = std::string (*)(int floor);

  // The same floor always gives the same number.
  const std::string& hitPoints(int floor, Formula formula);

 private:
  enum class Origin : uint8_t { UNKNOWN, FORMULA, FLOOR_BELOW };

  // The origin of each floor, indexed by floor.
  std::vector<Origin> _origins;
  // Every few hundredth floor, so that no answer takes long to work out again.
  std::map<int, std::string> _milestones;
  // The floor that was asked for last, and its hit points.
  int _floor = -1;
  std::string _hitPoints;
};
