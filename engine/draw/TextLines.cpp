#include "engine/draw/TextLines.h"

#include <string_view>

namespace {

bool isSpace(char32_t character) {
  return character == ' ' || character == '\t' || character == 0x3000;
}

bool isEastAsian(char32_t character) {
  return (character >= 0x2E80 && character < 0xA000) || (character >= 0xAC00 && character < 0xD7B0) ||
         (character >= 0xF900 && character < 0xFB00) || (character >= 0xFF00 && character < 0xFFF0) ||
         character >= 0x1F000;
}

// Brackets stay with what they enclose, and marks with what they follow.
bool belongTogether(char32_t left, char32_t right) {
  static constexpr std::u32string_view opening = U"([{「『（【〔〈《［｛";
  static constexpr std::u32string_view closing =
      U"!%),.:;?]}、。々〉》」』】〕ぁぃぅぇぉっゃゅょァィゥェォッャュョー！％），．：；？］｝";
  return opening.find(left) != opening.npos || closing.find(right) != closing.npos;
}

bool mayBreakBetween(char32_t left, char32_t right) {
  return isSpace(left) || ((isEastAsian(left) || isEastAsian(right)) && !belongTogether(left, right));
}

}  // namespace

void breakLines(const std::vector<Font::Glyph*>& text, float width, Breaks breaks,
                std::vector<TextLine>& lines) {
  lines.clear();
  TextLine line;       // up to the letter that is looked at
  TextLine inked;      // without the spaces at its end, which take no room where a line is broken
  TextLine shorter;    // as `inked` was at the last place that allows a break
  size_t breakAt = 0;  // the letter after that place; 0 when the line has none

  const auto startAt = [&](size_t begin) {
    line = inked = {begin, begin, 0};
    breakAt = 0;
  };
  for (size_t i = 0; i < text.size(); ++i) {
    const Font::Glyph& letter = *text[i];
    if (letter.character == '\n') {
      lines.push_back(line);
      startAt(i + 1);
      continue;
    }
    const bool isFirst = i == line.begin;
    if (!isFirst && mayBreakBetween(text[i - 1]->character, letter.character)) {
      breakAt = i;
      shorter = inked;
    }
    const bool isInk = !isSpace(letter.character);
    if (breaks != Breaks::never && isInk && !isFirst && line.width + letter.advance > width) {
      if (breakAt == 0 && breaks == Breaks::words) {
        breakAt = i;
        shorter = inked;
      }
      if (breakAt > 0) {
        lines.push_back(shorter);
        i = breakAt;
        startAt(i--);
        continue;
      }
    }
    line = {line.begin, i + 1, line.width + letter.advance};
    if (isInk) inked = line;
  }
  lines.push_back(line);
}
