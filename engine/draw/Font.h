#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Texture;

// The letters of one font at one size. They are measured at once, and drawn into textures of the font
// when they are first shown.
class Font : public Ref {
 public:
  struct Style {
    float size = 20;
    bool bold = false;
    int outline = 0;
    auto operator<=>(const Style&) const = default;
  };

  struct Picture {
    const Texture* texture = nullptr;
    Rect part;   // in fractions of the texture, v down
    Rect place;  // in points, from the pen on the base line
  };
  struct Glyph {
    char32_t character = 0;
    float advance = 0;
    bool hasPicture = false;  // false for a space
    bool isColored = false;   // an emoji, which takes on no text colour
    bool isDrawn = false;
    Picture body;
    Picture outline;
  };

  // Fonts are cached. A missing file gives the platform's own font.
  static Font* fromFile(const std::string& path, Style style);
  static Font* fromSystem(const std::string& name, Style style);
  // Null when the file is missing.
  static Font* fromBitmap(const std::string& path);
  // Forgets the fonts that no label uses.
  static void dropUnused();

  // Stays valid as long as the font.
  virtual Glyph& glyph(char32_t character) = 0;
  // Before letters are shown: those drawn for another scale of the window are no longer drawn.
  virtual void fitWindow() {}
  // Fills in the pictures of a glyph that is not drawn yet.
  virtual void draw(Glyph& glyph) = 0;

  // How far the letters reach above and below the base line.
  virtual float ascent() const = 0;
  virtual float descent() const = 0;
  float lineHeight() const { return ascent() + descent(); }
};
