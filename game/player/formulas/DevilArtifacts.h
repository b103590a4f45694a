#pragma once

#include "game/player/Kinds.h"

// The value with every owned devil artifact of the type applied: times get shorter, all else grows.
double withDevilArtifacts(double value, E_D_ARTIFACT_TYPE type);
