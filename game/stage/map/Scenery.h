#pragma once

#include <string>
#include <vector>

// What a floor of the normal world looks and sounds like.
namespace scenery {

// The tiles of its map, from left to right.
std::vector<std::string> tilesOf(int floor);
const char* musicOf(int floor);

}  // namespace scenery
