#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// The voices of each sound by its path below the package folder; content/sounds.txt explains them.
std::map<std::string, std::vector<std::string>> readSounds(const std::filesystem::path& file);

// Plays the voices together into a WAV file; the game tells sounds by content, not by extension.
// Throws std::runtime_error for a voice that it can't play.
void writeSound(const std::vector<std::string>& voices, const std::filesystem::path& target);
