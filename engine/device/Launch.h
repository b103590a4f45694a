#pragma once

#include <string>
#include <vector>

// Starts another program of the desktop and doesn't wait for it. It gets the words as they are, without a
// shell, and what it prints is no concern of the game's. Nothing happens where it is missing.
void launch(std::vector<std::string> words);
