#pragma once

#include <functional>
#include <string>

#include "game/ui/Countdown.h"

// A label that counts down to the end of the cooperative event, and then to that of its closing days.
CText* cooperationClock(std::function<std::string(ui::TimeLeft)> write);
