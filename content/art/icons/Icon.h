#pragma once

#include <string>
#include <vector>

#include "base/Pixmap.h"

// The icon that the words name: a figure, then gear and other colours such as "j=red".
// It is at most that many pixels wide and high. Throws std::runtime_error for an unknown word.
Pixmap modelIcon(const std::vector<std::string>& words, int size);
