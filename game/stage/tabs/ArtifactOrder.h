#pragma once

#include <vector>

#include "game/player/Kinds.h"

// The artifacts that a tab of the artifact header lists for the player now, from the bottom of the list to
// its top.
std::vector<E_ARTIFACT> artifactsOfTab(int tab);

// The artifact itself once its tab lists it; until then the listed one that has to be completed first.
E_ARTIFACT nextArtifactFor(E_ARTIFACT wanted);
