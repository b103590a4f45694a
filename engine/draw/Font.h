#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Texture;

// The letters of one font at one size, drawn into a shared texture as they are first needed.
class Font : public Ref {
 public:
  struct Style {
    float size = 20;
    bool bold = false;
    int outline = 0;
  };
  struct Glyph {
    Texture* texture = nullptr;  // null for a space
    Rect part;                   // in fractions of the texture, v down
    Size size;
    Vec2 offset;  // of the picture's bottom left corner from the pen on the base line
    float advance = 0;
  };

  // Fonts are cached. A missing file gives the platform's own font.
  static Font* fromFile(const std::string& path, Style style);
  static Font* fromSystem(const std::string& name, Style style);
  // Null when the file is missing.
  static Font* fromBitmap(const std::string& path);

  virtual const Glyph& glyph(char32_t character) = 0;
  virtual float kerning(char32_t left, char32_t right) = 0;
  // Above and below the base line, and from one to the next.
  virtual float ascent() const = 0;
  virtual float descent() const = 0;
  virtual float lineHeight() const = 0;
};
