#pragma once

#include "engine/base/Color.h"

class Node;

// What the pages of the mission popup share.
namespace missionLooks {

inline constexpr Rgb goalColor{92, 203, 255};

// The strip that names the columns of a list of missions.
Node* listHeader();

}  // namespace missionLooks
