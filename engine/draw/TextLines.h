#pragma once

#include <vector>

#include "engine/draw/Font.h"

// A line of a text: its first letter and the one after its last. What stands between two lines (a line
// break, the spaces where a long line was broken) belongs to neither.
struct TextLine {
  size_t begin = 0;
  size_t end = 0;
  float width = 0;
};

enum class Breaks {
  never,   // only where the text says so
  spaces,  // a word that is too long for a line reaches past it
  words    // such a word is broken too
};

// East Asian text, which has no spaces, breaks between any two characters.
void breakLines(const std::vector<Font::Glyph*>& text, float width, Breaks breaks,
                std::vector<TextLine>& lines);
