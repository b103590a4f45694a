#pragma once

#include <unordered_map>

#include "engine/base/Vector.h"
#include "engine/device/FontFile.h"
#include "engine/draw/Font.h"
#include "engine/draw/Texture.h"

// A font of the machine at one size. What it lacks comes from the machine's other fonts.
class FileFont : public Font {
 public:
  FileFont(FontFile& file, Style style) : _file(file), _style(style) {}

  Glyph& glyph(char32_t character) override;
  void fitWindow() override;
  void draw(Glyph& glyph) override;
  float ascent() const override { return _file.ascent() * _style.size; }
  float descent() const override { return _file.descent() * _style.size; }

 private:
  FontFile& fileWith(char32_t character) const;
  // Puts a letter's picture onto a page.
  Picture store(const FontFile::Picture& picture);
  // Moves on to the next place on a page where a letter of that size fits; false where nothing can be drawn.
  bool makeRoom(int width, int height);

  FontFile& _file;
  const Style _style;
  std::unordered_map<char32_t, Glyph> _glyphs;

  // The letters stand in rows on pages; only the last page has room.
  Vector<Texture*> _pages;
  int _x = 0;
  int _y = 0;
  int _rowHeight = 0;
  float _windowScale = 0;
};
