#pragma once

#include <filesystem>

#include "Score.h"

// Plays the sound and packs it. The game tells files by their content, not by their extension.
void record(const Sound& sound, const std::filesystem::path& target);
