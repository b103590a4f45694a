#pragma once

#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/draw/Font.h"
#include "engine/draw/Texture.h"

// Letters that lie ready in a picture, described by a .fnt file in its text form.
class BitmapFont : public Font {
 public:
  // False when the text describes no letters.
  bool read(const std::string& text, const std::string& folder);

  // What the font lacks is left out.
  Glyph& glyph(char32_t character) override;
  void draw(Glyph&) override {}
  float ascent() const override { return _base; }
  float descent() const override { return _lineHeight - _base; }

 private:
  RefPtr<Texture> _texture;
  std::unordered_map<char32_t, Glyph> _glyphs;
  float _lineHeight = 0;
  float _base = 0;
};
