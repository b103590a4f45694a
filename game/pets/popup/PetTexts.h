#pragma once

#include <string>

#include "game/player/Kinds.h"

// What the popups of a single pet say.
namespace petText {

enum Detail { TITLE = 1, STORY, CAPABILITY, PROMOTION };

std::string detail(E_PET pet, Detail which);
// The name of a step of evolution, and that of a level of reinforcement.
std::string evolution(int step);
std::string reinforcement(int level);

}  // namespace petText
