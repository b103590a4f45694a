#pragma once

#include <functional>
#include <string>

#include "game/ui/Countdown.h"

// A label that counts down to the end of the cooperative event. It stays at zero in the closing phase.
CText* cooperationClock(std::function<std::string(ui::TimeLeft)> write);
