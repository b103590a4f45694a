#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/device/PictureFile.h"

// A font of the machine. Measures are fractions of the font size, so that they serve every size.
class FontFile {
 public:
  virtual ~FontFile() = default;

  // Null when the file is missing or no font. An open font stays open.
  static FontFile* open(const std::string& fullPath);
  // Fonts of the machine itself: the one for all texts first, then those that have what it lacks.
  static const std::vector<std::string>& installed();

  virtual float ascent() const = 0;
  virtual float descent() const = 0;

  struct Measure {
    float advance = 0;
    bool hasPicture = false;  // false for a space
  };
  virtual bool has(char32_t character) = 0;
  virtual Measure measure(char32_t character) = 0;

  struct Picture {
    Pixels pixels;
    Vec2 offset;             // of the bottom left corner from the pen on the base line
    bool isColored = false;  // emoji; all others are white
  };
  // Sizes are pixels. An outline is as wide as given on each side of the letter's edge.
  virtual Picture draw(char32_t character, int size, bool bold, int outline) = 0;
};
