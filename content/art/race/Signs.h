#pragma once

#include <string>

#include "base/Pixmap.h"

namespace racecourse {

constexpr Ink chalk = 0xF8F4E8;
constexpr Ink metals[] = {0xF8C838, 0xC0CCE0, 0xD08050};

// Words in the letters of letters.txt, with "_" for a blank. Each of their dots is that many pixels wide.
Pixmap lettering(const std::string& text, int dot, Ink ink);
// Lays the picture on with its middle there.
void centre(Pixmap& on, const Pixmap& picture, int x, int y);

}  // namespace racecourse
