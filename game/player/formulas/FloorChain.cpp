/*
 * Finds a floor's hit points by walking down to the nearest number it holds or can take from the
 * formula, then climbing back up.
 */
#include "game/player/formulas/FloorChain.h"

#include "game/player/formulas/Percent.h"

namespace {
constexpr int firstChainedFloor = 1000;
constexpr int floorsPerMilestone = 500;
}  // namespace

const std::string& FloorChain::hitPoints(int floor, Formula formula) {
  if (floor >= std::ssize(_origins)) _origins.resize(floor + 1);
  // Settled at the first question and not changed afterwards: asking for the floor below later
  // must not alter an answer already given.
  if (_origins[floor] == Origin::UNKNOWN) {
    const bool isChained = floor >= firstChainedFloor && _origins[floor - 1] != Origin::UNKNOWN;
    _origins[floor] = isChained ? Origin::FLOOR_BELOW : Origin::FORMULA;
  }

  int start = floor;
  while (start != _floor && !_milestones.contains(start) && _origins[start] == Origin::FLOOR_BELOW) --start;
  if (start != _floor) _hitPoints = _milestones.contains(start) ? _milestones[start] : formula(start);
  for (_floor = start; _floor < floor;) {
    _hitPoints = percentOf(_hitPoints, "105");
    if (++_floor % floorsPerMilestone == 0) _milestones[_floor] = _hitPoints;
  }
  return _hitPoints;
}
