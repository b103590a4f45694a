#pragma once

#include "game/seasonal/cooperation/CooperationRules.h"

class Call;

namespace cooperation {

// The player has done that often what the mission of this type asks for. It counts while the event runs, up
// to the mission's limit for a day.
void contribute(Call& call, int type, int times = 1);

}  // namespace cooperation
