#pragma once

#include <string_view>

#include "engine/base/Value.h"

// Reads the text of a .plist file, as picture sheets and particle effects have them. What is broken
// ends the reading; what was read before it stays.
ValueMap readPropertyList(std::string_view text);
