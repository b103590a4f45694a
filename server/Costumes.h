#pragma once

#include "game/player/Kinds.h"
#include "server/base/Call.h"

namespace costumes {

// The costume's row of the catalogue; missing when there is none.
Json rowOf(Call& call, E_COSTUME part, E_COSTUME_IDX number);

}  // namespace costumes
