#pragma once

#include <filesystem>

// Writes the printable ASCII letters of a TrueType font as a text-format bitmap font with one page,
// a picture of the same name beside it. Throws std::runtime_error.
void writeBitmapFont(const std::filesystem::path& trueType, int size, const std::filesystem::path& target);
