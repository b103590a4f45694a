/*
 * Looks a floor up in a short list by linear search; an empty list matches no floor.
 */
#pragma once

#include <algorithm>
#include <initializer_list>

inline bool isOneOf(int floor, std::initializer_list<int> floors) {
  return std::find(floors.begin(), floors.end(), floor) != floors.end();
}
