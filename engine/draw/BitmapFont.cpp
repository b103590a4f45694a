#include "engine/draw/BitmapFont.h"

#include <sstream>

#include "engine/draw/Textures.h"

namespace {

// The number after " name=" in a line, 0 when there is none.
float number(const std::string& line, const char* name) {
  const std::string key = std::string(" ") + name + '=';
  const size_t at = line.find(key);
  return at == line.npos ? 0 : std::strtof(line.c_str() + at + key.size(), nullptr);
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
      _lineHeight = number(line, "lineHeight");
      _base = number(line, "base");
    } else if (line.starts_with("page ")) {
      _texture = Textures::load(folder + quoted(line));
    } else if (line.starts_with("char ") && _texture) {
      const Size& whole = _texture->size();
      const Size size(number(line, "width"), number(line, "height"));
      const auto character = static_cast<char32_t>(number(line, "id"));
      Glyph& glyph = _glyphs[character];
      glyph.character = character;
      glyph.advance = number(line, "xadvance");
      glyph.hasPicture = character != ' ' && size.width > 0 && size.height > 0;
      glyph.isDrawn = true;
      glyph.body.texture = _texture;
      glyph.body.part = {number(line, "x") / whole.width, number(line, "y") / whole.height,
                         size.width / whole.width, size.height / whole.height};
      glyph.body.place = {{number(line, "xoffset"), _base - number(line, "yoffset") - size.height}, size};
    }
  }
  return !_glyphs.empty();
}

Font::Glyph& BitmapFont::glyph(char32_t character) {
  Glyph& glyph = _glyphs[character];
  glyph.character = character;
  glyph.isDrawn = true;
  return glyph;
}
