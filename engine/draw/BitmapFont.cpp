/*
 * Reads a bitmap font from lines of text, with its letters in a texture. read goes through the
 * lines once, so the common and page lines have to stand before the char lines that use their base
 * line and texture. glyph then answers from the table that read filled.
 */
#include "engine/draw/BitmapFont.h"

#include <sstream>

#include "engine/base/Text.h"
#include "engine/draw/Textures.h"

namespace {

// The number after " name=" in a line, 0 when there is none.
float number(const std::string& line, const char* name) {
  // The space and the '=' keep x from being found in xadvance.
  const std::string key = std::string(" ") + name + '=';
  const size_t at = line.find(key);
  if (at == line.npos) return 0;
  return static_cast<float>(text::toDouble(std::string_view(line).substr(at + key.size())));
}

std::string quoted(const std::string& line) {
  const size_t start = line.find('"');
  const size_t end = start == line.npos ? start : line.find('"', start + 1);
  return end == line.npos ? "" : line.substr(start + 1, end - start - 1);
}

}  // namespace

bool BitmapFont::read(const std::string& text, const std::string& folder) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with("common ")) {
      // A bitmap font's letters may be as large as those of a font file.
      constexpr float largest = 1000;
      _lineHeight = std::clamp(number(line, "lineHeight"), 0.0f, largest);
      _base = std::clamp(number(line, "base"), 0.0f, largest);
    } else if (line.starts_with("page ")) {
      // folder is joined as it is, so it has to end with a slash.
      _texture = Textures::load(folder + quoted(line));
    } else if (line.starts_with("char ") && _texture) {
      const Rect place(number(line, "x"), number(line, "y"), number(line, "width"), number(line, "height"));
      const auto character = static_cast<char32_t>(text::toInt(number(line, "id")));
      Glyph& glyph = _glyphs[character];
      glyph.character = character;
      glyph.advance = number(line, "xadvance");
      glyph.hasPicture = character != ' ' && !place.isEmpty() && Rect({}, _texture->size()).contains(place);
      glyph.isDrawn = true;
      glyph.body.texture = _texture;
      glyph.body.part = _texture->fractions(place);
      // Turns rows counted downwards into heights above the base line: base 30, yoffset 10 and
      // height 25 give -5, a letter that reaches 5 below it.
      glyph.body.place = {{number(line, "xoffset"), _base - number(line, "yoffset") - place.height},
                          place.size()};
    }
  }
  return !_glyphs.empty();
}

Font::Glyph& BitmapFont::glyph(char32_t character) {
  // A character that wasn't read gets a new entry here, with no texture set.
  Glyph& glyph = _glyphs[character];
  glyph.character = character;
  glyph.isDrawn = true;
  return glyph;
}
