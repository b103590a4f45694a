#pragma once

#include <filesystem>

// Writes the letters of content/art/effects/numbers.txt as a text-format bitmap font with one page,
// a picture of the same name beside it. Throws std::runtime_error.
void writeBitmapFont(const std::filesystem::path& target);
